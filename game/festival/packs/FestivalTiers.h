// A festival may sell its currency in packs of several tiers: who has paid more before is offered larger ones.
#pragma once
#include "game/tables/defs/VTableFestival.h"
#include "game/tables/defs/VTableFestivalRankPack.h"

// None when the festival has the same packs for everybody.
inline Row<VTableFestivalRankPack::Entry> TiersOf(Row<VTableFestival::Entry> festival) {
    return festival && festival->OpenRankPack > 0 ? VTableManager::GetFestivalRankPackByID(festival->OpenRankPack)
                                                  : nullptr;
}
