// Levels of the palace won in a row. NOT THERE YET: it only keeps what the save holds, and answers what others ask.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VConstantWinPalaceData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    int ConstantWinCount = 0;
    int GetMaxConstantWinCount() const { return -1; }
    Row<VTableConstantWin::Entry> GetConstantWinEntry() const { return nullptr; }
    void SaveLastFailed() {}
};
