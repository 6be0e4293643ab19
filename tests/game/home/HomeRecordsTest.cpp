#include "engine/data/Json.h"
#include "game/activities/VActivityLogic.h"
#include "game/activities/VCalenderData.h"
#include "game/home/records/VFurnitureUnlockExtraInfo.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableHouseReturn.h"
#include "tests/Pass.h"
#include "tests/game/activities/Periods.h"
#include "tests/game/activities/extralevel/RunExtraLevels.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/home/Homes.h"
#include "tests/game/palace/Season.h"
#include "tests/game/playerdata/LivePlayer.h"

using namespace GameEvents;
namespace Tables = VTableManager;

namespace {
struct HomeRecords : LivePlayer {
    HomeRecords() {
        UseSmallWorld();
        auto id = [](auto record) { return record ? record->id() : 0; };
        Hear<NewRoomUnlocked>(
            [id](auto& e) { return Format("room {0} after {1}", id(e.roomData), id(e.previousRoomData)); });
        Hear<NewHouseUnlocked>(
            [id](auto& e) { return Format("house {0} after {1}", id(e.houseData), id(e.previousHouseData)); });
        Hear<ObtainFurniture>([](auto& e) { return Format("got {0}", e.furnitureId); });
    }
    void Enter(int roomId) { ASSERT_TRUE(houses.setCurrentRoom(Tables::GetRoomByID(roomId))); }
    Ref<VRoomData> Give(int roomId) {
        houses.addFirstHouse();
        houses.forceUnlockRoom(roomId, false, false);
        Enter(roomId);
        Heard();
        return houses.currentRoom();
    }
    // "1: 1 *2; 2: 3", with a star at the room that he is in.
    std::string Shape() {
        List<std::string> shapes;
        for (auto house : houses.houses()) {
            shapes.push_back(Format("{0}:", house->id()));
            for (auto room : house->RoomDatas())
                shapes.back() += Format(" {0}{1}", room == houses.currentRoom() ? "*" : "", room->id());
        }
        return Join(shapes, "; ");
    }
    void Reload() { user->Load(ToJson(*user)); }
    static void Change(int groupId, Cells cells) {
        cells.insert(cells.begin(), {"ID_ID", std::to_string(groupId)});
        Put(Tables::GetFurnitureGroup(), {cells});
    }
    VOwnedHousesData& houses = *user->ownedHouses;
};
}  // namespace

TEST_F(HomeRecords, ANewPlayerGetsHisFirstHouseWhenItIsAskedFor) {
    EXPECT_FALSE(houses.GetCurHouse());
    auto room = houses.currentRoom();
    EXPECT_EQ(Shape(), "1: *1");
    EXPECT_EQ(Heard(), "room 1 after 0; house 1 after 0");
    EXPECT_TRUE(user->ShouldNotifyDataChange());
    EXPECT_TRUE(room->getFurnitureGroup(11)->unlocked());
    EXPECT_TRUE(room->getFurnitureGroup(12)->locked());
}

TEST_F(HomeRecords, TheLastGroupOpensTheNextRoomAndTheLastRoomTheNextHouse) {
    Put(Tables::GetRoom(), {{{"ID_ID", "2"}, {"ID_LEVEL_NEXT_ROOM", "20"}}});
    Furnish(Give(1), 1);
    EXPECT_EQ(Heard(), "");
    Furnish(houses.currentRoom());
    EXPECT_EQ(Heard(), "room 2 after 1");
    EXPECT_EQ(Shape(), "1: *1 2");
    EXPECT_TRUE(houses.currentRoom()->decorated());

    Enter(2);
    user->SetLevel(19);
    Furnish(houses.currentRoom());
    EXPECT_TRUE(houses.currentRoom()->IsBeautyEnoughAndNotLevelEnough());
    EXPECT_EQ(Heard(), "");
    user->SetLevel(20);
    houses.currentRoom()->tryUnlockNextRoom();
    houses.currentRoom()->tryUnlockNextRoom();
    EXPECT_EQ(Heard(), "room 3 after 2; house 2 after 1");
    EXPECT_EQ(Shape(), "1: 1 *2; 2: 3");

    Enter(3);
    Furnish(houses.currentRoom());
    houses.forceUnlockRoom(4, true, true);
    EXPECT_EQ(Shape(), "1: 1 2; 2: *3");  // the next is only announced

    std::string saved = PrintJson(ToJson(houses));
    Reload();
    EXPECT_EQ(PrintJson(ToJson(houses)), Replace(saved, "\"roomIndex\":-1", "\"roomIndex\":0"));
    EXPECT_EQ(houses.FurnitureOwnedCount(), 6);
}

