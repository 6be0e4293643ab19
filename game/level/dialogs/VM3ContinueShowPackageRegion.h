// Any package but the battle pass, beside the offer to go on: what it holds, or how long it is still sold and how much
// cheaper.
#pragma once
#include "game/level/dialogs/IContinuePackage.h"

class VM3ContinueShowPackageRegion : public IContinuePackage {
    void UpdateUi() override;
    void ShowDiscount(const VTableIapStore::Entry& product);
    bool UpdateCountDown();  // true when it has run out

    NODE(Text, descText, countDownText, txtGem, endText, txtDiscount, txtDouble);
    NODE(Image, img);
};
