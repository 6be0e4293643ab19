// What was shared. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VShareData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
};
