#include "game/room/Prices.h"

#include "game/account/VChannelInfo.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/tables/VGameTableTools.h"

using enum PriceKind;

static PriceKind numbered(const List<PriceKind>& kinds, int number) {
    return kinds.Has(number) ? kinds[number] : Unknown;
}

PriceKind PriceKindOf(Row<VTableFurnitureGroup::Entry> group) {
    static const List<PriceKind> kinds{Coin, Gem, Special, Ticket, Festival, PetCoin};
    return numbered(kinds, group->PriceType);
}

static PriceKind kindOfLook(int number) {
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
    return numbered(kinds, number);
}

int CurrencyItemOf(Row<VTableFurnitureGroup::Entry> group) {
    auto itemOf = &VGameTableTools::GetItemIdOfType;
    switch (PriceKindOf(group)) {
        case Coin: return itemOf(VItemType::COIN);
        case Gem: return itemOf(VItemType::GEM);
        case Ticket: return itemOf(VItemType::TICKET);
        case PetCoin: return itemOf(VItemType::PET_COIN);
        case Festival:
            return VTableManager::GetRoomByID(group->RoomId)->Type == "palace" ? itemOf(VItemType::PALACE_STAR)
                                                                               : group->PriceCur;
        default: return 0;
    }
}

LookOffer::LookOffer(VFurnitureGroupData& data, int look)
    : group(data.entry()),
      index(look - 1),
      furniture(data.getDecoratedFurnitureEntry(look)),
      kind(kindOfLook(group->GetShowPriceTypeByIndex(index))),
      price(group->GetShowPriceNumByIndex(index)),
      currencyItem(group->GetShowPriceCurByIndex(index)),
      source(group->GetShowPriceDescByIndex(index)),
      owned(data.hasOwnedSelectShowId(look)),
      video(group->GetShowVideoGetByIndex(index) >= 1 && VChannelInfo::HaveAds()),
      wheel(VTableManager::GetLuckyWheelByID(group->GetShowWheelGetByIndex(index))),
      countDownStart(data.GetCountDownTimeForId(look)) {
    if (GameUtils::IsConfigStringNull(source)) source.clear();
}
