// The quiz of the palace. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VPalaceQuizData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
};
