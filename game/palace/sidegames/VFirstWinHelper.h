// The rewards for winning palace levels at the first try. NOT THERE YET: there are none.
#pragma once

class VFirstWinHelper {
public:
    static Row<VTableFirstWin::Entry> FirstWinCfg() { return VTableManager::GetFirstWinByID(1); }
    static bool IsEventRunning() { return false; }
};
