#include "game/activities/weekly/VChallengeHelper.h"
#include "game/tournament/leaderboards/RankItemBase.h"
#include "game/tournament/leaderboards/VMainRankDialog.h"
#include "game/tournament/leaderboards/VMainRankRewardDetailDialog.h"
#include "game/tournament/leaderboards/VRankHelper.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/shell/ComingHome.h"

namespace {
struct Leaderboard : ComingHome {
    void StartAt(int level) {
        PlayUntil(level);
        Start();
        World::Run(3);
    }
    Ref<VMainRankDialog> Open(RankType type) {
        auto dialog = VUIManager::PushDialog<VMainRankDialog>("Main_Rank_Dialog");
        dialog->SetCurrentRank(type);
        World::Run(2);
        return dialog;
    }
    static Shared<UIRankItemData> OwnRow() {
        for (auto& row : VUIManager::GetTop()->object->GetBelow<RankItemBase>())
            if (row->object->Active() && row->Data() && row->Data()->uid == Player().GetUserId()) return row->Data();
        return nullptr;
    }
};
}  // namespace

TEST_F(Game, AChallengesResultIsOneNumber) {
    const struct {
        int stage, moves, stageAfter, movesAfter;
    } cases[] = {{3, 120, 3, 120}, {20, 7, 15, 7}, {4, 70000, 4, 50000}, {-1, 0, 0, 0}};
    for (auto& c : cases) {
        const auto result = VRankHelper::ParseChallengeRankScore(VRankHelper::GetChallengeRankScore(c.stage, c.moves));
        EXPECT_EQ(result.stage, c.stageAfter);
        EXPECT_EQ(result.usedStep, c.movesAfter);
    }
    EXPECT_GT(VRankHelper::GetChallengeRankScore(4, 900), VRankHelper::GetChallengeRankScore(3, 1));
}

TEST_F(Game, TheLeaderboardsPayOnMondays) {
    const struct {
        DateTime now;
        int seconds;
    } cases[] = {{DateTime::Of(2026, 3, 2, 4, 59, 30), 30},
                 {DateTime::Of(2026, 3, 2, 5, 0, 1), 7 * 86400 - 1},
                 {DateTime::Of(2026, 3, 8, 5), 86400}};
    for (auto& c : cases) EXPECT_EQ(VMainRankDialog::SecondsUntilReward(c.now), c.seconds);
}

TEST_F(Game, TheLastPlaceWithARewardIsMarkedWhenTheNextRowsAreFarBelow) {
    Fill(VTableManager::GetRankings(), {{{"ID_ID", "1"}, {"ID_RIGHT_RANK_REGION", "100"}, {"ID_RANK_SHOW", "1"}}});
    const struct {
        int64_t own;
        int rows, special;
    } cases[] = {{250, 140, 99}, {110, 140, -1}, {VRankHelper::RANK_OF_NOBODY, 140, 99}, {-1, 140, 99}, {250, 80, -1}};
    for (auto& c : cases) EXPECT_EQ(VMainRankDialog::GetSpecialIndex(c.own, c.rows), c.special) << c.own;
}

TEST_F(Leaderboard, ThePlayerStandsAmongOthersAndClimbs) {
    StartAt(33);
    auto dialog = Open(RankType::Level);
    ExpectUsable(dialog);
    Shot("rank-level");
    const int64_t before = OwnRow()->rank;
    EXPECT_EQ(OwnRow()->score, 33);
    EXPECT_TRUE(IsShown("第33关"));
    Player().SetLevel(39);
    World::Run(1);
    TapOn("美观榜");
    World::Run(1);
    Shot("rank-beauty");
    EXPECT_EQ(OwnRow()->score, 0);
    TapOn("关卡榜");
    World::Run(1);
    EXPECT_EQ(OwnRow()->score, 39);
    EXPECT_LT(OwnRow()->rank, before);
    TapOn("挑战榜");
    World::Run(1);
    Shot("rank-challenge");
    ExpectUsable(dialog);
    EXPECT_FALSE(OwnRow()) << "the challenge is closed";

    TapOn("关卡榜");
    World::Run(1);
    TapOn("奖励");
    World::Run(1);
    Shot("rank-rewards");
    ExpectUsable(VUIManager::GetTop());
}

TEST_F(Leaderboard, WithoutTheServerTheLastBoardIsSeen) {
    StartAt(33);
    SwitchServer(false);
    Open(RankType::Level);
    EXPECT_TRUE(RunUntil([] { return IsShown("排名暂时无法获取，请稍后再试"); }, 40));
    Shot("rank-offline");
    SwitchServer(true);
    TapOn("关卡榜");
    World::Run(2);
    EXPECT_TRUE(OwnRow());
    SwitchServer(false);
    TapOn("关卡榜");
    EXPECT_TRUE(RunUntil([] { return bool(OwnRow()); }, 40));
}
