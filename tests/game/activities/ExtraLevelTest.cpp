// The event with levels of its own, in the real game.
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/activities/extralevel/VMainExtraLevelDialog.h"
#include "game/activities/extralevel/VMainExtraLevelRewardProgress.h"
#include "game/activities/extralevel/VUserExtraLevelEnergyLabel.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/popup/VPopDialogLogic.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/level/LiveLevel.h"

namespace {
using ExtraRules = VExtraLevelHelper;
constexpr int FIRST_EDITION = 2521, LAST_EDITION = 2523, EDITION_DAYS = 7, FULL = 5;

struct ExtraLevels : OnTheCalendar {
    ExtraLevels() {
        PutOnCalendar("extra_level", {FIRST_EDITION, 2522, LAST_EDITION}, EDITION_DAYS);
        (*Server().settings.calendar).erase("bake_cake");  // its announcement would take the place of an edition's
        PlayUntil(46);
    }
    static void Enter() {
        OnTheCalendar::Enter();
        if (!ExtraRules::IsEventClose() && IsOpen("Main_Story_Type_0_Dialog")) HearOfThePicture();
    }
    static void HearOfThePicture() {
        World::Run(2);
        TapOn("跳过");
        ASSERT_TRUE(RunUntil([] { return IsOpen("Main_Extra_Level_Start_Dialog"); })) << VUIManager::DumpUIStack();
        World::Run(1);
        Shot("extra-start");
        ExpectUsable(VUIManager::GetTop());
        CloseAll();
    }
    static VExtraLevelData& Run() { return *ExtraRules::EventData(); }
    static void EnterScreen() {
        Send(ExtraLevelEvents::EnterExtraLevel::Create(VExtraLevelPositionReason::INIT, {}));
        World::Run(2);
        ASSERT_TRUE(ExtraRules::OpenDialog()) << VUIManager::DumpUIStack();
    }
    static void LeaveScreen() {
        Press(ExtraRules::OpenDialog()->object, "OnClickBackMain");
        ASSERT_TRUE(RunUntil([] { return IsOpen("Main_Dialog") && !ExtraRules::OpenDialog(); }));
        World::Run(3);
        CloseAll();
    }
    static void CloseHelp() {
        ASSERT_TRUE(IsOpen("Main_Extra_Level_Help_Dialog")) << VUIManager::DumpUIStack();
        TapOn("好的");
        World::Run(1);
    }
    static void BeginLevel() {
        TapOn("开始");
        World::Run(1.5);
        ASSERT_TRUE(IsOpen("Game_Extra_Start_Dialog")) << VUIManager::DumpUIStack();
        TapOn("开始");
        ASSERT_TRUE(LiveLevel::RunUntil([] { return LiveLevel::Controller() && LiveLevel::IsPlayable(); }));
    }
    static void WinLevel() {
        LiveLevel::ReachGoal();
        ASSERT_TRUE(LiveLevel::WaitFor("Game_Extra_Level_Complete_Dialog")) << VUIManager::DumpUIStack();
        World::Run(1);
        Shot("extra-won");
        ExpectUsable(VUIManager::GetTop());
        LiveLevel::Tap("OnContinue");
    }
    static void GiveUp() {
        Send(GameEvents::EraseExitManually::Create(VMatch3::VEraseExitOption::MANUALLY_EXIT));
        World::Run(3);
    }
    static void PassLevels(int count) {  // as the mode does, without the play
        for (int i = 0; i < count; ++i) {
            Run().EnterGame(1);
            Run().Success(1);
        }
    }
};
}  // namespace

