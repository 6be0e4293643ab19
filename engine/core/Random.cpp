/*
 * Draws numbers from four shared words, which Seed fills by one chain and next shifts along by
 * one.
 */
#include "engine/core/Random.h"

void Random::Seed(int seed) {
    uint32_t s = static_cast<uint32_t>(seed);
    for (uint32_t& word : state) {
        word = s;
        s = s * 1812433253u + 1;
    }
}

uint32_t Random::next() {
    uint32_t t = state[0] ^ (state[0] << 11);
    state = {state[1], state[2], state[3], state[3] ^ (state[3] >> 19) ^ t ^ (t >> 8)};
    return state[3];
}

int Random::Range(int from, int below) {
    if (from == below) return from;
    int64_t low = from, span = int64_t{below} - from;  // with the ends swapped it counts down from `from`
    // Range(5, 2) has span -3 and gives 5, 4 or 3. Equal ends returned earlier, as % 0 is
    // undefined.
    auto step = static_cast<int64_t>(next() % static_cast<uint32_t>(span < 0 ? -span : span));
    return static_cast<int>(span < 0 ? low - step : low + step);
}

float Random::Range(float from, float to) {
    // 23 bits over their maximum: 0 gives `to`, 1 gives `from`.
    float part = static_cast<float>(next() & 0x7FFFFF) / 8388607.f;
    return part * from + (1 - part) * to;
}
