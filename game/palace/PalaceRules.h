// What waits for the palace elsewhere in the game.
#pragma once
#include "game/room/EnterRoomReason.h"
#include "game/tables/VTableManager.h"

struct PalaceRules {
    // May the calendar open this event? What newcomers earn in the palace, it opens only after their first days there
    // and a pause.
    static bool CheckEventCanOpen(Row<VTableEvent::Entry> eventEntry);
    static bool CheckJumpRoomNotTriggerStory(const std::string& reason) {
        return reason == EnterRoomReason::PalaceJumpRoomShowDialog;
    }
};