TEST_F(HomeRecords, ARoomMayWaitForFurnitureInAnother) {
    Put(Tables::GetRoom(), {{{"ID_ID", "1"}, {"ID_NEXT_PRE_ROOM_ID", "81"}, {"ID_NEXT_PRE_ROOM_MIN_FURNITURE", "2"}}});
    Furnish(Give(1));
    Furnish(Give(81), 1);
    EXPECT_EQ(Heard(), "");
    Furnish(houses.currentRoom());
    EXPECT_EQ(Heard(), "room 2 after 1");
}

TEST_F(HomeRecords, GroupsOpenAFewAtATimeAndOnlySomeCount) {
    auto group = [](const char* id, const char* before, const char* priceType = "0") {
        return Cells{{"ID_ID", id},
                     {"ID_ROOM_ID", "1"},
                     {"ID_ORDER", id},
                     {"ID_PRE_FURN_GROUP_2", before},
                     {"ID_PRICE_TYPE", priceType},
                     {"ID_SELECT_SHOW_1", "111"}};
    };
    Fill(Tables::GetFurnitureGroup(),
         {group("15", "0", "1"), group("11", "0"), group("12", "13"), group("13", "0"), group("14", "0")});
    auto room = Give(1);
    auto waiting = [&] {
        List<int> ids;
        for (auto one : room->iconShowingFurnitureGroups()) ids.push_back(one->id());
        return ids;
    };
    EXPECT_EQ(waiting(), List<int>{11});
    Furnish(room, 1);
    EXPECT_EQ(waiting(), (List<int>{13, 14}));
    room->getFurnitureGroup(13)->decorate();
    room->tryUnlockFurnitureGroup(true);
    EXPECT_EQ(waiting(), (List<int>{13, 14}));  // bought, but without a look
    EXPECT_EQ(room->FurnitureOwnedCount(), 1);
    Furnish(room, 3);
    EXPECT_EQ(waiting(), List<int>{15});  // for gems
    EXPECT_TRUE(room->decorated());
    EXPECT_FALSE(room->allDecorated());
    Furnish(room);
    EXPECT_EQ(room->FurnitureOwnedCount(), 4);
}

TEST_F(HomeRecords, FestivalRoomsOpenByTheirOwnRules) {
    struct {
        const char *type, *hours;  // the type is a SecondRoomOpens
        bool opens;
    } cases[] = {{"0", "0", true}, {"1", "8", false}, {"2", "49", false}, {"2", "47", true}, {"3", "0", false}};
    const GameDate now = GameDate::Now();
    RunFestival("moon", now.AddDays(-2), now.AddDays(12));
    for (auto& c : cases) {
        Put(Tables::GetFestival(),
            {{{"ID_ID", "1"}, {"ID_ROOM2_UNLOCK_TYPE", c.type}, {"ID_ROOM2_UNLOCK_PARA", c.hours}}});
        VGameTableTools::Reset();
        GiveRooms({{1}});
        Furnish(Give(71));
        EXPECT_EQ(bool(houses.getUnlockedRoom(72)), c.opens) << c.type << " " << c.hours;
    }
    Put(Tables::GetFestival(), {{{"ID_ID", "1"}, {"ID_ROOM2_UNLOCK_TYPE", "1"}, {"ID_ROOM2_UNLOCK_PARA", "8"}}});
    VGameTableTools::Reset();
    SkipTime(2 * VTimeUtils::One_Day_Second);
    EXPECT_TRUE(houses.currentRoom()->SecondFestivalRoomUnlockable());
    EndFestival();
    houses.currentRoom()->tryUnlockNextRoom();
    EXPECT_FALSE(houses.CheckRoomCanUnlock(72) || houses.getUnlockedRoom(72));
    RunFestivalOvertime("moon", true);
    houses.currentRoom()->tryUnlockNextRoom();
    EXPECT_TRUE(houses.getUnlockedRoom(72));
}

