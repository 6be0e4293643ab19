#pragma once
#include "game/tournament/leaderboards/RankItemBase.h"

// A row of the leaderboard of the weekly challenge: the stage, and the moves that it took to come there.
class ChallengeRankItem : public RankItemBase {
public:
    void SetItemData(int index, Shared<UIRankItemData> data) override;

protected:
    NODE(Text, stepLabel);
    OPTIONAL_NODE(SceneObject, stepOverFlag);  // he has won the last stage, or stands late without moves
};
