// The third generation of rocket targeting: m3_element ranks what a rocket can hit. It is made for one request.
#pragma once
#include "game/match3/engine/RocketRules.h"
#include "game/match3/engine/VEraseFlow.h"

namespace VMatch3 {
class VRocketTargetUtil3 {
public:
    VRocketTargetUtil3(const VEraseFlow& flow, bool hasJam);
    List<VCoordinate> GetRocketTarget(int cellNum, VMsgName msg) const;

    struct RocketTargetScore {
        int score;  // an order: lower is more urgent
        int weight;
        VLvTarget target;  // that the cell counts for
    };
    std::optional<RocketTargetScore> GetRocketScore(VCoordinate co) const;
    VCoordinate RocketCombineTarget(VMsgName msg) const;  // for a stripe or a bomb; `invalid` when none
    VLvTarget GetTargetForRocket(VElementName name) const;

    static bool IsNearlyOutMove(const VEraseRuntimeData& runtime);
    static bool HasCollectionOnTop(const VEraseMap& map, const VEraseCell& cell);

private:
    bool isOpen(VLvTarget target) const { return !goal_.IsTargetFinished(target); }
    int bubbles() const;
    RocketTargetScore scoreOfContent(const VEraseCell& cell, const VEraseElement& top) const;
    void adjustTarget(RocketTargetScore& score, const VEraseCell& cell, const VEraseElement& top) const;
    void adjustOther(RocketTargetScore& score, const VEraseElement& top) const;
    bool holdsTarget(const VEraseCell& cell) const;
    int centerValue(const VEraseCell& cell) const;
    int worth(VCoordinate co) const;

    const VEraseMap& map_;
    const VEraseRuntimeData& runtime_;
    const VEraseGoal& goal_;
    const bool hasJam_, isNearlyOut_;
    const bool bubbleMachineIsTarget_;  // the bubbles that are there don't suffice
    const List<VEraseElement*> energyBombList_;
};
}  // namespace VMatch3
