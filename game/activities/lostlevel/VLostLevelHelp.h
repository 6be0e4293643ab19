// Gifts for players who keep losing. NOT THERE YET.
#pragma once
#include "game/runtime/VTimeUtils.h"

class VLostLevelHelp {
public:
    static int GetUnSafeLvBonusCount() { return 0; }  // levels that still pay it
    static int GetNextDayCountDown() { return 0; }
    static void ReceiveUnSafeReward() {}  // today's, if it is open: something else takes its place
    static int GetOpenUnSafeLvBonusDayInt() { return -1; }
    static int GetUnSafeLvBonusGem() { return 0; }
    static inline bool isOpen = false;  // for tests
    static bool IsOpenLostLevelReward() { return isOpen; }
    static DateTime GetTime() { return VTimeUtils::GetLocalNow(); }
};
