// The pauses between attempts that many players make at the same time, as when a server comes back. Each is twice the
// last one, up to some minutes, and the first has a random length, or all players would come together.
//
//   for (GrowingPause pause; !IsThere(); co_await RealSeconds(pause.Next())) Ask();
#pragma once
#include "engine/core/Random.h"

class GrowingPause {
public:
    double Next() { return std::exchange(_next, std::min(_next * 2, LONGEST)); }

private:
    static constexpr double SHORTEST = 10, LONGEST = 300;
    double _next = SHORTEST * Random::Range(1.f, 2.f);
};
