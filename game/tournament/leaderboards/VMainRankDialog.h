// The leaderboards, each behind a tab.
#pragma once
#include "game/tournament/RankListView.h"
#include "game/tournament/TournamentTypes.h"
#include "game/tournament/UIRankData.h"
#include "game/ui/VGameDialogBase.h"

class VMainRankRewardDetailDialog;

class VMainRankDialog : public VGameDialogBase {
public:
    void SetCurrentRank(RankType type) { _currentType = type; }  // right after the push
    CLICK(OnBeautyTab) { SelectTab(RankType::Beauty); }
    CLICK(OnLevelTab) { SelectTab(RankType::Level); }
    CLICK(OnChallengeTab) { SelectTab(RankType::Challenge); }
    CLICK(OnReward);

    // The row of the last place that earns something, when the next rows are places far behind it; -1: none.
    static int GetSpecialIndex(int64_t selfRank, int count);
    static int SecondsUntilReward(DateTime utc);

protected:
    // One for each RankType, in its order.
    NODES(SceneObject, chosenTabs, otherTabs);
    NODES(RankListView, rankListView);

    NODE(Text, countDownLabel);
    NODE(SceneObject, noRank, waiting);

private:
    void Start() override;
    void OnClose() override;
    void SelectTab(RankType type);
    void ShowRank(RankType type);
    void OnRank(bool ok, RankType type, const Shared<UIRankData>& board);
    void ShowBoard(RankType type, const UIRankData& board);
    void ShowCountdown();

    struct Board {
        bool isRequesting = false;
        int64_t selfRank = -1;
    };
    Board& BoardOf(RankType type) { return _boards.at(static_cast<size_t>(type)); }
    const Ref<RankListView>& ListOf(RankType type) { return rankListView[static_cast<size_t>(type)]; }

    RankType _currentType = RankType::Challenge;
    std::array<Board, static_cast<size_t>(RankType::Count)> _boards;
    Ref<VMainRankRewardDetailDialog> _detailDialog;
};
