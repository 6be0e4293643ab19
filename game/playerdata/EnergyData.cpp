#include "game/playerdata/EnergyData.h"

#include "engine/data/Json.h"
#include "game/activities/pass/VBattlePassData.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/playerdata/VM3LevelStatisticsData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"

static auto config() { return VGameRuntime::GameConfig(); }
static StableTime now() { return StableTime::Now(); }

EnergyData::EnergyData(Ref<VUserData> userData) : SaveRecord(userData) { StuffUp(); }

void EnergyData::FromJson(const Json& from) {
    if (!from.is_object()) return;
    _curValue = 0;  // where the save has none
    SaveRecord::FromJson(from);
}

void EnergyData::notifyDataChange() {
    NotifyDataChange();
    _userData->NotifyEnergyDataChanged();
}

// ---- the limit ----

int EnergyData::maxWithoutPass() const {
    return _userData->isMemberShip() ? config()->MaxEnergyMembership : config()->MaxEnergy;
}

int EnergyData::BattlePassMaxEnergy() const {
    auto pass = VBattlePassHelper::GetBattlePassEntry();
    return maxWithoutPass() + (pass ? pass->EnergyAddNum : 0);
}

int EnergyData::MaxEnergy() const {
    bool withPass = _userData->battlePassData->isBoughtCredit && VBattlePassHelper::IsActivityOpen();
    return withPass ? BattlePassMaxEnergy() : maxWithoutPass();
}

void EnergyData::DecreaseEnergyLimit() {
    if (curValue() > MaxEnergy()) DecreaseEnergy(config()->MaxEnergyMembership - config()->MaxEnergy);
}

int EnergyData::BattlePassEnergyLimit(int raisedLimit) {
    const int mostTaken = std::max(0, raisedLimit - MaxEnergy());
    const int taken = std::clamp(curValue() - MaxEnergy(), 0, mostTaken);
    if (taken > 0) DecreaseEnergy(taken);
    return taken;
}

// ---- more and less ----

void EnergyData::StuffUp() {
    _curValue = config()->MaxEnergy;
    _cdStart = StableTime(-1);
}

void EnergyData::StuffUpEnergy() {
    if (hasFullEnergy()) return;
    StuffUp();
    notifyDataChange();
}

void EnergyData::DecreaseEnergy(int delta) {
    if (_curValue < delta) return;
    if (_curValue == MaxEnergy()) _cdStart = now();  // above the limit nothing is missing yet
    _curValue -= delta;
    if (auto statistics = VMatch3::VM3LevelStatisticsData::Current(); statistics && _curValue <= 0)
        statistics->EnergyRunOut();
    notifyDataChange();
}

void EnergyData::TempDecreaseEnergy(int delta) {
    _tempDecrease = delta;
    DecreaseEnergy(delta);
}

void EnergyData::ClearTempEnergy() {
    _tempDecrease = 0;
    notifyDataChange();
}

void EnergyData::IncreaseEnergy(int delta, bool fromCd) {
    if (fromCd) {
        int missing = std::max(0, MaxEnergy() - curValue());
        delta = std::min(delta, missing);
        _cdStart += int64_t{config()->PerEnergyRecoverCd} * delta;  // a part of the next one may have passed already
    }
    _curValue = LimitedSum(curValue(), delta) - _tempDecrease;
    notifyDataChange();
}

// ---- when ----

void EnergyData::FixEnergyCd() { _cdStart = std::min(_cdStart, now()); }
StableTime EnergyData::fullAt() const {
    return _cdStart + int64_t{config()->PerEnergyRecoverCd} * (MaxEnergy() - curValue());
}

std::optional<LocalDate> EnergyData::energyFullDateTime() const {
    if (hasFullEnergy()) return std::nullopt;
    return LocalDate::Of(fullAt());
}

bool EnergyData::hasFullEnergyInFuture(int timeDeltaInSeconds) const {
    return hasFullEnergy() || (timeDeltaInSeconds >= 0 && now() + timeDeltaInSeconds >= fullAt());
}

bool EnergyData::hasNonEmptyEnergyInFuture(int timeDeltaInSeconds) const {
    const StableTime next = _cdStart + config()->PerEnergyRecoverCd;
    return curValue() > 0 || (timeDeltaInSeconds >= 0 && now() + timeDeltaInSeconds >= next);
}

// ---- free play for a time ----

int64_t EnergyData::unlimitedEnergyRemainingTime() const { return _unlimitedTimeStamp - now(); }
void EnergyData::IncreaseUnlimitedTimeStamp(int seconds) {
    if (seconds <= 0) return;
    _unlimitedTimeStamp = std::max(_unlimitedTimeStamp, now()) + seconds;
    notifyDataChange();
}

void EnergyData::DecreaseUnlimitedTimeStamp(int seconds) {
    _unlimitedTimeStamp -= seconds;
    notifyDataChange();
}
