#include "engine/data/Json.h"
#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/festival/VFestivalLogic.h"
#include "game/festival/VMainFestivalShortcutUI.h"
#include "game/festival/packs/VFestivalIapPackageHelper.h"
#include "game/runtime/Clocks.h"
#include "game/story/VStoryLogic.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "standin/server/FestivalDates.h"
#include "standin/server/Transport.h"
#include "tests/Looks.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/home/AtHome.h"
#include "tests/game/resources/Bundles.h"
#include "tools/tables/Promises.h"

using Helper = VFestivalHelper;
namespace Tables = VTableManager;

namespace {
constexpr int HOUR = 3600, DAY = 86400;

// "moon" from the 10th to the 20th of March, with two rooms.
struct Festivals : AtHome {
    Festivals() {
        UseSmallWorld();
        Put(Tables::GetFestival(), {{{"ID_ID", "1"},
                                     {"ID_LEVEL", "3"},
                                     {"ID_START_YEAR", "2026"},
                                     {"ID_START_MONTH", "3"},
                                     {"ID_START_DAY", "10"},
                                     {"ID_END_YEAR", "2026"},
                                     {"ID_END_MONTH", "3"},
                                     {"ID_END_DAY", "20"},
                                     {"ID_PRE_NOTICE_HOURS", "48"},
                                     {"ID_OVERTIME_IAP_ID", "1"},
                                     {"ID_OVERTIME_IAP_HOURS", "72"},
                                     {"ID_OVERTIME_DAYS", "7"},
                                     {"ID_DIAMOND_RATIO", "2.5"}}});
        VGameTableTools::Reset();
        VGameRuntime::SetLoggedIn(true);
        Hear<GameEvents::FestivalStateUpdated>(
            [](auto& e) { return Format("{0} {1}", e.festivalId, NameOf(e.state)); });
        Hear<GameEvents::FestivalStart>([](auto& e) { return "start " + e.festivalId; });
        Hear<GameEvents::FestivalEnd>([](auto& e) { return "end " + e.festivalId; });
    }
    static void At(int day, double hour = 0) {
        const GameDate time = GameDate::Of(2026, 3, 1).AddSeconds((day - 1) * DAY + hour * HOUR);
        Clock::SetUtc(time.Utc());
    }
    std::string HeardAt(int day, double hour = 0) {
        At(day, hour);
        World::Run(1.1);
        return Heard();
    }
    VFestivalData& Record() const { return *user->festivalData; }
};
}  // namespace

TEST_F(Festivals, AreAnnouncedRunAndEnd) {
    At(1);
    AddLogic<VFestivalLogic>();
    EXPECT_EQ(HeardAt(7, 23), " NotYetCome");
    EXPECT_EQ(HeardAt(8, 1), "moon PreNotice; moon PreNotice");
    EXPECT_EQ(HeardAt(10), "moon Running; moon Running; start moon");
    EXPECT_TRUE(Helper::FestivalActive());
    EXPECT_EQ(HeardAt(19, 23), "");
    EXPECT_EQ(HeardAt(20), "moon Overtime; end moon");
    EXPECT_FALSE(Helper::FestivalActive());
    EXPECT_EQ(HeardAt(22, 23), "");
    EXPECT_EQ(HeardAt(23), " NotYetCome; end ");
    EXPECT_EQ(HeardAt(24), "");
}

TEST_F(Festivals, ThatAreOverDoNotComeBackWithTheDevicesClock) {
    Put(Tables::GetFestival(), {{{"ID_ID", "1"}, {"ID_OVERTIME_IAP_HOURS", "0"}, {"ID_OVERTIME_DAYS", "0"}}});
    VGameTableTools::Reset();
    At(12);
    AddLogic<VFestivalLogic>();
    HeardAt(12);
    EXPECT_EQ(HeardAt(20), "moon NotYetCome; end moon");
    VGameRuntime::SetLoggedIn(false);
    HeardAt(12);
    EXPECT_EQ(Helper::CurrentRunningFestival(), "");
}

