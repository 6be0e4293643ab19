// What analytics adds about the player. NOT THERE YET: his record, and the features that know; tests set the values.
#pragma once
#include "game/platform/PlatformTypes.h"

struct VBiPlayer {
    int level = 0;
    int64_t coins = 0, gems = 0;
    int coinLimit = 0;                   // what all furniture still locked in the main rooms costs
    Set<std::string> unlimitedBoosters;  // for a while
    Set<std::string> unlimitedInThisLevel;
    int masterLevelsPassed = 0, eliteLevelsPassed = 0;
    int streakLevel = -1;              // -1 while no win streak runs
    std::optional<int> beginnerEvent;  // that runs
    ATTrackingManagerAuthorizationStatus tracking{};
    static VBiPlayer& Current() {
        static VBiPlayer player;
        return player;
    }
};
