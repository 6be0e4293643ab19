// The first generation of rocket targeting: the highest score wins. When that does not finish the level, but setting
// off a special does, it takes the latter.
#pragma once
#include "game/match3/engine/RocketScores.h"

namespace VMatch3 {
class VRocketTargetUtil : RocketScores {
public:
    VRocketTargetUtil(VEraseFlow& flow, bool hasJam) : RocketScores(flow, hasJam, true) {}
    List<VCoordinate> GetRocketTarget(int cellNum, VMsgName msg);                             // within a forecast
    List<VCoordinate> GetRocketTarget(int cellNum, const List<VElementGroup>& ignoreGroup) {  // without one
        return choose(cellNum, {}, ignoreGroup);
    }

private:
    using Cells = List<VCoordinate>;
    struct Pass {  // what may finish the level
        VMsgName msg;
        Cells specials;
    };
    Cells choose(int cellNum, const std::optional<Pass>& pass, const List<VElementGroup>& ignoreGroup);
    int GetRocketScore(VCoordinate co, bool checkPass);
    int GetRocketScoreForSpecialElement(VCoordinate co);
    VCoordinate combinationCenter(VMsgName msg) const;
    bool isGoalInReach();
    bool finishes(const Cells& targets, VMsgName msg);
};

// The second generation: equal scores are drawn by weight, and what serves several targets is less likely.
class VRocketTargetUtil2 : RocketScores {
public:
    VRocketTargetUtil2(VEraseFlow& flow, bool hasJam) : RocketScores(flow, hasJam, false) {}
    List<VCoordinate> GetRocketTarget(int cellNum, VMsgName msg) const;

private:
    std::optional<Score> GetRocketScore(VCoordinate co) const;
    int CheckSquareCombWeight(int weight, VMsgName msg, VCoordinate center) const;
};
}  // namespace VMatch3
