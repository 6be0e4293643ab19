// The juice station. NOT THERE YET: it only keeps what the save holds, and answers what others ask.
#pragma once
#include "game/activities/ActivityTypes.h"
#include "game/playerdata/PlayerRecord.h"

class VJuiceActiveData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    Dict<std::string, int> JuiceResourceCount;  // by colour
    VPeriodState state = VPeriodState::CLOSE;
    int RecentEventId = 0;
};
