// A week of the weekly challenge, in the real game.
#include "engine/data/Json.h"
#include "engine/host/Input.h"
#include "engine/scene/Application.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VChallengeLogic.h"
#include "game/activities/weekly/VMainWeeklyChallengeCompleteDialog.h"
#include "game/activities/weekly/VMainWeeklyChallengeDialog.h"
#include "game/activities/weekly/VMainWeeklyChallengeProgressDialog.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/activities/weekly/VWeeklyGiftBoxNode.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/home/records/VRoomData.h"
#include "game/level/dialogs/VM3GameContinueDialog.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/story/VStoryLogic.h"
#include "game/tournament/leaderboards/VRankHelper.h"
#include "game/ui/VBackButton.h"
#include "game/ui/VUIManager.h"
#include "tests/Finger.h"
#include "tests/Looks.h"
#include "tests/Touchable.h"
#include "tests/game/activities/InOneEvent.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/level/LiveLevel.h"

namespace {
using WeeklyRules = VChallengeHelper;
constexpr int WEEK_DAYS = 7, MOVES = 100, MOVES_OF_THE_FIRST_BOX = 20;
constexpr int FIRST_BOX = 3, SECOND_BOX = 7;  // their places on the map

struct WeeklyChallenge : OnTheCalendar {
    explicit WeeklyChallenge(bool told = true) {
        SetGameTime(GameDate::Of(2026, 3, 4, 12));
        PutOnCalendar("weekly_challenge", {2531, 2532}, WEEK_DAYS);
        Device().hasAdverts = false;
        EarlierRun([told] {
            Start();
            PassTheOpening();
            ReachLevel(35);
            HearOfFeatures(told ? "" : WeeklyRules::activityTag);
            World::Frame();  // he is killed before he hears of anything else
            if (told) World::Run(5);
        });
    }
    static VUserChallengeData& Week() { return WeeklyRules::Data(); }
    static void EnterMap() {
        Send(GameEvents::EnterChallenge::Create(VChallengeChangePositionReason::INIT, true, {}));
        World::Run(3);
        ASSERT_TRUE(IsOpen(VChallengeLogic::MAP_DIALOG)) << VUIManager::DumpUIStack();
    }
    static void BeginTheWeek() {
        EnterMap();
        ASSERT_TRUE(IsOpen("Main_Weekly_Challenge_Start_Dialog")) << VUIManager::DumpUIStack();
        ExpectUsable(VUIManager::GetTop());
        TapOn("开始");
        World::Run(3);
    }
    static void ComeToTheEnd(int nodesBefore) {
        for (int box = 1; box < WeeklyRules::FinalChestId(); ++box) Week().ClaimReward(box);
        Week().SetPosition(WeeklyRules::GetNodeList().Count() - nodesBefore);
    }
    static void OpenTheBoxAt(int position) {
        Week().SetPosition(position);
        Send(GameEvents::EnterChallenge::Create(VChallengeChangePositionReason::INIT, true, {}));
        ASSERT_TRUE(RunUntil([=] { return Week().position() > position; }, 2));
    }
    static void PlayLevel() {  // from the map
        TapOn("开始");
        World::Run(2);
        TapOn("开始");
        ASSERT_TRUE(LiveLevel::RunUntil([] { return LiveLevel::Controller() && LiveLevel::IsPlayable(); }));
    }
    static void WinOnMap(int moves) {
        Send(GameEvents::ChallengeM3Success::Create(WeeklyRules::GetCurrentNode().id));
        Send(GameEvents::ChallengeCostStep::Create(moves));
        World::Run(4);
    }
};

struct UntoldWeeklyChallenge : WeeklyChallenge {
    UntoldWeeklyChallenge() : WeeklyChallenge(false) {}
};
}  // namespace

TEST_F(WeeklyChallenge, IsAnnouncedAtTheFirstLoginOfItsWeek) {
    Start();
    const auto isAnnounced = [] { return IsOpen("Main_Weekly_Challenge_Detail_Dialog"); };
    for (int logins = 0; logins < 12; ++logins) {  // what pays today is the first window
        Send(PopDialogEvents::PopCondition::Create(VPopCondition::logged_in, {}));
        if (RunUntil(isAnnounced, 2)) break;
        VUIManager::OnBackKey();
        if (RunUntil(isAnnounced, 2)) break;
        CloseAll();
    }
    ASSERT_TRUE(isAnnounced()) << VUIManager::DumpUIStack();
    Shot("weekly-announced");
    ExpectUsable(VUIManager::GetTop());
    TapOn("前往");
    World::Run(3);
    EXPECT_TRUE(IsOpen(VChallengeLogic::MAP_DIALOG)) << VUIManager::DumpUIStack();
}

