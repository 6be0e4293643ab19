#include "game/match3/engine/RocketRules.h"

#include "game/match3/engine/VTargetHelper.h"
#include "game/match3/game/VEraseGoal.h"
#include "game/runtime/GameUtils/Random.h"

namespace VMatch3::RocketRules {

static bool isCandidate(const VEraseCell& cell) {
    const VEraseElement *top = cell.GetTopElement(), *taker = cell.MsgTarget(MSG_ROCKET_ERASE),
                        *object = cell.Get(VElementLayer::OBJECT);
    if (!top || top->name == VElementName::SHELL1 || !taker || taker->name == VElementName::EMPTY) return false;
    int left = cell.GetNeedErasedTimes() - cell.preEraseCount - taker->GetCommonValue(VEraseElement::ERASE_COUNT) -
               cell.rocketTarget;
    const bool isOpenShell = left == 1 && taker->group == VElementGroup::SHELL;  // it leaves by itself
    if (left < 1 || isOpenShell) return false;
    bool isBig = object && (object->width > 1 || object->height > 1);
    return !isBig || object->coordinate == cell.coordinate;
}

Cells CandidateCells(const VEraseMap& map) {
    Cells cells;
    cells.reserve(static_cast<size_t>(map.width * map.height));
    for (VCoordinate co : map.currentSubArea().Rows())
        if (const VEraseCell* cell = map.GetCell(co); cell && isCandidate(*cell)) cells.push_back(co);
    return cells;
}

Cells PickByWeight(Candidates all, int count) {
    std::ranges::stable_sort(all, std::greater(), &Candidate::score);
    Cells picked;
    for (count = std::min(count, all.Count()); count > 0; --count) {
        List<int> weights;
        for (auto& c : all) {
            if (c.score != all[0].score) break;
            weights.push_back(c.weight);
        }
        picked.push_back(all.Take(static_cast<size_t>(GameUtils::RandomIndexByWeight(weights))).co);
    }
    return picked;
}

bool IsCarried(VMsgName msg) { return msg >= MSG_SQUARE_LINE_H && msg <= MSG_SQUARE_BOMB; }
Cells CarriedArea(const VEraseMap& map, VCoordinate center, VMsgName msg) {
    if (msg == MSG_SQUARE_BOMB) return VMapPickeUtil::Bomb(map, center);
    return msg == MSG_SQUARE_LINE_H ? VMapPickeUtil::SameLineH(map, center) : VMapPickeUtil::SameLineV(map, center);
}

int CountTargets(const VEraseMap& map, const VEraseGoal& goal, VCoordinate co, VMsgName msg, bool withObstacles) {
    const VEraseCell* cell = map.GetCell(co);
    if (!cell || !cell->MsgTarget(msg)) return 0;
    return static_cast<int>(std::ranges::count_if(goal.targets, [&](auto& t) {
        const VEraseElement* e = t.isFinished() ? nullptr : cell->Get(VTargetHelper::GetTargetLayer(t.target));
        return e && (VTargetHelper::GetTarget(e->name) == t.target ||
                     (withObstacles && VEraseDefine::IsObstacleElement(e->group)));
    }));
}

int GetTargetLevel(const VEraseCell& cell, VElementLayer targetLayer) {
    if (!cell.Get(targetLayer)) return -1;
    int level = -cell.preEraseCount;
    for (int l = 0; l <= static_cast<int>(targetLayer); ++l) {
        const VEraseElement* e = cell.Get(static_cast<VElementLayer>(l));
        if (e && e->group != VElementGroup::DIAMOND && e->group != VElementGroup::FRUIT) level += e->level();
    }
    return level > 0 ? level : -1;
}

bool TakesJam(const VEraseCell& cell) {
    const VEraseElement* taker = cell.hasJam ? nullptr : cell.MsgTarget(MSG_CREATE_JAM);
    return taker && taker->group == VElementGroup::EMPTY;
}

// ---- collectables ----
bool IsCollection(const VEraseElement* e) { return e && e->group == VElementGroup::COLLECTION; }
bool FeedsCollectionFromSide(const VEraseMap& map, const VEraseCell& cell) {
    VEraseTopType type;
    auto holdsCollection = [&](VCoordinate side) {
        return map.IsInArea(side) && IsCollection(map.GetElement(side, VElementLayer::OBJECT));
    };
    return !map.GetCell(map.GetTopCoordinate(cell.coordinate, type, false)) &&
           std::ranges::any_of(cell.topSides, holdsCollection);
}

bool HoldsCollectionAtExit(const VEraseMap& map, const VEraseCell& cell) {
    const VEraseElement* top = cell.GetTopElementExceptBubble(VElementLayer::BEAR);
    return IsCollection(cell.Get(VElementLayer::OBJECT)) && map.collectPoints.Contains(cell.coordinate) && top &&
           top->canErase;
}

// ---- decoration areas ----
static bool counts(const VEraseElement& e, VDecorationAreaTarget target) {
    return VTargetHelper::GetDecorateTargetOfHit(e.name) == target;
}

bool IsDecorationAreaTarget(const VEraseMap& map, const VEraseCell& cell, const List<VEraseElement*>& energyBombs,
                            const std::function<bool(bool found)>& collects) {
    const VEraseElement* object = cell.Get(VElementLayer::OBJECT);
    auto isIn = [&](const DecorationArea& area) {
        bool found = false;
        for (auto& target : area.targets) {
            if (target.IsFinished()) continue;
            if (target.name == VDecorationAreaTarget::ENERGYBOMB) {
                found |= object &&
                         std::ranges::any_of(energyBombs, [&](VEraseElement* b) { return b->color == object->color; });
            } else if (target.name == VDecorationAreaTarget::COLLECTION) {
                found = collects(found);
            } else {
                VElementLayer layer = VTargetHelper::GetDecorateTargetLayer(target.name);
                const VEraseElement* e = cell.Get(layer);
                if (!e || cell.Get(VElementLayer::WOOD)) continue;
                // Where one more hit is useless, the area's other targets don't count either.
                if (GetTargetLevel(cell, layer) < cell.rocketTarget || !cell.MsgTarget(MSG_SQUARE_ERASE)) break;
                found |= counts(*e, target.name);
            }
        }
        return found;
    };
    return std::ranges::any_of(map.decorationAreaList, isIn);
}
}  // namespace VMatch3::RocketRules
