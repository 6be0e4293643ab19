#include "game/festival/packs/VFestivalPackCard.h"

#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ProductFace.h"
#include "game/shop/ShopCells.h"

void VFestivalPackCard::showPrice(const ProductOffer& product) {
    goDiscount->SetActive(product->ExtraPercent > 0);
    if (product->ExtraPercent > 0) ProductFace::ShowDiscount(txtDiscount, product);
    txtPrice->text = product.Price();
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
