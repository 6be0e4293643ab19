// The six places of a wheel, and the form in which its record remembers those that are taken.
#pragma once
#include "engine/core/List.h"

class VWheelUtils {
public:
    static constexpr int SLOTS = 6, MAIN = SLOTS - 1;  // the main reward has the last place

    static List<int> FlagToArray(int flag, int count = SLOTS) {
        List<int> arr;
        for (int i = 0; i < count; ++i) arr.push_back(flag >> i & 1);
        return arr;
    }
};
