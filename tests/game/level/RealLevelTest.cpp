// A level among all the logics of the game, and across its starts.
#include "engine/scene/Application.h"
#include "engine/view/CalmFrame.h"
#include "game/events/Ask.h"
#include "game/network/SaveConflict.h"
#include "tests/RealGame.h"
#include "tests/game/level/LiveLevel.h"

struct RealLevel : RealGame {
    static void ComeTo(int level) {
        Start();
        PassTheOpening();
        World::Run(3);
        HearOfFeatures();
        Begin(level);
    }
    static void Begin(int level) {
        ReachLevel(level);
        Send(GameEvents::EraseDirectlyStart::Create(level));
    }
    static void AwaitBoard() { ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable)) << VUIManager::DumpUIStack(); }
    static void Enter(int level) {
        ComeTo(level);
        AwaitBoard();
    }
    static void Celebrate(double seconds) {
        LiveLevel::ReachGoal();
        ASSERT_TRUE(LiveLevel::WaitFor("Game_Success_Dialog")) << VUIManager::DumpUIStack();
        World::Run(seconds);
    }
    static void ExpectLevel10WonAndPaid() {
        constexpr int coinsOfNewPlayer = 200, leastOfLevel10 = 120;
        EXPECT_EQ(Player().energyData->curValue(), 5);
        EXPECT_EQ(Player().GetLevel(), 11);
        EXPECT_GE(Player().GetCoins(), coinsOfNewPlayer + leastOfLevel10);
    }
};

TEST_F(RealLevel, KilledInTheMiddleItHasCostOneEnergy) {
    EarlierRun([] {
        Enter(10);
        EXPECT_TRUE(LiveLevel::MakeMove());
    });
    Start();
    EXPECT_EQ(Player().energyData->curValue(), 4);
    EXPECT_EQ(Player().GetLevel(), 10);
    EXPECT_EQ(Player().m3UserData->GetPlayCount(10), 1);
}

TEST_F(RealLevel, KilledBeforeItsRewardIsTakenItIsStillWonAndPaid) {
    EarlierRun([] {
        Enter(10);
        LiveLevel::ReachGoal();
        ASSERT_TRUE(LiveLevel::WaitFor("Game_Level_Complete_Dialog")) << VUIManager::DumpUIStack();
    });
    Start();
    ExpectLevel10WonAndPaid();
}

TEST_F(RealLevel, KilledInItsCelebrationItIsWonAndPaidAllTheSame) {
    EarlierRun([] {
        Enter(10);
        Celebrate(0.5);
    });
    Start();
    ExpectLevel10WonAndPaid();
    EXPECT_EQ(Player().m3UserData->GetWinCount(), 1);
}

TEST_F(RealLevel, IsWonWhenTheAppIsLeftDuringItsCelebration) {
    EarlierRun([] {
        Enter(10);
        Celebrate(0.5);
        Application::paused(true);
    });
    EarlierRun([] {
        Start();
        ExpectLevel10WonAndPaid();
    });
    Start();
    for (const double seconds : {0.5, 4.0, 8.0}) {
        SCOPED_TRACE(seconds);
        Begin(6);
        AwaitBoard();
        Celebrate(seconds);
        Application::paused(true);
        EXPECT_EQ(Player().GetLevel(), 7);
        const int64_t coins = Player().GetCoins();
        Application::paused(false);
        ASSERT_TRUE(LiveLevel::WaitFor("Game_Level_Complete_Dialog")) << VUIManager::DumpUIStack();
        World::Run(1);
        EXPECT_EQ(Player().GetCoins(), coins);
        LiveLevel::Tap("OnContinue");
        ASSERT_TRUE(RunUntil([] {
            if (IsOpen("M3_Beat_Level_Flower_Reskin_Reward_Dialog")) VUIManager::OnBackKey();
            return !LiveLevel::Controller() && IsOpen("Main_Dialog");
        })) << VUIManager::DumpUIStack();
        World::Run(3);
    }
}

TEST_F(RealLevel, EndsWhenTheServerStartsItsPlayerAnew) {
    Enter(10);
    Send(GameEvents::ServerDebugCommand::Create({"x,clearUserData"}));
    Send(GameEvents::UserLoadRemote::Create(VRecordMergeResult::UseLocal, false));
    Send(GameEvents::ClearRoomCache::Create(1));
    ASSERT_TRUE(RunUntil([] { return IsOpen("Main_Story_Type_6_Dialog"); })) << VUIManager::DumpUIStack();
    EXPECT_FALSE(LiveLevel::Controller());
    EXPECT_EQ(Player().energyData->curValue(), Player().energyData->MaxEnergy());
}

TEST_F(RealLevel, HasCostOneEnergyWhenAnotherPhoneEndsIt) {
    Enter(10);
    HandleSaveConflict();
    World::Run(2);
    EXPECT_FALSE(LiveLevel::Controller());
    EXPECT_EQ(Player().energyData->curValue(), 4);
}

