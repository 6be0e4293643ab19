// What the numbers in the price columns of furniture groups mean.
#pragma once
#include "game/tables/VTableManager.h"

enum class GroupPrice { Coins, Gems, Special, Tickets, FestivalCurrency, PetCoins };

enum class LookPrice {
    Coins,  // only at the price 0
    Gems,
    Pack,
    Tickets,
    FestivalCurrency,
    FestivalPack,
    TotalRecharge,
    PetCoins,
    Gift,
    ExtraLevel,
    CurrencyPack
};

inline GroupPrice GroupPriceOf(Row<VTableFurnitureGroup::Entry> group) {
    return static_cast<GroupPrice>(group->PriceType);
}
inline LookPrice LookPriceOf(Row<VTableFurnitureGroup::Entry> group, int index) {
    return static_cast<LookPrice>(group->GetShowPriceTypeByIndex(index));
}