TEST_F(WeeklyChallenge, PositionMovesAndBoxesStayOverRestartsAndTheNextWeekBeginsAnew) {
    EarlierRun([] {
        Enter();
        Shot("weekly-home");
        EXPECT_TRUE(Week().IsOpen());
        EXPECT_EQ(Week().stepLeft, MOVES);
        BeginTheWeek();
        Shot("weekly-map");
        ExpectUsable(VUIManager::GetTop());
        const int64_t tickets = Player().GetTickets();
        for (int i = 0; i < 3; ++i) WinOnMap(15);
        World::Run(5);
        Shot("weekly-map-box");
        EXPECT_EQ(Week().position(), 4) << "the box opened by itself";
        EXPECT_EQ(Week().stepLeft, MOVES - 45 + MOVES_OF_THE_FIRST_BOX);
        EXPECT_EQ(Player().GetTickets(), tickets + 10);
        World::Run(2);
    });
    for (int day = 0; day < 3; ++day)
        EarlierRun([] {
            Start();
            World::Run(8);
            EXPECT_TRUE(Week().IsOpen());
            EXPECT_EQ(Week().position(), 4);
            EXPECT_EQ(Week().stepLeft, MOVES - 45 + MOVES_OF_THE_FIRST_BOX);
            EXPECT_EQ(Week().cliamedRewards(), List<int>{1});
            PassDays(1);
        });
    Start();
    World::Run(5);
    PassDays(WEEK_DAYS - 3);
    EXPECT_TRUE(Week().IsOpen());
    EXPECT_EQ(Week().position(), 0);
    EXPECT_EQ(Week().stepLeft, MOVES);
}

TEST_F(WeeklyChallenge, ItsMapExplainsWhatStandsOnIt) {
    Enter();
    BeginTheWeek();
    const Ref<SceneObject> map = VUIManager::GetTop()->object;
    for (auto [button, dialog] : {std::pair{"OnHelp", "Main_Weekly_Challenge_Help_Dialog"},
                                  {"OnStep", "Main_Weekly_Challenge_Moves_Detail_Dialog"},
                                  {"OnTicket", "Main_Weekly_Challenge_Tickets_Detail_Dialog"}}) {
        Press(map, button);
        World::Run(1.5);
        EXPECT_TRUE(IsOpen(dialog)) << VUIManager::DumpUIStack();
        Shot(dialog);
        ExpectUsable(VUIManager::GetTop());
        VUIManager::OnBackKey();
        World::Run(1);
    }
}

TEST_F(WeeklyChallenge, ItsLastBoxShowsAllThatMayComeOfIt) {
    Enter();
    auto chest = VTableManager::GetChestByID(VTableManager::GetWeeklyChChestByID(WeeklyRules::FinalChestId())->ChestId);
    const_cast<int&>(chest->RandomType) = static_cast<int>(VChestUtils::RandomType::Total);
    const_cast<int&>(chest->Weight[0]) = 1;
    BeginTheWeek();
    const auto box = VUIManager::GetTop()->object->GetBelow<VWeeklyGiftBoxNode>().back();
    Press(box->object, "OnTapGiftBox");
    World::Run(0.5);
    EXPECT_EQ(box->object->GetBelow<VMainDailyQuestRewardItem>().Count(), 3);
}

TEST_F(WeeklyChallenge, ItsMapCountsDownToNoUnknownDay) {
    PutOnCalendar("weekly_challenge", {2531, 2532}, WEEK_DAYS, 3);
    Enter();
    EnterMap();
    PassDays(WEEK_DAYS);
    World::Run(2);
    EXPECT_FALSE(Week().IsOpen());
    Shot("weekly_map_closed");
    auto map = VUIManager::FindDialogByName(VChallengeLogic::MAP_DIALOG);
    EXPECT_FALSE(map->object->FindBelow("countdownLock")->Active());
}

TEST_F(WeeklyChallenge, AWeekThatBeginsWhileHeIsOnItsMapIsAnnouncedThere) {
    Enter();
    BeginTheWeek();
    PassDays(WEEK_DAYS);
    World::Run(3);
    ASSERT_TRUE(IsOpen("Main_Weekly_Challenge_Start_Dialog")) << VUIManager::DumpUIStack();
    Shot("weekly-turns");
    TapOn("开始");
    World::Run(3);
    EXPECT_FALSE(Week().isNew);
    EXPECT_TRUE(IsShown(std::to_string(MOVES)));
}

