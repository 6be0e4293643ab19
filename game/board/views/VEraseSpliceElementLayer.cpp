#include "game/board/views/VEraseSpliceElementLayer.h"

#include "game/board/VEraseGroundMesh.h"
#include "game/match3/model/VEraseDefine.h"

namespace VMatch3 {
TYPE_NAME(VEraseSpliceElementLayer, "VEraseSpliceElementLayer");

void VEraseSpliceElementLayer::Init(int width, int height, VElementLayer layer) {
    _groundMesh = object->GetOrAdd<VEraseGroundMesh>();
    _groundMesh->InitMap(width, height, CELL_SIZE, Shared<VUVElementAdapter>::Make(hasDecoration));
    _groundMesh->SetSorting(SortingLayer::Element, VEraseDefine::ElementLayerToOrder(layer, true));
}

void VEraseSpliceElementLayer::UpdateCoordinate(VCoordinate co, bool hasElement) {
    int& marks = _marks[co];
    marks = std::max(0, marks + (hasElement ? 1 : -1));
    _groundMesh->SetPiece(co.x, co.y, marks > 0);
    _groundMesh->UpdateMesh();
}

void VEraseSpliceElementLayer::SetDisplayArea(const Box& area) { _groundMesh->SetDisplayArea(area); }
}  // namespace VMatch3
