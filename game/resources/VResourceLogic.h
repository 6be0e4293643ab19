// Decides which bundles are loaded when. NOT THERE YET: none is needed.
#pragma once
#include "game/runtime/VLogicBase.h"

class VResourceLogic : public VLogicBase {
public:
    static constexpr int BEGIN_DIFF_LEVEL = 10;  // before it the player sees only what ships with the game
    static List<std::string> GetPreloadBundleNames() { return {}; }
    static List<std::string> GetEnterRoomPreloadAssetNames(int /*roomId*/) { return {}; }
};
