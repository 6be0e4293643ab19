// What a row of iap_store says in several columns.
#pragma once
#include "game/tables/defs/VTableIapStore.h"

class IapTableEntryExtension {
public:
    static std::string GetPlatformIdentifier(Row<VTableIapStore::Entry> entry);  // its id in this device's store
    static Row<VTableIapStore::Entry> GetIapEntryByIdentifier(const std::string& identifier);  // of any store
    static int GetIapIdByIdentifier(const std::string& identifier);                            // 0: none
    // Also for those of which it has none, and first for "unlimited_energy".
    static void ForAllBoosters(Row<VTableIapStore::Entry> entry, const Function<void(std::string, int)>& callback);
};
