// Gives the current player a home as a save would, whatever the rules of unlocking say.
//
//   GiveRooms({{1, {{101, Bought, 2}}}, {2}});      rooms 1 and 2; in the first he has chosen look 2 of group 101
#pragma once
#include "game/home/records/VOwnedHousesData.h"

constexpr bool Bought = true;

struct GivenGroup {
    int id;
    bool isBought = false;
    int look = -1;
    List<int> ownedLooks = {};
};
struct GivenRoom {
    int id;
    List<GivenGroup> groups = {};
};

// In place of all that he had. He stands in the first of them, which is the answer.
Ref<VRoomData> GiveRooms(const List<GivenRoom>& rooms, int houseId = 1);

// Buys groups of the room and gives each its first look, in the order in which they open and for nothing.
void Furnish(Ref<VRoomData> room, int groupCount = INT32_MAX);