TEST_F(ExtraLevels, AWonLevelGrowsThePictureAndEachChestIsGivenOnce) {
    Enter();
    Shot("extra-home");
    EnterScreen();
    Shot("extra-help");
    ExpectUsable(VUIManager::GetTop());
    CloseHelp();
    Shot("extra-screen");
    ExpectUsable(VUIManager::GetTop());
    PassLevels(2);
    BeginLevel();
    EXPECT_EQ(Run().energy(), FULL - 1);
    Shot("extra-level");
    const int64_t coins = Player().GetCoins(), gems = Player().GetGems();
    WinLevel();
    ASSERT_TRUE(RunUntil([] { return bool(ExtraRules::OpenDialog()); }));
    World::Run(1.5);
    Shot("extra-draws");
    ASSERT_TRUE(RunUntil([] { return IsOpen("Main_Chest_Reward_Dialog"); }));
    EXPECT_EQ(Player().GetCoins(), coins + 200);
    EXPECT_EQ(Player().GetGems(), gems + 1) << "the level's own";
    World::Run(2);
    VUIManager::OnBackKey();
    World::Run(4);
    Shot("extra-third");
    ExpectUsable(VUIManager::GetTop());
    EXPECT_EQ(Run().energy(), FULL);
    Press(VUIManager::GetTop()->object, "OnClickBackMain");
    ASSERT_TRUE(RunUntil([] { return IsOpen("Main_Dialog"); }));
    World::Run(3);
    CloseAll();
    EnterScreen();
    EXPECT_FALSE(IsOpen("Main_Chest_Reward_Dialog"));
    EXPECT_EQ(Player().GetCoins(), coins + 200);
}

TEST_F(ExtraLevels, WithoutEnergyTheRunBeginsAnewAndWaitsOrIsBoughtOn) {
    Enter();
    EnterScreen();
    CloseHelp();
    PassLevels(2);
    Run().DecreaseEnergy(FULL - 1);
    BeginLevel();
    EXPECT_EQ(Run().energy(), 0);
    GiveUp();
    ASSERT_TRUE(RunUntil([] { return IsOpen("Main_Extra_Level_Energy_Dialog"); })) << VUIManager::DumpUIStack();
    World::Run(1);
    Shot("extra-no-energy");
    ExpectUsable(VUIManager::GetTop());
    EXPECT_EQ(Run().LevelIndex(), 0);
    EXPECT_TRUE(IsShown("过一会儿会重新装满，也可以用宝石马上装满。\n装满后从第1关画起")) << "before he pays";
    EXPECT_FALSE(VPopDialogLogic::ShowingPopDialog()) << "the queue ended with this";
    const int64_t gems = Player().GetGems();
    Press(VUIManager::GetTop()->object, "OnClickBuy");
    World::Run(4);
    EXPECT_EQ(Player().GetGems(), gems - 10);
    EXPECT_EQ(Run().energy(), FULL);
    EXPECT_TRUE(IsOpen("Game_Extra_Start_Dialog")) << "it goes on at once";
    VUIManager::OnBackKey();
    World::Run(2);
    Run().DecreaseEnergy(FULL);
    Skip(3 * VTimeUtils::One_Hour_Second);
    World::Run(2);
    EXPECT_EQ(Run().energy(), 0);
    Skip(VTimeUtils::One_Hour_Second);
    World::Run(2);
    EXPECT_EQ(Run().energy(), FULL);
}

TEST_F(ExtraLevels, TheBackKeyDoesNotLeaveThemWhileNewEnergyLandsForTheNextLevel) {
    Enter();
    EnterScreen();
    CloseHelp();
    Player().ModifyGems(50, true);
    Run().DecreaseEnergy(FULL);
    TapOn("开始");
    World::Run(1);
    ASSERT_TRUE(IsOpen("Main_Extra_Level_Energy_Dialog")) << VUIManager::DumpUIStack();
    Press(VUIManager::GetTop()->object, "OnClickBuy");
    World::Run(0.8);
    VUIManager::OnBackKey();
    World::Run(4);
    EXPECT_TRUE(ExtraRules::OpenDialog());
    EXPECT_TRUE(IsOpen("Game_Extra_Start_Dialog")) << VUIManager::DumpUIStack();
}

