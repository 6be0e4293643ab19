/*
 * Checks the furniture lookups of VGameTableTools against small tables written in each test. Fill
 * puts rows into a table, GiveRooms sets what the player owns, and the queries then join the two:
 * furniture to its group, group to its room, item to furniture, toy to furniture. Columns left out
 * of a row keep their defaults, and several expectations rest on that. The player comes from the
 * Player fixture, so a test that needs ownership must set it after filling the tables and before
 * asking.
 */
#include "game/home/records/VOwnedHousesData.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "tests/game/home/Homes.h"
#include "tests/game/playerdata/Player.h"

using Query = VGameTableTools;
namespace Tables = VTableManager;

struct FurnitureQuery : Player {
    // Bound to the player's own record, so that furniture can be handed over directly, without
    // going through GiveRooms.
    VOwnedHousesData& houses = *user->ownedHouses;
};

TEST_F(FurnitureQuery, LooksOfAGroup) {
    // Group 10 leaves look 3 empty, which puts 1003 behind a gap. 1002 is in both groups, and 1004
    // appears just as a replacement in group 20.
    Fill(Tables::GetFurnitureGroup(), {{{"ID_ID", "10"},
                                        {"ID_SELECT_SHOW_1", "1001"},
                                        {"ID_SELECT_SHOW_2", "1002"},
                                        {"ID_SELECT_SHOW_4", "1003"},
                                        {"ID_SHOW_PRICE_NUM_2", "5"}},
                                       {{"ID_ID", "20"},
                                        {"ID_SELECT_SHOW_1", "1002"},
                                        {"ID_SHOW_PRICE_TYPE_1", "1"},
                                        {"ID_SHOW_PRICE_NUM_1", "7"},
                                        {"ID_SELECT_SHOW_REPLACE_1", "1004"}}});
    // The two lookups differ on purpose. For 1003 FindGroupForFurniture gives nothing, while
    // GetFurnitureGroupByFurId passes the gap and reports look 4. For 1004 it is the reverse: the
    // replacement column counts for the first lookup and not for the second.
    struct {
        int furniture, group, byLook, look;
    } cases[] = {{1001, 10, 10, 1}, {1002, 10, 10, 2}, {1003, 0, 10, 4}, {1004, 20, 0, -1}, {1005, 0, 0, -1}};
    for (auto& c : cases) {
        // Starts at 0 so that the -1 expected for 1004 and 1005 shows that a miss writes to the
        // output as well.
        int look = 0;
        auto group = Query::FindGroupForFurniture(c.furniture),
             byLook = Query::GetFurnitureGroupByFurId(c.furniture, look);
        EXPECT_EQ(group ? group->Id : 0, c.group) << c.furniture;
        EXPECT_EQ(byLook ? byLook->Id : 0, c.byLook) << c.furniture;
        EXPECT_EQ(look, c.look) << c.furniture;
    }
    // Odd starting values show that a failed price query leaves both outputs as they were, unlike
    // the look above.
    int type = 3, price = 4;
    EXPECT_FALSE(Query::GetFurnitureShowPriceInfo(1005, type, price));
    EXPECT_EQ(std::pair(type, price), std::pair(3, 4));
    EXPECT_TRUE(Query::GetFurnitureShowPriceInfo(1002, type, price));
    // Both groups put a price on 1002. The pair expected is type 1 and price 7 from group 20,
    // although both group lookups answer 10 for the same furniture.
    EXPECT_EQ(std::pair(type, price), std::pair(1, 7));
}

TEST_F(FurnitureQuery, ARoomBeginsWithTheFirstFourGroupsThatNeedNoOther) {
    // Rows are given out of order, yet 31 to 34 are the first four, so it is the Id that ranks
    // them and 35 and 36 come too late. Group 30 has a lower Id but needs 31, so it drops out
    // without using up a place. Group 29 is in room 2, which has a count of its own.
    Fill(Tables::GetFurnitureGroup(), {{{"ID_ID", "36"}},
                                       {{"ID_ID", "35"}},
                                       {{"ID_ID", "31"}},
                                       {{"ID_ID", "32"}},
                                       {{"ID_ID", "33"}},
                                       {{"ID_ID", "34"}},
                                       {{"ID_ID", "30"}, {"ID_PRE_FURN_GROUP_3", "31"}},
                                       {{"ID_ID", "29"}, {"ID_ROOM_ID", "2"}}});
    std::string defaults;
    // The range runs one past the table at both ends, so 28 and 37 also show that an unknown group
    // is not a default.
    for (int id = 28; id <= 37; ++id)
        if (Query::IsFurnitureGroupDefault(id)) defaults += std::to_string(id) + " ";
    EXPECT_EQ(defaults, "29 31 32 33 34 ");
}

