// The win streak, from its first win to its end.
#include "game/activities/VActivityHelper.h"
#include "game/activities/VActivityLogic.h"
#include "game/activities/VCalenderData.h"
#include "game/activities/streak/VConstantWinFlagsUI.h"
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/activities/streak/VConstantWinPalaceHelper.h"
#include "game/activities/streak/VGameConstantWinBaseDialog.h"
#include "game/activities/streak/VMainConstantWinBottomDialog.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/events/Ask.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/level/dialogs/VM3ContinueBaseDialog.h"
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/match3/model/VEraseMap.h"
#include "game/playerdata/VM3UserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/Templates.h"
#include "tests/Touchable.h"
#include "tests/game/activities/InOneEvent.h"
#include "tests/game/activities/Periods.h"
#include "tests/game/activities/streak/RunWinStreak.h"
#include "tests/game/home/Homes.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/match3/BoardText.h"
#include "tests/game/resources/Bundles.h"

namespace {
using StreakRules = VConstantWinHelper;
constexpr int BALLOONS = 2504, CLEARING = 2506;  // kinds of streaks, as rows of the calendar

struct WinStreak : OnTheCalendar {
    WinStreak() {
        PutOnCalendar("constant_win", {2501, 2502}, 7);
        PlayUntil(13);
    }
    static VUserConstantWinData& Streak() { return StreakRules::Data(); }
    static void Win(int times = 1) {
        for (int won = 0; won < times; ++won) {
            Streak().SetConstantWinCount(Streak().constantWinCount() + 1);
            Streak().clearWin = false;
        }
    }
    static void LoseLevel() {
        using namespace VMatch3;
        auto page = Shared<VEraseMapData>::Make(PageOf(2, 1));
        VEraseStepHelper::OnProcessGameFail(Shared<VEraseRuntimeData>::Make(page), VEraseExitOption::MANUALLY_EXIT);
    }
    static void WinLevel() {
        using namespace VMatch3;
        auto page = Shared<VEraseMapData>::Make(PageOf(2, 1));
        VEraseStepHelper::OnProcessGameSuccess(
            Shared<VEraseRuntimeData>::Make(page, Shared<VEraseMapExtraData>::Make()));
    }
    static void BeginLevelWithThreeWins() {  // until its rewards stand on the board
        Enter();
        Win(3);
        VGameStartButton::PrepareNextLevel();
        ASSERT_TRUE(RunUntil([] { return IsOpen("Game_Start_Dialog"); }, 5));
        World::Run(1.5);
        Shot("streak_before_a_level");
        ExpectUsable(VUIManager::GetTop());
        TapOn("开始");
        ASSERT_TRUE(RunUntil([] { return IsOpen("Game_Constant_Win_Dialog"); }, 30)) << VUIManager::DumpUIStack();
        World::Run(1.2);
        Shot("streak_in_a_level");
        ASSERT_TRUE(RunUntil([] { return !IsOpen("Game_Constant_Win_Dialog"); }, 5));
        World::Run(1);
    }
    static VConstantWinPalaceData& BeginThePalaces() {
        Start();
        World::Run(3);
        CloseAll();
        VConstantWinPalaceData& streak = *Player().ConstantWinPalaceData;
        streak.Open(EventState::Open, true, {.UniqueId = 5, .EventId = 2541});
        return streak;
    }
    static int Boosters() {
        auto row = StreakRules::GetConstantWinEntry();
        return row ? StreakRules::GetConstantEntryItemCount(row) : 0;
    }
};

struct PlayedStreak : InOneEvent {
    PlayedStreak() : InOneEvent("constant_win", {2501, 2502}, 7, 0) { Meet(); }
    static int RocketsOnTheBoard() {
        const auto board = VMatch3::VEraseManager::eraseController->eraseMap();
        int count = 0;
        for (auto rocket : {VMatch3::VElementName::LINE_H, VMatch3::VElementName::LINE_V})
            count += board->CountElementOfName(rocket, VMatch3::VElementLayer::OBJECT);
        return count;
    }
};
}  // namespace

