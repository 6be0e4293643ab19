/*
 * Checks weighted picks, default pictures, text hashing, shuffles and generated number lists. Free
 * random results are tested by their properties or by counts with a wide margin, seeded ones by
 * repeating the call. The hashes and the consistent generator are pinned to fixed values, so a
 * change in their arithmetic shows up here.
 */
#include "game/runtime/GameUtils.h"
#include "game/tables/VTableManager.h"

using namespace GameUtils;

TEST_F(Game, PicksFollowTheirWeightsAndTheirSeed) {
    int seen[3] = {};
    for (int i = 0; i < 4000; ++i) ++seen[RandomIndexByWeight({1, 0, 3})];
    // Weight 1 of 4 should get about 1000 of 4000 picks.
    EXPECT_NEAR(seen[0], 1000, 150);
    EXPECT_EQ(seen[1], 0);
    EXPECT_EQ(RandomIndexByWeight({}), -1);
    EXPECT_THROW(RandomElement(List<int>()), Error);

    auto before = Random::state;
    int seeded = RandomIndexByWeight({50, 50, 50, 50}, 7);
    EXPECT_EQ(Random::state, before);
    // Moves the shared generator on, to show that a seeded pick depends on its seed and not on
    // that state.
    Random::Value();
    EXPECT_EQ(RandomIndexByWeight({50, 50, 50, 50}, 7), seeded);
}

TEST_F(Game, EveryPlayerStartsWithADefaultPicture) {
    EXPECT_THROW(RandomDefaultHeadIcon(1), Error);
    auto row = [](const char* id, const char* isDefault) { return Cells{{"ID_ID", id}, {"ID_IS_DEFAULT", isDefault}}; };
    // The value 1 marks a default; 0 and 2 do not, so rows 2 and 4 remain.
    Fill(VTableManager::GetHeadSculpture(), {row("1", "0"), row("2", "1"), row("3", "2"), row("4", "1")});
    Set<int> seen;
    for (int time = 0; time < 50; ++time) seen.Add(RandomDefaultHeadIcon(time));
    EXPECT_TRUE(seen.Count() == 2 && seen.Has(2) && seen.Has(4));
    EXPECT_EQ(RandomDefaultHeadIcon(7), RandomDefaultHeadIcon(7));
}

TEST_F(Game, TextsFallIntoTheirGroupForEver) {
    struct {
        const char* text;
        uint32_t hash;
    } hashes[] = {{"", 5381}, {"a", 177604}, {"ab", 5861062}, {"abc", 193415941}};
    for (auto& h : hashes) EXPECT_EQ(HashString(h.text), h.hash);
    // The hash works on UTF-16 units from the last to the first, multiplying by 33 and then
    // applying xor. The emoji is the pair D83D DE00, so DE00 goes in first.
    EXPECT_EQ(HashString("😀"), (5381u * 33 ^ 0xDE00) * 33 ^ 0xD83D);
    EXPECT_EQ(GroupByStringWithWeights("abc", {50, 50}), 0);
    EXPECT_EQ(GroupByStringWithWeights("abc", {0, 100}), 1);
    // Without any weight the first group is taken.
    EXPECT_EQ(GroupByStringWithWeights("abc", {0, 0}), 0);
    int seen[3] = {};
    for (int i = 0; i < 4000; ++i) ++seen[GroupByStringWithWeights("device" + std::to_string(i * i), {25, 0, 75})];
    EXPECT_NEAR(seen[0], 1000, 200);
    EXPECT_EQ(seen[1], 0);
}

TEST_F(Game, ShufflesKeepWhatIsInTheList) {
    for (int round = 0; round < 50; ++round) {
        List<int> list{0, 1, 2, 3, 4}, sorted = list, fair = list;
        ListShuffle(list);
        // ListShuffle moves each element away from its place; the plain Shuffle below promises
        // just the same contents.
        for (int i = 0; i < 5; ++i) EXPECT_NE(list[i], i);
        std::sort(list.begin(), list.end());
        EXPECT_EQ(list, sorted);
        VelSDK::VGameUtils::Shuffle(fair);
        std::sort(fair.begin(), fair.end());
        EXPECT_EQ(fair, sorted);
    }
}

TEST_F(Game, DistinctNumbersAscendAndAreNeverAll) {
    // The count must stay below n, so asking for all five gives no list.
    EXPECT_EQ(GetUnNegtiveNumbersUnderN(5, 5), std::nullopt);
    EXPECT_EQ(GetUnNegtiveNumbersUnderN(5, 0), List<int>());
    List<int> four = *GetUnNegtiveNumbersUnderN(5, 4);
    EXPECT_EQ(four.Count(), 4);
    // Looks for a neighbour that does not rise. Finding none proves the numbers ascend and are
    // distinct.
    EXPECT_EQ(std::adjacent_find(four.begin(), four.end(), std::greater_equal<int>()), four.end());
}

TEST_F(Game, RandomListsKeepEqualNumbersApart) {
    for (int seed = 0; seed < 200; ++seed) {
        List<int> rule = RandomRuleList(3, 20, 2, seed), ring = RandomListWithDiffNeighbor(3, 10, 2, seed);
        for (size_t i = 2; i < 20; ++i) EXPECT_FALSE(rule[i] == rule[i - 1] && rule[i] == rule[i - 2]);
        EXPECT_NE(rule.front(), rule.back());
        EXPECT_NE(ring.front(), 2);
        // The remainder also compares the last number with the first, since the list is a ring.
        for (size_t i = 0; i < 10; ++i) EXPECT_NE(ring[i], ring[(i + 1) % 10]);
        EXPECT_EQ(RandomRuleList(3, 20, 2, seed), rule);
    }
    // With a single number to choose from, the ban on the first number cannot be kept.
    EXPECT_EQ(RandomListWithDiffNeighbor(1, 1, 0), List<int>{0});
    EXPECT_EQ(RandomRuleList(3, 4, 0, 7), (List<int>{0, 0, 0, 1}));
    EXPECT_TRUE(RandomListWithDiffNeighbor(0, 3, 0).empty());
    // A seed of -1 does not repeat its list.
    EXPECT_NE(RandomRuleList(1000, 5, 2, -1), RandomRuleList(1000, 5, 2, -1));
}

TEST_F(Game, TheConsistentGeneratorIsTheSameEverywhere) {
    VConsistentRandom doubles(0), numbers(0);
    for (double expected : {0.0, 0.709848, 0.974268, 0.200081, 0.024953}) EXPECT_NEAR(doubles.Random(), expected, 1e-6);
    // Both generators start from seed 0, so these come from the same draws as the doubles. The
    // upper bound is included: 0.974268 becomes 6.
    for (int expected : {0, 4, 6, 1, 0}) EXPECT_EQ(numbers.Range(0, 6), expected);
    numbers.SetSeed(INT32_MAX);
    numbers.Random();
    EXPECT_EQ(numbers.Range(5, 5), 5);
}