TEST_F(ExtraLevels, ATapOnItsEnergySaysHowMuchIsLeft) {
    Enter();
    EnterScreen();
    CloseHelp();
    auto tap = [] {
        TapOn(ExtraRules::OpenDialog()->object->GetBelow<VUserExtraLevelEnergyLabel>()[0]->object);
        World::Run(0.5);
    };
    tap();
    EXPECT_TRUE(IsShown("画笔是满的，去画画吧"));
    Run().DecreaseEnergy(2);
    World::Run(4);
    tap();
    Shot("extra-energy-left");
    EXPECT_TRUE(IsShown("还剩3支画笔，过关会还给你"));
}

TEST_F(ExtraLevels, AChestTellsWhatItHoldsAndWhoLeavesALevelWhatItCosts) {
    Enter();
    EnterScreen();
    CloseHelp();
    TapOn(ExtraRules::OpenDialog()->object->GetBelow<ProgressChest>()[0]->object);
    World::Run(0.5);
    Shot("extra-chest");
    EXPECT_TRUE(IsShown("x200")) << "its coins";
    BeginLevel();
    LiveLevel::MakeMove();
    Press(VUIManager::PushDialog<VGameDialogBase>("Game_Settings_Dialog")->object, "OnHome");
    ASSERT_TRUE(RunUntil([] { return IsOpen("Game_Extra_End_Confirm_Dialog"); })) << VUIManager::DumpUIStack();
    World::Run(1);
    LiveLevel::Tap("OnEnd");
    World::Run(1);
    Shot("extra-leaving");
    ASSERT_TRUE(IsOpen("Game_Extra_End_Confirm_Dialog"));
    EXPECT_TRUE(IsShown("现在离开会失去一支画笔"));
    ExpectUsable(VUIManager::GetTop());
}

TEST_F(ExtraLevels, AnEditionThatEndsInALevelLeadsHomeAndPaysWhatIsLeft) {
    Enter();
    EnterScreen();
    CloseHelp();
    PassLevels(5);
    BeginLevel();
    PassDays(EDITION_DAYS);
    EXPECT_TRUE(ExtraRules::IsEventClose()) << "the next one waits for the chests";
    const int64_t coins = Player().GetCoins();
    GiveUp();
    ASSERT_TRUE(RunUntil([] { return IsOpen("Main_Extra_Level_Time_Out_Dialog"); })) << VUIManager::DumpUIStack();
    World::Run(1);
    Shot("extra-time-out");
    ExpectUsable(VUIManager::GetTop());
    for (int i = 0; i < 40 && !IsOpen("Main_Dialog"); ++i) {
        World::Run(1);
        if (i % 3 == 2) VUIManager::OnBackKey();
    }
    Shot("extra-over");
    ASSERT_TRUE(RunUntil([coins] { return Player().GetCoins() == coins + 200; })) << VUIManager::DumpUIStack();
    World::Run(3);
    CloseAll();
    World::Run(4);
    EXPECT_FALSE(VPopDialogLogic::ShowingPopDialog());
    EXPECT_EQ(Run().EventId(), 2522) << "it begins with a story when he comes home again";
    EXPECT_EQ(Run().LevelIndex(), 0);
}

TEST_F(ExtraLevels, ALevelThatOutlastsItsEditionIsNoStepInTheNextOne) {
    for (const bool isWon : {true, false}) {
        SCOPED_TRACE(isWon);
        EarlierRun([isWon] {
            Enter();
            EnterScreen();
            CloseHelp();
            PassLevels(1);
            BeginLevel();
            const int edition = Run().EventId();
            PassDays(EDITION_DAYS);
            ASSERT_EQ(Run().EventId(), edition + 1);
            isWon ? WinLevel() : GiveUp();
            ASSERT_TRUE(RunUntil([] { return IsOpen("Main_Story_Type_0_Dialog"); })) << VUIManager::DumpUIStack();
            EXPECT_EQ(Run().LevelIndex(), 0);
            HadTodaysGift();
        });
    }
}

