// The running festival's sale package: the part that costs its currency beside the one that the store sells.
#pragma once
#include "game/shop/festivalsale/VSalePackageItem.h"
#include "game/shop/packageline/VBeginnerPackItem.h"
#include "game/ui/VGameDialogBase.h"

// The part that the store sells.
class VSalePackageIapItem : public VBeginnerPackItem {
public:
    void RefreshBg(VSalePackageHelper::Package package);

private:
    void InitCurrencys() override;
    NODE(Image, imgBg);
    OPTIONAL_NODE(SceneObject, festivalConin);  // the festival's currency, apart from the other contents
};

class VMainSalePackageDialog : public VGameDialogBase {
public:
    void Init(bool lackOfCurrency);
    void OnClose() override;
    CLICK(OnGem);
    CLICK(OnCoin);

    NODE(VSalePackageItem, commonItem);

private:
    ON(GameEvents::FestivalEnd) { OnClose(); }
    ON(GameEvents::IAP_PurchaseVerified) { OnClose(); }
    ON(GameEvents::SalePackageCostMoneySuccess) { commonItem->HideBuyButton(); }
    bool RefreshLeftTime();
    void InitIapItem(VSalePackageHelper::Package package, bool lackOfCurrency);

    NODE(VSalePackageIapItem, iapItem);
    NODE(SceneObject, decorateRoot, uiGem, uiCoin, uiFestival);
    OPTIONAL_NODE(Text, txtLeft);
};
