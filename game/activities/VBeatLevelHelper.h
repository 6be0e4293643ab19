// The event that wants levels won in a row. NOT THERE YET: it never opens.
#pragma once
#include "engine/core/Callback.h"

class VBeatLevelHelper {
public:
    static void ShowRegressDialog(const Callback<>& next) { next(); }  // the one that opened for a returning player
    static bool IsActivityOpen() { return false; }
    static int GetBeatLevelUniqueId() { return -1; }
};