TEST_F(HomeRecords, APalaceRoomOpensWhileItsChapterRuns) {
    Season season(VPalaceTimeState::PreNotice, {}, {{"ID_HOUSE_ID", "9"}});
    EXPECT_FALSE(houses.CheckRoomCanUnlock(91));
    Season::Is(VPalaceTimeState::Running);
    EXPECT_TRUE(houses.CheckRoomCanUnlock(91));
}

TEST_F(HomeRecords, NoHouseComesWithoutARoom) {
    Give(1);
    houses.tryUnlockHouse(8, 999);
    houses.tryUnlockHouse(8, VHouseData::NEXT_ROOM);
    houses.tryUnlockHouse(8, 1);
    EXPECT_EQ(Heard(), "");
    houses.tryUnlockHouse(8, 3);
    EXPECT_EQ(Shape(), "1: *1; 2: 3");
}

TEST_F(HomeRecords, ADamagedHomeIsStillAHome) {
    auto house = [](int id, List<int> rooms, int index = 0) {
        Json saved{{"houseId", id}, {"rooms", Json::array()}, {"roomIndex", index}};
        for (int room : rooms) saved["rooms"].push_back({{"roomId", room}, {"furnitureGroups", 0}});
        return saved;
    };
    struct {
        std::vector<Json> houses;
        int index;
        const char* shape;
    } cases[] = {{{}, -1, "1: *1"},
                 {{}, 0, "1: *1"},
                 {{house(8, {})}, 0, "1: *1"},
                 {{house(8, {}), house(1, {1}), house(2, {3})}, 2, "1: 1; 2: *3"},
                 {{house(1, {1}), house(8, {})}, 1, "1: *1"},
                 {{house(1, {1}), house(1, {2}), house(2, {3})}, 2, "1: 1; 2: *3"},
                 {{house(1, {1, 1, 2}, 2), nullptr}, 9, "1: 1 *2"},
                 {{house(1, {1, 2}, 7)}, 0, "1: *1 2"},
                 {{house(1, {1, 55}, 1), house(66, {3})}, 1, "1: *1 55; 66: 3"}};
    for (auto& c : cases) {
        houses.FromJson({{"houses", c.houses},
                         {"houseIndex", c.index},
                         {"ownedFurnitureGroupIds", 1},
                         {"ownedFurnitureIds", Json::array()}});
        EXPECT_EQ(Shape(), c.shape);
        EXPECT_EQ(houses.currentRoom()->iconShowingFurnitureGroups().Count(), 1) << c.shape;
    }
    EXPECT_FALSE(houses.houses()[0]->RoomDatas()[1]->decorated());  // the tables may bring it back
}

TEST_F(HomeRecords, AHomeThatCannotBeReadLeavesThePlayersAlone) {
    Furnish(Give(1));
    for (const char* key : {"houses", "ownedFurnitureIds", "ownedFurnitureGroupIds", "rooms", "furnitureGroups"}) {
        Json damaged = ParseJson(Replace(user->ToJsonString(), Format("\"{0}\"", key), "\"lost\""));
        EXPECT_THROW(user->Load(damaged), Error) << key;
        EXPECT_EQ(houses.FurnitureOwnedCount(), 2) << key;
    }
}

