// Welcomes a member, and gives him his first reward, once.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainMembershipPaySuccessDialog : public VGameDialogBase {
public:
    void OnClose() override;

private:
    void Start() override;
    void LayOutRewards();

    NODE(SceneObject, firstRoot, welcom);
    NODE(VSimpleRewardItem, reward);
    NODE(Text, firstDesc, welcomDesc, btnDesc);
    bool _hasFirstReward = false;
    List<Ref<VSimpleRewardItem>> _rewards;
};
