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

// Replaces all that he had. He stands in the first of these rooms, which is returned.
Ref<VRoomData> GiveRooms(const List<GivenRoom>& rooms, int houseId = 1);

// Buys groups of the room and gives each its first look, in the order in which they open and for nothing.
void Furnish(Ref<VRoomData> room, int groupCount = INT32_MAX);

// Changes these cells in the rows of their ids, which come first, and adds the rows that the table lacks.
template <class T> void Put(T& table, std::initializer_list<Cells> rows) {
    List<List<std::string>> all;
    for (auto row : table.entries) all.push_back(row->strCol);
    for (const Cells& cells : rows) {
        auto row = std::ranges::find_if(all, [&](auto& old) { return old[0] == cells[0].second; });
        if (row == all.end()) row = all.insert(all.end(), table.EmptyRow());
        Change(*row, table, cells);
    }
    std::string text;
    for (auto& row : all) text += Join(row, "\t") + "\n";
    table.LoadTable(text);
}

void AddMoonCurrency();  // the item 501, for the festival "moon"

// Small tables in place of the demo's. Room r has the groups r1 and r2, and group g the free looks g1, g2 and g3.
//
//   house 1: rooms 1, 2      house 2: room 3, event room 1002, announced room 4      house 8: pet's room 81
//   house 7, of the festival "moon" with the currency 501: rooms 71, 72              house 9: palace room 91
void UseSmallWorld();
