// Sells the two packs of the running festival's currency. A festival's template names one of two classes:
// VMainFestivalCurrencyPackageDialog or VFestivalCurrencyPackageDialog.
#pragma once
#include "game/festival/packs/VFestivalPackCard.h"
#include "game/ui/VGameDialogBase.h"

class VFestivalCurrencyPacks : public VGameDialogBase {
public:
    // furnitureItemId: the look for which the player lacks currency; its panel opens again afterwards. Below 1: none.
    void Init(const std::string& popSlot, int furnitureItemId);
    void OnClose() override;

protected:
    using Festival = Row<VTableFestival::Entry>;
    using Product = Row<VTableIapStore::Entry>;
    virtual void showPacks(Festival, Product /*first*/, Product /*second*/) {}  // either may be missing

private:
    ON(GameEvents::IAP_PurchaseSuccessFinal);
    ON(GameEvents::FestivalEnd) { OnClose(); }
    void UpdateCountdown();

    NODE(Text, txtCountdown);
    int _furnitureItemId = -1;
};

class VMainFestivalCurrencyPackageItem : public VFestivalPackCard {
public:
    void Init(Row<VTableFestival::Entry> festival, Product product);  // without one it hides
    CLICK(OnClickBuy);
    CLICK(OnClickPreview);

private:
    void showFurniture();

    NODE(Text, txtTitle, txtDesc);
    NODE(Button, btnBuy);
    NODE(Image, imgFurniture);
    Row<VTableFestival::Entry> _festival;
    ProductOffer _product;
};

class VMainFestivalCurrencyPackageDialog : public VFestivalCurrencyPacks {
    void showPacks(Festival festival, Product first, Product second) override;
    NODE(VMainFestivalCurrencyPackageItem, compItem1, compItem2);
};
