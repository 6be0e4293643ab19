#include "game/level/hud/ShownLevel.h"

#include "game/level/PlayRules.h"
#include "game/tables/VTableManager.h"
#include "game/tournament/VEliteTournamentHelper.h"

namespace VMatch3 {
const VEraseMapExtraData& ShownLevel::Settings() const {
    static const VEraseMapExtraData none;
    return play->extraMapData ? *play->extraMapData : none;
}

bool ShownLevel::HasMainLayout() const {
    return play->gameMode == VGameMode::EXTRALEVEL || play->gameMode == VGameMode::ELITE || IsEnergyOpen();
}

int ShownLevel::GetHardLevel() const {
    if (isEditor) return NORMAL_GRADE;
    if (play->gameMode == VGameMode::ELITE) return VEliteTournamentHelper::EventData()->CurrentLevelData.HardLevel;
    auto level = VTableManager::GetM3LevelByID(play->levelId);
    return level && play->gameMode == VGameMode::NORMAL ? level->HardLevel : NORMAL_GRADE;
}
}  // namespace VMatch3
