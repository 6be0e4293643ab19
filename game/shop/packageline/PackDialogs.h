// The dialogs that offer a pack. Any paid order closes them.
#pragma once
#include "game/shop/packageline/IClickBuyDialog.h"
#include "game/shop/packageline/VBeginnerPackItem.h"
#include "game/ui/VGameDialogBase.h"

class VPackOfferDialog : public VGameDialogBase {
public:
    using Product = Row<VTableIapStore::Entry>;
    void OnClose() override;

private:
    ON(GameEvents::IAP_PurchaseVerified) { OnClose(); }
};

class VMainBeginnerPackDetailDialog : public VPackOfferDialog, public IClickBuyDialog {
public:
    void Init(const std::string& popSlot);
    bool IsClickBuyPack() const override;

private:
    NODES(VBeginnerPackItem, items);  // only the last one is shown
    OPTIONAL_NODE(Text, txtCountdown);
};

// Its template is the one that the pack's row names.
class VMainBeginnerPackDetailDialogBase : public VPackOfferDialog {
public:
    static Ref<VGameDialogBase> Show(Product pack, const std::string& slot, const std::string& popSlot);
    virtual void Init(Product entry, const std::string& slot, const std::string& popSlot);
};

class VMainBeginnerPackLineDetailDialog : public VMainBeginnerPackDetailDialogBase, public IClickBuyDialog {
public:
    void Init(Product entry, const std::string& slot, const std::string& popSlot) override;
    bool IsClickBuyPack() const override { return item && item->isClickBuy; }

private:
    NODE(VBeginnerPackItem, item);
};

// Is no IClickBuyDialog: when it closes, the booster that the player had tapped is still bought for gems.
class VMainLimitPackSingleDetailDialog : public VPackOfferDialog {
public:
    void Init(Product entry);

private:
    NODE(VBeginnerPackItem, item);
};
