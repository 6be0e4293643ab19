// The clubs' treasure. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VBrandTreasureData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
};
