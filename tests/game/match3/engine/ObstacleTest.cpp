/*
 * Hits obstacles and checks what is left of them, on three levels: whole moves compared as
 * drawings, single messages whose response is read but not played, and messages inserted into the
 * timeline of a page with linked obstacles. Drops are switched off where drawings are compared, so
 * that holes stay where they were made. The last test repeats hits in a forecast, which must work
 * out the result and leave the state of the board as it was.
 */
#include "game/match3/engine/VMsgUtil.h"
#include "game/match3/engine/VPatternHelper.h"
#include "tests/game/match3/engine/Playing.h"

using namespace VMatch3;
struct Obstacle : Game {};

// A hit takes the cover first: Ci becomes C and keeps its piece. A bare piece goes together with
// one level of its ground, so Bs2 leaves .s behind. In the first case the line still hits s2 but
// stops there, and the b behind it is spared. In the second, Bj touches the match only at a corner
// and keeps its cover.
TEST_F(Obstacle, LosesALevelWithEachHit) {
    struct {
        const char *what, *before;
        VCoordinate from, to;  // the same place: a tap
        const char* after;
    } cases[] = {
        {"a line hits covers before pieces, and the ground with them",
         R"(
            - b t t2 h3 o d Aw2 Bi2 Ci Dj3 Ec Fn Au Bs2 Cs Dm Ek Fg2 x2 s2 b )",
         {0, 0},
         {0, 0},
         R"(
            .   .   .   t   h2  .   .   Aw  Bi  C   Dj2 E   F   .   .s  .   .   .k  .g  x   s   b )"},
        {"a match tells its neighbours, its covers and its ground",
         R"(
            _ Bi2 Cw  s2 Bj
            b A   As2 C  t2
            _ x2  Bi  A  h )",
         {3, 1},
         {3, 0},
         R"(
            _  Bi C  s  Bj
            .  .  .s .  t
            _  x  B  C  h )"},
        {"a net keeps notices away",
         R"(
            Bi  Bwn s
            A   A   C
            C   D   A )",
         {2, 0},
         {2, 1},
         R"(
            B   Bnw .
            .   .   .
            C   D   C )"},
        {"matched covers go before what they cover",
         R"(
            Aj Ac2 Cs Bi
            C  D   A  B )",
         {2, 0},
         {2, 1},
         R"(
            A  Ac .  B
            C  D  C  B )"},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        Playing play(c.before);
        play.flow.DisableDrop();
        EXPECT_TRUE(c.from == c.to ? play.Tap(c.from) : play.Swap(c.from, c.to));
        EXPECT_BOARD(play.map, c.after);
    }
}

// What one message does to one element, before anything is played.
struct Hit : VEraseMsgResponse {
    Hit(Playing& play, VEraseElement& e, VMsgName msg = MSG_BOMB_ERASE, int color = 0) {
        auto m = VPatternHelper::CreateEraseMsg(msg, {e.coordinate});
        m->color = color;
        m->group_id = play.map.counters.GetUniqueId();
        VMsgUtil::SendMsg(e, *m, play.flow, *this);
    }
};

TEST_F(Obstacle, CountsWhatItHoldsUntilNothingIsLeft) {
    Playing play(PageOf(6, 6, "EMPTY"));
    Logged("shuffleRound");
    auto& map = play.map;
    auto put = [&](VCoordinate co, VElementName name, const char* param) -> VEraseElement& {
        map.CreateFixedElement(co, name, param, VElementLayer::OBJECT, VCellShape::CENTER);
        return *map.GetElement(co, VElementLayer::OBJECT);
    };
    // Needs two hits. The first yields a plant, and {1, 1}, a cell which the dish covers as well,
    // then asks for one more; the second erases the dish.
    auto& dish = put({0, 0}, VElementName::DISH, "2");
    EXPECT_EQ(Hit(play, dish).targets, List<VElementName>{VElementName::PLANT});
    EXPECT_EQ(map.GetCell({1, 1})->GetNeedErasedTimes(), 1);
    EXPECT_TRUE(Hit(play, dish).erases.Has(&dish));

    // The digits are the colours still to be taken, and a taken one becomes 0. A notice of colour
    // 2 turns 123 into 103, a bomb, which has no colour, takes the 3 and leaves 100, and the next
    // hit takes the last and erases the cake.
    auto& cake = put({2, 0}, VElementName::RAINBOW_CAKE, "123");
    EXPECT_EQ(Hit(play, cake, MSG_NEIGHBOR_NOTIFY, 2).targets, List<VElementName>{VElementName::TOWEL});
    EXPECT_EQ(cake.GetCommonValue(VEraseElement::COLOR), 103);
    EXPECT_TRUE(Hit(play, cake).erases.Empty());
    EXPECT_EQ(cake.GetCommonValue(VEraseElement::COLOR), 100);
    EXPECT_TRUE(Hit(play, cake).erases.Has(&cake));

    auto& hole = put({4, 0}, VElementName::MOUSE_HOLE, "1");
    EXPECT_EQ(Hit(play, hole).targets, List<VElementName>{VElementName::MOUSE});
    EXPECT_TRUE(Hit(play, hole).targets.empty()) << "one mouse only";

    put({0, 4}, VElementName::NORMAL_A, "");
    auto& machine = put({2, 4}, VElementName::BUBBLE_MACHINE, "");
    // Hits one and three only count; the second brings the bubble, after which the count starts
    // over.
    EXPECT_TRUE(Hit(play, machine).gens.empty());
    EXPECT_EQ(Hit(play, machine).gens.Count(), 1) << "it needs two hits for its bubbles";
    EXPECT_TRUE(Hit(play, machine).gens.empty());
}

