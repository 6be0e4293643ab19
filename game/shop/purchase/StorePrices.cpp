#include "game/shop/purchase/StorePrices.h"

#include "game/runtime/GameUtils/Text.h"
#include "game/shop/IapTableEntryExtension.h"

std::string StorePrices::OfTable(Row<VTableIapStore::Entry> product) { return "¥" + ToText(product->PurchaseDollar); }

StoreProductMetadata StorePrices::MetadataOfTable(const std::string& productId) {
    auto row = IapTableEntryExtension::GetIapEntryByIdentifier(productId);
    if (!row) return {};
    return {OfTable(row), GameUtils::Localization(row->Title), row->Description, "CNY", row->PurchaseDollar};
}
