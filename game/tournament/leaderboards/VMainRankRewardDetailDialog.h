// What the places of a leaderboard earn each week.
#pragma once
#include "game/tournament/leaderboards/RankRewardItem.h"
#include "game/ui/VGameDialogBase.h"

class VMainRankRewardDetailDialog : public VGameDialogBase {
public:
    void Init(RankType type, int64_t selfRank);
    void RefreshSelfRank(int64_t selfRank);  // from 0; below that the player is not on it

protected:
    NODE(SceneObject, content);
    NODE(RankRewardItem, region);
    NODE(Text, myRankDesc, myRank, title);

private:
    ComponentEasyCache<RankRewardItem, VRankHelper::Region> _regions;
};
