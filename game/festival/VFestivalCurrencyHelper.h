// The packs of a festival's currency. NOT THERE YET: those that go by the player's rank.
#pragma once
#include "game/tables/queries/Search.h"

class VFestivalCurrencyHelper {
public:
    static bool IsMatchCurrencyPckIap(Row<VTableFestival::Entry> festival, int iapId) {
        return Holds(festival->CurrencyPckIap, iapId);
    }
};
