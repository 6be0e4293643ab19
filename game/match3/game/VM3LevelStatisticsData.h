// How the player fared on the level that is next. NOT THERE YET: nobody has played it, and nothing is kept.
#pragma once
#include "engine/core/List.h"
#include "game/match3/game/PlayTypes.h"

namespace VMatch3 {
struct VM3LevelPlayInfo {
    List<int> lastFewDayFailedCount, lastFewDayEnergyRunOut;  // by day, the latest last
    int consumeScore = 0;                                     // what was spent to pass it
    int GetFailedCount() const {
        int sum = 0;
        for (int failures : lastFewDayFailedCount) sum += failures;
        return sum;
    }
};
class VM3LevelStatisticsData {
public:
    static VM3LevelStatisticsData& Current() {
        static VM3LevelStatisticsData ofPlayer;
        return ofPlayer;
    }
    std::optional<VM3LevelPlayInfo> mainLevel;
    const VM3LevelPlayInfo* GetLevelPlayInfo(VGameMode mode) const {  // none for modes other than NORMAL
        return mode == VGameMode::NORMAL && mainLevel ? &*mainLevel : nullptr;
    }
    void LevelFailed(VGameMode, int /*levelId*/) {}
};
}  // namespace VMatch3
