#pragma once
#include "game/tournament/RankItemBase.h"

// A row of the leaderboard whose scores are levels.
class LevelRankItem : public RankItemBase {
public:
    void SetItemData(int index, Shared<UIRankItemData> data) override;
};
