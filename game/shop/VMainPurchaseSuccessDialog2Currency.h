// Shows bought gems beside one more thing. No purchase opens it yet.
#pragma once
#include "game/shop/VMainPurchaseSuccessDialog.h"

class VMainPurchaseSuccessDialog2Currency : public VMainPurchaseSuccessDialog {
    void InitUI(Product entry) override;
    OPTIONAL_NODE(SceneObject, currencyItem2);
};
