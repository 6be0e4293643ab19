// Offers the running festival's sale package, and sells the part of it that costs the festival's currency.
#pragma once
#include "game/runtime/VLogicBase.h"
#include "game/shop/festivalsale/VSalePackageHelper.h"

class FlyingReward;
class VMainSalePackageDialog;

class VSalePackageLogic : public VLogicBase {
    using Package = VSalePackageHelper::Package;
    void registerEvents() override;

    // ---- its dialog ----
    ON(GameEvents::SalePackShowDialog, e) { OnTryShowDialog(e.lackOfCurrency); }
    ON(GameEvents::OpenDialogIfPackageIsOnSale, e);
    bool OnTryShowDialog(bool lackOfCurrency);
    bool OnCheckSalePackage(int packId, bool showDialog);  // whether it is on sale, or with `showDialog` was shown
    static bool ShouldShowDialog();  // unasked, once in a festival; loads what the dialog still lacks
    Ref<VMainSalePackageDialog> ShowDialog(bool lackOfCurrency);

    // ---- buying ----
    ON(GameEvents::IAP_PurchaseSuccessFinal, e);
    ON(GameEvents::SalePackBuy, e);
    void OnPaid(Package package);
    static void BuyPackage(Package package);
    void ShowBought(Package package, const List<VRewardData>& contents, const List<FlyingReward>& rewards);

    Ref<VMainSalePackageDialog> _dlg;
};
