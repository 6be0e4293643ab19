// The state of one play of a level.
#pragma once
#include "game/match3/game/VEraseGoal.h"
#include "game/match3/game/VEraseMapExtraData.h"

namespace VMatch3 {
// NOT THERE YET: pages, moves, time, scores and counters.
class VEraseRuntimeData {
public:
    VEraseGoal goal;
    Shared<VEraseMapExtraData> extraMapData;  // may be missing
    int bakeCakeForkCount = 0;
    void DoMove() {}
};
}  // namespace VMatch3
