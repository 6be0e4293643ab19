/*
 * Turns the JSON text of a level page into a record and back, and answers questions about its
 * layers and targets. Read parses the text, checks the page and then brings older forms up to
 * date; the conversions rely on what the check has established. Layers stay lists of names as
 * text, parsed when somebody asks, and the conversions rewrite the record in place.
 */
#include "game/match3/model/VEraseMapData.h"

#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "game/match3/model/LevelFileNames.h"
#include "game/match3/model/VEraseDefine.h"

namespace VMatch3 {
using Data = VEraseMapData;

// Two entries exist from the start, so the copy below can index them.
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
List<VElementName> Data::LayerData::GetElements() const { return ParseNames<VElementName>(elements); }
List<VElementName> Data::PrePlaceList::GetElements() const { return ParseNames<VElementName>(elements); }

Ptr<const Data::LayerData> Data::GetLayerData(VElementLayer layer) const {
    // The enum is turned into text once, which saves parsing the name of each layer. The first
    // layer of that name wins.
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

VElementName Data::GetElement(VCoordinate co) const {
    // A place off the page counts as having no cell, which lets callers ask for neighbours without
    // a test of their own. On the page, an OBJECT layer must exist.
    return co.IsInBox(width, height)
               ? ParseName<VElementName>((*GetLayer(VElementLayer::OBJECT))[PlaceInFile(co, width)])
               : VElementName::NULL_;
}

List<VElementLayer> Data::GetAllLayers() const {
    List<VElementLayer> all;
    for (auto& l : layers) all.push_back(ParseName<VElementLayer>(l.layer));
    return all;
}

List<VElementName> Data::SampleElements() const {
    Set<std::string> texts;
    for (auto& l : layers)
        for (auto& e : l.elements) texts.Add(e);
    return ParseNames<VElementName>({texts.begin(), texts.end()});
}

bool Data::hasTarget(VLvTarget target) const {
    return std::ranges::any_of(targets, [&](auto& t) { return ParseName<VLvTarget>(t.name) == target; });
}

bool Data::IsCoinLevel() const { return hasTarget(VLvTarget::COIN); }
bool Data::IsJamLevel() const { return hasTarget(VLvTarget::JAM); }

VRectInt Data::GetMapABBox() const {
    // The limits start reversed, so that the first cell found sets all four. Cells in columns 2 to
    // 5 give x 2 and a width of 5 - 2 + 1 = 4.
    int x0 = width, y0 = height, x1 = -1, y1 = -1;
    auto& cells = *GetLayer(VElementLayer::OBJECT);
    for (VCoordinate co : VMapArea(0, 0, width, height).Columns())
        if (cells[PlaceInFile(co, width)] != "NULL") {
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
        // Raised to 4 here, an old file still passes the last test below, so its cakes are
        // converted too.
        version = MAP_VERSION;
        if (IsJamLevel()) FixJamTarget();
    } else if (version == 3) {
        subAreaWidth = width;  // what its files say of it does not count
        subAreaHeight = height;
    }
    if (version <= 4) FixRainbowCake();
}

void Data::FixJamTarget() {
    auto &objects = *GetLayer(VElementLayer::OBJECT), &ground = *GetLayer(VElementLayer::SAND);
    // The goal is the number of cells still without jam: 60 cells with 4 of them JAM make 56.
    // Targets with other names keep their count.
    int count = 0;
    for (size_t i = 0; i < objects.size(); ++i)
        count += VEraseDefine::HasCell(ParseName<VElementName>(objects[i])) && ground[i] != "JAM";
    for (Target& t : targets)
        if (t.name == "JAM") t.count = count;
}

std::string Data::GetRainbowCakeParamString(int bits) {
    std::string text;
    // Bit 0, which is None, is left out. 34 is 32 + 2, so colours 5 and 1 give "010001".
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
        // param refers to the stored text, so it is cleared after its number was read. Colour c
        // stands at place 6 - c of the digits: for 34, colour 5 finds '1' at place 1 and writes
        // '5', while colour 4 writes '0'.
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
        // The check comes before the conversions, as they index layers by cell and follow the
        // pointers to OBJECT and SAND without a test. An exception from any of these steps ends in
        // the log and a null result.
        data->check();
        data->VersionFix();
        return data;
    } catch (const std::exception& e) {
        Log::Error("Level file {0}: {1}", file, e.what());
        return nullptr;
    }
}

std::string Data::Print() const { return PrintJson(::ToJson(*this), 2); }
}  // namespace VMatch3
