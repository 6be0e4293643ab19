// The lucky draw of the palace. NOT THERE YET: it only keeps what the save holds, and answers what others ask.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VLuckyDrawData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    bool AlreadyShowStartDialog = false;
    int HistorySpinTimesNow() const { return 0; }
    bool HasObtainedSpecialRewardInAll(int /*rewardId*/) const { return false; }
};
