// The snack bar. NOT THERE YET: it never opens.
#pragma once
#include "game/activities/snackbar/VSnackBarNode.h"
#include "game/match3/game/VEraseMapExtraData.h"

class VSnackBarHelper {
public:
    static bool IsMaterialUnlock() { return false; }
    static Ref<VSnackBarNode> LoadGameStartNode() { return nullptr; }
    static bool IsEventRunning() { return false; }
    static bool IsShopOpen() { return false; }
    static VMatch3::VEraseMapExtraData::Recipe GenerateRecipeMaterial() { return {}; }
    static void CollectRecipeMaterial(int /*id*/, int /*count*/, const std::string& /*playId*/) {}
    static std::string GetResPath(const std::string& path) { return "Event/snack_bar/" + path; }
};