TEST_F(WeeklyChallenge, WhatLeadsToALevelClosesWithItsWeekAlsoAwayFromTheMap) {
    constexpr int pause = 3;
    PutOnCalendar("weekly_challenge", {2531, 2532}, WEEK_DAYS, pause);
    Enter();
    for (int moves : {MOVES, 0}) {
        BeginTheWeek();
        CloseAll();
        PassDays(WEEK_DAYS - 1);
        const GameDate now = GameDate::Now();
        Skip(now.Date().AddDays(1) - now - 60);  // no moves come back until its end
        if (moves == 0) Send(GameEvents::ChallengeCostStep::Create(MOVES));
        Send(GameEvents::ChallengeOpenNode::Create(WeeklyRules::GetCurrentNode()));
        World::Run(2);
        const std::string dialog = VUIManager::GetTop()->dialogName;
        EXPECT_EQ(dialog, moves > 0 ? "Game_Start_Dialog" : "Main_Weekly_Challenge_Move_Recover_Purchase_Dialog");
        RunOverMidnight();
        EXPECT_FALSE(Week().IsOpen());
        EXPECT_FALSE(IsOpen(dialog)) << VUIManager::DumpUIStack();
        CloseAll();
        PassDays(pause);
    }
}

TEST_F(WeeklyChallenge, AVideoShortensTheWaitForMovesAlsoWhenItsDialogHasGone) {
    Enter();
    BeginTheWeek();
    WinOnMap(MOVES);
    const std::string offer = "Main_Weekly_Challenge_Move_Recover_Purchase_Dialog";
    ASSERT_FALSE(IsOpen(offer));
    Send<GameEvents::ResetWeeklyChAfterWatchinRV>();
    World::Run(2);
    const int returned = VGameRuntime::GameConfig()->WeeklyChMovesRcvNum;
    EXPECT_EQ(Week().stepLeft, returned) << "an hour";

    WinOnMap(returned);
    TapOn("开始");
    World::Run(1);
    ASSERT_TRUE(IsOpen(offer)) << VUIManager::DumpUIStack();
    Send<GameEvents::ResetWeeklyChAfterWatchinRV>();
    World::Run(2);
    EXPECT_TRUE(IsOpen(offer)) << "the second wait is longer";
    Skip(VTimeUtils::One_Hour_Second);
    World::Run(3);
    EXPECT_FALSE(IsOpen(offer));
    EXPECT_EQ(Week().stepLeft, returned);
}

TEST_F(WeeklyChallenge, MovesThatRanOutComeBackOrAreBoughtAndTheWeekStartsAnewOnce) {
    Enter();
    BeginTheWeek();
    WinOnMap(MOVES);
    EXPECT_EQ(Week().stepLeft, 0);
    EXPECT_TRUE(Week().recoveryStartTime() > 0);
    Shot("weekly-map-no-moves");
    TapOn("开始");
    World::Run(1);
    ASSERT_TRUE(IsOpen("Main_Weekly_Challenge_Move_Recover_Purchase_Dialog")) << VUIManager::DumpUIStack();
    Shot("weekly-purchase");
    ExpectUsable(VUIManager::GetTop());
    Player().ModifyGems(50, true);
    const int64_t gems = Player().GetGems();
    Press(VUIManager::GetTop()->object, "OnBuy");
    World::Run(3);
    EXPECT_EQ(Player().GetGems(), gems - 5) << "an hour";
    const int returned = VGameRuntime::GameConfig()->WeeklyChMovesRcvNum;
    EXPECT_EQ(Week().stepLeft, returned);

    WinOnMap(returned);
    Skip(VTimeUtils::One_Hour_Second + 60);
    World::Run(3);
    EXPECT_EQ(Week().stepLeft, 0) << "the second wait is longer";
    Skip(VTimeUtils::One_Hour_Second);
    World::Run(3);
    EXPECT_EQ(Week().stepLeft, returned);

    TapOn("重新挑战");
    World::Run(1);
    Shot("weekly-restart");
    Press(VUIManager::GetTop()->object, "OnRestart");
    World::Run(3);
    EXPECT_EQ(Player().GetGems(), gems - 25);
    EXPECT_EQ(Week().position(), 0);
    TapOn("开始");
    World::Run(3);
    EXPECT_EQ(Week().stepLeft, MOVES);
    TapOn("重新挑战");
    EXPECT_TRUE(IsShown("每周只能重新开始一次"));
}

