// What the chest holds that the current room has just reached. It is paid when the dialog closes.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainRoomCompleteRewardDialog : public VGameDialogBase {
public:
    static constexpr const char* ProgressAppearAnimationName = "Main_Complete_Reward_appear";
    static constexpr const char* ProgressDisappearAnimationName = "Main_Complete_Reward_disappear";
    static constexpr const char* CompleteAppearAnimationName = "Main_Complete_Reward_appear_Complete";
    static constexpr const char* CompleteDisappearAnimationName = "Main_Complete_Reward_disappear_Complete";

    void Init(Callback<bool> closeCallBack = {});  // false: no chest was due
    CLICK(OnReward);

private:
    NODE(VSimpleRewardItem, rewardTemplate);
    NODE(SceneObject, rtfRewardRoot, goProgressTitle, goCompleteTitle);

    double _openTime = 0;
};
