#include "game/level/dialogs/VGameBuyBoosterPackageDialog.h"

#include "game/level/dialogs/DialogParts.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VGameBuyBoosterPackageDialog, "Game_Buy_Booster_Package_Dialog");
using namespace LevelDialogs;

int VGameBuyBoosterPackageDialog::BoosterCount(const std::string& boosterId, Row<VTableIapStore::Entry> package) {
    int count = 0;
    IapTableEntryExtension::ForAllBoosters(package, [&](const std::string& id, int sold) {
        if (id == boosterId) count = sold;
    });
    return count;
}

void VGameBuyBoosterPackageDialog::Init(const std::string& boosterId, Callback<bool, int> answer, bool sellsOne,
                                        bool withoutGemBar) {
    inM3 = sellsOne;
    BIPanel = inM3 ? "panel2" : "panel1";
    if (auto row = VTableManager::GetBoosterByID(boosterId))
        iapEntry = ProductOffer(VTableManager::GetIapStoreByID(row->IapStoreId));
    if (iapEntry) transactionId = IapTableEntryExtension::GetPlatformIdentifier(iapEntry);
    Init(boosterId, std::move(answer), withoutGemBar);
    ListenToShop();
}

void VGameBuyBoosterPackageDialog::ListenToShop() {
    Listen<GameEvents::IAP_PurchaseBoosterPackSuccess>([this](auto&) {
        Report("success2");
        FinishBuy(true, 0);
        CloseDialog();
    });
    Listen<GameEvents::UserAddItem>([this](auto& e) {
        if (e.itemType != VItemType::GEM) return;
        ShowIf(price, true);  // in place of a red one, which no offer shows yet
        ShowIf(redPrice, false);
    });
    Listen<GameEvents::IAP_OpenMainShop>([this](auto&) { Report("skip"); });
    Listen<BiEvents::VGB_SendBeginnerBi>([this](auto& e) {
        VTrackingManager::LogEvent(e.Args());  // only one that nobody hears logs itself
        Report("skip_beginner");
    });
    // Analytics also hear what he buys elsewhere while this offer is open.
    Listen<GameEvents::IAP_BuyProduct>([this](auto& e) {
        if (!Offers(e.product->Id)) Report("click");
    });
    Listen<GameEvents::IAP_PurchaseSuccessFinal>([this](auto& e) {
        if (!Offers(e.id)) Report("show_success");
    });
}

void VGameBuyBoosterPackageDialog::InitUI() {
    VM3BuyBoosterDialog::InitUI();
    ShowGemOffer();
    if (iapEntry) ShowStorePackage();
}

void VGameBuyBoosterPackageDialog::ShowGemOffer() {
    const int gems = inM3 ? boosterEntry->BuyPriceS : boosterEntry->BuyPrice;
    const int oneByOne = boosterEntry->BuyPriceS * boosterEntry->BuyNum;
    const bool isReduced = !inM3 && oneByOne > 0 && gems < oneByOne;
    Write(price, gems);
    Write(redPrice, gems);
    ShowIf(price, true);
    ShowIf(redPrice, false);
    Write(boostersOriginPrice, oneByOne);
    boosterOriginPriceRoot->SetActive(isReduced);
    boostersSellRoot->SetActive(isReduced);
    if (isReduced) {
        const float percent = std::trunc(static_cast<float>(oneByOne - gems) / static_cast<float>(oneByOne) * 100);
        Translate(boostersSellText, "TID_CODE_SALE", GameUtils::ConvertExtraToOffByLanguage(percent, 0));
    }
    if (!inM3) return;
    Write(boosterNum, "x1");
    if (!boosterEntry->ResourcePck.empty()) icon->sprite = boosterEntry->Resource;  // not the pack's
}

void VGameBuyBoosterPackageDialog::ShowStorePackage() {
    Write(PackageCurrentPrice, iapEntry.Price());
    Write(PakcageOriginPrice, iapEntry.PriceWithoutDiscount());
    PackageIcon->sprite = iapEntry->IconRes;
    Write(PackageBoosterCount, Times(BoosterCount(id, iapEntry)));
    Translate(PackageSellText, iapEntry->ExtraPercentType != 0 ? "TID_CODE_SALE_TIMES" : "TID_CODE_SALE",
              GameUtils::ConvertExtraToOffByLanguage(iapEntry->ExtraPercent, iapEntry->ExtraPercentType));
    PackageSellRoot->SetActive(iapEntry->ExtraPercent != 0);
    PackageOriginPriceRoot->SetActive(iapEntry->ExtraPercent != 0);
}

void VGameBuyBoosterPackageDialog::OnClickBuyBooosterButton() {
    if (boosterEntry && inM3) return BuyBooster(1, boosterEntry->BuyPriceS);
    OnBuy();
}

void VGameBuyBoosterPackageDialog::OnBuyPackage() {
    if (!iapEntry) return;
    Send(GameEvents::IAP_BuyProduct::Create(iapEntry, "iap"));
    Report("click2");
}

void VGameBuyBoosterPackageDialog::OnClose() {
    VM3BuyBoosterDialog::OnClose();
    Report("close");
}

void VGameBuyBoosterPackageDialog::Report(const char* step) const {
    Send(BiEvents::VGB_SendIapItemBi::Create(transactionId, id, BIPanel, step));
}
