// The event that rewards all purchases together. NOT THERE YET: none runs, unless a test says so.
#pragma once
#include "game/tables/VTableManager.h"

class VTotalRechargeHelper {
public:
    static inline Row<VTableEvent::Entry> entry;
    static Row<VTableEvent::Entry> CurrentEventEntry() { return entry; }
    static Row<VTableTotalRecharge::Entry> CurrentRechargeEntry() { return nullptr; }
};
