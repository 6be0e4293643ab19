#include "game/match3/engine/Forecast.h"
#include "game/match3/engine/OperationSegments.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VRocketTargetUtil3.h"
#include "game/match3/model/VEraseRandom.h"
#include "tests/game/match3/engine/Playing.h"

using namespace VMatch3;
using Targets = List<VCoordinate>;
struct Rocket : Game {};

static Shared<VEraseMapExtraData> generation(int isNewPlane) {
    auto settings = Shared<VEraseMapExtraData>::Make();
    settings->isNewPlane = isNewPlane;
    return settings;
}
static Targets sorted(Targets cells) {
    std::ranges::sort(cells, {}, [](VCoordinate co) { return std::pair(co.x, co.y); });
    return cells;
}

// Everything that the rules may ask of a board.
static std::string stateOf(const VEraseFlow& flow) {
    const VEraseMap& map = flow.eraseMap();
    std::string text = flow.runtime().goal.resultAbstract();
    auto add = [&](auto... values) { ((text += std::to_string(values) + " "), ...); };
    add(flow.IsForecasting(), flow.prefinedAnim().isEmptyAnim, map.counters.G_id, map.counters.G_nextRocketTargetTick,
        map.summary.Count(VElementGroup::DIAMOND), map.summary.dropStatesStale, map.ropeList.size(),
        map.presetPlaneTargets.size());
    for (VCoordinate co : map.Area().Columns()) {
        const VEraseCell& c = *map.GetCell(co);
        text += "\n" + co.ToString();
        add(c.canDrop, c.canSwap, c.canAutoShuffle, c.isFrozen, c.exploreBlock, c.canSpreadJam, c.hasJam,
            c.GetNeedErasedTimes(), c.BlockCount, map.summary.matchKeys.At(co));
        for (int l = 0; l < VEraseCell::LAYERS; ++l) {
            const VEraseElement& e = *c.GetOrEmpty(static_cast<VElementLayer>(l));
            add(e.id, e.level(), e.marks.takenCount, e.coordinate.x, e.coordinate.y);
            for (int mark : e.marks.common) add(mark);
            for (uint32_t group : e.marks.taken) add(group);
        }
    }
    return text;
}

TEST_F(Rocket, ForecastsLeaveNoTrace) {
    constexpr std::string_view board = R"(
        A  Bj2 t2 +  C  Di s3
        Bi A   h3 Ak *  Cw m
        d  |   @  -  x2 A  B
        A  As  Bs p  Cj Dn e3
        -  C   Ds Bk Cu o  A
        As q2  b  Aw +  Bc m )";
    for (int generationOfPlay : {0, 1, 2}) {
        SCOPED_TRACE(generationOfPlay);
        Playing play(board, false, generation(generationOfPlay));
        play.runtime.goal.targets = {{VLvTarget::SAND, 0, 9, 9},
                                     {VLvTarget::JAM, 0, 40, 40},
                                     {VLvTarget::WOOD, 0, 2, 2},
                                     {VLvTarget::NORMAL_A, 0, 9, 9}};
        play.flow.prefinedAnim().isEmptyAnim = false;
        Msgs blast = VPatternHelper::EraseSuperBomb(play.map, {3, 3}, VMapPickeUtil::FullScreen(play.map), true, 0);
        blast.push_back(VPatternHelper::EraseSpreadSandJar(play.map, {3, 3}, 0));
        play.map.presetPlaneTargets = {{0, 2}, {3, 3}};
        std::string before = stateOf(play.flow);
        Own<Forecast>::Make(play.flow)->Play(blast);
        EXPECT_EQ(stateOf(play.flow), before);
        play.map.presetPlaneTargets.clear();  // a rocket of the first generation would use them up
        before = stateOf(play.flow);
        for (VMsgName msg : {MSG_NONE, MSG_SQUARE_LINE_H, MSG_SQUARE_BOMB}) {
            VMapPickeUtil::GetRocketTarget({.count = 3,
                                            .hasJam = true,
                                            .squares = {play.map.GetElement({3, 5}, VElementLayer::OBJECT)},
                                            .patterns = blast,
                                            .msg = msg},
                                           play.flow);
            EXPECT_EQ(stateOf(play.flow), before);
        }
    }
}

