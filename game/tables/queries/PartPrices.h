// What packs are worth in gems, at the prices of their parts when bought singly: a discount is measured by that. What
// is not sold singly, as a festival's furniture or unlimited energy, counts nothing.
#pragma once
#include "game/tables/defs/VTableSalePackage.h"
#include "game/tables/queries/Search.h"

namespace PartPrices {
using Product = Row<VTableIapStore::Entry>;
using SalePackage = Row<VTableSalePackage::Entry>;

double OfItem(int id, int count);
double OfChest(int id);  // as if it gave all that it can hold
double Of(Product product);
double Of(SalePackage package);
bool HoldsWhatNothingElseSells(Product product);

double GemsFor(double yuan);  // the most gems that so much money buys

// In percent, by fives: a screen may say that much, and no more.
int Saved(Product product);
int Saved(Product product, double gems);  // when it is worth so many gems now
int Saved(SalePackage package);
}  // namespace PartPrices
