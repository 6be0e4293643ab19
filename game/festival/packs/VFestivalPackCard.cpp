#include "game/festival/packs/VFestivalPackCard.h"

#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ProductFace.h"
#include "game/shop/ShopCells.h"
#include "game/tables/queries/ShopQueries.h"

void VFestivalPackCard::showPrice(Product product) {
    goDiscount->SetActive(product->ExtraPercent > 0);
    if (product->ExtraPercent > 0) ProductFace::ShowDiscount(txtDiscount, product);
    std::string price, formerPrice;
    ShopQueries::GetSalePackPrice(product, price, formerPrice);
    txtPrice->text = price;
}

void VFestivalPackCard::hideRewards() {
    goDiamondItem->SetActive(false);
    goItemTemplate->object->SetActive(false);
}

void VFestivalPackCard::showReward(Row<VTableItem::Entry> item, int count) {
    if (!item || count < 1) return;
    if (VUserDataUtils::GetSubType(item) == VItemType::GEM) {
        goDiamondItem->SetActive(true);
        txtDiamondNum->text = GameUtils::FormatX(count);
        return;
    }
    ShopCells::Add(goItemTemplate->object)->Get<VSimpleRewardItem>()->Init(item->Id, count);
}
