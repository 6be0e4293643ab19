#include "game/shop/ui/VShopGemItem.h"

#include "game/festival/FestivalResources.h"
#include "game/shop/ProductFace.h"
#include "game/shop/ShopCells.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VShopGemItem, "VShopGemItem");

void VShopGemItem::InitUI() {
    const bool isDoubled = ProductFace::IsDoubledNow(entry);
    ShopCells::Show(markHot, !isDoubled && entry->MarkType == Hot);
    ShopCells::Show(markBest, !isDoubled && entry->MarkType == Best);
    markDouble->SetActive(isDoubled);
    doubleGem->SetActive(isDoubled);
    gem->SetActive(!isDoubled);
    for (const auto& picture : {icon, doubleIcon}) ShopCells::SetSprite(picture, entry->IconRes);
    for (const auto& label : {txtGem, txtGiftNum, txtDoubleGem, txtDoubleMarkGem})
        label->text = std::to_string(entry->GemNum);
    UpdatePrice();
}

void VShopGemItem::UpdatePrice() {
    if (entry) txtPrice->text = entry.Price();
}

void VShopGemItem::InitFestivalUI(Row<VTableFestival::Entry> festival) {
    const bool hasGift = festival && !VGameTableTools::IsFestivalGiftGone(entry, festival);
    festivalRoot->object->SetActive(hasGift);
    if (hasGift) festivalRoot->Init(festival);
}

void VShopItemFestivalGiveItem::Init(Row<VTableFestival::Entry> festival) {
    const bool hasMark = !festival->IapGemGiveawayMark.empty() && FestivalResources::IsResourceLoaded();
    markFestival->object->SetActive(hasMark);
    if (hasMark) {
        ShopCells::SetSprite(markFestival, festival->IapGemGiveawayMark);
        markFestival->SetNativeSize();
    }
    auto gift = VTableManager::GetItemByID(festival->IapGemGiveawayId);
    if (!gift) return Log::Error("Table Item cant find:{0}", festival->IapGemGiveawayId);
    ShopCells::SetSprite(icon, gift->Icon);
    txtNum->text = ShopCells::AmountOf({gift, festival->IapGemGiveawayNum});
}
