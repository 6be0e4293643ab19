// Which level file is played as the n-th elite level: first a fixed line, then ordinary levels of a wanted difficulty.
#pragma once
#include "game/tables/defs/VTableEliteLine.h"
#include "game/tournament/VEliteTourData.h"

class VEliteLevelHelper {
public:
    using Level = VEliteTourData::VEliteLevelData;

    // Chooses one for the player unless he has it already. False: there is none now.
    static bool PrepareLevel(int level);

    static std::optional<Level> GetLevelFile(int level, int eliteLineId);  // its file counts as played from then on
    static std::string DumLoopLevels(int count);                           // for testers
    static void ForgetRecentLevels();  // this phone keeps the last ones, so that they don't come again

private:
    static std::optional<Level> GetLoopLevel(int level, const VTableEliteLine::Entry& line);
};
