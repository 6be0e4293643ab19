// What analytics adds about the player.
#pragma once
#include "engine/core/Dict.h"

struct VBiPlayer {
    int level = 0, coinLimit = 0;
    int64_t coins = 0, gems = 0;

    Set<std::string> unlimitedBoosters;  // for a while
    Set<std::string> unlimitedInThisLevel;
    int masterLevelsPassed = 0, eliteLevelsPassed = 0;
    int streakLevel = -1;              // -1 while no win streak runs
    std::optional<int> beginnerEvent;  // the one that runs

    static VBiPlayer Current();  // of the one who plays; before there is one, nothing is known
};
