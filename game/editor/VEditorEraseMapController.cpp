/*
 * Carries out the edits of a level page: most of them change the page first and then bring the
 * board's views in line with it. The controller owns both; InitMap replaces them together, while
 * SetMapSize keeps the page and builds a new board, which InitMapBoard fills with views.
 * SetElement sends a piece to the board, to the queue above it or to the chosen difficulty
 * variant. Marks, plane targets and the pieces of generators are kept here beside the page, and
 * Save and Load join them with the page's own part of the level data.
 */
#include "game/editor/VEditorEraseMapController.h"

#include "game/board/VEraseGroundView.h"
#include "game/board/views/ObstacleViews.h"
#include "game/editor/VEditorEraseMapBoard.h"
#include "game/editor/VEditorLevelSettings.h"
#include "game/editor/VEditorUIBuilder.h"
#include "game/level/VEraseManager.h"
#include "game/match3/engine/VMapPickeUtil.h"

namespace VMatch3Editor {
using enum VElementName;

VEditorEraseMapController::VEditorEraseMapController(const Ref<Rect>& mapArea) : _mapArea(mapArea) {
    // Comes first, since UpdateSubArea draws on the board that this creates. FillDefaultMap is not
    // called here; whoever wants a filled page calls it.
    InitMap(VEraseDefine::DEFAULT_MAP_W, VEraseDefine::DEFAULT_MAP_H, VEraseDefine::DEFAULT_MAP_W,
            VEraseDefine::DEFAULT_MAP_H);
    UpdateSubArea();
}

VEditorEraseMapController::~VEditorEraseMapController() {
    if (_eraseMapBoard) Destroy(_eraseMapBoard->object);
}

// ---- the page ----
void VEditorEraseMapController::InitMap(int width, int height, int subAreaWidth, int subAreaHeight) {
    if (_eraseMapBoard) Destroy(_eraseMapBoard->object);  // its views look at elements of the old map
    _eraseMap = Own<VEditorEraseMap>::Make();
    _eraseMap->InitMap(width, height);
    _eraseMap->SetSubAreaSize(subAreaWidth, subAreaHeight);
    // Back to the usual page, or SetElement would go on writing to a variant that the new page may
    // not have.
    _difficultyIndex = 0;
    _generatorElements.Clear();
    _presetPlaneTargets.clear();
    for (auto& marks : _marks) marks = {width, height, 0};
    CreateMapBoard();
}

void VEditorEraseMapController::CreateMapBoard() {
    // SetMapSize comes here with the old board still standing. The new one has no views of
    // elements yet; InitMapBoard adds them.
    if (_eraseMapBoard) Destroy(_eraseMapBoard->object);
    _eraseMapBoard = VEraseManager::LoadMapBoard<VEditorEraseMapBoard>();
    _eraseMapBoard->InitMap(*_eraseMap);
    _eraseMapBoard->FixBoardIntoRect(_mapArea);
}

void VEditorEraseMapController::FillDefaultMap() {
    for (VCoordinate co : _eraseMap->Area().Columns()) {
        // Needs difficulty index 0, since with another one SetElement would fill the variant
        // instead of the board. Dug-out cells come back on the way.
        SetElement(co, RANDOM);
        // Generator 0 feeds the top row, y = 8 on a board 9 high. The piece is set first because
        // the board shows a generator just where a cell exists.
        if (co.y == _eraseMap->height - 1) SetDrop(co, 0, CreatorType::Default, {});
        SetDropDirection(co, VDirection::NONE);
    }
}

void VEditorEraseMapController::SetMapSize(int width, int height) {
    // An impossible size is ignored without a message, and page and board stay as they are.
    if (!VEditorEraseMap::IsPossibleSize(width, height)) return;
    _eraseMap->ResizeMap(width, height);
    for (auto& marks : _marks) marks.Resize(width, height);
    // Runs after ResizeMap, so IsInBox judges by the new size: going from 9 to 7 columns drops a
    // target at (8, 3). The later targets move up in number.
    std::erase_if(_presetPlaneTargets, [this](VCoordinate co) { return !_eraseMap->IsInBox(co); });
    CreateMapBoard();
    InitMapBoard();
}

void VEditorEraseMapController::SetSubAreaSize(int width, int height) {
    _eraseMap->SetSubAreaSize(width, height);
    UpdateSubArea();
}

void VEditorEraseMapController::UpdateSubArea() { _eraseMapBoard->UpdateMapArea(); }
void VEditorEraseMapController::UpdateOffset(VCoordinate offset) { _eraseMapBoard->UpdateOffset(offset); }

// ---- views of a whole page ----
void VEditorEraseMapController::InitMapBoard() {
    // Expects a board fresh from CreateMapBoard. The views of elements come first, since the steps
    // on glass, button chains and phones further down change views that must exist by then.
    _eraseMapBoard->SyncMapSize();
    for (VCoordinate co : _eraseMap->Area().Columns()) ShowCell(co);
    for (VEraseElement* e : _eraseMap->GetAllPrePlacedElements()) _eraseMapBoard->CreateElement(e);
    for (auto& variant : _eraseMap->difficultyCfgs)
        for (VEraseElement* e : variant.elements) ShowDifficultyElement(*e);
    // The loop above created the views of all variants; this hides those that aren't of the
    // current one.
    ChangeDifficultyIndex(_difficultyIndex);
    ShowRopes();
    SyncBamboo();
    FixGlassAlpha();
    UpdateButtonChain();
    UpdatePhone();
    UpdateSubArea();
}

void VEditorEraseMapController::ShowCell(VCoordinate co) {
    // Drawn before the test for a cell, so a dug-out place shows its direction too.
    _eraseMapBoard->SetDropDirection(co, _eraseMap->dropDirections.Get(co));
    if (!_eraseMap->IsInside(co)) return;
    for (VCellShape shape : {VCellShape::CENTER, VCellShape::SOUTH, VCellShape::WEST})
        for (int layer = 1; layer < VEraseCell::LAYERS; ++layer)
            _eraseMapBoard->CreateElement(_eraseMap->GetElement(co, static_cast<VElementLayer>(layer), shape));
    ShowMarks(co);
}

// The page keeps the marks of a cell that was dug out: they come back with it.
void VEditorEraseMapController::ShowMarks(VCoordinate co) {
    auto info = _eraseMap->GetExtraInfo(co);
    // Without extra info the index is -1, which makes the board remove the generator's label.
    const int index = info ? info->dropIndex : -1;
    _eraseMapBoard->SetDrop(co, index, info ? info->type : CreatorType::Default, _generatorElements.Get(index));
    _eraseMapBoard->SetCollectPoint(co, info && info->collectPoint);
    _eraseMapBoard->SetCollectionDrop(co, info && info->collectionDrop);
}

void VEditorEraseMapController::ShowRopes() {
    // Gathered by cell first, because a cell can belong to more than one rope and has a single
    // label. Cells that no rope crosses get an empty list below, which takes away a label left
    // from before.
    Dict<VCoordinate, VEditorEraseMapBoard::RopeCells> labels;
    for (auto& rope : _eraseMap->ropeList)
        for (int i = 0; i < rope.ropeCells.Count(); ++i)
            labels[rope.ropeCells[static_cast<size_t>(i)]].push_back({rope.ropeIndex, i});
    for (VCoordinate co : _eraseMap->Area().Columns()) _eraseMapBoard->SetRope(co, labels.Get(co));
}

// ---- elements ----
void VEditorEraseMapController::SetElement(VCoordinate co, VElementName name, const std::string& param,
                                           VCellShape shape) {
    // Tested before the variant, so a place outside the board goes to the queue whichever variant
    // is chosen. On a board 9 high, (3, 10) is slot (3, 1) of the queue.
    if (!_eraseMap->IsInBox(co))
        SetPrePlaceElement(co, name, param);
    else if (_difficultyIndex != 0)
        SetDifficultyElement(co, name);
    else
        SetCommonElement(co, name, param, shape);
}

void VEditorEraseMapController::SetCommonElement(VCoordinate co, VElementName name, const std::string& param,
                                                 VCellShape shape) {
    if (name == NULL_) {
        RemoveCell(co);
        return;
    }
    // Air stands alone: all other layers of the cell are cleared, not just the one it is set in.
    if (name == AIR) RemoveAllElement(co);
    VEraseElement* e = _eraseMap->factory.Create(name, param, shape);
    e->coordinate = co;
    // All covered cells are tested before the first is changed. On a board 9 wide, a piece that
    // would cover x = 8 and x = 9 is refused whole, rather than set in part.
    for (VCoordinate covered : e->GetCoordinates())
        if (!_eraseMap->IsInBox(covered)) return;
    for (VCoordinate covered : e->GetCoordinates()) {
        const VEraseElement* object = _eraseMap->GetElement(covered, VElementLayer::OBJECT);
        // Air gives way to a piece of any layer. The next line alone would leave it there, as it
        // clears just the layer and shape of the new piece.
        if (object && object->name == AIR) RemoveElement(VElementLayer::OBJECT, covered);
        RemoveElement(e->layer, covered, shape);
        // A dug-out cell has to be there again before a piece can be set in it.
        AddCell(covered);
        // Each covered cell holds the same element, which is why its view is created once, after
        // the loop.
        _eraseMap->SetElement(covered, e, false);
    }
    _eraseMapBoard->CreateElement(e);
    if (name == PHONE) UpdatePhone();
}

void VEditorEraseMapController::AddCell(VCoordinate co) {
    // For a cell that exists nothing happens, which spares SetCommonElement a new drawing of the
    // ground at each piece.
    if (_eraseMap->IsInside(co)) return;
    _eraseMap->AddCell(co);
    ShowMarks(co);
    _eraseMapBoard->SyncMapSize();
}

static void ReleaseView(VEraseElement* e, bool keepForLater) {
    if (e && e->view) e->view->Release(keepForLater);
}

void VEditorEraseMapController::RemoveElement(VElementLayer layer, VCoordinate co, VCellShape shape) {
    VEraseElement* removed = _eraseMap->RemoveElement(co, layer, shape);
    ReleaseView(removed, true);
    // A rope that loses a part falls as a whole, so the views of the remaining pieces go too, and
    // the labels are written anew because the places may have changed.
    if (!removed || layer != VElementLayer::ROPE) return;
    for (VEraseElement* piece : _eraseMap->RemoveBrokenRopes()) ReleaseView(piece, true);
    ShowRopes();
}

void VEditorEraseMapController::RemoveAllElement(VCoordinate co) {
    for (int layer = 0; layer < VEraseCell::LAYERS; ++layer)
        for (VCellShape shape : {VCellShape::CENTER, VCellShape::WEST, VCellShape::SOUTH})
            RemoveElement(static_cast<VElementLayer>(layer), co, shape);
}

void VEditorEraseMapController::RemoveCell(VCoordinate co) {
    // The elements go first, while the map still has the cell to find them in; otherwise their
    // views would stay on the board.
    RemoveAllElement(co);
    _eraseMap->RemoveCell(co);
    ShowMarks(co);
    _eraseMapBoard->SyncMapSize();
}

void VEditorEraseMapController::SetElementAlpha(VCoordinate co, VElementLayer layer, float alpha) {
    const VEraseElement* e = _eraseMap->GetElement(co, layer);
    if (e && e->view) e->view->SetAlpha(alpha);
}

void VEditorEraseMapController::FixGlassAlpha() { FixAlpha(VElementLayer::SAND, VElementGroup::GLASS); }
void VEditorEraseMapController::FixPuddingAlpha() { FixAlpha(VElementLayer::ICE, VElementGroup::PUDDING); }
void VEditorEraseMapController::FixAlpha(VElementLayer layer, VElementGroup group) {
    // Works on views that exist already; SetElementAlpha passes over an element without one, so
    // run this after the views are created.
    for (VCoordinate co : _eraseMap->Area().Columns())
        if (const VEraseElement* e = _eraseMap->GetElement(co, layer); e && e->group == group)
            SetElementAlpha(co, layer, 0.6f);
}

// ---- elements of the difficulty variants ----
void VEditorEraseMapController::SetDifficultyElement(VCoordinate co, VElementName name) {
    // The old piece goes before the new name is looked at, so a refused name still clears the
    // cell. Its view was changed by SetToSpecialElement and is released with false, unlike those
    // of the board.
    ReleaseView(_eraseMap->RemoveDifficultyElement(_difficultyIndex, co), false);
    // Relies on the order of VElementName: EMPTY and the names before it clear the cell and put
    // nothing in.
    if (name <= EMPTY) return;
    // What the variant had in this cell is gone even when nothing can take its place.
    if (VElementKind::Of(name).layer != VElementLayer::OBJECT) return Log::Info("只能配置元素层元素");
    if (VEraseElement* e = _eraseMap->SetDifficultyElement(_difficultyIndex, co, name)) ShowDifficultyElement(*e);
}

void VEditorEraseMapController::ShowDifficultyElement(VEraseElement& e) {
    if (auto view = _eraseMapBoard->CreateElement(&e)) view->SetToSpecialElement();
}

void VEditorEraseMapController::ChangeDifficultyIndex(int index) {
    // SetElement writes to this variant from now on. With index 2 the pieces of difficultyCfgs[2]
    // are visible and those of the other variants hidden; the board's own pieces are not touched.
    _difficultyIndex = index;
    for (int i = 0; i < _eraseMap->difficultyCfgs.Count(); ++i)
        for (VEraseElement* e : _eraseMap->difficultyCfgs[static_cast<size_t>(i)].elements)
            if (e->view) e->view->SetVisiable(i == index);
}

// ---- what falls in first ----
static bool MayFallIn(VElementName name) {
    // Four names pass without the menu. Any other must be found in the menu that BuildDropCfg
    // makes; an empty menu name means it isn't there.
    return name == EMPTY || name == NULL_ || name == RANDOM || name == LIMIT_RANDOM_NORMAL ||
           !VEditorLevelSettings::GetDropElementMenuName(name, VEditorUIBuilder::BuildDropCfg()).empty();
}

VEraseElement* VEditorEraseMapController::SetPrePlaceElement(VCoordinate co, VElementName name,
                                                             const std::string& param) {
    // A refused name returns null and leaves the queued piece and its view alone.
    if (!MayFallIn(name)) return nullptr;
    // Has to precede SetPrePlacedElememt, which puts another element in the slot; after that the
    // old view could no longer be reached through the page.
    ReleaseView(_eraseMap->RemovePrePlacedElement(co), true);
    VEraseElement* e = _eraseMap->SetPrePlacedElememt(co, name, param);
    _eraseMapBoard->CreateElement(e);
    return e;
}

// ---- packing boxes: a centre and its four neighbours ----
static bool IsPackingBox(const VEraseElement* e) {
    return e && (e->group == VElementGroup::PACKING_BOX_CENTER || e->group == VElementGroup::PACKING_BOX_BORDER);
}

void VEditorEraseMapController::SetPackingBox(VCoordinate co, VElementName name, const std::string& param) {
    const std::array plus{co, co + VDirection::TOP, co + VDirection::BOTTOM, co + VDirection::LEFT,
                          co + VDirection::RIGHT};
    const VEraseElement* there = _eraseMap->GetElement(co, VElementLayer::OBJECT);
    const bool isCenter = there && there->group == VElementGroup::PACKING_BOX_CENTER;
    if (name == EMPTY) {
        // Emptying works from the centre alone; on a border cell the call does nothing.
        if (isCenter) RemovePackingBox(co);
        return;
    }
    // The whole plus must fit. On a board 9 by 9 a centre at (0, 4) is refused, because its left
    // part would be at (-1, 4).
    if (!std::ranges::all_of(plus, [&](VCoordinate part) { return _eraseMap->IsInBox(part); })) return;
    if (isCenter) {
        // The box stands already, so just its centre is replaced. It keeps its own param, and the
        // one passed in is ignored.
        SetCommonElement(co, name, there->param, VCellShape::CENTER);
    } else {
        // Two loops on purpose: old boxes that overlap the plus are removed whole before the first
        // new part is set. In a single loop, removing a later one could take away parts just
        // placed.
        for (VCoordinate part : plus) RemovePackingBox(part);
        for (VCoordinate part : plus)
            SetCommonElement(part, part == co ? name : PACKING_BOX_BORDER, param, VCellShape::CENTER);
    }
    InitPackingBox();
}

void VEditorEraseMapController::RemovePackingBox(VCoordinate co) {
    for (VCoordinate part : VMapPickeUtil::GetPackingBoxCos(*_eraseMap, co)) RemoveElement(VElementLayer::OBJECT, part);
}

void VEditorEraseMapController::InitPackingBox() {
    // The page is brought up to date before the views read from it. It takes no coordinate, so
    // every box on the board is redone, not just the one that changed.
    _eraseMap->InitPackingBox();
    for (VCoordinate co : _eraseMap->Area().Columns())
        if (VEraseElement* e = _eraseMap->GetElement(co, VElementLayer::OBJECT); IsPackingBox(e) && e->view)
            e->view->InitElement(*e);
}

void VEditorEraseMapController::SetPackingBoxColor(VCoordinate co, const std::string& param) {
    VEraseElement* e = _eraseMap->GetElement(co, VElementLayer::OBJECT);
    if (!IsPackingBox(e)) return;
    // Changes this one part, centre or border; the other cells of the box keep their param.
    e->param = param;
    if (e->view) e->view->InitElement(*e);
}

// ---- walls ----
void VEditorEraseMapController::SetBamboo(VCoordinate co, bool horizon) {
    VEraseElement* wall = _eraseMap->factory.Create(horizon ? BAMBOO_H : BAMBOO_V);
    wall->coordinate = co;
    (horizon ? _eraseMap->bambooHList : _eraseMap->bambooVList).Set(co, wall);
    SyncBamboo();
}

void VEditorEraseMapController::RemoveBamboo(VCoordinate co, bool horizon) {
    (horizon ? _eraseMap->bambooHList : _eraseMap->bambooVList).Set(co, nullptr);
    SyncBamboo();
}

void VEditorEraseMapController::SyncBamboo() {
    // Walls stand between cells and at the rim, so there is one more place each way than there are
    // cells: a board of 9 by 9 goes through 10 by 10 corners.
    for (VCoordinate corner : VMapArea(0, 0, _eraseMap->width + 1, _eraseMap->height + 1).Columns())
        _eraseMapBoard->CreateBamboo(corner, *_eraseMap);
}

// ---- phones ----
void VEditorEraseMapController::UpdatePhone() {
    Dict<int, List<VErasePhoneElement*>> lines;
    for (VCoordinate co : _eraseMap->Area().Columns())
        if (auto* phone = dynamic_cast<VErasePhoneElement*>(_eraseMap->GetElement(co, VElementLayer::OBJECT)))
            lines[phone->phoneIndex].push_back(phone);
    for (auto& [index, phones] : lines) {
        // A phone's number in its line follows the time it was created; phones of equal time keep
        // the order in which the cells were visited.
        std::ranges::stable_sort(phones, {}, &VErasePhoneElement::createTime);
        // A phone just placed may not know which line precedes its own, so the first phone that
        // knows tells the rest: -1, 2, -1 becomes 2, 2, 2. If none knows, all get -1.
        auto known = std::ranges::find_if(phones, [](auto* phone) { return phone->prePhoneIndex >= 0; });
        const int previous = known == phones.end() ? -1 : (*known)->prePhoneIndex;
        for (int i = 0; i < phones.Count(); ++i) {
            VErasePhoneElement& phone = *phones[static_cast<size_t>(i)];
            phone.prePhoneIndex = previous;
            if (auto* view = dynamic_cast<VErasePhoneView*>(phone.view.get())) view->InitForEditor(i);
        }
    }
}

void VEditorEraseMapController::SetPrePhoneLine(int currentIndex, int preIndex) {
    // A line can't precede itself; such a request is dropped.
    if (currentIndex == preIndex) return;
    _eraseMap->SetPrePhoneLine(currentIndex, preIndex);
    UpdatePhone();
}

// ---- button chains ----
VEraseButtonChainElement* VEditorEraseMapController::ButtonAt(VCoordinate co) const {
    return dynamic_cast<VEraseButtonChainElement*>(_eraseMap->GetElement(co, VElementLayer::OBJECT));
}

void VEditorEraseMapController::SetButtonChain(VCoordinate co, int chain, int level) {
    _eraseMap->SetButtonChain(co, chain, level);
    UpdateButtonChain();
}

void VEditorEraseMapController::SetButtonChainConnection(VCoordinate co, bool vertical, int chain) {
    // A connection is named by one cell and a flag: from (2, 3) it leads up to (2, 4) if vertical,
    // otherwise right to (3, 3).
    _eraseMap->SetButtonChainConnection({co, co + (vertical ? VDirection::TOP : VDirection::RIGHT)}, chain);
    UpdateButtonChain();
}

void VEditorEraseMapController::RemoveButtonChainConnection(VCoordinate co, VDirection direction) {
    // The caller names no chain, so the connection is taken out of all of them.
    for (auto& group : _eraseMap->buttonChainListDatas)
        std::erase(group.connections, VEditorEraseMap::CoConnection(co, co + direction));
    UpdateButtonChain();
}

void VEditorEraseMapController::RemoveButtonChain(VCoordinate co, int chain) {
    const bool isShared = std::ranges::any_of(_eraseMap->buttonChainListDatas, [&](auto& group) {
        return group.buttonChainListIndex != chain && group.buttonChainCells.Contains(co);
    });
    // A button that another chain also uses stays on the board and just leaves this one. If it is
    // in chains 1 and 2, removing it from 1 keeps it, and removing it from 2 afterwards deletes
    // it. With -1 it goes in any case.
    if (chain == -1 || !isShared) RemoveElement(VElementLayer::OBJECT, co);
    _eraseMap->RemoveButtonChain(co, chain);
    UpdateButtonChain();
}

void VEditorEraseMapController::RemoveAllConnectedButton(VCoordinate co, int chain) {
    List<VCoordinate> marked;
    // The whole group is collected before the first removal, because RemoveButtonChain renews the
    // connections that this walk follows.
    MarkConnectedCos(co, chain, marked);
    for (VCoordinate connected : marked) RemoveButtonChain(connected, chain);
}

void VEditorEraseMapController::MarkConnectedCos(VCoordinate co, int chain, List<VCoordinate>& marked) const {
    const VEraseButtonChainElement* button = ButtonAt(co);
    const bool isInChain = button && button->buttonChainList && button->buttonChainList->buttonChainListIndex == chain;
    // Ends the walk at cells without a button of this chain. The test for marked cells ends it in
    // a ring, where the recursion would otherwise go round forever.
    if (!isInChain || marked.Contains(co)) return;
    marked.push_back(co);
    for (VDirection direction : button->connectedDirs) MarkConnectedCos(co + direction, chain, marked);
}

void VEditorEraseMapController::UpdateButtonChain() {
    for (auto& group : _eraseMap->buttonChainListDatas) {
        // Two passes: every button of the chain is tied to its group before any of them works out
        // its connections, since those can lead to buttons later in the list.
        for (VCoordinate co : group.buttonChainCells)
            if (auto* button = ButtonAt(co)) button->Init(group, *_eraseMap);
        for (VCoordinate co : group.buttonChainCells)
            if (auto* button = ButtonAt(co)) {
                button->updateConnectedButtonChainConnects();
                if (button->view) button->view->InitElement(*button);
            }
    }
}

// ---- where things come from and go to ----
void VEditorEraseMapController::SetDrop(VCoordinate co, int index, CreatorType type,
                                        const List<VElementName>& elements) {
    // The pieces belong to the index, not to the cell: cells fed by the same generator share one
    // list, and the latest call decides it. Stored before ShowMarks, which reads it.
    _generatorElements[index] = elements;
    _eraseMap->SetDrop(co, index, type);
    ShowMarks(co);
}

// The cell loses its generator, but the pieces noted under the old index remain, as other cells
// may still use it.
void VEditorEraseMapController::RemoveDrop(VCoordinate co) { SetDrop(co, -1, CreatorType::Default, {}); }

void VEditorEraseMapController::SetDropDirection(VCoordinate co, VDirection direction) {
    _eraseMap->SetDropDirection(co, direction);
    _eraseMapBoard->SetDropDirection(co, direction);
    // The worm hole asks the page for the direction instead of using the argument, which may be
    // NONE. A dug-out cell has no direction to ask for.
    if (_eraseMap->IsInside(co))
        _eraseMapBoard->currentMapGrid()->groundView()->UpdateWormHole(co, _eraseMap->GetCellDirection(co, true));
}

void VEditorEraseMapController::SetCollectPoint(VCoordinate co) { MarkCollectPoint(co, true); }
void VEditorEraseMapController::RemoveCollectPoint(VCoordinate co) { MarkCollectPoint(co, false); }
void VEditorEraseMapController::MarkCollectPoint(VCoordinate co, bool value) {
    // The page first: ShowMarks redraws from what the page says, not from the value passed here.
    _eraseMap->SetCollectPoint(co, value);
    ShowMarks(co);
}

void VEditorEraseMapController::SetCollectionDrop(VCoordinate co) { MarkCollectionDrop(co, true); }
void VEditorEraseMapController::RemoveCollectionDrop(VCoordinate co) { MarkCollectionDrop(co, false); }
void VEditorEraseMapController::MarkCollectionDrop(VCoordinate co, bool value) {
    _eraseMap->SetCollectionDrop(co, value);
    ShowMarks(co);
}

void VEditorEraseMapController::AddWormHole(VCoordinate co, bool isHead, int index) {
    // Changes the ground view alone; nothing is written to the page.
    if (!_eraseMap->IsInside(co)) return;
    auto ground = _eraseMapBoard->currentMapGrid()->groundView();
    ground->AddWormHole(co, isHead, _eraseMap->GetCellDirection(co, true));
    ground->SetWormHoleColor(co, index);
}

void VEditorEraseMapController::RemoveWormHole(VCoordinate co) {
    _eraseMapBoard->currentMapGrid()->groundView()->RemoveWormHole(co);
}

// ---- marks ----
void VEditorEraseMapController::SetMark(Mark kind, VCoordinate co, int value) {
    _marks[kind].Set(co, value);
    // Switches the board to this kind of mark, whichever was displayed before.
    Display(kind, true);
}

void VEditorEraseMapController::Display(Mark kind, bool value) {
    if (!value) return;  // the kind that is displayed instead takes its place
    VMapUtil<int> numbers;
    if (kind == PlaneTarget) {
        numbers = {_eraseMap->width, _eraseMap->height, 0};
        // Counts from 1, since the mask shows no number for 0. Numbers follow the list: when the
        // first of three targets is removed, the others become 1 and 2.
        for (int i = 0; i < _presetPlaneTargets.Count(); ++i)
            numbers.Set(_presetPlaneTargets[static_cast<size_t>(i)], i + 1);
    }
    _eraseMapBoard->UpdateMaskDisplay(_marks[kind], numbers);
}

void VEditorEraseMapController::SetPlaneTargetCell(VCoordinate co, bool value) {
    constexpr int blue = 3;
    if (!value) RemovePresetPlaneTarget(co);
    // A cell is painted if it was really taken as a target; a refused one keeps the mark it had.
    if (!value || SetPresetPlaneTarget(co)) _marks[PlaneTarget].Set(co, value ? blue : 0);
    Display(PlaneTarget, true);
}

bool VEditorEraseMapController::SetPresetPlaneTarget(VCoordinate co) {
    // A target counts once, and it needs something to hit. New ones go to the end, so the list
    // keeps the order of choice.
    if (_presetPlaneTargets.Contains(co) || !HasSomethingToHit(co)) return false;
    _presetPlaneTargets.push_back(co);
    return true;
}

void VEditorEraseMapController::RemovePresetPlaneTarget(VCoordinate co) { _presetPlaneTargets.Remove(co); }
bool VEditorEraseMapController::HasSomethingToHit(VCoordinate co) const {
    const VEraseElement* top = _eraseMap->GetTopElement(co);
    return top && top->group != VElementGroup::EMPTY && top->name != AIR;
}

// ---- level files ----
static void SaveMarks(const VMapUtil<int>& marks, VEraseMapData::ItemBoosterConfig& config) {
    for (VCoordinate co : VMapArea(0, 0, marks.width, marks.height).Columns()) {
        // The config has lists for marks 1 and 2; a cell with any other value goes into neither.
        if (marks.Get(co) == 1) config.special1Cells.push_back(co);
        if (marks.Get(co) == 2) config.special2Cells.push_back(co);
    }
}

static void LoadMarks(const VEraseMapData::ItemBoosterConfig& config, VMapUtil<int>& marks) {
    for (VCoordinate co : config.special1Cells) marks.Set(co, 1);
    // Runs second, so a cell named in both lists ends up with 2.
    for (VCoordinate co : config.special2Cells) marks.Set(co, 2);
}

void VEditorEraseMapController::Save(VEraseMapData& data) const {
    // The lists below are appended to, so data should come in empty.
    _eraseMap->Save(data);
    SaveMarks(_marks[CellWeight], data.cellWeightConfig);
    SaveMarks(_marks[ItemBooster], data.itemBoosterConfig);
    SaveMarks(_marks[CollectionWeight], data.collectionWeightConfig);
    SaveMarks(_marks[GiftBoxWeight], data.giftBoxWeightConfig);
    for (VCoordinate co : _eraseMap->Area().Columns())
        if (_marks[IntroCell].Get(co) != 0) data.introCells.push_back(co);
    // A target whose piece has been removed since it was chosen is left out of the data but stays
    // in the controller's list. The order, and with it the numbering, is kept.
    std::ranges::copy_if(_presetPlaneTargets, std::back_inserter(data.presetPlaneTargets),
                         [&](VCoordinate co) { return HasSomethingToHit(co); });
}

void VEditorEraseMapController::Load(const VEraseMapData& data) {
    // Gives the fresh page of the right size that the page's Load needs, and empties marks,
    // targets and generator pieces, which are added to below.
    InitMap(data.width, data.height, data.subAreaWidth, data.subAreaHeight);
    _eraseMap->Load(data);
    // A generator's index is its position in data.creators. The lists must be filled before
    // InitMapBoard, which hands them to the board with each generator.
    for (int i = 0; i < data.creators.Count(); ++i)
        for (auto& drop : data.creators[static_cast<size_t>(i)].elements)
            _generatorElements[i].push_back(*ParseEnum<VElementName>(drop.k));
    InitMapBoard();
    LoadMarks(data.cellWeightConfig, _marks[CellWeight]);
    LoadMarks(data.itemBoosterConfig, _marks[ItemBooster]);
    LoadMarks(data.collectionWeightConfig, _marks[CollectionWeight]);
    LoadMarks(data.giftBoxWeightConfig, _marks[GiftBoxWeight]);
    for (VCoordinate co : data.introCells) _marks[IntroCell].Set(co, 1);
    // Comes after the elements are loaded, as a target with nothing to hit would be refused. Going
    // in the order of the data restores the numbers.
    for (VCoordinate co : data.presetPlaneTargets) SetPlaneTargetCell(co, true);
}

// ---- counts ----
template <class Counts> static int CountCells(const VEditorEraseMap& map, Counts counts) {
    // Goes cell by cell, so a piece that covers four cells counts four times. Cells without an
    // object, or with one that HasCell denies, are left out.
    return static_cast<int>(std::ranges::count_if(map.Area().Columns(), [&](VCoordinate co) {
        const VEraseElement* object = map.GetElement(co, VElementLayer::OBJECT);
        return object && VEraseDefine::HasCell(object->name) && counts(co);
    }));
}

int VEditorEraseMapController::CountCellInMap() const {
    return CountCells(*_eraseMap, [](VCoordinate) { return true; });
}

int VEditorEraseMapController::CountCellWithoutJamInMap() const {
    return CountCells(*_eraseMap, [&](VCoordinate co) {
        const VEraseElement* ground = _eraseMap->GetElement(co, VElementLayer::SAND);
        // A cell with nothing in this layer has no jam either and counts: of 81 cells, 12 of them
        // with jam, 69 remain.
        return !ground || ground->name != JAM;
    });
}

int VEditorEraseMapController::CountTargetInMap(VElementLayer layer, VLvTarget target) const {
    return _eraseMap->CountTargetInMap(layer, target);
}
}  // namespace VMatch3Editor
