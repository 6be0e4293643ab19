// The days after the player's first visit to a season of the palace, when it has offers for newcomers.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"

class VPalaceTimeData;

class VPalaceNewPlayerData : public SaveRecord<VPalaceNewPlayerData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;

    bool CheckInitNewPlayer() const;  // he has visited this season
    void TryCorrectInitNewPlayer();   // when the season's start was corrected since his visit
    bool InitNewPlayerTime();         // once a season
    void OnNewOpen();                 // a season opens
    int NewPlayerEndTime() const { return _newPlayerEndTime; }
    StableTime NewPlayerEndStableTime() const { return _newPlayerEndStableTime; }
    StableTime NewPlayerEndCoolingTime() const { return _newPlayerEndCoolingTime; }
    int NewPlayerInitUniqueId() const { return _newPlayerInitUniqueId; }
    int GetNewPlayerEndCountDown() const { return CalcCountDown(_newPlayerEndTime, _newPlayerEndStableTime); }
    void SetNewPlayerEndCoolingTime();
    int GetNewPlayerEndCoolingCountDown() const;
    static int CalcCountDown(int stamp, StableTime stableStamp);  // on the clock that is known now

private:
    const VPalaceTimeData& Season() const;
    bool HasPeriod() const { return _newPlayerEndTime != 0 && _newPlayerEndStableTime != 0; }

    SAVED(int, _newPlayerEndTime) = 0;           // the end on the game's clock
    SAVED(StableTime, _newPlayerEndStableTime);  // the end on the stable clock
    SAVED(StableTime, _newPlayerEndCoolingTime);
    SAVED(int, _newPlayerInitUniqueId) = 0;
};
