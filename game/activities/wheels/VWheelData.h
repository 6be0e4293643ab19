// One of the wheels that the player turns. NOT THERE YET: it only keeps what the save holds.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VWheelData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    VWheelData(Ref<VUserData> userData, int /*wheelId*/) : KeptRecord(userData) {}
    void SetMainReward(int /*itemId*/, int /*count*/) {}
};
