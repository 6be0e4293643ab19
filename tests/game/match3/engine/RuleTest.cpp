#include "game/match3/engine/VStableUtil.h"
#include "game/match3/engine/VSwapDoneSegment.h"
#include "game/match3/model/VEraseRandom.h"
#include "tests/game/match3/engine/Playing.h"

using namespace VMatch3;

struct Rule : Game {
    template <class T = VEraseElement>
    static T& Put(VEraseMap& map, VCoordinate co, VElementName name, const char* param = "") {
        map.CreateFixedElement(co, name, param, VElementKind::Of(name).layer, VCellShape::CENTER);
        return static_cast<T&>(*map.GetElement(co, VElementKind::Of(name).layer));
    }
    static void Move(Playing& play) {  // that touches nothing
        play.flow.timeline().ResumeTimeline();
        VStableUtil::StablizeMoveDone(RspPtr::Make(), play.flow);
        for (int i = 0; i < 40; ++i) play.flow.timeline().Tick();
    }
};

TEST_F(Rule, WhatAMoveLeavesAloneActs) {
    struct {
        const char *what, *before, *after;  // a match of As is made at the left
    } cases[] = {
        {"spreading sand grows by a cell", R"(
            A B C s Dm
            C A A s E )",
         R"(
            C  B  C  s  Dm
            .  .  .  .  Em )"},
        {"unless the move reached it", R"(
            A  B C s Dm
            Cm A A s E )",
         R"(
            C  B  C  s  Dm
            .  .  .  .  E )"},
        {"an open box closes", R"(
            A B C s q
            C A A s D )",
         R"(
            C  B  C  s  q2
            .  .  .  .  D )"},
        {"unless the match is beside it", R"(
            A B q s D
            C A A s C )",
         R"(
            C B . s D
            . . . . C )"},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        Playing play(c.before);
        play.flow.DisableDrop();
        EXPECT_TRUE(play.Swap({0, 1}, {0, 0}));
        EXPECT_BOARD(play.map, c.after);
    }
}

TEST_F(Rule, AnIcebergFreezesAPieceBesideIt) {
    for (bool matchesBeside : {false, true}) {
        Playing play(R"(
            D . . E C B D A
            B . . D B A A C )");
        play.flow.DisableDrop();
        Put(play.map, {matchesBeside ? 3 : 1, 0}, VElementName::ICEBERG);
        EXPECT_TRUE(play.Swap({7, 1}, {7, 0}));
        EXPECT_EQ(play.map.CountElementOfGroup(VElementGroup::JELLY, VElementLayer::JELLY), !matchesBeside);
    }
}

TEST_F(Rule, WhatHasArrivedLeaves) {
    struct {
        const char *what, *before, *after;  // collectables leave at the bottom
    } cases[] = {
        {"collectables fall out, also through a net", R"(
            c A B
            B c A
            C D cn )",
         R"(
            c  A  .
            B  c  B
            C  D  An )"},
        {"diamonds as soon as they lie open", R"(
            d A di
            B C D )",
         R"(
            .  A  di
            B  C  D )"},
        {"shells together", R"(
            e A e
            B C e )",
         R"(
            . . .
            B C A )"},
        {"but for one that is still closed", R"(
            e A e
            B C e2 )",
         R"(
            e  A  e
            B  C  e2 )"},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        Playing play(c.before);
        for (int x = 0; x < 3; ++x) play.map.collectPoints.push_back({x, 0});
        play.Settle();
        EXPECT_BOARD(play.map, c.after);
        Logged("shuffleRound");
    }
}

TEST_F(Rule, ABearIsFreeWhenNoSandIsLeftOnIt) {
    Playing play("As Bs C \n D E F");
    play.flow.DisableDrop();
    Put(play.map, {0, 1}, VElementName::BEAR, "2");
    play.Settle();
    EXPECT_EQ(play.map.CountElementOfGroup(VElementGroup::BEAR, VElementLayer::BEAR), 2) << "it lies on two cells";
    play.map.RemoveElement({0, 1}, VElementLayer::SAND);
    play.map.RemoveElement({1, 1}, VElementLayer::SAND);
    play.flow.timeline().ResumeTimeline();
    play.flow.timeline().Tick();
    play.flow.timeline().Tick();
    EXPECT_EQ(play.map.CountElementOfGroup(VElementGroup::BEAR, VElementLayer::BEAR), 0);
}

