// The palace's first win of the day. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VFirstWinData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
};