TEST_F(HomeRecords, TheSaveKeepsItsForm) {
    Change(11, {{"ID_SHOW_VIDEO_GET_3", "1"}, {"ID_SHOW_PRICE_NUM_3", "5"}, {"ID_SHOW_WHEEL_GET_4", "9"}});
    const char* group =
        R"({"furnitureGroupId":11,"state":"decorated","selectShowId":2,"ownedSelectShowIds":[1,2],)"
        R"("countDownGetIds":[{"id":3,"time":77}],"wheelData":[{"id":4,"wheel":{"_wheelId":"9","_mainReward":"0",)"
        R"("_mainRewardCount":"0","_wheelData":"5","_lastRefreshTime":"0","_todayLeftCount":"2",)"
        R"("_lastUseFreeTime":"0","_claimRewardCount":"0"}}],)"
        R"("newFurnitureIndex":1,"countDownFinishIndexIds":[2],"palaceClaimedRewardShowIds":[1]})";
    houses.FromJson(ParseJson(
        std::string(
            R"({"houses":[{"houseId":1,"rooms":[{"roomId":1,"RoomDecorationProgress":2,"latestBgm":[5],"furnitureGroups":[)") +
        group + R"(]}]}],"ownedFurnitureGroupIds":[],"ownedFurnitureIds":["x",12]})"));
    EXPECT_TRUE(Logged("is no number"));
    Json saved = ToJson(houses);
    Json& room = saved["houses"][0]["rooms"][0];
    EXPECT_EQ(room["furnitureGroups"][0].dump(), group);
    EXPECT_EQ(room["furnitureGroups"][1]["state"], "unlocked");  // the table has one more by now
    room["furnitureGroups"] = 0;
    EXPECT_EQ(
        saved.dump(),
        R"({"houses":[{"houseId":1,"rooms":[{"roomId":1,"decorated":false,"blueprintDisplayed":false,"furnitureGroups":0,)"
        R"("roomDecorationProgress":2,"roomDecorationFinishTime":0,"isRoomReturn":false,"houseReturnId":-1,)"
        R"("isBuyRoomReturnIap":false,"latestBgm":[5]}],"roomIndex":0}],"houseIndex":0,"ownedFurnitureGroupIds":[],)"
        R"("ownedFurnitureIds":[12],"newestRoomFurnitureValue":1,"newestHouseId":1,"newestRoomId":1})");
}

// A phone that has not fetched the present tables yet reads the save with older ones, and writes it.
TEST_F(HomeRecords, WhatStandsInAPlaceThatOlderTablesLackStaysHis) {
    Furnish(Give(1));
    Change(12, {{"ID_ROOM_ID", "2"}});
    for (int saves = 0; saves < 2; ++saves) Reload();
    EXPECT_EQ(houses.FurnitureOwnedCount(), 1);
    Change(12, {{"ID_ROOM_ID", "1"}});
    Reload();
    EXPECT_EQ(houses.FurnitureOwnedCount(), 2);
}

TEST_F(HomeRecords, PlacesForFurnitureComeAndGoWithTheTablesOfHisTestGroup) {
    Furnish(Give(1));
    for (auto [room, count] : {std::pair("2", 1), {"2", 1}, {"1", 2}}) {
        Change(12, {{"ID_ROOM_ID", room}});
        Send<GameEvents::GroupTableReloaded>();
        EXPECT_EQ(houses.FurnitureOwnedCount(), count);
    }
}

TEST_F(HomeRecords, ALookThatHeWasGivenStaysWhenTablesGiveItAnotherPlace) {
    houses.obtainFurniture(Tables::GetFurnitureByID(113), false);
    Furnish(Give(1));
    houses.GetFurGroupDataById(11)->decorateWith(3, false);
    Put(Tables::GetFurniture(), {{{"ID_ID", "114"}}});
    for (auto [third, fourth] : {std::pair("114", "113"), {"113", "-1"}}) {  // the new table, and the old one again
        Change(11, {{"ID_SELECT_SHOW_3", third}, {"ID_SELECT_SHOW_4", fourth}});
        Reload();
        EXPECT_EQ(houses.GetFurGroupDataById(11)->decoratedFurnitureEntry()->Id, 113);
    }
}

TEST_F(HomeRecords, FurnitureFromPacksIsHisBeforeItsRoomIs) {
    Change(22, {{"ID_SHOW_PRICE_TYPE_3", "2"}, {"ID_SHOW_PRICE_NUM_3", "1"}});
    Give(1);
    for (int twice = 0; twice < 2; ++twice) {
        houses.obtainFurnitureGroup(Tables::GetFurnitureGroupByID(22));
        houses.obtainFurniture(Tables::GetFurnitureByID(223), false);
    }
    EXPECT_EQ(Heard(), "got 223");
    auto group = Give(2)->getFurnitureGroup(22);
    EXPECT_TRUE(group->decorated() && group->hasOwnedSelectShowId(3));
    EXPECT_EQ(group->NewFurnitureIndex(), 2);
    group->decorateWith(3, false);
    EXPECT_EQ(Heard(), "");
    Reload();
    EXPECT_FALSE(group);
    EXPECT_EQ(houses.currentRoom()->FurnitureOwnedCount(), 1);

    houses.currentRoom()->ChangeRoomReturn(true);
    houses.currentHouse()->resetCurrentRoom();
    EXPECT_FALSE(houses.currentRoom()->OwnedAnyFurniture() || houses.ownedFurnitureGroup(22));
    EXPECT_FALSE(houses.GetFurGroupDataById(22)->HasNewFurniture());
    EXPECT_TRUE(houses.currentRoom()->IsRoomReturn());
}