// Ropes, buttons, a packing box and a gift box on one page.
static VEraseMapData linkedPage() {
    VEraseMapData page = PageOf(6, 6, "EMPTY");
    // Without generators nothing falls in, so the cells stay as the test leaves them.
    page.genPositions.clear();
    auto put = [&](size_t layer, VCoordinate co, const char* name, const char* param = "") {
        auto& l = page.layers[layer];
        // Names and parameters are parallel lists, so they must be equally long before index i is
        // used in both.
        l.eleParams.resize(l.elements.size());
        const size_t i = PlaceInFile(co, page.width);
        l.elements[i] = name;
        l.eleParams[i] = param;
    };
    auto& ropes = page.layers.emplace_back();
    ropes.layer = "ROPE";
    ropes.elements.assign(36, "NULL");
    put(1, {0, 0}, "ROPE_HEAD1");
    put(1, {1, 0}, "ROPE_BODY");
    put(1, {2, 0}, "ROPE_BODY");
    auto& rope = page.ropeList.emplace_back();
    rope.color = 2;
    // The same cells as on the rope layer, from the head on; the entry joins the three elements
    // into one rope and gives it its colour.
    rope.ropeCells = {{0, 0}, {1, 0}, {2, 0}};

    put(0, {0, 5}, "BUTTON_CHAIN_1");
    put(0, {1, 5}, "BUTTON_CHAIN_3");
    put(0, {2, 5}, "BUTTON_CHAIN_1");
    auto& chain = page.buttonChainListDatas.emplace_back();
    chain.buttonChainCells = {{0, 5}, {1, 5}, {2, 5}};
    // All three buttons belong to the chain, but just the first two are connected, and their
    // levels differ.
    chain.connections = {{{0, 5}, {1, 5}}};

    put(0, {4, 3}, "PACKING_BOX_CENTER1");
    for (VCoordinate co : {VCoordinate{4, 4}, {4, 2}, {3, 3}, {5, 3}}) put(0, co, "PACKING_BOX_BORDER", "1");
    put(0, {0, 3}, "NORMAL_A");
    put(0, {0, 2}, "GIFT_BOX1");
    auto& content = page.magicBoxCreator.emplace().elements.emplace_back();
    content.k = "BALLOON";
    content.v = 1;
    return page;
}

