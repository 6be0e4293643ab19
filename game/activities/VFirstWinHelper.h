// The rewards for winning palace levels at the first try. NOT THERE YET: there are none.
#pragma once

class VFirstWinHelper {
public:
    static Row<VTableFirstWin::Entry> FirstWinCfg() { return nullptr; }
    static bool IsEventRunning() { return false; }
};
