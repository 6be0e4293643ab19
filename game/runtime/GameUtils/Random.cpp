/*
 * Draws weighted picks, distinct numbers and lists with rules about neighbours, and sorts texts
 * into fixed groups by their hash. Picks use the shared generator, the two list builders a
 * SeededRandom of their own, and the groups no chance at all.
 */
#include "game/runtime/GameUtils/Random.h"

#include <numeric>

#include "game/tables/VTableManager.h"

namespace GameUtils {
static int sum(const List<int>& weights) { return std::accumulate(weights.begin(), weights.end(), 0); }

int RandomIndexByWeight(const List<int>& weight, int customSeed) {
    // Works just by existing, so it is declared outside the condition and lives until the draw is
    // done.
    std::optional<Random::Seeded> seeded;
    if (customSeed != -1) seeded.emplace(customSeed);
    float left = Random::Range(0.f, static_cast<float>(sum(weight)));
    // Each weight passed is subtracted: with weights 1 and 3, a draw of 2.5 leaves 1.5 and picks
    // index 1. The return below the loop catches rounding at the upper end.
    for (int i = 0; i < weight.Count(); left -= weight[i++])
        if (left < weight[i]) return i;
    return weight.Count() - 1;
}

int RandomDefaultHeadIcon(int openTime) {
    List<int> ids;
    for (auto row : VTableManager::GetHeadSculpture().entries)
        if (row->IsDefault == 1) ids.push_back(row->Id);
    Random::Seeded block(openTime);
    return RandomElement(ids);
}

uint32_t HashString(std::string_view str) {
    std::u32string all = Characters(str);
    uint32_t hash = 5381;
    auto add = [&](char32_t unit) { hash = hash * 33 ^ unit; };
    for (auto c = all.rbegin(); c != all.rend(); ++c) {  // by UTF-16 units, the last one first
        // Walking backwards, the low surrogate of a pair comes before the high one.
        if (*c >= 0x10000) add(0xDC00 | ((*c - 0x10000) & 0x3FF));
        add(*c < 0x10000 ? *c : 0xD800 | ((*c - 0x10000) >> 10));
    }
    return hash;
}

int GroupByString(std::string_view str, int groupCount) {
    constexpr uint32_t places = 25;  // neighbouring hashes share a group; another number would mix all groups
    // With 4 groups, a hash of 130 gives 130 % 100 = 30, and 30 / 25 is group 1.
    return static_cast<int>(HashString(str) % (groupCount * places) / places);
}

int GroupByStringWithWeights(std::string_view str, const List<int>& weights) {
    int total = sum(weights);
    if (total < 1) return 0;
    int place = GroupByString(str, total);
    // Weights 2 and 3 give places 0 and 1 to the first group and 2 to 4 to the second. A negative
    // weight takes no place.
    for (int i = 0; i < weights.Count(); place -= std::max(weights[i++], 0))
        if (place < weights[i]) return i;
    return 0;
}

std::optional<List<int>> GetUnNegtiveNumbersUnderN(int Max, int Count) {
    if (Count >= Max) return std::nullopt;
    // Numbers are taken out of the pool as they are picked, so none can come twice.
    List<int> pool(Max), picked;
    std::iota(pool.begin(), pool.end(), 0);
    while (picked.Count() < Count) picked.push_back(pool.Take(Random::Range(0, pool.Count())));
    std::sort(picked.begin(), picked.end());
    return picked;
}

static int smallestBut(int a, int b, int range, int otherwise) {
    for (int value = 0; value < range; ++value)
        if (value != a && value != b) return value;
    return otherwise;
}

List<int> RandomRuleList(int range, int num, int sameCount, int seed) {
    SeededRandom random(seed);
    List<int> list;
    for (int run = 0; list.Count() < num;) {  // how many equal ones stand at the end
        int value = random.Next(range), last = list.empty() || sameCount < 1 ? -1 : list.back();
        // After 1, 1 with sameCount 2 the run is full, and a further draw is replaced by 0, the
        // smallest other value.
        if (run >= sameCount) value = smallestBut(last, last, range, value);
        run = value == last ? run + 1 : 1;
        list.push_back(value);
    }
    if (!list.empty() && list.front() == list.back()) {
        // The new last number also avoids the one before it, so it cannot lengthen a run: 0, 1, 0
        // with range 3 becomes 0, 1, 2.
        int last = list.back(), before = list.size() >= 3 ? list[list.size() - 2] : last;
        list.back() = smallestBut(last, before, range, last);
    }
    return list;
}

List<int> RandomListWithDiffNeighbor(int range, int randomCount, int prevIndex, int seed) {
    List<int> list;
    if (range <= 0) return list;
    SeededRandom random(seed);
    while (list.Count() < randomCount) {
        // Only the last number has to differ from the first as well; a list of one has no first to
        // compare with.
        bool closesRing = list.Count() == randomCount - 1 && !list.empty();
        prevIndex = RandomNumDiff(random, range, prevIndex, closesRing ? list.front() : -1, 100);
        list.push_back(prevIndex);
    }
    return list;
}

int RandomNumDiff(SeededRandom& random, int range, int prevValue, int firstValue, int maxTry) {
    int value = random.Next(range);
    for (int tries = 0; value == prevValue || value == firstValue; ++tries) {
        // Out of tries, the neighbour rule goes first: a draw equal to prevValue moves on by one,
        // wrapping at range, even if that hits firstValue.
        if (tries == maxTry) return value == prevValue ? (prevValue + 1) % range : value;
        value = random.Next(range);
    }
    return value;
}
}  // namespace GameUtils