TEST_F(WeeklyChallenge, TheLastChestIsGrantedOnceWhateverInterruptsIt) {
    EarlierRun([] {
        Enter();
        BeginTheWeek();
        while (WeeklyRules::GetNodeList().Count() - Week().position() > 2) {
            WinOnMap(5);
            World::Run(3);
        }
        Shot("weekly-map-end");
        WinOnMap(5);
        World::Run(0.2);  // it is celebrated now
        Shot("weekly-celebration");
    });
    Enter();
    const int64_t gems = Player().GetGems();
    EnterMap();
    EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Weekly_Challenge_Big_Chest_Dialog"); }, 10));
    World::Run(1);
    Shot("weekly-chest");
    ExpectUsable(VUIManager::GetTop());
    EXPECT_EQ(Player().GetGems(), gems + 30);
    Press(VUIManager::GetTop()->object, "OnClickButton");
    ASSERT_TRUE(RunUntil([] { return IsOpen("Main_Weekly_Challenge_Progress_Dialog"); }, 8));
    World::Run(2);
    Shot("weekly-progress");
    ExpectUsable(VUIManager::GetTop());
    for (auto [levels, beaten] : {std::pair(0, 0), {9, 24}, {18, 99}})
        EXPECT_EQ(VMainWeeklyChallengeProgressDialog::Beaten(levels), beaten);
    TapOn("分享");
    World::Run(1.5);
    ASSERT_TRUE(IsOpen("Main_Share_Dialog")) << VUIManager::DumpUIStack();
    Shot("weekly-share");
    ExpectUsable(VUIManager::GetTop());
    VUIManager::OnBackKey();
    World::Run(1.5);
    VUIManager::OnBackKey();
    World::Run(1.5);
    Shot("weekly-map-done");
    EXPECT_TRUE(WeeklyRules::StagetClear());
    TapOn("全部通关");
    World::Run(1);
    Shot("weekly-sum");
    CloseAll();
    EnterMap();
    World::Run(8);
    EXPECT_EQ(Player().GetGems(), gems + 30);
}

TEST_F(WeeklyChallenge, AChestThatHeHasReachedIsPaidWhenItsWeekIsOver) {
    EarlierRun([] {
        Enter();
        BeginTheWeek();
        ComeToTheEnd(2);
        VUIManager::OnBackKey();
        World::Run(3);
        Send(GameEvents::ChallengeM3Success::Create(WeeklyRules::GetCurrentNode().id));
        World::Frame();
    });
    Clock::SetUtc(Clock::Utc().AddDays(WEEK_DAYS));
    int gems = 0;
    VEventManager::Instance()->Listen<BiEvents::VGB_SendAddItemBi>([&](auto& e) {
        if (e.reason == "challenge_chest" && VTableManager::GetItemByID(e.itemId)->Type == "gem") gems += e.itemCount;
    });
    Enter();
    EXPECT_EQ(Week().position(), 0);
    EXPECT_EQ(gems, 30);
}

TEST_F(WeeklyChallenge, AWeekThatEndsDuringALevelWaitsForItAndPaysTheBoxThatItReaches) {
    int tickets = 0;
    VEventManager::Instance()->Listen<BiEvents::VGB_SendAddItemBi>(
        [&](auto& e) { tickets += e.reason == "chest" ? e.itemCount : 0; });
    Enter();
    BeginTheWeek();
    CloseAll();
    Week().SetPosition(FIRST_BOX - 1);
    EnterMap();
    PlayLevel();
    PassDays(WEEK_DAYS);
    LiveLevel::MakeMove();
    LiveLevel::Tap("OnSetting");
    World::Run(1);
    LiveLevel::Tap("OnRestart");
    World::Run(0.5);
    EXPECT_TRUE(IsShown("本周挑战已结束")) << "another try would count nowhere";
    VUIManager::OnBackKey();
    World::Run(2);
    LiveLevel::BeginLastMove();
    ASSERT_TRUE(LiveLevel::RunUntil([] { return IsOpen("Game_Weekly_Level_Complete_Dialog"); }));
    EXPECT_EQ(Week().position(), FIRST_BOX);
    World::Run(2);
    LiveLevel::Tap("OnContinue");
    EXPECT_TRUE(RunUntil([] { return Week().isNew; }));
    World::Run(5);
    EXPECT_EQ(tickets, 10);
    EXPECT_EQ(Week().stepLeft, MOVES);
    Shot("weekly_ended_in_level");
}

TEST_F(WeeklyChallenge, TheLastChestIsPaidOnceWhenItsWeekEndsWhileItIsCelebrated) {
    int chests = 0;
    Enter();
    BeginTheWeek();
    CloseAll();
    ComeToTheEnd(1);
    VEventManager::Instance()->Listen<BiEvents::VGB_SendAddItemBi>([&](auto& e) {
        chests += e.reason == "challenge_chest" && VTableManager::GetItemByID(e.itemId)->Type == "gem";
    });
    const int week = Week().id;
    Send(GameEvents::EnterChallenge::Create(VChallengeChangePositionReason::INIT, true, {}));
    World::Run(2);
    EXPECT_EQ(chests, 0);
    PassDays(WEEK_DAYS);
    World::Run(8);
    EXPECT_NE(Week().id, week);
    EXPECT_EQ(chests, 1);
    EXPECT_FALSE(Week().IsRewardClaimed(WeeklyRules::FinalChestId())) << "that of the new week";
}

