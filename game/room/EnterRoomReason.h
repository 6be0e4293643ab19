// Why a room is entered, for those who would else greet the player there.
#pragma once

struct EnterRoomReason {
    static constexpr const char* PalaceJumpRoomShowDialog = "PalaceJumpRoomShowDialog";
};
