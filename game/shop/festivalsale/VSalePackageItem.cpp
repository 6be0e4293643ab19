#include "game/shop/festivalsale/VSalePackageItem.h"

#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ShopCells.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VSalePackageItem, "VSalePackageItem");
TYPE_NAME(VSaleBoosterItem, "VSaleBoosterItem");

void VSaleBoosterItem::Init(Row<VTableItem::Entry> item, int count) {
    VLocalizeLabel::SetPlainText(txtNum, ShopCells::AmountOf({item, count}));
    ShopCells::SetSprite(imgIcon, ShopCells::IconOf(item));
}

void VSalePackageItem::Init(VSalePackageHelper::Package package) {
    object->SetActive(bool(package));
    if (!package) return;
    _entry = package;
    VLocalizeLabel::SetText(txtTitle, package->CurrencyPckTitle);
    txtExtra->object->SetActive(package->ExtraPct != 0);
    VLocalizeLabel::SetText(txtExtra, "TID_CODE_SALE",
                            GameUtils::ConvertExtraToOffByLanguage(static_cast<float>(package->ExtraPct), 0));
    UpdatePrice();
    UpdateItems();
    const bool isBought = VGameTableTools::GetPurchaseCount(package) > 0;
    boughtButton->object->SetActive(!isBought);
    boughtRoot->SetActive(isBought);
    ShopCells::ShowBackground(
        imgBg, isBought,
        {"CurrencyPckBg", package->CurrencyPckBgBefore, package->CurrencyPckBgAfter, package->CurrencyPckAnimation});
}

void VSalePackageItem::UpdatePrice() {
    txtPrice->text = std::to_string(_entry->CurrencyNum);
    txtOrgPrice->text = VGameTableTools::GetSalePackPrice(_entry);
    txtOrgPrice->object->SetActive(_entry->ExtraPct != 0);
    auto currency = VTableManager::GetItemByID(_entry->CurrencyId);
    if (!currency) return;
    ShopCells::SetSprite(imgPrice, currency->Icon);
    ShopCells::SetSprite(imgOrgPrice, currency->Icon);
}

void VSalePackageItem::UpdateItems() {
    furnitureItem->object->SetActive(false);
    boosterItem->object->SetActive(false);
    for (const VRewardData& content : VSalePackageHelper::ContentsOf(_entry)) {
        const VItemType kind = VUserDataUtils::GetSubType(content.Item);
        if (kind == VItemType::FURNITURE || kind == VItemType::FURNITURE_GROUP)
            furnitureItem->Init(content.Item);
        else
            ShopCells::Add(boosterItem->object)->Get<VSaleBoosterItem>()->Init(content.Item, content.Count);
    }
}

void VSalePackageItem::OnBuy() { Send(GameEvents::SalePackBuy::Create(_entry->Id)); }