TEST_F(WeeklyChallenge, ABoxBringsItsMovesAlsoWhenItWasPaidByAWrongDate) {
    constexpr int justBooted = 0;
    EarlierRun([] {
        Enter();
        BeginTheWeek();
        CloseAll();
        Week().SetPosition(FIRST_BOX);
        World::Frame();
    });
    SwitchServer(false);
    Clock::SetUtc(Clock::Utc().AddDays(WEEK_DAYS + 1));
    Clock::upTime = justBooted;
    EarlierRun([] {
        Start();
        World::Run(3);
        EXPECT_FALSE(Week().IsOpen());
    });
    SwitchServer(true);
    Clock::SetUtc(Clock::Utc().AddDays(-WEEK_DAYS - 1));
    Clock::upTime = justBooted;
    Enter();
    EXPECT_TRUE(Week().IsOpen());
    EXPECT_EQ(Week().position(), FIRST_BOX + 1);
    EXPECT_EQ(Week().stepLeft, MOVES + MOVES_OF_THE_FIRST_BOX);
}

TEST_F(WeeklyChallenge, ABoxBringsItsTicketsAlsoWhenHeLeavesTheMapAsItOpens) {
    Enter();
    BeginTheWeek();
    CloseAll();
    const int64_t tickets = Player().GetTickets();
    Week().ClaimReward(1);
    OpenTheBoxAt(SECOND_BOX);
    VUIManager::OnBackKey();
    World::Run(5);
    EXPECT_FALSE(IsOpen(VChallengeLogic::MAP_DIALOG));
    EXPECT_EQ(Player().GetTickets(), tickets + 15);
}

TEST_F(WeeklyChallenge, HeSeesTheRoomThatABoxOpensBeforeHeCanLeave) {
    Enter();
    BeginTheWeek();
    CloseAll();
    OpenTheBoxAt(FIRST_BOX);
    VUIManager::OnBackKey();  // as a finger it does nothing now: the room would come over whatever he did next
    ASSERT_TRUE(RunUntil([] { return IsOpen("Main_New_Room_Dialog"); }, 6)) << VUIManager::DumpUIStack();
    EXPECT_TRUE(IsOpen(VChallengeLogic::MAP_DIALOG));
    CloseAll();
    EXPECT_FALSE(IsOpen(VChallengeLogic::MAP_DIALOG));
    EXPECT_TRUE(VUIManager::FindDialogByName("Main_Dialog")->object->FindBelow("roomGo")->ActiveItself())
        << "the home leads there too";
}

TEST_F(WeeklyChallenge, ItsLastChestIsShownOnceThoughHeLeavesTheMapForAMoment) {
    int shown = 0;
    Enter();
    BeginTheWeek();
    CloseAll();
    ComeToTheEnd(1);
    VEventManager::Instance()->Listen<VUIEvents::DialogPush>(
        [&](auto& e) { shown += e.dialogName == "Main_Weekly_Challenge_Big_Chest_Dialog"; });
    Send(GameEvents::EnterChallenge::Create(VChallengeChangePositionReason::INIT, true, {}));
    World::Run(0.8);
    VUIManager::OnBackKey();
    World::Run(0.8);
    Send(GameEvents::EnterChallenge::Create(VChallengeChangePositionReason::INIT, true, {}));
    ASSERT_TRUE(RunUntil([&] { return shown > 0; }, 10));
    World::Run(0.3);
    VUIManager::OnBackKey();
    World::Run(10);
    EXPECT_EQ(shown, 1);
}

TEST_F(WeeklyChallenge, TheCabinLeadsToTheMapWhereItsBoxOpens) {
    Enter();
    BeginTheWeek();
    CloseAll();
    ComeToTheEnd(1);
    Send(GameEvents::ChallengeOpenNode::Create(WeeklyRules::GetCurrentNode()));
    EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Weekly_Challenge_Big_Chest_Dialog"); }, 15));
}

TEST_F(WeeklyChallenge, ItsSumLeadsIntoTheCabinOrHomeWhereverItIsShown) {
    constexpr int cabin = WeeklyRules::EVENT_ROOM_ID;
    Enter();
    BeginTheWeek();
    Player().ownedHouses->forceUnlockRoom(cabin, false, false);
    const struct {
        bool isOnTheMap;
        const char* button;
        bool leadsToTheCabin;
    } cases[] = {{true, "OnEnterEventRoom", true},
                 {true, "OnEnterMainRoom", false},
                 {false, "OnEnterEventRoom", true},
                 {false, "OnEnterMainRoom", false}};
    CloseAll();
    for (auto& one : cases) {
        SCOPED_TRACE(Format("{0}, {1}", one.isOnTheMap, one.button));
        if (one.isOnTheMap) EnterMap();
        VMainWeeklyChallengeCompleteDialog::Show();
        World::Run(1);
        Press(VUIManager::GetTop()->object, one.button);
        World::Run(5);
        CloseAll();
        EXPECT_FALSE(IsOpen(VChallengeLogic::MAP_DIALOG)) << VUIManager::DumpUIStack();
        EXPECT_EQ(Player().ownedHouses->currentRoom()->id() == cabin, one.leadsToTheCabin);
        ExpectUsable(VUIManager::GetTop()->object->FindBelow("uiElementsRoots[0]"));
    }
}

