#include "game/shop/festivalsale/VIapPackItemBase.h"

#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ProductFace.h"
#include "game/shop/ShopCells.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VIapPackItemEnergy, "VIapPackItemEnergy");
TYPE_NAME(VIapPackItemWithFestivalCurrency, "VIapPackItemWithFestivalCurrency");
TYPE_NAME(VIapPackItemWithFurniture, "VIapPackItemWithFurniture");

void VIapPackItemBase::Init(Product entry, const std::string& slot) {
    object->SetActive(bool(entry));
    if (!entry) return Log::Info("VIapPackItemBase iap entry == null");
    packageEntry = ProductOffer(entry);
    _slot = slot;
    InitUI();
}

std::string VIapPackItemBase::GetTagLoclizeKeyByLimitType(int buyLimitType) {
    if (buyLimitType == 1) return "TID_CODE_BUY_X_TIMES";
    return buyLimitType == 2 ? "TID_CODE_BUY_X_TIMES_TODAY" : "";
}

void VIapPackItemBase::InitUI() {
    ShopCells::SetText(txtTitle, packageEntry->Title);
    UpdateExtra();
    const bool isLimited = packageEntry->BuyLimitType != 0 && packageEntry->BuyMaxNum != 0;
    ShopCells::Show(txtTag, isLimited);
    if (txtTag && isLimited)
        VLocalizeLabel::SetText(txtTag, GetTagLoclizeKeyByLimitType(packageEntry->BuyLimitType),
                                packageEntry->BuyMaxNum);
    UpdatePrice();
    UpdateSoldOutStyle();
}

void VIapPackItemBase::UpdateExtra() {
    txtExtra->object->SetActive(packageEntry->ExtraPercent != 0);
    ProductFace::ShowDiscount(txtExtra, packageEntry);
}

void VIapPackItemBase::UpdatePrice() {
    txtPrice->text = packageEntry.Price();
    txtOrgPrice->text = packageEntry.PriceWithoutDiscount();
    txtOrgPrice->object->SetActive(packageEntry->ExtraPercent != 0);
}

void VIapPackItemBase::On(GameEvents::IAP_InitSuccess&) {
    if (packageEntry) UpdatePrice();
}

void VIapPackItemBase::UpdateSoldOutStyle() {
    const bool isSoldOut = VGameTableTools::IsSoldOut(packageEntry);
    btnBuy->interactable = !isSoldOut;
    ShopCells::Show(boughtRoot, isSoldOut);
}

void VIapPackItemBase::OnBuy() {
    if (VGameTableTools::IsSoldOut(packageEntry)) return Log::Info("[IapPackage is sold out]{0}", packageEntry->Id);
    Send(GameEvents::IAP_BuyProduct::Create(packageEntry, _slot));
}

// ---- the family ----

void VIapPackItemEnergy::InitUI() {
    VIapPackItemBase::InitUI();
    VLocalizeLabel::SetPlainText(CDText, ShopCells::OneOrMoreHours(packageEntry->UnlimitedEnergy));
}

void VIapPackItemWithFestivalCurrency::InitUI() {
    VIapPackItemBase::InitUI();
    if (auto item = VTableManager::GetItemByID(packageEntry->ItemId))
        ShopCells::Fill(currencyItem, item->Icon, GameUtils::FormatX(packageEntry->ItemNum));
    else
        Log::Error("can't find the item in IapPackage with id:{0}| itemId{1}", packageEntry->Id, packageEntry->ItemId);
    if (gemItem) ShopCells::Fill(gemItem, ProductFace::Gems(packageEntry->GemNum));
    if (boosterItem) ShopCells::ShowAll(boosterItem, ProductFace::Boosters(packageEntry));
}

void VIapPackItemWithFurniture::InitUI() {
    VIapPackItemBase::InitUI();
    InitFurnitures();
    if (currencyItem) ShopCells::Fill(currencyItem, ProductFace::Gems(packageEntry->GemNum));
    if (boosterItem) ShopCells::ShowAll(boosterItem, ProductFace::Boosters(packageEntry));
}

void VIapPackItemWithFurniture::InitFurnitures() {
    if (auto item = VTableManager::GetItemByID(packageEntry->ItemId))
        furnitureItem->Init(item);
    else
        Log::Error("can't find the item in iapEntry with id:{0}| itemID: {1}", packageEntry->Id, packageEntry->ItemId);
}
