// The weekend reward. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VWeekendRewardData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
};
