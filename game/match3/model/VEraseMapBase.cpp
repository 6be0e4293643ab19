#include "game/match3/model/VEraseMapBase.h"

namespace VMatch3 {
void VEraseMapBase::InitMap(int w, int h) {
    VElementKind::Load();
    width = w;
    height = h;
    airCells.clear();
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
}  // namespace VMatch3
