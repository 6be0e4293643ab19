// The stories of the palace. NOT THERE YET.
#pragma once

class VPalaceStoryHelper {
public:
    static void ReloadStoryCfg() {}  // after the tables were read again
};