// The phone has the new dates, and has not met the server with them.
TEST_F(Festivals, ThatAreOverAreToldOnceThoughTheirNewDatesSayOtherwise) {
    for (const char* hours : {"0", "72"}) {
        Put(Tables::GetFestival(), {{{"ID_ID", "1"}, {"ID_END_DAY", "20"}, {"ID_OVERTIME_IAP_HOURS", hours}}});
        VGameTableTools::Reset();
        At(21);
        VGameRuntime::SetLoggedIn(true);
        auto festivals = AddLogic<VFestivalLogic>();
        Send<GameEvents::LoginFinished>();
        VGameRuntime::SetLoggedIn(false);
        Put(Tables::GetFestival(), {{{"ID_ID", "1"}, {"ID_END_DAY", "25"}}});
        VGameTableTools::Reset();
        World::Run(5);
        Heard();
        World::Run(10);
        EXPECT_EQ(Heard(), "") << hours;
        Destroy(festivals->object);
    }
}

TEST_F(Festivals, GoOnWhenTheirEndIsPutOff) {
    At(21);
    AddLogic<VFestivalLogic>();
    auto endOn = [](const char* day) {
        Put(Tables::GetFestival(), {{{"ID_ID", "1"}, {"ID_END_DAY", day}}});
        VGameTableTools::Reset();
    };
    for (const bool hearsAtLogin : {true, false}) {
        endOn("20");
        Send<GameEvents::LoginFinished>();
        EXPECT_EQ(Helper::CurrentRunningFestival(), "");
        endOn("25");
        if (hearsAtLogin)
            Send<GameEvents::LoginFinished>();
        else
            World::Run(3);
        EXPECT_EQ(Helper::CurrentRunningFestival(), "moon") << hearsAtLogin;
    }
}

TEST_F(Festivals, BeginOnTheirDayThoughThePassOfTheLastIsStillSold) {
    Put(Tables::GetFestival(), {{{"ID_ID", "2"},
                                 {"ID_PLATFORM_ID", "sun"},
                                 {"ID_PLATFORM", "ALL"},
                                 {"ID_START_YEAR", "2026"},
                                 {"ID_START_MONTH", "3"},
                                 {"ID_START_DAY", "21"},
                                 {"ID_END_YEAR", "2026"},
                                 {"ID_END_MONTH", "3"},
                                 {"ID_END_DAY", "30"}}});
    VGameTableTools::Reset();
    At(19);
    AddLogic<VFestivalLogic>();
    HeardAt(20);
    HeardAt(21);
    World::Run(2);
    EXPECT_EQ(Helper::CurrentRunningFestival(), "sun");
}

TEST_F(Festivals, WhoBuysThePassKeepsTheFestivalUntilItEnds) {
    At(21);
    AddLogic<VFestivalLogic>();
    Heard();
    Record().ActivateOvertime(1);
    EXPECT_EQ(Helper::CurrentRunningFestival(), "moon");
    EXPECT_EQ(HeardAt(21, 1), "moon Overtime; moon Overtime");
    EXPECT_EQ(HeardAt(27, 23), "") << "also after the end of the sale";
    EXPECT_TRUE(Helper::FestivalActive() && Helper::IsFestivalOvertimeAndPurchased("moon"));
    EXPECT_EQ(HeardAt(28, 1), "moon NotYetCome; end moon") << "its dialogs close with it";
    EXPECT_FALSE(Helper::FestivalActive());

    Record().ActivateOvertime(1);
    EXPECT_FALSE(Helper::IsDuringFestivalOvertime()) << "it is no longer for sale";
    Record().ActivatePaidOvertime(1);
    EXPECT_TRUE(Helper::IsDuringFestivalOvertime());
}

TEST_F(Festivals, TheirTimesAreThoseOfTheGamesClock) {
    At(8);
    EXPECT_EQ(Helper::GetFestivalStartCountDown("moon"), 0);
    At(8, 0.5);
    EXPECT_EQ(Helper::GetFestivalStartCountDown("moon"), 47.5 * HOUR);
    EXPECT_EQ(Helper::GetFestivalStartTime("moon").Utc(), DateTime::Of(2026, 3, 9, 16));
    At(19, 23);
    EXPECT_EQ(Helper::FestivalOverTimePackCountdown(), -1);
    At(20, 1);
    EXPECT_EQ(Helper::FestivalOverTimePackCountdown(), 71 * HOUR);
    At(23);
    EXPECT_EQ(Helper::FestivalOverTimePackCountdown(), -1);
}

