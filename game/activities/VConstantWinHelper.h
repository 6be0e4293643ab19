// The win streak. NOT THERE YET: none runs, unless a test says so.
#pragma once
#include "game/activities/VConstantWinType.h"
#include "game/tables/VTableManager.h"

class VConstantWinHelper {
public:
    static inline Row<VTableConstantWin::Entry> entry;
    static Row<VTableConstantWin::Entry> GetConstantWinEntry() { return entry; }
    static int GetConstantWinLevel(int wins) { return wins; }
    static std::string GetConstantWinTypeString(VConstantWinType type) { return Lower(NameOf(type)); }
    static Row<VTableEvent::Entry> GetRunningTableEventEntry() { return nullptr; }
};
