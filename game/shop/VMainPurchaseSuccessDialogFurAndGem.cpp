#include "game/shop/VMainPurchaseSuccessDialogFurAndGem.h"

#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/shop/ProductFace.h"
#include "game/shop/ShopCells.h"

TYPE_NAME(VMainPurchaseSuccessDialogFurAndGem, "Main_Purchase_Success_4_Dialog");

void VMainPurchaseSuccessDialogFurAndGem::InitUI(Product entry) {
    ShopCells::SetText(title, entry->Title);
    if (!currencyItem) return Log::Error("currencyItem==null");
    ShopCells::Fill(currencyItem, ProductFace::Gems(entry->GemNum));
    auto item = VTableManager::GetItemByID(entry->ItemId);
    const VItemType kind = item ? VUserDataUtils::GetSubType(item) : VItemType::INVALID;
    if (kind == VItemType::FURNITURE) {
        auto furniture = VTableManager::GetFurnitureByID(GameUtils::TryToConvertStringToInt(item->TypeParam));
        ShopCells::FillFurniture(furnitureItem, item, furniture->Icon, downloadAnimation);
    } else if (kind == VItemType::FURNITURE_GROUP) {
        ShopCells::FillFurniture(furnitureItem, item, item->Icon, downloadAnimation);  // a group has no icon itself
    }
}
