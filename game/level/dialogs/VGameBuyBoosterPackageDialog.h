// For who is short of gems: beside the booster for gems, a package of the store that holds it.
#pragma once
#include "game/level/dialogs/VM3BuyBoosterDialog.h"

class VGameBuyBoosterPackageDialog : public VM3BuyBoosterDialog {
public:
    using VM3BuyBoosterDialog::Init;
    void Init(const std::string& boosterId, Callback<bool, int> answer, bool sellsOne, bool withoutGemBar);
    bool Offers(int productId) const { return iapEntry && iapEntry->Id == productId; }
    static int BoosterCount(const std::string& boosterId, Row<VTableIapStore::Entry> package);
    CLICK(OnClickBuyBooosterButton);
    CLICK(OnBuyPackage);
    void OnClose() override;

private:
    void InitUI() override;
    void SendBuyBoostersSuccessBI() override { Report("success1"); }
    void ShowGemOffer();
    void ShowStorePackage();
    void ListenToShop();
    void Report(const char* step) const;

    NODE(Text, redPrice);  // stays hidden: who lacks gems is led to the shop
    NODE(Text, boostersOriginPrice, boostersSellText);
    NODE(Text, PackageBoosterCount, PakcageOriginPrice, PackageCurrentPrice, PackageSellText);
    NODE(SceneObject, boosterOriginPriceRoot, boostersSellRoot, PackageOriginPriceRoot, PackageSellRoot);
    NODE(Image, PackageIcon);
    bool inM3 = false;  // one booster in place of a pack
    ProductOffer iapEntry;
    std::string transactionId, BIPanel = "panel1";
};
