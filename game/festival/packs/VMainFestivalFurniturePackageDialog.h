// Offers one or two packs of furniture for a festival's room, which can be looked at in the room before.
#pragma once
#include "engine/ui/Button.h"
#include "game/ui/VGameDialogBase.h"

class VMainFestivalFurniturePackageDialog;

// What comes on top of a pack.
class VMainFestivalFurniturePackageBonus : public VComponentBase {
public:
    void Init(int itemId, int count);

private:
    NODE(Image, BonusIcon);
    NODE(Text, BonusTitle, BonusNum);
};

class VMainFestivalFurniturePackageItem : public VComponentBase {
public:
    using Product = Row<VTableIapStore::Entry>;
    // buyId: the product that is sold in place of the pack that is shown; -1: that pack itself.
    void Init(Ref<VMainFestivalFurniturePackageDialog> dialog, int iapId, int buyId);
    void SetIntervalBeforePreview();
    CLICK(OnClickBuy);
    CLICK(OnClickPreview);

private:
    void UpdateBuyIapUi();

    OPTIONAL_NODE(SceneObject, DisCountRoot, goBought);
    OPTIONAL_NODE(Text, txtDiscount, txtOriginalPrice, txtDescription, packTitle);
    OPTIONAL_NODE(Image, imgDisplay);
    OPTIONAL_NODE(VMainFestivalFurniturePackageBonus, compBonus);
    NODE(Text, txtPrice);
    NODE(Button, btnBuy);
    Ref<VMainFestivalFurniturePackageDialog> _dialog;
    Product _shown;
    ProductOffer _pack;  // what is sold
    double _nextPreviewTime = 0;
};

class VMainFestivalFurniturePackageDialog : public VGameDialogBase {
public:
    // How the dialog was opened: it opens so again for who comes back from looking at the furniture.
    struct InitParameter {
        std::string FestivalId;
        int IapId1 = -1, IapId2 = -1, FurnitureId = -1;  // below 1: none
        Callback<> CloseCallback;
    };
    virtual void Init(const std::string& festivalId, int iapId1, int iapId2, int furnitureId, Callback<> closeCallback,
                      const std::string& popSlot);
    void SetIntervalBeforePreview();  // it has opened by itself, and a tap may have been meant for the room
    void OnClose() override;          // also calls the closeCallback, which a purchase does not
    const InitParameter& Parameter() const { return _parameter; }
    static int SecondsLeft(const std::string& festivalId);  // 0: it is over, and its packs are no longer offered

protected:
    int BuyIdOf(int iapId) const;  // the product sold in place of the pack in a house that has come back; -1: none

private:
    ON(GameEvents::IAP_PurchaseSuccessFinal) { CloseDialog(); }
    void Enabled() override {
        Repeat(1, [this] { UpdateCountdown(); });
    }
    void UpdateCountdown();

    NODE(Text, txtCountdown);
    OPTIONAL_NODE(VMainFestivalFurniturePackageItem, compItem1, compItem2);
    OPTIONAL_NODE(Text, tipDesc);
    InitParameter _parameter;
};
