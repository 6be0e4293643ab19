// The jigsaw of the palace. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VJigsawData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
};
