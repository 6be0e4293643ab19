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
VItemType CurrencyOf(PriceKind kind);                        // INVALID when the kind alone does not tell
int CurrencyItemOf(Row<VTableFurnitureGroup::Entry> group);  // 0: none

// How many he can buy in whatever order he chooses: so the dearest are counted first. Who can pay for any can buy one.
int CountAffordable(List<int> prices, int balance);