TEST_F(HomeRecords, LooksOfEventsAreOfferedWhileTheyRunAndStayWhenEarned) {
    Fill(Tables::GetEvent(),
         {{{"ID_ID", "6"}, {"ID_EVENT_PARAM", "total_recharge"}, {"ID_IS_WORK", "1"}, {"ID_BEGINNER_COEXIST", "1"}}});
    Fill(Tables::GetIapStore(), {{{"ID_ID", "6"}}});
    Put(Tables::GetFestival(),
        {{{"ID_ID", "1"}, {"ID_CURRENCY_PCK_IAP_1", "6"}, {"ID_FESTIVAL_ROOM_LIMT_FUR_IAP_1", "6"}}});
    VGameTableTools::Reset();
    Season season(VPalaceTimeState::NotYetCome, {}, {{"ID_HOUSE_ID", "9"}});
    auto palace = [](bool runs) { Season::Is(runs ? VPalaceTimeState::Running : VPalaceTimeState::Expired); };
    auto festival = [](bool runs) { runs ? RunFestival("moon") : EndFestival(); };
    auto recharge = [](bool runs) {
        const GameDate now = GameDate::Now();
        if (runs) SetPeriod(6, now.AddDays(-1), now.AddDays(1));
        if (!runs) VUserData::Current()->calenderData->DebugEndEvent(6);
        VActivityLogic::InitActivityData();
    };
    struct {
        int room;
        // 5: a furniture pack, 6: all that he has paid, 9: extra levels, 10: a pack of festival currency
        const char *priceType, *wheel;
        Function<void(bool)> setRunning;
    } cases[] = {{71, "1", "3", festival},
                 {71, "5", "0", festival},
                 {1, "10", "0", festival},
                 {1, "6", "0", recharge},
                 {1, "9", "0", [](bool runs) { RunExtraLevels(true, runs ? 6 : 7); }},
                 {91, "1", "0", palace}};
    for (auto& c : cases) {
        SCOPED_TRACE(Format("price type {0} in room {1}", c.priceType, c.room));
        const int groupId = c.room * 10 + 1;
        const std::string furniture = std::to_string(groupId * 10 + 4);
        Put(Tables::GetFurniture(), {{{"ID_ID", furniture}, {"ID_IS_PALACE", "1"}}});
        Change(groupId, {{"ID_SELECT_SHOW_4", furniture},
                         {"ID_SHOW_PRICE_TYPE_4", c.priceType},
                         {"ID_SHOW_PRICE_CUR_4", "6"},
                         {"ID_SHOW_PRICE_NUM_4", "1"},
                         {"ID_SHOW_WHEEL_GET_4", c.wheel}});
        GiveRooms({{1}});
        auto group = Give(c.room)->getFurnitureGroup(groupId);
        c.setRunning(true);
        EXPECT_EQ(group->availableSelectShowIds().Count(), 4);
        c.setRunning(false);
        EXPECT_EQ(group->availableSelectShowIds(), (List<int>{1, 2, 3}));
        houses.obtainFurniture(Tables::GetFurnitureByID(groupId * 10 + 4), false);
        EXPECT_EQ(group->availableSelectShowIds().Count(), 4);
    }
}

TEST_F(HomeRecords, AfterItsPalaceTheFirstLookIsReplaced) {
    Change(911, {{"ID_SELECT_SHOW_REPLACE_1", "9114"}});
    auto group = Give(91)->getFurnitureGroup(911);
    group->decorate();
    group->decorateWith(1, false);
    EXPECT_EQ(group->selectShowId(), VPalaceRoomHelper::REPLACE_FURNITURE_IDX);
    EXPECT_EQ(group->decoratedFurnitureEntry()->Id, 9114);
    EXPECT_TRUE(group->hasOwnedReplaceId(1));
    EXPECT_EQ(group->GetOwnedFurCount(), 3);
}

