// What others ask about the battle pass. NOT THERE YET: it is closed.
#pragma once
#include "game/tables/defs/VTableBattlePass.h"

class VBattlePassHelper {
public:
    static bool IsActivityOpen() { return false; }
    static inline Row<VTableBattlePass::Entry> entry;                           // for tests
    static Row<VTableBattlePass::Entry> GetBattlePassEntry() { return entry; }  // of the current period
    static Row<VTableEvent::Entry> GetBattlePassEvtEntry() { return nullptr; }
    static int GetLevelByScore(int /*score*/) { return 0; }
    static std::string GetCurBattlePassBundleName() { return {}; }
};
