// The win streak. NOT THERE YET: none runs, unless a test says so.
#pragma once
#include "game/activities/streak/VConstantWinType.h"
#include "game/tables/VTableManager.h"

class VConstantWinHelper {
public:
    static inline List<Row<VTableConstantWin::Entry>> tiers;
    static auto GetConstantWinEntries(const std::string& /*type; empty: the running one*/ = {}) { return tiers; }
    static std::string GetRunningOtaTemplatePath(const std::string& name) { return "Event/constant_win/" + name; }
    static inline Row<VTableConstantWin::Entry> entry;
    static Row<VTableConstantWin::Entry> GetConstantWinEntry() { return entry; }
    static int GetConstantWinLevel(int wins) { return wins; }
    static std::string GetConstantWinTypeString(VConstantWinType type) { return Lower(NameOf(type)); }
    static Row<VTableEvent::Entry> GetRunningTableEventEntry() { return nullptr; }
};