TEST_F(Obstacle, IsLinkedWithOthers) {
    Playing play(linkedPage());
    Logged("shuffleRound");
    play.flow.DisableDrop();
    play.Settle();
    auto hit = [&](VCoordinate co, VMsgName msg, int color = 0) {
        auto m = VPatternHelper::CreateEraseMsg(msg, {co});
        m->color = color;
        m->group_id = play.map.counters.GetUniqueId();
        play.flow.InsertMatchSegment(m);
        play.flow.timeline().ResumeTimeline();  // without a move the page has ended
        for (int i = 0; i < 200; ++i) play.flow.timeline().Tick();
    };
    auto count = [&](VElementGroup group, VElementLayer layer = VElementLayer::OBJECT) {
        return play.map.CountElementOfGroup(group, layer);
    };

    hit({0, 0}, MSG_NEIGHBOR_NOTIFY, 1);
    EXPECT_EQ(count(VElementGroup::ROPE_BODY, VElementLayer::ROPE), 2) << "a rope of another colour";
    // The colour of the notice matches the rope, so a hit on the head takes the bodies with it.
    hit({0, 0}, MSG_NEIGHBOR_NOTIFY, 2);
    EXPECT_EQ(count(VElementGroup::ROPE_BODY, VElementLayer::ROPE), 0);

    hit({0, 5}, MSG_BOMB_ERASE);
    EXPECT_EQ(count(VElementGroup::BUTTON_CHAIN), 1) << "those that are connected go, whatever their level";

    hit({4, 3}, MSG_BOMB_ERASE);
    EXPECT_EQ(count(VElementGroup::PACKING_BOX_CENTER), 1) << "behind its borders";
    // The four borders must go first. Opening them does not set off the centre, which is still
    // there afterwards and needs a hit of its own.
    for (VCoordinate co : {VCoordinate{4, 4}, {4, 2}, {3, 3}, {5, 3}}) hit(co, MSG_BOMB_ERASE);
    EXPECT_EQ(count(VElementGroup::PACKING_BOX_CENTER), 1);
    // The gift box opens and its balloon takes the place of the A at {0, 3}, the b in the drawing.
    hit({0, 2}, MSG_BOMB_ERASE);
    EXPECT_BOARD(play.map, R"(
        . . {BUTTON_CHAIN_1} . .                     .
        . . .                . .                     .
        b . .                . {PACKING_BOX_CENTER1} .
        . . .                . .                     .
        . . .                . .                     .
        . . .                . .                     . )");
    // From {4, 3} the box clears rows 2 to 4 and columns 3 to 5. The balloon in row 3 goes, while
    // the button at {2, 5} lies outside both and stays.
    hit({4, 3}, MSG_BOMB_ERASE);  // three rows and three columns
    EXPECT_BOARD(play.map, R"(
        . . {BUTTON_CHAIN_1} . . .
        . . .                . . .
        . . .                . . .
        . . .                . . .
        . . .                . . .
        . . .                . . . )");
}

TEST_F(Obstacle, ABearStaysForSandThatIsStillCovered) {
    Playing play("A Bs");
    play.map.CreateFixedElement({0, 0}, VElementName::BEAR, "2", VElementLayer::BEAR, VCellShape::CENTER);
    // Closes the cell with the sand. The bear must not leave just because no sand lies on the open
    // part of the board.
    play.map.decorationAreaList.push_back({.width = 1, .height = 1, .leftBottom = {1, 0}, .targets{}});
    play.map.decorationAreaList[0].targets[0] = {VDecorationAreaTarget::NORMAL_B, 1, 0};
    for (int tick = 0; tick < 3; ++tick) play.flow.timeline().Tick();
    EXPECT_TRUE(play.map.GetElement({0, 0}, VElementLayer::BEAR));
}

TEST_F(Obstacle, KeepsItsStateInAForecast) {
    Playing play(linkedPage());
    Logged("shuffleRound");
    play.flow.DisableDrop();
    play.Settle();
    auto& map = play.map;
    map.creator.jamBagCountLimit = 1;
    map.CreateFixedElement({0, 4}, VElementName::MOUSE_HOLE, "1", VElementLayer::OBJECT, VCellShape::CENTER);
    map.CreateFixedElement({2, 1}, VElementName::DISH, "3", VElementLayer::OBJECT, VCellShape::CENTER);
    map.CreateFixedElement({2, 3}, VElementName::LINE_H, "", VElementLayer::OBJECT, VCellShape::CENTER);

    play.flow.BeginForecast();
    auto at = [&](VCoordinate co) -> VEraseElement& { return *map.GetTopElement(co); };
    // The top element at {0, 0} is the rope head, and a hit on it names all three parts of the
    // rope for erasing. The rope itself must stay in ropeList, as nothing is really erased.
    EXPECT_EQ(Hit(play, at({0, 0}), MSG_BOMB_ERASE).erases.Count(), 3);
    EXPECT_EQ(map.ropeList.Count(), 1);
    // Hit twice, because outside a forecast the hole with one mouse would yield nothing the second
    // time.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(Hit(play, at({0, 4})).targets.Count(), 1) << "the mouse is still there";
        EXPECT_EQ(Hit(play, at({2, 1})).targets.Count(), 1);
    }
    // The level is untouched by the two hits; they show in ERASE_COUNT alone.
    EXPECT_EQ(at({2, 1}).level(), 3);
    EXPECT_EQ(at({2, 1}).GetCommonValue(VEraseElement::ERASE_COUNT), 2);
    // Opening the gift box in a forecast must not use up the limit that was set to 1 above.
    Hit(play, at({0, 2}));
    EXPECT_EQ(map.creator.jamBagCountLimit, 1);
    // Nor may a line piece be set off: were it marked as triggered here, it could fail to fire
    // when it is really hit.
    EXPECT_TRUE(Hit(play, at({2, 3})).preEraseDatas.empty());
    EXPECT_EQ(at({2, 3}).GetCommonValue(VEraseElement::IS_TRIGGERED), 0);
}