TEST_F(PlayedStreak, TheLastLevelIsCelebratedBeforeTheStreak) {
    ComeHome();
    ReachLevel(VTableManager::GetM3Level().entries.Count());
    WinLevel();
    ASSERT_TRUE(RunUntil([] { return Top() != "Main_Dialog"; }, 10));
    EXPECT_EQ(Top(), "Main_All_Level_Clear_Dialog");
    World::Run(1);
    LookAt("streak_last_level");
}

TEST_F(PlayedStreak, AWinHelpsTheNextLevelAndBothItsRiseAndItsEndAreToldAtHome) {
    ComeHome();
    WinLevel();
    ASSERT_TRUE(RunUntilOpen("Main_Constant_Win_Bottom_Dialog")) << VUIManager::DumpUIStack();
    BackHome();
    Shot("streak_after_a_win");
    BeginLevel();
    EXPECT_EQ(RocketsOnTheBoard(), 1);
    LiveLevel::BeginMove();
    World::Run(3);
    Send(GameEvents::EraseExitManually::Create(VMatch3::VEraseExitOption::MANUALLY_EXIT));
    ASSERT_TRUE(RunUntil([] { return IsOpen("Game_Lose_Restart_Dialog"); })) << VUIManager::DumpUIStack();
    World::Run(1);
    VUIManager::OnBackKey();
    ASSERT_TRUE(RunUntil([] { return IsOpen("Main_Dialog"); })) << VUIManager::DumpUIStack();
    ASSERT_TRUE(RunUntilOpen("Main_Constant_Win_Bottom_Dialog")) << VUIManager::DumpUIStack();
    EXPECT_EQ(StreakRules::GetConstantWinCount(), 0);
}

TEST_F(PlayedStreak, WhoLeavesALevelIsToldOnceWhatTheStreakLoses) {
    ComeHome();
    StreakRules::Data().SetConstantWinCount(2);
    BeginLevel();
    Press(VUIManager::PushDialog<VGameDialogBase>("Game_Settings_Dialog")->object, "OnHome");
    ASSERT_TRUE(RunUntil([] { return IsOpen("Game_End_Confirm_Dialog"); })) << VUIManager::DumpUIStack();
    World::Run(1);
    LiveLevel::Tap("OnEnd");
    World::Run(1);
    Shot("streak_at_stake");
    ASSERT_TRUE(IsOpen("Game_End_Confirm_Dialog"));
    EXPECT_TRUE(IsShown(GameUtils::Localization("TID_UI_LEVEL_LOSE_STREAK")));
    ExpectUsable(VUIManager::GetTop());
    LiveLevel::Tap("OnEnd");
    EXPECT_TRUE(RunUntil([] { return !IsOpen("Game_End_Confirm_Dialog"); }));
}

TEST_F(PlayedStreak, AtItsHighestLevelOnlyTheFlagTellsOfAnotherWin) {
    ComeHome();
    VUserConstantWinData& streak = StreakRules::Data();
    streak.SetConstantWinCount(StreakRules::GetMaxConstantWincount());
    for (int level = 0; level <= StreakRules::GetConstantWinLevel(streak.constantWinCount()); ++level)
        streak.SetAnimationsPlayed(level);
    int told = 0;
    VEventManager::Instance()->Listen<VUIEvents::DialogPush>(
        [&](auto& e) { told += e.dialogName == "Main_Constant_Win_Bottom_Dialog"; });
    WinLevel();
    const auto flagMoves = [] {
        const auto flags = VUIManager::FindDialogByName("Main_Dialog")->object->GetBelow<VConstantWinFlagsUI>();
        return !flags.empty() && std::ranges::any_of(flags[0]->object->Children(),
                                                     [](const auto& flag) { return flag->rotation.z != 0; });
    };
    EXPECT_TRUE(RunUntil([&] {
        if (VUIManager::GetTop()->dialogName != "Main_Dialog") VUIManager::OnBackKey();
        return flagMoves();
    }));
    World::Run(3);
    EXPECT_EQ(told, 0);
    Shot("streak_stays");
}

