#include "game/board/VEraseGroundView.h"

#include "engine/ui/Canvas.h"
#include "game/board/VEraseElementPool.h"
#include "game/board/VEraseGroundMesh.h"
#include "game/board/views/FeatureViews.h"
#include "game/board/views/TurnOfFall.h"
#include "game/match3/model/VEraseMap.h"
#include "game/resources/VResourceManager.h"

namespace VMatch3 {
TYPE_NAME(VEraseGroundView, "VEraseGroundView");

void VEraseGroundView::InitMesh(const VEraseMapBase& map) {
    _groundMesh = object->GetOrAdd<VEraseGroundMesh>();
    _groundMesh->SetSorting(SortingLayer::Ground, 0);
    _groundMesh->InitMap(map.width, map.height, CELL_SIZE, Shared<VUVGroundAdapter>::Make());
}

void VEraseGroundView::Init(const VEraseMap& map) {
    InitMesh(map);
    for (VCoordinate co : map.Area().Columns()) {
        if (map.IsAirCell(co)) AddAirMarker(map, co);
        if (map.IsInside(co)) _groundMesh->SetPiece(co.x, co.y, true);
    }
    _groundMesh->UpdateMesh();
    for (VCoordinate co : map.collectPoints) {
        auto marker = _collectors[co] = AddMarker("Collector", co, map.GetCellDirection(co, true));
        if (auto view = marker->Get<VEraseCollectorPointView>()) view->Init(co);
    }
}

// ---- markers ----
Ref<SceneObject> VEraseGroundView::AddMarker(const std::string& templateName, VCoordinate co,
                                             VDirection dropDirection) {
    auto marker = VResourceManager::CreateSync<SceneObject>(VEraseElementPool::ELEMENT_PATH + templateName, object);
    marker->position = co.ToMapPosition();
    marker->rotation.z = TurnOfFall(dropDirection);
    return marker;
}

// Mostly only where pieces are seen to fall through. A page with drop directions of its own marks all of its gaps.
void VEraseGroundView::AddAirMarker(const VEraseMap& map, VCoordinate co) {
    auto hasCell = [&](const VMapArea& part) {
        return std::ranges::any_of(part.Columns(), [&](VCoordinate other) { return map.IsInside(other); });
    };
    const bool isGap = hasCell({co.x, 0, 1, co.y}) && hasCell({co.x, co.y, 1, map.height - co.y});
    if (isGap || map.haveQiLang) _gaps[co] = AddMarker("AIR", co, map.GetCellDirection(co, true));
}

void VEraseGroundView::AddSpecialGenPos(const VEraseMapBase& map, VCoordinate co, const List<VElementName>& elements) {
    const VDirection direction = map.GetCellDirection(co, true);
    auto marker = _specialCreator[co] = AddMarker("SpecialCreator", co, direction);
    marker->Get<VEraseSpecialCreatorView>()->Init(elements, direction);
}

void VEraseGroundView::AddWormHole(VCoordinate co, bool isHead, VDirection dropDirection) {
    RemoveWormHole(co);
    _wormHoles[co] = AddMarker(isHead ? "WORM_HOLE_HEAD" : "WORM_HOLE_TAIL", co, dropDirection);
}

Ref<VEraseWormHoleView> VEraseGroundView::GetWormHoleView(VCoordinate co) const {
    const Ref<SceneObject> marker = _wormHoles.Get(co);
    return marker ? marker->Get<VEraseWormHoleView>() : nullptr;
}

// ---- sub-areas ----
void VEraseGroundView::ShowOther(const VMapArea& area, bool onlyArea) {
    for (const Markers* markers : {&_collectors, &_specialCreator, &_wormHoles})
        for (auto& [co, marker] : *markers)
            if (marker) marker->SetActive(!onlyArea || area.Contains(co));
}

void VEraseGroundView::ShowAirCell(const VRectInt& box) {
    const VMapArea area(box.x, box.y, box.width, box.height);
    for (auto& [co, marker] : _gaps) marker->SetActive(area.Contains(co));
}

void VEraseGroundView::SetDisplayArea(const Box& area) { _groundMesh->SetDisplayArea(area); }
void VEraseGroundView::SetDisplayAll() { _groundMesh->DisplayAll(); }

// ---- the editor ----
void VEraseGroundView::InitEditorMap(const VEraseMapBase& map) {
    InitMesh(map);
    SyncEditorGround(map);
}

void VEraseGroundView::SyncEditorGround(const VEraseMapBase& map) {
    _groundMesh->CleanMesh();
    for (VCoordinate co : map.Area().Columns()) {
        const VEraseCell* cell = map.GetCell(co);
        const VEraseElement* piece = cell ? cell->Get(VElementLayer::OBJECT) : nullptr;
        if (cell && (!piece || piece->name != VElementName::NULL_)) _groundMesh->SetPiece(co.x, co.y, true);
    }
    _groundMesh->UpdateMesh();
}

void VEraseGroundView::RemoveWormHole(VCoordinate co) { Destroy(_wormHoles.Get(co)); }

void VEraseGroundView::UpdateWormHole(VCoordinate co, VDirection dropDirection) {
    if (auto marker = _wormHoles.Get(co)) marker->rotation.z = TurnOfFall(dropDirection);
}

void VEraseGroundView::SetWormHoleColor(VCoordinate co, int index) {
    const Ref<SceneObject> marker = _wormHoles.Get(co);
    if (!marker) return;
    Ref<Text> label = marker->FindBelow<Text>("label");
    if (!label) {
        label = SceneObject::Make("label", marker)->Add<Text>();
        const Ref<Canvas> canvas = label->object->Add<Canvas>();
        canvas->sortingLayer = SortingLayer::UponGameUI;  // below the editor's windows
        canvas->order = 1000000;
        label->color = {0, 0, 0, 1};
        label->raycastTarget = false;
    }
    label->object->rotation.z = -marker->rotation.z;
    label->text = std::to_string(index + 1);
}
}  // namespace VMatch3
