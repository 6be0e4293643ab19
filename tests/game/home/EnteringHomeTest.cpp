#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "engine/view/Arrivals.h"
#include "engine/view/Painters.h"
#include "game/account/VAccountManager.h"
#include "game/events/Ask.h"
#include "game/festival/VFestivalData.h"
#include "game/home/logic/VNewRoomHint.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/playerdata/EnergyData.h"
#include "game/room/VRoomView.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/maindialog/VMainDialogBase.h"
#include "game/shell/popup/VPopDialogLogic.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"
#include "standin/server/Transport.h"
#include "tests/Looks.h"
#include "tests/Pass.h"
#include "tests/game/ads/LayAdvertOver.h"
#include "tests/game/festival/Festivals.h"
#include "tests/game/home/AtHome.h"
#include "tests/game/resources/Bundles.h"
#include "tests/game/shell/Pop.h"

using namespace GameEvents;
namespace Tables = VTableManager;

namespace {
struct EnteringHome : AtHome {
    void GiveSecondRoom() {
        Furnish(Room());
        Houses().forceUnlockRoom(2, false, false);
    }
    void FinishAllRooms() {
        MarkAsComing({"3", "4", "5"}, "1");
        GiveSecondRoom();
        Furnish(Houses().getUnlockedRoom(2));
        Enter();
        EXPECT_FALSE(Pop(VPopEvent::new_room_intro));
    }
    void UpdateBringsRooms(const List<const char*>& rooms) {
        MarkAsComing(rooms, "0");
        Houses().forceUnlockRoom(3, false, false);
    }
    static void MarkAsComing(const List<const char*>& rooms, const char* isComing) {
        for (const char* room : rooms) Put(Tables::GetRoom(), {{{"ID_ID", room}, {"ID_IS_FORESHOW", isComing}}});
    }
    static void GoTo(int roomId) {
        Send(GoToRoomForId::Create(roomId));
        World::Run(0.1);
    }
    static void GoToOwnRoom() {
        Send<BackToMainRoom>();
        World::Run(0.1);
    }
    void HoldBackBundles() {  // until a test calls what waits for them
        auto bus = VEventManager::Instance();
        bus->Listen<ResourceCheckRoomBundlePreloadDone>([](auto& e) { e.CallBack(false); });
        bus->Listen<ResourcePreloadRoomBundle>([this](auto& e) { preloaded.push_back(e.doneCallback); });
    }
    void HearPopUps() {
        Hear<PopDialogEvents::PopEnterOrExitCondition>(
            [](auto& e) { return e.isEnter ? std::string(NameOf(e.condition)) : "end"; });
    }
    List<Callback<>> preloaded;
};
}  // namespace

TEST_F(EnteringHome, ALoadedPlayerStandsInHisRoom) {
    Hear<PopDialogEvents::PopCondition>([](auto& e) { return NameOf(e.condition); });
    Hear<BackToRoom>("back");
    Hear<FirstEnterMain>("first");
    Enter();
    EXPECT_EQ(Top(), "Main_Dialog");
    EXPECT_EQ(ShownRoomId(), 1);
    EXPECT_EQ(Heard(), "enter_home; back");
    Send<GameStart>();
    Send<GameStart>();
    EXPECT_EQ(Heard(), "first");

    GiveSecondRoom();
    GoTo(2);
    EXPECT_EQ(Heard(), "enter_home; switch_room");
    Restart();
    EXPECT_EQ(ShownRoomId(), 2);
}

TEST_F(EnteringHome, TheLoginScreenGoesWhenTheRoomStands) {
    VUIManager::PushDialog<VGameDialogBase>("Main_Login_Dialog");
    Send<UserDataLoaded>();
    World::Run(0.1);
    user->Load(ToJson(*user));  // the server's save comes in the middle of it
    for (int frames = 0; VUIManager::HasLoginUI(); ++frames) {
        ASSERT_LT(frames, 200);
        World::Frame();
    }
    EXPECT_EQ(ShownRoomId(), 1);
    World::Run(1);
    EXPECT_EQ(VUIManager::DumpUIStack(), "Main_Dialog\n");
}

// With a window, what takes long is spread over frames.
struct EnteringHomeInAWindow : EnteringHome {
    EnteringHomeInAWindow() { Painters::Start(); }
    ~EnteringHomeInAWindow() override { Painters::Stop(); }
    static int HomeScreens() { return World::FindAll<VMainDialogBase>(true).Count(); }
    static void PassFrames() {  // a tenth of a second, until which the player sees what he saw
        for (int frame = 0; frame < 6; ++frame) World::Frame();
    }
};

