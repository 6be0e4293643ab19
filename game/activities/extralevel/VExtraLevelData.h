// The extra levels. NOT THERE YET: it only keeps what the save holds, and answers what others ask.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VExtraLevelData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    int energy = 0;
    Signal<> ExtraLevelEnergyChangedEvent;
    int playCount() const { return 0; }
    void IncreaseEnergy(int count) {
        energy = LimitedSum(energy, count);
        ExtraLevelEnergyChangedEvent();
    }
    int EventId = 0;
    void EnterGame(int cost) { IncreaseEnergy(-cost); }
    void Success(int refund) { IncreaseEnergy(refund); }
    void Fail() {}
};