TEST_F(HomeRecords, FurnitureChoosesTheMusic) {
    Put(Tables::GetFurniture(),
        {{{"ID_ID", "112"}, {"ID_MUSIC_BG_ID", "5"}}, {{"ID_ID", "122"}, {"ID_MUSIC_BG_ID", "7"}}});
    auto room = Give(1);
    Furnish(room);
    Hear<PlayHomeMusic>("music");
    Heard();
    const std::array<int, 3> steps[] = {{11, 2, 5}, {12, 2, 7}, {12, 3, 5}, {12, 1, 5}, {11, 1, 0}};
    for (auto [group, look, music] : steps) {
        room->getFurnitureGroup(group)->decorateWith(look, false);
        EXPECT_EQ(room->LatestFurBGM(), music) << group << " " << look;
    }
    EXPECT_EQ(Heard(), "music; music; music; music");
}

TEST_F(HomeRecords, AWaitThatBeginsInTheFutureBeginsNow) {
    Change(11, {{"ID_SHOW_VIDEO_GET_3", "1"}, {"ID_SHOW_PRICE_NUM_3", "5"}});
    Furnish(Give(1), 1);
    houses.GetFurGroupDataById(11)->UpdateCountDownGetIds(3, StableTime::Now() + 9999);
    Reload();
    EXPECT_EQ(houses.GetFurGroupDataById(11)->GetCountDownTimeForId(3), StableTime::Now());
}

TEST_F(HomeRecords, AFriendsHomeTellsNobody) {
    Furnish(Give(1), 1);
    auto friends = Own<VOwnedHousesData>::Make();
    friends->FromJson(ToJson(houses));
    user->DoNotifyDataChange();
    Furnish(friends->currentRoom());
    EXPECT_EQ(friends->OwnedRoomCount(), 1);
    EXPECT_EQ(Heard(), "");
    EXPECT_FALSE(user->ShouldNotifyDataChange());
}

TEST_F(HomeRecords, NewestMeansDifferentThings) {
    for (int room : {2, 3, 1002, 71}) Give(room);
    EXPECT_EQ(houses.newestRoom()->id(), 71);
    EXPECT_EQ(houses.newestMainRoom()->id(), 1002);
    EXPECT_EQ(houses.MainNewRoomData()->id(), 3);
    EXPECT_EQ(houses.houses()[1]->roomDesc(), "(2-1)");
    Put(Tables::GetHouse(), {{{"ID_ID", "2"}, {"ID_IS_FORESHOW", "1"}}});
    EXPECT_EQ(houses.newestMainHouse()->id(), 1);
    EXPECT_EQ(houses.NewestMainHouse()->Id, 2);
}

TEST_F(HomeRecords, AStoryCountsFurnitureOfGroupsThatCameWhileItWaited) {
    Change(12, {{"ID_PRE_FURN_GROUP_1", "11"}});
    VFurnitureUnlockExtraInfo info;
    info.FromJsonString(R"({"_furnitureIds": ["111", "122"]})");
    EXPECT_TRUE(info.MatchCondition(1));
    EXPECT_FALSE(info.MatchCondition(2));
    info.furnitureGroupIds = {12};
    EXPECT_TRUE(info.MatchCondition(2));
}

TEST_F(HomeRecords, APackBoughtBeforeThereWasTheFlagKeepsItsRoom) {
    Fill(Tables::GetHouseReturn(), {{{"ID_ID", "3"}, {"ID_FURNITURE_PCK_ROOM1_ALL_IAP_ID", "23"}}});
    user->iapData->BuyProduct(23, 0);
    Give(71)->FromJson(ParseJson(R"({"furnitureGroups": [], "isRoomReturn": true, "houseReturnId": 3})"));
    for (auto [festivalId, isKept] : {std::pair{"moon", false}, {"summernight_2019", false}, {"qixi_2019", true}}) {
        Put(Tables::GetFestival(), {{{"ID_ID", "1"}, {"ID_PLATFORM_ID", festivalId}}});
        VGameTableTools::Reset();
        houses.currentRoom()->TryAdjustHouseReturnIapFlag();
        EXPECT_EQ(houses.currentRoom()->IsFestivalRoomReserve(), isKept) << festivalId;
    }
}
