// Shows the gems, the currency or the energy that were bought, and what a festival adds.
#pragma once
#include "game/shop/VMainPurchaseSuccessDialog.h"

class VMainPurchaseSuccessDialogCurrencyOrEnergy : public VMainPurchaseSuccessDialog {
    void InitUI(Product entry) override;
    void ShowCurrency(Product entry);
    void ShowGift(Product entry);

    OPTIONAL_NODE(SceneObject, giftItem, addObject, festivalCoin);
};
