// What the shop lists, and which of these products it shows before it is expanded.
#pragma once
#include "game/tables/queries/ShopQueries.h"

namespace ShopSelection {
using Products = ShopQueries::Products;
constexpr const char* MemberCardRecommendedUntil = "membership_card_recommend";  // a preference

Products Packs();  // in the order of the shop, each once
Products RecommendedPacks(const Products& packs);
Products GemPacks();  // the cheapest first
Products TopGemPacks(const Products& gemPacks);

Products SortByRecommendOrder(Products products);
Products SortByMoneyAndRecommendOrder(Products products);
}  // namespace ShopSelection
