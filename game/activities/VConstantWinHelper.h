// The win streak. NOT THERE YET: none runs, unless a test says so.
#pragma once
#include "game/tables/VTableManager.h"

class VConstantWinHelper {
public:
    static inline Row<VTableConstantWin::Entry> entry;
    static Row<VTableConstantWin::Entry> GetConstantWinEntry() { return entry; }
};
