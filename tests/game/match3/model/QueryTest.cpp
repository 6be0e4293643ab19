/*
 * Draws small boards as text, or fills a page of elements by hand, and compares what the map and
 * VTargetHelper answer about them with expected values. The board queries get a new board for each
 * case, and the map's own members, such as the collect points or the number of forks, are set
 * before it is asked. The test of the mappings loads the element tables first, because it compares
 * layers with them.
 */
#include "game/match3/engine/VTargetHelper.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "tests/game/match3/BoardText.h"

using namespace VMatch3;
struct Queries : Game {};

TEST_F(Queries, TellWhereOneBoosterWouldFinishTheLevel) {
    // A point is column and row, with row 0 at the bottom of the drawing, and <-1,-1> means that
    // no single use finishes the level. Targets give what is reached and what is needed: in the
    // fifth case JELLY is done with 1 of 1 and NORMAL_B lacks one with 3 of 4, so one erase at
    // <0,1> is enough. A line takes in both row and column: in the fourth case <1,0> reaches the
    // jelly there and the B above it.
    struct {
        const char* drawn;
        List<VLevelTargetData> targets;
        const char *one, *line;
    } cases[] = {
        {"A A \n A Aj", {{VLvTarget::JELLY, 0, 1, 1}}, "<1,0>", "<0,0>"},
        {"A A \n Aj Aj", {{VLvTarget::JELLY, 0, 2, 2}}, "<-1,-1>", "<0,0>"},
        {"A A \n A Aj2", {{VLvTarget::JELLY, 0, 1, 1}}, "<-1,-1>", "<-1,-1>"},
        {"A B \n A Aj", {{VLvTarget::JELLY, 0, 1, 1}, {VLvTarget::NORMAL_B, 0, 1, 1}}, "<-1,-1>", "<1,0>"},
        {"B B \n A Aj", {{VLvTarget::JELLY, 1, 1, 1}, {VLvTarget::NORMAL_B, 3, 4, 4}}, "<0,1>", "<0,0>"},
        {"As A", {{VLvTarget::SAND, 0, 1, 1}}, "<0,0>", "<0,0>"},
        {"Ais A", {{VLvTarget::SAND, 0, 1, 1}}, "<-1,-1>", "<-1,-1>"},
        {"Ak An", {{VLvTarget::JAM, 1, 2, 2}}, "<-1,-1>", "<-1,-1>"},
        {"c A \n A A", {{VLvTarget::COLLECTION, 0, 1, 1}}, "<0,0>", "<0,0>"},
        {"c A \n A A \n A A", {{VLvTarget::COLLECTION, 0, 1, 1}}, "<-1,-1>", "<-1,-1>"},
    };
    for (auto& c : cases) {
        TextBoard b(c.drawn);
        // The collection cases count on this point: with c right above <0,0>, clearing that cell
        // finishes the level, and with one more row in between no point is found.
        b.map.collectPoints = {{0, 0}};
        VEraseGoal goal;
        goal.targets = c.targets;
        EXPECT_EQ(b.map.GetOneBoosterPassPoint("in_one_erase", goal).ToString(), c.one) << c.drawn;
        EXPECT_EQ(b.map.GetOneBoosterPassPoint("in_line_erase", goal).ToString(), c.line) << c.drawn;
    }
    TextBoard b("A");
    EXPECT_EQ(b.map.GetOneBoosterPassPoint("in_shuffle", {}), VCoordinate::invalid);
    EXPECT_TRUE(Logged("Unsupport one booster pass: in_shuffle"));
}

TEST_F(Queries, FindAWayForCollectables) {
    // blocked counts the cells that still stand between c and the collect point at the bottom.
    // With A and B below it that is 2; a ~ lets c pass and isn't counted, nor is a second c, which
    // leaves 1. An Ai or a _ in between closes the way, and then the set stays empty.
    struct {
        const char* drawn;
        bool open;
        int blocked;
    } cases[] = {
        {"c \n A \n B", true, 2}, {"c \n Ai \n A", false, 0}, {"c \n ~ \n A", true, 1},   {"c \n _ \n A", false, 0},
        {"c \n c \n A", true, 1}, {"A \n A \n A", false, 0},  {"c \n Ai \n c", false, 0},
    };
    for (auto& c : cases) {
        TextBoard b(c.drawn);
        b.map.collectPoints = {{0, 0}};
        VEraseGoal goal;
        goal.targets = {{VLvTarget::COLLECTION, 0, 1, 1}};
        Set<VCoordinate> way;
        EXPECT_EQ(b.map.GetCollectionBlockCells(goal, way), c.open) << c.drawn;
        EXPECT_EQ(way.Count(), c.blocked) << c.drawn;
    }
}

