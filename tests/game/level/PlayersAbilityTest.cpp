// What the main levels learn about the player, and how they answer.
#include "game/level/BoosterRules.h"
#include "game/level/modes/VEraseGameLogic.h"
#include "tests/game/level/LiveLevel.h"

using namespace VMatch3;

struct PlayersAbility : LiveLevel {};

TEST_F(PlayersAbility, FollowsTheAttemptsThatALevelTook) {
    using enum VEraseGameLogic::M3Performence;
    struct Case {
        float passRate;
        int hopeless, attempts;
        VEraseGameLogic::M3Performence performance;
        float change;
    };
    VTableM3Level::Entry level = *VTableManager::GetM3LevelByID(1);
    for (Case c : {Case{0.2f, 10, 1, EXCELLENT, 0.2f},
                   {0.2f, 10, 3, GOOD, 0.1f},
                   {0.2f, 10, 6, NORMAL, 0},
                   {0.2f, 10, 7, SOSO, -0.12f},
                   {0.2f, 10, 11, BAD, -0.36f},
                   {0.2f, 10, 13, TERRIBLE, -0.5f},
                   {0.5f, 5, 1, NORMAL, 0},
                   {0.5f, 5, 4, SOSO, -0.3f},
                   {0.2f, 5, 6, BAD, -0.06f}}) {
        level.StandardPassRate = c.passRate;
        level.ConstantFailTimes = c.hopeless;
        EXPECT_EQ(VEraseGameLogic::GetPerformence(level, c.attempts), c.performance) << c.attempts;
        EXPECT_NEAR(VEraseGameLogic::GetAbilityDt(c.performance, level, c.attempts), c.change, 1e-5) << c.attempts;
    }
}

TEST_F(PlayersAbility, WhoWinsHardLevelsAtOnceGetsFewerMovesAndWhoIsStuckOtherColours) {
    auto win = [this](int level, int attempts) {
        VEraseRuntimeData play(PagesOf(level).back());
        play.levelId = level;
        Record().StartLevel(level);
        while (Record().GetPlayCount(level) < attempts) Record().IncreaseLevelFail(level);
        VEraseGameLogic::UpdateUserAbility(play);
        Record().LevelFinish(level);
    };
    auto movesOf = [this](int level) {
        Enter(level);
        return Play().moveLeft - PagesOf(level).back()->limit;
    };
    for (int level : {25, 30, 35, 40}) win(level, 1);
    EXPECT_EQ(movesOf(41), -1);
    EXPECT_TRUE(Play().extraMapData->defaultDropWeightModify2.Empty());

    for (int level : {41, 42}) win(level, 8);
    for (int losses = 0; losses < 3; ++losses) {
        Record().statisticsInfo.PlayLevel(VGameMode::NORMAL, 43);
        Record().statisticsInfo.LevelFailed(VGameMode::NORMAL);
    }
    EXPECT_EQ(movesOf(43), 0);
    EXPECT_FALSE(Play().extraMapData->defaultDropWeightModify2.Empty());
}

TEST_F(PlayersAbility, AStrongPlayerGetsFewerMoves) {
    const_cast<VTableM3Level::Entry&>(*VTableManager::GetM3LevelByID(11)).DifficultyMoveReduce = {1, 3, 5};
    Record().SetAbility(1.5f);
    Enter(11);
    EXPECT_EQ(Play().moveLeft, PagesOf(11).back()->limit - 3);
}

TEST_F(PlayersAbility, ABoosterIsRecommendedOnceToOneWhoKeepsFailing) {
    const_cast<VTableM3Level::Entry&>(*VTableManager::GetM3LevelByID(15)).RemindPreBoosterId = 0;
    Record().AddBoosterCount("pre_double_bomb", 2);
    Record().AddBoosterCount("pre_color_erase", 9);  // comes later than this level
    Record().StartLevel(15);
    for (int failures = 0; failures < 3; ++failures) {
        EXPECT_EQ(BoosterRules::CheckRecommendBooster(15), "");
        Record().IncreaseLevelFail(15);
    }
    EXPECT_EQ(BoosterRules::CheckRecommendBooster(15), "pre_double_bomb");
    BoosterRules::RecodeRecommendBooster(15);
    EXPECT_EQ(BoosterRules::CheckRecommendBooster(16), "pre_double_bomb") << "it stays until a level is started";
    Preferences.Delete(BoosterRules::KEY_SHOW_RECOMMEND_BOOSTER);
    EXPECT_EQ(BoosterRules::CheckRecommendBooster(15), "");
}
