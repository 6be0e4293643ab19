#include "game/tournament/VEliteTourData.h"

#include "engine/data/Codec.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VTableManager.h"
#include "game/tournament/VEliteLevelHelper.h"

int VEliteTourData::VEliteLevelData::GetLevelScore() const {
    auto config = VTableManager::GetGameConfigByID(1);
    return HardLevel >= 0 && HardLevel < config->LevelScoreHardLevelCount
               ? config->GetLevelScoreHardLevelByIndex(HardLevel)
               : -1;
}

VEliteTourData::VEliteTourData(Ref<VUserData> userData) : SaveRecord(std::move(userData)) {}

void VEliteTourData::NewOpen(const EventDataArgs& args) {
    VBaseTourData::NewOpen(args);
    Level = 0;
    CurrentLevelData = {};
    VEliteLevelHelper::ForgetRecentLevels();
}

void VEliteTourData::StartLevel(const VEliteLevelData& level) {
    CurrentLevelData = level;
    NotifyDataChange();
}

void VEliteTourData::FinishLevel() {
    ++Level;
    ++LevelPassed;
    NotifyDataChange();
}

void VEliteTourData::DebugSetLevel(int level) {
    Level = level;
    StartLevel({});
}
