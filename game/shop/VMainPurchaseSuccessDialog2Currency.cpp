#include "game/shop/VMainPurchaseSuccessDialog2Currency.h"

#include "game/shop/ProductFace.h"
#include "game/shop/ShopCells.h"

TYPE_NAME(VMainPurchaseSuccessDialog2Currency, "Main_Purchase_Success_3_Dialog");

void VMainPurchaseSuccessDialog2Currency::InitUI(Product entry) {
    ShopCells::SetText(title, entry->Title);
    if (!currencyItem) return Log::Error("currencyItem==null");
    ShopCells::Fill(currencyItem, ProductFace::Gems(entry->GemNum));
    if (!currencyItem2) return Log::Error("currencyItem2==null");
    if (auto item = VTableManager::GetItemByID(entry->ItemId))
        ShopCells::Fill(currencyItem2, VRewardData{item, entry->ItemNum});
    else if (auto boosters = ProductFace::Boosters(entry); !boosters.empty())
        ShopCells::Fill(currencyItem2, boosters.back(), ShopCells::OneOrMoreHours);
}
