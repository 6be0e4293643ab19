// The eight days after the first seven. NOT THERE YET: it only keeps what the save holds, and answers what others ask.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VLoginCycleRewardData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    bool isRewardWaiting = false;
    bool HasNewReward() const { return isRewardWaiting; }
};
