#include "game/shop/ui/VShopShowItems.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/shop/packageline/BeginnerPackageLineHelper.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/shop/purchase/VUserSubscriptionData.h"
#include "game/tables/VGameTableTools.h"

static void sortDearestFirst(ShopQueries::Products& products) {
    std::ranges::stable_sort(products, std::greater(), [](auto product) { return product->PurchaseDollar; });
}

static ShopQueries::Products candidatesOf(const std::string& type) {
    if (type != VGameTableTools::IAP_TYPE_BEGINNER_PACK_LINE) return Where(VTableManager::GetIapStore().entries);
    auto processor = BeginnerPackageLineHelper::CurrentPackageProcessor();
    bool isLine = processor && processor->ProcessorType() == ProcessorTypes::PackageLine;
    if (auto current = isLine ? processor->GetCurrentPackage() : nullptr) return {current};
    return {};
}

VShopShowItems::VShopShowItems(std::string productType) : type(std::move(productType)) {
    using Tools = VGameTableTools;
    const List<std::string> packs{Tools::IAP_TYPE_BEGINNER, Tools::IAP_TYPE_BEGINNER_PACK_LINE, Tools::IAP_TYPE_PACKAGE,
                                  Tools::IAP_TYPE_LIMITED};
    showCount = packs.Contains(type) ? 2 : 4;
    entries = Where(candidatesOf(type), [this](Product product) {
        return product->Type == type && product->IsShow == 1 && VGameTableTools::IsProductActive(product);
    });
    sortDearestFirst(entries);
    Load();
    for (Product product : entries)
        if (product->DefaultShow == 1) select(product);
    SortShowEntries();
}

void VShopShowItems::select(Product product) {
    if (showEntries.Count() < showCount && !showEntries.Contains(product)) showEntries.push_back(product);
}

void VShopShowItems::SortShowEntries() { sortDearestFirst(showEntries); }

void VShopShowItems::Load() {
    showEntries.clear();
    const std::string stored = Preferences.GetString(saveKey());
    Log::Info("shop items {0} load: {1}", type, stored);
    for (int id : GameUtils::SplitStringToIds(stored))
        if (Product product = VTableManager::GetIapStoreByID(id); product && VGameTableTools::IsProductActive(product))
            showEntries.push_back(product);
}

void VShopShowItems::Save() const {
    List<int> ids;
    for (Product product : showEntries) ids.push_back(product->Id);
    const std::string stored = GameUtils::JoinIdsToString(ids, ',');
    Log::Info("shop items {0} save: {1}", type, stored);
    Preferences.SetString(saveKey(), stored);
}

void VShopShowItems::AddPurchase(int id) {
    if (Product bought = VTableManager::GetIapStoreByID(id)) VShopShowItems(bought->Type).AddPurchase(bought);
}

void VShopShowItems::AddPurchase(Product bought) {
    SortShowEntries();
    std::erase_if(showEntries, [&](Product shown) { return shown->PurchaseDollar <= bought->PurchaseDollar; });
    const bool isSoldOnce =
        bought->Type == VGameTableTools::IAP_TYPE_BEGINNER || bought->Type == VGameTableTools::IAP_TYPE_LIMITED;
    const int place = entries.IndexOf(bought);
    for (int dearer = isSoldOnce ? place - 1 : place; dearer >= 0; --dearer) select(entries[dearer]);
    for (int cheaper = place + 1; cheaper < entries.Count(); ++cheaper) select(entries[cheaper]);
    Save();
}

int VTableIapStore::Entry::* VShopShowItems::OrderOfThisPlayer() {
    auto user = VUserData::Current();
    bool hasPaid = user->iapData->IsPaidUser() || user->subscriptionData->HasPaidSub();
    return hasPaid && VGameTableTools::UseDescendingIAP() ? &VTableIapStore::Entry::PaidOrder
                                                          : &VTableIapStore::Entry::Order;
}

VShopShowItems::Products VShopShowItems::GetFullList(bool forceIgnoreDescending) const {
    Products all = SortedBy(forceIgnoreDescending ? &VTableIapStore::Entry::Order : OrderOfThisPlayer(), showEntries);
    for (Product product : entries)
        if (!showEntries.Contains(product)) all.push_back(product);
    return all;
}
