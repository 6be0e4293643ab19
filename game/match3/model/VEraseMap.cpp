/*
 * Builds the running board of one page from its level data and moves it on from one sub-area to
 * the next. Construction loads the tables, sizes the grids, lays out the sub-areas and fills the
 * object layer after the other layers. Only then are ropes, button chains, packing boxes and
 * phones tied together, because that step looks up elements already on the board. PostInit and
 * MoveToNextArea only mark the drop states stale, and the next UpdateDropState settles them.
 */
#include "game/match3/model/VEraseMap.h"

#include "game/match3/engine/VMsgUtil.h"
#include "game/match3/engine/VSwapOverUtil.h"
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/tables/defs/VTableM3Msg.h"
#include "game/tables/defs/VTableM3Swap.h"

namespace VMatch3 {

// Returns its argument so that it can run inside the initialiser list: the tables are then loaded
// before creator, the first member, is built from the data. An empty table throws before any
// element exists.
static const VEraseMapData& withTables(const VEraseMapData& data) {
    if (VTableManager::GetM3Msg().entries.Count() == 0) throw Error("Tables/m3_msg has no rows: no board can be made");
    if (VTableManager::GetM3Swap().entries.Count() == 0)
        throw Error("Tables/m3_swap has no rows: no board can be made");
    VElementKind::Load();
    VMsgUtil::LoadTable();
    VSwapOverUtil::LoadTable();
    return data;
}

// Members are initialised in the order the class declares them, so creator takes the raw settings
// pointer before extraData moves the shared one in and keeps the object alive.
VEraseMap::VEraseMap(const VEraseMapData& data, Shared<VEraseMapExtraData> settings, bool isMainPage)
    : creator(withTables(data), settings.get()),
      extraData(std::move(settings)),
      IsMainPage(isMainPage),
      collectPoints(data.collectionTarget.collectPos),
      introlCells(data.introCells),
      presetPlaneTargets(data.presetPlaneTargets) {
    // New elements take these flags from the factory, so they are set before the first one is
    // created. Missing settings count as false.
    factory.StatueExchangeable = extraData && extraData->StatueExchangeable;
    factory.isNewShuffleBooster = extraData && extraData->isNewShuffleBooster;
    InitMap(data.width, data.height);
    // These grids take their size from width and height, so InitMap has to come first.
    dropState_ = {width, height, VCellDropState::UNKNOW};
    sources_ = {width, height, VCoordinate::invalid};
    isGenPosition_ = {width, height, false};
    for (auto& position : creator.genPositions) isGenPosition_.Set(position.first, true);
    if (!data.hintSort.empty()) {
        hintSort_.clear();
        // Each character is a digit that stands for a HintMergeType value: "20" puts kind 2 before
        // kind 0. An empty string keeps the default order.
        for (char c : data.hintSort) hintSort_.push_back(static_cast<HintMergeType>(c - '0'));
    }
    initSubAreas(data);
    const VEraseMapData::LayerData* objects = nullptr;
    for (auto& layer : data.layers) {
        mapLayers.push_back(*ParseEnum<VElementLayer>(layer.layer));
        if (mapLayers.back() == VElementLayer::OBJECT) {
            // The object layer keeps its place in mapLayers but is only remembered here; it is
            // filled once the loop has made all the others.
            objects = &layer;
            continue;
        }
        createLayer(mapLayers.back(), layer);
        if (mapLayers.back() == VElementLayer::BEAR) trimBears(data.bears);
    }
    if (creator.HasJelly() && !mapLayers.Contains(VElementLayer::JELLY)) mapLayers.push_back(VElementLayer::JELLY);
    if (objects) createObjectLayer(data, *objects);
    createBamboo(data.bambooHList, VElementName::BAMBOO_H, bambooHList);
    createBamboo(data.bambooVList, VElementName::BAMBOO_V, bambooVList);
    // Set from the file's two lists, not through sample(), and true as soon as one cell has bamboo
    // on either side.
    groupSample_[static_cast<size_t>(VElementGroup::BAMBOO)] =
        data.bambooHList.Contains(true) || data.bambooVList.Contains(true);
    initAdditionalInfo(data);
    initDropDirection(data);
    // Comes last because looking for moves needs the finished board, with its links and drop
    // directions.
    CheckAndShuffle(false);
}

void VEraseMap::PostInit(const VEraseMapData& data) {
    for (auto& area : data.decorationAreaList) decorationAreaList.push_back(area.ToDecorationArea());
    DirtyMapDrop();
}

void VEraseMap::initSubAreas(const VEraseMapData& data) {
    subAreaWidth = data.subAreaWidth > 0 ? data.subAreaWidth : width;
    subAreaHeight = data.subAreaHeight > 0 ? data.subAreaHeight : height;
    for (auto& area : data.subAreas)
        mapSubAreas.emplace_back(area.basePoint.x, area.basePoint.y, subAreaWidth, subAreaHeight);
    // The page's own base point is always added, so the list is never empty and taking its first
    // entry is valid even without listed sub-areas.
    mapSubAreas.emplace_back(data.basePoint.x, data.basePoint.y, subAreaWidth, subAreaHeight);
    // They are played from the left, and those above each other from the top.
    std::ranges::stable_sort(mapSubAreas, {}, [](auto& a) { return std::pair(a.leftBottom.x, -a.leftBottom.y); });
    // Sorting has put areas with the same x side by side, so comparing neighbours is enough. Base
    // points (0,9) and (0,0) give true, (0,0) and (9,0) give false.
    isUpDown = std::ranges::adjacent_find(mapSubAreas, {}, [](auto& a) { return a.leftBottom.x; }) != mapSubAreas.end();
    area_ = mapSubAreas[0];
}

void VEraseMap::MoveToNextArea() {
    // Stops at the last area: with three areas, index 2 stays 2, and the steps below run again for
    // that same area.
    subAreaIndex_ = std::min(subAreaIndex_ + 1, mapSubAreas.size() - 1);
    area_ = mapSubAreas[subAreaIndex_];
    creator.SetupAreaGenPositions(area_);
    DirtyMapDrop();
    if (extraData && extraData->isBakeCakeOpen) needCheckBakeCakeForkCount = true;
}

// ---- elements of the level file ----
void VEraseMap::createLayer(VElementLayer layer, const VEraseMapData::LayerData& data) {
    for (VCoordinate co : Area().Columns()) {
        size_t i = fileIndex(co);
        if (VElementName name = *ParseEnum<VElementName>(data.elements[i]); VEraseDefine::IsFixedElement(name))
            CreateFixedElement(co, name, data.eleParams.empty() ? "" : data.eleParams[i], layer, VCellShape::CENTER);
    }
}

void VEraseMap::CreateFixedElement(VCoordinate co, VElementName name, std::string param, VElementLayer layer,
                                   VCellShape shape) {
    // The first element in a place wins; a later one for the same layer and shape is dropped
    // without a message.
    if (name == VElementName::NULL_ || GetElement(co, layer, shape)) return;
    if (param.empty()) param = GetElementParam(name);
    VEraseElement* e = factory.Create(name, param, shape);
    creator.CountDropElement(name, false, false);
    PlaceElement(co, e);
    // Records the group for HasElementGroupByInit, which stays true even if the element is removed
    // later, as trimBears may do.
    sample(*e);
}

void VEraseMap::trimBears(const List<int>& bears) {
    std::map<int, List<VEraseElement*>> bySize;
    for (VCoordinate co : Area().Columns())
        if (auto* bear = dynamic_cast<VEraseBearElement*>(GetElement(co, VElementLayer::BEAR));
            bear && bear->coordinate == co)
            bySize[bear->bearIndex()].push_back(bear);
    // Entry i limits size class i + 1, and 0 or less means no limit. With {2, 0} and three bears
    // of class 1, one random bear goes, while class 2 keeps all of its bears.
    for (int i = 0; i < bears.Count(); ++i) {
        auto& placed = bySize[i + 1];
        int keep = bears[static_cast<size_t>(i)];
        while (keep > 0 && placed.Count() > keep) {
            // Take also shortens the list, which is what brings the loop to its end.
            auto* bear = placed.Take(static_cast<size_t>(VEraseRandom::Range(0, placed.Count() - 1)));
            RemoveElement(bear->coordinate, VElementLayer::BEAR);
        }
    }
}

std::string VEraseMap::GetElementParam(VElementName name) const {
    bool mayCarry = hasFestivalActivity() && VEraseDefine::IsNormalElement(name) && IsMainPage;
    return mayCarry ? GetFestivalCurrencyTemplateName() : "";
}

std::string VEraseMap::GetFestivalCurrencyTemplateName() const {
    const int roll = Random::Range(1, 100);  // 99 at most: with 99 percent every piece carries one
    // hasFestivalActivity comes first because it also checks that extraData exists. At 0 percent
    // no piece carries the currency, since the roll is at least 1.
    return hasFestivalActivity() && extraData->currencyPercent >= roll ? VEraseDefine::currencyElePara : "";
}

// ---- what the file wires together ----
void VEraseMap::initAdditionalInfo(const VEraseMapData& data) {
    if (creator.collectionCreator.isEnable)
        creator.collectionCreator.AddDrops(CountElementOfGroup(VElementGroup::COLLECTION, VElementLayer::OBJECT) +
                                           CountElementOfGroup(VElementGroup::COLLECTION_GEN, VElementLayer::OBJECT));
    for (auto& hole : data.wormHole)
        if (!wormHoleConnect.Has(hole.to)) wormHoleConnect[hole.to] = hole.from;
    // When several holes share an exit, the first one in the file stays.
    currentMouseRefresh = data.mouseRefreshCount;

    // Every cell starts with the normal weight and the special lists overwrite it in turn, so a
    // cell in both ends up with special2.
    auto weights = [&](const VEraseMapData::ItemBoosterConfig& c) {
        VMapUtil<int> grid(width, height, c.normal);
        for (VCoordinate co : c.special1Cells) grid.Set(co, c.special1);
        for (VCoordinate co : c.special2Cells) grid.Set(co, c.special2);
        return grid;
    };
    itemGenWeight_ = weights(data.itemBoosterConfig);
    autoSelectWeight_ = weights(data.cellWeightConfig);
    collectionGenWeight_ = weights(data.collectionWeightConfig);
    giftBoxGenWeight_ = weights(data.giftBoxWeightConfig);

    // Pieces hold pointers to the page's lists, so the members are filled before the pieces are
    // initialised and must outlive them.
    ropeList = data.ropeList;
    buttonChains_ = data.buttonChainListDatas;
    loadRopes();
    loadButtonChains();
    creator.SetupAreaGenPositions(area_);
    for (VCoordinate co : Area().Columns())
        if (auto* box = dynamic_cast<VErasePackingBoxCenter*>(GetElement(co, VElementLayer::OBJECT)))
            box->InitPackingBox(*this);
    // Cells of a line that hold no phone are skipped, and the rest of the line is still set up.
    for (auto& line : data.phoneList)
        for (VCoordinate co : line.phoneCells)
            if (auto* phone = dynamic_cast<VErasePhoneElement*>(GetElement(co, VElementLayer::OBJECT)))
                phone->Init(line);
}

void VEraseMap::loadRopes() {
    for (auto& rope : ropeList)
        for (VCoordinate co : rope.ropeCells) {
            auto* piece = dynamic_cast<VEraseRopeElement*>(GetElement(co, VElementLayer::ROPE));
            // One missing piece ends the loading of all remaining ropes; those before it stay
            // initialised.
            if (!piece) return Log::Error("配置中有该段绳子，却找不到该段绳子的元素！");
            piece->Init(rope.color, ropeList, *this);
        }
}

void VEraseMap::loadButtonChains() {
    auto button = [&](VCoordinate co) {
        return dynamic_cast<VEraseButtonChainElement*>(GetElement(co, VElementLayer::OBJECT));
    };
    for (auto& chain : buttonChains_) {
        for (VCoordinate co : chain.buttonChainCells) {
            if (!button(co)) return Log::Error(co.ToString() + " 配置中有纽带，找不到该元素");
            button(co)->Init(chain, *this);
        }
        // A second pass, because connecting looks at neighbours and the whole chain must be
        // initialised by then. The first pass has already returned if a button was missing, so the
        // lookup is not null here.
        for (VCoordinate co : chain.buttonChainCells) button(co)->updateConnectedButtonChainConnects();
    }
}

bool VEraseMap::GetHoleHead(VCoordinate exit, VCoordinate& entrance) const {
    // The entrance is overwritten in either case and becomes invalid when no hole leads to this
    // exit.
    entrance = wormHoleConnect.Get(exit, VCoordinate::invalid);
    return wormHoleConnect.Has(exit);
}

// Like the two below, answers false when the play brought no settings.
bool VEraseMap::enableSmallRocketArea() const { return extraData && extraData->EnableSmallRockerArea; }
bool VEraseMap::isNewBomb() const { return extraData && extraData->isNewBomb; }
bool VEraseMap::hasFestivalActivity() const { return extraData && extraData->currencyId >= 1; }
}  // namespace VMatch3
