#include "game/shop/VMainPurchaseSuccessDialogCurrencyOrEnergy.h"

#include "game/playerdata/VUserDataUtils.h"
#include "game/shop/ProductFace.h"
#include "game/shop/ShopCells.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VMainPurchaseSuccessDialogCurrencyOrEnergy, "Main_Purchase_Success_2_Dialog");

static void showAsCurrency(const ShopCells::Cell& cell, const VRewardData& reward) {
    if (!cell || !reward.Item) return;
    cell->SetActive(true);
    ShopCells::Fill(cell, ShopCells::ShopIconOf(reward.Item), ShopCells::AmountOf(reward));
}

void VMainPurchaseSuccessDialogCurrencyOrEnergy::InitUI(Product entry) {
    if (entry->Type != VGameTableTools::IAP_TYPE_GEM)  // gems keep the template's title
        ShopCells::SetText(title, entry->Title);
    for (const auto& cell : {currencyItem, giftItem, addObject, festivalCoin}) ShopCells::Show(cell, false);
    ShopCells::Show(boosterItem, entry->Type == "energy");

    if (entry->Type == "energy") {
        if (boosterItem) boosterItem->TextNumber->text = ShopCells::WholeHours(entry->UnlimitedEnergy);
    } else if (entry->Type == "return_house") {
        showAsCurrency(festivalCoin, {VTableManager::GetItemByID(entry->ItemId), entry->ItemNum});
    } else {
        ShowCurrency(entry);
        ShowGift(entry);
    }
}

void VMainPurchaseSuccessDialogCurrencyOrEnergy::ShowCurrency(Product entry) {
    auto item = VTableManager::GetItemByID(entry->ItemId);
    if (entry->GemNum >= 1)
        showAsCurrency(currencyItem, ProductFace::Gems(ProductFace::GrantedGems(entry)));
    else if (item && VUserDataUtils::GetSubType(item) == VItemType::FESTIVAL_CURRENCY)
        showAsCurrency(currencyItem, {item, entry->ItemNum});
}

void VMainPurchaseSuccessDialogCurrencyOrEnergy::ShowGift(Product entry) {
    const bool hasGift = _giver && entry->Type == VGameTableTools::IAP_TYPE_GEM;
    auto gift = hasGift ? VTableManager::GetItemByID(_giver->IapGemGiveawayId) : nullptr;
    if (!gift || !giftItem) return;
    giftItem->SetActive(true);
    ShopCells::Show(addObject, true);
    ShopCells::Fill(giftItem, VRewardData{gift, _giver->IapGemGiveawayNum});
}
