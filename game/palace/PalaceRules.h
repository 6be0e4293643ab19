// What waits for the palace elsewhere in the game.
#pragma once
#include "game/room/EnterRoomReason.h"
#include "game/tables/VTableManager.h"

struct PalaceRules {
    // By the calendar. Those that newcomers earn wait until their first days are over, and a pause after them.
    static bool CheckEventCanOpen(Row<VTableEvent::Entry> eventEntry);
    static bool CheckJumpRoomNotTriggerStory(const std::string& reason) {
        return reason == EnterRoomReason::PalaceJumpRoomShowDialog;
    }
};
