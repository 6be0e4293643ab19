#include "game/match3/model/VErasePool.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/tables/VTableManager.h"
#include "tests/game/match3/BoardText.h"

using namespace VMatch3;
using namespace VMatch3::VEraseDefine;
struct Define : Game {};

TEST_F(Define, DirectionsStepAndTurn) {
    EXPECT_EQ(VCoordinate(3, 4) + VDirection::RIGHT_BOTTOM, VCoordinate(4, 3));
    EXPECT_EQ(VCoordinate(3, 4) + VDirection::NONE, VCoordinate(3, 4));
    EXPECT_EQ(VCoordinate::invalid + VDirection::LEFT, VCoordinate(-2, -1));
    EXPECT_EQ(VCoordinate::MakeDirection({2, 2}, {3, 3}), VDirection::RIGHT_TOP);
    EXPECT_EQ(VCoordinate::MakeDirection({2, 2}, {2, 2}), VDirection::NONE);
    EXPECT_EQ(MakeDirection(Vector2{}, {5, -5}), VDirection::BOTTOM);
    EXPECT_EQ(MakeDirection(Vector2{}, {}), VDirection::TOP);
    EXPECT_EQ(OppDir(VDirection::LEFT_TOP), VDirection::NONE);
    EXPECT_EQ(GetOppositeDirection(VDirection::LEFT_TOP), VDirection::LEFT_TOP);
    EXPECT_EQ(GetOppositeDirection(VDirection::TOP), VDirection::BOTTOM);
}

TEST_F(Define, MessagesGroupsAndColoursHaveTheirNames) {
    EXPECT_EQ(MsgText(MSG_LINE_ERASE), "line_erase");
    EXPECT_EQ(GetGroupString(VElementGroup::SPREAD_SAND_JAR), "spread_sand_jar");
    for (PatternName p : AllOf<PatternName>())
        EXPECT_TRUE(p == PatternName::COUNT || MsgText(MsgFromPattern(p)) == Lower(NameOf(p))) << NameOf(p);
    EXPECT_STREQ(GetColorDesc(0), "blue");
    EXPECT_STREQ(GetColorDesc(9), "purple");
}

TEST_F(Define, LayersAreDrawnInTheirOrder) {
    EXPECT_EQ(ElementLayerToOrder(VElementLayer::SAND, true), 100);
    EXPECT_EQ(ElementLayerToOrder(VElementLayer::JELLY, true), 143);
    EXPECT_EQ(ElementLayerToOrder(VElementLayer::JELLY, false), 250);
}

TEST_F(Define, RandomElementsAreNotFixed) {
    EXPECT_FALSE(IsFixedElement(VElementName::RANDOM));
    EXPECT_FALSE(IsFixedElement(VElementName::LIMIT_RANDOM_NORMAL));
    EXPECT_TRUE(IsFixedElement(VElementName::PHONE_CHILD));
}

TEST_F(Define, BoostersBeforeALevelBecomeElements) {
    EXPECT_EQ(BoosterToElements("pre_clear"), List<VElementName>{VElementName::NULL_});
    EXPECT_EQ(BoosterToElements("pre_line_erase"), (List<VElementName>{VElementName::LINE_H, VElementName::LINE_V}));
    EXPECT_TRUE(BoosterToElements("in_shuffle").empty() && BoosterToElements("Bomb").empty());
}

TEST_F(Define, SpecialsThatAreLeftBringTicketsAndCoins) {
    auto& config = const_cast<VTableGameConfig&>(VTableManager::GetGameConfig());
    auto tickets = [&](const char* every) {
        Fill(config, {{{"ID_ID", "1"},
                       {"ID_STAGE_BOOSTER_CHANGE_TICKET", every},
                       {"ID_M3_LEVEL_REWARD_STANDARD", "8"},
                       {"ID_M3_BOMB_REWARD_COIN", "3"}}});
        std::string all;
        for (int i = 0; i < 7; ++i) all += std::to_string(MagicToTicket(i));
        return all;
    };
    EXPECT_EQ(tickets("3"), "1001001");
    EXPECT_EQ(tickets("-1"), "1111111");
    EXPECT_EQ(tickets("0"), "1000000");
    EXPECT_FLOAT_EQ(MagicToCoin(VElementName::BOMB, 1, 20), 7.5f);
    EXPECT_EQ(MagicToCoin(VElementName::BALL, 1, 20), 0);
}

TEST_F(Define, DrawsRepeatWithTheirSeed) {
    VEraseRandom::generator.SetSeed(0);
    EXPECT_EQ(VEraseRandom::Range(3, 9), 3);  // sin 0
    auto before = VEraseRandom::generator;
    int first = VEraseRandom::Range(0, 1000000);
    VEraseRandom::generator = before;
    EXPECT_EQ(VEraseRandom::Range(0, 1000000), first);

    std::array names{VElementName::BALL, VElementName::COIN, VElementName::TIRE};
    EXPECT_EQ(VEraseRandom::RandomElementByWeight(names, {0, 0, 5}), VElementName::TIRE);
    EXPECT_EQ(VEraseRandom::RandomElementByWeight(names, {3, 0, 0}), VElementName::BALL);
    EXPECT_EQ(VEraseRandom::RandomElementByWeight(names, {0, 0, 0}), VElementName::TIRE);
    auto count = [](int size, int n) { return std::ranges::count(VEraseRandom::RandomPut(size, n), true); };
    EXPECT_EQ(std::tuple(count(4, 4), count(4, 9), count(5, 2)), std::tuple(4, 4, 2));
}

TEST_F(Define, PoolsKeep200OfAType) {
    struct Item : IEraseReusableItem {
        int used = 0;
        void Reuse() override { used = 0; }
    };
    std::vector<Item*> items;
    for (int i = 0; i < 201; ++i) items.push_back(VErasePool::Get<Item>());
    Item *first = items.front(), *last = items.back();
    first->used = 5;
    for (Item* i : items) VErasePool::Put(i);
    std::set<Item*> again;
    for (int i = 0; i < 200; ++i) again.insert(VErasePool::Get<Item>());
    EXPECT_TRUE(again.count(first) && !again.count(last));
    EXPECT_EQ(first->used, 0);
    for (Item* i : again) VErasePool::Put(i);
    VErasePool::Clear();
}

TEST_F(Define, GridsAnswerOutsideToo) {
    VMapUtil<int> grid(2, 3, -1);
    grid.Clear(0);
    grid.Set(1, 2, 7);
    grid.Set(2, 0, 9);
    EXPECT_EQ(std::tuple(grid.Get(1, 2), grid.Get(0, 0), grid.Get(2, 0), grid.Get(0, -1)), std::tuple(7, 0, -1, -1));
}
