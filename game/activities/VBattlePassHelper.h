// What others ask about the battle pass. NOT THERE YET: it is closed.
#pragma once
#include "game/tables/defs/VTableBattlePass.h"

class VBattlePassHelper {
public:
    static bool IsActivityOpen() { return false; }
    static Row<VTableBattlePass::Entry> GetBattlePassEntry() { return nullptr; }  // of the current period
};
