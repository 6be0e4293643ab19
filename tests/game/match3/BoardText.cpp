/*
 * Turns boards drawn as text into maps for the tests, and maps back into text. cellsOf cuts a
 * drawing into cells with the bottom row first, because y grows upwards on a map. From that
 * emptyPage makes a page of the right size, and the TextBoard constructor sets the pieces on the
 * finished map. Drawn goes the other way with the same two legends, and Tidy brings a drawing
 * written by hand to the same spacing, so that both can be compared as strings.
 */
#include "tests/game/match3/BoardText.h"

#include "game/match3/game/VEraseMapExtraData.h"
#include "game/tables/VTableManager.h"

namespace VMatch3 {

// Read only for the first character of a cell; what follows is looked up in covers. So one letter
// may stand in both: "cc" is COLLECTION1 under CIRRUS_L1. Names with levels are entered at their
// first, and higher ones are reached by adding to the enum value.
static const Dict<char, VElementName> objects{
    {'A', VElementName::NORMAL_A},    {'B', VElementName::NORMAL_B},     {'C', VElementName::NORMAL_C},
    {'D', VElementName::NORMAL_D},    {'E', VElementName::NORMAL_E},     {'F', VElementName::NORMAL_F},
    {'-', VElementName::LINE_H},      {'|', VElementName::LINE_V},       {'*', VElementName::BOMB},
    {'@', VElementName::COLOR_ERASE}, {'+', VElementName::SQUARE_ERASE}, {'p', VElementName::PAW},
    {'m', VElementName::MATCH_BOMB},  {'o', VElementName::COIN},         {'b', VElementName::BALLOON},
    {'t', VElementName::TIRE},        {'h', VElementName::HANOI_L1},     {'s', VElementName::STONE_L1},
    {'d', VElementName::DIAMOND},     {'c', VElementName::COLLECTION1},  {'x', VElementName::GIFT_BOX1},
    {'l', VElementName::BALL},        {'q', VElementName::JEWELRY_BOX1}, {'e', VElementName::SHELL1},
    {'.', VElementName::EMPTY},       {'?', VElementName::RANDOM},       {'~', VElementName::AIR},
    {'_', VElementName::NULL_}};
static const Dict<char, VElementName> covers{{'n', VElementName::SPIDER_NET_L1}, {'c', VElementName::CIRRUS_L1},
                                             {'w', VElementName::WOOD_1},        {'i', VElementName::ICE_1},
                                             {'j', VElementName::JELLY_L1},      {'u', VElementName::BUBBLE},
                                             {'s', VElementName::SAND_L1},       {'m', VElementName::SPREAD_SAND},
                                             {'k', VElementName::JAM},           {'g', VElementName::GLASS1}};

static List<List<std::string>> cellsOf(std::string_view drawn) {  // from the bottom row up
    List<List<std::string>> rows;
    // Indentation and doubled blanks give empty strings when split, and a line of blanks gives no
    // cells; both are dropped, so a drawing may be laid out freely.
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
    const Dict<char, VElementName>* legend = &objects;
    for (size_t i = 0; i < cell.size(); ++i) {
        VElementName name = legend->At(cell[i]);
        legend = &covers;
        // A digit counts on from the first level and is skipped as a character of its own: in
        // "Ai2" the i gives ICE_1, and '2' - '1' moves it one name further. One digit is read, so
        // levels end at 9.
        if (i + 1 < cell.size() && std::isdigit(cell[i + 1]))
            name = static_cast<VElementName>(static_cast<int>(name) + cell[++i] - '1');
        f(name);
    }
}

void LoadBoardTables() {
    // The tables outlive a single test, so a filled element table means that all of them were
    // loaded before.
    if (VTableManager::GetM3Element().entries.Count()) return;
    for (std::string table : {"m3_element", "m3_msg", "m3_swap", "m3_score", "m3_goal", "m3_level", "palace_level",
                              "break_level_group", "game_config", "feature"})
        VTableManager::LoadOneTable(table, Resources::Text("Tables/0/" + table + "_0").value());
}

VEraseMapData PageOf(int width, int height, const std::string& object) {
    LoadBoardTables();
    VEraseMapData page;
    page.width = width;
    page.height = height;
    auto& objectLayer = page.layers.emplace_back();
    objectLayer.layer = "OBJECT";
    objectLayer.elements.assign(static_cast<size_t>(width * height), object);
    page.targets.emplace_back().name = "FRUIT";
    page.targets[0].count = 1;  // there is none: nobody wins
    auto& creator = page.creators.emplace_back();
    for (std::string name : {"NORMAL_A", "NORMAL_B", "NORMAL_C", "NORMAL_D", "NORMAL_E"}) {
        auto& weight = creator.elements.emplace_back();
        weight.k = name;
        weight.v = 10;
    }
    for (int x = 0; x < width; ++x) {
        auto& position = page.genPositions.emplace_back();
        // Rows count from the bottom, so height - 1 is the top one.
        position.x = x;
        position.y = height - 1;
    }
    return page;
}

void LetKindBecome(VEraseMapData& page, int kind, VElementName color) {
    constexpr int kinds = 6;
    // Resizing to the same 36 entries keeps what earlier calls have set, so several kinds can be
    // given colours on one page. Kind 2 and NORMAL_C give row 2 and index 2 * 6 + 2 - 1 = 13. The
    // colour must be one of the six from NORMAL_A on.
    page.LimitRandomNormalConfig.resize(kinds * kinds);  // colour by colour, the weights of the kinds
    const int row = static_cast<int>(color) - static_cast<int>(VElementName::NORMAL_A);
    page.LimitRandomNormalConfig[static_cast<size_t>(row * kinds + kind - 1)] = 1;
}

static VEraseMapData emptyPage(std::string_view drawn, bool refills) {
    auto rows = cellsOf(drawn);
    // The bottom row sets the width, so a drawing needs at least one row, and all rows equally
    // many cells.
    VEraseMapData page = PageOf(rows[0].Count(), rows.Count(), "EMPTY");
    if (!refills) page.genPositions.clear();
    for (size_t y = 0; y < rows.size(); ++y)
        for (size_t x = 0; x < rows[y].size(); ++x) {
            VElementName name = objects.At(rows[y][x][0]);
            const bool isPlace = name == VElementName::NULL_ || name == VElementName::AIR;
            // Holes, air and random pieces have to be known when the map is built. Everything else
            // stays EMPTY here and is placed by the constructor of TextBoard.
            if (isPlace || name == VElementName::RANDOM) page.layers[0].elements[x + y * rows[0].size()] = NameOf(name);
        }
    return page;
}

TextBoard::TextBoard(std::string_view drawn, bool refills, Shared<VEraseMapExtraData> settings)
    : map(emptyPage(drawn, refills), std::move(settings), true) {
    auto rows = cellsOf(drawn);  // the pieces come only now, so that nothing shuffles them
    for (VCoordinate co : map.Area().Columns())
        eachElement(rows[static_cast<size_t>(co.y)][static_cast<size_t>(co.x)], [&](VElementName name) {
            if (VEraseDefine::IsFixedElement(name))
                map.CreateFixedElement(co, name, "", VElementKind::Of(name).layer, VCellShape::CENTER);
        });
    // Comes after the loop because the map was built before these pieces stood on it.
    map.UpdateDropState();
}

// Finds the legend entry that lies up to three levels below the element. Level 0 is tried for all
// entries first, so an exact name wins; the group must agree too, or the count would run on into
// the next family. ICE_1 + 1 is found at level 1 and gives "i2". What no entry reaches is written
// as its name in braces.
static std::string letter(const Dict<char, VElementName>& legend, const VEraseElement& e) {
    for (int level = 0; level < 4; ++level)
        for (auto& [c, name] : legend)
            if (name > VElementName::RANDOM && static_cast<int>(name) + level == static_cast<int>(e.name) &&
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
            const VEraseElement* object = cell ? cell->Get(VElementLayer::OBJECT) : nullptr;
            text += object ? letter(objects, *object) : cell ? "." : map.IsAirCell(co) ? "~" : "_";
            // An element whose own layer is OBJECT is passed over on the other layers: it has been
            // written already, and covers has no letter for it.
            for (int l = 1; cell && l < VEraseCell::LAYERS; ++l)
                if (auto* e = cell->Get(static_cast<VElementLayer>(l)); e && e->layer != VElementLayer::OBJECT)
                    text += letter(covers, *e);
            text += x + 1 < map.width ? " " : "\n";
        }
    }
    return text;
}
std::string Tidy(std::string_view drawn) {
    std::string text;
    auto rows = cellsOf(drawn);
    // Going backwards undoes the reversal in cellsOf. The cells themselves are not changed, so an
    // expected board must name covers in the order of the layers and leave out level 1: "Bi1"
    // never equals the "Bi" that Drawn writes.
    for (auto row = rows.rbegin(); row != rows.rend(); ++row) text += Join(*row, " ") + "\n";
    return text;
}
}  // namespace VMatch3
