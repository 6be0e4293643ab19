#pragma once
#include "game/tournament/leaderboards/RankItemBase.h"

// A row of the leaderboard whose scores are levels.
class LevelRankItem : public RankItemBase {
public:
    void SetItemData(int index, Shared<UIRankItemData> data) override;
};