TEST_F(Queries, CountWhatIsLeftOfATarget) {
    VEraseMapData page = PageOf(6, 4, "EMPTY");
    auto& layer = page.layers[0];
    layer.eleParams.resize(24);
    layer.elements[0] = "DISH";
    layer.eleParams[0] = "3";
    layer.elements[2] = "RAINBOW_CAKE";
    layer.eleParams[2] = "1010";
    layer.elements[4] = "SPREAD_SAND_JAR1";
    // The new layer starts as a copy, parameters 3 and 1010 included, and just its elements are
    // written over. Adding it may move the layers in memory, so the reference layer is not to be
    // used from here on.
    auto& ground = page.layers.emplace_back(layer);
    ground.layer = "SAND";
    ground.elements.assign(24, "EMPTY");
    ground.elements[4] = ground.elements[5] = "SPREAD_SAND";
    ground.elements[23] = "JAM";
    VEraseMap map(page, nullptr, true);
    EXPECT_EQ(map.CountTargetInMapArea(map.Area(), VLvTarget::PLANT), 3);  // it stands on four cells
    EXPECT_EQ(map.CountTargetInMapArea(map.Area(), VLvTarget::TOWEL), 2);
    EXPECT_EQ(VEraseDefine::CountCellWithSpreadSandInMap(map), 10);
    EXPECT_EQ(map.CountCellWithoutJamInMap(map.Area()), 23);
    EXPECT_TRUE(map.HaveElement(VElementName::DISH, 0) && !map.HaveElement(VElementName::BALL, 0));
    EXPECT_TRUE(map.HaveElement(VElementName::DISH, 7)) << "an area that isn't there stands for the whole page";
}

TEST_F(Queries, LetForksComeAgainThatAreMissing) {
    VEraseRuntimeData play(nullptr);
    play.bakeCakeForkCount = 1;
    // One fork in play and two on the board make three, and 8 comes down to that. The results 20
    // and 0 are not this sum, so a change must keep all three cases.
    for (auto [released, after] : {std::pair(8, 3), {30, 20}, {2, 0}}) {
        TextBoard b("A A A");
        for (int x : {0, 1}) b.At(x, 0).param = VEraseDefine::bakeCakeForkElePara;
        b.map.bakeCakeImgNum = released;
        b.map.CheckBakeCakeCount(play);
        EXPECT_EQ(b.map.bakeCakeImgNum, after);
    }
}

TEST_F(Queries, KnowWhatElementsCountFor) {
    // The two mappings are checked apart, as an element can count for one and not for the other:
    // BREAD_MACHINE has a target but no decoration, COLOR_BOX1 the reverse. NULL_ means that it
    // counts for nothing.
    struct {
        VElementName name;
        VLvTarget target;
        VDecorationAreaTarget decorate;
    } cases[] = {
        {VElementName::NORMAL_F, VLvTarget::NORMAL_F, VDecorationAreaTarget::NORMAL_F},
        {VElementName::LINE_V, VLvTarget::LINE_ERASE, VDecorationAreaTarget::LINE_V},
        {VElementName::ENERGYBOMB_B, VLvTarget::NULL_, VDecorationAreaTarget::ENERGYBOMB},
        {VElementName::BREAD_MACHINE, VLvTarget::BREAD, VDecorationAreaTarget::NULL_},
        {VElementName::MOUSE_HOLE, VLvTarget::MOUSE, VDecorationAreaTarget::NULL_},
        {VElementName::WOOD_4, VLvTarget::WOOD, VDecorationAreaTarget::WOOD},
        {VElementName::HANOI_L3, VLvTarget::HANOI, VDecorationAreaTarget::HANOI},
        {VElementName::COLLECTION2, VLvTarget::COLLECTION, VDecorationAreaTarget::COLLECTION},
        {VElementName::COLLECTION2_GEN1, VLvTarget::NULL_, VDecorationAreaTarget::NULL_},
        {VElementName::COLOR_BOX1, VLvTarget::NULL_, VDecorationAreaTarget::COLOR_BOX},
        {VElementName::PACKING_BOX_CENTER2, VLvTarget::PACKING_BOX, VDecorationAreaTarget::NULL_},
        {VElementName::ICE_1, VLvTarget::NULL_, VDecorationAreaTarget::NULL_},
        {VElementName::PHONE_CHILD, VLvTarget::PHONE, VDecorationAreaTarget::PHONE},
    };
    for (auto& c : cases) {
        EXPECT_EQ(VTargetHelper::GetTarget(c.name), c.target) << NameOf(c.name);
        EXPECT_EQ(VTargetHelper::GetDecorateTarget(c.name), c.decorate) << NameOf(c.name);
    }
    // Where a target's elements lie agrees with the table of elements.
    LoadBoardTables();
    VElementKind::Load();
    for (VElementName name : AllOf<VElementName>()) {
        // Names from COUNT on are not handed to GetTarget; they pass as NULL_, and the || then
        // skips the layer lookup, as it does for elements without a target.
        VLvTarget t = name < VElementName::COUNT ? VTargetHelper::GetTarget(name) : VLvTarget::NULL_;
        EXPECT_TRUE(t == VLvTarget::NULL_ || VTargetHelper::GetTargetLayer(t) == VElementKind::Of(name).layer)
            << NameOf(name);
    }
    EXPECT_EQ(VTargetHelper::GetTargetName(VLvTarget::NORMAL_C), VElementName::NORMAL_C);
    EXPECT_EQ(VTargetHelper::GetTargetName(VLvTarget::COIN), VElementName::NULL_);
    EXPECT_TRUE(VTargetHelper::TargetNeedFlyAnim(VLvTarget::WOOD) &&
                !VTargetHelper::TargetNeedFlyAnim(VLvTarget::CIRRUS));
}
