// Shows what a purchase brought. NOT THERE YET: its contents.
#pragma once
#include "game/shop/IIapPurchaseSuccessDialog.h"
#include "game/ui/VGameDialogBase.h"

class VMainPurchaseSuccessDialog : public VGameDialogBase, public IIapPurchaseSuccessDialog {
public:
    void Init(Row<VTableIapStore::Entry> entry, Callback<> callback) override {
        _entry = entry;
        _callback = std::move(callback);
    }
    void OnClose() override {
        VGameDialogBase::OnClose();
        std::exchange(_callback, nullptr)();
    }
    Row<VTableIapStore::Entry> _entry;

private:
    Callback<> _callback;
};
