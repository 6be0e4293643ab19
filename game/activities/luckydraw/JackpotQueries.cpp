// What the tables' queries need to know of the lucky draw that runs.
#include "game/activities/luckydraw/VLuckyDrawHelper.h"
#include "game/tables/VGameTableTools.h"

Rows<VTableLuckyDrawJackpot> PalaceQueries::GetJackpotByJackpotId(int jackpotId) {
    auto draw = VLuckyDrawHelper::LuckyDrawCfg();
    if (!draw) return {};
    auto type = Format("{0}_{1}", draw->DrawJackpotRule, jackpotId);
    return Where(VTableManager::GetLuckyDrawJackpot().entries, [&](auto prize) { return prize->JackpotType == type; });
}

Rows<VTableLuckyDrawJackpot> PalaceQueries::GetSortedJackpotByJackpotId(int jackpotId) {
    return SortedBy(&VTableLuckyDrawJackpot::Entry::RewardOrder, GetJackpotByJackpotId(jackpotId));
}
