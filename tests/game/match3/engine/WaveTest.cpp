#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/game/VEraseMapExtraData.h"
#include "tests/game/match3/engine/Playing.h"

using namespace VMatch3;
using namespace VMatch3::VPatternHelper;

struct Waves : Game {
    // After how many ticks each cell is hit by messages of this name.
    static std::string Ticks(const VEraseMap& map, const Msgs& messages, VMsgName name) {
        Dict<VCoordinate, std::string> at;
        for (auto& m : messages)
            for (VCoordinate co : m->elements)
                if (m->msg == name) at[co] += (at[co].empty() ? "" : "+") + std::to_string(m->segDelay);
        std::string text;
        for (int y = map.height - 1; y >= 0; --y, text += "\n")
            for (int x = 0; x < map.width; ++x) text += " " + at.Get({x, y}, ".");
        return Tidy(text);
    }
};
#define EXPECT_TICKS(map, messages, name, drawn) EXPECT_EQ(Ticks(map, messages, name), Tidy(drawn))

TEST_F(Waves, ALineRunsOutwardUntilSomethingStopsIt) {
    TextBoard b(R"(
        A  _ -  s C )");
    Line line = EraseH(b.map, {2, 0}, {.groupId = 7, .originId = 5, .delay = 10});
    EXPECT_TICKS(b.map, line.messages, MSG_LINE_ERASE, "15 . 10 12 .");
    EXPECT_EQ(line.begin, (VCoordinate{-30, 0}));  // off the board
    EXPECT_EQ(line.end, (VCoordinate{3, 0}));
    for (auto& m : line.messages) EXPECT_TRUE(m->group_id == 7 && m->origin_group_id == 5 && m->segCount == 20);
    EXPECT_EQ(EraseV(b.map, {4, 0}, {}).begin, (VCoordinate{4, 29}));

    b.At(2, 0).SetCommonValue(VEraseElement::MATCHING_STATE, static_cast<int>(MatchingState::Modify));
    EXPECT_EQ(EraseH(b.map, {2, 0}, {}).messages[0]->segCount, 10u);
}

TEST_F(Waves, ALineCarriesJamFromWhereItMeetsIt) {
    TextBoard b("- A Ak A A Ak A");
    EXPECT_TICKS(b.map, EraseH(b.map, {0, 0}, {}).messages, MSG_CREATE_JAM, ". . . 6 9 . 15");
    EXPECT_TICKS(b.map, EraseH(b.map, {0, 0}, {.hasJam = true}).messages, MSG_CREATE_JAM, "0 0 . 6 9 . 15");
    b.map.GetCell({4, 0})->canSpreadJam = false;  // stops it only when it stops blasts too
    EXPECT_TICKS(b.map, EraseH(b.map, {0, 0}, {}).messages, MSG_CREATE_JAM, ". . . 6 . . 15");
    b.map.GetCell({4, 0})->exploreBlock = true;
    EXPECT_TICKS(b.map, EraseH(b.map, {0, 0}, {}).messages, MSG_CREATE_JAM, ". . . 6 . . .");
}

TEST_F(Waves, BlastsSpreadFromTheirCentre) {
    auto settings = Shared<VEraseMapExtraData>::Make();
    TextBoard b(R"(
        A A A A A A A
        A A A A A A A
        A A A A A _ A
        A A A * A A A
        A A A A A A A
        A A A A A A A
        A A A A A A A )",
                false, settings);
    VCoordinate center{3, 3};
    const VEraseMap& map = b.map;
    EXPECT_TICKS(map, EraseBomb(map, center, VMapPickeUtil::Bomb(map, center), false, 0), MSG_BOMB_ERASE, R"(
        . . . . . . .
        . . 23 22 23 . .
        . 23 19 17 19 23 .
        . 22 17 12 17 22 .
        . 23 19 17 19 23 .
        . . 23 22 23 . .
        . . . . . . . )");
    EXPECT_TICKS(map, EraseSuperBomb(map, center, VMapPickeUtil::SuperBomb(map, center), false, 0), MSG_LINE_ERASE, R"(
        . . 38 37 38 . .
        . 36 33 32 33 36 .
        38 33 29 27 29 33 38
        37 32 27 22 27 32 37
        38 33 29 27 29 33 38
        . 36 33 32 33 36 .
        . . 38 37 38 . . )");
    EXPECT_TICKS(map, EraseThreeLine(map, center, 0).messages, MSG_LINE_ERASE, R"(
        . . 53 53 53 . .
        . . 50 50 50 . .
        28 25 22 22 22 . 28
        28 25 22 19 22 25 28
        28 25 22 22 22 25 28
        . . 50 50 50 . .
        . . 53 53 53 . . )");
    EXPECT_TICKS(map, EraseFullScreen(map, VMapPickeUtil::FullScreen(map), center, 0), MSG_LINE_ERASE, R"(
        14 12 10 8 10 12 14
        12 10 8 6 8 10 12
        10 8 6 4 6 8 10
        8 6 4 2 4 6 8
        10 8 6 4 6 8 10
        12 10 8 6 8 10 12
        14 12 10 8 10 12 14 )");
    settings->isNewBomb = true;
    EXPECT_EQ(VMapPickeUtil::Bomb(map, center, true).Count(), 24);
    EXPECT_EQ(VMapPickeUtil::SuperBomb(map, center).Count(), 49);
}

