// What a furniture group or a look costs: one charge, or two when gems make up for a festival's currency.
#pragma once
#include "game/playerdata/PlayerTypes.h"
#include "game/tables/VTableManager.h"

struct BuyItemData {
    BuyItemData(int price, int itemId) : ItemId(itemId), PriceNum(price) {}
    BuyItemData(int price, VItemType itemType) : ItemType(itemType), PriceNum(price) {}

    // Empty for what no currency buys.
    static List<BuyItemData> OfGroup(Row<VTableFurnitureGroup::Entry> group);
    static List<BuyItemData> OfLook(Row<VTableFurnitureGroup::Entry> group, int index);

    // From the counters to what was bought. Calls back when all have landed, also when there are none.
    static void Fly(const List<BuyItemData>& charges, Vector3 to, float effectSeconds, Callback<> allLanded);

    int IconItemId() const;
    bool IsFestivalCurrency() const;

    int ItemId = -1;  // below 1: the type counts
    VItemType ItemType = VItemType::INVALID;
    int PriceNum;
};

// All or nothing; what he is short of is offered to him. An empty list is not paid.
bool BuyItemDatas(const List<BuyItemData>& buyItemDatas, const std::string& slot, int furnitureOrGroupId);