TEST_F(WeeklyChallenge, CanBeginAnewWhileItsLastChestOpens) {
    using Reason = VChallengeChangePositionReason;
    Enter();
    BeginTheWeek();
    Week().SetPosition(WeeklyRules::GetNodeList().Count() - 1);
    for (Reason reason : {Reason::GIFT_OPEN, Reason::RESET}) Send(GameEvents::ChallengePositionChanged::Create(reason));
    World::Run(3);  // no node from before the new beginning is asked for anything
}

TEST_F(WeeklyChallenge, AStoryShowsTheMapBeforeTheFirstWeekInWhateverHouseHeLives) {
    Enter();
    constexpr int kitchen = 4;
    Player().ownedHouses->forceUnlockRoom(kitchen, false, false);
    Send(GameEvents::GoToRoomForId::Create(kitchen));
    World::Run(5);
    Player().ResetStory("weekly_challenge_open");
    EnterMap();
    const auto isHomeButtonThere = [] {
        const auto button = World::Find<VMainWeeklyChallengeDialog>()->object->GetBelow<VBackButton>()[0]->object;
        return std::ranges::count(WhatWantsTouches(), button, &Touchable::object) > 0;
    };
    for (int page = 1; page <= 3; ++page) {
        World::Run(3);
        EXPECT_FALSE(isHomeButtonThere()) << "the story's own buttons are in its place";
        EXPECT_FALSE(IsOpen("Main_Weekly_Challenge_Start_Dialog"));
        Shot(Format("weekly-story-{0}", page));
        Press(VUIManager::GetTop()->object, "OnContinue");
    }
    EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Weekly_Challenge_Start_Dialog"); }, 5)) << VUIManager::DumpUIStack();
    TapOn("开始");
    World::Run(2);
    EXPECT_TRUE(isHomeButtonThere());
}

TEST_F(WeeklyChallenge, TheBackKeyDuringItsStoryLeadsToAHomeThatCanBeUsed) {
    Enter();
    Player().ResetStory("weekly_challenge_open");
    EnterMap();
    EXPECT_TRUE(VStoryLogic::IsRunningOrDue());
    Input::PressBack();
    World::Run(8);
    Send<GameEvents::RetriggerEnterHomeStory>();
    World::Run(1);
    EXPECT_FALSE(VStoryLogic::IsRunningOrDue()) << "no room goes on with it";
    Finger::Tap(VUIManager::GetTop()->object->FindBelow("settingButton")->WorldPosition());
    World::Run(1);
    EXPECT_TRUE(IsOpen("Main_Settings_Dialog")) << VUIManager::DumpUIStack();
    Input::PressBack();
    World::Run(1);
    EnterMap();
    EXPECT_TRUE(VStoryLogic::IsRunningOrDue()) << "the map does";
}

TEST_F(WeeklyChallenge, ALevelIsPlayedWithTheWeeksMoves) {
    Enter();
    BeginTheWeek();
    TapOn("开始");
    World::Run(2);
    Shot("weekly-before-level");
    ExpectUsable(VUIManager::GetTop());
    TapOn("开始");
    ASSERT_TRUE(LiveLevel::RunUntil([] { return LiveLevel::Controller() && LiveLevel::IsPlayable(); }));
    EXPECT_EQ(LiveLevel::Play().moveLeft, MOVES);
    LiveLevel::MakeMove();
    World::Run(1);
    Shot("weekly-level");
    EXPECT_TRUE(IsShown("99"));
    EXPECT_TRUE(IsShown("19")) << "of the recommended moves, each of which brings a ticket";
}

TEST_F(WeeklyChallenge, PromisesMovesOnlyWhereSomeComeBack) {
    Enter();
    BeginTheWeek();
    PlayLevel();
    for (auto [level, comeBack] : {std::pair(15, true), {16, false}}) {
        SCOPED_TRACE(level);
        Week().SetPosition(level - 1 + (level - 1) / WeeklyRules::LV_COUNT_PER_BOX);
        VUIManager::PushDialog<VM3GameContinueDialog>("Game_Weekly_Continue_Dialog")
            ->Init(LiveLevel::Controller()->eraseRuntime(), [](bool) {});
        World::Run(1);
        Shot(Format("weekly-no-moves-{0}", level));
        ExpectUsable(VUIManager::GetTop());
        EXPECT_EQ(IsShown("1小时后恢复40步"), comeBack);
        LiveLevel::RemoveTop();
        const int moves = Week().stepLeft;
        Week().RemoveInGameSteps(moves);
        Send(GameEvents::ChallengeCostStep::Create(0));
        EXPECT_EQ(Week().recoveryStartTime() > 0, comeBack);
        Week().AddRewardedStep(moves);
    }
}

