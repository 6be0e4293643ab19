// The app may be left for good, or killed, at any moment after the last move: the level is won then, once, and leads
// home.
#include "engine/scene/Application.h"
#include "game/activities/extralevel/VExtraLevelData.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/level/modes/LevelResults.h"
#include "game/tables/defs/VTableM3StageWeekly.h"
#include "game/tournament/VEliteTourData.h"
#include "tests/game/activities/extralevel/RunExtraLevels.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/palace/Season.h"
#include "tests/game/tournament/Tournaments.h"

using namespace VMatch3;

struct LeftAtTheEnd : LiveLevel {
    static constexpr int COIN_LEVEL = 16;

    template <class E> void Start(const Event<E>& play) {
        Send(play);
        ASSERT_TRUE(RunUntil([this] { return !isFading && IsPlayable(); })) << VUIManager::DumpUIStack();
    }
    void Start(VGameMode mode, int level, const std::optional<Palace::NodeKey>& node = {}) {
        Start(GameEvents::ErasePlayLevel::Create("test", level, PagesOf(10), {}, true, mode, node));
    }
    void StartChallenge() {
        Fill(VTableManager::GetM3StageWeekly(), {{{"ID_ID", "2"}, {"ID_REWARD_TICKET", "10"}, {"ID_M3_FILE_1", "x"}}});
        user->challengeData->id = 5;
        user->challengeData->stepLeft = 40;
        Start(GameEvents::ErasePlayChallenge::Create(2, 0, PagesOf(10), {}));
    }
    void StartExtra() {
        RunExtraLevels();
        Start(GameEvents::ErasePlayExtraLevel::Create("extra", 1, PagesOf(10), {}, true));
    }
    void StartElite() {
        RunEliteTournament();
        Start(VGameMode::ELITE, 1);
    }
    void StartPalace() { Start(VGameMode::PALACE, 4, Season::FirstNode(4)); }
    static void RunOutOfTime() {
        BeginMove();
        Play().timeLeft = 0;
    }
    static void TapCelebrationAway() {
        if (Top() == "Game_Success_Dialog" || Top() == "Game_Weekly_Success_Dialog")
            VUIManager::GetTop()->object->Call("OnTapContinue");
    }

    // Leaves the app after so many seconds, and comes back. With `skips` he taps the celebration away as it comes.
    void LeaveAndReturn(double seconds, bool skips) {
        results.clear();
        for (const double end = Clock::realTime + seconds; Clock::realTime < end; World::Frame(1 / 30.0))
            if (skips) TapCelebrationAway();
        Application::paused(true);
        EXPECT_EQ(results, List<bool>{true}) << "a kill now would cost him the level";
        Application::paused(false);
        Leave();
        EXPECT_EQ(results.Count(), 1);
    }
    void LeaveAtEachMoment(const Action& start, const Action& lastMove) {
        for (const bool skips : {false, true})
            for (const double seconds : {0.0, 0.3, 1.0, 2.0, 3.3, 4.1, 5.0, 6.5, 8.0, 12.0}) {
                SCOPED_TRACE(Format("{0} s{1}", seconds, skips ? ", skipped" : ""));
                start();
                if (HasFatalFailure()) return;
                lastMove();
                LeaveAndReturn(seconds, skips);
                if (HasFailure()) return;
            }
    }
    // Nothing tells the game that it is about to be killed: the win counts in the frame of the last goal.
    void ExpectWonWithTheLastGoal(const Function<int()>& countOfWins) {
        const int before = countOfWins();
        ReachGoal();
        World::Frame(1 / 30.0);
        EXPECT_EQ(countOfWins(), before + 1);
        EXPECT_TRUE(results.empty());
        ASSERT_TRUE(RunUntil([this] { return !results.empty(); }, 120)) << VUIManager::DumpUIStack();
        EXPECT_EQ(countOfWins(), before + 1);
    }
    Season season;
};