TEST_F(FurnitureQuery, WhatIsLeftToBuy) {
    Fill(Tables::GetRoom(), {{{"ID_ID", "1"}, {"ID_TYPE", "main"}},
                             {{"ID_ID", "2"}, {"ID_TYPE", "main"}, {"ID_IS_FORESHOW", "1"}},
                             {{"ID_ID", "3"}, {"ID_TYPE", "pet"}}});
    // Each group costs 150 in currency 0, which is 100 for the group and 50 for look 2, and 30 in
    // currency 1 for look 3.
    auto group = [](const char* id, const char* room) {
        return Cells{{"ID_ID", id},
                     {"ID_ROOM_ID", room},
                     {"ID_PRICE_NUM", "100"},
                     {"ID_SHOW_PRICE_NUM_2", "50"},
                     {"ID_SHOW_PRICE_TYPE_3", "1"},
                     {"ID_SHOW_PRICE_NUM_3", "30"}};
    };
    Fill(Tables::GetFurnitureGroup(), {group("11", "1"), group("21", "2"), group("31", "3")});
    // Room 1 alone makes up this sum: room 2 is a foreshow and room 3 is of another type.
    EXPECT_EQ(Query::GetAllMainRoomFurConsumeCoinTotalNum(), 150);
    EXPECT_EQ(Query::GetAllMainRoomLockFurConsumeCoinTotalNum(), 150);
    EXPECT_EQ(Query::GetAllRoomFurConsumeCurrency("pet", 0).At(3), 150);
    // The result is keyed by room Id, and a room of another type reads as 0.
    EXPECT_EQ(Query::GetAllRoomFurConsumeCurrency("pet", 0).At(1), 0);

    // Being listed in the room is not enough. Group 11 has to be bought before its 100 leaves the
    // sum.
    GiveRooms({{1, {{11}}}});
    EXPECT_EQ(Query::GetAllMainRoomLockFurConsumeCoinTotalNum(), 150);
    GiveRooms({{1, {{11, Bought}}}});
    EXPECT_EQ(Query::GetAllMainRoomLockFurConsumeCoinTotalNum(), 50);
    // Here look 2 is owned as well, which takes off the last 50. The -1 means that no look is
    // chosen, so owning a look is enough for its price to go.
    GiveRooms({{1, {{11, Bought, -1, {2}}}}});
    EXPECT_EQ(Query::GetAllMainRoomLockFurConsumeCoinTotalNum(), 0);
    // Look 3 is still to be bought and is paid in currency 1, so 30 remains there while the coins
    // are down to 0.
    EXPECT_EQ(Query::GetAllRoomLockFurConsumeCurrency("main", 1).At(1), 30);
    // The full total takes no notice of what the player owns.
    EXPECT_EQ(Query::GetAllMainRoomFurConsumeCoinTotalNum(), 150);
}

TEST_F(FurnitureQuery, AnalyticsTellsWhatThisPlayerCouldBuy) {
    Fill(Tables::GetRoom(), {{{"ID_ID", "1"}, {"ID_TYPE", "main"}}});
    Fill(Tables::GetFurnitureGroup(), {{{"ID_ID", "11"}, {"ID_ROOM_ID", "1"}, {"ID_PRICE_NUM", "100"}},
                                       {{"ID_ID", "12"}, {"ID_ROOM_ID", "1"}, {"ID_PRICE_NUM", "20"}}});
    GiveRooms({{1, {{11, Bought}}}});
    EXPECT_EQ(VGameRuntime::CoinLimit(), 20);
    // Between the two readings the player's state is begun anew. The second one then counts both
    // groups, 100 + 20, where the first had just the 20 of group 12 left.
    EndsWithPlayer::BeginAnew();
    GiveRooms({{1, {}}});
    EXPECT_EQ(VGameRuntime::CoinLimit(), 120);
}

