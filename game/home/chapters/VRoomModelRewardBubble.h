// Shows what is in a chest above the model of a room. Portraits have a cell of their own in it.
#pragma once
#include "game/ui/rewards/VSimpleRewardBubble.h"

class VRoomModelRewardBubble : public VSimpleRewardBubble {
public:
    using VSimpleRewardBubble::InitReward;
    void InitReward(const List<VChestRewardItem>& rewardList) override;
    void ResizeLayout();  // few rewards get more room around them

    NODE(VSimpleRewardItem, AvatarTemplate);
    OPTIONAL_NODE(SceneObject, RewardLayout);

private:
    int _rewardCount = 0;
};
