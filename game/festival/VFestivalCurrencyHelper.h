// The packs of a festival's currency. NOT THERE YET: those that go by the player's rank.
#pragma once
#include "game/tables/queries/Search.h"

class VFestivalCurrencyHelper {
public:
    static float GetPayMaxMoney() { return 0; }
    static int GetRankPackIndex(const std::string& /*festivalId*/, float /*payMaxMoney*/) { return -1; }
    static bool HaveFestivalCurrencyPackage() { return false; }
    static bool IsFestivalCurrencyPackageSoldOut() { return false; }
    static Row<VTableIapStore::Entry> GetCurrencyPckIapByIndex(int /*index*/) { return nullptr; }
    static bool IsMatchCurrencyPckIap(Row<VTableFestival::Entry> festival, int iapId) {
        return Holds(festival->CurrencyPckIap, iapId);
    }
};