TEST_F(EnteringHomeInAWindow, TwiceInARowLeavesOneHome) {
    Enter();
    GiveSecondRoom();
    int arrived = 0;
    const auto countArrivals = loose([&arrived] { ++arrived; });
    Send(GameToHome::Create(false, false, {}, countArrivals));
    Send(GoToRoomForId::Create(2, true, false, {}, countArrivals));
    PassFrames();
    EXPECT_EQ(ShownRoomId(), 2);
    Send(GoToRoomForId::Create(1, true, false, {}, countArrivals));
    World::Frame();
    Send(GoToRoomForId::Create(2, true, false, {}, countArrivals));
    World::Frame();
    Send(GoToRoomForId::Create(1, true, false, {}, countArrivals));
    World::Run(1);
    EXPECT_EQ(arrived, 5) << "who waits is called, even when the home was left before it was complete";
    EXPECT_EQ(ShownRoomId(), 1);
    EXPECT_EQ(HomeScreens(), 1);
    EXPECT_EQ(VUIManager::DumpUIStack(), "Main_Dialog\n");
}

TEST_F(EnteringHomeInAWindow, WhatOpensForAHomeThatWasLeftEarlyStays) {
    Enter();
    GiveSecondRoom();
    auto openNews = [] { VUIManager::PushDialog<VGameDialogBase>("Main_Age_Labeling_Dialog"); };
    Send(GoToRoomForId::Create(2, true, false, {}, openNews));
    World::Frame();
    Send(GoToRoomForId::Create(1));
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Age_Labeling_Dialog");
}

// One answer of the server brings both another save and the end of the login.
TEST_F(EnteringHomeInAWindow, TheLoginsDialogsComeAfterThoseOfTheHome) {
    AddLogic<VPopDialogLogic>();
    Enter();
    HearPopUps();
    Send<UserDataLoaded>();
    Send<LoginFinished>();
    World::Run(6);
    EXPECT_EQ(Heard(), "enter_home; end; logged_in; end");
}

// The home is there, but its pictures are still painted.
TEST_F(EnteringHomeInAWindow, NoNoticeOpensBelowTheLoginScreen) {
    Furnish(Room());
    VUIManager::PushDialog<VGameDialogBase>("Main_Login_Dialog");
    Send<UserDataLoaded>();
    for (int frame = 0; frame < 60; ++frame) {
        engine::Arrivals::Postpone();
        World::Frame();
    }
    EXPECT_EQ(Top(), "Main_Dialog");
    EXPECT_TRUE(VUIManager::HasLoginUI());
    World::Run(2);
    EXPECT_EQ(Top(), "Common_Message_Image_Dialog");
}

TEST_F(EnteringHomeInAWindow, ANewPlayerComesFromTheLoginScreenOnce) {
    ReachLevel(1);
    VUIManager::PushDialog<VGameDialogBase>("Main_Login_Dialog");
    Send<UserDataLoaded>();
    EXPECT_EQ(HomeScreens(), 0) << "reading the save is enough for one frame";
    Send<UserDataLoaded>();
    PassFrames();
    EXPECT_EQ(ShownRoomId(), 1);
    EXPECT_EQ(HomeScreens(), 1);
    EXPECT_TRUE(VUIManager::HasLoginUI()) << "his story takes it away";
}

TEST_F(EnteringHome, TheRoomIsBuiltAgainOnlyWhenItsRecordsAreOthers) {
    Enter();
    auto accounts = VAccountManager::Instance();
    accounts->ParseServerFile({});  // the server knows no save
    accounts->DiffLocalRemoteData();
    ASSERT_EQ(accounts->lastTimeMergeResult(), VRecordMergeResult::UseLocal);
    auto isBuiltAgain = [&](const Action& load) {
        auto before = home->GetMainDialog();
        load();
        World::Run(0.1);
        return !before && ShownRoomId() == 1;
    };
    EXPECT_FALSE(isBuiltAgain(Enter));
    EXPECT_TRUE(isBuiltAgain([&] { user->Load(ToJson(*user)); }));
    Send<UserDataLoadForceEnterHome>();
    EXPECT_TRUE(isBuiltAgain(Enter));
}

