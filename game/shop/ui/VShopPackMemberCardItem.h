// The card that leads to the membership.
#pragma once
#include "game/shop/ui/VShopItemBase.h"

class VShopPackMemberCardItem : public VShopPackItemBase {
public:
    void OnBuy() override;

private:
    void InitUI() override;
    void SetReward(const Ref<SceneObject>& place, const VRewardData& reward);

    NODE(SceneObject, gemRewardObj, energyRewardObj, boosterRewardObj);
    NODE(Text, desc, offTxt);
    NODE(Image, imgNoReward);
};
