// Shows bought gems beside a piece of furniture. No purchase opens it yet.
#pragma once
#include "game/shop/VMainPurchaseSuccessDialog.h"

class VMainPurchaseSuccessDialogFurAndGem : public VMainPurchaseSuccessDialog {
    void InitUI(Product entry) override;
    NODE(SceneObject, furnitureItem);
    OPTIONAL_NODE(SceneObject, downloadAnimation);
};
