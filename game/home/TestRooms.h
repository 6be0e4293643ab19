// Rooms as testers want them: furnished at once, and at no price.
#pragma once
#include "game/tables/defs/VTableRoom.h"

class TestRooms {
public:
    using RoomRow = Row<VTableRoom::Entry>;

    // One of the looks 1 to 3. The room is unlocked when need be, and a festival's pays its currency too.
    static void DebugDecorateWith(int roomId, int selectShowId);
    static void DebugDecorateWith(int selectShowId);  // the player's current room

    static void Furnish(RoomRow room, int selectShowId);  // of an unlocked one; afterwards tell the views:
    static void ShowChanges();
};
