// The gift wheel. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VGiftWheelData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
};