TEST_F(EnteringHome, ARoomThatCannotBeShownGivesWayToTheFirst) {
    Hear<KickToFirstRoom>("kicked");
    Enter();  // the first of an install: the next load leads to the first room, wherever he was
    GiveSecondRoom();
    GoTo(2);
    Enter();
    EXPECT_EQ(ShownRoomId(), 1);
    GoTo(2);
    Enter();
    EXPECT_EQ(ShownRoomId(), 2);
    EXPECT_EQ(Heard(), "kicked");

    Bundles::Set("room_2", VResourceStatus::DownloadWait, {"Rooms/room2/RoomDialog"});
    Enter();
    EXPECT_EQ(ShownRoomId(), 1);
    GoToOwnRoom();
    EXPECT_EQ(ShownRoomId(), 1);
    Bundles::Set("room_2", VResourceStatus::None);
    GoToOwnRoom();
    EXPECT_EQ(ShownRoomId(), 2);

    GiveRooms({{555}});  // all that he has is gone from the tables
    Enter();
    EXPECT_EQ(ShownRoomId(), 1);
}

TEST_F(EnteringHome, ASaveWithAnUnreadableHomeStillLeadsToOne) {
    Files::Write(VUserDataLogic::localFilePath() + VUserData::GetClientId(),
                 R"({"_level":"8","_ownedHouses":{"houses":[]}})");
    Restart();
    EXPECT_TRUE(Logged("Load local userdata error") && Logged("older data") && Logged("Older data"));
    EXPECT_EQ(ShownRoomId(), 1);
}

TEST_F(EnteringHome, TheCurtainAndTheWaitingLastUntilTheRoomStands) {
    Enter();
    GiveSecondRoom();
    HoldBackBundles();
    std::string steps;
    Send(GoToRoomForId::Create(2, true, true, loose([&] { steps += "covered "; }), loose([&] { steps += "finished"; }),
                               loose([&](auto) { steps += "loaded "; })));
    World::Run(3);
    EXPECT_EQ(steps, "covered ");
    EXPECT_EQ(VMainWaitingDialog::waitingDepth, 1);
    preloaded.back()();
    World::Run(3);
    EXPECT_EQ(steps, "covered loaded finished");
    EXPECT_EQ(VMainWaitingDialog::waitingDepth, 0);
    EXPECT_EQ(ShownRoomId(), 2);
}

TEST_F(EnteringHome, TheGameMayEndBehindTheCurtain) {
    VUIManager::LoadTemplateToFront("Dialogs/Common_Prompt_Layer");
    Enter();
    GiveSecondRoom();
    HoldBackBundles();
    bool isCovered = false;
    Send(GoToRoomForId::Create(2, true, true, loose([&] { isCovered = true; })));
    World::Run(3);
    EXPECT_TRUE(isCovered);
}

TEST_F(EnteringHome, TheLoginsDialogsWaitForItsBundle) {
    AddLogic<VPopDialogLogic>();
    Enter();
    HoldBackBundles();
    HearPopUps();
    Send<UserDataLoaded>();
    Send<LoginFinished>();
    World::Run(1);
    EXPECT_EQ(Heard(), "");
    preloaded.back()();
    World::Run(6);
    EXPECT_EQ(Heard(), "enter_home; end; logged_in; end");
}

// As after a sign-in, when the login brings the save once more.
TEST_F(EnteringHome, WhoIsSentHomeTwiceWhileItsBundleComesEntersOnce) {
    Enter();
    GiveSecondRoom();
    HoldBackBundles();
    Hear<PopDialogEvents::PopCondition>([](auto& e) { return NameOf(e.condition); });
    std::string steps;
    auto go = [&steps](int roomId, const std::string& who) {
        auto built = loose([&steps, who](Ref<VRoomView> view) {
            steps += Format("{0} is built for {1}, ", view ? view->RoomData()->id() : 0, who);
        });
        auto seen = loose([&steps, who] { steps += "seen by " + who + ", "; });
        Send(GoToRoomForId::Create(roomId, true, false, {}, seen, built));
    };
    go(1, "one");
    go(2, "two");
    for (auto& done : List<Callback<>>(preloaded)) {
        done();
        World::Run(0.1);
    }
    EXPECT_EQ(steps, "2 is built for one, 2 is built for two, seen by one, seen by two, ");
    EXPECT_EQ(Heard(), "enter_home; switch_room; switch_room");
    EXPECT_EQ(VMainWaitingDialog::waitingDepth, 0);
}

