// What is won level by level. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VBeatLevelData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    int passNum = 0;
};
