// The random source of the board's decisions, but for a few that draw from the engine's Random. The same seeds of both
// give the same play.
#pragma once
#include "game/runtime/VRandom.h"

namespace VMatch3 {
class VEraseRandom {
public:
    static VConsistentRandom generator;  // a copy that is put back repeats what followed

    static int Range(int min, int max) { return generator.Range(min, max); }  // both included; always one draw
    static size_t IndexByWeight(const std::vector<int>& weights);             // the last one when all are 0

    template <class A> static auto& RandomElement(A&& all) {
        return all[static_cast<size_t>(Range(0, static_cast<int>(all.size()) - 1))];
    }
    template <class A> static auto RandomElementByWeight(const A& all, const std::vector<int>& weights) {
        return all[IndexByWeight(weights)];
    }
    template <class A> static A& ArrayShuffle(A& all) {  // as many draws as entries
        for (int i = static_cast<int>(all.size()) - 1; i >= 0; --i)
            std::swap(all[static_cast<size_t>(i)], all[static_cast<size_t>(Range(0, i))]);
        return all;
    }
    static std::vector<char> RandomPut(int size, int count);  // `count` of them are true, in random places
};
}  // namespace VMatch3