TEST_F(EnteringHome, TheLevelThatAFinishedRoomWaitedForOpensTheNext) {
    Furnish(Room());
    Enter();
    EXPECT_EQ(Top(), "Common_Message_Image_Dialog");
    EXPECT_TRUE(IsShown("到达第7关即可前往卧室"));
    Shot("keep_playing");
    Hear<ErasePrepare>([](auto& e) { return Format("level {0}", e.levelId); });
    Press(VUIManager::GetTop()->object, "OnDone");
    World::Run(1);
    EXPECT_EQ(Heard(), "level 5");
    Enter();
    EXPECT_EQ(Top(), "Main_Dialog");  // he was told

    ReachLevel(7);
    GoHome();
    EXPECT_TRUE(Houses().getUnlockedRoom(2));
}

TEST_F(EnteringHome, ThatLevelOpensItWhereverHeLives) {
    Furnish(Room());
    Houses().forceUnlockRoom(1001, false, false);
    Enter();
    GoTo(1001);
    ReachLevel(7);
    GoHome();
    EXPECT_TRUE(Houses().getUnlockedRoom(2));
}

TEST_F(EnteringHome, WhoLacksCurrencyForACompleteHouseGetsItOnce) {
    UseSmallWorld();
    auto cost = [](const char* group, const char* price) {
        return Cells{{"ID_ID", group}, {"ID_PRICE_TYPE", "4"}, {"ID_PRICE_CUR", "501"}, {"ID_PRICE_NUM", price}};
    };
    Put(Tables::GetFurnitureGroup(), {cost("711", "30"), cost("712", "70")});
    GiveRooms({{1}, {71, {{711, Bought, 1}}}});
    user->festivalData->ReceiveCompleteReward("moon");
    Enter();
    Enter();
    EXPECT_EQ(user->GetFestivalCurrencys("moon"), 70);
}

TEST_F(EnteringHome, AChestThatWasLeftIsOpenedOnce) {
    Room()->OpenRoomDecorationProgress(0);  // 100 coins
    const int64_t coins = user->GetCoins();
    Enter();
    Enter();
    Restart();
    EXPECT_EQ(user->GetCoins(), coins + 100);
}

TEST_F(EnteringHome, AFestivalBringsItsRoomsOneAfterTheOther) {
    UseSmallWorld();
    Put(Tables::GetFestival(),
        {{{"ID_ID", "1"}, {"ID_LEVEL", "6"}, {"ID_ROOM2_UNLOCK_TYPE", "2"}, {"ID_ROOM2_UNLOCK_PARA", "1"}}});
    VGameTableTools::Reset();
    RunFestival("moon");
    Hear<FestivalSecondRoomUnlocked>("second");
    Send<ForceCheckFestivalRoom>();
    EXPECT_FALSE(Houses().getUnlockedRoom(71));
    ReachLevel(6);
    Send<ForceCheckFestivalRoom>();
    Furnish(Houses().getUnlockedRoom(71));
    Send<ForceCheckFestivalRoom>();
    EXPECT_FALSE(Houses().getUnlockedRoom(72));
    SkipTime(3600);
    Send<ForceCheckFestivalRoom>();
    Send<ForceCheckFestivalRoom>();
    EXPECT_TRUE(Houses().getUnlockedRoom(72));
    EXPECT_EQ(Heard(), "second");
}

TEST_F(EnteringHome, TheHintLeadsToANewRoomAlsoAfterARestart) {
    auto hint = [] { return Ask<VGH_CheckNewRoomHint, Ptr<VNewRoomHint>>(); };
    Enter();
    EXPECT_FALSE(hint()->shouldShowHintInMainDialog());
    GiveSecondRoom();  // without a word
    World::Frame();
    Restart();
    EXPECT_TRUE(hint()->shouldShowHintInMainDialog());
    Send(VGH_EnterMainRoomChapterDialog::Create(1));
    EXPECT_EQ(Top(), "Main_New_Room_Chapter_Dialog");
    Send(VGH_TryClearNewRoomHintWhenEnterRoom::Create(1));
    EXPECT_TRUE(hint()->shouldShowHintInRoomListDialog() && !hint()->shouldShowHintInMainDialog());
    Send(VGH_TryClearNewRoomHintWhenEnterRoom::Create(2));
    EXPECT_EQ(hint()->getNewRoomIdInRoomListDialog(), -1);
}

TEST_F(EnteringHome, TheRoomsNameWaitsForAnAdvert) {
    Enter();
    EXPECT_FALSE(Pop(VPopEvent::show_room_name));
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Dialog") << "he has no other";
    GiveSecondRoom();
    LayAdvertOver(Device(), 2);
    EXPECT_FALSE(Pop(VPopEvent::show_room_name));
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Dialog");
    World::Run(2);
    EXPECT_EQ(Top(), "Main_Room_Show_Name_Dialog");
}

