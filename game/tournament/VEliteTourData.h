// The elite tournament. NOT THERE YET: it only keeps what the save holds, and answers what others ask.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VEliteTourData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    struct VEliteLevelData {
        std::string LevelFile;
        int LevelId = 0, HardLevel = 0, RewardBasicGem = 0;
        int GetLevelScore() const {
            return VTableManager::GetGameConfigByID(1)->GetLevelScoreHardLevelByIndex(HardLevel);
        }
    };
    std::optional<VEliteLevelData> CurrentLevelData;
    int Level = 0;  // those that are won
    void StartLevel(VEliteLevelData level) { CurrentLevelData = std::move(level); }
    void FinishLevel() { ++Level; }
};
