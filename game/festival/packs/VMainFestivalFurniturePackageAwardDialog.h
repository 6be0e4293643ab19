// Shows the furniture of a pack that was bought.
#pragma once
#include "game/shop/IIapPurchaseSuccessDialog.h"
#include "game/ui/VGameDialogBase.h"

class VMainFestivalFurniturePackageAwardDialog : public VGameDialogBase, public IIapPurchaseSuccessDialog {
public:
    void Init(Row<VTableIapStore::Entry> entry, Callback<> callback) override;

private:
    NODE(Image, imgDisplay);
    NODE(Text, title);
};
