#include "game/activities/streak/VM3ReduceSpecialWinBoosterContainer.h"

TYPE_NAME(VM3ReduceSpecialWinBoosterContainer, "VM3ReduceSpecialWinBoosterContainer");

void VM3ReduceSpecialWinBoosterContainer::ShowLevel(int level) {
    VM3ConstantWinBoosterContainer::ShowLevel(level);
    const auto rows = VConstantWinHelper::GetConstantWinEntries();
    const int given = rows.Has(level) ? VConstantWinHelper::GetConstantEntryItemCount(rows[level]) : 0;
    goDog->SetActive(given > 0);
    if (given > 0) goDog->SetParent(boosters[std::min(given, boosters.Count()) - 1]->object);
}
