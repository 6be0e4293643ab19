// Offers furniture of a palace room for stars. When its season is over, gems make up for those that the player lacks.
#pragma once
#include "game/room/panels/VDecorationBuyPanel.h"

class VPalaceDecorationBuyPanel : public VDecorationBuyPanel {
public:
    void initialize(Ref<VFurnitureGroupView> view) override;
    void onBuy() override;

private:
    Price PriceNow() const override;
    NODE(Text, txtPalaceStarNum, txtPalaceStarNumWhenExpired, txtGemNumWhenExpired, txtGemNumOnlyWhenExpired);
    NODE(SceneObject, goPriceCommon, goPriceExpired, goPriceExpiredAndNoStar);
};
