#include "game/home/logic/BuyItemData.h"

#include "game/festival/VFestivalHelper.h"
#include "game/home/records/FurniturePrices.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/tables/queries/ItemQueries.h"

static List<BuyItemData> festivalCharges(VFestivalHelper::Price price, int currencyItemId) {
    auto [currency, gems] = price;
    List<BuyItemData> charges;
    if (currency >= 1) charges.emplace_back(currency, currencyItemId);
    if (gems >= 1) charges.emplace_back(gems, VItemType::GEM);
    return charges;
}

List<BuyItemData> BuyItemData::OfGroup(Row<VTableFurnitureGroup::Entry> group) {
    const int price = group->PriceNum;
    switch (GroupPriceOf(group)) {
        case GroupPrice::Coins: return {{price, VItemType::COIN}};
        case GroupPrice::Gems: return {{price, VItemType::GEM}};
        case GroupPrice::Tickets: return {{price, VItemType::TICKET}};
        case GroupPrice::PetCoins: return {{price, VItemType::PET_COIN}};
        case GroupPrice::FestivalCurrency:
            return festivalCharges(VFestivalHelper::ConvertFestivalCurrency(group), group->PriceCur);
        default: Log::Error("Furniture group has wrong price type!"); return {};
    }
}

List<BuyItemData> BuyItemData::OfLook(Row<VTableFurnitureGroup::Entry> group, int index) {
    const int price = group->GetShowPriceNumByIndex(index);
    switch (LookPriceOf(group, index)) {
        case LookPrice::Gems: return {{price, VItemType::GEM}};
        case LookPrice::Tickets: return {{price, VItemType::TICKET}};
        case LookPrice::PetCoins: return {{price, VItemType::PET_COIN}};
        case LookPrice::FestivalCurrency: {
            auto charges = festivalCharges(VFestivalHelper::ConvertFestivalCurrency(group, index), group->PriceCur);
            if (charges.empty()) charges.emplace_back(price, group->PriceCur);
            return charges;
        }
        default: return {};
    }
}

int BuyItemData::IconItemId() const { return ItemId >= 1 ? ItemId : ItemQueries::GetItemIdOfType(ItemType); }

bool BuyItemData::IsFestivalCurrency() const {
    auto item = VTableManager::GetItemByID(ItemId);
    return (item ? VUserDataUtils::GetSubType(item) : ItemType) == VItemType::FESTIVAL_CURRENCY;
}
