// The state of one play of a level.
#pragma once
#include "game/match3/game/VEraseGoal.h"
#include "game/match3/game/VEraseMapExtraData.h"

namespace VMatch3 {
// NOT THERE YET: pages, scores and counters.
struct VEraseStatistics {
    void EraseElement(VElementName, bool /*inBonus*/) {}
    void SpecialSwap(VElementGroup, VElementGroup) {}
};
class VEraseRuntimeData {
public:
    VEraseGoal goal;
    VEraseStatistics EraseStatisticsData;
    Shared<VEraseMapExtraData> extraMapData;  // may be missing
    int moveLeft = 0;
    float timeLeft = 0;
    int bakeCakeForkCount = 0;
    int bonusTimeSpecial = 0;                         // specials made in the bonus mode
    VMapMode mode() const { return VMapMode::MOVE; }  // of the page
    bool isEnergyOpen() const { return true; }        // the player's level is high enough for the energy item

    void End() {}
    void DoMove() { moveLeft = std::max(moveLeft - 1, 0); }
    void DecreaseTime(float seconds) { timeLeft -= seconds; }
    bool IsLimitReached() const { return moveLeft < 1; }
    void RecordLevelSuccess() {}
    void DoBonusOnce() {}

    void IncreaseLevelScore(int) {}
    void IncreaseScore(int) {}  // of the energy
    void IncreaseBonus(VElementName) {}
    void IncreaseSpecial(const List<VElementName>&, bool /*inBonus*/) {}
    void ColorEraseGenSpecial(const Dict<VElementName, int>&, bool /*inBonus*/) {}
    void IncreaseFiveSecondCreatePronCount(int) {}  // they count for five seconds of game time
    void SpecialSwap() {}
    void TrackingActivate(const Dict<std::string, int>&) {}
    void IncreateJuice(VElementName) {}
    bool IncreateTourmentErase(VElementName) { return false; }
    bool IncreateTourmentGen(VElementName) { return false; }
    List<VCoordinate> GetAndFinishIntroCell(const std::string&) { return {}; }
    void increaseFestivalCurrency() {}
    void increaseBakeCakeFork() { ++bakeCakeForkCount; }
};
}  // namespace VMatch3
