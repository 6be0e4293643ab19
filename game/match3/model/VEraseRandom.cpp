#include "game/match3/model/VEraseRandom.h"

namespace VMatch3 {
VConsistentRandom VEraseRandom::generator([] {  // each start of the game has one of a thousand seeds
    using namespace std::chrono;
    return static_cast<int>(duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count() % 1000);
}());

size_t VEraseRandom::IndexByWeight(const std::vector<int>& weights) {
    int total = 0;
    for (int w : weights) total += w;
    auto left = static_cast<float>(generator.Random() * total);
    for (size_t i = 0; i < weights.size(); ++i) {
        auto weight = static_cast<float>(weights[i]);
        if (left < weight) return i;
        left -= weight;
    }
    return weights.size() - 1;
}

std::vector<char> VEraseRandom::RandomPut(int size, int count) {
    std::vector<char> all(static_cast<size_t>(size), count >= size);
    if (count >= size) return all;
    std::fill_n(all.begin(), count, true);
    return ArrayShuffle(all);
}
}  // namespace VMatch3
