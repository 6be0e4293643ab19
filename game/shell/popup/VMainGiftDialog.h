// Shows rewards that its opener has granted, the currencies first.
#pragma once
#include "game/shop/VRewardData.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainGiftDialog : public VGameDialogBase {
public:
    void Init(List<VRewardData> rewards);
    CLICK(OnClickReward) { OnClose(); }

protected:
    NODE(VSimpleRewardItem, itemTempObj);
    NODE(Button, btnObj);
    List<VRewardData> _rewardDatas;
};