TEST_F(WeeklyChallenge, AWaitHasAPriceAlsoWhenTheTableDoesNotSayWhatFiveGemsBuy) {
    Enter();
    BeginTheWeek();
    PlayLevel();
    EXPECT_EQ(WeeklyRules::GemsForWait(VTimeUtils::One_Hour_Second + 1), 6);
    const_cast<int&>(VGameRuntime::GameConfig()->Exchange5gemsSec) = 0;
    VUIManager::PushDialog<VM3GameContinueDialog>("Game_Weekly_Continue_Dialog")
        ->Init(LiveLevel::Controller()->eraseRuntime(), [](bool) {});
    World::Run(1);
    EXPECT_TRUE(IsShown("18000")) << "five gems for each second";
}

TEST_F(WeeklyChallenge, ABoxSaysAfterWhichLevelItOpens) {
    constexpr int afterOneLevel = 1;
    Enter();
    BeginTheWeek();
    Week().SetPosition(afterOneLevel);
    const Ref<VWeeklyGiftBoxNode> box = VUIManager::GetTop()->object->GetBelow<VWeeklyGiftBoxNode>()[0];
    Press(box->object, "OnTapGiftBox");
    World::Run(0.5);
    EXPECT_TRUE(IsShown("通过挑战3就能领取步数"));
}

TEST_F(WeeklyChallenge, WhoKillsTheGameInALevelHasUsedItsMoves) {
    EarlierRun([&] {
        Enter();
        BeginTheWeek();
        PlayLevel();
        for (bool comesBack : {true, false}) {
            LiveLevel::MakeMove();
            Application::paused(true);
            Send<GameEvents::LoginFinished>();  // behind an advert, which also pauses it
            if (comesBack) Application::paused(false);
        }
        EXPECT_EQ(Week().stepLeft, MOVES);
    });
    Start();
    EXPECT_EQ(Week().stepLeft, MOVES - 2);
    Send<GameEvents::LoginFinished>();
    EXPECT_EQ(Week().stepLeft, MOVES - 2) << "once";
}

TEST_F(WeeklyChallenge, WhoHasGotHisMovesBackKeepsThemThoughHeEndsTheGameBeforeHisNextTry) {
    EarlierRun([] {
        Enter();
        BeginTheWeek();
        PlayLevel();
        LiveLevel::MakeMove();
        Send(GameEvents::EraseChallengeRestart::Create(1, 0));
        World::Run(1);
        EXPECT_TRUE(IsOpen("Game_Weekly_Lose_Restart_Dialog")) << VUIManager::DumpUIStack();
        Shot("weekly-lost");
        ExpectUsable(VUIManager::GetTop());
        Application::paused(true);
    });
    Start();
    EXPECT_EQ(Week().stepLeft, MOVES);
}

TEST_F(WeeklyChallenge, AWonLevelCountsAFestivalsCurrencyToo) {
    Enter();
    BeginTheWeek();
    PlayLevel();
    auto& play = LiveLevel::Play();
    play.extraMapData->festivalId = "spring";
    play.extraMapData->currencyId = 2801;
    play.extraMapData->currencyPercent = 1;
    play.extraMapData->currencyIcon = "lantern";
    play.festivalCurrencyCount = 707;
    LiveLevel::BeginLastMove();
    ASSERT_TRUE(LiveLevel::RunUntil([] { return IsOpen("Game_Weekly_Success_Dialog"); }));
    EXPECT_FALSE(IsShown("707")) << "it still flies there";
    EXPECT_TRUE(LiveLevel::RunUntil([] { return IsShown("707"); }, 5));
    Shot("weekly_success_festival");
    ExpectUsable(VUIManager::GetTop());
    const_cast<int&>(VTableManager::GetM3LevelByID(play.levelId)->HardLevel) = 2;  // main levels pay more then
    ASSERT_TRUE(LiveLevel::RunUntil([] { return IsOpen("Game_Weekly_Level_Complete_Dialog"); }));
    World::Run(1);
    Shot("weekly_complete_festival");
    ExpectUsable(VUIManager::GetTop());
    const int paid = Player().GetFestivalCurrencys(VTableManager::GetItemByID(2801)->TypeParam);
    EXPECT_EQ(VUIManager::GetTop()->object->FindBelow<Text>("festivalLabel")->text, std::to_string(paid));
}