TEST_F(LeftAtTheEnd, AMainLevelIsHisWithTheLastGoal) {
    Enter(10);
    const int energy = Energy();
    const int64_t coins = user->GetCoins();
    ExpectWonWithTheLastGoal([this] { return user->GetLevel(); });
    EXPECT_EQ(Energy(), energy);
    EXPECT_EQ(user->GetCoins(), coins + LevelResults::LevelCoins(Play())) << "with the bonus, once";
}
TEST_F(LeftAtTheEnd, AMasterLevelIsHisWithTheLastGoal) {
    Start(GameEvents::ErasePlayMaster::Create("master", 11, PagesOf(11), {}, false));
    ExpectWonWithTheLastGoal([this] { return Record().masterLevelPassed; });
}
TEST_F(LeftAtTheEnd, AnEliteLevelIsHisWithTheLastGoal) {
    StartElite();
    ExpectWonWithTheLastGoal([this] { return user->EliteTourData->Level; });
}
TEST_F(LeftAtTheEnd, AnExtraLevelIsHisWithTheLastGoal) {
    StartExtra();
    ExpectWonWithTheLastGoal([this] { return user->ExtraLevelData->LevelIndex(); });
}
TEST_F(LeftAtTheEnd, APalaceLevelIsHisWithTheLastGoal) {
    StartPalace();
    ExpectWonWithTheLastGoal(
        [] { return Season::Record().ProgressData.GetActivatedMainLevel(Season::Chapter)->mainLevelIndex(); });
}
TEST_F(LeftAtTheEnd, AWeeklyLevelIsHisWithTheLastGoal) {
    int won = 0;
    VEventManager::Instance()->Listen<GameEvents::ChallengeM3Success>([&](auto&) { ++won; });
    StartChallenge();
    ExpectWonWithTheLastGoal([&] { return won; });
    EXPECT_EQ(user->GetTickets(), LevelResults::ChallengeTickets(Play()));
}
TEST_F(LeftAtTheEnd, ACoinLevelIsHisWhenItsTimeIsOverAndGoesOnWithBoughtSeconds) {
    Enter(COIN_LEVEL);
    RunOutOfTime();
    ASSERT_TRUE(WaitFor("Game_Gold_Level_Add_Time_Dialog"));
    EXPECT_EQ(user->GetLevel(), COIN_LEVEL + 1);
    RemoveTop();
    Send(GameEvents::EraseIncreaseMove::Create(15, {}, false, "after_game_buy"));
    Record().statisticsInfo.LevelContinue(VGameMode::NORMAL, 10);
    ASSERT_TRUE(Settle());
    ASSERT_TRUE(MakeMove());
    Send(GameEvents::EraseExitManually::Create(VEraseExitOption::MANUALLY_EXIT));
    EXPECT_EQ(results, List<bool>{true}) << "he may stop there";
    EXPECT_EQ(user->GetLevel(), COIN_LEVEL + 1);
    EXPECT_EQ(Record().statisticsInfo.GetLevelPlayInfo(VGameMode::NORMAL)->consumeScore, 0) << "not of the next level";
    Leave();
}

TEST_F(LeftAtTheEnd, AMainLevelIsWonOnceAtEachMoment) {
    LeaveAtEachMoment([this] { Enter(10); }, &ReachGoal);
}
TEST_F(LeftAtTheEnd, ACoinLevelIsWonOnceAtEachMoment) {
    LeaveAtEachMoment([this] { Enter(COIN_LEVEL); }, &RunOutOfTime);
}
TEST_F(LeftAtTheEnd, ACoinLevelGoesOnWithSecondsThatHeHasPaid) {
    Enter(COIN_LEVEL);
    RunOutOfTime();
    ASSERT_TRUE(WaitFor("Game_Gold_Level_Add_Time_Dialog"));
    Tap("OnPurchase");
    Application::paused(true);
    Application::paused(false);
    EXPECT_TRUE(Settle());
    EXPECT_GT(Play().timeLeft, 0);
    EXPECT_TRUE(results.empty());
}
TEST_F(LeftAtTheEnd, ACoinLevelWhoseLastOfferIsJustDeclinedShowsItsResult) {
    Enter(COIN_LEVEL);
    RunOutOfTime();
    ASSERT_TRUE(WaitFor("Game_Gold_Level_Add_Time_Dialog"));
    Tap("OnClose");
    Application::paused(true);
    Application::paused(false);
    World::Run(3);
    EXPECT_EQ(VUIManager::DumpUIStack(), "Game_Level_Complete_Dialog\n");
}
TEST_F(LeftAtTheEnd, AMasterLevelIsWonOnceAtEachMoment) {
    LeaveAtEachMoment([this] { Start(GameEvents::ErasePlayMaster::Create("master", 11, PagesOf(11), {}, false)); },
                      &ReachGoal);
}
TEST_F(LeftAtTheEnd, AnEliteLevelIsWonOnceAtEachMoment) {
    LeaveAtEachMoment([this] { StartElite(); }, &ReachGoal);
}
TEST_F(LeftAtTheEnd, AnExtraLevelIsWonOnceAtEachMoment) {
    LeaveAtEachMoment([this] { StartExtra(); }, &ReachGoal);
}
TEST_F(LeftAtTheEnd, APalaceLevelIsWonOnceAtEachMoment) {
    LeaveAtEachMoment([this] { StartPalace(); }, &ReachGoal);
}
TEST_F(LeftAtTheEnd, AWeeklyLevelIsWonOnceAtEachMoment) {
    LeaveAtEachMoment([this] { StartChallenge(); }, &ReachGoal);
}
