/*
 * Builds the grid of cells of a board page and reads or changes what lies in them. InitMap has to
 * run first, as it sizes the arrays that the other methods index. Lookups and edits go through
 * GetCell, which gives null off the page, where there is no cell and under decoration still to be
 * cleared, so such places are passed over. Adding or removing a cell marks the drop states in the
 * summary as stale.
 */
#include "game/match3/model/VEraseMapBase.h"

#include "game/match3/engine/VTargetHelper.h"

namespace VMatch3 {
void VEraseMapBase::InitMap(int w, int h) {
    VElementKind::Load();
    width = w;
    height = h;
    airCells.clear();
    // Old cells must go before the resize, which would keep them, and AddCell skips a place that
    // has one. The summary is reset before the loop because AddCell sets its stale flag.
    cells_.clear();
    summary = {w, h};
    cells_.resize(static_cast<size_t>(w * h));
    for (VCoordinate co : Area().Columns()) AddCell(co);
    bambooHList = bambooVList = {w, h, nullptr};
    dropDirections = {w, h, VDirection::NONE};
}

bool VEraseMapBase::IsInDecorateArea(VCoordinate co) const {
    return std::ranges::any_of(decorationAreaList,
                               [&](auto& a) { return !a.isFinishedByLogic && a.IsInDecorateArea(co); });
}

VEraseElement* VEraseMapBase::GetTopElement(VCoordinate co, VEraseCell::Layers skip) const {
    VEraseCell* cell = GetCell(co);
    return cell ? cell->GetTopElement(skip, VElementLayer::BEAR) : nullptr;
}

VDirection VEraseMapBase::GetCellDirection(VCoordinate co, bool defaultBottom) const {
    const VEraseCell* cell = GetCell(co);
    // An air cell has no cell to ask, so its direction comes from the page's list. A place that is
    // neither stays NONE even with defaultBottom.
    if (!cell && (airCells.empty() || !IsAirCell(co))) return VDirection::NONE;
    VDirection d = cell ? cell->loadedDirection : dropDirections.Get(co);
    return d == VDirection::NONE && defaultBottom ? VDirection::BOTTOM : d;
}

void VEraseMapBase::SetElement(VCoordinate co, VEraseElement* e, bool setCoordinate) {
    VEraseCell* cell = GetCell(co);
    if (!cell) return;
    if (setCoordinate) e->coordinate = co;
    cell->Set(e->layer, e);
}

void VEraseMapBase::PlaceElement(VCoordinate co, VEraseElement* e) {
    e->coordinate = co;
    // The covered cells leave the coordinate alone, so that CountTarget can tell the element's own
    // place from the rest.
    for (VCoordinate covered : e->GetCoordinates()) SetElement(covered, e, false);
}

VEraseElement* VEraseMapBase::RemoveElement(VCoordinate co, VElementLayer layer, VCellShape shape) {
    VEraseElement* e = GetElement(co, layer, shape);
    if (!e) return nullptr;
    for (VCoordinate covered : e->GetCoordinates())
        if (VEraseCell* cell = GetCell(covered)) cell->Remove(layer, shape);
    return e;
}

void VEraseMapBase::AddCell(VCoordinate co) {
    if (!IsInBox(co) || IsInside(co)) return;
    VEraseElement* empty = factory.Create(VElementName::EMPTY);
    empty->coordinate = co;
    cells_[at(co)] = std::make_unique<VEraseCell>(co, empty, summary);
    summary.dropStatesStale = true;
}

void VEraseMapBase::RemoveCell(VCoordinate co) {
    if (!IsInside(co)) return;
    for (int layer = 0; layer < VEraseCell::LAYERS; ++layer) cells_[at(co)]->Remove(static_cast<VElementLayer>(layer));
    cells_[at(co)] = nullptr;
    summary.SetVacant(co, false);
    summary.matchKeys.At(co) = 0;
    summary.dropStatesStale = true;
}

void VEraseMapBase::createBamboo(const List<bool>& there, VElementName name, VMapUtil<VEraseElement*>& grid) {
    if (there.empty()) return;
    for (VCoordinate co : Area().Columns()) {
        // The list runs in file order and the grid by coordinate, so fileIndex translates between
        // them.
        if (!there[fileIndex(co)]) continue;
        VEraseElement* bamboo = factory.Create(name);
        bamboo->coordinate = co;
        grid.Set(co, bamboo);
    }
}

int VEraseMapBase::CountTarget(const VMapArea& area, VElementLayer layer, VLvTarget target) const {
    auto count = [&](const VEraseElement& e) {
        if (VTargetHelper::GetTarget(e.name) == target) return 1;
        return VTargetHelper::Holds(e.name, target) ? e.level() : 0;
    };
    int sum = 0;
    // A large element is found in each cell it covers but counted at its own coordinate alone: one
    // over four cells adds 1, or its level once if it merely holds the target.
    for (VCoordinate co : area.Columns())
        if (const VEraseElement* e = GetElement(co, layer); e && e->coordinate == co) sum += count(*e);
    return sum;
}

int VEraseMapBase::CountCellWithSpreadSandInMapArea(const VMapArea& area) const {
    constexpr int cellsOfJar = 9;  // it spills over three rows and three columns
    int sum = 0;
    for (VCoordinate co : area.Columns()) {
        const VEraseElement *object = GetElement(co, VElementLayer::OBJECT),
                            *ground = GetElement(co, VElementLayer::SAND);
        // The jar is tested first, so one standing on sand adds 9 and not 10; with two more sand
        // cells the sum is 11.
        if (object && object->group == VElementGroup::SPREAD_SAND_JAR)
            sum += cellsOfJar;
        else if (ground && VTargetHelper::GetTarget(ground->name) == VLvTarget::SPREAD_SAND)
            ++sum;
    }
    return sum;
}
}  // namespace VMatch3
