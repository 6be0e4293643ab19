#include "game/match3/engine/VMapPickeUtil.h"

namespace VMatch3::VMapPickeUtil {
List<VCoordinate> SameLineWithDirection(const VEraseMap& map, VCoordinate co, VDirection dir) {
    List<VCoordinate> line;
    for (;;) {
        co = co + dir;
        const VEraseCell* cell = map.GetAreaCell(co);
        line.push_back(cell ? co : VCoordinate::invalid);
        if (cell ? cell->exploreBlock : !map.IsInArea(co)) return line;
    }
}

static bool hasJam(const VEraseMap& map, const VMapArea& line) {
    return std::ranges::any_of(line.Columns(), [&](VCoordinate co) {
        const VEraseCell* cell = map.GetCell(co);
        return cell && cell->hasJam && cell->canSpreadJam;
    });
}
bool SameLineHHasJam(const VEraseMap& map, VCoordinate co) {
    return hasJam(map, {map.areaXBegin(), co.y, map.currentSubArea().width(), 1});
}
bool SameLineVHasJam(const VEraseMap& map, VCoordinate co) {
    return hasJam(map, {co.x, map.areaYBegin(), 1, map.currentSubArea().height()});
}

bool CanBeCleared(const VEraseMap& map, VCoordinate co) {
    const VEraseCell* cell = map.GetCell(co);
    if (!cell) return false;
    const VEraseElement* top = cell->GetTopElementExceptBubble(VElementLayer::BEAR);
    if (!top) return true;
    const VEraseElement* object = cell->Get(VElementLayer::OBJECT);
    return top->canErase && (!object || object == top);
}
}  // namespace VMatch3::VMapPickeUtil
