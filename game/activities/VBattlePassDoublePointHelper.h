// Days on which the battle pass pays more. NOT THERE YET: there are none.
#pragma once
#include "game/tables/VTableManager.h"

class VBattlePassDoublePointHelper {
public:
    static std::string NodeTemplatePath() { return {}; }  // in the bundle of its event
    static bool IsActivityOpen() { return false; }
    static Row<VTableBattlePassDoublePoints::Entry> DoublePointCfg() { return nullptr; }
};
