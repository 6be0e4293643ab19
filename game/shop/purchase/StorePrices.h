// What products cost by the table, while the payment store says nothing of them.
#pragma once
#include "game/shop/purchase/StoreTypes.h"
#include "game/tables/defs/VTableIapStore.h"

namespace StorePrices {
std::string OfTable(Row<VTableIapStore::Entry> product);  // "¥6"
StoreProductMetadata MetadataOfTable(const std::string& productId);
}  // namespace StorePrices
