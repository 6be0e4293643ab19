// What playing a level costs. It comes back by itself up to a limit, and gifts go beyond it. Times are seconds of the
// stable clock.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"

class EnergyData : public SaveRecord<EnergyData, PlainOfPlayer> {
public:
    explicit EnergyData(Ref<VUserData> userData = nullptr);
    void FromJson(const Json& from);

    int curValue() const { return _curValue + _tempDecrease; }
    int MaxEnergy() const;
    int BattlePassMaxEnergy() const;
    bool hasFullEnergy() const { return curValue() >= MaxEnergy(); }
    bool hasEmptyEnergy() const { return curValue() < 1; }
    StableTime cdStart() const { return _cdStart; }
    std::optional<LocalDate> energyFullDateTime() const;  // none when it is full
    bool hasFullEnergyInFuture(int timeDeltaInSeconds) const;
    bool hasNonEmptyEnergyInFuture(int timeDeltaInSeconds) const;

    void StuffUp();
    void StuffUpEnergy();
    void DecreaseEnergy(int delta);               // nothing when there is less
    void IncreaseEnergy(int delta, bool fromCd);  // fromCd: it came back by itself, up to the limit
    void TempDecreaseEnergy(int delta);           // for a level; it shows only when that is over
    void ClearTempEnergy();
    // A membership ended: who has more than his new limit loses the whole difference of the two limits.
    void DecreaseEnergyLimit();
    // A battle pass ended: takes what only its limit allowed, and tells how much. What friends sent stays.
    int BattlePassEnergyLimit(int raisedLimit);
    void FixEnergyCd();  // after a load: a countdown cannot begin in the future

    // ---- free play for a time ----
    StableTime UnlimitedTimeStamp() const { return _unlimitedTimeStamp; }
    int64_t unlimitedEnergyRemainingTime() const;  // negative once it is over
    bool hasUnlimitedEnergy() const { return unlimitedEnergyRemainingTime() > 0; }
    void IncreaseUnlimitedTimeStamp(int seconds);
    void DecreaseUnlimitedTimeStamp(int seconds);  // for testers

private:
    void notifyDataChange();
    int maxWithoutPass() const;
    StableTime fullAt() const;

    SAVED_AS("curValue", int, _curValue) = 0;
    // Since when the next one comes; -1: all that is missing comes at once.
    SAVED_AS("cdStart", StableTime, _cdStart) { -1 };
    SAVED_AS("unlimitedTimeStamp", StableTime, _unlimitedTimeStamp);
    NOT_SAVED(int, _tempDecrease) = 0;
};