TEST_F(WinStreak, GrowsIsKeptAndEndsWithALoss) {
    EarlierRun([] {
        Start();
        World::Run(5);
        EXPECT_EQ(Boosters(), 0);
        Win(2);
        EXPECT_EQ(Boosters(), 2);
        World::Run(3);
    });
    Start();
    World::Run(5);
    EXPECT_EQ(Streak().constantWinCount(), 2);
    Win(3);
    EXPECT_EQ(Boosters(), 3);
    LoseLevel();
    EXPECT_EQ(Boosters(), 0);
    EXPECT_EQ(Streak().loseWinCount(), 5);

    PassDays(7);
    EXPECT_EQ(Streak().winType(), VConstantWinType::REDUCE);
    Win(4);
    LoseLevel();
    EXPECT_EQ(Streak().constantWinCount(), 3) << "one level less";
}

TEST_F(WinStreak, IsAnnouncedWithTheTimeUntilItBeginsAndItsHighestLevel) {
    PutOnCalendar("constant_win", {2501, 2502}, 7, 2);
    Start();
    for (int row : {2501, 2502}) const_cast<int&>(VTableManager::GetEventByID(row)->PreNoticeHours) = 72;
    const_cast<int&>(VTableManager::GetEventByID(CLEARING)->Level) =
        Player().GetLevel() + 1;  // one that he cannot have yet
    World::Run(5);
    PassDays(7);
    EXPECT_FALSE(Streak().IsOpen());
    auto notice = VUIManager::PushDialog<VGameDialogBase>("Main_Constant_Win_Pre_Notice_Dialog");
    World::Run(1);
    Shot("streak_notice");
    ExpectUsable(notice);
    EXPECT_TRUE(IsShown("35小时"));
    EXPECT_TRUE(IsShown("4连胜！")) << "the next one has a level more than the last";
}

TEST_F(WinStreak, QuittingALevelByEndingTheAppLosesIt) {
    EarlierRun([] {
        Start();
        World::Run(5);
        Win(3);
        Streak().MarkLevelBegun();
        Preferences.Save();
        World::Run(3);
    });
    Start();
    World::Run(5);
    EXPECT_EQ(Streak().constantWinCount(), 0);
    EXPECT_FALSE(Streak().HasLevelBegun());
}

TEST_F(WinStreak, KeepsAWinAfterWhichTheAppEndsAtOnce) {
    EarlierRun([] {
        Start();
        World::Run(5);
        Streak().MarkLevelBegun();
        Preferences.Save();
        Win();
        World::Run(0.1);
    });
    Start();
    World::Run(5);
    EXPECT_EQ(Streak().constantWinCount(), 1);
}

TEST_F(WinStreak, OutlivesALevelThatIsWonWhileItsBundleIsRenewed) {
    EarlierRun([] {
        Start();
        World::Run(5);
        Win(3);
        Streak().MarkLevelBegun();
        Preferences.Save();
        Streak().CloseConstantWin();
        WinLevel();
        World::Run(0.1);  // killed
    });
    Start();
    World::Run(5);
    EXPECT_TRUE(Streak().IsOpen());
    EXPECT_EQ(Streak().constantWinCount(), 3);
}

TEST_F(WinStreak, ItsDialogs) {
    Enter();
    Win(2);
    World::Run(0.5);
    Shot("streak_home");
    auto detail = StreakRules::ShowConstantWinDetailDialog();
    World::Run(1.5);
    Shot("streak_detail");
    ExpectUsable(detail);
    CloseAll();
    for (bool success : {true, false}) {
        if (!success) LoseLevel();
        Send(PopDialogEvents::PopCondition::Create(success ? VPopCondition::m3_pass : VPopCondition::m3_fail));
        EXPECT_TRUE(RunUntil([] { return IsOpen("Main_Constant_Win_Bottom_Dialog"); }, 5)) << success;
        World::Run(0.7);
        Shot(success ? "streak_level_up" : "streak_lost");
        EXPECT_TRUE(RunUntil([] { return !IsOpen("Main_Constant_Win_Bottom_Dialog"); }, 4));
        World::Run(2);
        CloseAll();
    }
}

