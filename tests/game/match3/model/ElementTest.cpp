#include "game/match3/engine/VMsgUtil.h"
#include "game/match3/game/VEraseMapExtraData.h"
#include "tests/game/match3/BoardText.h"

using namespace VMatch3;

struct Elements : Game {
    Elements() { LoadBoardTables(); }
    TextBoard board{"."};
    template <class T = VEraseElement> T& Make(VElementName name, const char* param = "") {
        return dynamic_cast<T&>(*board.map.factory.Create(name, param));
    }
};

TEST_F(Elements, TakeEachOfTheLast20GroupsOnce) {
    auto& e = Make(VElementName::NORMAL_A);
    EXPECT_TRUE(e.HandleMsg(7));
    EXPECT_FALSE(e.HandleMsg(7));
    EXPECT_TRUE(e.HandleMsg(0) && e.HandleMsg(0));
    for (uint32_t id = 100; id < 119; ++id) EXPECT_TRUE(e.HandleMsg(id));
    EXPECT_FALSE(e.HandleMsg(7));
    EXPECT_TRUE(e.HandleMsg(119));
    EXPECT_TRUE(e.HandleMsg(7));
}

TEST_F(Elements, RefuseOneOriginForAWhile) {
    auto &e = Make(VElementName::JELLY_L1), &next = Make(VElementName::JELLY_L1);
    EXPECT_TRUE(e.HandleOriginMsg(9, 100));
    EXPECT_FALSE(e.HandleOriginMsg(9, 140));
    EXPECT_TRUE(e.HandleOriginMsgSimulate(8, 140));
    EXPECT_FALSE(e.HandleOriginMsgSimulate(9, 140));
    EXPECT_TRUE(e.HandleOriginMsgSimulate(8, 140));  // each forecast starts from what really happened
    next.CopyOriginMsg(e);
    EXPECT_FALSE(next.HandleOriginMsg(9, 140));
    EXPECT_TRUE(next.HandleOriginMsg(9, 141));
    EXPECT_TRUE(e.HandleOriginMsg(0, 100) && e.HandleOriginMsg(0, 100));
}

TEST_F(Elements, ReadTheirParameters) {
    EXPECT_EQ(Make<VEraseDishElement>(VElementName::DISH, "x").level(), 4);
    EXPECT_EQ(Make(VElementName::DISH, "x").param, "4");
    EXPECT_EQ(Make(VElementName::DISH, "2").level(), 2);

    struct {
        const char* param;
        int width, height, index;
    } bears[] = {{"", 1, 2, 1}, {"2", 2, 1, 1}, {"7", 4, 8, 4}, {"9", 8, 4, 5}};
    for (auto& b : bears) {
        auto& bear = Make<VEraseBearElement>(VElementName::BEAR, b.param);
        EXPECT_EQ(std::tuple(bear.width, bear.height, bear.bearIndex()), std::tuple(b.width, b.height, b.index))
            << b.param;
    }
    auto& tall = Make(VElementName::BEAR, "1");
    tall.SetCoordinate({3, 4});
    List<VCoordinate> cells;
    for (VCoordinate co : tall.GetCoordinates()) cells.push_back(co);
    EXPECT_EQ(cells, (List<VCoordinate>{{3, 4}, {3, 5}}));
    EXPECT_EQ(board.map.factory.Create(VElementName::BUTTON_CHAIN_3, "", VCellShape::SOUTH)->shape, VCellShape::CENTER);
}

TEST_F(Elements, DecideWhichMessagesTheyTake) {
    auto& cake = Make<VEraseRainbowCakeElement>(VElementName::RAINBOW_CAKE, "300001");
    EXPECT_TRUE(cake.RemainLastCake());
    auto& box = Make<VErasePackingBoxCenter>(VElementName::PACKING_BOX_CENTER1, "2");
    auto& free = Make<VErasePackingBoxCenter>(VElementName::PACKING_BOX_CENTER1, "2");
    free.hasBorder = false;
    struct {
        VEraseElement& e;
        VMsgName msg;
        int color;
        bool takes;
    } cases[] = {
        {cake, MSG_NEIGHBOR_NOTIFY, 3, true},
        {cake, MSG_NEIGHBOR_NOTIFY, 1, true},
        {cake, MSG_NEIGHBOR_NOTIFY, 5, false},
        {cake, MSG_NEIGHBOR_NOTIFY, 0, false},
        {cake, MSG_BOMB_ERASE, 0, true},
        {box, MSG_BOMB_ERASE, 0, false},
        {free, MSG_BOMB_ERASE, 0, true},
        {free, MSG_NEIGHBOR_NOTIFY, 3, false},
        {Make(VElementName::SHELL1), MSG_BOMB_ERASE, 0, false},
        {Make(VElementName::SHELL2), MSG_BOMB_ERASE, 0, true},
        {Make(VElementName::COLOR_BOX1, "4"), MSG_NEIGHBOR_NOTIFY, 4, true},
        {Make(VElementName::COLOR_BOX1, "4"), MSG_NEIGHBOR_NOTIFY, 3, false},
        {Make(VElementName::COLOR_BOX1, "4"), MSG_NEIGHBOR_NOTIFY, 0, false},
        {Make(VElementName::COLOR_BOX1, "4"), MSG_LINE_ERASE, 0, true},
        {Make(VElementName::MOUSE_HOLE, "1"), MSG_LINE_ERASE, 0, true},
        {Make(VElementName::MOUSE_HOLE), MSG_LINE_ERASE, 0, false},
        {Make(VElementName::PHONE), MSG_LINE_ERASE, 0, false},
    };
    for (auto& c : cases)
        EXPECT_EQ(VMsgUtil::MsgHandleType(c.e, c.msg, c.color) == VEraseMsgHandleType::DEAL, c.takes)
            << NameOf(c.e.name) << MsgText(c.msg) << c.color;
    EXPECT_EQ(VMsgUtil::MsgHandleType(Make(VElementName::JAM), MSG_BOMB_ERASE, 0), VEraseMsgHandleType::PASS);
    EXPECT_EQ(VMsgUtil::MsgHandleType(Make(VElementName::NORMAL_A), MSG_SWAP, 0), VEraseMsgHandleType::PASS);
}

