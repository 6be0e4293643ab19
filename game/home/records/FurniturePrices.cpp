#include "game/home/records/FurniturePrices.h"

#include "game/tables/VGameTableTools.h"

static PriceKind numbered(const List<PriceKind>& kinds, int number) {
    return kinds.Has(number) ? kinds[number] : PriceKind::Unknown;
}

PriceKind PriceKindOf(Row<VTableFurnitureGroup::Entry> group) {
    using enum PriceKind;
    static const List<PriceKind> kinds{Coin, Gem, Special, Ticket, Festival, PetCoin};
    return numbered(kinds, group->PriceType);
}

PriceKind PriceKindOf(Row<VTableFurnitureGroup::Entry> group, int lookIndex) {
    using enum PriceKind;
    static const List<PriceKind> kinds{Coin,
                                       Gem,
                                       Story,
                                       Ticket,
                                       Festival,
                                       FurniturePack,
                                       TotalRecharge,
                                       PetCoin,
                                       LuckyDraw,
                                       ExtraLevel,
                                       FestivalCurrencyPack};
    return numbered(kinds, group->GetShowPriceTypeByIndex(lookIndex));
}

VItemType CurrencyOf(PriceKind kind) {
    switch (kind) {
        case PriceKind::Coin: return VItemType::COIN;
        case PriceKind::Gem: return VItemType::GEM;
        case PriceKind::Ticket: return VItemType::TICKET;
        case PriceKind::PetCoin: return VItemType::PET_COIN;
        default: return VItemType::INVALID;
    }
}

int CurrencyItemOf(Row<VTableFurnitureGroup::Entry> group) {
    const PriceKind kind = PriceKindOf(group);
    if (kind == PriceKind::Festival) {
        const bool inPalace = VTableManager::GetRoomByID(group->RoomId)->Type == VGameTableTools::ROOM_TYPE_PALACE;
        return inPalace ? VGameTableTools::GetItemIdOfType(VItemType::PALACE_STAR) : group->PriceCur;
    }
    const VItemType currency = CurrencyOf(kind);
    return currency == VItemType::INVALID ? 0 : VGameTableTools::GetItemIdOfType(currency);
}

int CountAffordable(List<int> prices, int balance) {
    if (prices.empty() || std::ranges::min(prices) > balance) return 0;
    std::ranges::sort(prices, std::greater());
    int count = 0;
    for (int price : prices) {
        if (price > balance) break;
        balance -= price;
        ++count;
    }
    return std::max(count, 1);
}
