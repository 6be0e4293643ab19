// Every level of the content, played to its end by a finger at double speed, with a booster now and then.
// LEVEL_SEEDS=20 plays each so many times.
#include "game/board/VEraseMapBoard.h"
#include "game/level/hud/VM3BoosterBtn.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/runtime/VGameSettings.h"
#include "tests/Finger.h"
#include "tests/game/board/OnScreen.h"
#include "tests/game/level/LiveLevel.h"

using namespace VMatch3;

struct PlayedThrough : LiveLevel, testing::WithParamInterface<int> {
    static int Seeds() {
        const char* seeds = std::getenv("LEVEL_SEEDS");
        return seeds ? std::atoi(seeds) : 1;
    }
    void UseSomeBooster() {
        const std::string booster = VEraseRandom::RandomElement(boosters);
        Record().AddBoosterCount(booster, 1);
        TapOn(Hud()->GetBoosterBtnById(booster)->object);
        Finger::Tap(PlaceOf(Controller()->eraseMap()->GetHintMove(&Play()).value().cos[0]));
    }
    static void ExpectScreenAgreesWithRules() {
        World::Run(0.4);  // a goal's tick comes a moment after its last piece
        RunUntil([] { return Misplaced(*Controller()->eraseMapBoard()).empty(); }, 1);  // pieces still swing
        if (!IsPlayable()) return;                                                      // the time is up
        ASSERT_EQ(Misplaced(*Controller()->eraseMapBoard()), "");
        if (Play().goal.IsCoinGoal) return;
        for (int i = 0; i < Play().goal.targets.Count(); ++i)
            ASSERT_EQ(Hud()->currentTargets()[i].displayNum, Play().goal.targets[i].totalLeft()) << "goal " << i;
    }
    void PlayToTheEnd() {
        for (int turn = 1; IsPlayable(); ++turn) {
            ASSERT_LT(turn, 200);
            turn % 5 == 0 ? UseSomeBooster() : BeginMove();
            if (Settle()) ASSERT_NO_FATAL_FAILURE(ExpectScreenAgreesWithRules()) << "turn " << turn;
        }
    }
    const List<std::string> boosters{"in_one_erase", "in_line_erase", "in_bomb_set", "in_shuffle"};
};

TEST_P(PlayedThrough, TheScreenAgreesWithTheRulesAndAResultComes) {
    VGameSettings::Instance()->SetEraseTimeScale(2);
    user->energyData->IncreaseUnlimitedTimeStamp(999999);
    ReachLevel(20);
    Send<GameEvents::EraseCheckBoosterUnlock>();
    for (int seed = 1; seed <= Seeds(); ++seed) {
        SCOPED_TRACE(seed);
        VEraseRandom::generator.SetSeed(seed);
        Enter(GetParam(), PagesOf(GetParam()));
        ASSERT_NO_FATAL_FAILURE(PlayToTheEnd());
        ASSERT_NO_FATAL_FAILURE(AwaitResult());
        EXPECT_EQ(results.Count(), seed);
        EXPECT_EQ(results.back(), Play().goal.IsTargetFinished() || Play().goal.IsCoinGoal);
        Leave();
    }
}
INSTANTIATE_TEST_SUITE_P(Level, PlayedThrough, testing::Range(1, 16));
