#include "game/home/logic/BuyItemData.h"

#include "game/festival/FestivalPrices.h"
#include "game/home/records/FurniturePrices.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/tables/queries/ItemQueries.h"

static List<BuyItemData> festivalCharges(FestivalPrices::Price price, int currencyItemId) {
    auto [currency, gems] = price;
    List<BuyItemData> charges;
    if (currency >= 1) charges.emplace_back(currency, currencyItemId);
    if (gems >= 1) charges.emplace_back(gems, VItemType::GEM);
    return charges;
}

List<BuyItemData> BuyItemData::OfGroup(Row<VTableFurnitureGroup::Entry> group) {
    const PriceKind kind = PriceKindOf(group);
    if (kind == PriceKind::Festival)
        return festivalCharges(FestivalPrices::ConvertFestivalCurrency(group), group->PriceCur);
    if (CurrencyOf(kind) != VItemType::INVALID) return {{group->PriceNum, CurrencyOf(kind)}};
    Log::Error("Furniture group has wrong price type!");
    return {};
}

List<BuyItemData> BuyItemData::OfLook(Row<VTableFurnitureGroup::Entry> group, int index) {
    const int price = group->GetShowPriceNumByIndex(index);
    const PriceKind kind = PriceKindOf(group, index);
    if (kind == PriceKind::Festival) {
        auto charges = festivalCharges(FestivalPrices::ConvertFestivalCurrency(group, index), group->PriceCur);
        if (charges.empty()) charges.emplace_back(price, group->PriceCur);  // free, or in no festival's room
        return charges;
    }
    if (CurrencyOf(kind) == VItemType::INVALID) return {};
    return {{price, CurrencyOf(kind)}};
}

void BuyItemData::Fly(const List<BuyItemData>& charges, Vector3 to, float effectSeconds, Callback<> allLanded) {
    if (charges.empty()) return allLanded();
    auto flying = Shared<int>::Make(charges.Count());
    auto landed = loose([flying, allLanded] {
        if (--*flying == 0) allLanded();
    });
    for (const BuyItemData& charge : charges)
        Send(GameEvents::FlyUserResourceAnim::Create(charge.IconItemId(), to, charge.PriceNum, landed, true,
                                                     effectSeconds, {}));
}

int BuyItemData::IconItemId() const { return ItemId >= 1 ? ItemId : ItemQueries::GetItemIdOfType(ItemType); }

bool BuyItemData::IsFestivalCurrency() const {
    auto item = VTableManager::GetItemByID(ItemId);
    return (item ? VUserDataUtils::GetSubType(item) : ItemType) == VItemType::FESTIVAL_CURRENCY;
}

// ---- paying ----

static bool isCovered(const BuyItemData& charge) {
    bool isEnough = false;
    auto answer = loose([&isEnough](bool given) { isEnough = given; });  // at once
    Send(charge.ItemId >= 1
             ? GameEvents::UserCheckCurrencyEnough::Create(charge.ItemId, charge.PriceNum, answer, true)
             : GameEvents::UserCheckCurrencyEnough::Create(charge.ItemType, charge.PriceNum, answer, true));
    return isEnough;
}

static bool spend(const BuyItemData& charge, const std::string& slot, int boughtId) {
    bool isSpent = false;
    auto answer = loose([&isSpent](bool given) { isSpent = given; });  // at once
    std::string result = charge.IsFestivalCurrency() ? std::to_string(boughtId) : "";
    Send(charge.ItemId >= 1
             ? GameEvents::UserCheckAndCostItem::Create(charge.ItemId, charge.PriceNum, answer, slot, result)
             : GameEvents::UserCheckAndCostItem::Create(charge.ItemType, charge.PriceNum, answer, slot, result));
    return isSpent;
}

bool BuyItemDatas(const List<BuyItemData>& buyItemDatas, const std::string& slot, int furnitureOrGroupId) {
    return !buyItemDatas.empty() && std::ranges::all_of(buyItemDatas, isCovered) &&
           std::ranges::all_of(buyItemDatas, [&](auto& charge) { return spend(charge, slot, furnitureOrGroupId); });
}