TEST_F(EnteringHome, AFreshRoomShowsItsBlueprintOnce) {
    Enter();
    EXPECT_FALSE(Pop(VPopEvent::blueprint));  // not the first
    GiveSecondRoom();
    GoTo(2);
    EXPECT_TRUE(Pop(VPopEvent::blueprint));
    World::Frame();
    Restart();
    GoTo(2);
    EXPECT_FALSE(Pop(VPopEvent::blueprint));
}

TEST_F(EnteringHome, AnUpdateWithMoreRoomsIsAnnouncedOnceToWhoHadFinishedAll) {
    FinishAllRooms();
    UpdateBringsRooms({"3"});
    Bundles::Set("character_common", VResourceStatus::DownloadWait);
    EXPECT_FALSE(Pop(VPopEvent::new_room_intro));
    Bundles::Set("character_common", VResourceStatus::None);
    EXPECT_TRUE(Pop(VPopEvent::new_room_intro));
    EXPECT_FALSE(Pop(VPopEvent::new_room_intro));
}

TEST_F(EnteringHome, TwoNewRoomsAreAnnouncedWhenBothAreDownloaded) {
    FinishAllRooms();
    UpdateBringsRooms({"3", "4"});
    Bundles::Set("room_4", VResourceStatus::DownloadWait, {"Rooms/room4/RoomDialog"});
    EXPECT_FALSE(Pop(VPopEvent::new_room_intro));
    Bundles::Set("room_4", VResourceStatus::None);
    EXPECT_TRUE(Pop(VPopEvent::new_room_intro));
}

TEST_F(EnteringHome, AnEventRoomThatOpensAfterALevelWaitsForItsTurn) {
    Put(Tables::GetRoom(), {{{"ID_ID", "2"}, {"ID_TYPE", "event"}}});
    GiveSecondRoom();
    Send(EraseExitGame::Create(Shared<VMatch3::VEraseRuntimeData>::Make(Shared<VMatch3::VEraseMapData>::Make())));
    Send(AllDecorationAnimFinished::Create(1));
    World::Run(3);
    EXPECT_EQ(Top(), "");
    EXPECT_TRUE(Pop(VPopEvent::unlock_event_room));
    EXPECT_FALSE(Pop(VPopEvent::unlock_event_room));
    VUIManager::ClearDialogs();
    Send(AllDecorationAnimFinished::Create(1));
    World::Run(2.1);
    EXPECT_EQ(Top(), "Main_New_Room_Dialog");
}

TEST_F(EnteringHome, AMadeUpDeviceIdIsShownOnceADayUntilItIsKept) {
    user->SetUserId("u1");
    Preferences.SetInt("android_generate_uuid", 1);
    const std::tuple<int, int, bool> steps[] = {{99, 0, false}, {100, 0, true}, {100, 0, false}, {100, 1, true}};
    for (auto [level, days, isShown] : steps) {
        ReachLevel(level);
        SkipTime(days * VTimeUtils::One_Day_Second);
        EXPECT_EQ(bool(Pop(VPopEvent::device_id_tips)), isShown) << level << " " << days;
    }
    Preferences.SetInt("VMainAndroidDeviceIDDialog_photo_saved", 1);
    SkipTime(VTimeUtils::One_Day_Second);
    EXPECT_FALSE(Pop(VPopEvent::device_id_tips));
}

TEST_F(EnteringHome, TheEnergyDialogFitsTheEnergy) {
    Send(ShowEnergyDialog::Create({}));
    EXPECT_EQ(Top(), "Common_Message_Image_Dialog");
    user->energyData->DecreaseEnergy(1);
    Send(ShowEnergyDialog::Create({}));
    EXPECT_EQ(Top(), "Main_Energy_Details_Dailog");
    user->energyData->IncreaseUnlimitedTimeStamp(60);
    Send(ShowEnergyDialog::Create({}));
    EXPECT_EQ(Top(), "Main_Energy_Unlimited_Dialog");
}

TEST_F(Game, AFirstStartWithoutNetworkAndSaveEndsAtHome) {
    Application::hasNetwork = false;
    Network().isDown = true;
    Scenes::Load("Main");
    World::Run(20);
    auto screen = VGameRuntime::GetLogic<VGameHomeLogic>()->GetMainDialog();
    ASSERT_TRUE(screen && screen->GetRoomView());
    EXPECT_EQ(screen->GetRoomView()->RoomData()->id(), 1);
    EXPECT_TRUE(!VGameRuntime::HasLoggedIn() && Logged("Couldn't connect to server"));
}
