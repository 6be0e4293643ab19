// The run through the extra levels of one edition: how far it is, its own energy, and the chests that it has given.
#pragma once
#include "game/activities/VBaseEventData.h"
#include "game/runtime/Clocks.h"

class VExtraLevelData : public SaveRecord<VExtraLevelData, VBaseEventData> {
public:
    using SaveRecord::SaveRecord;
    void NewOpen(const EventDataArgs& args) override;

    // ---- the run ----
    int LevelIndex() const { return _levelIndex; }  // levels won, and so the place of the next one
    int playCount() const { return _playCount; }    // tries at the next level
    void EnterGame(int deltaEnergy);
    void Success(int deltaEnergy);
    void Fail();  // without energy it begins anew
    void ResetLevel();
    void ChangeLevelIndex(int delta);

    // ---- its energy ----
    int energy() const { return _energy; }
    void IncreaseEnergy(int delta);
    void DecreaseEnergy(int delta);
    // When it ran out, from where the wait for it counts; below 1: there is none.
    SAVED_AS("_cdStart", Tracked<StableTime>, CdStart) { _userData };
    NOT_SAVED(Signal<>, ExtraLevelEnergyChangedEvent);

    // ---- chests on the way ----
    bool IsProcRewardClaimed(int chestId) const { return _procRewards.Contains(chestId); }
    void ReceiveProcReward(int chestId);
    void ClearProcReward();

private:
    void SetEnergy(int energy);

    SAVED(int, _energy) = 0;
    SAVED(int, _levelIndex) = 0;
    SAVED(List<int>, _procRewards);
    SAVED(int, _playCount) = 0;
};
