#include "game/activities/streak/StreakAtStake.h"

#include "game/level/dialogs/DialogParts.h"
#include "game/playerdata/VUserData.h"

TYPE_NAME(StreakAtStake, "StreakAtStake");

void StreakAtStake::Start() {
    const auto rows = VConstantWinHelper::GetConstantWinEntries();
    const int level = VConstantWinHelper::GetConstantWinLevel();
    step->object->SetActive(rows.Has(level));
    if (rows.Has(level)) step->Show(rows[level], level, level);
    auto played = VTableManager::GetM3LevelByID(VUserData::Current()->GetLevel());
    LevelDialogs::ShowFrame(played ? played->HardLevel : LevelDialogs::NORMAL_GRADE, normalLevelGo, hardLevelGo,
                            superHardLevelGo);
}
