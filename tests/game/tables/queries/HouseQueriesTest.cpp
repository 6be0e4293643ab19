/*
 * Checks how VGameTableTools walks from houses to rooms, from one room to the next, and from
 * festivals to their houses. Each test fills the house, room, group or festival tables, and where
 * progress matters GiveRooms sets what the player has. Many cases are irregular tables on purpose:
 * gaps between room columns, chains that run in a circle, rooms that are merely announced. They
 * fix what a query answers then, which callers may depend on. Festival results are kept between
 * calls, so a changed table shows after Reset.
 */
#include "game/tables/VGameTableTools.h"
#include "tests/game/home/Homes.h"
#include "tests/game/playerdata/Player.h"

using Query = VGameTableTools;
namespace Tables = VTableManager;

struct HouseQuery : Player {
    // Turns a missing row into 0, so that a wrong null shows up as a failed comparison and does
    // not crash the test.
    static int Id(auto row) { return row ? row->Id : 0; }
    static List<int> Ids(const auto& rows) {
        List<int> ids;
        for (auto row : rows) ids.push_back(row->Id);
        return ids;
    }
};

TEST_F(HouseQuery, ARoomBehindAGapIsListedByItsHouseButDoesNotFindIt) {
    // House 1 has nothing in its third column, so room 7 in the fourth stands behind a gap.
    Fill(Tables::GetHouse(), {{{"ID_ID", "1"}, {"ID_ROOM_1", "5"}, {"ID_ROOM_2", "6"}, {"ID_ROOM_4", "7"}},
                              {{"ID_ID", "2"}, {"ID_ROOM_1", "8"}}});
    Fill(Tables::GetRoom(), {{{"ID_ID", "5"}, {"ID_TYPE", "main"}},
                             {{"ID_ID", "6"}},
                             {{"ID_ID", "7"}, {"ID_TYPE", "main"}},
                             {{"ID_ID", "8"}}});
    // Room 7 has index 3 in house 1, and yet no house is found for it, so it is not the last room
    // of one either. Room 6 is not last, although the column after it is empty. Room 0 gets index
    // 2, because the empty third column reads as 0.
    struct {
        int room, house, index;
        bool last;
    } cases[] = {{5, 1, 0, false}, {6, 1, 1, false}, {7, 0, 3, false}, {8, 2, -1, true}, {0, 0, 2, false}};
    for (auto& c : cases) {
        EXPECT_EQ(Id(Query::FindHouseForRoom(c.room)), c.house) << c.room;
        EXPECT_EQ(Query::GetRoomIndexOfHouse(1, c.room), c.index) << c.room;
        EXPECT_EQ(Query::IsLastRoomOfHouse(Tables::GetRoomByID(c.room)), c.last) << c.room;
    }
    // The listing goes past the gap and filters by type: 6 has no type and is left out.
    EXPECT_EQ(Ids(Query::GetRoomsForHouseId(1, "main")), (List<int>{5, 7}));
    EXPECT_TRUE(Query::GetRoomsForHouseId(9, "main").empty());
}

TEST_F(HouseQuery, TheLastRoomIsOneThatCanBeEntered) {
    Fill(Tables::GetHouse(),
         {{{"ID_ID", "3"},
           {"ID_HOUSE_TYPE", "main"},
           {"ID_ORDER", "1"},
           {"ID_ROOM_1", "5"},
           {"ID_ROOM_2", "6"},
           {"ID_ROOM_3", "7"}},
          {{"ID_ID", "2"}, {"ID_HOUSE_TYPE", "main"}, {"ID_ORDER", "2"}, {"ID_ROOM_1", "8"}},
          {{"ID_ID", "4"}, {"ID_HOUSE_TYPE", "main"}, {"ID_ORDER", "0"}, {"ID_IS_FORESHOW", "1"}, {"ID_ROOM_1", "8"}},
          {{"ID_ID", "9"}, {"ID_HOUSE_TYPE", "pet"}, {"ID_ROOM_1", "8"}}});
    // The order comes from ID_ORDER and not from the Ids. House 4 is a foreshow and is listed all
    // the same, while the pet house is not.
    EXPECT_EQ(Ids(Query::GetOrderedMainHouse()), (List<int>{4, 3, 2}));
    // The room table is still empty, so the houses name rooms that cannot be found, and the answer
    // is null.
    EXPECT_FALSE(Query::GetLastRoom());
    Fill(Tables::GetRoom(),
         {{{"ID_ID", "5"}}, {{"ID_ID", "6"}}, {{"ID_ID", "7"}, {"ID_IS_FORESHOW", "1"}}, {{"ID_ID", "8"}}});
    // House 4 comes first but is a foreshow, so house 3 supplies the room. Its room 7 is a
    // foreshow too, which leaves 6.
    EXPECT_EQ(Id(Query::GetLastRoom()), 6);

    Fill(Tables::GetFurnitureGroup(),
         {{{"ID_ID", "61"}, {"ID_PRICE_TYPE", "0"}}, {{"ID_ID", "62"}, {"ID_PRICE_TYPE", "1"}}});
    EXPECT_FALSE(Query::IfLastRoomFinish());
    GiveRooms({{6, {{61}, {62}}}});
    EXPECT_FALSE(Query::IfLastRoomFinish());
    GiveRooms({{6, {{61, Bought}, {62}}}});
    EXPECT_FALSE(Query::IfLastRoomFinish());  // no look is chosen
    // Group 61 is bought and has a look, and that finishes the room. Group 62 is still missing but
    // has price type 1, so it does not hold the room back.
    GiveRooms({{6, {{61, Bought, 1}, {62}}}});
    EXPECT_TRUE(Query::IfLastRoomFinish());
}

