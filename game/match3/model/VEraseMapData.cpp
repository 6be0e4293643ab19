#include "game/match3/model/VEraseMapData.h"

#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "game/match3/model/BoardSummary.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/tables/defs/VTableM3Element.h"

namespace VMatch3 {
using Data = VEraseMapData;

void VCoordinate::ToJson(JsonWriter& to) const {
    engine::writeKey(to, "x", x, JsonStyle::Plain);
    engine::writeKey(to, "y", y, JsonStyle::Plain);
}

void VCoordinate::FromJson(const Json& from) {
    engine::readKey(from, "x", x);
    engine::readKey(from, "y", y);
}

Data::DecorationAreaData::DecorationAreaData() { targets.resize(2); }
Data::DecorationAreaData::DecorationAreaData(const DecorationArea& a) : DecorationAreaData() {
    index = a.index;
    width = a.width;
    height = a.height;
    leftBottom = a.leftBottom;
    for (size_t i = 0; i < 2; ++i) {
        targets[i].name = a.targets[i].name;
        targets[i].needCount = a.targets[i].needCount;
    }
}

DecorationArea Data::DecorationAreaData::ToDecorationArea() const {
    DecorationArea a{index, width, height, leftBottom, false, false, {}};
    for (size_t i = 0; i < 2; ++i) a.targets[i] = {targets[i].name, targets[i].needCount, 0};
    return a;
}

Data::CreatorData::CreatorData() = default;
Data::ExtraConfig::ExtraConfig() = default;
Data::ButtonChainListData::ButtonChainListData() = default;
Data::VEraseMapData() = default;

void Data::ButtonChainListData::DelateConnectionsNotUsed() {
    std::erase_if(connections, [&](const CoConnection& c) {
        return !buttonChainCells.Contains(c.co1) || !buttonChainCells.Contains(c.co2);
    });
}

// ---- names ----
template <class E> static E parse(const std::string& text) {
    // Numbers and "COUNT" would be taken for members too.
    if (auto e = ParseEnum<E>(text); e && NameOf(*e) == text && text != "COUNT" && std::isalpha(text[0])) return *e;
    throw Error("no such name: \"" + text + "\"");
}

template <class E> static List<E> parseAll(const List<std::string>& texts) {
    List<E> all;
    for (auto& t : texts) all.push_back(parse<E>(t));
    return all;
}

List<VElementName> Data::LayerData::GetElements() const { return parseAll<VElementName>(elements); }
List<VElementName> Data::PrePlaceList::GetElements() const { return parseAll<VElementName>(elements); }

Ptr<const Data::LayerData> Data::GetLayerData(VElementLayer layer) const {
    std::string name = NameOf(layer);
    for (auto& l : layers)
        if (l.layer == name) return &l;
    return nullptr;
}

Ptr<Data::LayerData> Data::GetLayerData(VElementLayer layer) {
    return const_cast<LayerData*>(std::as_const(*this).GetLayerData(layer).get());
}

Ptr<const List<std::string>> Data::GetLayer(VElementLayer layer) const {
    auto l = GetLayerData(layer);
    return l ? &l->elements : nullptr;
}

// Where a cell stands in each list that has one entry for every cell.
static size_t placeOf(VCoordinate co, int width) { return static_cast<size_t>(co.x + co.y * width); }

VElementName Data::GetElement(VCoordinate co) const {
    return co.IsInBox(width, height) ? parse<VElementName>((*GetLayer(VElementLayer::OBJECT))[placeOf(co, width)])
                                     : VElementName::NULL_;
}

List<VElementLayer> Data::GetAllLayers() const {
    List<VElementLayer> all;
    for (auto& l : layers) all.push_back(parse<VElementLayer>(l.layer));
    return all;
}

List<VElementName> Data::SampleElements() const {
    Set<std::string> texts;
    for (auto& l : layers)
        for (auto& e : l.elements) texts.Add(e);
    return parseAll<VElementName>({texts.begin(), texts.end()});
}

bool Data::hasTarget(VLvTarget target) const {
    return std::ranges::any_of(targets, [&](auto& t) { return parse<VLvTarget>(t.name) == target; });
}

bool Data::IsCoinLevel() const { return hasTarget(VLvTarget::COIN); }
bool Data::IsJamLevel() const { return hasTarget(VLvTarget::JAM); }

VRectInt Data::GetMapABBox() const {
    int x0 = width, y0 = height, x1 = -1, y1 = -1;
    auto& cells = *GetLayer(VElementLayer::OBJECT);
    for (VCoordinate co : VMapArea(0, 0, width, height).Columns())
        if (cells[placeOf(co, width)] != "NULL") {
            x0 = std::min(x0, co.x);
            y0 = std::min(y0, co.y);
            x1 = std::max(x1, co.x);
            y1 = std::max(y1, co.y);
        }
    return {x0, y0, x1 - x0 + 1, y1 - y0 + 1};
}

// ---- older files ----
void Data::VersionFix() {
    if (version < 3) {
        version = MAP_VERSION;
        if (IsJamLevel()) FixJamTarget();
    } else if (version == 3) {
        subAreaWidth = width;
        subAreaHeight = height;
    }
    if (version <= 4) FixRainbowCake();
}

void Data::FixJamTarget() {
    auto &objects = *GetLayer(VElementLayer::OBJECT), &ground = *GetLayer(VElementLayer::SAND);
    int count = 0;
    for (size_t i = 0; i < objects.size(); ++i)
        count += VEraseDefine::HasCell(parse<VElementName>(objects[i])) && ground[i] != "JAM";
    for (Target& t : targets)
        if (t.name == "JAM") t.count = count;
}

std::string Data::GetRainbowCakeParamString(int bits) {
    std::string text;
    for (int color = 6; color >= 1; --color) text += bits >> color & 1 ? '1' : '0';
    return text;
}

void Data::FixRainbowCake() {
    auto layer = GetLayerData(VElementLayer::OBJECT);
    layer->eleParams.resize(layer->elements.size());
    for (size_t i = 0; i < layer->elements.size(); ++i) {
        std::string& param = layer->eleParams[i];
        // The editor saves cakes in their new form under the old version: six digits are no bits.
        bool isNew = param.size() == 6 && param.find_first_not_of("0123456789") == param.npos;
        if (layer->elements[i] != "RAINBOW_CAKE" || isNew) continue;
        int bits = 0;
        TryParse(param, bits);
        std::string there = GetRainbowCakeParamString(bits);
        param.clear();
        for (int color : VEraseDefine::towelColors)
            param += there[static_cast<size_t>(6 - color)] == '1' ? static_cast<char>('0' + color) : '0';
    }
}

// ---- reading and writing ----
Shared<Data> Data::Read(std::string_view json, const std::string& file) {
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    if (json.starts_with(byteOrderMark)) json.remove_prefix(byteOrderMark.size());
    auto data = Shared<Data>::Make();
    try {
        Json j;
        if (!TryParseJson(json, j) || !j.is_object()) throw Error("no JSON object");
        data->FromJson(j);
        data->check();
        data->VersionFix();
        return data;
    } catch (const std::exception& e) {
        Log::Error("Level file {0}: {1}", file, e.what());
        return nullptr;
    }
}

std::string Data::Print() const { return PrintJson(::ToJson(*this), 2); }

static void demand(bool isGood, const char* what) {
    if (!isGood) throw Error(std::string("bad ") + what);
}

static bool isRope(VElementName name) {
    return name == VElementName::ROPE_HEAD1 || name == VElementName::ROPE_HEAD2 || name == VElementName::ROPE_BODY;
}

// For what comes to the board later. Unknown names are passed over there, but not those that only look known.
static void checkLaterName(const std::string& text) {
    if (ParseEnum<VElementName>(text)) demand(!isRope(parse<VElementName>(text)), "element: a rope outside ropeList");
}

// Limits on how many fall can leave one kind alone, which would match for ever.
static void checkLimits(const Data::CreatorData& creator, const List<Data::ElementDropConfig>& limits) {
    auto isLimited = [&](VElementName name) {
        auto kind = VTableManager::GetM3ElementByID(name);
        return kind && std::ranges::any_of(limits, [&](const Data::ElementDropConfig& limit) {
            return (limit.total > 0 || limit.max > 0) && limit.elementGroupName == NameOf(kind->Group);
        });
    };
    Set<VElementName> unlimited;
    for (auto& weight : creator.elements)
        if (const VElementName name = parse<VElementName>(weight.k); weight.v > 0 && !isLimited(name))
            unlimited.Add(name);
    const bool matchesAlone = unlimited.Count() == 1 && (VEraseDefine::IsNormalElement(*unlimited.begin()) ||
                                                         *unlimited.begin() == VElementName::PAW);
    demand(!matchesAlone, "dropElementCountConfig: it leaves one kind alone");
}

static int64_t sumOfWeights(const Data::CreatorData& creator) {
    constexpr int64_t most = 100'000;  // the draw multiplies them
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
    return std::ranges::any_of(amounts, [&](auto& amount) {
        return VEraseDefine::IsNormalElement(amount.first) &&
               static_cast<double>(amount.second) > most * static_cast<double>(sum);
    });
}

static void checkCreator(const Data::CreatorData& creator) {
    int64_t sum = sumOfWeights(creator);
    Dict<VElementName, int64_t> weights, cycled;
    for (auto& weight : creator.elements) {
        weights[parse<VElementName>(weight.k)] += weight.v;
        checkLaterName(weight.k);
        if (weight.k.starts_with("JELLY")) sum -= weight.v;  // a chance of its own
    }
    int64_t cycleLength = 0;
    for (auto& text : creator.cycleElements) {
        checkLaterName(text);
        const auto name = ParseEnum<VElementName>(text);
        if (!name) continue;
        ++cycled[*name];
        ++cycleLength;
    }
    const bool cyclesForEver = cycleLength > 0 && creator.cycleCount < 1;
    const bool isOneColor = isNearlyOneColor(cycled, cycleLength) || (!cyclesForEver && isNearlyOneColor(weights, sum));
    demand(!isOneColor, "creators: one colour alone never stops matching");
}

void Data::checkRopes() const {
    Set<VCoordinate> named;
    auto ropes = GetLayer(VElementLayer::ROPE);
    for (auto& rope : ropeList)
        for (VCoordinate co : rope.ropeCells) {
            demand(ropes && GetElement(co) != VElementName::NULL_ &&
                       isRope(parse<VElementName>((*ropes)[placeOf(co, width)])),
                   "ropeList: a cell without rope");
            named.Add(co);
        }
    for (auto& layer : layers)
        for (VCoordinate co : VMapArea(0, 0, width, height).Columns())
            if (layer.elements[placeOf(co, width)].starts_with("ROPE_HEAD"))
                demand(layer.layer == "ROPE" && named.Has(co), "ropeList: a rope head that no rope names");
}

void Data::checkAreas() const {
    constexpr int most = BoardSummary::MaxSide;
    auto isNear = [](VCoordinate co) { return co.x >= -most && co.x <= most && co.y >= -most && co.y <= most; };
    demand(subAreaWidth <= most && subAreaHeight <= most && isNear(basePoint), "size or place of the areas");
    for (auto& area : subAreas) demand(isNear(area.basePoint), "subAreas");
}

// What a board cannot be built from. Unknown names in drop counts, cycles and variants are passed over by their
// readers.
void Data::check() const {
    constexpr int most = BoardSummary::MaxSide;
    demand(width > 0 && width <= most && height > 0 && height <= most, "size");
    auto cells = static_cast<size_t>(width * height);
    auto fits = [&](const auto& list) { return list.empty() || list.size() == cells; };
    for (auto& l : layers) {
        parse<VElementLayer>(l.layer);
        l.GetElements();
        demand(l.elements.size() == cells && fits(l.eleParams), "length of a layer");
    }
    demand(bool(GetLayer(VElementLayer::OBJECT)), "layers: no OBJECT");
    for (auto& t : targets) parse<VLvTarget>(t.name);
    for (auto* special : {&specialSwapTarget.specialElement1, &specialSwapTarget.specialElement2})
        if (!special->empty()) parse<VLvTarget>(*special);
    demand(version >= 3 || !IsJamLevel() || GetLayer(VElementLayer::SAND), "layers: jam without SAND");
    demand(fits(dropDirections) && fits(bambooHList) && fits(bambooVList), "length of a list of cells");
    demand(LimitRandomNormalConfig.empty() || LimitRandomNormalConfig.size() == 36, "LimitRandomNormalConfig");
    for (int kind : LimitRandomNormalUsed) demand(kind >= 1 && kind <= 6, "LimitRandomNormalUsed");
    for (auto& a : decorationAreaList) demand(a.targets.size() == 2, "decorationAreaList");
    for (auto& p : prePlacedElement) {
        p.GetElements();
        for (auto& text : p.elements) checkLaterName(text);
    }
    for (auto& c : creators) checkCreator(c);
    if (magicBoxCreator) {
        for (auto& weight : magicBoxCreator->elements) parse<VElementName>(weight.k);
        sumOfWeights(*magicBoxCreator);
    }
    for (auto& d : difficultyConfig) {
        for (auto& c : d.creators) checkCreator(c);
        for (auto& element : d.elements) checkLaterName(element.name);
    }
    if (!dropElementCountConfig.empty())
        for (auto& creator : creators) checkLimits(creator, dropElementCountConfig);
    for (auto& drop : dropElementCountConfig)
        if (ParseEnum<VElementGroup>(drop.elementGroupName)) parse<VElementGroup>(drop.elementGroupName);
    parseAll<VElementName>(collectionTarget.elements);
    demand(!collectionTarget.isTarget || !collectionTarget.elements.empty(), "collectionTarget: no elements");
    checkAreas();
    checkRopes();
    demand(!hasRing(false), "dropDirections: they lead round in a ring");
    demand(!hasRing(true), "wormHole: it leads round in a ring");
    for (auto& hole : wormHole) demand(!isFedByItself(hole.from, hole.to), "wormHole: only its own exit feeds it");
}

VDirection Data::fallFrom(VCoordinate co) const {
    const VDirection way = dropDirections.empty() ? VDirection::NONE : dropDirections[placeOf(co, width)];
    return way == VDirection::NONE ? VDirection::BOTTOM : way;
}

bool Data::isStuck(VCoordinate co) const {
    return std::ranges::any_of(layers, [&](const LayerData& layer) {
        const VElementName name = parse<VElementName>(layer.elements[placeOf(co, width)]);
        const VElementLayer place = parse<VElementLayer>(layer.layer);
        auto kind = name > VElementName::RANDOM ? VTableManager::GetM3ElementByID(name) : nullptr;
        return kind && kind->CanDrop == 0 && place <= VElementLayer::OBJECT && !VEraseDefine::IfLayerIgnoreDrop(place);
    });
}

// The cells from which a piece may come into this one: the one before it, or those beside that when it is stuck.
List<VCoordinate> Data::feedersOf(VCoordinate co) const {
    for (auto& hole : wormHole)
        if (hole.to == co) return {hole.from};
    auto gives = [&](VCoordinate from) { return GetElement(from) != VElementName::NULL_ && !isStuck(from); };
    for (VDirection side : VEraseDefine::ALL_DIRS)
        if (VCoordinate before = co + side; gives(before) && before + fallFrom(before) == co) return {before};
    const VCoordinate before = co + VEraseDefine::GetOppositeDirection(fallFrom(co));
    List<VCoordinate> beside;
    for (VDirection side : VEraseDefine::GetCrossDirection(fallFrom(co)))
        if (gives(before + side)) beside.push_back(before + side);
    return beside;
}

// Its pieces would go round for ever: nothing new comes in, so that the way never fills up.
bool Data::isFedByItself(VCoordinate entrance, VCoordinate exit) const {
    auto isExit = [&](VCoordinate co) {
        return std::ranges::find(wormHole, co, &CoordinatePair::to) != wormHole.end();
    };
    Set<VCoordinate> known{entrance};
    auto isSource = [&](const auto& position) {
        const VCoordinate co{position.x, position.y};
        return known.Has(co) && !isExit(co);
    };
    List<VCoordinate> open{entrance};
    while (!open.empty()) {
        const VCoordinate co = open.Take(open.size() - 1);
        for (VCoordinate feeder : feedersOf(co))
            if (!known.Has(feeder)) {
                known.Add(feeder);
                open.push_back(feeder);
            }
    }
    return known.Has(exit) && std::ranges::none_of(genPositions, isSource);
}

// Takes away the cells that nothing falls into, again and again: a ring stays.
bool Data::hasRing(bool throughWormHoles) const {
    auto hasCell = [&](VCoordinate co) { return GetElement(co) != VElementName::NULL_; };
    Dict<VCoordinate, List<VCoordinate>> next;
    Dict<VCoordinate, int> sources;
    for (auto& hole : wormHole)
        if (throughWormHoles && hasCell(hole.from) && hasCell(hole.to) && !sources.Has(hole.to)) {
            next[hole.from].push_back(hole.to);
            sources[hole.to] = 1;
        }
    const Dict<VCoordinate, int> exits = sources;  // they take from their entrances only
    List<VCoordinate> cells;
    for (VCoordinate co : VMapArea(0, 0, width, height).Columns())
        if (hasCell(co)) cells.push_back(co);
    for (VCoordinate co : cells) {
        const VCoordinate to = co + fallFrom(co);
        if (!hasCell(to) || exits.Has(to)) continue;
        next[co].push_back(to);
        ++sources[to];
    }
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
