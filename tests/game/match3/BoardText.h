// Boards drawn as text, from the top row down, cells parted by blanks:
//
//   TextBoard b(R"(
//       A  Bj  .
//       Ai2 _  C )");
//   EXPECT_BOARD(b.map, R"(...)");
//
// A cell is its object and then what covers it or lies under it, each with a level when that is not 1.
//
// Objects:
//   A to F pieces, - | lines, * bomb, @ colour erase, + square erase, p paw, m match bomb
//   o coin, b balloon, t tire, h hanoi, s stone, d diamond, c collectable, x gift box, l ball, q jewelry box, e shell
//   . empty, ? random, ~ air, _ no cell
// Covers and grounds:
//   n spider net, c cirrus, w wood, i ice, j jelly, u bubble, s sand, m spreading sand, k jam, g glass
#pragma once
#include "game/match3/model/VEraseMap.h"

namespace VMatch3 {
constexpr int LAST_LEVEL = 60;  // that the content has
void LoadBoardTables();         // the tables of the rules, as they ship

struct TextBoard {
    explicit TextBoard(std::string_view drawn, bool refills = false, Shared<VEraseMapExtraData> settings = nullptr);
    VEraseMap map;  // stands exactly as drawn, also without a possible move
    VEraseElement& At(int x, int y, VElementLayer layer = VElementLayer::OBJECT) const {
        return *Ptr(map.GetElement({x, y}, layer));
    }
};

// A page of 25 moves with a generator of five colours over every column. Its goal is out of reach.
VEraseMapData PageOf(int width, int height, const std::string& object = "RANDOM");
// Gives a kind of limited random pieces, 1 to 6, a chance to become this colour.
void LetKindBecome(VEraseMapData& page, int kind, VElementName color);

std::string Drawn(const VEraseMap& map);
std::string Tidy(std::string_view drawn);  // without the blanks that only make it look good
#define EXPECT_BOARD(map, drawn) EXPECT_EQ(::VMatch3::Drawn(map), ::VMatch3::Tidy(drawn))
}  // namespace VMatch3
