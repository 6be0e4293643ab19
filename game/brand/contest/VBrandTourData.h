// The clubs' contest. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VBrandTourData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
};
