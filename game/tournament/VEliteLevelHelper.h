// The lines of elite levels. NOT THERE YET: they are those of the main levels.
#pragma once
#include "game/tournament/VEliteTourData.h"

class VEliteLevelHelper {
public:
    static VEliteTourData::VEliteLevelData GetLevelFile(int level, int /*eliteLineId*/) {
        return {.LevelFile = Format("level_{0}", level), .LevelId = level};
    }
};
