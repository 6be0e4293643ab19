// Sells the pass that keeps a festival open after its end, and tells who has bought it.
#pragma once
#include "game/shop/IIapPurchaseSuccessDialog.h"
#include "game/ui/VGameDialogBase.h"

class VMainFestivalOvertimePackDialog : public VGameDialogBase {
public:
    void Init(Row<VTableFestival::Entry> festival, const std::string& popSlot);
    CLICK(OnBuy);

private:
    ON(GameEvents::IAP_PurchaseSuccessFinal) { OnClose(); }
    void showTexts(Row<VTableFestival::Entry> festival);
    void RefreshCountdown();

    NODE(Text, txtCountdown, txtTitle1, txtTitle2, txtDesc1, txtDesc2, txtLongDesc, txtPrice, txtCurrencyMul);
    ProductOffer _pack;
    std::string _slot;
};

class VMainFestivalOvertimePackSuccessDialog : public VGameDialogBase, public IIapPurchaseSuccessDialog {
public:
    void Init(Row<VTableIapStore::Entry> entry, Callback<> callback) override;

private:
    NODE(Text, txtSuccessDesc, txtMul);
};