TEST_F(Festivals, AfterItsEndGemsPayForMissingCurrency) {
    Put(Tables::GetFurnitureGroup(), {{{"ID_ID", "711"},
                                       {"ID_PRICE_TYPE", "4"},
                                       {"ID_PRICE_CUR", "501"},
                                       {"ID_PRICE_NUM", "40"},
                                       {"ID_SHOW_PRICE_TYPE_2", "4"},
                                       {"ID_SHOW_PRICE_CUR_2", "501"},
                                       {"ID_SHOW_PRICE_NUM_2", "40"}}});
    auto group = Tables::GetFurnitureGroupByID(711);
    struct {
        int day, held;
        Helper::Price group, look;
    } cases[] = {{12, 0, {40, -1}, {40, -1}},
                 {30, 0, {-1, 100}, {-1, 100}},
                 {30, 15, {15, 62}, {15, 63}},  // 62.5: only looks are rounded up
                 {30, 40, {40, -1}, {40, -1}}};
    for (auto& c : cases) {
        At(c.day);
        user->ModifyFestivalCurrencys("moon", c.held - user->GetFestivalCurrencys("moon"));
        EXPECT_EQ(Helper::ConvertFestivalCurrency(group), c.group) << c.day << " " << c.held;
        EXPECT_EQ(Helper::ConvertFestivalCurrency(group, 1), c.look) << c.day << " " << c.held;
    }
}

TEST_F(Festivals, TheirRecordOutlivesARestart) {
    At(21);
    user->ModifyFestivalCurrencys("moon", 12);
    Record().GiveIapFestivalGift("moon", 7);
    Record().GiveIapFestivalGift("moon", 7);
    Record().ReceiveCompleteReward("moon");
    Record().RecordRoomCurrencyEnoughId(71, true);
    Record().ActivateOvertime(1);
    const int passEnds = Record().OvertimePackExpireTime();
    World::Frame();
    Restart();
    EXPECT_EQ(user->GetFestivalCurrencys("moon"), 0) << "the reward takes what is left";
    EXPECT_EQ(Record().GetCurrencyNum("moon"), 12);
    EXPECT_EQ(Record().GetFestivalGiftGiveCount("moon", 7), 2);
    EXPECT_TRUE(Record().IsReceiveCompleteReward("moon") && Record().IsRoomCurrencyEnough(71));
    EXPECT_EQ(Record().OvertimePackExpireTime(), passEnds);
    EXPECT_GT(passEnds, 0);
}

TEST_F(Festivals, TheirPacksGetASizeThoughTheSaveHoldsNone) {
    Record().FromJson(Json::parse(R"({"boutghCountInFestivals": [], "currencyPackIndexMap":
        [{"fesId": "moon"}, {"fesId": "sun", "index": 2}, {"fesId": "sun", "index": 1}]})"));
    EXPECT_FALSE(Record().CurrencyPackIndexMap().Has("moon"));
    EXPECT_EQ(Record().GetCurrencyPackIndex("sun"), 2);
}

// So the pack that is left opens in the dialog for one of two.
TEST_F(Festivals, ARoomKeepsItsPlaceForAPackThatIsNoLongerSold) {
    Put(Tables::GetFestival(), {{{"ID_ID", "1"},
                                 {"ID_FESTIVAL_ROOM_ID_1", "71"},
                                 {"ID_FURNITURE_PACKAGE_ROOM1_ID_1", "1"},
                                 {"ID_FURNITURE_PACKAGE_ROOM1_ID_2", "987654"}}});
    auto room = Tables::GetRoomByID(71);
    auto festival = Tables::GetFestivalByID(1);
    EXPECT_EQ(VFestivalIapPackageHelper::GetCurrentFestivalFurniturePackage(room, festival).Count(), 1);
    EXPECT_EQ(VFestivalIapPackageHelper::FurniturePackageCount(room, festival), 2);
}

TEST_F(Festivals, TheFirstRoomBringsCurrencyToBeginWith) {
    At(12);
    AddLogic<VFestivalLogic>();
    GiveRooms({{1}});
    Houses().forceUnlockRoom(71, true, true);
    World::Run(0.1);
    EXPECT_EQ(user->GetFestivalCurrencys("moon"), 50);
}

