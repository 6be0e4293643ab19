// What the places of one region earn.
#pragma once
#include "game/tournament/VRankPlace.h"
#include "game/tournament/leaderboards/VRankHelper.h"
#include "game/ui/rewards/VSimpleRewardItem.h"
#include "game/ui/widgets/ComponentEasyCache.h"

class RankRewardItem : public VComponentBase {
public:
    void Init(RankType type, VRankHelper::Region row, bool isShaded);

protected:
    NODE(VRankPlace, place);  // of a region with a single one
    NODE(Text, rank);
    NODE(VSimpleRewardItem, reward);
    NODE(SceneObject, grid, bg);

private:
    ComponentEasyCache<VSimpleRewardItem, VRankHelper::Reward> _rewards;
};
