// Every level of the content, played to its end by a finger at double speed, with a booster now and then.
// LEVEL_SEEDS=20 plays each so many times.
#include "engine/scene/Application.h"
#include "game/board/VEraseMapBoard.h"
#include "game/level/hud/VM3BoosterBtn.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/runtime/VGameSettings.h"
#include "tests/Finger.h"
#include "tests/game/board/OnScreen.h"
#include "tests/game/level/LiveLevel.h"

using namespace VMatch3;

struct PlayedThrough : LiveLevel, testing::WithParamInterface<int> {
    PlayedThrough() {
        VGameSettings::Instance()->SetEraseTimeScale(2);
        user->energyData->IncreaseUnlimitedTimeStamp(999999);
        ReachLevel(20);
        Send<GameEvents::EraseCheckBoosterUnlock>();
    }
    void PlayWithEachSeed(const Action& play) {
        const char* seeds = std::getenv("LEVEL_SEEDS");
        for (int seed = 1; seed <= (seeds ? std::atoi(seeds) : 1) && !HasFailure(); ++seed) {
            SCOPED_TRACE(seed);
            VEraseRandom::generator.SetSeed(seed);
            Random::Seed(seed);
            results.clear();
            Enter(GetParam(), PagesOf(GetParam()));
            play();
            if (HasFatalFailure()) return;
            if (results.empty()) AwaitResult();
            EXPECT_EQ(results, List<bool>{Play().goal.IsTargetFinished() || Play().goal.IsCoinGoal});
            Leave();
        }
    }
    void TakeBooster(const std::string& booster) {
        Record().AddBoosterCount(booster, 1);
        TapOn(Hud()->Boosters()->GetBoosterBtnById(booster)->object);
    }
    static void ExpectScreenAgreesWithRules() {
        World::Run(0.4);  // a goal's tick comes a moment after its last piece
        auto isAtRest = [] {
            Controller()->HideHintEffect();
            return Misplaced(*Controller()->eraseMapBoard()).empty();
        };
        RunUntil(isAtRest, 3);      // pieces still swing
        if (!IsPlayable()) return;  // the time is up
        ASSERT_EQ(Misplaced(*Controller()->eraseMapBoard()), "");
        if (Play().goal.IsCoinGoal) return;
        for (int i = 0; i < Play().goal.targets.Count(); ++i)
            ASSERT_EQ(Hud()->Goals()->currentTargets()[i].displayNum, Play().goal.targets[i].totalLeft())
                << "goal " << i;
    }
    void PlayToTheEnd() {
        for (int turn = 1; IsPlayable(); ++turn) {
            ASSERT_LT(turn, 200);
            if (turn % 5 == 0) {
                TakeBooster(VEraseRandom::RandomElement(boosters));
                Finger::Tap(PlaceOf(Controller()->eraseMap()->GetHintMove(&Play()).value().cos[0]));
            } else {
                BeginMove();
            }
            if (Settle()) ASSERT_NO_FATAL_FAILURE(ExpectScreenAgreesWithRules()) << "turn " << turn;
        }
    }

    // What a child does with a phone.
    void Fidget() {
        const VMapArea& area = Controller()->eraseMap()->currentSubArea();
        const Cell cell = area.leftBottom + Cell{Random::Range(0, area.width()), Random::Range(0, area.height())};
        switch (const int choice = Random::Range(0, 12)) {
            case 0:
            case 1:
            case 2: TakeBooster(boosters[choice]); break;
            case 3: VUIManager::OnBackKey(); break;
            case 4:
                Application::paused(true);
                World::Run(0.5);
                Application::paused(false);
                break;
            case 5:
            case 6:
                for (int tap = 0; tap < 2; ++tap) Finger::Tap(PlaceOf(cell));
                break;
            case 7: Drag(cell, cell + VDirection::RIGHT); break;
            default:
                if (const auto move = Controller()->eraseMap()->GetHintMove(&Play())) Drag(move->from, move->to);
        }
        World::Run(Random::Range(0.f, 0.7f));
    }
    void BackToTheBoard() const {
        auto isAway = [] { return Top() != VEraseGameDialog::NAME || Controller()->boosterButtonPressed(); };
        while (results.empty() && !Play().hasEnded() && isAway()) {
            VUIManager::OnBackKey();
            World::Run(1);
        }
    }
    void PlayHastily() {
        for (int turn = 1; turn < 400 && results.empty() && Hud(); ++turn) {
            Fidget();
            if (turn % 6 > 0) continue;
            BackToTheBoard();
            if (!Settle()) return;
            ASSERT_NO_FATAL_FAILURE(ExpectScreenAgreesWithRules()) << "turn " << turn;
        }
    }
    const List<std::string> boosters{"in_one_erase", "in_line_erase", "in_bomb_set", "in_shuffle"};
};
INSTANTIATE_TEST_SUITE_P(Level, PlayedThrough, testing::Range(1, LAST_LEVEL + 1));

TEST_P(PlayedThrough, TheScreenAgreesWithTheRulesAndAResultComes) {
    PlayWithEachSeed([this] { PlayToTheEnd(); });
}
TEST_P(PlayedThrough, AHastyHandNeitherStopsNorConfusesIt) {
    PlayWithEachSeed([this] { PlayHastily(); });
}