TEST_F(FurnitureQuery, ItemsThatThePlayerHasAlready) {
    Fill(Tables::GetItem(), {{{"ID_ID", "1"}, {"ID_TYPE", "coin"}},
                             {{"ID_ID", "2"}, {"ID_TYPE", "furniture"}, {"ID_TYPE_PARAM", "1001"}},
                             {{"ID_ID", "3"}, {"ID_TYPE", "furniture"}, {"ID_TYPE_PARAM", "1009"}},  // in no group
                             {{"ID_ID", "4"}, {"ID_TYPE", "furniture_group"}, {"ID_TYPE_PARAM", "11"}},
                             {{"ID_ID", "5"}, {"ID_TYPE", "furniture_group"}, {"ID_TYPE_PARAM", "99"}}});
    Fill(Tables::GetFurniture(), {{{"ID_ID", "1001"}}, {{"ID_ID", "1009"}}});
    Fill(Tables::GetFurnitureGroup(), {{{"ID_ID", "11"}, {"ID_ROOM_ID", "1"}, {"ID_SELECT_SHOW_1", "1001"}}});
    Fill(Tables::GetRoom(), {{{"ID_ID", "1"}}});
    EXPECT_EQ(Query::GetFurnitureEntryFromItemId(2)->Id, 1001);
    // 1001 is no item Id, so it is taken as the Id of the furniture itself.
    EXPECT_EQ(Query::GetFurnitureEntryFromItemId(1001)->Id, 1001);
    EXPECT_FALSE(Query::GetFurnitureEntryFromItemId(1));
    EXPECT_EQ(Query::GetFurnitureGroupByItemId(4)->Id, 11);
    EXPECT_FALSE(Query::GetFurnitureGroupByItemId(2));

    auto ask = [](int item) {
        // Starts as true, so an answer without "owned" proves that the query wrote false, even for
        // item 9, which is not in the table.
        bool owned = true;
        bool is = Query::IsItemFurnitureOrGroup(item, owned);
        return std::string(is ? "furniture" : "other") + (owned ? ", owned" : "");
    };
    EXPECT_EQ(ask(9), "other");
    EXPECT_EQ(ask(1), "other");
    EXPECT_EQ(ask(3), "furniture");
    EXPECT_EQ(ask(2), "furniture");
    EXPECT_EQ(ask(4), "furniture");
    // Look 1 of group 11 is furniture 1001, so owning that look makes item 2 owned, and the bought
    // group makes item 4 owned.
    GiveRooms({{1, {{11, Bought, 1, {1}}}}});
    EXPECT_EQ(ask(2), "furniture, owned");
    EXPECT_EQ(ask(4), "furniture, owned");
    // With the rooms gone, ownership has to come from the two obtain calls. Furniture 1009 is in
    // no group and can be owned just this way.
    GiveRooms({});
    houses.obtainFurniture(Tables::GetFurnitureByID(1009), false);
    houses.obtainFurnitureGroup(Tables::GetFurnitureGroupByID(11));
    EXPECT_EQ(ask(3), "furniture, owned");
    EXPECT_EQ(ask(4), "furniture, owned");
    try {
        // Item 5 points to group 99, which has no row. That is an error in the tables and is
        // thrown, not answered with false.
        ask(5);
        ADD_FAILURE();
    } catch (const Error& e) {
        EXPECT_STREQ(e.what(), "缺乏家具组99的配置");
    }
}

TEST_F(FurnitureQuery, ToysInTheRoom) {
    Fill(Tables::GetFurniture(), {{{"ID_ID", "1"}}, {{"ID_ID", "2"}}, {{"ID_ID", "3"}}});
    Fill(Tables::GetFurnitureGroup(), {{{"ID_ID", "11"}, {"ID_SELECT_SHOW_1", "1"}, {"ID_SELECT_SHOW_2", "2"}}});
    Fill(Tables::GetToy(), {{{"ID_ID", "7"}, {"ID_FURNITURE_ID", "3"}},
                            {{"ID_ID", "8"}, {"ID_FURNITURE_ID", "2"}},
                            {{"ID_ID", "9"}, {"ID_FURNITURE_ID", "1"}}});
    // Look 2 is the chosen one, but the toys of both looks are expected below.
    auto group = GiveRooms({{1, {{11, Bought, 2}}}})->getFurnitureGroup(11);
    auto empty = Add<VFurnitureGroupView>(), view = Add<VFurnitureGroupView>();
    view->PauseUpdateUI(true);  // it has nothing to show
    view->SetData(group);
    Query::Views views{empty, view};
    EXPECT_EQ(Query::FindToyFurnitureGroupViews(views), Query::Views{view});
    auto toys = Query::FindToysInCurrentRoom(views);
    // Toys come in the order of their own table: 8 belongs to look 2 and 9 to look 1. Toy 7 is
    // left out because furniture 3 is in no group of the views.
    EXPECT_EQ(toys, (Rows<VTableToy>{Tables::GetToyByID(8), Tables::GetToyByID(9)}));
    EXPECT_EQ(Query::FindFurnitureToy(3)->Id, 7);
}
