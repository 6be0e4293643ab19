// What groups and looks cost. The tables number the kinds of the two differently.
#pragma once

enum class PriceKind {
    Coin,
    Gem,
    Ticket,
    Festival,  // an item that the row names
    PetCoin,
    Special,  // only groups
    Story,    // only looks, as all that follow
    FurniturePack,
    TotalRecharge,
    LuckyDraw,
    ExtraLevel,
    FestivalCurrencyPack,
    Unknown
};

PriceKind PriceKindOf(Row<VTableFurnitureGroup::Entry> group);
PriceKind PriceKindOf(Row<VTableFurnitureGroup::Entry> group, int lookIndex);
// Looks that only the pet's room has: they come from extra levels and from packs.
inline bool IsForPets(PriceKind look) {
    return look == PriceKind::ExtraLevel || look == PriceKind::FestivalCurrencyPack;
}
VItemType CurrencyOf(PriceKind kind);                        // INVALID: none, or the row names the item
int CurrencyItemOf(Row<VTableFurnitureGroup::Entry> group);  // 0: none

// At least so many he can buy, whichever he takes: counts from the dearest down to the first that is too dear for the
// rest of his balance. Who can pay for any can buy one.
int CountAffordable(List<int> prices, int balance);
