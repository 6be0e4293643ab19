#include "game/match3/engine/VRocketTargetUtil3.h"

#include "game/match3/engine/VTargetHelper.h"
#include "game/match3/model/VEraseRandom.h"

namespace VMatch3 {
using E = VEraseElement;
using N = VElementName;
using G = VElementGroup;
using L = VElementLayer;
using T = VLvTarget;
using U = VRocketTargetUtil3;
namespace R = RocketRules;

constexpr int useless = 999;  // the order of what serves nothing

U::VRocketTargetUtil3(const VEraseFlow& flow, bool hasJam)
    : map_(*flow.eraseMap),
      runtime_(*flow.runtime),
      goal_(runtime_.goal),
      hasJam_(hasJam),
      isNearlyOut_(IsNearlyOutMove(runtime_)),
      bubbleMachineIsTarget_(goal_.HasTarget(T::BUBBLE) && bubbles() < goal_.GetTargetRemainCount(T::BUBBLE)),
      energyBombList_(map_.hasDecorationArea() ? VMapPickeUtil::GetEnergyBombList(map_) : List<E*>()) {}

int U::bubbles() const { return map_.CountTargetInMapArea(map_.currentSubArea(), T::BUBBLE); }

bool U::IsNearlyOutMove(const VEraseRuntimeData& runtime) {
    constexpr float few = 0.3f;
    return runtime.mode() == VMapMode::TIME
               ? runtime.timeLeft / static_cast<float>(runtime.timeTotal) <= few
               : static_cast<float>(runtime.moveLeft) / static_cast<float>(runtime.moveTotal) <= few;
}
bool U::HasCollectionOnTop(const VEraseMap& map, const VEraseCell& cell) {
    auto holdsOne = [](const VEraseCell& feeder, bool) { return R::IsCollection(feeder.GetDropControlElement()); };
    return R::AnyFeeder(map, cell.coordinate, holdsOne) || R::FeedsCollectionFromSide(map, cell) ||
           R::HoldsCollectionAtExit(map, cell);
}

T U::GetTargetForRocket(N name) const {
    switch (name) {
        case N::SPREAD_SAND_JAR1:
        case N::SPREAD_SAND_JAR2: return T::SPREAD_SAND;
        case N::DISH: return T::PLANT;
        case N::RAINBOW_CAKE: return T::TOWEL;
        case N::BUBBLE_MACHINE: return bubbleMachineIsTarget_ ? T::BUBBLE : T::NULL_;
        case N::COLOR_BOX1:
        case N::COLOR_BOX2:
        case N::COLOR_BOX3: return T::COLOR_WOOD;
        default: break;
    }
    switch (T target = VTargetHelper::GetTarget(name)) {
        case T::CIRRUS:
        case T::JELLY:
        case T::HANOI:
        case T::STONE:
        case T::MATCH_BOMB:
        case T::ROPE_HEAD:
        case T::MOUSE: return T::NULL_;
        default: return VTargetHelper::IsBoosterTarget(target) ? T::NULL_ : target;
    }
}

// ---- one cell ----
std::optional<U::RocketTargetScore> U::GetRocketScore(VCoordinate co) const {
    const VEraseCell* cell = map_.GetAutoSelectWeight(co.x, co.y) > 0 ? map_.GetCell(co) : nullptr;
    const E* top = cell ? cell->GetTopElement() : nullptr;
    if (!top || top->GetCommonValue(E::ROCKET_ERASED)) return std::nullopt;

    RocketTargetScore s{top->rocketOrder ? top->rocketOrder : useless, top->rocketWeight,
                        GetTargetForRocket(top->name)};
    if (!goal_.HasTarget(s.target)) {
        const E* below = top->pass_same_level_msg ? cell->MsgTarget(MSG_OTHER_LEVEL_NOTIFY) : nullptr;
        if (below) {
            s.target = GetTargetForRocket(below->name);
            if (goal_.HasTarget(s.target)) s.score = below->rocketOrder, s.weight = below->rocketWeight;
        }
        if (hasJam_ && goal_.HasTarget(T::JAM) && R::TakesJam(*cell)) {
            const VElementKind& jam = VElementKind::Of(N::JAM);
            s = {jam.rocketOrder, jam.rocketWeight, T::JAM};
        }
    }

    bool isNormal = VEraseDefine::IsNormalElement(top->name);
    if (isOpen(s.target)) {
        if (VEraseDefine::IsSpecialElement(top->name)) ++s.score;
        if (top->group == G::BUBBLE_MACHINE && goal_.HasTarget(T::BUBBLE) && !bubbleMachineIsTarget_) s.score = useless;
        if (top->name == N::BUBBLE && VEraseDefine::IsSpecialElement(cell->GetOrEmpty(L::OBJECT)->group)) ++s.score;
    } else if (isNormal) {
        s.score = useless, s.weight = 1;
    } else {
        if (isNearlyOut_) ++s.score;
        if (VEraseDefine::IsUnRemovableObjectElement(top->group)) s.score = useless;
    }

    if (goal_.HasTarget(T::COLLECTION) && s.score >= 3 && HasCollectionOnTop(map_, *cell))
        s = {2, s.weight + 4, T::COLLECTION};
    auto collects = [&](bool) { return HasCollectionOnTop(map_, *cell); };
    if (map_.hasDecorationArea() && R::IsDecorationAreaTarget(map_, *cell, energyBombList_, collects))
        s.score = std::min(s.score, 2), s.weight += 2;
    return s;
}

// ---- the choice ----
List<VCoordinate> U::GetRocketTarget(int cellNum, VMsgName msg) const {
    List<VCoordinate> targets;
    if (R::IsCarried(msg))
        if (VCoordinate center = RocketCombineTarget(msg); center != VCoordinate::invalid) targets.push_back(center);
    R::Candidates all;
    if (cellNum > targets.Count())
        for (VCoordinate co : R::CandidateCells(map_))
            if (auto s = GetRocketScore(co); s && s->score >= 1) all.push_back({co, -s->score, s->weight});
    for (VCoordinate co : R::PickByWeight(std::move(all), cellNum - targets.Count())) targets.push_back(co);
    return targets;
}

// How good a centre the cell would be by itself.
int U::centerValue(const VEraseCell& cell) const {
    const E* taker = cell.MsgTarget(MSG_ROCKET_ERASE);
    if (!taker || taker->name == N::EMPTY) return 0;
    for (auto& t : goal_.targets) {
        const E* e = t.isFinished() || t.target == T::JAM ? nullptr : cell.Get(VTargetHelper::GetTargetLayer(t.target));
        if (e && GetTargetForRocket(e->name) == t.target) return VEraseDefine::IsSpecialElement(taker->name) ? 49 : 50;
    }
    if (hasJam_ && goal_.HasTarget(T::JAM) && R::TakesJam(cell)) return 50;
    if (VEraseDefine::IsObstacleElement(taker->group)) return 9;
    switch (taker->group) {
        case G::NORMAL: return 8;
        case G::LINE_H:
        case G::LINE_V: return 7;
        case G::BOMB: return 6;
        case G::SQUARE_ERASE: return 5;
        case G::COLOR_ERASE: return 4;
        default: return 0;
    }
}
int U::worth(VCoordinate co) const {
    auto s = GetRocketScore(co);
    if (!s || s->score < 1 || (s->score == 3 && VEraseDefine::IsNormalElement(map_.GetTopElement(co)->name))) return 0;
    return isNearlyOut_ && !goal_.HasTarget(s->target) ? 1 : useless + 1 - s->score;
}

VCoordinate U::RocketCombineTarget(VMsgName msg) const {
    int best = 1;
    List<VCoordinate> centers;
    VMapUtil<int> worths(map_.width, map_.height, 0);
    for (VCoordinate co : map_.currentSubArea().Rows()) {
        const VEraseCell* cell = map_.GetCell(co);
        if (!cell) continue;
        worths.Set(co, worth(co));
        int value = centerValue(*cell);
        if (value > best) best = value, centers.clear();
        if (value == best) centers.push_back(co);
    }

    auto sum = [&](VCoordinate center) {
        int total = 0;
        Set<const E*> counted;  // what covers several cells counts once
        for (VCoordinate co : R::CarriedArea(map_, center, msg)) {
            const E* object = map_.GetElement(co, L::OBJECT);
            bool isBig = object && (object->width > 1 || object->height > 1);
            if (!isBig || counted.Add(object)) total += worths.Get(co);
        }
        return total;
    };
    int most = 0;
    List<VCoordinate> equals;
    for (VCoordinate center : centers) {
        int total = sum(center);
        if (total > most) most = total, equals.clear();
        if (total == most) equals.push_back(center);
    }
    return equals.empty() ? VCoordinate::invalid : VEraseRandom::RandomElement(equals);
}
}  // namespace VMatch3
