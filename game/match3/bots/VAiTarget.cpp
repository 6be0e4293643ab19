#include "game/match3/bots/VAiTarget.h"

#include "game/match3/bots/Scoring.h"
#include "game/match3/engine/VTargetHelper.h"

namespace VMatch3 {
using namespace BotScoring;

// A hit on a cell, and what lies there.
struct Hit {
    const VEraseMap& map;
    const VEraseMsg& message;
    const VEraseCell& cell;
    const VEraseElement& taker;   // who takes the message
    const VEraseElement& object;  // the placeholder where none lies
    const VEraseElement& onLayerOf(VLvTarget target) const {
        return *cell.GetOrEmpty(VTargetHelper::GetTargetLayer(target));
    }
};
static std::optional<Hit> hitOf(const VEraseMap& map, const VEraseMsg& message, VCoordinate co) {
    const VEraseCell* cell = map.GetCell(co);
    const VEraseElement* taker = cell ? cell->MsgTarget(message) : nullptr;
    if (!taker) return std::nullopt;
    return Hit{map, message, *cell, *taker, *cell->GetOrEmpty(VElementLayer::OBJECT)};
}

// ---- what serves which target ----
static bool makesNewJam(const Hit& hit) {
    return hit.message.msg == MSG_CREATE_JAM && hit.taker.group == VElementGroup::EMPTY &&
           hit.onLayerOf(VLvTarget::JAM).group != VElementGroup::JAM;
}

// How many collectables come down when the cell is emptied.
static int collectionsAbove(const Hit& hit) {
    int count = 0;
    VEraseTopType type;
    VCoordinate co = hit.cell.coordinate;
    for (int steps = hit.map.width * hit.map.height; steps > 0 && hit.map.IsInside(co); --steps) {
        co = hit.map.GetTopCoordinate(co, type, true);
        const VEraseElement* e = hit.map.GetElement(co, VElementLayer::OBJECT);
        count += e && e->group == VElementGroup::COLLECTION;
    }
    return count;
}

static bool countsFor(const Hit& hit, VLvTarget target) {
    const VElementName name = hit.onLayerOf(target).name;
    return VTargetHelper::GetTarget(name) == target || VTargetHelper::Holds(name, target);
}

// Whether what is hit makes the pieces that the target asks for.
static bool isSource(const Hit& hit, VLvTarget target) {
    return target != VLvTarget::NULL_ && VTargetHelper::GetMadeTarget(hit.object.name) == target;
}

// ---- the careful choice ----
// What opens slowly comes first, as all hits that it needs must still fit in.
static double worthOfBox(const VEraseElement& object) {
    if (object.group == VElementGroup::SHELL) return object.name == VElementName::SHELL1 ? 0 : 13000;
    if (object.name == VElementName::PACKING_BOX_CENTER1) return 12100;
    if (object.name == VElementName::PACKING_BOX_CENTER2) return 12000;
    if (object.group != VElementGroup::PACKING_BOX_BORDER) return 0;
    const auto* center = static_cast<const VErasePackingBoxBorder&>(object).center;
    return 11000 + (center ? std::max(4 - center->borderCount, 0) : 0);
}

static double piecesFor(const Hit& hit, VLvTarget target) {
    const bool source = isSource(hit, target);
    switch (target) {
        case VLvTarget::JAM: return 5 * source + makesNewJam(hit);
        case VLvTarget::COLLECTION: return 4 * source + collectionsAbove(hit);
        case VLvTarget::SPREAD_SAND: return source ? 4 : countsFor(hit, target);
        case VLvTarget::BUBBLE: return source ? 2.0 / 3 : countsFor(hit, target);
        case VLvTarget::PACKING_BOX: return hit.object.group == VElementGroup::PACKING_BOX_BORDER;
        default: return countsFor(hit, target);
    }
}

static double worthForTarget(const Hit& hit, const VLevelTargetData& target) {
    // An open box closes after the move, so it is urgent. A closed one is worth less than the tolerance of the choice.
    if (target.target == VLvTarget::JEWELRY_BOX) {
        const VElementName name = hit.object.name;
        return name == VElementName::JEWELRY_BOX1 ? 14000 : name == VElementName::JEWELRY_BOX2 ? 0.00001 : 0;
    }
    return piecesFor(hit, target.target) / std::max(target.areaNeed, 1);  // a target that needs few is nearly met
}

static double CellTargetScore(const VEraseGoal& goal, const Hit& hit) {
    double worth = worthOfBox(hit.object);
    for (auto& target : goal.targets) {
        if (target.isFinished()) continue;
        worth += worthForTarget(hit, target);
        if (target.target == VLvTarget::JAM || target.target == VLvTarget::COLLECTION)
            break;  // the targets behind them don't count
    }
    return worth;
}

// ---- the careless choice ----
// A careless eye looks straight up the column, wherever the pieces really come from.
static bool hasCollectionAbove(const Hit& hit) {
    for (VCoordinate co = hit.cell.coordinate + VDirection::TOP; hit.map.IsInBox(co); co = co + VDirection::TOP) {
        const VEraseElement* e = hit.map.GetElement(co, VElementLayer::OBJECT);
        if (e && e->group == VElementGroup::COLLECTION) return true;
    }
    return false;
}

static bool WeakenCellTargetScore(const VEraseRuntimeData& runtime, const Hit& hit) {
    if (IsEarly(runtime) && VEraseDefine::IsObstacleElement(hit.taker.group)) return true;
    if (hit.object.group == VElementGroup::SHELL && hit.object.name != VElementName::SHELL1) return true;
    for (auto& target : runtime.goal.targets) {
        if (target.isFinished()) continue;
        if (isSource(hit, target.target)) return true;
        if (target.target == VLvTarget::JAM) return makesNewJam(hit);
        if (target.target == VLvTarget::COLLECTION) return hasCollectionAbove(hit);
        const bool looksForSourceOnly = target.target == VLvTarget::SPREAD_SAND || target.target == VLvTarget::BUBBLE;
        if (!looksForSourceOnly && countsFor(hit, target.target)) return true;
    }
    return false;
}

VAiDecision::Moves VAiTarget::MakeDecision(const Moves& moves, VEraseFlow& flow) const {
    VEraseMap& map = flow.eraseMap();
    const VEraseRuntimeData& runtime = flow.runtime();
    if (isWeak_)
        return AnyWithGoodLastCell(moves, map, [&](const VEraseMsg& message, VCoordinate co) {
            auto hit = hitOf(map, message, co);
            return hit && WeakenCellTargetScore(runtime, *hit);
        });
    constexpr double tolerance = 0.002;
    auto worth = [&](const VEraseMsg& message, VCoordinate co) {
        auto hit = hitOf(map, message, co);
        return hit ? CellTargetScore(runtime.goal, *hit) : 0;
    };
    return Highest(moves, 0, [&](const AIMove& move) { return SumOfCells(move, map, worth); }, tolerance);
}
}  // namespace VMatch3
