// Which level files a board can be built from. Whatever is wrong with one raises an error that names it. A parsed name
// that nobody uses here was only read to see whether it is one.
#include "game/match3/model/BoardSummary.h"
#include "game/match3/model/LevelFileNames.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/match3/model/VEraseMapData.h"
#include "game/tables/defs/VTableM3Element.h"

namespace VMatch3 {
using Data = VEraseMapData;

// Read catches the error and logs it with the file's name. The condition is worked out before the
// call, so a test that guards an index or a pointer has to stand in the same expression, ahead of
// what it guards.
static void demand(bool isGood, const char* what) {
    if (!isGood) throw Error(std::string("bad ") + what);
}

static bool isRope(VElementName name) {
    return name == VElementName::ROPE_HEAD1 || name == VElementName::ROPE_HEAD2 || name == VElementName::ROPE_BODY;
}

// Whatever comes to the board later may have unknown names, which are passed over then. "3" and "COUNT" would not be.
template <class E> static std::optional<E> nameIfKnown(const std::string& text) {
    // An unknown word ends here with no value. The texts named above get past this test, and it is
    // ParseName that raises an error for them.
    if (!ParseEnum<E>(text)) return {};
    return ParseName<E>(text);
}

// Ropes are tied to ropeList by checkRopes, so no piece that arrives later may be one. An unknown
// name passes.
static void checkLaterName(const std::string& text) {
    const auto name = nameIfKnown<VElementName>(text);
    demand(!name || !isRope(*name), "element: a rope outside ropeList");
}

// Limits on how many fall can leave one kind alone, which would match for ever.
static void checkLimits(const Data::CreatorData& creator, const List<Data::ElementDropConfig>& limits) {
    // A limit counts if its total or max is above 0; a min alone holds nothing back. A name
    // without a row in the table is taken as unlimited.
    auto isLimited = [&](VElementName name) {
        auto kind = VTableManager::GetM3ElementByID(name);
        return kind && std::ranges::any_of(limits, [&](const Data::ElementDropConfig& limit) {
            return (limit.total > 0 || limit.max > 0) && limit.elementGroupName == NameOf(kind->Group);
        });
    };
    // A set, so that a kind listed twice is still one kind. A colour of weight 10 beside a limited
    // kind of weight 5 leaves the colour alone here, and the page is refused.
    Set<VElementName> unlimited;
    for (auto& weight : creator.elements)
        if (const VElementName name = ParseName<VElementName>(weight.k); weight.v > 0 && !isLimited(name))
            unlimited.Add(name);
    // The count is tested first, since an empty set has no first element to look at.
    const bool matchesAlone = unlimited.Count() == 1 && (VEraseDefine::IsNormalElement(*unlimited.begin()) ||
                                                         *unlimited.begin() == VElementName::PAW);
    demand(!matchesAlone, "dropElementCountConfig: it leaves one kind alone");
}

static int64_t sumOfWeights(const Data::CreatorData& creator) {
    constexpr int64_t most = 100'000;  // the draw multiplies them
    // 64 bits keep the sum from overflowing before it is compared, however large the single
    // weights are. A sum of exactly 100,000 passes, and an empty list gives 0.
    int64_t sum = 0;
    for (auto& weight : creator.elements) {
        demand(weight.v >= 0, "weights: one is negative");
        sum += weight.v;
    }
    demand(sum <= most, "weights: they are too large");
    return sum;
}

// With more of one colour a board matches nearly as long as with that colour alone.
static bool isNearlyOneColor(const Dict<VElementName, int64_t>& amounts, int64_t sum) {
    constexpr double most = 0.9;
    // Only normal elements can fail this, and the share must be above the limit: 90 of 100 passes,
    // 91 does not. Without amounts the answer is false.
    return std::ranges::any_of(amounts, [&](auto& amount) {
        return VEraseDefine::IsNormalElement(amount.first) &&
               static_cast<double>(amount.second) > most * static_cast<double>(sum);
    });
}

static void checkCreator(const Data::CreatorData& creator) {
    int64_t sum = sumOfWeights(creator);
    Dict<VElementName, int64_t> weights, cycled;
    for (auto& weight : creator.elements) {
        // Weights of a name that is listed more than once are added up, so that splitting a colour
        // over several entries does not hide its share.
        weights[ParseName<VElementName>(weight.k)] += weight.v;
        checkLaterName(weight.k);
        // Left in, these weights would make a colour's share look smaller than it is. With weights
        // of 50 and 5 for two colours and 60 for a jelly, 50 of 115 would pass, but 50 of 55 is
        // over nine tenths.
        if (weight.k.starts_with("JELLY")) sum -= weight.v;  // a chance of its own
    }
    int64_t cycleLength = 0;
    for (auto& text : creator.cycleElements) {
        checkLaterName(text);
        const auto name = ParseEnum<VElementName>(text);
        // Unknown names are left out of the length too: three of one colour and an unknown name
        // count as 3 of 3.
        if (!name) continue;
        ++cycled[*name];
        ++cycleLength;
    }
    // A cycle with a count below 1 does not end, so the weights do not matter then. Otherwise both
    // the cycle and the weights have to pass.
    const bool cyclesForEver = cycleLength > 0 && creator.cycleCount < 1;
    const bool isOneColor = isNearlyOneColor(cycled, cycleLength) || (!cyclesForEver && isNearlyOneColor(weights, sum));
    demand(!isOneColor, "creators: one colour alone never stops matching");
}

void Data::checkRopes() const {
    Set<VCoordinate> named;
    auto ropes = GetLayer(VElementLayer::ROPE);
    for (auto& rope : ropeList)
        for (VCoordinate co : rope.ropeCells) {
            // GetElement gives NULL_ off the page, so it has to come before the index into the
            // rope layer.
            demand(ropes && GetElement(co) != VElementName::NULL_ &&
                       isRope(ParseName<VElementName>((*ropes)[PlaceInFile(co, width)])),
                   "ropeList: a cell without rope");
            named.Add(co);
        }
    // The other way round: a head must lie in the ROPE layer and belong to a rope of the list.
    // Rope bodies that no rope names are let through here.
    for (auto& layer : layers)
        for (VCoordinate co : VMapArea(0, 0, width, height).Columns())
            if (layer.elements[PlaceInFile(co, width)].starts_with("ROPE_HEAD"))
                demand(layer.layer == "ROPE" && named.Has(co), "ropeList: a rope head that no rope names");
}

void Data::checkAreas() const {
    constexpr int most = BoardSummary::MaxSide;
    // Base points may lie off the page, on the negative side as well, but no further than the
    // longest side a board can have.
    auto isNear = [](VCoordinate co) { return co.x >= -most && co.x <= most && co.y >= -most && co.y <= most; };
    demand(subAreaWidth <= most && subAreaHeight <= most && isNear(basePoint), "size or place of the areas");
    for (auto& area : subAreas) demand(isNear(area.basePoint), "subAreas");
}

// Runs before the other checks, which index the layers by cell and follow the pointer to OBJECT
// without a test.
static void checkLayers(const Data& page) {
    constexpr int most = BoardSummary::MaxSide;
    demand(page.width > 0 && page.width <= most && page.height > 0 && page.height <= most, "size");
    const auto cells = static_cast<size_t>(page.width * page.height);
    for (const Data::LayerData& layer : page.layers) {
        ParseName<VElementLayer>(layer.layer);
        layer.GetElements();
        const bool hasParams = !layer.eleParams.empty();
        // Parameters are either missing altogether or there for each cell, if only as empty texts.
        // A page of 11 x 9 needs 99 entries.
        demand(layer.elements.size() == cells && (!hasParams || layer.eleParams.size() == cells), "length of a layer");
    }
    demand(bool(page.GetLayer(VElementLayer::OBJECT)), "layers: no OBJECT");
}

static void checkGoals(const Data& page) {
    for (const Data::Target& target : page.targets) ParseName<VLvTarget>(target.name);
    const Data::SpecialSwapTarget& swap = page.specialSwapTarget;
    // An empty text stands for no special element and is not parsed.
    for (const std::string& special : {swap.specialElement1, swap.specialElement2})
        if (!special.empty()) ParseName<VLvTarget>(special);
    // Only files below version 3 get their jam counted anew by FixJamTarget, which reads SAND
    // without a test.
    demand(page.version >= 3 || !page.IsJamLevel() || page.GetLayer(VElementLayer::SAND), "layers: jam without SAND");
    ParseNames<VElementName>(page.collectionTarget.elements);
    demand(!page.collectionTarget.isTarget || !page.collectionTarget.elements.empty(), "collectionTarget: no elements");
}

static void checkLists(const Data& page) {
    const auto cells = static_cast<size_t>(page.width * page.height);
    // An empty list is good, as it means that nothing was set: fallFrom then takes the bottom, and
    // createBamboo makes nothing.
    auto fits = [&](const auto& list) { return list.empty() || list.size() == cells; };
    demand(fits(page.dropDirections) && fits(page.bambooHList) && fits(page.bambooVList), "length of a list of cells");
    constexpr int kinds = VEraseDefine::MAX_LIMITED_RANDOM_NORMAL_NUM;
    const size_t weights = page.LimitRandomNormalConfig.size();
    demand(weights == 0 || weights == kinds * VEraseDefine::normalElementNames.size(), "LimitRandomNormalConfig");
    for (int kind : page.LimitRandomNormalUsed) demand(kind >= 1 && kind <= kinds, "LimitRandomNormalUsed");
    // A list read from a file may replace the two entries made by the constructor, and
    // ToDecorationArea reads both.
    for (const Data::DecorationAreaData& area : page.decorationAreaList)
        demand(area.targets.size() == 2, "decorationAreaList");
}

static void checkWhatComesLater(const Data& page) {
    for (const Data::PrePlaceList& column : page.prePlacedElement) {
        column.GetElements();
        for (const std::string& name : column.elements) checkLaterName(name);
    }
    for (const Data::CreatorData& creator : page.creators) checkCreator(creator);
    // Here the names and the size of the weights are checked, but not the share of a colour.
    if (page.magicBoxCreator) {
        for (const Data::KeyValue& weight : page.magicBoxCreator->elements) ParseName<VElementName>(weight.k);
        sumOfWeights(*page.magicBoxCreator);
    }
    for (const Data::ExtraConfig& variant : page.difficultyConfig) {
        for (const Data::CreatorData& creator : variant.creators) checkCreator(creator);
        for (const Data::MapElement& element : variant.elements) checkLaterName(element.name);
    }
    if (!page.dropElementCountConfig.empty())
        for (const Data::CreatorData& creator : page.creators) checkLimits(creator, page.dropElementCountConfig);
    for (const Data::ElementDropConfig& limit : page.dropElementCountConfig)
        nameIfKnown<VElementGroup>(limit.elementGroupName);
}

// The order matters: checkLayers makes the cells fit to be indexed and checkLists does so for
// dropDirections, on which the searches for rings depend. The ring without worm holes is looked
// for first, so that the second search blames the holes rightly.
void Data::check() const {
    checkLayers(*this);
    checkGoals(*this);
    checkLists(*this);
    checkWhatComesLater(*this);
    checkAreas();
    checkRopes();
    demand(!hasRing(false), "dropDirections: they lead round in a ring");
    demand(!hasRing(true), "wormHole: it leads round in a ring");
    for (const CoordinatePair& hole : wormHole)
        demand(!isFedByItself(hole.from, hole.to), "wormHole: only its own exit feeds it");
}

// ---- how pieces fall ----
VDirection Data::fallFrom(VCoordinate co) const {
    // The index is not tested, so a page with directions needs a place that lies on it.
    const VDirection way = dropDirections.empty() ? VDirection::NONE : dropDirections[PlaceInFile(co, width)];
    return way == VDirection::NONE ? VDirection::BOTTOM : way;
}

// One piece that cannot drop is enough, in a layer up to OBJECT that is not among those ignored
// for dropping. Names up to RANDOM are not looked up in the table and hold nothing.
bool Data::isStuck(VCoordinate co) const {
    return std::ranges::any_of(layers, [&](const LayerData& layer) {
        const VElementName name = ParseName<VElementName>(layer.elements[PlaceInFile(co, width)]);
        const VElementLayer place = ParseName<VElementLayer>(layer.layer);
        auto kind = name > VElementName::RANDOM ? VTableManager::GetM3ElementByID(name) : nullptr;
        return kind && kind->CanDrop == 0 && place <= VElementLayer::OBJECT && !VEraseDefine::IfLayerIgnoreDrop(place);
    });
}

// The cells from which a piece may come into this one: the one before it, or those beside that when it is stuck.
List<VCoordinate> Data::feedersOf(VCoordinate co) const {
    // The exit of a worm hole takes from its entrance alone, whatever lies around it.
    for (auto& hole : wormHole)
        if (hole.to == co) return {hole.from};
    auto gives = [&](VCoordinate from) { return GetElement(from) != VElementName::NULL_ && !isStuck(from); };
    // A neighbour that falls straight into the cell is the sole feeder. Testing gives first also
    // keeps fallFrom on the page.
    for (VDirection side : VEraseDefine::ALL_DIRS)
        if (VCoordinate before = co + side; gives(before) && before + fallFrom(before) == co) return {before};
    // Nothing falls straight in, so the two places beside the one before it are tried. For a cell
    // that falls to the bottom, those are at its upper corners.
    const VCoordinate before = co + VEraseDefine::GetOppositeDirection(fallFrom(co));
    List<VCoordinate> beside;
    for (VDirection side : VEraseDefine::GetCrossDirection(fallFrom(co)))
        if (gives(before + side)) beside.push_back(before + side);
    return beside;
}

// What falls into such a worm hole goes round for ever: nothing new comes in, so that the way never fills up.
bool Data::isFedByItself(VCoordinate entrance, VCoordinate exit) const {
    auto isExit = [&](VCoordinate co) {
        return std::ranges::find(wormHole, co, &CoordinatePair::to) != wormHole.end();
    };
    // Walks against the fall from the entrance and gathers every cell whose pieces may reach it.
    // The entrance is in from the start, so a generator right on it counts as well.
    Set<VCoordinate> known{entrance};
    auto isSource = [&](const auto& position) {
        const VCoordinate co{position.x, position.y};
        // A generator on an exit does not help, since an exit takes from its entrance only.
        return known.Has(co) && !isExit(co);
    };
    List<VCoordinate> open{entrance};
    while (!open.empty()) {
        const VCoordinate co = open.Take(open.size() - 1);
        for (VCoordinate feeder : feedersOf(co))
            if (!known.Has(feeder)) {
                // Marked as known when it is put on the list, so a cell is visited once and the
                // walk ends even where the cells lead round.
                known.Add(feeder);
                open.push_back(feeder);
            }
    }
    // Both must hold for a refusal: the way leads back to the exit, and no generator lies along
    // it. A single generator on a side branch that feeds the way is enough to pass.
    return known.Has(exit) && std::ranges::none_of(genPositions, isSource);
}

// Takes away the cells that nothing falls into, again and again: a ring stays.
bool Data::hasRing(bool throughWormHoles) const {
    auto hasCell = [&](VCoordinate co) { return GetElement(co) != VElementName::NULL_; };
    Dict<VCoordinate, List<VCoordinate>> next;
    Dict<VCoordinate, int> sources;
    // Of several holes with the same exit the first one counts, as in feedersOf. Holes with an end
    // where there is no cell are left out.
    for (auto& hole : wormHole)
        if (throughWormHoles && hasCell(hole.from) && hasCell(hole.to) && !sources.Has(hole.to)) {
            next[hole.from].push_back(hole.to);
            sources[hole.to] = 1;
        }
    // A copy, because the loop below adds ordinary cells to sources, and these would then be taken
    // for exits.
    const Dict<VCoordinate, int> exits = sources;  // they take from their entrances only
    List<VCoordinate> cells;
    for (VCoordinate co : VMapArea(0, 0, width, height).Columns())
        if (hasCell(co)) cells.push_back(co);
    for (VCoordinate co : cells) {
        const VCoordinate to = co + fallFrom(co);
        // A piece at the edge or above a gap leads nowhere, and an exit is not entered by falling.
        if (!hasCell(to) || exits.Has(to)) continue;
        next[co].push_back(to);
        ++sources[to];
    }
    // Counts the cells not yet taken away. The list keeps those without a source to begin with.
    int left = cells.Count();
    std::erase_if(cells, [&](VCoordinate co) { return sources.Has(co); });
    for (; !cells.empty(); --left) {
        VCoordinate co = cells.Take(cells.size() - 1);
        for (VCoordinate to : next[co])
            if (--sources[to] == 0) cells.push_back(to);
    }
    return left > 0;
}
}  // namespace VMatch3