TEST_F(WinStreak, ItsFirstDialogExplainsIt) {
    Enter();
    Player().ResetStory("constant_win_open");
    VUIManager::PushDialog<VGameDialogBase>("Main_Constant_Win_Dialog");
    for (int page = 1; page <= 2; ++page) {
        World::Run(4);
        EXPECT_EQ((Ask<GameEvents::IsThereStoryRunning, std::string>()), "constant_win_open");
        Shot(Format("streak_story_{0}", page));
        Press(VUIManager::GetTop()->object, "OnContinue");
    }
    World::Run(1);
    EXPECT_EQ(VUIManager::GetTop()->dialogName, "Main_Constant_Win_Dialog");
}

TEST_F(WinStreak, WhoKeepsItMeetsOtherBoards) {
    Start();
    World::Run(5);
    constexpr int replaced = 43;
    auto fileOf = [](int level) { return VGameTableTools::GetLevelFile(VMatch3::VGameMode::NORMAL, level); };
    Player().m3UserData->LevelFinish(replaced - 1);
    Win(2);
    EXPECT_EQ(fileOf(replaced), "level_43");
    Win();
    EXPECT_EQ(fileOf(replaced), "streak_1");
}

TEST_F(WinStreak, TheNextBoardStartsWithWhatItPromises) {
    ASSERT_NO_FATAL_FAILURE(BeginLevelWithThreeWins());
    Shot("streak_on_the_board");
    const auto board = VMatch3::VEraseManager::eraseController->eraseMap();
    for (auto element : {VMatch3::VElementName::BOMB, VMatch3::VElementName::COLOR_ERASE})
        EXPECT_EQ(board->CountElementOfName(element, VMatch3::VElementLayer::OBJECT), 1);
}

TEST_F(WinStreak, ALoginInALevelKeepsItAndItsDialogsThereCanBeUsed) {
    ASSERT_NO_FATAL_FAILURE(BeginLevelWithThreeWins());
    Send<GameEvents::LoginFinished>();
    EXPECT_EQ(Streak().constantWinCount(), 3);
    for (const char* name : {"Game_Constant_Win_Fail_Dialog", "Game_Constant_Win_Quit_Dialog"}) {
        auto dialog = VUIManager::PushDialog<VGameDialogBase>(name);
        if (auto offer = dialog.as<VM3ContinueBaseDialog>())
            offer->Init(VMatch3::VEraseManager::CurrentPlay(), [](bool) {});
        World::Run(1);
        Shot(name);
        ExpectUsable(dialog);
        VUIManager::OnBackKey();
        World::Run(1);
    }
}