TEST_F(Elements, CellsFollowTheirContent) {
    struct {
        const char* cell;
        const char* flags;  // drop swap shuffle frozen hidden blocked jam
        int hits;
    } cases[] = {
        {".", "DSH...J", 0},   {"A", "DSH...J", 1},   {"-", "DS....J", 1},    {"Aj", "D.....J", 2},
        {"Ai2", "...F...", 3}, {"Aw3", "...FX..", 4}, {"An", "D......", 2},   {"Ac", "......J", 2},
        {"s2", ".....B.", 2},  {"As2", "DSH...J", 2}, {"t2s2", "DSH...J", 4}, {"di2s3", "...F...", 5},
        {".s3", "DSH...J", 0}, {"Au", "DSH...J", 1},
    };
    for (auto& c : cases) {
        TextBoard b(c.cell);
        const VEraseCell& cell = *b.map.GetCell({0, 0});
        bool flags[] = {cell.canDrop,    cell.canSwap,      cell.canAutoShuffle, cell.isFrozen,
                        cell.hideObject, cell.exploreBlock, cell.canSpreadJam};
        std::string text;
        for (size_t i = 0; i < std::size(flags); ++i) text += flags[i] ? "DSHFXBJ"[i] : '.';
        EXPECT_EQ(text, c.flags) << c.cell;
        EXPECT_EQ(cell.GetNeedErasedTimes(), c.hits) << c.cell;
    }
}

TEST_F(Elements, CellsHandMessagesToTheFirstThatDoesNotPassThem) {
    struct {
        const char* cell;
        VMsgName msg;
        VElementName hit;  // NULL: nothing
    } cases[] = {
        {"Aj", MSG_THREE, VElementName::JELLY_L1},
        {"Ai", MSG_THREE, VElementName::NORMAL_A},
        {"Ai", MSG_LINE_ERASE, VElementName::ICE_1},
        {"-i", MSG_DOUBLE_TAP, VElementName::NULL_},
        {"-", MSG_DOUBLE_TAP, VElementName::LINE_H},
        {"A", MSG_DOUBLE_TAP, VElementName::NULL_},
        {"As", MSG_OTHER_LEVEL_NOTIFY, VElementName::SAND_L1},
        {".", MSG_CREATE_JAM, VElementName::EMPTY},
        {".", MSG_BOMB_ERASE, VElementName::NULL_},
    };
    for (auto& c : cases) {
        TextBoard b(c.cell);
        const VEraseElement* target = b.map.GetCell({0, 0})->MsgTarget(c.msg);
        EXPECT_EQ(target ? target->name : VElementName::NULL_, c.hit) << c.cell << MsgText(c.msg);
    }
    TextBoard b("Aj");
    EXPECT_EQ(b.map.GetCell({0, 0})
                  ->MsgTarget(MSG_THREE, 0, VCellShape::CENTER, VElementLayer::NULL_, VElementLayer::JELLY)
                  ->name,
              VElementName::NORMAL_A);
    EXPECT_EQ(b.map.GetCell({0, 0})->MsgTarget(MSG_THREE, 0, VCellShape::CENTER, VElementLayer::OBJECT)->name,
              VElementName::NORMAL_A);
}

TEST_F(Elements, OfEveryKindStandOnABoard) {
    for (VElementName name : AllOf<VElementName>()) {
        if (name == VElementName::COUNT || !VEraseDefine::IsFixedElement(name)) continue;
        const VElementKind& kind = VElementKind::Of(name);
        ASSERT_TRUE(kind.cfg) << NameOf(name);
        VEraseMap map(PageOf(8, 8, "EMPTY"), nullptr, true);
        map.CreateFixedElement({0, 0}, name, "1", kind.layer, VCellShape::CENTER);
        const VEraseElement* e = map.GetElement({0, 0}, kind.layer);
        ASSERT_TRUE(e) << NameOf(name);
        for (VCoordinate co : e->GetCoordinates()) EXPECT_EQ(map.GetElement(co, kind.layer), e) << NameOf(name);
        map.RemoveElement({0, 0}, kind.layer);
        EXPECT_FALSE(map.GetElement({0, 0}, kind.layer));
        EXPECT_TRUE(map.GetCell({0, 0})->canDrop && !map.GetCell({0, 0})->isFrozen);
    }
}
