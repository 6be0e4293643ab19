#include "game/shop/festivalsale/VSalePackageHelper.h"

#include "game/festival/FestivalNow.h"
#include "game/tables/VGameTableTools.h"

using Package = VSalePackageHelper::Package;

static int idOfCurrentPackage() {
    auto festival = VGameTableTools::GetFestivalByFestivalId(FestivalNow::CurrentRunningFestival());
    return festival ? festival->SalePackageId : 0;
}

Package VSalePackageHelper::GetCurrentSalePackage() { return VTableManager::GetSalePackageByID(idOfCurrentPackage()); }

Row<VTableIapStore::Entry> VSalePackageHelper::GetCurrentIAPSalePackage() {
    auto package = GetCurrentSalePackage();
    return package ? VTableManager::GetIapStoreByID(package->IapPckId) : nullptr;
}

List<VRewardData> VSalePackageHelper::ContentsOf(Package package) {
    List<VRewardData> contents;
    for (size_t i = 0; i < package->ItemId.size(); ++i) {
        if (package->ItemId[i] == 0 || package->ItemNum[i] <= 0) continue;
        if (auto item = VTableManager::GetItemByID(package->ItemId[i]))
            contents.push_back({item, package->ItemNum[i]});
        else
            Log::Error("item cant find");
    }
    return contents;
}

bool VSalePackageHelper::HaveSalePackage() { return idOfCurrentPackage() != 0; }

static Package knownPackage() {
    auto package = VSalePackageHelper::GetCurrentSalePackage();
    if (!package) Log::Error("can't find the sale package");
    return package;
}

bool VSalePackageHelper::IsSalePackageSoldOut() {
    auto package = knownPackage();
    return !package || (VGameTableTools::GetPurchaseCount(package) >= 1 && IsSalePackageIapSoldOut());
}

bool VSalePackageHelper::IsSalePackageIapSoldOut() {
    if (!knownPackage()) return true;
    auto product = GetCurrentIAPSalePackage();
    return !product || VGameTableTools::IsSoldOut(product);
}
