// The board's part of a level file.
#include "game/editor/VEditorEraseMap.h"
#include "game/editor/VEditorLevelSettings.h"
#include "game/match3/engine/VTargetHelper.h"

namespace VMatch3Editor {
using Data = VEraseMapData;

// ---- saving ----
bool VEditorEraseMap::Save(Data& data) const {
    // The record must come in fresh. Some steps clear their list before filling it, but
    // genPositions, layers, ropeList, buttonChainListDatas, phoneList, targets and the lists of
    // collectionTarget are just appended to, so saving twice into one record would double them.
    SaveDropDirection(data);
    SaveGen(data);
    SaveLayers(data);
    SaveBamboo(data);
    SavePrePlacedElements(data);
    SaveDiffcultyCfgs(data);
    SaveRope(data);
    SaveButtonChain(data);
    SaveSubArea(data);
    SavePhone(data);
    SaveTarget(data);
    SaveLimitRandomNormalConfigArr(data);
    // No step here edits these three values. Load keeps them in unedited_ so that a level which is
    // opened and saved again does not lose them.
    data.decorationAreaList = unedited_.decorationAreas;
    data.specialSwapTarget = unedited_.specialSwapTarget;
    data.mouseRefreshCount = unedited_.mouseRefreshCount;
    return true;
}

void VEditorEraseMap::SaveDropDirection(Data& data) const {
    // One direction per cell, row by row. LoadDropDirection finds a cell's entry with
    // fileIndex(co), so the order of Rows() is part of the file format, here as in SaveLayers and
    // SaveBamboo.
    data.dropDirections.clear();
    for (VCoordinate co : Area().Rows()) data.dropDirections.push_back(dropDirections.Get(co));
}

void VEditorEraseMap::SaveGen(Data& data) const {
    for (VCoordinate co : Area().Columns()) {
        auto info = GetExtraInfo(co);
        if (!info) continue;
        // A dropIndex of -1 means that nothing drops in here. The cell can still be a place where
        // collections appear or are collected, so those two flags are tested on their own below.
        if (info->dropIndex != -1) {
            auto& position = data.genPositions.emplace_back();
            position.x = co.x;
            position.y = co.y;
            position.creator = info->dropIndex;
        }
        if (info->collectionDrop) data.collectionTarget.genPos.push_back(co);
        if (info->collectPoint) data.collectionTarget.collectPos.push_back(co);
    }
}

void VEditorEraseMap::SaveLayers(Data& data) const {
    // Layer 0 is left out. Each other layer gets one entry per place of the board, also for places
    // without a cell, because LoadLayers picks entries by position.
    for (int l = 1; l < VEraseCell::LAYERS; ++l) {
        const auto layer = static_cast<VElementLayer>(l);
        Data::LayerData saved;
        saved.layer = NameOf(layer);
        bool isUsed = layer == VElementLayer::OBJECT;  // it also tells where cells are
        bool hasParams = false;
        for (VCoordinate co : Area().Rows()) {
            const VEraseElement* e = GetElement(co, layer);
            // Three cases: the element's name, EMPTY for a cell without an element in this layer,
            // and NULL_ for a place outside the cells. LoadLayers removes the cell where the
            // OBJECT layer says NULL_, so EMPTY and NULL_ must not be mixed up.
            saved.elements.push_back(NameOf(e ? e->name : IsInside(co) ? VElementName::EMPTY : VElementName::NULL_));
            saved.eleParams.push_back(e ? e->param : "");
            // The parts at the west and south side are looked at too, so that a layer which holds
            // nothing but such parts still counts as used and is written.
            for (VCellShape shape : {VCellShape::CENTER, VCellShape::WEST, VCellShape::SOUTH})
                if (const VEraseElement* part = GetElement(co, layer, shape)) {
                    isUsed = true;
                    hasParams |= !part->param.empty();
                }
        }
        // eleParams is either as long as elements or empty. LoadLayers takes an empty list to mean
        // that each element has an empty parameter, so a layer without parameters need not store a
        // row of empty strings.
        if (!hasParams) saved.eleParams.clear();
        if (isUsed) data.layers.push_back(saved);
    }
}

void VEditorEraseMap::SaveBamboo(Data& data) const {
    List<bool> horizontal, vertical;
    for (VCoordinate co : Area().Rows()) {
        horizontal.push_back(bambooHList.Get(co));
        vertical.push_back(bambooVList.Get(co));
    }
    // Both lists are written as soon as one of them has a bamboo, otherwise neither is. A board
    // with just one horizontal bamboo therefore also gets a full vertical list of false.
    if (!horizontal.Contains(true) && !vertical.Contains(true)) return;
    data.bambooHList = horizontal;
    data.bambooVList = vertical;
}

void VEditorEraseMap::SavePrePlacedElements(Data& data) const {
    data.prePlacedElement.clear();
    for (int x = 0; x < width; ++x) {
        // Each column gets an entry, even one with an empty queue: the file has no x for it, and
        // LoadPrePlacedElements counts the entries to know the column.
        auto& column = data.prePlacedElement.emplace_back();
        for (int y = 0; y < height; ++y) {
            const VEraseElement* e = prePlacedItems_.Get(x, y);
            // The position in the list is the height in the queue, so a gap can't be expressed and
            // ends the column. With elements at y 0, 1 and 3, the first two are saved.
            if (!e || e->name == VElementName::NULL_) break;
            column.elements.push_back(NameOf(e->name));
            column.elementParams.push_back(e->param);
        }
    }
}

void VEditorEraseMap::SaveDiffcultyCfgs(Data& data) const {
    data.difficultyConfig.clear();
    for (auto& variant : difficultyCfgs) {
        auto& saved = data.difficultyConfig.emplace_back();
        saved.playCount = variant.count;
        for (const VEraseElement* e : variant.elements) {
            auto& element = saved.elements.emplace_back();
            element.x = e->coordinate.x;
            element.y = e->coordinate.y;
            element.name = NameOf(e->name);
        }
        // Creators are matched by index when loading, so one without elements must stay if another
        // with elements follows; those at the end can go. Creators with 2, 0, 3 and 0 elements are
        // saved as the first three. The weights are text in the editor and become numbers here.
        for (auto& point : variant.creators)
            saved.creators.push_back(point.Save([](const std::string& weight) { return ParseInt(weight); }));
        while (!saved.creators.empty() && saved.creators.back().elements.empty()) saved.creators.pop_back();
    }
}

void VEditorEraseMap::SaveRope(Data& data) const {
    for (auto& rope : ropeList)
        if (!rope.ropeCells.empty()) data.ropeList.push_back(rope);
}

void VEditorEraseMap::SaveButtonChain(Data& data) const {
    for (auto& chain : buttonChainListDatas) {
        ButtonChainListData saved;
        saved.buttonChainListIndex = chain.buttonChainListIndex;
        saved.color = chain.color;
        // The chain's own list may name a cell twice, or one whose button has since gone. The
        // saved copy takes a cell once, and just if a button is there now; the chain in the editor
        // stays as it is.
        for (VCoordinate co : chain.buttonChainCells)
            if (objectAs<VEraseButtonChainElement>(co) && !saved.buttonChainCells.Contains(co))
                saved.buttonChainCells.push_back(co);
        for (auto& connection : chain.connections)
            if (!saved.connections.Contains(connection)) saved.connections.push_back(connection);
        // This must come after both loops, as it works on the cells and connections that were just
        // gathered in the copy.
        saved.DelateConnectionsNotUsed();
        if (!saved.buttonChainCells.empty()) data.buttonChainListDatas.push_back(saved);
    }
}

void VEditorEraseMap::SaveSubArea(Data& data) const {
    data.subAreas.clear();
    for (auto& area : subAreaCfgs) data.subAreas.emplace_back().basePoint = area.basePoint;
    // Without sub-areas the file describes one area that covers the board: base point zero and the
    // board's own size. The size is common to all sub-areas, which is why each of them stores no
    // more than its base point.
    const bool isWhole = subAreaCfgs.empty();
    data.basePoint = isWhole ? VCoordinate::zero : basePoint;
    data.subAreaWidth = isWhole ? width : subAreaWidth;
    data.subAreaHeight = isWhole ? height : subAreaHeight;
}

void VEditorEraseMap::SavePhone(Data& data) const {
    Dict<int, List<const VErasePhoneElement*>> lines;
    for (VCoordinate co : Area().Columns())
        if (auto* phone = objectAs<VErasePhoneElement>(co)) lines[phone->phoneIndex].push_back(phone);
    for (auto& [index, phones] : lines) {
        // The place of a phone in phoneCells is its turn, and the file stores no times. The sort
        // is stable, so phones with equal times stay in the order in which the columns were
        // walked.
        std::ranges::stable_sort(phones, {}, &VErasePhoneElement::createTime);
        auto& line = data.phoneList.emplace_back();
        line.phoneIndex = index;
        // back() is valid because a line enters the dictionary together with its first phone. The
        // file has one preIndex per line, and the phone created last supplies it.
        line.preIndex = phones.back()->prePhoneIndex;
        for (auto* phone : phones) line.phoneCells.push_back(phone->coordinate);
    }
}

// Returns the new entry itself, so that the caller can still set autoCount on it; use it before
// another target is added.
static Data::Target& AddTarget(Data& data, VLvTarget target, int count) {
    auto& added = data.targets.emplace_back();
    added.name = NameOf(target);
    added.count = count;
    return added;
}

void VEditorEraseMap::SaveTarget(Data& data) const {
    SaveCommonTargets(data);
    SaveCollectionTarget(data);
}

void VEditorEraseMap::SaveCommonTargets(Data& data) const {
    for (auto& color : levelTargets.normalTargets.items)
        if (color.selected) AddTarget(data, color.id, NumberOr0(color.value));
    const auto& bread = levelTargets.breadTarget;
    if (bread.selected) AddTarget(data, bread.id, NumberOr0(bread.value));
    for (auto& item : levelTargets.specificCountTarget.items) {
        if (!item.selected) continue;
        // With AUTO the number is counted on the board now, and autoCount makes LoadTargetItem
        // show AUTO again instead of that number. Otherwise the typed number is saved, or 0 if the
        // text is none.
        const bool isAuto = item.value == EditorTargetMenu::AUTO;
        AddTarget(data, item.id, isAuto ? CountOnBoard(item.id) : NumberOr0(item.value)).autoCount = isAuto;
    }
    // These items have no number of their own to type: the board gives it at each save.
    // LoadTargetItem relies on this when it chooses the menu for a target.
    for (auto& item : levelTargets.specialTarget.items)
        if (item.selected) AddTarget(data, item.id, CountOnBoard(item.id));
    if (levelTargets.bearTargetGroup) SaveBears(data);
}

int VEditorEraseMap::CountOnBoard(VLvTarget target) const {
    // Sand and jam are counted by cells, so they have counters of their own. Other targets are
    // counted as elements in the layer that VTargetHelper names.
    if (target == VLvTarget::SPREAD_SAND) return CountCellWithSpreadSandInMapArea(Area());
    if (target == VLvTarget::JAM) return CountCellWithoutJamInMap();
    return CountTargetInMap(VTargetHelper::GetTargetLayer(target), target);
}

void VEditorEraseMap::SaveBears(Data& data) const {
    int sum = 0;
    data.bears.clear();
    for (auto& item : levelTargets.bearTarget.items) {
        const int typed = NumberOr0(item.value);
        data.bears.push_back(typed);
        // The number was pushed before this line, so Count() is the bear's number starting at 1. A
        // 0 stays 0 in data.bears, which LoadCommonTarget reads as AUTO, while the sum takes the
        // bears on the board. With 3 typed for the first and 0 for the second, of which the board
        // has 2, bears is {3, 0} and the target is 5.
        sum += typed != 0 ? typed : CountBearInMap(data.bears.Count());
    }
    AddTarget(data, VLvTarget::BEAR, sum);
}

void VEditorEraseMap::SaveCollectionTarget(Data& data) const {
    auto& saved = data.collectionTarget;
    saved.isTarget = collectionTargets.selected;
    // The places that SaveGen has put into this record stay in it even if collecting is no target.
    if (!saved.isTarget) return;
    // Unlike the counts of other targets, these are not taken for 0 when they are no numbers: the save fails.
    saved.total = ParseInt(collectionTargets.total);
    saved.min = ParseInt(collectionTargets.min);
    AddTarget(data, VLvTarget::COLLECTION, saved.total);
    if (collectionTargets.collection1) saved.elements.push_back(NameOf(VElementName::COLLECTION1));
    if (collectionTargets.collection2) saved.elements.push_back(NameOf(VElementName::COLLECTION2));
    if (collectionTargets.collection3) saved.elements.push_back(NameOf(VElementName::COLLECTION3));
}

// The kinds with the fewest colours choose first.
void VEditorEraseMap::SaveLimitRandomNormalConfigArr(Data& data) const {
    // index is the number of the kind, starting at 1 as in the file; weight is not a drop weight
    // but the number of colours whose weight is above 0.
    struct limitParaSortOrder {
        int index, weight;
    };
    std::vector<limitParaSortOrder> kinds;
    for (auto& weights : LimitedRandomConfigArr) {
        const auto colors = std::ranges::count_if(weights, [](int weight) { return weight > 0; });
        kinds.push_back({static_cast<int>(kinds.size()) + 1, static_cast<int>(colors)});
    }
    // Stable, so kinds with equally many colours keep their order. Kinds with 4, 2 and 2 colours
    // give LimitRandomNormalUsed as 2, 3, 1.
    std::ranges::stable_sort(kinds, {}, &limitParaSortOrder::weight);
    data.LimitRandomNormalUsed.clear();
    for (auto& kind : kinds) data.LimitRandomNormalUsed.push_back(kind.index);

    // The table is turned over: the editor holds a list of colours per kind, the file a row of
    // kinds per colour. Each kind must have as many colours as the first one, whose size drives
    // the loop.
    data.LimitRandomNormalConfig.clear();
    for (size_t color = 0; color < LimitedRandomConfigArr[0].size(); ++color)
        for (auto& weights : LimitedRandomConfigArr) data.LimitRandomNormalConfig.push_back(weights[color]);
}

// ---- loading ----
bool VEditorEraseMap::Load(const Data& data) {
    // The map must already have the size of the file, since the lists are read by position over
    // Area(). LoadLayers has to run before the button chains and phones, which look up their
    // elements on the board, and before the targets, which are compared with counts of the board.
    LoadDropDirection(data);
    LoadGen(data);
    LoadLayers(data);
    LoadBamboo(data);
    LoadPrePlacedElements(data);
    LoadDifficultyCfgs(data);
    LoadButtonChain(data);
    LoadSubArea(data);
    LoadPhone(data);
    LoadTarget(data);
    InitPackingBox();
    LoadLimitRandomNormalConfigArr(data);
    LoadRope(data);
    unedited_ = {data.decorationAreaList, data.specialSwapTarget, data.mouseRefreshCount};
    return true;
}

void VEditorEraseMap::LoadDropDirection(const Data& data) {
    // A file without directions leaves those of the map untouched.
    if (data.dropDirections.empty()) return;
    for (VCoordinate co : Area().Columns()) SetDropDirection(co, data.dropDirections[fileIndex(co)]);
}

void VEditorEraseMap::LoadGen(const Data& data) {
    for (auto& position : data.genPositions) {
        const bool isKnown = data.creators.Has(position.creator);
        // A drop whose creator is missing from the file is kept with its index and gets type 0.
        const int type = isKnown ? data.creators[static_cast<size_t>(position.creator)].creatorType : 0;
        SetDrop({position.x, position.y}, position.creator, static_cast<CreatorType>(type));
    }
    for (VCoordinate co : data.collectionTarget.genPos) SetCollectionDrop(co, true);
    for (VCoordinate co : data.collectionTarget.collectPos) SetCollectPoint(co, true);
}

// A thing that covers several cells is named in each of them, and made at the first.
void VEditorEraseMap::LoadLayers(const Data& data) {
    for (auto& saved : data.layers) {
        // The name is not checked here: an unknown layer would dereference an empty result, so the
        // data must have passed VEraseMapData::Read first.
        const VElementLayer layer = *ParseEnum<VElementLayer>(saved.layer);
        const List<VElementName> names = saved.GetElements();
        for (VCoordinate co : Area().Columns()) {
            const VElementName name = names[fileIndex(co)];
            const bool isObject = layer == VElementLayer::OBJECT;
            // Just the OBJECT layer decides where cells are. In other layers a place is filled if
            // its name is a fixed element, and names such as those for places without an element
            // are meant to fall through.
            if (isObject && name == VElementName::NULL_) {
                RemoveCell(co);
            } else if ((isObject || VEraseDefine::IsFixedElement(name)) && !GetElement(co, layer)) {
                PlaceElement(co, factory.Create(name, saved.eleParams.empty() ? "" : saved.eleParams[fileIndex(co)]));
            }
        }
    }
}

void VEditorEraseMap::LoadBamboo(const Data& data) {
    createBamboo(data.bambooHList, VElementName::BAMBOO_H, bambooHList);
    createBamboo(data.bambooVList, VElementName::BAMBOO_V, bambooVList);
}

void VEditorEraseMap::LoadPrePlacedElements(const Data& data) {
    int x = 0;
    for (auto& column : data.prePlacedElement) {
        const List<VElementName> names = column.GetElements();
        for (int i = 0; i < names.Count(); ++i) {
            const auto at = static_cast<size_t>(i);
            // The queue begins right above the board: on a board of height 9, the first entry
            // lands at y 9 and the second at y 10. A missing parameter is read as an empty one.
            SetPrePlacedElememt({x, height + i}, names[at],
                                column.elementParams.Has(i) ? column.elementParams[at] : "");
        }
        ++x;
    }
}

void VEditorEraseMap::LoadDifficultyCfgs(const Data& data) {
    difficultyCfgs.clear();
    for (auto& saved : data.difficultyConfig) {
        auto& variant = difficultyCfgs.emplace_back();
        variant.count = saved.playCount;
        // Names that can't be parsed are skipped here, unlike the names of layers and targets.
        for (auto& element : saved.elements)
            if (auto name = ParseEnum<VElementName>(element.name))
                SetDifficultyElement(difficultyCfgs.Count() - 1, {element.x, element.y}, *name);
        // Starts at the number of creators that the variant already has, so those are kept and
        // just the further ones of the file are added, each with the type stored there.
        for (size_t i = variant.creators.size(); i < saved.creators.size(); ++i) {  // no menu shows them
            const auto type = static_cast<CreatorType>(saved.creators[i].creatorType);
            variant.creators.push_back(VEditorLevelSettings::GetCreatorPoint(type, true));
        }
        for (int i = 0; i < variant.creators.Count(); ++i) {
            CreatorPoint& point = variant.creators[static_cast<size_t>(i)];
            // All weights go to 0 before the file's values are loaded. A creator that
            // SaveDiffcultyCfgs left off the end thus comes back with weights of 0 and not with
            // preset ones.
            for (DropCfgItem& drop : point.cfg) drop.weight = "0";
            if (saved.creators.Has(i)) point.Load(saved.creators[static_cast<size_t>(i)]);
        }
    }
}

void VEditorEraseMap::LoadRope(const Data& data) {
    ropeList = data.ropeList;
    InitRopes();
}

void VEditorEraseMap::LoadButtonChain(const Data& data) {
    buttonChainListDatas.assign(data.buttonChainListDatas.begin(), data.buttonChainListDatas.end());
    for (auto& chain : buttonChainListDatas) {
        List<VEraseButtonChainElement*> buttons;
        // A cell without a button is reported and passed over, and loading goes on. It stays in
        // the chain's list until SaveButtonChain filters it out.
        for (VCoordinate co : chain.buttonChainCells) {
            if (auto* button = objectAs<VEraseButtonChainElement>(co))
                buttons.push_back(button);
            else
                Log::Error(co.ToString() + " 配置中有纽带，找不到该元素");
        }
        // Two loops, so that all buttons of the chain have been through Init before the first one
        // updates its connections.
        for (auto* button : buttons) button->Init(chain, *this);
        for (auto* button : buttons) button->updateConnectedButtonChainConnects();
    }
}

void VEditorEraseMap::LoadSubArea(const Data& data) {
    subAreaCfgs.clear();
    for (auto& area : data.subAreas) subAreaCfgs.emplace_back().basePoint = area.basePoint;
    basePoint = data.basePoint;
    // A size of 0 or less stands for the whole board, so on a board 9 wide a stored 0 becomes 9.
    subAreaWidth = data.subAreaWidth > 0 ? data.subAreaWidth : width;
    subAreaHeight = data.subAreaHeight > 0 ? data.subAreaHeight : height;
}

// Phones ring in the order of their times. Those of the file have times below 0: they were placed before all others.
void VEditorEraseMap::LoadPhone(const Data& data) {
    for (auto& line : data.phoneList)
        for (int i = 0; i < line.phoneCells.Count(); ++i)
            if (auto* phone = objectAs<VErasePhoneElement>(line.phoneCells[static_cast<size_t>(i)])) {
                // Three phones get the times -3, -2 and -1. SavePhone sorts by these, so an
                // unchanged line is written back in the same order. A cell without a phone uses up
                // its number but does not disturb the order of the rest.
                phone->InitForEditor(line.phoneIndex, static_cast<float>(i - line.phoneCells.Count()));
                phone->prePhoneIndex = line.preIndex;
            }
}

void VEditorEraseMap::LoadTarget(const Data& data) {
    LoadCommonTarget(data);
    LoadCollectionTarget(data);
}

void VEditorEraseMap::LoadCommonTarget(const Data& data) {
    levelTargets = {};
    // The group and its colours are switched off explicitly after the reset, so that the colours
    // selected at the end are those that the file names.
    levelTargets.normalTargetGroup = false;
    for (auto& color : levelTargets.normalTargets.items) color.selected = false;
    for (auto& target : data.targets) LoadTargetItem(target);
    if (!levelTargets.bearTargetGroup) return;
    for (int i = 0; i < levelTargets.bearTarget.count(); ++i) {
        // A list that is too short is read as 0, and anything below 1 becomes AUTO, the
        // counterpart of the 0 that SaveBears writes.
        const int typed = data.bears.Has(i) ? data.bears[static_cast<size_t>(i)] : 0;
        levelTargets.bearTarget.GetItem(i).value = typed < 1 ? EditorTargetMenu::AUTO : std::to_string(typed);
    }
}

// The menu of counted things has a line more for a target that no menu offers, or whose number is not the board's.
void VEditorEraseMap::LoadTargetItem(const Data::Target& target) {
    const VLvTarget id = *ParseEnum<VLvTarget>(target.name);
    const std::string count = std::to_string(target.count);
    // Selects the first item with this id and gives it the value. If the menu has none, it returns
    // false and leaves the menu as it was, so the tests below can try one menu after the other.
    auto select = [&](EditorTargetMenu::Targets& menu, const std::string& value) {
        for (auto& item : menu.items) {
            if (item.id != id) continue;
            item.selected = true;
            item.value = value;
            return true;
        }
        return false;
    };
    if (id == VLvTarget::COLLECTION) return;  // it has a record of its own
    if (id == VLvTarget::BEAR) {
        levelTargets.bearTargetGroup = true;
    } else if (id == VLvTarget::BREAD) {
        levelTargets.breadTarget.selected = true;
        levelTargets.breadTarget.value = count;
    } else if (select(levelTargets.normalTargets, count)) {
        levelTargets.normalTargetGroup = true;
    } else if (CountOnBoard(id) != target.count || !select(levelTargets.specialTarget, "")) {
        // The special menu has been ruled out by now, or the counts differ, in which case it was
        // not even tried: saving from there would replace the number by the board's. If the file
        // says 12 and the board has 10, the target lands here with "12", or with AUTO if it was
        // saved that way.
        const std::string value = target.autoCount ? EditorTargetMenu::AUTO : count;
        if (!select(levelTargets.specificCountTarget, value))
            levelTargets.specificCountTarget.Add(target.name, id, true, value);
    }
}

void VEditorEraseMap::LoadCollectionTarget(const Data& data) {
    const auto& saved = data.collectionTarget;
    collectionTargets = {};
    collectionTargets.selected = saved.isTarget;
    // Without the target the menu keeps its defaults, and numbers still in the file are not shown.
    if (!saved.isTarget) return;
    collectionTargets.collection1 = saved.elements.Contains(NameOf(VElementName::COLLECTION1));
    collectionTargets.collection2 = saved.elements.Contains(NameOf(VElementName::COLLECTION2));
    collectionTargets.collection3 = saved.elements.Contains(NameOf(VElementName::COLLECTION3));
    // The menu holds text, which SaveCollectionTarget parses back into numbers.
    collectionTargets.min = std::to_string(saved.min);
    collectionTargets.total = std::to_string(saved.total);
}

void VEditorEraseMap::LoadLimitRandomNormalConfigArr(const Data& data) {
    if (data.LimitRandomNormalConfig.empty()) return;
    // Reverses the turning over done when saving: with 3 kinds, kind 1 of colour 2 is read from 2
    // * 3 + 1 = 7. The list must hold kinds times colours entries. LimitRandomNormalUsed is not
    // read, because saving works it out again from the weights.
    const size_t kinds = LimitedRandomConfigArr.size();  // each colour has a row of them in the file
    for (size_t kind = 0; kind < kinds; ++kind)
        for (size_t color = 0; color < LimitedRandomConfigArr[kind].size(); ++color)
            LimitedRandomConfigArr[kind][color] = data.LimitRandomNormalConfig[color * kinds + kind];
}
}  // namespace VMatch3Editor