TEST_F(Festivals, TheirButtonShowsHowFarTheDownloadIs) {
    At(12);
    Put(Tables::GetFestival(), {{{"ID_ID", "1"}, {"ID_FESTIVAL_ICON", "star"}}});
    AddLogic<VFestivalLogic>();
    Bundles::Set("moon", VResourceStatus::DownloadWait);
    const int houseId = HouseQueries::GetFestivalHouse("moon")->Id;
    const std::string house = Format("house_{0}", houseId);
    Bundles::Set(house, VResourceStatus::DownloadWait);
    for (const bool hasHouse : {true, false}) {
        Put(Tables::GetFestival(),
            {{{"ID_ID", "1"}, {"ID_FESTIVAL_HOUSE_ID", std::to_string(hasHouse ? houseId : 0)}}});
        VGameTableTools::Reset();
        auto button = VUIManager::LoadButton("Button-festival");
        World::Run(0.1);
        const auto bar = button->FindBelow<Image>("DownloadBar");
        EXPECT_TRUE(bar->object->Active());
        EXPECT_NEAR(bar->fill, hasHouse ? 0.2 : 0.6, 0.001);
        Bundles::Report("moon", VTaskStatus::Doing, 0.5f);
        EXPECT_NEAR(bar->fill, hasHouse ? 0.4 : 0.8, 0.001);
        Bundles::Report(house, VTaskStatus::Done);
        EXPECT_NEAR(bar->fill, 0.8, 0.001);
        Destroy(button);
    }
}

// The demo's festivals, as the stand-in server dates them.
struct FestivalAtHome : AtHome {
    static constexpr int DAY_ZERO = 20000;

    FestivalAtHome() {
        Network().server.accounts.State("calendar") = {{"dayZero", DAY_ZERO}};
        standin::DateFestivals(Network().server, 0);
        VTableManager::GetFestival().LoadTable(*Resources::Text("Tables/0/festival_0"));
        VGameTableTools::Reset();
        VGameRuntime::SetLoggedIn(true);
    }
    static void GoToDay(int day) { Clock::SetUtc(GameDate::Of(1970, 1, 1).AddDays(DAY_ZERO + day).Utc()); }
    void Begin(const std::string& festivalId, int day) {
        GoToDay(day);
        user->SetLevel(20);
        AddLogic<VStoryLogic>();
        AddLogic<VFestivalLogic>();
        ASSERT_EQ(Helper::CurrentRunningFestival(), festivalId);
    }
    static Ref<VGameDialogBase> Shown(const char* name) {
        World::Run(1);
        EXPECT_EQ(Top(), name);
        Shot(Format("{0}_{1}", Helper::CurrentRunningFestival(), name));
        ExpectUsable(VUIManager::GetTop());
        return VUIManager::GetTop();
    }
};

TEST_F(FestivalAtHome, ItsDialogGivesAGiftOnceAndLeadsToItsRoom) {
    Begin("winter_joy", 0);
    auto house = HouseQueries::GetFestivalHouse("winter_joy");
    GiveRooms({{1}});
    Enter();
    Houses().forceUnlockRoom(house->Room[0], true, true);
    const int64_t gems = user->GetGems();
    Helper::ShowFestivalUi(HouseQueries::GetFestivalByFestivalId("winter_joy"));
    EXPECT_EQ(user->GetGems(), gems + 10);
    auto dialog = Shown("Main_Festival_Detail_Dialog");
    TapOn("领取");
    World::Run(2);
    Shot("festival_detail");
    Press(dialog->object, "OnClickEnterRoom");
    World::Run(3);
    EXPECT_EQ(ShownRoomId(), house->Room[0]);
    Shot("festival_room_with_its_counter");

    Helper::ShowFestivalUi(HouseQueries::GetFestivalByFestivalId("winter_joy"));
    EXPECT_EQ(user->GetGems(), gems + 10);
}

TEST_F(FestivalAtHome, WhoHoldsEnoughForItsHouseIsSoldNoMore) {
    Begin("halloween_2018", 57);
    GiveRooms({{1}});
    Enter();
    const auto festival = HouseQueries::GetFestivalByFestivalId("halloween_2018");
    Houses().forceUnlockRoom(festival->FestivalRoomId[0], true, true);
    for (const bool lacksSome : {true, false}) {
        if (!lacksSome) user->ModifyFestivalCurrencys("halloween_2018", 100000);
        auto dialog = Helper::ShowFestivalUi(festival);
        EXPECT_EQ(dialog->object->FindBelow("SalePackNormalButton")->ActiveItself(), lacksSome);
        VUIManager::ClearDialogsTillLevel(1);
        World::Run(1);
    }
}

TEST_F(FestivalAtHome, ItsHouseHasStories) {
    Begin("winter_joy", 0);
    GiveRooms({{2801}}, 2801);
    Enter();
    World::Run(3);
    EXPECT_TRUE(VStoryLogic::IsRunningOrDue());
    Shot("festival_story");
}

