// Events of a player's first days. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VBeginnerEventData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
};
