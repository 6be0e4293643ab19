// What the goal, the boosters and the views ask about the board's contents.
#include "game/match3/engine/VMapPickeUtil.h"
#include "game/match3/engine/VTargetHelper.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/match3/model/VEraseMap.h"
#include "game/tables/VTableManager.h"

namespace VMatch3 {

// ---- boxes ----
VRectInt VEraseMap::GetMapAreaABBox(const VMapArea& area) const {
    VCoordinate low{width, height}, high = VCoordinate::invalid;
    for (VCoordinate co : area.Columns())
        if (IsInside(co)) {
            low = {std::min(low.x, co.x), std::min(low.y, co.y)};
            high = {std::max(high.x, co.x), std::max(high.y, co.y)};
        }
    if (high == VCoordinate::invalid) return {};
    return {low.x, low.y, high.x - low.x + 1, high.y - low.y + 1};
}

bool VEraseMap::IsBigMapEdge(const VMapArea& area, VDirection side) const {
    VRectInt b = GetMapAreaABBox(area);
    VMapArea line;
    switch (side) {
        case VDirection::LEFT: line = {b.xMin() - 1, b.yMin(), 1, b.height}; break;
        case VDirection::RIGHT: line = {b.xMax(), b.yMin(), 1, b.height}; break;
        case VDirection::TOP: line = {b.xMin(), b.yMax(), b.width, 1}; break;
        case VDirection::BOTTOM: line = {b.xMin(), b.yMin() - 1, b.width, 1}; break;
        default: break;
    }
    return std::ranges::none_of(line.Columns(), [&](VCoordinate co) { return IsInside(co); });
}

// ---- counts ----
template <class F> int VEraseMap::countIf(const VMapArea& area, VElementLayer layer, F counts) const {
    int sum = 0;
    for (VCoordinate co : area.Columns())
        if (const VEraseElement* e = GetElement(co, layer)) sum += counts(co, *e);
    return sum;
}

int VEraseMap::CountElementOfGroup(VElementGroup group, VElementLayer layer) const {
    return countIf(Area(), layer, [&](VCoordinate, const VEraseElement& e) { return e.group == group; });
}

int VEraseMap::CountElementOfName(VElementName name, VElementLayer layer) const {
    return countIf(Area(), layer, [&](VCoordinate, const VEraseElement& e) { return e.name == name; });
}

bool VEraseMap::HaveElement(VElementName name, int areaIndex) const {
    const VElementKind& kind = VElementKind::Of(name);
    const VMapArea area = mapSubAreas.Has(areaIndex) ? mapSubAreas[static_cast<size_t>(areaIndex)] : Area();
    return kind.cfg && countIf(area, kind.layer, [&](VCoordinate, const VEraseElement& e) { return e.name == name; });
}

int VEraseMap::CountTargetInMapArea(const VMapArea& area, VLvTarget target) const {
    return CountTarget(area, VTargetHelper::GetTargetLayer(target), target);
}

int VEraseMap::CountCellWithoutJamInMap(const VMapArea& area) const {
    return static_cast<int>(std::ranges::count_if(area.Columns(), [&](VCoordinate co) {
        const VEraseCell* cell = GetCell(co);
        const VEraseElement* ground = cell ? cell->Get(VElementLayer::SAND) : nullptr;
        return cell && !(ground && ground->name == VElementName::JAM);
    }));
}

int VEraseMap::CountBearInMapArea(const VMapArea& area) const {
    return countIf(area, VElementLayer::BEAR,
                   [](VCoordinate co, const VEraseElement& e) { return e.coordinate == co; });
}

VCoordinate VEraseMap::getCellDownSide(VCoordinate co) const {
    for (VDirection d : {VDirection::LEFT, VDirection::RIGHT})
        if (const VEraseCell* side = GetCell(co + d);
            side && std::ranges::find(side->topSides, co) != side->topSides.end())
            return co + d;
    return VCoordinate::invalid;
}

// ---- where one booster would finish the level ----
VCoordinate VEraseMap::GetOneBoosterPassPoint(std::string_view id, const VEraseGoal& goal) const {
    if (goal.IsCoinGoal) return VCoordinate::invalid;  // coins are never enough
    if (id == VEraseDefine::BOOSTER_IN_ONE_ERASE) return GetInGameOneErasePoint(goal);
    if (id == VEraseDefine::BOOSTER_IN_LINE_ERASE) return GetInGameLineErasePoint(goal);
    Log::Error("Unsupport one booster pass: {0}", id);
    return VCoordinate::invalid;
}

struct VEraseMap::Remaining {  // what is left of the goal; collectables need a free way instead
    Dict<VLvTarget, int> targets;
    bool collection = false;
    explicit Remaining(const VEraseGoal& goal) {
        for (auto& t : goal.targets) {
            if (t.totalLeft() <= 0) continue;
            if (t.target == VLvTarget::COLLECTION)
                collection = true;
            else
                targets[t.target] = t.totalLeft();
        }
    }
    bool met() const {
        return std::ranges::all_of(targets, [](auto& t) { return t.second < 1; });
    }
};

// Whether one hit lets all collectables out. Into a longer way other pieces fall from beside.
static bool isWayNearlyFree(const VEraseMap& map, const VEraseGoal& goal, Set<VCoordinate>& way) {
    return map.GetCollectionBlockCells(goal, way) && way.Count() <= 1;
}

VCoordinate VEraseMap::GetInGameOneErasePoint(const VEraseGoal& goal) const {
    const Remaining left(goal);
    Set<VCoordinate> way;
    if (left.collection && !isWayNearlyFree(*this, goal, way)) return VCoordinate::invalid;
    for (VCoordinate co : Area().Columns()) {
        const VEraseCell* cell = GetCell(co);
        if (!cell || (!way.Empty() && !way.Has(co)) || !cell->MsgTarget(MSG_SPADE_TAP)) continue;
        Remaining after = left;
        for (auto& [target, count] : after.targets)
            count -= CanCollectTargetByBooster(*cell, target, VEraseDefine::BOOSTER_IN_ONE_ERASE, true);
        if (after.met()) return co;
    }
    return VCoordinate::invalid;
}

// What the booster's cross reaches from a cell, that cell included. Some of it is beyond the cells of the page.
static List<VCoordinate> crossFrom(const VEraseMap& map, VCoordinate center) {
    List<VCoordinate> hit{center};
    for (VDirection direction : VEraseDefine::ALL_DIRS)
        for (VCoordinate co : VMapPickeUtil::SameLineWithDirection(map, center, direction)) hit.push_back(co);
    return hit;
}

VCoordinate VEraseMap::GetInGameLineErasePoint(const VEraseGoal& goal) const {
    const Remaining left(goal);
    Set<VCoordinate> way;
    if (left.collection && !isWayNearlyFree(*this, goal, way)) return VCoordinate::invalid;
    for (VCoordinate center : Area().Columns()) {
        const VEraseCell* cell = GetCell(center);
        if (!cell || !cell->MsgTarget(MSG_LINE_ERASE)) continue;
        const bool spreadsJam =
            VMapPickeUtil::SameLineHHasJam(*this, center) || VMapPickeUtil::SameLineVHasJam(*this, center);
        Remaining after = left;
        int blocked = way.Count();
        for (VCoordinate co : crossFrom(*this, center)) {
            const VEraseCell* reached = GetCell(co);
            if (!reached) continue;
            for (auto& [target, count] : after.targets)
                count -= CanCollectTargetByBooster(*reached, target, VEraseDefine::BOOSTER_IN_LINE_ERASE, spreadsJam);
            if (way.Has(co)) --blocked;
        }
        if (blocked < 1 && after.met()) return center;
    }
    return VCoordinate::invalid;
}

// What must still be cleared below the collectables; false when a way is closed for good, or some are yet to come.
bool VEraseMap::GetCollectionBlockCells(const VEraseGoal& goal, Set<VCoordinate>& cells) const {
    auto target = std::ranges::find(goal.targets, VLvTarget::COLLECTION, &VLevelTargetData::target);
    if (target == goal.targets.end()) return false;
    auto isCollectable = [&](VCoordinate co) {
        const VEraseElement* e = GetTopElement(co);
        return e && e->group == VElementGroup::COLLECTION;
    };
    List<VCoordinate> collectables;
    for (VCoordinate co : Area().Columns())
        if (isCollectable(co)) collectables.push_back(co);
    if (collectables.Count() < target->totalLeft()) return false;
    Set<VCoordinate> found;
    for (VCoordinate co : collectables) {
        if (collectPoints.Contains(co)) continue;
        do {
            co = co + VDirection::BOTTOM;
            if (IsAirCell(co)) continue;
            bool passes = IsInside(co) && (isCollectable(co) || VMapPickeUtil::CanBeCleared(*this, co));
            if (!passes) return false;
            if (!isCollectable(co)) found.Add(co);
        } while (!collectPoints.Contains(co));
    }
    cells = found;
    return true;
}

bool VEraseMap::CanCollectTargetByBooster(const VEraseCell& cell, VLvTarget target, std::string_view id,
                                          bool spreadsJam) const {
    if (target == VLvTarget::JAM && (!spreadsJam || !cell.canSpreadJam)) return false;
    if (id != VEraseDefine::BOOSTER_IN_ONE_ERASE && id != VEraseDefine::BOOSTER_IN_LINE_ERASE) return false;
    // What stands on the ground takes the hit, and not everything passes it on: of ice only the ice goes.
    auto reachesGround = [&] {
        const VEraseElement* hit =
            cell.MsgTarget(id == VEraseDefine::BOOSTER_IN_ONE_ERASE ? MSG_SPADE_TAP : MSG_LINE_ERASE);
        return hit && hit->pass_same_level_msg;
    };
    auto collects = [&](VMsgName msg) {
        const VEraseElement* e = cell.MsgTarget(msg);
        if (!e || e->coordinate != cell.coordinate) return false;
        const VEraseElement *object = cell.Get(VElementLayer::OBJECT), *ground = cell.Get(VElementLayer::SAND),
                            *bear = cell.Get(VElementLayer::BEAR);
        switch (target) {
            case VLvTarget::JAM:
                return e->group == VElementGroup::EMPTY && !(ground && ground->group == VElementGroup::JAM);
            case VLvTarget::DIAMOND:
                return e->name == VElementName::ICE_1 && object && object->group == VElementGroup::DIAMOND;
            case VLvTarget::BEAR: return e->name == VElementName::GLASS1 && bear && bear->group == VElementGroup::BEAR;
            case VLvTarget::PLANT: return e->name == VElementName::DISH && e->level() <= 1;
            case VLvTarget::TOWEL:
                return e->name == VElementName::RAINBOW_CAKE &&
                       static_cast<const VEraseRainbowCakeElement*>(e)->RemainLastCake();
            default: return VTargetHelper::GetTarget(e->name) == target && e->level() == 1;
        }
    };
    if (collects(MSG_SPADE_TAP)) return true;
    switch (target) {
        case VLvTarget::JAM: return collects(MSG_CREATE_JAM);
        case VLvTarget::SAND:
        case VLvTarget::SPREAD_SAND: return reachesGround() && collects(MSG_OTHER_LEVEL_NOTIFY);
        case VLvTarget::BUBBLE: return collects(MSG_OBJECT_LEVEL_ERASE);
        default: return false;
    }
}

// ---- upkeep ----
void VEraseMap::UpdatePackingBoxHasBorder() {
    for (VCoordinate co : Area().Columns())
        if (VEraseElement* e = GetElement(co, VElementLayer::OBJECT, VCellShape::CENTER, false);
            e && e->group == VElementGroup::PACKING_BOX_CENTER)
            static_cast<VErasePackingBoxCenter*>(e)->UpdateBorderCount(*this);
}

void VEraseMap::CollectElementForDecorationArea(VElementName name) {
    if (!hasDecorationArea()) return;
    auto offer = [&](VDecorationAreaTarget t) {
        for (auto& area : decorationAreaList)
            if (area.IncreaseTarget(t)) return;
    };
    VDecorationAreaTarget target = VTargetHelper::GetDecorateTarget(name);
    if (target == VDecorationAreaTarget::NULL_) return;
    offer(target);
    if (VEraseDefine::IsSpecialBoosterTargetOfDecorationArea(target)) offer(VDecorationAreaTarget::ANY_SPECIAL);
}

// Lets the page release as many forks again as are missing from those that should be collected or on the board.
void VEraseMap::CheckBakeCakeCount(const VEraseRuntimeData& runtime) {
    constexpr int most = 20;
    needCheckBakeCakeForkCount = false;
    if (extraData && !extraData->isBakeCakeOpen) return;  // a board without settings counts them too
    int missing = forksToCollect() - runtime.bakeCakeForkCount;
    if (missing < 1) return;
    int there = countIf(area_, VElementLayer::OBJECT, [](VCoordinate co, const VEraseElement& e) {
        return e.coordinate == co && e.param == VEraseDefine::bakeCakeForkElePara;
    });
    bakeCakeImgNum = std::clamp(bakeCakeImgNum + there - missing - spareForks, 0, most);
}
}  // namespace VMatch3