namespace {
struct Case {
    const char *what, *board;
    List<VLevelTargetData> goal;
    VMapPickeUtil::RocketRequest request;
    Targets targets;
};
}  // namespace
static void expectTargets(std::span<const Case> cases) {
    for (auto& c : cases)
        for (int generationOfPlay : {0, 1, 2})
            for (int seed = 1; seed <= 5; ++seed) {  // the choice leaves nothing to chance
                SCOPED_TRACE(Format("{0}, generation {1}", c.what, generationOfPlay));
                Random::Seed(seed);
                VEraseRandom::generator.SetSeed(seed);
                Playing play(c.board, false, generation(generationOfPlay));
                play.runtime.goal.targets = c.goal;
                EXPECT_EQ(sorted(VMapPickeUtil::GetRocketTarget(c.request, play.flow)), c.targets);
            }
}
static Msgs blastAt(Targets cells, uint32_t delay = 0) {
    return {VPatternHelper::CreateEraseMsg(MSG_BOMB_ERASE, std::move(cells), delay)};
}

TEST_F(Rocket, FliesToWhatTheGoalNeeds) {
    const char* colors = R"(
        B C B
        C A C
        B C A )";
    const char* sand = R"(
        B  C B
        Cs B C
        B  C Bs )";
    const Case cases[] = {
        {"pieces of its colour", colors, {{VLvTarget::NORMAL_A, 0, 5, 5}}, {.count = 2}, {{1, 1}, {2, 0}}},
        {"ground under pieces", sand, {{VLvTarget::SAND, 0, 2, 2}}, {.count = 2}, {{0, 1}, {2, 0}}},
        {"what the blast leaves", sand, {{VLvTarget::SAND, 0, 2, 2}}, {.patterns = blastAt({{0, 1}}, 30)}, {{2, 0}}},
        {"a diamond under ice", "B di C", {{VLvTarget::DIAMOND, 0, 1, 1}}, {}, {{1, 0}}},
        {"a box, when nothing else is left", "B q2 C", {{VLvTarget::NORMAL_A, 0, 5, 5}}, {}, {{1, 0}}},
        {"a closed shell", "e B e3", {{VLvTarget::NORMAL_A, 0, 5, 5}}, {}, {{2, 0}}},
        {"fewer cells than rockets", "A _\n_ B", {{VLvTarget::NORMAL_A, 0, 5, 5}}, {.count = 3}, {{0, 1}, {1, 0}}},
        {"where jam can spread", "Ak B\nAk Ak", {{VLvTarget::JAM, 0, 9, 9}}, {.hasJam = true}, {{1, 1}}},
        {"nowhere", "_ _\n_ _", {{VLvTarget::NORMAL_A, 0, 5, 5}}, {}, {}},
    };
    expectTargets(cases);
}

TEST_F(Rocket, CarriesItsStripeWhereItDoesMost) {
    const char* crates = R"(
        Aw B  C  D
        B  Aw Aw B
        C  D  B  Aw )";
    List<VLevelTargetData> goal{{VLvTarget::WOOD, 0, 4, 4}};
    Playing play(crates, false, generation(2));
    play.runtime.goal.targets = goal;
    for (int seed = 1; seed <= 5; ++seed) {
        VEraseRandom::generator.SetSeed(seed);
        Targets row = VMapPickeUtil::GetRocketTarget({.msg = MSG_SQUARE_LINE_H}, play.flow);
        ASSERT_EQ(row.Count(), 1);
        EXPECT_EQ(row[0].y, 1);
    }
}

