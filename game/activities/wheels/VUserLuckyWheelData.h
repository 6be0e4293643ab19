// The lucky wheel. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VUserLuckyWheelData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
};