TEST_F(FestivalAtHome, WhoFurnishesItsHouseGetsItsRewardOnce) {
    Begin("summer_sea", 31);  // its second room is open
    auto house = HouseQueries::GetFestivalHouse("summer_sea");
    GiveRooms({{house->Room[0]}, {house->Room[1]}}, house->Id);
    for (auto story : Tables::GetStory().entries) user->SetStoryPassed(story->Id, 0, false);
    Enter();
    for (int roomId : {house->Room[0], house->Room[1]}) {
        Furnish(Houses().getUnlockedRoom(roomId));
        for (auto& group : Houses().getUnlockedRoom(roomId)->furnitureGroups()) group->addOwnedSelectShowId(3, false);
    }
    const int64_t gems = user->GetGems();
    for (int i = 0; i < 2; ++i) {
        Send(GameEvents::FestivalTryShowNewUnlock::Create(house->Room[1]));
        if (i == 0) Shown("Main_Festival_Room_Complete_Dialog");
        VUIManager::ClearDialogsTillLevel(1);
        World::Run(2);
    }
    EXPECT_EQ(user->GetGems(), gems + 60);
}

TEST_F(FestivalAtHome, ItsWayInCountsWhatHeCanBuyThere) {
    Begin("winter_joy", 0);
    for (auto story : Tables::GetStory().entries) user->SetStoryPassed(story->Id, 0, false);
    GiveRooms({{1}});
    Houses().forceUnlockRoom(HouseQueries::GetFestivalHouse("winter_joy")->Room[0], true, true);
    Enter();
    auto way = VUIManager::GetTop()->object->FindBelow<VMainFestivalShortcutUI>("btnFestivalRoom");
    auto holds = [&](int count) {
        user->ModifyFestivalCurrencys("winter_joy", count - user->GetFestivalCurrencys("winter_joy"));
        way->RefreshFestivalCanUnlockFurSign();
    };
    const auto badge = way->object->FindBelow("canUnlockFurSign");
    holds(5000);
    World::Run(1.1);
    EXPECT_TRUE(badge->Active());
    Shot("festival_way_in");
    holds(5000);
    holds(0);  // before the badge of the first count appears
    World::Run(1.1);
    EXPECT_FALSE(badge->Active());
}

TEST_F(FestivalAtHome, OnlyItsOwnRoomsCountDownToTheEndOfItsPass) {
    Begin("winter_joy", 0);
    for (auto story : Tables::GetStory().entries) user->SetStoryPassed(story->Id, 0, false);
    GoToDay(12);
    user->festivalData->ActivateOvertime(HouseQueries::GetFestivalByFestivalId("winter_joy")->Id);
    World::Run(1.1);
    for (auto [festivalId, countsDown] : {std::pair("winter_joy", true), {"halloween_2018", false}}) {
        auto house = HouseQueries::GetFestivalHouse(festivalId);
        GiveRooms({{house->Room[0]}}, house->Id);
        Enter();
        World::Run(1.1);
        const auto time = VUIManager::FindDialogByName("Main_Dialog")->object->FindBelow("uiFestivalTime");
        EXPECT_EQ(time->FindBelow("timeGo")->ActiveItself(), countsDown) << festivalId;
    }
}

TEST_F(FestivalAtHome, EachHouseCanBeFurnishedToTheLastPiece) {
    for (auto [festivalId, day] : {std::pair("winter_joy", 0), {"summer_sea", 28}, {"halloween_2018", 56}}) {
        SCOPED_TRACE(festivalId);
        GoToDay(day);
        EXPECT_EQ(Helper::GetFestivalIdRunningNeedResource(), festivalId);
        auto house = HouseQueries::GetFestivalHouse(festivalId);
        List<GivenRoom> rooms;
        for (int roomId : house->Room)
            if (roomId > 0) rooms.push_back({roomId});
        GiveRooms(rooms, house->Id);
        for (auto& [roomId, groups] : rooms) {
            Houses().setCurrentRoom(Tables::GetRoomByID(roomId));
            Enter();
            World::Run(1);
            Shot(Format("festival_{0}_shabby", roomId));
            Furnish(Room());
            EXPECT_TRUE(Room()->allDecorated());
            Enter();
            World::Run(1);
            Shot(Format("festival_{0}_done", roomId));
        }
    }
}

TEST_F(AtHome, AFestivalThatWouldCutThePassOfTheLastShortIsAnErrorOfTheBuild) {
    Promises::Check();
    ExpectNoErrorsLogged();
    Put(Tables::GetFestival(), {{{"ID_ID", "2"}, {"ID_START_DAY", "21"}}});
    Promises::Check();
    EXPECT_TRUE(Logged("festival.txt, row 2: it begins before 2020-01-22"));
}
