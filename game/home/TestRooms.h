// Rooms as testers want them: furnished at once, and at no price.
#pragma once
#include "game/tables/defs/VTableRoom.h"

class TestRooms {
public:
    using RoomRow = Row<VTableRoom::Entry>;

    // Unlocks the room when need be, and gives all its furniture one of the looks 1 to 3. In a festival's room the
    // player also gets the currency that the festival's whole house costs.
    static void DebugDecorateWith(int roomId, int selectShowId);
    static void DebugDecorateWith(int selectShowId);  // the player's current room

    static void Furnish(RoomRow room, int selectShowId);  // only changes the record, and only of an unlocked room
    static void ShowChanges();                            // of the record, on the screen
};
