#include "tests/game/match3/BoardText.h"

#include "game/match3/game/VEraseMapExtraData.h"
#include "game/tables/VTableManager.h"

namespace VMatch3 {
using N = VElementName;
using L = VElementLayer;

static const Dict<char, N> objects{
    {'A', N::NORMAL_A},     {'B', N::NORMAL_B}, {'C', N::NORMAL_C},     {'D', N::NORMAL_D}, {'E', N::NORMAL_E},
    {'F', N::NORMAL_F},     {'-', N::LINE_H},   {'|', N::LINE_V},       {'*', N::BOMB},     {'@', N::COLOR_ERASE},
    {'+', N::SQUARE_ERASE}, {'p', N::PAW},      {'m', N::MATCH_BOMB},   {'o', N::COIN},     {'b', N::BALLOON},
    {'t', N::TIRE},         {'h', N::HANOI_L1}, {'s', N::STONE_L1},     {'d', N::DIAMOND},  {'c', N::COLLECTION1},
    {'x', N::GIFT_BOX1},    {'l', N::BALL},     {'q', N::JEWELRY_BOX1}, {'e', N::SHELL1},   {'.', N::EMPTY},
    {'?', N::RANDOM},       {'~', N::AIR},      {'_', N::NULL_}};
static const Dict<char, N> covers{
    {'n', N::SPIDER_NET_L1}, {'c', N::CIRRUS_L1}, {'w', N::WOOD_1},      {'i', N::ICE_1}, {'j', N::JELLY_L1},
    {'u', N::BUBBLE},        {'s', N::SAND_L1},   {'m', N::SPREAD_SAND}, {'k', N::JAM},   {'g', N::GLASS1}};

static List<List<std::string>> cellsOf(std::string_view drawn) {  // from the bottom row up
    List<List<std::string>> rows;
    for (auto& line : Split(drawn, '\n')) {
        List<std::string> cells;
        for (auto& cell : Split(line, ' '))
            if (!cell.empty()) cells.push_back(cell);
        if (!cells.empty()) rows.insert(rows.begin(), std::move(cells));
    }
    return rows;
}

// Calls f for each element that a cell names.
template <class F> static void eachElement(const std::string& cell, F f) {
    const Dict<char, N>* legend = &objects;
    for (size_t i = 0; i < cell.size(); ++i) {
        N name = legend->At(cell[i]);
        legend = &covers;
        if (i + 1 < cell.size() && std::isdigit(cell[i + 1]))
            name = static_cast<N>(static_cast<int>(name) + cell[++i] - '1');
        f(name);
    }
}

void LoadBoardTables() {
    if (VTableManager::GetM3Element().entries.Count()) return;
    for (std::string table : {"m3_element", "m3_msg", "m3_swap", "m3_score", "m3_level", "game_config", "feature"})
        VTableManager::LoadOneTable(table, Resources::Text("Tables/0/" + table + "_0").value());
}

VEraseMapData PageOf(int width, int height, const std::string& object) {
    LoadBoardTables();
    VEraseMapData page;
    page.width = width, page.height = height;
    auto& objectLayer = page.layers.emplace_back();
    objectLayer.layer = "OBJECT";
    objectLayer.elements.assign(static_cast<size_t>(width * height), object);
    page.targets.emplace_back().name = "FRUIT", page.targets[0].count = 1;  // there is none: nobody wins
    auto& creator = page.creators.emplace_back();
    for (std::string name : {"NORMAL_A", "NORMAL_B", "NORMAL_C", "NORMAL_D", "NORMAL_E"}) {
        auto& weight = creator.elements.emplace_back();
        weight.k = name, weight.v = 10;
    }
    for (int x = 0; x < width; ++x) {
        auto& position = page.genPositions.emplace_back();
        position.x = x, position.y = height - 1;
    }
    return page;
}

static VEraseMapData emptyPage(std::string_view drawn, bool refills) {
    auto rows = cellsOf(drawn);
    VEraseMapData page = PageOf(rows[0].Count(), rows.Count(), "EMPTY");
    if (!refills) page.genPositions.clear();
    for (size_t y = 0; y < rows.size(); ++y)
        for (size_t x = 0; x < rows[y].size(); ++x) {
            N name = objects.At(rows[y][x][0]);
            if (name <= N::AIR || name == N::RANDOM) page.layers[0].elements[x + y * rows[0].size()] = NameOf(name);
        }
    return page;
}

TextBoard::TextBoard(std::string_view drawn, bool refills, Shared<VEraseMapExtraData> settings)
    : map(emptyPage(drawn, refills), std::move(settings), true) {
    Logged("shuffleRound");  // an empty board has no moves; the pieces come only now, so that nothing shuffles them
    auto rows = cellsOf(drawn);
    for (VCoordinate co : map.Area().Columns())
        eachElement(rows[static_cast<size_t>(co.y)][static_cast<size_t>(co.x)], [&](N name) {
            if (VEraseDefine::IsFixedElement(name))
                map.CreateFixedElement(co, name, "", VElementKind::Of(name).layer, VCellShape::CENTER);
        });
    map.UpdateDropState();
}

static std::string letter(const Dict<char, N>& legend, const VEraseElement& e) {
    for (int level = 0; level < 4; ++level)
        for (auto& [c, name] : legend)
            if (name > N::RANDOM && static_cast<int>(name) + level == static_cast<int>(e.name) &&
                VElementKind::Of(name).group == e.group)
                return level ? c + std::to_string(level + 1) : std::string(1, c);
    return "{" + NameOf(e.name) + "}";
}
std::string Drawn(const VEraseMap& map) {
    std::string text;
    for (int y = map.height - 1; y >= 0; --y) {
        for (int x = 0; x < map.width; ++x) {
            VCoordinate co{x, y};
            const VEraseCell* cell = map.GetCell(co);
            const VEraseElement* object = cell ? cell->Get(L::OBJECT) : nullptr;
            text += object ? letter(objects, *object) : cell ? "." : map.IsAirCell(co) ? "~" : "_";
            for (int l = 1; cell && l < VEraseCell::LAYERS; ++l)
                if (auto* e = cell->Get(static_cast<L>(l)); e && e->layer != L::OBJECT) text += letter(covers, *e);
            text += x + 1 < map.width ? " " : "\n";
        }
    }
    return text;
}
std::string Tidy(std::string_view drawn) {
    std::string text;
    auto rows = cellsOf(drawn);
    for (auto row = rows.rbegin(); row != rows.rend(); ++row) text += Join(*row, " ") + "\n";
    return text;
}
}  // namespace VMatch3