TEST_F(WeeklyChallenge, TheFirstBoxOpensACabinThatTicketsFurnish) {
    Device().hasAdverts = true;
    Enter();
    BeginTheWeek();
    Shot("weekly-cabin-locked");
    for (int i = 0; i < 3; ++i) WinOnMap(5);
    ASSERT_TRUE(RunUntil([] { return IsOpen("Main_New_Room_Dialog"); })) << VUIManager::DumpUIStack();
    World::Run(2);
    Shot("weekly-cabin-opens");
    ExpectUsable(VUIManager::GetTop());
    Player().ModifyTickets(200, true);
    PassDays(2);  // videos pay gems only then
    World::Run(5);
    CloseAll();
    World::Run(2);
    EXPECT_TRUE(IsShown("免费宝石"));
    TapOn("山间小屋");
    World::Run(6);
    CloseAll();
    Shot("weekly-cabin");
    EXPECT_FALSE(IsShown("免费宝石")) << "the tickets are counted there";
    ExpectUsable(VUIManager::GetTop()->object->FindBelow("uiElementsRoots[0]"));
    EXPECT_EQ(Player().ownedHouses->currentRoom()->id(), WeeklyRules::EVENT_ROOM_ID);
    EXPECT_TRUE(IsShown(std::to_string(Week().stepLeft))) << "the moves of the week";
    Press(VUIManager::GetTop()->object, "OnClickMovesDetail");
    World::Run(1.5);
    EXPECT_TRUE(IsShown(Format("挑战开始时获得{0}步", MOVES)));
    Shot("weekly-cabin-moves");
    CloseAll();

    const int place = Week().position(), moves = Week().stepLeft;
    Week().SetPosition(WeeklyRules::GetNodeList().Count() - 2);
    Week().RemoveInGameSteps(moves);
    TapOn("开始");
    World::Run(0.5);
    Shot("weekly-cabin-no-moves");
    EXPECT_TRUE(IsShown("本周的步数用完了，下周再来挑战吧")) << "none comes back so near to the end";
    Week().SetPosition(place);
    Week().AddInGameStep(moves);
    World::Run(5);
    TapOn("开始");
    World::Run(2);
    EXPECT_TRUE(IsOpen("Game_Start_Dialog")) << VUIManager::DumpUIStack();
}

TEST_F(WeeklyChallenge, ItsCabinCountsTheMovesAndTheWaitForMore) {
    PutOnCalendar("weekly_challenge", {2531, 2532}, WEEK_DAYS, 3);
    Enter();
    BeginTheWeek();
    CloseAll();
    Player().ownedHouses->forceUnlockRoom(WeeklyRules::EVENT_ROOM_ID, false, false);
    Send(GameEvents::GoToRoomForId::Create(WeeklyRules::EVENT_ROOM_ID));
    World::Run(6);
    CloseAll();
    const Ref<SceneObject> counter = VUIManager::GetTop()->object->FindBelow("uiChallengeStep");
    const auto reads = [&] {
        std::string words;
        for (auto& text : counter->GetBelow<Text>()) words += text->text;
        return words;
    };
    const auto opens = [&] {
        TapOn(counter);
        World::Run(1);
        const std::string dialog = VUIManager::GetTop()->dialogName;
        CloseAll();
        return dialog;
    };
    EXPECT_EQ(reads(), std::to_string(MOVES));
    EXPECT_EQ(opens(), "Main_Weekly_Challenge_Moves_Detail_Dialog");

    Send(GameEvents::ChallengeCostStep::Create(MOVES));
    World::Run(1);
    EXPECT_TRUE(reads().starts_with("59:5")) << reads();
    Shot("weekly-cabin-wait");
    EXPECT_EQ(opens(), "Main_Weekly_Challenge_Move_Recover_Purchase_Dialog");
    Skip(VTimeUtils::One_Hour_Second);
    World::Run(2);
    EXPECT_EQ(reads(), std::to_string(VGameRuntime::GameConfig()->WeeklyChMovesRcvNum));

    PassDays(WEEK_DAYS);
    World::Run(2);
    EXPECT_EQ(reads(), "已结束");
    TapOn(counter);
    EXPECT_TRUE(IsShown("现在没有进行中的挑战"));
}

TEST_F(UntoldWeeklyChallenge, ItsNoticeOpensTheFirstWeek) {
    Start();
    ASSERT_TRUE(InOneEvent::RunUntilOpen("Main_New_System_Open_Dialog")) << VUIManager::DumpUIStack();
    World::Run(1);
    Shot("weekly-notice");
    CloseAll();
    EXPECT_GT(Week().id, 0);
    EXPECT_EQ(Week().stepLeft, MOVES);
    EXPECT_TRUE(IsShown("挑战"));
}

TEST_F(WeeklyChallenge, AStageOfWhichTheServerHasNotHeardIsOnItsLeaderboardAfterTheNextLogin) {
    EarlierRun([] {
        Enter();
        BeginTheWeek();
        SwitchServer(false);
        WinOnMap(5);
        SwitchServer(true);
    });
    Start();
    World::Run(2);
    int64_t score = 0;
    for (const auto& [id, board] : Server().accounts.State("boards").items())
        if (id.starts_with("ch_stage")) score = IntOf(board["scores"], Player().GetUserId().c_str());
    EXPECT_EQ(VRankHelper::ParseChallengeRankScore(score).usedStep, 5);
}
