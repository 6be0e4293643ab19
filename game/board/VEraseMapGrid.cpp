/*
 * Builds the views of one level page and, on a big page, slides the content behind a clipping
 * window so that one sub-area shows. Init comes first, since it stores the map that the sub-area
 * methods read and puts the roots in place; FullFillMap and PostInit then make the views. A move
 * to another sub-area has three parts that must agree: the position of mapRoot, the window's box,
 * and what the ground and the elements show. All of them are worked out from the same cell boxes
 * of the map, turned into board units.
 */
#include "game/board/VEraseMapGrid.h"

#include "engine/view/Surroundings.h"
#include "game/board/VEraseElementPool.h"
#include "game/board/VEraseGroundMesh.h"
#include "game/board/VEraseGroundView.h"
#include "game/board/VEraseTweenExtension.h"
#include "game/board/views/FeatureViews.h"
#include "game/board/views/VEraseDecorationAreaView.h"
#include "game/board/views/VEraseSpliceElementLayer.h"
#include "game/level/VEraseManager.h"
#include "game/match3/engine/VTargetHelper.h"
#include "game/match3/model/VEraseMap.h"

namespace VMatch3 {
TYPE_NAME(VEraseMapGrid, "VEraseMapGrid");

// Cuts off what its object shows outside of an area. Without an area it lifts even the cuts of windows further up.
class VEraseWindow : public Surrounding {
public:
    // Measured in the space of the object that carries the window. Init leaves it unset on a page
    // that is not big, so nothing is cut there.
    std::optional<Box> area;

private:
    void Change(Surroundings& s) const override { s.clip = area ? s.world.Around(*area) : Surroundings().clip; }
};

// Shared by the slide of mapRoot and the change of the window, so that both end together.
constexpr float panSeconds = 1.5f;

// Cells {2, 1, 3, 4} become {256, 128, 384, 512} in units of 128 a cell.
static Box InBoardSpace(const VRectInt& cells) {
    auto units = [](int count) { return static_cast<float>(count * CELL_SIZE); };
    return {units(cells.x), units(cells.y), units(cells.width), units(cells.height)};
}

// ---- set-up ----
void VEraseMapGrid::Wake() {
    // A child that already has the name is taken over, so mapRoot does not get a second root of
    // that kind.
    auto rootNamed = [this](const char* name) {
        Ref<SceneObject> copied = mapRoot->Find(name);
        return copied ? copied : SceneObject::Make(name, mapRoot);
    };
    // Needs a VEraseGroundView below this object, as front() must not meet an empty list.
    _groundView = object->GetBelow<VEraseGroundView>(true).front();
    _element_root = rootNamed("elementRoot");
    _effect_root = rootNamed("effectRoot");
    _ground_layer_root = rootNamed("groundLayerRoot");
    _window = object->GetOrAdd<VEraseWindow>();
    _effect_root->GetOrAdd<VEraseWindow>();  // without an area: flights leave the board
}

void VEraseMapGrid::Init(VEraseMap& map) {
    _eraseMap = &map;
    _groundView->Init(map);
    InitRoot(map.width, map.height, map.GetMapABBox());
    if (!map.isBigMap()) return;
    // The page opens on its last sub-area, with the window set at once, because DisplayAllArea
    // travels from there back to the first.
    ChangeToMapAreaMask(map, map.lastSubArea(), 0);
    mapRoot->position = GetSubAreaOffset(map.lastSubArea());
}

void VEraseMapGrid::InitRoot(int width, int height, const VRectInt& box) {
    _width = width;
    _height = height;
    // All roots get the same offset, so a cell has the same local position in each. A box of 9 by
    // 9 cells at (0, 0) has its middle at (576, 576), which puts the roots at (-576, -576).
    for (auto& root : {_element_root, _effect_root, _ground_layer_root, _groundView->object})
        root->position = InBoardSpace(box).Center() * -1;
}

void VEraseMapGrid::FullFillMap(VEraseMap& map) {
    const bool wasShown = object->ActiveItself();
    object->SetActive(true);  // a view finds its parts when it wakes, and needs them for its element
    // Empty cells give null, which CreateElement passes over. An element that has its view already
    // keeps it, so a second run doubles nothing.
    for (VElementLayer layer : map.mapLayers)
        for (VCoordinate co : map.Area().Columns()) CreateElement(map.GetElement(co, layer), map.IsMainPage);
    if (map.bambooHList.width > 0 || map.bambooVList.width > 0)
        for (VCoordinate corner : VMapArea(0, 0, map.width + 1, map.height + 1).Columns()) CreateBamboo(corner, map);
    AddMarkers(map);
    object->SetActive(wasShown);
}

void VEraseMapGrid::AddMarkers(const VEraseMap& map) {
    for (auto& [co, index] : map.creator.genPositions) {
        const auto& creator = map.creator.CreatorOf(co);
        if (creator.creatorType == CreatorType::Special) _groundView->AddSpecialGenPos(map, co, creator.elements);
    }
    for (auto& [tail, head] : map.wormHoleConnect) {
        // A pair is drawn only if both of its ends lie inside this map.
        if (!map.IsInside(tail) || !map.IsInside(head)) continue;
        _groundView->AddWormHole(head, true, map.GetCellDirection(head, true));
        _groundView->AddWormHole(tail, false, map.GetCellDirection(tail, true));
    }
}

void VEraseMapGrid::PostInit(const VEraseMap& map) {
    for (const DecorationArea& area : map.decorationAreaList) CreateDecorationArea(area);
}

// ---- views ----
Ref<VEraseElementView> VEraseMapGrid::CreateElement(VEraseElement* element, bool isMainPage) {
    if (!element) return nullptr;
    if (element->view) return element->view;
    if (element->isViewReleased) return nullptr;
    // Written before the template is chosen and the view is set up, because both steps are handed
    // the element.
    element->IsMainPageElement = isMainPage;
    auto view = VEraseElementPool::Instance()->Get(VEraseManager::GetElementTemplate(*element), _element_root);
    // Nothing is stored in the element when the pool has no view, so a later call tries again.
    if (!view) return nullptr;
    view->InitElement(*element);
    view->object->name = NameOf(element->name);
    view->SetPosition(element->coordinate);
    view->SetGroundLayer(GroundLayerOf(*element));
    return element->view = view;
}

// Elements that name the same ground layer share one, set up with the layer of the first element
// that asks. If the pool has none, an empty entry stays in the dictionary and the next call tries
// again, so loops over it must check.
Ref<VEraseSpliceElementLayer> VEraseMapGrid::GroundLayerOf(const VEraseElement& element) {
    if (!element.cfg) return nullptr;
    const std::string& name = element.cfg->GroundLayer;
    if (name.empty() || name == "null") return nullptr;
    Ref<VEraseSpliceElementLayer>& layer = _elementGroundLayer[name];
    if (layer) return layer;
    layer = VEraseElementPool::Instance()->GetElementGroundLayer(name, _ground_layer_root);
    if (layer) layer->Init(_width, _height, element.layer);
    return layer;
}

Ref<VEraseBambooView> VEraseMapGrid::CreateBamboo(VCoordinate co, const VEraseMapBase& map) {
    // A corner holds one view: the old one goes before its successor is stored.
    Destroy(_bambooViews.Get(co) ? _bambooViews[co]->object : nullptr);
    return _bambooViews[co] = VEraseBambooView::Create(co, map, _element_root);
}

Ref<VEraseDecorationAreaView> VEraseMapGrid::CreateDecorationArea(const DecorationArea& area) {
    for (auto& old : _decorationAreaViews)
        if (old->index() == area.index) Destroy(old->object);
    // A destroyed view leaves its reference empty, and that is how the replaced one is found and
    // dropped here.
    std::erase_if(_decorationAreaViews, [](auto& view) { return !view; });
    auto view = VEraseDecorationAreaView::Create(area, _element_root);
    if (view) _decorationAreaViews.push_back(view);
    return view;
}

// Counts an element for its own target and, if it is a special booster, once more as ANY_SPECIAL.
// Each count goes to the first area that accepts it, and the areas after that are not asked. One
// booster can therefore give two hits, in different areas or in the same one.
VEraseMapGrid::DecorationHits VEraseMapGrid::CollectElementForDecorationArea(VElementName name) {
    DecorationHits hits;
    auto countAs = [&](VDecorationAreaTarget target) {
        for (auto& view : _decorationAreaViews) {
            if (!view->IncreaseTarget(target)) continue;
            hits[target] = view;
            return;
        }
    };
    const VDecorationAreaTarget target = VTargetHelper::GetDecorateTarget(name);
    countAs(target);
    if (VEraseDefine::IsSpecialBoosterTargetOfDecorationArea(target)) countAs(VDecorationAreaTarget::ANY_SPECIAL);
    // Finished areas leave the list only after both counts, so the first count cannot take an area
    // away from the second. The caller still gets them through the hits.
    for (auto& [counted, view] : hits)
        if (view->IsFinished()) _decorationAreaViews.Remove(view);
    return hits;
}

Ref<VEraseDecorationAreaView> VEraseMapGrid::GetDecorationByCoordinate(VCoordinate co) const {
    for (auto& view : _decorationAreaViews)
        if (view->IsInDecorationArea(co)) return view;
    return nullptr;
}

void VEraseMapGrid::SetGroundViewAlpha(float alpha) {
    for (auto& mesh : object->GetBelow<VEraseGroundMesh>()) mesh->SetAlpha(alpha);
    for (auto& marker : _groundView->object->GetBelow<VEraseBaseView>()) marker->SetAlpha(alpha);
    // Bamboo hangs under the element root and not under the ground view, so it is faded from its
    // own list.
    for (auto& [corner, wall] : _bambooViews)
        if (wall) wall->SetAlpha(alpha);
}

// ---- sub-areas ----
// The frame shows at the board's edges, but not towards a neighbouring sub-area.
Box VEraseMapGrid::GetMapMaskArea(const VEraseMap& map, const VMapArea& area) {
    // At an edge of the board the margin is 0.3 * 128 = 38.4 units. An area of 9 by 9 cells with
    // only its left side at the edge reaches from -38.4 to 1152 in x and from 0 to 1152 in y.
    auto margin = [&](VDirection side) { return map.IsBigMapEdge(area, side) ? 0.3f * CELL_SIZE : 0; };
    const Vector2 size = InBoardSpace(map.GetMapAreaABBox(area)).Size();
    return Box::Between({-margin(VDirection::LEFT), -margin(VDirection::BOTTOM)},
                        size + Vector2{margin(VDirection::RIGHT), margin(VDirection::TOP)});
}

// InitRoot has put the middle of the whole map on the origin; this shift of mapRoot brings the
// middle of the area there instead. On a map of 9 by 18 cells, the upper half has its middle at y
// = 1728 and the map at 1152, so the offset is (0, -576).
Vector2 VEraseMapGrid::GetSubAreaOffset(const VMapArea& area) const {
    return InBoardSpace(_eraseMap->GetMapABBox()).Center() - InBoardSpace(_eraseMap->GetMapAreaABBox(area)).Center();
}

Box VEraseMapGrid::ShownPartOf(const VMapArea& area) const {
    return GetMapMaskArea(*_eraseMap, area).Moved(InBoardSpace(_eraseMap->GetMapAreaABBox(area)).Min());
}

void VEraseMapGrid::DisplayAllArea(Callback<> callback) {
    if (!_eraseMap->isBigMap()) return callback();
    Sequence pan;
    pan.Wait(0.5f).Call(this, [this] { ChangeToMapAreaMask(*_eraseMap, _eraseMap->currentSubArea(), panSeconds); });
    // The index is lowered before its use, so the first stop is the last sub-area but one. Three
    // sub-areas make two moves, and 0.5 + 2 * 1.5 + 0.2 = 3.7 seconds in all. Hiding waits until
    // the moves are over, as every sub-area on the way has to be visible.
    for (size_t i = _eraseMap->mapSubAreas.size() - 1; i-- > 0;)
        pan.Append(VEraseTweenExtension::DOLocalMove(mapRoot, GetSubAreaOffset(_eraseMap->mapSubAreas[i]), panSeconds));
    pan.Call(this, [this] { ShowOnly(_eraseMap->currentSubArea()); }).Wait(0.2f).Then(this, callback);
}

void VEraseMapGrid::MoveToArea(const VMapArea& current, const VMapArea& next, Callback<> callback) {
    // Both areas must be visible while the page slides from one to the other; the rest is hidden
    // again on arrival, before the callback runs.
    ShowOnly(VMapArea::Combine(current, next));
    ChangeToMapAreaMask(*_eraseMap, next, panSeconds);
    VEraseTweenExtension::DOLocalMove(mapRoot, GetSubAreaOffset(next), panSeconds).Then(this, [this, next, callback] {
        ShowOnly(next);
        callback();
    });
}

void VEraseMapGrid::ShowOnly(const VMapArea& area) {
    ShowOnlyAreaElements(area);
    ChangeToMapAreaGround(area);
}

void VEraseMapGrid::ChangeToMapAreaMask(const VEraseMap& map, const VMapArea& area, float duration) {
    // The window sits on the grid's own object and does not travel with mapRoot. The shown area
    // always comes to rest around the origin, so its box is centred there: 0 to 1152 becomes -576
    // to 576.
    const Box to = GetMapMaskArea(map, area).Moved(InBoardSpace(map.GetMapAreaABBox(area)).Size() * -0.5f);
    const Box from = _window->area.value_or(to);
    // An older tween would go on writing the same box. The new one starts from the box as it is
    // now, even halfway through a change.
    _windowTween.Kill();
    if (duration <= 0.01f) {
        _window->area = to;
        return;
    }
    _windowTween = Tween::Value(this, 0.f, 1.f, duration, [this, from, to](float part) {
        _window->area = Box::Between(Lerp(from.Min(), to.Min(), part), Lerp(from.Max(), to.Max(), part));
    });
}

void VEraseMapGrid::ChangeToMapAreaGround(const VMapArea& area) { _groundView->SetDisplayArea(ShownPartOf(area)); }

void VEraseMapGrid::ShowOnlyAreaElements(const VMapArea& area) {
    ShowOther(area, true);
    for (VCoordinate co : _eraseMap->Area().Columns()) {
        const VEraseCell* cell = _eraseMap->GetCell(co, false);
        if (!cell) continue;
        // Views outside the area turn transparent but stay in place, so a later call can bring
        // them back.
        for (VElementLayer layer : _eraseMap->mapLayers)
            if (VEraseElement* e = cell->Get(layer); e && e->view) e->view->SetAlpha(area.Contains(co) ? 1 : 0);
    }
    constexpr float seam = 8;  // what lies in the next cells reaches over
    const Box shown = ShownPartOf(area);
    // Only the right and upper sides are drawn in: a width of 1152 becomes 1144, while the lower
    // left corner stays.
    for (auto& [name, layer] : _elementGroundLayer)
        if (layer) layer->SetDisplayArea({shown.x, shown.y, shown.w - seam, shown.h - seam});
}

void VEraseMapGrid::ShowOther(const VMapArea& area, bool onlyArea) {
    _groundView->ShowOther(area, onlyArea);
    _groundView->ShowAirCell(_eraseMap->GetMapAreaABBox(area));
}
}  // namespace VMatch3