TEST_F(ExtraLevels, AChestThatALevelReachesAfterItsEditionIsStillGiven) {
    for (const bool isWon : {true, false}) {
        SCOPED_TRACE(isWon);
        EarlierRun([isWon] {
            Enter();
            EnterScreen();
            CloseHelp();
            PassLevels(2);
            BeginLevel();
            const int edition = Run().EventId();
            const int64_t coins = Player().GetCoins();
            PassDays(EDITION_DAYS);
            isWon ? WinLevel() : GiveUp();
            EXPECT_FALSE(IsOpen("Game_Extra_Lose_Restart_Dialog")) << "there is no next try";
            for (int i = 0; i < 60 && Run().EventId() == edition; ++i) {
                World::Run(1);
                if (i % 3 == 2) VUIManager::OnBackKey();
            }
            EXPECT_EQ(Run().EventId(), edition + 1) << VUIManager::DumpUIStack();
            EXPECT_EQ(Player().GetCoins() - coins, isWon ? 200 : 0);
            HadTodaysGift();
        });
    }
}

TEST_F(ExtraLevels, TheDialogBeforeALevelClosesWithItsEdition) {
    Enter();
    EnterScreen();
    CloseHelp();
    TapOn("开始");
    World::Run(1.5);
    ASSERT_TRUE(IsOpen("Game_Extra_Start_Dialog"));
    PassDays(EDITION_DAYS);
    World::Run(1);
    EXPECT_FALSE(IsOpen("Game_Extra_Start_Dialog")) << "its level belongs to no edition now";
    Shot("extra-turned");
    ExpectUsable(VUIManager::GetTop());
}

TEST_F(ExtraLevels, EachEditionHasAPictureOfItsOwnAndTheLastOneShowsWhatItBringsForThePet) {
    Enter();
    Set<std::string> pictures;
    for (int event = FIRST_EDITION; event <= LAST_EDITION; ++event) {
        SCOPED_TRACE(event);
        if (event > FIRST_EDITION) {
            LeaveScreen();
            PassDays(EDITION_DAYS);
        }
        ASSERT_EQ(Run().EventId(), event);
        PassLevels(5);
        EnterScreen();
        VUIManager::OnBackKey();  // a chest, or the help
        World::Run(3);
        Shot(Format("extra-picture-{0}", event));
        EXPECT_TRUE(pictures.Add(ExtraRules::OpenDialog()->object->FindBelow<Image>("pageImages[0]")->Shown()));
        ExpectUsable(ExtraRules::OpenDialog());
    }
    Player().ownedHouses->addHouse(VPetHelper::GetPetHouseEntry(), VPetHelper::GetPetRoomEntry()->Id, false, true);
    EXPECT_TRUE(Player().ownedHouses->isRoomUnlocked(VPetHelper::GetPetRoomEntry()));
    Press(ExtraRules::OpenDialog()->object, "OnClickPreview");
    World::Run(1);
    EXPECT_TRUE(IsOpen("Main_Extra_Level_Preview_Dialog")) << VUIManager::DumpUIStack();
    Shot("extra-preview");
    ExpectUsable(VUIManager::GetTop());
}

TEST_F(ExtraLevels, ThePicturesLastChestsAreGivenAtTheNextStartWhenTheGameIsKilledBeforeThem) {
    constexpr const char* GEMS_BEFORE = "gems_before";
    EarlierRun([] {
        Enter();
        Preferences.SetInt(GEMS_BEFORE, static_cast<int>(Player().GetGems()));
        EnterScreen();
        CloseHelp();
        PassLevels(7);
        BeginLevel();
        WinLevel();
        World::Run(1);  // killed before its chests are given
    });
    Enter();
    EXPECT_TRUE(ExtraRules::IsEventCompleted());
    EXPECT_EQ(ExtraRules::GetUnclaimedRewardChestIds(8).Count(), 0);
    EXPECT_EQ(Player().GetGems() - Preferences.GetInt(GEMS_BEFORE), 10 + 25 + 5)
        << "of two chests, and of the hard level";
    Shot("extra-complete");
}
