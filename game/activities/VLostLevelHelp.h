// Gifts for players who keep losing. NOT THERE YET.
#pragma once

class VLostLevelHelp {
public:
    static void ReceiveUnSafeReward() {}  // today's, if it is open: something else takes its place
    static int GetOpenUnSafeLvBonusDayInt() { return -1; }
    static int GetUnSafeLvBonusGem() { return 0; }
};
