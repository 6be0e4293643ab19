// What packs hold, at the prices that it has singly: what a discount is measured by. In gems; what nothing else sells
// by itself, as furniture of a festival or time without limits, counts nothing.
#pragma once
#include "game/tables/defs/VTableSalePackage.h"
#include "game/tables/queries/Search.h"

namespace PartPrices {
using Product = Row<VTableIapStore::Entry>;
using SalePackage = Row<VTableSalePackage::Entry>;

double OfItem(int id, int count);
double OfChest(int id);  // of a chest that gives all it holds
double Of(Product product);
double Of(SalePackage package);
bool HoldsWhatNothingElseSells(Product product);

double GemsFor(double yuan);  // the most that so much money buys

// In percent, by fives: a screen may say that much, and no more.
int Saved(Product product);
int Saved(Product product, double gems);  // for what holds so many now
int Saved(SalePackage package);
}  // namespace PartPrices
