#include "game/match3/engine/VRocketTargetUtil3.h"

#include "game/match3/engine/VTargetHelper.h"
#include "game/match3/model/VEraseRandom.h"

namespace VMatch3 {

constexpr int useless = 999;  // the order of what serves nothing

VRocketTargetUtil3::VRocketTargetUtil3(const VEraseFlow& flow, bool hasJam)
    : map_(*flow.eraseMap),
      runtime_(*flow.runtime),
      goal_(runtime_.goal),
      hasJam_(hasJam),
      isNearlyOut_(IsNearlyOutMove(runtime_)),
      bubbleMachineIsTarget_(goal_.HasTarget(VLvTarget::BUBBLE) &&
                             bubbles() < goal_.GetTargetRemainCount(VLvTarget::BUBBLE)),
      energyBombList_(map_.hasDecorationArea() ? VMapPickeUtil::GetEnergyBombList(map_) : List<VEraseElement*>()) {}

int VRocketTargetUtil3::bubbles() const { return map_.CountTargetInMapArea(map_.currentSubArea(), VLvTarget::BUBBLE); }

bool VRocketTargetUtil3::IsNearlyOutMove(const VEraseRuntimeData& runtime) {
    constexpr float few = 0.3f;
    return runtime.mode() == VMapMode::TIME
               ? runtime.timeLeft / static_cast<float>(runtime.timeTotal) <= few
               : static_cast<float>(runtime.moveLeft) / static_cast<float>(runtime.moveTotal) <= few;
}
bool VRocketTargetUtil3::HasCollectionOnTop(const VEraseMap& map, const VEraseCell& cell) {
    auto holdsOne = [](const VEraseCell& feeder, bool) {
        return RocketRules::IsCollection(feeder.GetDropControlElement());
    };
    return RocketRules::AnyFeeder(map, cell.coordinate, holdsOne) || RocketRules::FeedsCollectionFromSide(map, cell) ||
           RocketRules::HoldsCollectionAtExit(map, cell);
}

VLvTarget VRocketTargetUtil3::GetTargetForRocket(VElementName name) const {
    switch (name) {
        case VElementName::SPREAD_SAND_JAR1:
        case VElementName::SPREAD_SAND_JAR2: return VLvTarget::SPREAD_SAND;
        case VElementName::DISH: return VLvTarget::PLANT;
        case VElementName::RAINBOW_CAKE: return VLvTarget::TOWEL;
        case VElementName::BUBBLE_MACHINE: return bubbleMachineIsTarget_ ? VLvTarget::BUBBLE : VLvTarget::NULL_;
        case VElementName::COLOR_BOX1:
        case VElementName::COLOR_BOX2:
        case VElementName::COLOR_BOX3: return VLvTarget::COLOR_WOOD;
        default: break;
    }
    switch (VLvTarget target = VTargetHelper::GetTarget(name)) {
        case VLvTarget::CIRRUS:
        case VLvTarget::JELLY:
        case VLvTarget::HANOI:
        case VLvTarget::STONE:
        case VLvTarget::MATCH_BOMB:
        case VLvTarget::ROPE_HEAD:
        case VLvTarget::MOUSE: return VLvTarget::NULL_;
        default: return VTargetHelper::IsBoosterTarget(target) ? VLvTarget::NULL_ : target;
    }
}

// ---- one cell ----
std::optional<VRocketTargetUtil3::RocketTargetScore> VRocketTargetUtil3::GetRocketScore(VCoordinate co) const {
    const VEraseCell* cell = map_.GetAutoSelectWeight(co.x, co.y) > 0 ? map_.GetCell(co) : nullptr;
    const VEraseElement* top = cell ? cell->GetTopElement() : nullptr;
    if (!top || top->GetCommonValue(VEraseElement::ROCKET_ERASED)) return std::nullopt;

    RocketTargetScore s{top->rocketOrder ? top->rocketOrder : useless, top->rocketWeight,
                        GetTargetForRocket(top->name)};
    if (!goal_.HasTarget(s.target)) {
        const VEraseElement* below = top->pass_same_level_msg ? cell->MsgTarget(MSG_OTHER_LEVEL_NOTIFY) : nullptr;
        if (below) {
            s.target = GetTargetForRocket(below->name);
            if (goal_.HasTarget(s.target)) {
                s.score = below->rocketOrder;
                s.weight = below->rocketWeight;
            }
        }
        if (hasJam_ && goal_.HasTarget(VLvTarget::JAM) && RocketRules::TakesJam(*cell)) {
            const VElementKind& jam = VElementKind::Of(VElementName::JAM);
            s = {jam.rocketOrder, jam.rocketWeight, VLvTarget::JAM};
        }
    }

    bool isNormal = VEraseDefine::IsNormalElement(top->name);
    if (isOpen(s.target)) {
        if (VEraseDefine::IsSpecialElement(top->name)) ++s.score;
        if (top->group == VElementGroup::BUBBLE_MACHINE && goal_.HasTarget(VLvTarget::BUBBLE) &&
            !bubbleMachineIsTarget_)
            s.score = useless;
        if (top->name == VElementName::BUBBLE &&
            VEraseDefine::IsSpecialElement(cell->GetOrEmpty(VElementLayer::OBJECT)->group))
            ++s.score;
    } else if (isNormal) {
        s.score = useless;
        s.weight = 1;
    } else {
        if (isNearlyOut_) ++s.score;
        if (VEraseDefine::IsUnRemovableObjectElement(top->group)) s.score = useless;
    }

    if (goal_.HasTarget(VLvTarget::COLLECTION) && s.score >= 3 && HasCollectionOnTop(map_, *cell))
        s = {2, s.weight + 4, VLvTarget::COLLECTION};
    auto collects = [&](bool) { return HasCollectionOnTop(map_, *cell); };
    if (map_.hasDecorationArea() && RocketRules::IsDecorationAreaTarget(map_, *cell, energyBombList_, collects)) {
        s.score = std::min(s.score, 2);
        s.weight += 2;
    }
    return s;
}

// ---- the choice ----
List<VCoordinate> VRocketTargetUtil3::GetRocketTarget(int cellNum, VMsgName msg) const {
    List<VCoordinate> targets;
    if (RocketRules::IsCarried(msg))
        if (VCoordinate center = RocketCombineTarget(msg); center != VCoordinate::invalid) targets.push_back(center);
    RocketRules::Candidates all;
    if (cellNum > targets.Count())
        for (VCoordinate co : RocketRules::CandidateCells(map_))
            if (auto s = GetRocketScore(co); s && s->score >= 1) all.push_back({co, -s->score, s->weight});
    for (VCoordinate co : RocketRules::PickByWeight(std::move(all), cellNum - targets.Count())) targets.push_back(co);
    return targets;
}

// How good a centre the cell would be by itself.
int VRocketTargetUtil3::centerValue(const VEraseCell& cell) const {
    const VEraseElement* taker = cell.MsgTarget(MSG_ROCKET_ERASE);
    if (!taker || taker->name == VElementName::EMPTY) return 0;
    for (auto& t : goal_.targets) {
        const VEraseElement* e =
            t.isFinished() || t.target == VLvTarget::JAM ? nullptr : cell.Get(VTargetHelper::GetTargetLayer(t.target));
        if (e && GetTargetForRocket(e->name) == t.target) return VEraseDefine::IsSpecialElement(taker->name) ? 49 : 50;
    }
    if (hasJam_ && goal_.HasTarget(VLvTarget::JAM) && RocketRules::TakesJam(cell)) return 50;
    if (VEraseDefine::IsObstacleElement(taker->group)) return 9;
    switch (taker->group) {
        case VElementGroup::NORMAL: return 8;
        case VElementGroup::LINE_H:
        case VElementGroup::LINE_V: return 7;
        case VElementGroup::BOMB: return 6;
        case VElementGroup::SQUARE_ERASE: return 5;
        case VElementGroup::COLOR_ERASE: return 4;
        default: return 0;
    }
}
int VRocketTargetUtil3::worth(VCoordinate co) const {
    auto s = GetRocketScore(co);
    if (!s || s->score < 1 || (s->score == 3 && VEraseDefine::IsNormalElement(map_.GetTopElement(co)->name))) return 0;
    return isNearlyOut_ && !goal_.HasTarget(s->target) ? 1 : useless + 1 - s->score;
}

VCoordinate VRocketTargetUtil3::RocketCombineTarget(VMsgName msg) const {
    int best = 1;
    List<VCoordinate> centers;
    VMapUtil<int> worths(map_.width, map_.height, 0);
    for (VCoordinate co : map_.currentSubArea().Rows()) {
        const VEraseCell* cell = map_.GetCell(co);
        if (!cell) continue;
        worths.Set(co, worth(co));
        int value = centerValue(*cell);
        if (value > best) {
            best = value;
            centers.clear();
        }
        if (value == best) centers.push_back(co);
    }

    auto sum = [&](VCoordinate center) {
        int total = 0;
        Set<const VEraseElement*> counted;  // what covers several cells counts once
        for (VCoordinate co : RocketRules::CarriedArea(map_, center, msg)) {
            const VEraseElement* object = map_.GetElement(co, VElementLayer::OBJECT);
            bool isBig = object && (object->width > 1 || object->height > 1);
            if (!isBig || counted.Add(object)) total += worths.Get(co);
        }
        return total;
    };
    int most = 0;
    List<VCoordinate> equals;
    for (VCoordinate center : centers) {
        int total = sum(center);
        if (total > most) {
            most = total;
            equals.clear();
        }
        if (total == most) equals.push_back(center);
    }
    return equals.empty() ? VCoordinate::invalid : VEraseRandom::RandomElement(equals);
}
}  // namespace VMatch3