TEST_F(Rocket, SparesCellsThatOthersFlyTo) {
    Playing play("A B A", false, generation(2));
    play.runtime.goal.targets = {{VLvTarget::NORMAL_A, 0, 5, 5}};
    play.flow.timeline().Insert<VRocketTargetSegment>(0, play.flow, VCoordinate{0, 0}, 20);
    EXPECT_EQ(VMapPickeUtil::GetRocketTarget({}, play.flow), Targets({{2, 0}}));
}

TEST_F(Rocket, FliesToThePlacesThatTheLevelNames) {
    Playing play("A B A B C", false, generation(2));
    play.runtime.goal.targets = {{VLvTarget::NORMAL_A, 0, 5, 5}};
    play.map.presetPlaneTargets = {{9, 9}, {4, 0}, {1, 0}, {3, 0}};  // the first one is not on the board
    auto ask = [&](int count) { return VMapPickeUtil::GetRocketTarget({.count = count}, play.flow); };
    EXPECT_EQ(ask(2), Targets({{4, 0}, {1, 0}}));
    EXPECT_EQ(sorted(ask(5)), Targets({{0, 0}, {1, 0}, {2, 0}, {3, 0}, {4, 0}}));
}

TEST_F(Rocket, KnowsWhenMovesRunOut) {
    Playing play("A");
    play.runtime.moveTotal = 30;
    for (auto [left, isFew] : {std::pair(10, false), {9, true}}) {
        play.runtime.moveLeft = left;
        EXPECT_EQ(VRocketTargetUtil3::IsNearlyOutMove(play.runtime), isFew) << left;
    }
}

TEST_F(Rocket, HelpsCollectablesDown) {
    for (int generationOfPlay : {0, 1, 2}) {
        Playing play(R"(
            c B C
            B C B
            C B C )",
                     false, generation(generationOfPlay));
        play.runtime.goal.targets = {{VLvTarget::COLLECTION, 0, 1, 1}};
        for (int i = 0; i < 5; ++i)
            EXPECT_EQ(VMapPickeUtil::GetRocketTarget({}, play.flow)[0].x, 0) << generationOfPlay;
    }
}

TEST_F(Rocket, OfTheFirstGenerationPrefersWhatOneHitFinishes) {
    Playing play("Aw3 Bw Cw2 D", false, generation(0));
    play.runtime.goal.targets = {{VLvTarget::WOOD, 0, 3, 3}};
    EXPECT_EQ(VMapPickeUtil::GetRocketTarget({.count = 3}, play.flow), Targets({{1, 0}, {2, 0}, {0, 0}}));
}

TEST_F(Rocket, OfTheFirstGenerationSetsOffASpecialWhenThatWins) {
    constexpr std::string_view board = R"(
        A  B  C D
        Aw Bw - Cw
        B  C  D E )";
    for (int crates : {3, 4}) {  // the row holds three
        Playing play(board, false, generation(0));
        play.runtime.goal.targets = {{VLvTarget::WOOD, 0, crates, crates}};
        VCoordinate target = VMapPickeUtil::GetRocketTarget({}, play.flow)[0];
        EXPECT_EQ(target == VCoordinate(2, 1), crates == 3) << target.ToString();
    }
}

TEST_F(Rocket, UsesUpNamedPlacesInTheFirstGeneration) {
    for (auto [generationOfPlay, left] : {std::pair(0, 1), {1, 2}, {2, 2}}) {
        Playing play("A B A B C", false, generation(generationOfPlay));
        play.runtime.goal.targets = {{VLvTarget::NORMAL_A, 0, 5, 5}};
        play.map.presetPlaneTargets = {{4, 0}, {1, 0}};
        EXPECT_EQ(VMapPickeUtil::GetRocketTarget({}, play.flow), Targets({{4, 0}}));
        EXPECT_EQ(play.map.presetPlaneTargets.Count(), left);
    }
}