TEST_F(HouseQuery, OneRoomOpensTheNext) {
    // The next rooms form a circle, 1 to 2 to 3 to 1. ID_NEXT_PRE_ROOM_ID is a separate link that
    // the unlock queries follow.
    Fill(Tables::GetRoom(),
         {{{"ID_ID", "1"}, {"ID_TYPE", "main"}, {"ID_ORDER", "1"}, {"ID_NEXT_ROOM", "2"}, {"ID_NEXT_PRE_ROOM_ID", "3"}},
          {{"ID_ID", "2"}, {"ID_TYPE", "main"}, {"ID_ORDER", "2"}, {"ID_NEXT_ROOM", "3"}},
          {{"ID_ID", "3"}, {"ID_TYPE", "main"}, {"ID_ORDER", "2"}, {"ID_NEXT_ROOM", "1"}},
          {{"ID_ID", "4"}, {"ID_TYPE", "main"}, {"ID_ORDER", "9"}, {"ID_IS_FORESHOW", "1"}},
          {{"ID_ID", "5"}, {"ID_NEXT_PRE_ROOM_ID", "6"}},
          {{"ID_ID", "6"}, {"ID_NEXT_PRE_ROOM_ID", "6"}}});
    // Rooms 2 and 3 share the order 2 and the first of them wins. Room 4 has order 9 but is a
    // foreshow.
    EXPECT_EQ(Id(Query::GetLatestRoom()), 2);
    EXPECT_EQ(Id(Query::GetPreRoomBeforeLatest()), 1);
    EXPECT_EQ(Id(Query::GetRoomUnlockNextRoomEntry(2)), 3);
    EXPECT_FALSE(Query::GetRoomUnlockNextRoomEntry(4));
    EXPECT_EQ(Query::GetAllRoomCount("main"), 3);

    // Room 1 names 3 in ID_NEXT_PRE_ROOM_ID. Room 2 has 3 as its next room, but that link does not
    // count here.
    EXPECT_EQ(Id(Query::GetUnlockPreRoomEntry(3)), 1);
    EXPECT_FALSE(Query::GetUnlockPreRoomEntry(1));
    // Rooms 5 and 6 both name 6, so 6 waits for itself. The answer is null and the log tells of
    // the circle.
    EXPECT_FALSE(Query::GetUnlockPreRoomEntry(6));
    EXPECT_TRUE(Logged("findRoom Id:5 RoomId:6 NextPreRoomId circular reference"));

    // Without rooms the answer is 0, not an error.
    EXPECT_EQ(Query::GetNewestMainRoom(), 0);
    GiveRooms({{1}, {2}});
    EXPECT_EQ(Query::GetNewestMainRoom(), 2);
    GiveRooms({{1}, {2}, {3}});
    EXPECT_EQ(Query::GetNewestMainRoom(), 3);  // whose next is the first again
}

