// What all generations of rocket targeting ask of the board.
#pragma once
#include "game/match3/engine/VMapPickeUtil.h"

namespace VMatch3 {
class VEraseGoal;

namespace RocketRules {
using Cells = List<VCoordinate>;

struct Candidate {
    VCoordinate co;
    int score, weight = 1;
};
using Candidates = List<Candidate>;

Cells CandidateCells(const VEraseMap& map);  // where a rocket can still do something, row by row
// The best ones. Among equals the weights decide.
Cells PickByWeight(Candidates all, int count);

bool IsCarried(VMsgName msg);                                               // a stripe or a bomb that a rocket brings
Cells CarriedArea(const VEraseMap& map, VCoordinate center, VMsgName msg);  // what such a special hits

// The unfinished targets that have something in a cell which takes the carried message; obstacles may count for all.
int CountTargets(const VEraseMap& map, const VEraseGoal& goal, VCoordinate co, VMsgName msg, bool withObstacles);

// The hits that it takes to clear a cell down to this layer, with it; -1 when none are left.
int GetTargetLevel(const VEraseCell& cell, VElementLayer targetLayer);
bool TakesJam(const VEraseCell& cell);

// Calls f(cell, whether it lies beyond a worm hole) for the cells that feed this one, until it answers true.
template <class F> bool AnyFeeder(const VEraseMap& map, VCoordinate co, F f) {
    bool throughHole = false;
    for (int steps = map.width * map.height; steps > 0 && map.IsInBox(co) && !map.IsGenPosition(co); --steps) {
        VEraseTopType type;
        if (VCoordinate entrance; map.GetHoleHead(co, entrance)) {
            co = entrance;
            throughHole = true;
        } else
            co = map.GetTopCoordinate(co, type, false);
        const VEraseCell* cell = map.GetCell(co);
        if (cell ? !cell->canDrop : !map.IsAirCell(co)) return false;
        if (cell && f(*cell, throughHole)) return true;
    }
    return false;
}
bool IsCollection(const VEraseElement* e);
bool FeedsCollectionFromSide(const VEraseMap& map, const VEraseCell& cell);
bool HoldsCollectionAtExit(const VEraseMap& map, const VEraseCell& cell);  // it leaves once it lies open

// Whether a hit serves an unfinished target of a decoration area. `collects` is asked for collectables, with what was
// found so far.
bool IsDecorationAreaTarget(const VEraseMap& map, const VEraseCell& cell, const List<VEraseElement*>& energyBombs,
                            const std::function<bool(bool found)>& collects);
}  // namespace RocketRules
}  // namespace VMatch3
