#include "game/match3/engine/VRocketTargetUtil3.h"

#include "game/match3/engine/VTargetHelper.h"
#include "game/match3/model/VEraseRandom.h"

namespace VMatch3 {

constexpr int useless = 999;  // the order of what serves nothing

VRocketTargetUtil3::VRocketTargetUtil3(const VEraseFlow& flow, bool hasJam)
    : map_(flow.eraseMap()),
      runtime_(flow.runtime()),
      goal_(runtime_.goal),
      hasJam_(hasJam),
      isNearlyOut_(IsNearlyOutMove(runtime_)),
      bubbleMachineIsTarget_(goal_.HasTarget(VLvTarget::BUBBLE) &&
                             bubbles() < goal_.GetTargetRemainCount(VLvTarget::BUBBLE)),
      energyBombList_(map_.hasDecorationArea() ? VMapPickeUtil::GetEnergyBombList(map_) : List<VEraseElement*>()) {}

int VRocketTargetUtil3::bubbles() const { return map_.CountTargetInMapArea(map_.currentSubArea(), VLvTarget::BUBBLE); }

bool VRocketTargetUtil3::IsNearlyOutMove(const VEraseRuntimeData& runtime) {
    constexpr float few = 0.3f;
    const float left = runtime.mode() == VMapMode::TIME
                           ? runtime.timeLeft / static_cast<float>(runtime.timeTotal)
                           : static_cast<float>(runtime.moveLeft) / static_cast<float>(runtime.moveTotal);
    return left <= few;
}

bool VRocketTargetUtil3::HasCollectionOnTop(const VEraseMap& map, const VEraseCell& cell) {
    auto holdsOne = [](const VEraseCell& feeder, bool) {
        return RocketRules::IsCollection(feeder.GetDropControlElement());
    };
    return RocketRules::AnyFeeder(map, cell.coordinate, holdsOne) || RocketRules::FeedsCollectionFromSide(map, cell) ||
           RocketRules::HoldsCollectionAtExit(map, cell);
}

VLvTarget VRocketTargetUtil3::GetTargetForRocket(VElementName name) const {
    if (const VLvTarget held = VTargetHelper::GetHeldTarget(name); held != VLvTarget::NULL_) return held;
    switch (name) {
        case VElementName::SPREAD_SAND_JAR1:
        case VElementName::SPREAD_SAND_JAR2: return VLvTarget::SPREAD_SAND;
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

    RocketTargetScore score = scoreOfContent(*cell, *top);
    if (isOpen(score.target))
        adjustTarget(score, *cell, *top);
    else
        adjustOther(score, *top);

    constexpr int urgent = 2;
    if (goal_.HasTarget(VLvTarget::COLLECTION) && score.score > urgent && HasCollectionOnTop(map_, *cell))
        score = {urgent, score.weight + 4, VLvTarget::COLLECTION};
    auto collects = [&](bool) { return HasCollectionOnTop(map_, *cell); };  // unlike the others it decides alone
    if (map_.hasDecorationArea() && RocketRules::IsDecorationAreaTarget(map_, *cell, energyBombList_, collects)) {
        score.score = std::min(score.score, urgent);
        score.weight += 2;
    }
    return score;
}

// Of what is hit first, unless only something below it serves the goal.
VRocketTargetUtil3::RocketTargetScore VRocketTargetUtil3::scoreOfContent(const VEraseCell& cell,
                                                                         const VEraseElement& top) const {
    RocketTargetScore score{top.rocketOrder ? top.rocketOrder : useless, top.rocketWeight,
                            GetTargetForRocket(top.name)};
    if (goal_.HasTarget(score.target)) return score;
    if (hasJam_ && goal_.HasTarget(VLvTarget::JAM) && RocketRules::TakesJam(cell)) {
        const VElementKind& jam = VElementKind::Of(VElementName::JAM);
        return {jam.rocketOrder, jam.rocketWeight, VLvTarget::JAM};
    }
    const VEraseElement* below = top.pass_same_level_msg ? cell.MsgTarget(MSG_OTHER_LEVEL_NOTIFY) : nullptr;
    if (!below) return score;
    score.target = GetTargetForRocket(below->name);
    if (goal_.HasTarget(score.target)) {
        score.score = below->rocketOrder;
        score.weight = below->rocketWeight;
    }
    return score;
}

void VRocketTargetUtil3::adjustTarget(RocketTargetScore& score, const VEraseCell& cell,
                                      const VEraseElement& top) const {
    if (VEraseDefine::IsSpecialElement(top.name)) ++score.score;
    const bool isNeedlessMachine =
        top.group == VElementGroup::BUBBLE_MACHINE && goal_.HasTarget(VLvTarget::BUBBLE) && !bubbleMachineIsTarget_;
    if (isNeedlessMachine) score.score = useless;
    const bool isBubbleOnSpecial = top.name == VElementName::BUBBLE &&
                                   VEraseDefine::IsSpecialElement(cell.GetOrEmpty(VElementLayer::OBJECT)->group);
    if (isBubbleOnSpecial) ++score.score;
}

void VRocketTargetUtil3::adjustOther(RocketTargetScore& score, const VEraseElement& top) const {
    if (VEraseDefine::IsNormalElement(top.name)) {
        score.score = useless;
        score.weight = 1;
        return;
    }
    if (isNearlyOut_) ++score.score;
    if (VEraseDefine::IsUnRemovableObjectElement(top.group)) score.score = useless;
}

// ---- the choice ----
List<VCoordinate> VRocketTargetUtil3::GetRocketTarget(int cellNum, VMsgName msg) const {
    List<VCoordinate> targets;
    if (RocketRules::IsCarried(msg)) {
        const VCoordinate center = RocketCombineTarget(msg);
        if (center != VCoordinate::invalid) targets.push_back(center);
    }
    if (targets.Count() >= cellNum) return targets;
    RocketRules::Candidates all;
    for (VCoordinate co : RocketRules::CandidateCells(map_)) {
        const auto score = GetRocketScore(co);
        if (score && score->score >= 1) all.push_back({co, -score->score, score->weight});
    }
    for (VCoordinate co : RocketRules::PickByWeight(std::move(all), cellNum - targets.Count())) targets.push_back(co);
    return targets;
}

// How good a centre the cell would be by itself.
int VRocketTargetUtil3::centerValue(const VEraseCell& cell) const {
    constexpr int target = 50, specialOverTarget = 49, obstacle = 9;
    const VEraseElement* taker = cell.MsgTarget(MSG_ROCKET_ERASE);
    if (!taker || taker->name == VElementName::EMPTY) return 0;
    if (holdsTarget(cell)) return VEraseDefine::IsSpecialElement(taker->name) ? specialOverTarget : target;
    if (hasJam_ && goal_.HasTarget(VLvTarget::JAM) && RocketRules::TakesJam(cell)) return target;
    if (VEraseDefine::IsObstacleElement(taker->group)) return obstacle;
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

bool VRocketTargetUtil3::holdsTarget(const VEraseCell& cell) const {
    return std::ranges::any_of(goal_.targets, [&](const VLevelTargetData& target) {
        if (target.isFinished() || target.target == VLvTarget::JAM) return false;
        const VEraseElement* element = cell.Get(VTargetHelper::GetTargetLayer(target.target));
        return element && GetTargetForRocket(element->name) == target.target;
    });
}

int VRocketTargetUtil3::worth(VCoordinate co) const {
    constexpr int worthlessPiece = 3;  // m3_element may rank pieces so; in our content it does not
    const auto score = GetRocketScore(co);
    if (!score || score->score < 1) return 0;
    if (score->score == worthlessPiece && VEraseDefine::IsNormalElement(map_.GetTopElement(co)->name)) return 0;
    return isNearlyOut_ && !goal_.HasTarget(score->target) ? 1 : useless + 1 - score->score;
}

namespace {
// Keeps the places of the highest value that it is offered, and of at least `least`.
class Best {
public:
    explicit Best(int least) : most_(least) {}
    void Offer(VCoordinate co, int value) {
        if (value > most_) all.clear();
        most_ = std::max(most_, value);
        if (value == most_) all.push_back(co);
    }
    List<VCoordinate> all;

private:
    int most_;
};
}  // namespace

VCoordinate VRocketTargetUtil3::RocketCombineTarget(VMsgName msg) const {
    Best centers(1);
    VMapUtil<int> worths(map_.width, map_.height, 0);
    for (VCoordinate co : map_.currentSubArea().Rows()) {
        const VEraseCell* cell = map_.GetCell(co);
        if (!cell) continue;
        worths.Set(co, worth(co));
        centers.Offer(co, centerValue(*cell));
    }
    auto worthAround = [&](VCoordinate center) {
        int total = 0;
        Set<const VEraseElement*> counted;  // what covers several cells counts once
        for (VCoordinate co : RocketRules::CarriedArea(map_, center, msg)) {
            const VEraseElement* object = map_.GetElement(co, VElementLayer::OBJECT);
            const bool isBig = object && (object->width > 1 || object->height > 1);
            if (!isBig || counted.Add(object)) total += worths.Get(co);
        }
        return total;
    };
    Best chosen(0);
    for (VCoordinate center : centers.all) chosen.Offer(center, worthAround(center));
    return chosen.all.empty() ? VCoordinate::invalid : VEraseRandom::RandomElement(chosen.all);
}
}  // namespace VMatch3
