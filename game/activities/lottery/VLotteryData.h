// The lottery. NOT THERE YET: it only keeps what the save holds, and answers what others ask.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VLotteryData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    int LastLotteryIndex = 0;
    DateTime LastLotteryDate;
    std::string CdKey;  // of a prize that is sent by post
    bool HasChanceNow() const { return false; }
};
