/*
 * Holds the level page as the editor changes it: cells and elements, feeders and other marks of
 * cells, variants, and groups such as ropes and button chains that span several cells. InitMap
 * starts an empty page, while ResizeMap carries the old one over to a new size in steps that
 * depend on their order. Setters refuse or ignore places where they have nothing to set, so tools
 * can pass on a touched coordinate. Groups are kept in lists beside the cells, and these have to
 * be brought into line when elements go.
 */
#include "game/editor/VEditorEraseMap.h"

#include "game/editor/VEditorLevelSettings.h"

namespace VMatch3Editor {
VEditorEraseMap::VEditorDifficultyCfg::VEditorDifficultyCfg() {
    // A new variant starts with its full set of default creators, of which only the first gets
    // false as the second argument.
    for (int i = 0; i < VEraseDefine::Default_Drop_COUNT; ++i)
        creators.push_back(VEditorLevelSettings::GetCreatorPoint(CreatorType::Default, i > 0));
}

// ---- the page ----
void VEditorEraseMap::InitMap(int w, int h) {
    VEraseMapBase::InitMap(w, h);
    // All of this belongs to the previous level and would otherwise show up in the new one.
    extraInfos_ = {w, h, {}};
    prePlacedItems_ = {w, h, nullptr};
    difficultyCfgs.clear();
    ropeList.clear();
    subAreaCfgs.clear();
    buttonChainListDatas.clear();
    levelTargets = {};
    collectionTargets = {};
    unedited_ = {};
    // Equal weights of 1 favour no entry over another until the designer changes them.
    for (auto& weights : LimitedRandomConfigArr) weights.fill(1);
}

// What a column's top cell gets when there is nothing to take over: drop index 0, where a negative
// index means that the cell does not feed.
static VEditorEraseMap::VEditorCellExtraInfo usualFeeder() {
    VEditorEraseMap::VEditorCellExtraInfo feeder;
    feeder.dropIndex = 0;
    return feeder;
}

// The steps build on each other. Elements that no longer fit go while the old cells still exist,
// and feeders are collected from the old tops. Then the cells are rebuilt and the tables resized,
// the new tops get their feeders, and ropes are checked last, when it is clear which pieces are
// left. An unchanged size returns at once and touches nothing.
void VEditorEraseMap::ResizeMap(int w, int h) {
    if (w == width && h == height) return;
    for (VCoordinate co : Area().Columns()) DropWhatSticksOut(co, w, h);
    const List<VEditorCellExtraInfo> feeders = TakeFeeders();
    RebuildCells(w, h);
    std::erase_if(airCells, [&](VCoordinate co) { return !IsInBox(co); });
    extraInfos_.Resize(w, h);
    dropDirections.Resize(w, h);
    bambooHList.Resize(w, h);
    bambooVList.Resize(w, h);
    prePlacedItems_ = {w, h, nullptr};
    // Columns that existed keep their feeder, and new ones get the usual one. From 7 to 9 columns,
    // 0 to 6 keep theirs and 7 and 8 are new. When the height grows from 9 to 11, a feeder moves
    // from y 8 to y 10.
    for (int x = 0; x < w; ++x) FeedFromTheTop(x, feeders.Has(x) ? feeders[x] : usualFeeder());
    RemoveBrokenRopes();
}

// Gives one entry per column, so the index in the list is the column. Each mark is copied before
// it is cleared; left in place, it would go on feeding from the middle of a taller board.
List<VEditorEraseMap::VEditorCellExtraInfo> VEditorEraseMap::TakeFeeders() {
    List<VEditorCellExtraInfo> feeders;
    for (int x = 0; x < width; ++x) {
        const auto top = TopOf(x);
        feeders.push_back(top ? *GetExtraInfo(*top) : usualFeeder());
        if (top) extraInfos_.Find(*top)->StopFeeding();
    }
    return feeders;
}

void VEditorEraseMap::RebuildCells(int w, int h) {
    // Old height and area are kept because the cells lie column after column, at x * height + y.
    // With height 9 the cell (2, 3) is at 21, with height 11 at 25, so the old list must be read
    // with the old height.
    const int oldHeight = height;
    const VMapArea before = Area();
    auto oldCells = std::exchange(cells_, {});
    width = w;
    height = h;
    summary = {w, h};
    cells_.resize(static_cast<size_t>(w * h));
    for (VCoordinate co : Area().Columns()) {
        if (!before.Contains(co)) {
            AddCell(co);
            // A place which the old board did not reach becomes a cell with a random element. A
            // hole within the old area has no old cell and stays a hole.
            PlaceElement(co, factory.Create(VElementName::RANDOM));
        } else if (const VEraseCell* old = oldCells[static_cast<size_t>(co.x * oldHeight + co.y)].get()) {
            AddCell(co);
            TakeOver(*old);
        }
    }
}

// Searches downwards from the highest y, since holes may lie above the first cell. A column of
// nothing but holes has no top.
std::optional<VCoordinate> VEditorEraseMap::TopOf(int column) const {
    for (VCoordinate co{column, height - 1}; co.y >= 0; --co.y)
        if (IsInside(co)) return co;
    return std::nullopt;
}

void VEditorEraseMap::FeedFromTheTop(int column, const VEditorCellExtraInfo& before) {
    const auto top = TopOf(column);
    if (!top) return;
    VEditorCellExtraInfo& now = *extraInfos_.Find(*top);
    // A top cell that feeds already keeps its own setting. The collection mark is joined and not
    // replaced, so neither the old nor the new one is lost.
    if (now.dropIndex < 0) {
        now.dropIndex = before.dropIndex;
        now.type = before.type;
    }
    now.collectionDrop |= before.collectionDrop;
}

void VEditorEraseMap::DropWhatSticksOut(VCoordinate co, int w, int h) {
    for (int layer = 0; layer < VEraseCell::LAYERS; ++layer) {
        const VEraseElement* e = GetElement(co, static_cast<VElementLayer>(layer));
        // Ending exactly at the border is allowed: with a new width of 7, an element 2 wide at x 5
        // stays, as 5 + 2 is 7, and one at x 6 goes.
        if (e && (e->coordinate.x + e->width > w || e->coordinate.y + e->height > h)) RemoveElement(co, e->layer);
    }
}

// The new cell must have been added before, as it is used without a test. The elements themselves
// move over and are not copied, so pointers to them stay good.
void VEditorEraseMap::TakeOver(const VEraseCell& old) {
    VEraseCell& cell = *GetCell(old.coordinate);
    cell.loadedDirection = old.loadedDirection;
    for (int shape = 0; shape < static_cast<int>(VCellShape::COUNT); ++shape)
        for (int layer = 0; layer < VEraseCell::LAYERS; ++layer) {
            const auto at = static_cast<VElementLayer>(layer);
            if (VEraseElement* e = old.Get(at, static_cast<VCellShape>(shape))) cell.Set(at, e);
        }
}

// Takes the size as it is; limiting it to the board is up to the caller, as SetMapSize in the
// dialog does.
void VEditorEraseMap::SetSubAreaSize(int w, int h) {
    subAreaWidth = w;
    subAreaHeight = h;
}

// ---- marks of cells ----
Ptr<const VEditorEraseMap::VEditorCellExtraInfo> VEditorEraseMap::GetExtraInfo(VCoordinate co) const {
    // A hole has an entry in the table too, but callers get null for it, as they do outside the
    // board.
    return IsInside(co) ? extraInfos_.Find(co) : nullptr;
}

void VEditorEraseMap::SetDrop(VCoordinate co, int index, CreatorType type) {
    if (!IsInside(co)) return;
    extraInfos_.Find(co)->dropIndex = index;
    extraInfos_.Find(co)->type = type;
}

void VEditorEraseMap::SetDropDirection(VCoordinate co, VDirection direction) {
    // The direction is kept twice, in the cell and in the table, and both have to be set together.
    // A hole has no cell, so there only the table is asked.
    if (VEraseCell* cell = GetCell(co)) cell->loadedDirection = direction;
    dropDirections.Set(co, direction);
}

void VEditorEraseMap::SetCollectionDrop(VCoordinate co, bool value) {
    if (auto info = extraInfos_.Find(co)) info->collectionDrop = value;
}

void VEditorEraseMap::SetCollectPoint(VCoordinate co, bool value) {
    if (auto info = extraInfos_.Find(co)) info->collectPoint = value;
}

// ---- elements that are not on the board ----
VEraseElement* VEditorEraseMap::SetPrePlacedElememt(VCoordinate co, VElementName name, std::string_view param) {
    // The slot is tested before the element is made, so a refused place leaves no stray element
    // behind. slotOf gives the place in the table, while the element keeps the coordinate that was
    // asked for.
    if (!prePlacedItems_.Find(slotOf(co))) return nullptr;
    VEraseElement* e = factory.Create(name, param);
    e->coordinate = co;
    prePlacedItems_.Set(slotOf(co), e);
    return e;
}

VEraseElement* VEditorEraseMap::RemovePrePlacedElement(VCoordinate co) { return prePlacedItems_.Get(slotOf(co)); }

List<VEraseElement*> VEditorEraseMap::GetAllPrePlacedElements() const {
    List<VEraseElement*> all;
    for (VCoordinate slot : Area().Columns())
        if (VEraseElement* e = prePlacedItems_.Get(slot)) all.push_back(e);
    return all;
}

// Only variants from index 1 on take elements of their own here; index 0 and unknown ones give
// null. Elements are added at the end, and several may share a coordinate.
VEraseElement* VEditorEraseMap::SetDifficultyElement(int index, VCoordinate co, VElementName name) {
    if (index < 1 || !difficultyCfgs.Has(index)) return nullptr;
    VEraseElement* e = factory.Create(name);
    e->coordinate = co;
    difficultyCfgs[static_cast<size_t>(index)].elements.push_back(e);
    return e;
}

VEraseElement* VEditorEraseMap::RemoveDifficultyElement(int index, VCoordinate co) {
    if (index < 1 || !difficultyCfgs.Has(index)) return nullptr;
    auto& elements = difficultyCfgs[static_cast<size_t>(index)].elements;
    // Runs from the end, so of several elements at one coordinate the one added last goes first.
    // Testing before counting down lets the unsigned index visit 0 and stop, and an empty list is
    // never entered.
    for (size_t i = elements.size(); i-- > 0;)
        if (elements[i]->coordinate == co) return elements.Take(i);
    return nullptr;
}

// ---- what belongs together ----
void VEditorEraseMap::SetPrePhoneLine(int currentIndex, int preIndex) {
    // Each phone with this index is changed, so those that share one always point to the same
    // predecessor.
    for (VCoordinate co : Area().Columns())
        if (auto* phone = objectAs<VErasePhoneElement>(co); phone && phone->phoneIndex == currentIndex)
            phone->prePhoneIndex = preIndex;
}

// Adds the button to its chain, starting the chain with it if there is none yet. Adding a button
// twice changes nothing.
void VEditorEraseMap::SetButtonChain(VCoordinate co, int chain, int /*level*/) {
    bool isKnown = false;
    for (auto& group : buttonChainListDatas) {
        if (group.buttonChainListIndex != chain) continue;
        isKnown = true;
        if (!group.buttonChainCells.Contains(co)) group.buttonChainCells.push_back(co);
    }
    if (isKnown) return;
    auto& group = buttonChainListDatas.emplace_back();
    group.buttonChainListIndex = chain;
    group.buttonChainCells = {co};
}

void VEditorEraseMap::SetButtonChainConnection(const CoConnection& connection, int chain) {
    if (!IsInBox(connection.co1) || !IsInBox(connection.co2)) return;
    // A link may come before any button is in a chain.
    if (buttonChainListDatas.empty()) buttonChainListDatas.emplace_back().buttonChainListIndex = chain;
    for (auto& group : buttonChainListDatas) {
        if (group.buttonChainListIndex != chain) continue;
        auto& cells = group.buttonChainCells;
        // A link is kept only if both ends belong to the chain. An end that is a button but not
        // listed yet joins here, while one without a button makes the link void. A link that is
        // known already is not added again.
        bool joinsButtons = true;
        for (VCoordinate co : {connection.co1, connection.co2}) {
            if (cells.Contains(co)) continue;
            if (objectAs<VEraseButtonChainElement>(co))
                cells.push_back(co);
            else
                joinsButtons = false;
        }
        if (joinsButtons && !group.connections.Contains(connection)) group.connections.push_back(connection);
    }
}

void VEditorEraseMap::RemoveButtonChain(VCoordinate co, int chain) {
    for (auto& group : buttonChainListDatas) {
        // A negative chain means all of them. Links that touch the cell go with the button, or
        // they would lead to a place that has left the chain.
        if (chain >= 0 && group.buttonChainListIndex != chain) continue;
        group.buttonChainCells.Remove(co);
        std::erase_if(group.connections, [&](const CoConnection& c) { return c.co1 == co || c.co2 == co; });
    }
}

void VEditorEraseMap::InitPackingBox() {
    // Each box gets the whole map to set itself up, so the elements should be on the board before
    // this is called.
    for (VCoordinate co : Area().Columns())
        if (auto* box = objectAs<VErasePackingBoxCenter>(co)) box->InitPackingBox(*this);
}

VEraseRopeElement* VEditorEraseMap::ropeAt(VCoordinate co) const {
    // Gives null for a cell without a rope piece, which the callers use as their test.
    return dynamic_cast<VEraseRopeElement*>(GetElement(co, VElementLayer::ROPE));
}

void VEditorEraseMap::InitRopes() {
    for (auto& rope : ropeList)
        for (VCoordinate co : rope.ropeCells)
            if (auto* piece = ropeAt(co)) piece->Init(rope.color, ropeList, *this);
}

// One missing piece breaks a whole rope: its entry leaves the list, and its other pieces go too
// unless another rope still holds them. The removed elements are returned for callers that have to
// follow the change.
List<VEraseElement*> VEditorEraseMap::RemoveBrokenRopes() {
    List<VCoordinate> loose;
    std::erase_if(ropeList, [&](const RopeData& rope) {
        const bool isWhole = std::ranges::all_of(rope.ropeCells, [this](VCoordinate co) { return ropeAt(co); });
        // The cells are noted before the entry is erased, since afterwards nothing would tell
        // where its pieces lie.
        if (!isWhole) loose.insert(loose.end(), rope.ropeCells.begin(), rope.ropeCells.end());
        return !isWhole;
    });
    List<VEraseElement*> removed;
    for (VCoordinate co : loose)
        if (const VEraseRopeElement* piece = ropeAt(co); piece && !piece->InRope())  // ropes may cross
            removed.push_back(RemoveElement(co, VElementLayer::ROPE));
    // The remaining pieces were set up with the longer list, so they are set up again with the
    // present one.
    if (!loose.empty()) InitRopes();
    return removed;
}

// ---- how many a target has to count ----
int VEditorEraseMap::CountTargetInMap(VElementLayer layer, VLvTarget target) const {
    return CountTarget(Area(), layer, target);
}

int VEditorEraseMap::CountCellWithoutJamInMap() const {
    // Counts cells that are inside the board, hold no object or one that HasCell accepts, and have
    // no jam yet. Of 10 such cells with 4 under jam, 6 are counted.
    return static_cast<int>(std::ranges::count_if(Area().Columns(), [&](VCoordinate co) {
        const VEraseElement *object = GetElement(co, VElementLayer::OBJECT),
                            *ground = GetElement(co, VElementLayer::SAND);
        const bool isCell = IsInside(co) && (!object || VEraseDefine::HasCell(object->name));
        return isCell && !(ground && ground->name == VElementName::JAM);
    }));
}

int VEditorEraseMap::CountBearInMap(int bear) const {
    return static_cast<int>(std::ranges::count_if(Area().Columns(), [&](VCoordinate co) {
        const auto* there = dynamic_cast<VEraseBearElement*>(GetElement(co, VElementLayer::BEAR));
        // A bear can be found from each cell it covers, so it is counted only at its own
        // coordinate. One that covers 2 by 2 cells counts once and not four times.
        return there && there->coordinate == co && there->bearIndex() == bear;
    }));
}
}  // namespace VMatch3Editor