TEST_F(WinStreak, EachKindHasALookOfItsOwn) {
    Enter();
    auto heard = Shared<std::string>::Make();
    VEventManager::Instance()->Listen<GameEvents::PlaySound>([heard](auto& e) { *heard += e.audioName + " "; });
    for (int event = 2501; event <= 2506; ++event) {
        SCOPED_TRACE(event);
        RunOnly(event);
        World::Frame();  // in which the last one's dialogs close
        const std::string kind = StreakRules::GetConstantWinTypeString(Streak().winType());
        ASSERT_EQ(kind, VTableManager::GetEventByID(event)->EventParam[1]);
        ExpectUsable(StreakRules::ShowConstantWinDetailDialog());
        World::Run(1);
        Shot("streak_kind_" + kind + "_new");
        CloseAll();
        Win(3);
        for (int level = 0; level < 3; ++level) Streak().SetAnimationsPlayed(level);
        Send<GameEvents::PlayConstantWinTip>();
        World::Run(1);
        Shot("streak_kind_" + kind + "_home");
        auto detail = StreakRules::ShowConstantWinDetailDialog();
        World::Run(1);
        Shot("streak_kind_" + kind);
        EXPECT_TRUE(IsShown(GameUtils::Localization(VActivityHelper::GetActivityTitle("constant_win"))));
        ExpectUsable(detail);
        CloseAll();
        VGameStartButton::PrepareNextLevel();
        World::Run(1.5);
        Shot("streak_kind_" + kind + "_start");
        ExpectUsable(VUIManager::GetTop());
        CloseAll();
        heard->clear();
        StreakRules::ShowConstantWinBottomDialog().as<VMainConstantWinBottomDialog>()->Init(true, 2);
        World::Run(0.7);
        Shot("streak_kind_" + kind + "_level_up");
        ExpectUsable(VUIManager::GetTop());
        const char* sound = kind == "pre_clear"  ? "pre_clear_get"
                            : kind == "common_6" ? "ui_constant_win_6_success"
                                                 : "ui_constant_win_3";
        EXPECT_NE(heard->find(sound), std::string::npos) << *heard;
        World::Run(4);
        using enum VMatch3::VElementName;
        int ends = 0;
        heard->clear();
        StreakRules::ShowInGameConstantWinDialog()->Init({{{1, 1}, LINE_V}, {{2, 2}, BOMB}, {{3, 3}, COLOR_ERASE}}, {},
                                                         loose([&ends] { ++ends; }), 0);
        World::Run(1.2);
        Shot("streak_kind_" + kind + "_in_level");
        ExpectUsable(VUIManager::GetTop());
        EXPECT_TRUE(EverythingTouchable().empty()) << "nothing of the level would answer yet";
        World::Run(4);
        EXPECT_EQ(ends, 1);
        EXPECT_EQ(heard->find("m_balloon_start") != std::string::npos,
                  kind.starts_with("common") && kind != "common_6");
    }
}

TEST_F(WinStreak, TwoPeriodsOfOneKindHaveTheFlagsOfTheirOwnBundles) {
    constexpr int rainbows = 2599;
    AddTemplate("Event/streak_rainbow/Templates/main_reskin_ui", R"(
{StreakFlags, stays: FX_liansheng_stay}:
- {StreakCount: "flags[0]", sprite: rainbow, wins: "1"})");
    Enter();
    Put(VTableManager::GetEvent(), {{{"ID_ID", std::to_string(rainbows)},
                                     {"ID_EVENT_PARAM", "constant_win"},
                                     {"ID_EVENT_PARAM2", "common_reskin"},
                                     {"ID_LEVEL", "13"},
                                     {"ID_IS_WORK", "1"},
                                     {"ID_OTA_BUNDLE", "streak_rainbow"}}});
    VGameTableTools::Reset();
    for (int event : {BALLOONS, rainbows}) {
        Player().calenderData->DebugClean();
        const GameDate now = GameDate::Now();
        SetPeriod(event, now.AddDays(event == BALLOONS ? -2 : -1), now.AddDays(3));
        VActivityLogic::InitActivityData();
        World::Run(1);
        EXPECT_EQ(World::Find<VConstantWinFlagsUI>()->object->ChildCount(), event == BALLOONS ? 3 : 1);
    }
}

TEST_F(WinStreak, WhatAReducingOneHasYetToGiveIsGreyAndLocked) {
    Enter();
    RunWinStreak(VConstantWinType::REDUCE, 2);
    const auto isGrey = [](const Ref<SceneObject>& place, const char* picture) {
        return place->FindBelow<Image>(picture)->OwnMaterial().Get<float>("_grayScale") == 1;
    };
    auto detail = StreakRules::ShowConstantWinDetailDialog();
    World::Run(1);
    Shot("streak_reduce_ahead");
    for (int level = 0; level < 4; ++level)
        EXPECT_EQ(isGrey(detail->object->FindBelow(Format("steps[{0}]", level)), "icon"), level > 1) << level;
    CloseAll();
    auto board = StreakRules::ShowInGameConstantWinDialog();
    board->Init({{{1, 1}, VMatch3::VElementName::LINE_V}, {{2, 2}, VMatch3::VElementName::LINE_H}}, {}, {}, 0);
    World::Run(1);
    Shot("streak_reduce_locked");
    for (int slot = 0; slot < 4; ++slot)
        EXPECT_EQ(isGrey(board->object, Format("goBoosters[{0}]", slot).c_str()), slot > 1) << slot;
    World::Run(1.5);
    EXPECT_EQ(board->object->FindBelow<Image>("goBoosters[1]")->color.a, 0) << "the board had no room for it";
}

