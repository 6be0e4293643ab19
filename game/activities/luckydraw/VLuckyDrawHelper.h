// The lucky draw. NOT THERE YET: none runs, unless a test says so.
#pragma once
#include "game/tables/VTableManager.h"

class VLuckyDrawHelper {
public:
    static inline Row<VTableLuckyDraw::Entry> entry;
    static Row<VTableLuckyDraw::Entry> LuckyDrawCfg() { return entry; }
    static int EventId() { return entry ? entry->Id : 0; }
    static bool IsBundleReady() { return true; }
    static std::string BundleName() { return {}; }
    static bool IsEventRunning() { return bool(entry); }
};
