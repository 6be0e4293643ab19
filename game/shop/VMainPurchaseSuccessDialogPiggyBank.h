// Breaks the piggy bank.
#pragma once
#include "game/shop/VMainPurchaseSuccessDialog.h"

class VMainPurchaseSuccessDialogPiggyBank : public VMainPurchaseSuccessDialog {
public:
    void OnClose() override;  // not before it is broken

private:
    void InitUI(Product entry) override;
    NODE(Text, txtGem);
    double _openTime = 0;
};
