// The elite tournament: how far the player is in its levels.
#pragma once
#include "game/tournament/VBaseTourData.h"

class VEliteTourData : public SaveRecord<VEliteTourData, VBaseTourData> {
public:
    struct VEliteLevelData : SaveRecord<VEliteLevelData> {
        SAVED_AS("_levelId", int, LevelId) = -1;  // from 1; -1: none was chosen
        SAVED_AS("_isLoopLevel", bool, IsLoopLevel) = false;
        SAVED_AS("_levelFile", std::string, LevelFile);
        SAVED_AS("_hardLevel", int, HardLevel) = 0;
        SAVED_AS("_rewardBasicCoin", int, RewardBasicCoin) = 0;  // elite levels pay gems only
        SAVED_AS("_rewardBasicGem", int, RewardBasicGem) = 0;
        int GetLevelScore() const;  // -1: the table has none
    };
    explicit VEliteTourData(Ref<VUserData> userData = nullptr);

    void NewOpen(const EventDataArgs& args) override;
    void StartLevel(const VEliteLevelData& level);
    void FinishLevel();
    void DebugSetLevel(int level);

    SAVED_AS("_level", int, Level) = 0;                         // won in this period
    SAVED_AS("_levelData", VEliteLevelData, CurrentLevelData);  // stays until it is won
    SAVED_AS("_levelPassed", int, LevelPassed) = 0;             // won ever
};
