// The members' booster of the day, for fewer gems.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainMembershipBoosterDiscountItem : public VComponentBase {
public:
    void Init();
    CLICK(OnBuyDiscountBooster);
    int GemCost() const { return _gemCost; }  // spent here since the dialog has opened

private:
    void ShowDeal();

    NODE(SceneObject, boosterDiscountUI, boosterDiscountOfflineUI);
    NODE(Image, imgBoosterDiscountItem, imgButton);
    NODE(Text, txtBoosterDiscountItemCount, txtBoosterDiscount, txtBoosterDiscountOriginalPrice);
    NODE(Text, txtBoosterDiscountOffPrice, txtBoosterDiscountLeftCount);
    int _discountBoosterPrice = 0, _itemId = 0, _itemCount = 0, _gemCost = 0;
    double _lastTimeClicked = -1;
};
