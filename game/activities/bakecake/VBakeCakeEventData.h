// The cakes of an event. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VBakeCakeEventData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    int EventId = 0;
};
