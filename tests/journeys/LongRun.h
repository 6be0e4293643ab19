// What the long tests are told by who starts them, as MONKEY_SEED=7, and what lets them do the same again.
#pragma once
#include <cstdlib>

#include "engine/core/Random.h"
#include "game/match3/model/VEraseRandom.h"

template <class Number> Number Setting(const char* name, Number usual) {
    const char* value = std::getenv(name);
    return value ? static_cast<Number>(std::strtod(value, nullptr)) : usual;
}

inline void SeedTheGame(unsigned seed) {  // its boards, and all else that it draws
    VMatch3::VEraseRandom::generator.SetSeed(static_cast<int>(seed));
    Random::Seed(static_cast<int>(seed));
}
