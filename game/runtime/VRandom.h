// Generators beside the shared one of the engine.
#pragma once
#include "engine/core/Random.h"

// A sequence of its own, which its seed repeats. -1: another one each time.
class SeededRandom {
public:
    explicit SeededRandom(int seed = -1);
    int Next(int min, int max);  // below max
    int Next(int max) { return Next(0, max); }
    double NextDouble() { return Next(INT32_MAX) / static_cast<double>(INT32_MAX); }  // below 1

private:
    Random::State state_;
};

// One for everybody who needs no seed.
class VRandom {
public:
    static int NextRandom() { return random().Next(INT32_MAX); }
    static int NextRandom(int max) { return random().Next(max); }
    static int NextRandom(int min, int max) { return random().Next(min, max); }
    static double NextDouble() { return random().NextDouble(); }

private:
    static SeededRandom& random();
};

namespace VelSDK {
class VGameUtils : public VRandom {
public:
    template <class T> static void Shuffle(List<T>& list) {  // every order is equally likely
        for (int n = list.Count(); n > 1; --n) std::iter_swap(list.begin() + NextRandom(n), list.begin() + n - 1);
    }
};
}  // namespace VelSDK

// The same numbers on every device: for the board and for challenges that players compare.
class VConsistentRandom {
public:
    explicit VConsistentRandom(int seed) : _seed(seed) {}
    void SetSeed(int seed) { _seed = seed; }
    double Random();              // below 1
    int Range(int min, int max);  // both included

private:
    int _seed;
};