TEST_F(RealLevel, OffersNoOtherTryToWhomAnotherPhoneHasSentHome) {
    Enter(10);
    Send(GameEvents::EraseExitManually::Create(VMatch3::VEraseExitOption::MANUALLY_EXIT));
    HandleSaveConflict();
    World::Run(2);
    EXPECT_FALSE(IsOpen("Game_Lose_Restart_Dialog")) << VUIManager::DumpUIStack();
}

TEST_F(RealLevel, SellsNoMovesAtHomeWhenAnotherPhoneEndsItDuringAVideo) {
    Enter(10);
    LiveLevel::Play().CostMoveOrTime(999);
    LiveLevel::BeginMove();
    ASSERT_TRUE(LiveLevel::WaitFor("Game_Continue_Rv_Dialog")) << VUIManager::DumpUIStack();
    Device().watchesToTheEnd = false;
    LiveLevel::Tap("OnWatchRV");
    World::Run(1);
    HandleSaveConflict();
    World::Run(6);
    EXPECT_FALSE(LiveLevel::Controller());
    EXPECT_FALSE(IsOpen("Game_Continue_Dialog") || IsOpen("Game_Continue_Rv_Dialog")) << VUIManager::DumpUIStack();
}

TEST_F(RealLevel, ShowsNoResultAtHomeWhenAnotherPhoneEndsItWithItsLastMove) {
    engine::dividesWork = true;
    Enter(10);
    bool isWon = false;
    VEventManager::Instance()->Listen<GameEvents::EraseGameFinish>([&isWon](auto&) { isWon = true; });
    LiveLevel::ReachGoal();
    ASSERT_TRUE(RunUntil([&isWon] { return isWon; }, 90)) << VUIManager::DumpUIStack();
    HandleSaveConflict();
    World::Run(3);
    EXPECT_FALSE(LiveLevel::Controller());
    EXPECT_FALSE(IsOpen("Game_Level_Complete_Dialog")) << VUIManager::DumpUIStack();
    EXPECT_EQ(Player().GetLevel(), 11);
}

TEST_F(RealLevel, AnotherPhonesNewsIsNotLostInTheFadesOnTheWayInAndOut) {
    const auto isTold = [] { return IsShown("你的账号已在其他设备登录"); };
    const auto comesInAFade = [] {
        World::Run(0.4);
        HandleSaveConflict();
    };
    const auto leave = [] { Send(GameEvents::EraseEndLevel::Create(VMatch3::VGameMode::NORMAL)); };
    ComeTo(10);
    comesInAFade();
    AwaitBoard();
    leave();
    ASSERT_TRUE(RunUntil(isTold)) << VUIManager::DumpUIStack();
    TapOn("重新连接");
    World::Run(3);

    Send(GameEvents::EraseDirectlyStart::Create(10));
    AwaitBoard();
    leave();
    comesInAFade();
    World::Run(3);
    EXPECT_TRUE(isTold()) << VUIManager::DumpUIStack();
}

TEST_F(RealLevel, IsOnAsSoonAsTheScreenClosesForIt) {
    ComeTo(10);
    World::Run(0.2);
    EXPECT_FALSE(LiveLevel::Controller());
    EXPECT_TRUE(Ask<GameEvents::IsInGame>()) << "another phone's save would come between";
    AwaitBoard();
    Send(GameEvents::EraseEndLevel::Create(VMatch3::VGameMode::NORMAL));
    World::Run(3);
    EXPECT_FALSE(Ask<GameEvents::IsInGame>());
}

TEST_F(RealLevel, AFingerLeadsFromTheHomeThroughAWinAndBack) {
    Start();
    PassTheOpening();
    World::Run(3);
    ReachLevel(10);
    const int64_t before = Player().GetCoins();
    LiveLevel::Tap("OnMatch3");
    ASSERT_TRUE(LiveLevel::WaitFor("Game_Start_Dialog")) << VUIManager::DumpUIStack();
    Shot("real_start");
    LiveLevel::Tap("Play");
    ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable)) << VUIManager::DumpUIStack();
    LiveLevel::Play().CostMoveOrTime(LiveLevel::Play().moveLeft - 1);
    LiveLevel::ReachGoal();
    ASSERT_TRUE(LiveLevel::WaitFor("Game_Level_Complete_Dialog")) << VUIManager::DumpUIStack();
    World::Run(1);
    Shot("real_complete");
    LiveLevel::Tap("OnContinue");
    ASSERT_TRUE(RunUntil([] { return !LiveLevel::Controller() && IsOpen("Main_Dialog"); }))
        << VUIManager::DumpUIStack();
    World::Run(3);
    Shot("real_home");
    EXPECT_EQ(Player().GetLevel(), 11);
    EXPECT_GE(Player().GetCoins(), before + 120);
}
