// What every card and dialog says of a product.
#pragma once
#include "game/shop/VRewardData.h"
#include "game/tables/defs/VTableFestival.h"
#include "game/tables/defs/VTableIapStore.h"

class Text;

namespace ProductFace {
using Product = Row<VTableIapStore::Entry>;

std::string Price(Product product);  // the store's price, or the table's until the store is ready
void ShowDiscount(const Ref<Text>& label, Product product);
void ShowDiscount(const Ref<Text>& label, Product product, float percent);
List<VRewardData> Boosters(Product product);  // what the product holds of them, and of unlimited energy
VRewardData Gems(int count);
bool IsDoubledNow(Product product);  // the first purchase of some brings their gems twice
int GrantedGems(Product product);    // by the purchase that has just been counted

Row<VTableFestival::Entry> RunningFestival();
Row<VTableFestival::Entry> FestivalWithGiftFor(Product product);  // the running one, while it adds a gift
}  // namespace ProductFace
