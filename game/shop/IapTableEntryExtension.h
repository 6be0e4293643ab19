// What a row of iap_store says in several columns.
#pragma once
#include "game/tables/defs/VTableIapStore.h"

class IapTableEntryExtension {
public:
    static std::string GetPlatformIdentifier(Row<VTableIapStore::Entry> entry);  // the id in this device's store
    static Row<VTableIapStore::Entry> GetIapEntryByIdentifier(const std::string& identifier);  // an id in any store
    static int GetIapIdByIdentifier(const std::string& identifier);                            // 0: none
    // Calls back for every kind of booster that products may hold with its count, 0 when this one holds none.
    // "unlimited_energy" is the first of them, and its count is in seconds.
    static void ForAllBoosters(Row<VTableIapStore::Entry> entry, const Function<void(std::string, int)>& callback);
};
