// What others ask about the palace. NOT THERE YET: all of it ships with the game.
#pragma once

class VPalaceHelper {
public:
    static bool IsCollectionResourceDownloadedOrReady(bool /*checkReady*/, int /*palaceId*/) { return true; }
};
