// Settings of the long tests, which the environment gives as in MONKEY_SEED=7, and the seeds that repeat a run.
#pragma once
#include <cstdlib>

#include "engine/core/Random.h"
#include "game/match3/model/VEraseRandom.h"

template <class Number> Number Setting(const char* name, Number otherwise) {
    const char* value = std::getenv(name);
    return value ? static_cast<Number>(std::strtod(value, nullptr)) : otherwise;
}

inline void SeedTheGame(unsigned seed) {  // its boards, and all else that it draws
    VMatch3::VEraseRandom::generator.SetSeed(static_cast<int>(seed));
    Random::Seed(static_cast<int>(seed));
}