TEST_F(Waves, RaysHitAColourTogetherOrTurnItIntoSpecials) {
    TextBoard b(R"(
        A  A  A  B
        @  B  A  - )");
    VEraseElement &magic = b.At(0, 0), &stripe = b.At(3, 0);
    Rays most = EraseColor(b.map, magic, stripe, false, 0);
    EXPECT_EQ(most.rays.color, 1);
    EXPECT_TICKS(b.map, most.messages, MSG_SAME_COLOR_ERASE, R"(
        73 73 73 .
        73 .  73 . )");
    EXPECT_EQ(EraseColor(b.map, magic, b.At(1, 0), false, 0).rays.color, 2);

    Rays turned = MagicTurnSpecial(MSG_MAGIC_TURN_LINE, b.map, magic, stripe, false, 3, 4);
    EXPECT_TICKS(b.map, turned.messages, MSG_MAGIC_TURN_LINE, R"(
        36 43 51 .
        .  .  55 . )");
    EXPECT_TICKS(b.map, turned.messages, MSG_TRIGGER, R"(
        73 80 87 .
        .  .  94 . )");
    EXPECT_EQ(turned.triggerFinishTime, 101u);
    EXPECT_TRUE(EraseColor(b.map, magic, *b.map.factory.Create(VElementName::NORMAL_F), false, 0).messages.empty());
}

TEST_F(Waves, AMatchThatTouchesJamSpreadsIt) {
    TextBoard b("A Ak A");
    Msgs messages = PatternMsgs(b.map, VPatternUtil::FindErasePatterns(b.map));
    ASSERT_EQ(messages.Count(), 2);
    EXPECT_EQ(messages[0]->msg, MSG_THREE);
    EXPECT_EQ(messages[0]->segCount, 15u);
    EXPECT_EQ(messages[1]->msg, MSG_CREATE_JAM);
    EXPECT_EQ(messages[1]->elements, messages[0]->elements);
    EXPECT_EQ(messages[1]->startLayer, VElementLayer::ROPE);
}

TEST_F(Waves, RocketsLandOneAfterTheOther) {
    TextBoard board("A B"), beside("A B");
    GetNextRocketDelay(beside.map, 50);
    EXPECT_EQ(GetNextRocketDelay(board.map, 50), 100u);
    EXPECT_EQ(GetNextRocketDelay(board.map, 50), 110u);
    EXPECT_EQ(GetNextRocketDelay(board.map, 65), 105u);
    EXPECT_EQ(GetNextRocketDelay(board.map, 500), 100u);
}

TEST_F(Waves, AForecastFollowsTheSpecialsThatAreHit) {
    Playing play(R"(
        A  A  A  A  A  A
        A  A  |  A  A  A
        -  A  A  A  |  A )");
    auto forecast = [&] {
        Msgs hits;
        for (auto& hit : GetPreEraseDate(EraseH(play.map, {0, 0}, {.ignoreCenter = true}).messages, play.flow))
            hits.push_back(CreateEraseMsg(MSG_EMPTY, {hit.co}, hit.segCount));
        return Ticks(play.map, hits, MSG_EMPTY);
    };
    EXPECT_EQ(forecast(), Tidy(R"(
        . . . . 28 .
        . . . . 25 .
        . 2 5 8 11 14 )"));
    EXPECT_EQ(forecast(), Tidy(R"(
        . . . . . .
        . . . . . .
        . 2 5 8 11 14 )"));
}