TEST_F(Rule, MiceAndFlapsAndPhonesGoOnWithEachMove) {
    Playing play(". . . . . \n A B C D E");
    play.flow.DisableDrop();
    play.runtime.goal.targets.push_back({VLvTarget::MOUSE, 0, 9, 9});
    play.map.currentMouseRefresh = 1;
    using Hole = VEraseMouseHoleElement;
    Hole* holes[3];
    for (int x = 0; x < 3; ++x) holes[x] = &Put<Hole>(play.map, {x, 1}, VElementName::MOUSE_HOLE);
    auto& flap = Put(play.map, {0, 0}, VElementName::FLAP, "true");

    VErasePhoneElement* phones[2];
    VEraseMapData::PhoneData line;
    line.phoneCells = {{3, 1}, {4, 1}};
    for (int x = 0; x < 2; ++x) {
        phones[x] = &Put<VErasePhoneElement>(play.map, {x + 3, 1}, VElementName::PHONE);
        phones[x]->Init(line);
        phones[x]->currenEnableIndex = 1;
    }
    std::string mice, flaps, rings;
    for (int move = 0; move < 6; ++move) {
        Move(play);
        mice += std::to_string(std::ranges::count(holes, Hole::HoleState::MOUSE, [](Hole* h) { return h->holeState; }));
        flaps += flap.isActive ? "x" : "o";
        rings += phones[0]->state == VErasePhoneElement::PhoneState::Enable ? "0" : "1";
    }
    EXPECT_EQ(mice, "111111");
    EXPECT_EQ(flaps, "xxooox") << "every third move";
    EXPECT_EQ(rings, "011001") << "every second one";
    Logged("shuffleRound");
}

TEST_F(Rule, AWonLevelSpendsItsMovesOnSpecials) {
    VEraseRandom::generator.SetSeed(1);
    Random::Seed(1);
    VEraseMapData page = PageOf(7, 7);
    page.limit = 6;
    page.targets[0].name = "NORMAL_A";
    Playing play(page);
    play.flow.Start(play.map, true);
    play.Settle();
    play.runtime.goal.DebugFinshGoal();
    auto move = play.map.GetHintMove(&play.runtime);
    play.Swap(move->from, move->to);
    EXPECT_EQ(play.ended, true);
    EXPECT_EQ(play.runtime.successMoveLeft, 5);
    EXPECT_EQ(play.runtime.moveLeft, 0);
    EXPECT_GE(play.runtime.bonusCount, 5);
}

TEST_F(Rule, ABigPageIsPlayedAreaByArea) {
    VEraseMapData page = PageOf(8, 4);
    page.subAreaWidth = 4;
    page.subAreaHeight = 4;
    page.subAreas.emplace_back().basePoint = {4, 0};
    page.targets[0].name = "SAND";
    page.targets[0].count = 2;
    for (const char* name : {"SAND", "ICE"}) {
        auto& layer = page.layers.emplace_back();
        layer.layer = name;
        layer.elements.assign(32, "NULL");
    }
    auto put = [&](VElementLayer layer, VCoordinate co, const char* name) {
        page.GetLayerData(layer)->elements[PlaceInFile(co, page.width)] = name;
    };
    for (int x : {0, 4}) {  // where each area begins
        put(VElementLayer::OBJECT, {x, 0}, "LINE_H");
        put(VElementLayer::SAND, {x + 2, 0}, "SAND_L1");
    }
    put(VElementLayer::ICE, {0, 3}, "ICE_1");
    VEraseRandom::generator.SetSeed(2);
    Random::Seed(2);
    Playing play(page);
    EXPECT_TRUE(play.Tap({0, 0}));
    EXPECT_EQ(play.map.areaXBegin(), 4);
    EXPECT_EQ(play.map.CountElementOfGroup(VElementGroup::ICE, VElementLayer::ICE), 0)
        << "what stays behind is cleared";
    EXPECT_FALSE(play.ended);
    EXPECT_TRUE(play.Tap({4, 0}));
    EXPECT_EQ(play.ended, true);
}

TEST_F(Rule, ABoardWithoutAMoveIsShuffled) {
    Playing play(R"(
        A B C D
        C D A B
        B A D C
        D C B A )");
    play.Settle();
    EXPECT_EQ(play.runtime.autoShuffCount, 1);
    EXPECT_TRUE(play.map.HasPossibleMove());
    EXPECT_EQ(play.flow.operationBlockCount(), 1) << "the player waits until the pieces have moved";
    for (int i = 0; i < 141; ++i) play.flow.timeline().Tick();
    EXPECT_EQ(play.flow.operationBlockCount(), 0);
}

TEST_F(Rule, MovesThatAreLeftCanBeMadeOnADeadBoardToo) {
    VEraseMapData page = PageOf(2, 2);
    page.itemBoosterConfig.normal = 1;
    Playing play(page);
    play.Settle();
    EXPECT_FALSE(play.ended);
    EXPECT_TRUE(play.flow.isWaitingForInput());
    EXPECT_TRUE(play.map.HasPossibleMove());
}
