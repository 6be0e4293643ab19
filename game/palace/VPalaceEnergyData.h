// What palace levels cost. It does not recover by itself: each day of a season fills it up to the maximum.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"

class VPalaceEnergyData : public SaveRecord<VPalaceEnergyData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    NOT_SAVED(Signal<>, PalaceEnergyChange);

    int EnergyNum() const { return _energyNum; }  // may stand above the maximum
    bool DecreaseEnergy(int delta) { return _energyNum >= delta && IncreaseEnergy(-delta); }
    bool IncreaseEnergy(int delta);
    bool FillEnergy();                                  // false when it is full already
    void OnNewOpen();                                   // a season opens
    int LastFillDate() const { return _lastFillDate; }  // 20240305
    int FillDate() const;  // today, counted on from the opening: turned clocks gain nothing
    StableTime OpenStableTime() const { return _openStableTime; }
    int OpenNormalTime() const { return _openNormalTime; }

private:
    SAVED(int, _energyNum) = 0;
    SAVED(int, _lastFillDate) = 0;
    SAVED(StableTime, _openStableTime);
    SAVED(int, _openNormalTime) = 0;
};
