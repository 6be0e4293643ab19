// A new player's first seven days. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VSevenDaysRewardData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    bool HasNewReward() const { return false; }
};
