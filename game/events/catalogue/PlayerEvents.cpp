#include "game/events/catalogue/PlayerEvents.h"

#include "game/playerdata/VUserDataUtils.h"

namespace GameEvents {
static VItemType kindOf(Row<VTableItem::Entry> item) {
    return item ? VUserDataUtils::GetSubType(item) : VItemType::INVALID;
}
static VItemType kindOf(int itemId) { return kindOf(VTableManager::GetItemByID(itemId)); }

Event<GetCurrencyCount> GetCurrencyCount::Create(int itemId, Callback<int64_t> callBack) {
    return Create(kindOf(itemId), std::move(callBack), itemId);
}

Event<ShowItemShop> ShowItemShop::Create(int itemId) { return Create(kindOf(itemId)); }

Event<UserCheckAndCostItem> UserCheckAndCostItem::Create(int itemId, int count, Callback<bool> callback,
                                                         std::string slot, std::string result) {
    auto item = VTableManager::GetItemByID(itemId);
    return Create(kindOf(item), count, std::move(callback), std::move(slot), std::move(result), item ? item->Type : "",
                  item ? item->TypeParam : "");
}

Event<UserCheckCurrencyEnough> UserCheckCurrencyEnough::Create(int itemId, int priceNum, Callback<bool> callBack,
                                                               bool isCheckShowShop) {
    return Create(kindOf(itemId), priceNum, std::move(callBack), isCheckShowShop, itemId);
}
}  // namespace GameEvents
