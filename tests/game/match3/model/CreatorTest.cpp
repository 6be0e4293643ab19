#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/model/VEraseRandom.h"
#include "tests/game/match3/BoardText.h"

using namespace VMatch3;

struct Creators : Game {
    VEraseMapData page = PageOf(2, 5, "EMPTY");
    Shared<VEraseMapExtraData> settings;
    std::optional<VEraseMap> map;

    VEraseElementCreator& Build() {
        map.emplace(page, settings, true);
        return map->creator;
    }
    void Weights(std::initializer_list<std::pair<const char*, int>> weights) {
        auto& elements = page.creators[0].elements;
        elements.clear();
        for (auto& [name, weight] : weights) {
            elements.emplace_back().k = name;
            elements.back().v = weight;
        }
    }
    void Limit(const char* group, int total, int max, int min) {
        auto& limit = page.dropElementCountConfig.emplace_back();
        limit.elementGroupName = group;
        limit.total = total;
        limit.max = max;
        limit.min = min;
    }
    VElementName Drop(int x = 0) {
        VEraseElementCreator::CreatorNormal* creator;
        bool isCycle;
        return map->creator.DropElement(*map, {x, page.height - 1}, false, creator, isCycle);
    }
    std::string Drops(int count) {
        std::string all;
        for (int i = 0; i < count; ++i) all += NameOf(Drop()) + " ";
        return all;
    }
    void EraseBalloons(int count) {
        for (int i = 0; i < count; ++i) map->creator.CountEraseElement(VElementName::BALLOON, false);
    }
};

TEST_F(Creators, KeepTheLimitsOfGroups) {
    Weights({{"BALLOON", 100}, {"COIN", 0}, {"TIRE", 0}});
    Limit("BALLOON", 6, 2, 0);
    Limit("no such group", 1, 1, 1);
    Build();
    EXPECT_EQ(Drops(2), "BALLOON BALLOON ");
    EXPECT_TRUE(VEraseDefine::IsNormalElement(Drop()));  // nothing has weight any more
    EraseBalloons(1);
    EXPECT_EQ(Drop(), VElementName::BALLOON);
    EraseBalloons(9);  // more than there are make no room for a third
    EXPECT_EQ(Drops(2), "BALLOON BALLOON ");
    EXPECT_NE(Drop(), VElementName::BALLOON);
    EraseBalloons(2);
    EXPECT_EQ(Drop(), VElementName::BALLOON);
    EXPECT_NE(Drop(), VElementName::BALLOON);  // six in all
}

TEST_F(Creators, ForceAGroupThatIsUnderItsFloor) {
    Weights({{"NORMAL_A", 100}, {"BALLOON", 1}});
    Limit("BALLOON", 0, 0, 3);
    auto& creator = Build();
    EXPECT_EQ(creator.dropCountConfigs[0].current, 0);
    EXPECT_EQ(Drop(), VElementName::NORMAL_A);  // none on the board forces nothing
    creator.CountDropElement(VElementName::BALLOON, false, false);
    EXPECT_EQ(Drops(2), "BALLOON BALLOON ");
    EXPECT_EQ(Drop(), VElementName::NORMAL_A);
}

TEST_F(Creators, ReleaseQueuesAndCyclesFirst) {
    Weights({{"NORMAL_C", 1}});
    page.creators[0].cycleElements = {"BALL", "what", "COIN"};
    page.creators[0].cycleCount = 2;
    auto& queue = page.prePlacedElement.emplace_back();
    queue.elements = {"TIRE", "LIMIT_RANDOM_NORMAL", "LIMIT_RANDOM_NORMAL"};
    queue.elementParams = {"", "2"};
    page.LimitRandomNormalUsed = {2};
    LetKindBecome(page, 2, VElementName::NORMAL_E);
    Build();
    // The last in the queue has no kind: it is used up, and an ordinary draw follows.
    EXPECT_EQ(Drops(7), "TIRE NORMAL_E BALL COIN BALL COIN NORMAL_C ");
}

TEST_F(Creators, NeverLengthenARunOfFourBelow) {
    Weights({{"NORMAL_A", 1000}, {"NORMAL_B", 1}});
    Build();
    for (int y = 0; y < 4; ++y)
        map->CreateFixedElement({0, y}, VElementName::NORMAL_A, "", VElementLayer::OBJECT, VCellShape::CENTER);
    for (int y = 1; y < 4; ++y)
        map->CreateFixedElement({1, y}, VElementName::NORMAL_A, "", VElementLayer::OBJECT, VCellShape::CENTER);
    for (int i = 0; i < 20; ++i) EXPECT_EQ(Drop(0), VElementName::NORMAL_B);
    int same = 0;
    for (int i = 0; i < 20; ++i) same += Drop(1) == VElementName::NORMAL_A;
    EXPECT_GT(same, 10);
}

TEST_F(Creators, LimitJamBagsButNotThoseInGiftBoxes) {
    Weights({{"JAM_BAG2", 1000}, {"NORMAL_B", 1}});
    page.magicBoxCreator.emplace().elements.emplace_back().k = "JAM_BAG1";
    page.magicBoxCreator->elements[0].v = 1;
    page.jamBagCountLimit = 1;
    auto& creator = Build();
    EXPECT_EQ(Drop(), VElementName::JAM_BAG2);
    EXPECT_EQ(Drops(3), "NORMAL_B NORMAL_B NORMAL_B ");
    EXPECT_EQ(creator.GiftBoxDrop(), VElementName::JAM_BAG1);
    page.magicBoxCreator.reset();
    EXPECT_TRUE(VEraseDefine::IsNormalElement(Build().GiftBoxDrop()));
}

TEST_F(Creators, TakeOtherWeightsFromThePlay) {
    Weights({{"NORMAL_A", 3}, {"NORMAL_B", 3}});
    settings = Shared<VEraseMapExtraData>::Make();
    settings->defaultDropWeightModify2[0] = {{VElementName::NORMAL_A, 0.f}};
    EXPECT_EQ(Build().creators[0].GetElements(), List<VElementName>{VElementName::NORMAL_B});
    EXPECT_TRUE(Log::Has("Modify drop NORMAL_A 30000->0"));
    settings->defaultDropWeightModify = {{VElementName::NORMAL_B, 0.f}};
    EXPECT_EQ(Build().creators[0].GetElements(), List<VElementName>{VElementName::NORMAL_A});

    settings->difficultyCfg = Shared<VEraseMapData::ExtraConfig>::Make();
    settings->difficultyCfg->creators.emplace_back().elements.emplace_back().k = "COIN";
    settings->difficultyCfg->creators[0].elements[0].v = 1;
    EXPECT_EQ(Build().creators[0].GetElements(), List<VElementName>{VElementName::COIN});
}

TEST_F(Creators, LayJellyUnderNewPieces) {
    Weights({{"NORMAL_A", 1}, {"JELLY_L2", 100}});
    Limit("JELLY", 0, 2, 0);
    auto& creator = Build();
    EXPECT_TRUE(map->mapLayers.Contains(VElementLayer::JELLY));
    EXPECT_EQ(creator.RollJelly({0, 4}), VElementName::JELLY_L2);
    EXPECT_EQ(creator.RollJelly({0, 4}), VElementName::JELLY_L2);
    EXPECT_EQ(creator.RollJelly({0, 4}), VElementName::NULL_);
    EXPECT_EQ(Drop(), VElementName::NORMAL_A);
}
