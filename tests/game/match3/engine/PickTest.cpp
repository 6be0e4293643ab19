#include "game/match3/engine/VMapPickeUtil.h"
#include "tests/game/match3/BoardText.h"

using namespace VMatch3;

struct Picks : Game {
    using Cells = List<VCoordinate>;
    static std::string Marked(const VEraseMap& map, const Cells& cells) {  // how often each is in the list
        std::string text;
        for (int y = map.height - 1; y >= 0; --y, text += "\n")
            for (int x = 0; x < map.width; ++x) {
                auto n = std::ranges::count(cells, VCoordinate{x, y});
                text += n ? " " + std::to_string(n) : " .";
            }
        return Tidy(text);
    }
    template <class F> static Cells InManyDraws(F pick) {
        Set<VCoordinate> all;
        for (int i = 0; i < 200; ++i) all.Add(pick());
        return {all.begin(), all.end()};
    }
    static void Cover(TextBoard& b, VCoordinate co, VElementName name) {
        b.map.CreateFixedElement(co, name, "", VElementKind::Of(name).layer, VCellShape::CENTER);
    }
};
#define EXPECT_PICKED(map, cells, drawn) EXPECT_EQ(Marked(map, cells), Tidy(drawn))

TEST_F(Picks, ThreeLinesStopAtWhatBlocks) {
    TextBoard b(R"(
        A A A A A A
        A A A s A A
        A s _ * A A
        A A A A s A
        A A A A A A )");
    Cells cells = VMapPickeUtil::ThreeLine(b.map, {3, 2});
    EXPECT_PICKED(b.map, cells, R"(
        . . 1 . 1 .
        1 1 1 1 1 1
        . 1 . 1 1 1
        1 1 1 1 1 .
        . . 1 1 . . )");
    EraseAnimSink::Edges edges = VMapPickeUtil::GetThreeLineEdges(b.map, cells, {3, 2});
    EXPECT_EQ(edges[0], (std::array{-30, 1, -30}));
    EXPECT_EQ(edges[1], (std::array{4, 34, 34}));
    EXPECT_EQ(edges[2], (std::array{-30, -30, 1}));
    EXPECT_EQ(edges[3], (std::array{33, 3, 33}));
}

TEST_F(Picks, JamFollowsThreeLines) {
    TextBoard b(R"(
        A A A A A A
        A A A A A A
        A A * A Ak A
        A A Ak A A A
        A A A A A A )");
    EXPECT_PICKED(b.map, VMapPickeUtil::JamThreeLine(b.map, {2, 2}, false), R"(
        . . . . . .
        . . . . . .
        . . . . . 1
        1 1 . 1 1 1
        . 1 1 1 . . )");
}

TEST_F(Picks, WhatIsNewComesOnlyToFittingCells) {
    TextBoard b(R"(
        A  Aj A  B
        Ai *  A  As
        A  A  .  A )");
    auto& map = b.map;
    EXPECT_PICKED(map, InManyDraws([&] { return VMapPickeUtil::CollectionGen(map, {0, 2}, {{3, 2}}); }),
                  R"(
        . . 1 .
        . . 1 1
        . . . . )");
    EXPECT_PICKED(map, InManyDraws([&] { return VMapPickeUtil::GiftBoxDrop(map, {2, 1}, {{3, 2}}); }),
                  R"(
        1 . 1 .
        . . . 1
        1 1 . 1 )");
    EXPECT_PICKED(map, InManyDraws([&] { return VMapPickeUtil::GenSpreadSand(map, {{2, 1}, {1, 0}}, {{0, 0}}); }),
                  R"(
        . . 1 .
        . 1 . .
        . . 1 . )");
    EXPECT_PICKED(map, InManyDraws([&] { return VMapPickeUtil::GenIce(map, {{1, 1}}, {{3, 2}})->cell; }),
                  R"(
        1 . . .
        1 . . 1
        1 1 . 1 )");
    EXPECT_FALSE(VMapPickeUtil::GenIce(map, {}, {}));
}

TEST_F(Picks, BubblesPreferPiecesWithoutOne) {
    TextBoard few("Au Aj A Aw A Au"), many("A Au A A A A");
    EXPECT_EQ(VMapPickeUtil::GenBubble(few.map), (Cells{{2, 0}, {4, 0}, {1, 0}, {0, 0}}));
    for (int i = 0; i < 50; ++i) {
        Cells cells = VMapPickeUtil::GenBubble(many.map);
        EXPECT_EQ(cells.Count(), 4);
        EXPECT_FALSE(cells.Contains({1, 0}));
    }
}

TEST_F(Picks, EnergyGoesToTheBombThatIsChargedAlready) {
    TextBoard b("A . . . .");
    auto bomb = [&](int x, VElementName name, int energy) {
        Cover(b, {x, 0}, name);
        auto& made = static_cast<VEraseEnergyBombElement&>(b.At(x, 0));
        made.energy = energy;
        return &made;
    };
    auto* full = bomb(2, VElementName::ENERGYBOMB_A, 3);
    bomb(1, VElementName::ENERGYBOMB_A, 3);
    bomb(3, VElementName::ENERGYBOMB_B, 1);
    EXPECT_EQ(VMapPickeUtil::EneryBobm(b.map, b.At(0, 0)), full);  // the older one
    auto* begun = bomb(4, VElementName::ENERGYBOMB_A, 2);
    EXPECT_EQ(VMapPickeUtil::EneryBobm(b.map, b.At(0, 0)), begun);
    begun->energy = 0;
    EXPECT_EQ(VMapPickeUtil::EneryBobm(b.map, b.At(0, 0)), full);
}

TEST_F(Picks, AMatchBombFiresWhenItIsInTheMiddle) {
    struct {
        Cells match;
        VCoordinate bomb;
        bool horizontal, vertical;
    } cases[] = {
        {{{0, 0}, {1, 0}, {2, 0}}, {1, 0}, false, true},
        {{{0, 0}, {0, 1}, {0, 2}}, {0, 1}, true, false},
        {{{0, 0}, {1, 0}, {2, 0}, {1, 1}, {1, 2}}, {1, 0}, true, false},  // a T: in the middle of its row only
        {{{0, 0}, {1, 0}, {2, 0}, {1, 1}, {1, -1}}, {1, 0}, true, true},
        {{{0, 0}, {1, 0}, {2, 0}, {3, 0}}, {2, 0}, false, true},
    };
    VEraseElementFactory factory;
    LoadBoardTables();
    for (auto& c : cases) {
        VEraseMsg match{.elements = c.match};
        VEraseElement& bomb = *factory.Create(VElementName::MATCH_BOMB);
        bomb.SetCoordinate(c.bomb);
        EXPECT_EQ(VMapPickeUtil::IsMatchBombCenter(match, bomb, true), c.horizontal) << &c - cases;
        EXPECT_EQ(VMapPickeUtil::IsMatchBombCenter(match, bomb, false), c.vertical) << &c - cases;
    }
}
