// The products of one type that the shop can list, and those of them that it puts first for this player. That selection
// moves towards the prices he pays.
#pragma once
#include "game/tables/queries/ShopQueries.h"

class VShopShowItems {
public:
    using Product = ShopQueries::Product;
    using Products = ShopQueries::Products;

    explicit VShopShowItems(std::string productType);
    static void AddPurchase(int id);
    void AddPurchase(Product bought);
    Products GetFullList(bool forceIgnoreDescending) const;  // the selection, then the rest from the dearest down
    static int VTableIapStore::Entry::* OrderOfThisPlayer();

    void Load();
    void Save() const;
    void SortShowEntries();

private:
    std::string saveKey() const { return "shop.show.item." + type; }
    void select(Product product);  // unless the selection is full

    std::string type;
    int showCount;
    Products entries, showEntries;
};
