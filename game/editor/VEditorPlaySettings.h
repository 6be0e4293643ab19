// What trial plays and the plays of the bots begin with: boosters on the board, and the rules that are switched on.
#pragma once
#include "game/match3/game/VEraseMapExtraData.h"

namespace VMatch3Editor {
using namespace VMatch3;

struct VEditorPlaySettings {
    VEditorPlaySettings() { InitBooster(); }

    // How many boosters a play begins with, as typed: by how they were come by, then by their names.
    Dict<std::string, Dict<std::string, std::string>> levelItemsMap;
    void InitBooster();
    List<ReplaceBooster> GetUsedItems() const;  // raises an error when a count is no number

    bool singleClick = false;
    bool slideDrop = true;
    bool rocketSmallerArea = false;
    bool shuffleWithOutColorErase = false;
    bool isNewBomb = false;
    bool statueExchangeable = false;
    bool isNewShuffleBooster = false;
    int planeKind = 1;  // how planes choose their targets: the place in the menu of these rules
    void ABTestLogic(VEraseMapExtraData& extraData) const;

    // Shown beside the others, but no rule reads them.
    bool hasTwoTargets = false;
    bool isProtected = false;
    int protectedCount = 0;
    std::string protectedChance = "0";
};
}  // namespace VMatch3Editor
