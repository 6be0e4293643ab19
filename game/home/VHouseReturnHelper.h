// The house of an old festival that is on sale again. NOT THERE YET: none is, unless a test says so.
#pragma once
#include "game/tables/VTableManager.h"

class VHouseReturnHelper {
public:
    using Product = Row<VTableIapStore::Entry>;
    static inline Row<VTableHouseReturn::Entry> entry;
    static inline Row<VTableFestival::Entry> festival;
    static inline Dict<int, int> furniturePacks;  // those on sale, with the festival's own

    static bool IsEventPlay() { return bool(entry); }
    static Row<VTableHouseReturn::Entry> GetCurHouseReturnEntry() { return entry; }
    static Row<VTableFestival::Entry> GetCurFestivalEntry() { return festival; }
    static std::string GetCurFestivalId() { return festival ? festival->PlatformId : ""; }
    static Product GetCurCoinPackageIapEntry() {
        return entry ? VTableManager::GetIapStoreByID(entry->CurrencyPckIapId) : nullptr;
    }
    static int ConvertBuyIapIdToFesFurIapId(int iapId) { return furniturePacks.Get(iapId, -1); }
    static List<int> GetHouseReturnFurniturePackages(int /*roomId; -1: all*/) {
        List<int> ids;
        for (auto& [onSale, original] : furniturePacks) ids.push_back(onSale);
        return ids;
    }
};
