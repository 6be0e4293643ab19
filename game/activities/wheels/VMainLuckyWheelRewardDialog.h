// Shows a wheel's main reward, which is the player's already.
#pragma once
#include "game/playerdata/FlyingReward.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainLuckyWheelRewardDialog : public VGameDialogBase {
public:
    void Init(const FlyingReward& reward);
    void OnClose() override;

private:
    NODE(VSimpleRewardItem, rewardItem);
    std::optional<FlyingReward> _reward;
};
