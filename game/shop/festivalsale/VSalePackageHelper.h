// The package that belongs to the running festival: one part costs its currency, the other is a product of the store.
#pragma once
#include "game/shop/VRewardData.h"
#include "game/tables/defs/VTableIapStore.h"
#include "game/tables/defs/VTableSalePackage.h"

class VSalePackageHelper {
public:
    using Package = Row<VTableSalePackage::Entry>;
    static Package GetCurrentSalePackage();
    static Row<VTableIapStore::Entry> GetCurrentIAPSalePackage();
    static List<VRewardData> ContentsOf(Package package);  // what the part holds that costs currency
    static bool HaveSalePackage();

    // Both are true without a package.
    static bool IsSalePackageSoldOut();
    static bool IsSalePackageIapSoldOut();
};