TEST_F(HouseQuery, FurnitureThatTheNextRoomWaitsForEarnsRewards) {
    Fill(Tables::GetRoom(),
         {{{"ID_ID", "1"}, {"ID_TYPE", "main"}, {"ID_PROGRESS_NUM_1", "2"}, {"ID_PROGRESS_NUM_2", "_comp"}},
          {{"ID_ID", "2"},
           {"ID_TYPE", "festival"},
           {"ID_PROGRESS_NUM_1", "4"},
           {"ID_PROGRESS_NUM_2", "0"},
           {"ID_PROGRESS_NUM_3", "x"}}});
    std::initializer_list<Cells> groups{{{"ID_ID", "11"}, {"ID_ROOM_ID", "1"}},
                                        {{"ID_ID", "12"}, {"ID_ROOM_ID", "1"}},
                                        {{"ID_ID", "13"}, {"ID_ROOM_ID", "1"}},
                                        {{"ID_ID", "14"}, {"ID_ROOM_ID", "1"}, {"ID_PRICE_TYPE", "1"}},
                                        {{"ID_ID", "15"}, {"ID_ROOM_ID", "1"}, {"ID_SHOW_TYPE", "1"}},
                                        {{"ID_ID", "21"}, {"ID_ROOM_ID", "2"}, {"ID_PRICE_TYPE", "1"}}};
    Fill(Tables::GetFurnitureGroup(), groups);
    // Groups 11, 12 and 13 count. 14 has price type 1 and 15 has show type 1, so both are left
    // out.
    EXPECT_EQ(Query::GetFurnitureNextRoom(1), 3);
    // In the festival room a group with price type 1 does count.
    EXPECT_EQ(Query::GetFurnitureNextRoom(2), 1);
    EXPECT_EQ(Query::GetFurnitureNextRoom(3), 0);

    GivenRoom room{1};
    std::string steps;
    for (auto& step : Query::GetRoomProgressList(GiveRooms({room}).get())) steps += step.ToString() + ", ";
    // The first number is how many groups are needed, the second is the index of the column. _comp
    // becomes 3, the number of groups that count in room 1, and the third column, which room 1
    // leaves empty, gives -1.
    EXPECT_EQ(steps, "-1: 2, 2: 0, 3: 1, ");
    // Each pass adds one more bought group, from 11 to 14. One group reaches no step, two reach
    // index 0, three reach index 1, and the fourth changes nothing.
    for (int index : {-1, 0, 1, 1}) {
        int next = 11 + room.groups.Count();
        room.groups.push_back({next, Bought, 1});
        EXPECT_EQ(Query::GetRoomProgressIndex(GiveRooms({room}).get()), index) << next;
    }
    // Among the cells of room 2 is an x, which is neither a number nor _comp, and asking for its
    // progress throws.
    EXPECT_THROW(Query::GetRoomProgressIndex(GiveRooms({{2}}).get()), Error);
    EXPECT_EQ(Query::GetRoomProgressIndex(nullptr), -1);
}

TEST_F(HouseQuery, FestivalsOfThisPlatform) {
    Fill(Tables::GetHouse(), {{{"ID_ID", "7"}, {"ID_ROOM_1", "71"}, {"ID_ROOM_2", "72"}}});
    Fill(Tables::GetRoom(), {{{"ID_ID", "71"}}, {{"ID_ID", "72"}}});
    // Rows 1 and 2 share the name spring and differ by platform. The tests count as ANDROID here,
    // so rows meant for IOS drop out and ALL stays.
    Fill(Tables::GetFestival(),
         {{{"ID_ID", "1"}, {"ID_PLATFORM_ID", "spring"}, {"ID_PLATFORM", "IOS"}, {"ID_FESTIVAL_HOUSE_ID", "8"}},
          {{"ID_ID", "2"}, {"ID_PLATFORM_ID", "spring"}, {"ID_PLATFORM", "ANDROID"}, {"ID_FESTIVAL_HOUSE_ID", "7"}},
          {{"ID_ID", "3"}, {"ID_PLATFORM_ID", "summer"}, {"ID_PLATFORM", "ALL"}},
          {{"ID_ID", "4"}, {"ID_PLATFORM_ID", "winter"}, {"ID_PLATFORM", "IOS"}, {"ID_FESTIVAL_HOUSE_ID", "7"}}});
    EXPECT_EQ(Ids(Query::GetFestivals()), (List<int>{2, 3}));
    EXPECT_EQ(Id(Query::GetFestivalByFestivalId("spring")), 2);
    EXPECT_FALSE(Query::GetFestivalByFestivalId("winter"));
    EXPECT_EQ(Ids(Query::GetFestivalRooms("spring")), (List<int>{71, 72}));
    // Row 4 names house 7, which exists, but its platform rules it out before the house is looked
    // at.
    EXPECT_TRUE(Query::GetFestivalRooms("winter").empty());
    EXPECT_EQ(Query::GetFestivalForFirstRoom(71)->PlatformId, "spring");
    // 72 is in the festival's house, but it is the second room there.
    EXPECT_FALSE(Query::GetFestivalForFirstRoom(72));

    Fill(Tables::GetFestival(), {});
    // The table is empty by now, and the two festivals still come from the list kept earlier.
    EXPECT_EQ(Query::GetFestivals().Count(), 2);
    Query::Reset();
    EXPECT_EQ(Query::GetFestivals().Count(), 0);
}
