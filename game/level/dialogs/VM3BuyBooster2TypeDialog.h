// Sells a booster during a level: one, or a pack.
#pragma once
#include "game/level/dialogs/VM3BuyBoosterDialog.h"

class VM3BuyBooster2TypeDialog : public VM3BuyBoosterDialog {
public:
    CLICK(OnBuyOne);

private:
    void InitUI() override;
    NODE(Image, oneImage);
    NODE(Text, onePrice, originalPrice);
};
