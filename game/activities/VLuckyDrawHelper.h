// The lucky draw. NOT THERE YET: none runs, unless a test says so.
#pragma once
#include "game/tables/VTableManager.h"

class VLuckyDrawHelper {
public:
    static inline Row<VTableLuckyDraw::Entry> entry;
    static Row<VTableLuckyDraw::Entry> LuckyDrawCfg() { return entry; }
};
