#include "game/activities/chests/VChestConfig.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/tables/defs/VTableWeeklyChChest.h"
#include "tests/game/playerdata/LivePlayer.h"

struct Chests : LivePlayer {
    // Chest 1: five coins, seven gems, two more coins.
    static void MakeChest(int type, int first, int second, int third) {
        Fill(VTableManager::GetChest(), {{{"ID_ID", "1"},
                                          {"ID_RANDOM_TYPE", std::to_string(type)},
                                          {"ID_WEIGHT_1", std::to_string(first)},
                                          {"ID_ITEM_ID_1", "1"},
                                          {"ID_NUM_1", "5"},
                                          {"ID_WEIGHT_2", std::to_string(second)},
                                          {"ID_ITEM_ID_2", "2"},
                                          {"ID_NUM_2", "7"},
                                          {"ID_WEIGHT_3", std::to_string(third)},
                                          {"ID_ITEM_ID_3", "1"},
                                          {"ID_NUM_3", "2"}}});
    }
    static std::string Counts(const List<VChestRewardItem>& rewards) {
        std::string counts;
        for (auto& reward : rewards) counts += std::to_string(reward.Count);
        return counts;
    }
};

TEST_F(Chests, EachTypeDrawsInItsWay) {
    const struct {
        int type, first, second, third;
        const char* counts;
        int certain;
    } cases[] = {{0, 0, 0, 0, "572", 3},
                 {1, 0, 9, 0, "7", 1},
                 {1, 0, 0, 0, "", 1},
                 {2, 0, 100, 100, "72", 0},
                 {3, 9, 9, 9, "", 0}};
    for (auto& one : cases) {
        MakeChest(one.type, one.first, one.second, one.third);
        EXPECT_EQ(Counts(VChestUtils::GenerateChestItems(1)), one.counts) << one.type;
        EXPECT_EQ(VChestUtils::GetChestRewardCount(VTableManager::GetChestByID(1)), one.certain);
    }
    EXPECT_TRUE(VChestUtils::GenerateChestItems(2).empty());
    MakeChest(0, 0, 0, 0);
    EXPECT_EQ(VChestUtils::GetRewards(1).At(1), 7);
}

TEST_F(Chests, ASeedRepeatsTheDrawForEverySlot) {
    MakeChest(2, 50, 50, 0);
    Set<std::string> seeded, free;
    for (int seed = 0; seed < 100; ++seed) {
        std::string counts = Counts(VChestUtils::GenerateChestItems(1, seed));
        EXPECT_EQ(Counts(VChestUtils::GenerateChestItems(1, seed)), counts);
        seeded.Add(counts);
        free.Add(Counts(VChestUtils::GenerateChestItems(1)));
    }
    EXPECT_EQ(seeded.Count(), 2);
    EXPECT_EQ(free.Count(), 4);
}

TEST_F(Chests, CardsComeFromTheTableOfTheirKind) {
    MakeChest(0, 0, 0, 0);
    Fill(VTableManager::GetWeeklyChChest(), {{{"ID_ID", "4"}, {"ID_CHEST_ID", "1"}}});
    Fill(VTableManager::GetLevelChest(),
         {{{"ID_ID", "4"}, {"ID_ITEM_ID_2", "6"}, {"ID_ITEM_WEIGHT_2", "30"}, {"ID_GET_ALL_NEED_GEM", "9"}}});
    auto describe = [](VChestType type, int id) {
        auto chest = VChestConfig::CreateChestConfig(type, id);
        return Format("{0} {1} {2} {3}", chest->IdCount(), chest->GetIdByIndex(1), chest->GetWeightByIndex(1),
                      chest->GetAllNeedGem());
    };
    EXPECT_EQ(describe(VChestType::CHALLENGE, 4), "3 2 1 0");
    EXPECT_EQ(describe(VChestType::LEVEL, 4), "3 6 30 9");
    EXPECT_EQ(describe(VChestType::LEVEL, 5), "0 -1 -1 0");
}
