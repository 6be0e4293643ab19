#include "game/runtime/VRandom.h"

// Two that are made in the same millisecond differ too.
static int freshSeed() {
    static int made = 0;
    return static_cast<int>(Clock::Utc().Milliseconds() + 7919 * ++made);
}

SeededRandom::SeededRandom(int seed) {
    Random::Seeded block(seed == -1 ? freshSeed() : seed);
    state_ = Random::state;
}

int SeededRandom::Next(int min, int max) {
    std::swap(state_, Random::state);
    int value = Random::Range(min, max);
    std::swap(state_, Random::state);
    return value;
}

SeededRandom& VRandom::random() {
    static SeededRandom random;
    return random;
}

double VConsistentRandom::Random() {
    double x = std::sin(static_cast<double>(_seed++)) * 10000;
    return std::fabs(x - std::trunc(x));
}
int VConsistentRandom::Range(int min, int max) { return min + static_cast<int>(Random() * (max - min + 1)); }