TEST_F(WinStreak, OneThatClearsCellsSaysHowItBegins) {
    Enter();
    RunOnly(CLEARING);
    World::Frame();  // in which the last one's dialogs close
    for (bool hasWon : {false, true}) {
        if (hasWon) Win();
        auto detail = StreakRules::ShowConstantWinDetailDialog();
        World::Run(1);
        Shot(hasWon ? "streak_clear_begun" : "streak_clear_ready");
        ExpectUsable(detail);
        EXPECT_EQ(IsShown(GameUtils::Localization("TID_STREAK_READY")), !hasWon);
        CloseAll();
    }
}

TEST_F(WinStreak, IsAnnouncedOnlyOnceItsBundleHasCome) {
    Enter();
    RunOnly(CLEARING);
    Streak().isNew = true;
    const auto isAnnounced = [] { return InOneEvent::RunUntilOpen("Main_Pre_Clear_Constant_Dialog"); };
    VResourceManagerEx::diffInited = false;  // as after a change of phones: what is missing is not known yet
    Bundles::Set("streak_rocket", VResourceStatus::DownloadWait);
    EXPECT_FALSE(isAnnounced());
    CloseAll();
    Bundles::Set("streak_rocket", VResourceStatus::BundleReady);
    VResourceManagerEx::diffInited = true;
    EXPECT_TRUE(isAnnounced());
}

TEST_F(WinStreak, ThePalacesBeginsAtItsHighestLevelAndIsLostAtOnce) {
    VConstantWinPalaceData& streak = BeginThePalaces();
    EXPECT_EQ(streak.GetConstantWinLevel(), 2);
    EXPECT_TRUE(streak.GetConstantWinEntry());
    auto dialog = VConstantWinPalaceHelper::ShowConstantWinDetailDialog();
    World::Run(1);
    Shot("streak_palace");
    ExpectUsable(dialog);
    CloseAll();
    Streak().MarkLevelBegun();
    EXPECT_FALSE(streak.GetLastFailed()) << "each has a mark of its own";
    streak.SaveLastFailed();
    Send<GameEvents::CurrentlyEnterHome>();
    EXPECT_EQ(streak.ConstantWinCount(), 0);
    dialog = VConstantWinPalaceHelper::ShowConstantWinDetailDialog();
    World::Run(1);
    Shot("streak_palace_lost");
    ExpectUsable(dialog);
    CloseAll();
    VConstantWinPalaceHelper::ProcessGameSuccess();
    EXPECT_EQ(streak.GetConstantWinLevel(), 0);
}

TEST_F(WinStreak, BetweenTwoLevelsOfThePalacesNoneIsCurrent) {
    VConstantWinPalaceData& streak = BeginThePalaces();
    for (auto row : streak.GetConstantWinEntries()) const_cast<int&>(row->ConstantWinLevel) *= 2;
    constexpr int none = -1;
    const struct {
        int wins, reached, current;
    } cases[] = {{2, 0, 0}, {3, 1, none}, {4, 1, 1}, {7, 2, 2}};
    for (auto& look : cases) {
        SCOPED_TRACE(look.wins);
        streak.SetConstantWinCount(look.wins);
        auto dialog = VConstantWinPalaceHelper::ShowConstantWinDetailDialog();
        World::Run(1);
        Shot(Format("streak_palace_{0}", look.wins));
        for (int level = 0; level < 3; ++level) {
            auto item = dialog->object->FindBelow(Format("Items[{0}]", level));
            EXPECT_EQ(item->FindBelow("current")->ActiveItself(), level == look.current) << level;
            EXPECT_EQ(item->FindBelow("finish")->ActiveItself(), level < look.reached) << level;
        }
        CloseAll();
    }
}
