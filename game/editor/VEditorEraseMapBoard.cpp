/*
 * Draws over the game's board what the editor alone shows: labels of generators, ropes and
 * collectables, fall arrows, coloured masks and sub-area frames. Wake makes the roots these hang
 * from, and InitMap binds the page, shifts the roots and creates the frames; both must have run
 * before a setter is called. Labels, arrows and masks are kept by coordinate, so a later call for
 * the same cell replaces, updates or removes what stands there.
 */
#include "game/editor/VEditorEraseMapBoard.h"

#include "game/board/VEraseElementPool.h"
#include "game/board/VEraseGroundView.h"
#include "game/board/VEraseInputBoard.h"
#include "game/resources/VResourceManager.h"

namespace VMatch3Editor {
TYPE_NAME(VEraseDropDirectionViewEditor, "VEraseDropDirectionViewEditor");
TYPE_NAME(VEditorCellMask, "VEditorCellMask");

static const std::string OVERLAYS = "Match3/Templates/Editor/";
static constexpr float ABOVE_MIDDLE = 40;  // where labels leave room for "掉落" and "收集" in the same cell

void VEraseDropDirectionViewEditor::Init(VDirection direction) {
    // The order must match that of the nodes in directions: LEFT turns on the third arrow and
    // turns off the rest.
    constexpr std::array order{VDirection::TOP, VDirection::BOTTOM, VDirection::LEFT, VDirection::RIGHT};
    for (size_t i = 0; i < order.size(); ++i) directions[i]->SetActive(order[i] == direction);
}

void VEditorCellMask::Show(int mark, int shownNumber) {
    constexpr std::array<Color, 4> colors{{{}, {0, 1, 0, 0.4f}, {1, 0, 0, 0.4f}, {0, 0, 1, 0.4f}}};
    // Tested before the lookup, so a mark of -1 or 7 can't index past the four colours and ends up
    // half transparent black.
    const bool isUsual = mark >= 0 && mark < 4;
    tint->object->SetActive(mark != 0);
    tint->color = isUsual ? colors[static_cast<size_t>(mark)] : Color{0, 0, 0, 0.5f};
    number->text = shownNumber != 0 ? std::to_string(shownNumber) : "";
}

// ---- set-up ----
void VEditorEraseMapBoard::Wake() {
    VEraseMapBoard::Wake();
    _editorRoot = CreateRoot("editor_root");
    _cellMaskRoot = CreateRoot("cell_mask_root");
    _mapAreaRoot = CreateRoot("mapAreaRoot_root");
    _dropDirectionRoot = CreateRoot("dropDirection_root");
}

Ref<SceneObject> VEditorEraseMapBoard::CreateRoot(const std::string& name) {
    return SceneObject::Make(name, currentMapGrid()->object);
}

void VEditorEraseMapBoard::InitMap(VEditorEraseMap& map) {
    using Gesture = VGestureRecognizer2d::GestureType;
    // The board keeps a pointer to the page, which must therefore outlive it. Run this once for
    // each board, since every call appends three more frames to _mapAreaView.
    _eraseMap = &map;
    input()->Init(map.width, map.height);
    input()->RegisterGesture({Gesture::TAP, Gesture::SLIDE}, true);
    currentMapGrid()->InitRoot(map.width, map.height, {0, 0, map.width, map.height});
    currentMapGrid()->groundView()->InitEditorMap(map);
    // The four roots share one shift, the negated position of cell (0, 0) on a board of this size,
    // so what hangs below them has a common origin.
    for (auto& root : {_editorRoot, _cellMaskRoot, _mapAreaRoot, _dropDirectionRoot})
        root->position = Coordinate2Pos(VCoordinate::zero, map.width, map.height) * -1;
    // Red goes to the first sub-area, green and blue to the next two, because UpdateMapArea picks
    // frames by this order.
    for (const Color& color : {Color{1, 0, 0, 1}, Color{0, 1, 0, 1}, Color{0, 0, 1, 1}}) {
        const std::string path = VEraseElementPool::FX_PATH + std::string("fx_editor_area");
        auto line = VResourceManager::CreateSync<LineRenderer>(path, _mapAreaRoot);
        line->startColor = line->endColor = color;
        _mapAreaView.push_back(line);
    }
}

void VEditorEraseMapBoard::SyncMapSize() { currentMapGrid()->groundView()->SyncEditorGround(*_eraseMap); }

// ---- labels ----
void VEditorEraseMapBoard::PutLabel(Labels& labels, VCoordinate co, const std::string& text, float above) {
    Destroy(labels.Get(co));
    auto label = labels[co] = VResourceManager::CreateSync<SceneObject>(OVERLAYS + "Label", _editorRoot);
    label->name = text;
    label->position = Coordinate2Pos(co) + Vector2{0, above};
    label->FindBelow<Text>("text")->text = text;
}

void VEditorEraseMapBoard::Mark(Labels& labels, VCoordinate co, bool value, const std::string& text) {
    if (!value) return Destroy(labels.Get(co));
    // A label that is there already stays. Destroy above doesn't erase the entry, so marking a
    // cell again counts on a Ref to a destroyed object testing false.
    if (!labels.Get(co)) PutLabel(labels, co, text, 0);
}

void VEditorEraseMapBoard::SetDrop(VCoordinate co, int index, CreatorType type, const Elements& elements) {
    // Old label and old special creator go before the early return, so index -1 or a dug-out cell
    // simply clears the place.
    Destroy(_dropViews.Get(co));
    Destroy(GetSpecialCreator(co));
    if (index == -1 || !_eraseMap->IsInside(co)) return;
    if (type == CreatorType::Default) return PutLabel(_dropViews, co, Format("drop{0}", index), ABOVE_MIDDLE);
    // Indices of special generators lie in blocks of Default_Drop_COUNT, one block per type. With
    // n for that count, index 2n + 3 of the type with value 2 is shown as 3.
    const int number = index - VEraseDefine::Default_Drop_COUNT * static_cast<int>(type);
    PutLabel(_dropViews, co, NameOf(type) + std::to_string(number), ABOVE_MIDDLE);
    currentMapGrid()->groundView()->AddSpecialGenPos(*_eraseMap, co, elements);
}

void VEditorEraseMapBoard::SetRope(VCoordinate co, const RopeCells& ropes) {
    Destroy(_ropeViews.Get(co));
    if (ropes.empty()) return;
    std::string text = "绳子";
    // A cell shared by ropes lists them all: place 2 of rope 0 and place 0 of rope 1 give
    // "绳子(0,2)(1,0)".
    for (auto [rope, place] : ropes) text += Format("({0},{1})", rope, place);
    PutLabel(_ropeViews, co, text, ABOVE_MIDDLE);
}

// ---- which way things fall ----
void VEditorEraseMapBoard::SetDropDirection(VCoordinate co, VDirection direction) {
    if (!_eraseMap->IsInBox(co)) return;
    // A reference into the dictionary, so that the view created below is stored for the next call,
    // which then just turns the arrow.
    Ref<VEraseDropDirectionViewEditor>& arrows = _dropDirectionViews[co];
    if (direction == VDirection::NONE) return Destroy(arrows ? arrows->object : nullptr);
    if (!arrows) {
        arrows =
            VResourceManager::CreateSync<VEraseDropDirectionViewEditor>(OVERLAYS + "DropDirection", _dropDirectionRoot);
        arrows->object->position = Coordinate2Pos(co);
    }
    arrows->Init(direction);
}

void VEditorEraseMapBoard::SetDropDirectionDisplay(bool value) { _dropDirectionRoot->SetActive(value); }

// ---- marks, frames, place ----
void VEditorEraseMapBoard::UpdateMaskDisplay(const VMapUtil<int>& marks, const VMapUtil<int>& numbers) {
    for (VCoordinate co : _eraseMap->Area().Columns()) {
        Ref<VEditorCellMask>& mask = _cellMaskViews[co];
        if (!mask) {
            // Masks are made when first needed. One that exists is updated even to 0, or the marks
            // of the kind shown before would remain.
            if (marks.Get(co) == 0 && numbers.Get(co) == 0) continue;
            mask = VResourceManager::CreateSync<VEditorCellMask>(OVERLAYS + "CellMask", _cellMaskRoot);
            mask->object->position = Coordinate2Pos(co);
        }
        mask->Show(marks.Get(co), numbers.Get(co));
    }
}

void VEditorEraseMapBoard::UpdateOffset(VCoordinate offset) {
    const Vector2 shift = Vector2{static_cast<float>(offset.x), static_cast<float>(offset.y)} * CELL_SIZE;
    // The grid's position is set, not added to: offset (2, -1) puts it two cells right and one
    // down, wherever it was. Input gets the same shift so that gestures still meet the cells under
    // them.
    currentMapGrid()->object->position = shift;
    input()->Offset(shift);
}

void VEditorEraseMapBoard::UpdateMapArea() {
    for (auto& line : _mapAreaView) line->object->SetActive(false);
    if (_eraseMap->subAreaCfgs.empty()) return;
    ShowArea(*_mapAreaView[0], _eraseMap->basePoint);
    // One of the three frames belongs to the first sub-area, so at most two further ones are
    // framed; with four in subAreaCfgs the last two get none.
    const size_t frames = std::min(_eraseMap->subAreaCfgs.size(), _mapAreaView.size() - 1);
    for (size_t i = 0; i < frames; ++i) ShowArea(*_mapAreaView[i + 1], _eraseMap->subAreaCfgs[i].basePoint);
}

void VEditorEraseMapBoard::ShowArea(LineRenderer& line, VCoordinate basePoint) {
    const VCoordinate size{_eraseMap->subAreaWidth, _eraseMap->subAreaHeight};
    line.points.clear();
    // The first corner comes again at the end to close the line. Base (1, 2) and size 3 by 4 give
    // (1,2), (1,6), (4,6), (4,2), (1,2), each times CELL_SIZE.
    for (VCoordinate corner : {VCoordinate{0, 0}, VCoordinate{0, size.y}, size, VCoordinate{size.x, 0}, {0, 0}}) {
        const VCoordinate at = (basePoint + corner) * CELL_SIZE;
        line.points.push_back({static_cast<float>(at.x), static_cast<float>(at.y)});
    }
    line.object->SetActive(true);
}
}  // namespace VMatch3Editor
