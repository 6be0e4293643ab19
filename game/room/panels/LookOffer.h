// A look of a group, as it is offered to the player now.
#pragma once
#include "game/home/records/FurniturePrices.h"
#include "game/runtime/Clocks.h"

class VFurnitureGroupData;

struct LookOffer {
    LookOffer(VFurnitureGroupData& data, int look);

    bool IsFree() const { return price == 0 && (kind == PriceKind::Coin || kind == PriceKind::Gem); }
    bool CountsAsOwned() const { return owned || IsFree(); }
    bool IsPaidInCurrency() const { return kind <= PriceKind::PetCoin; }  // the currencies come first in PriceKind
    bool IsLimited() const { return wheel || kind == PriceKind::FurniturePack || kind == PriceKind::LuckyDraw; }
    bool IsLockedByStory() const { return kind == PriceKind::Story && !owned; }
    bool CountsDown() const { return countDownStart > 0; }
    bool AsksPrice() const { return IsPaidInCurrency() && !CountsAsOwned() && !video && !IsLimited(); }

    Row<VTableFurnitureGroup::Entry> group;
    int index;                              // of the look, in the lists of its group
    Row<VTableFurniture::Entry> furniture;  // none: the group does not offer it
    PriceKind kind;
    int price, currencyItem;
    std::string source;  // the id of a text that says where it comes from; may be empty
    bool owned;
    bool video;  // it can be had for a video
    bool wheel;  // it is won on a lucky wheel
    StableTime countDownStart;
};
