#include "game/palace/VPalaceNewPlayerData.h"

#include "engine/data/Codec.h"
#include "game/palace/PalaceSchedule.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

const VPalaceTimeData& VPalaceNewPlayerData::Season() const { return _userData->PalaceData->CurPalaceTime(); }

bool VPalaceNewPlayerData::CheckInitNewPlayer() const {
    return (_newPlayerInitUniqueId > 0 && _newPlayerInitUniqueId == Season().UniqueId()) || HasPeriod();
}

void VPalaceNewPlayerData::TryCorrectInitNewPlayer() {
    const bool isOpen = Season().IsLoginInitStable() && Season().CloseUniqueId() < Season().UniqueId();
    if (!isOpen || !HasPeriod() || _newPlayerInitUniqueId == Season().UniqueId()) return;
    _newPlayerInitUniqueId = Season().UniqueId();
    NotifyDataChange();
}

bool VPalaceNewPlayerData::InitNewPlayerTime() {
    TryCorrectInitNewPlayer();
    if (Season().State() != VPalaceTimeState::Running || _newPlayerInitUniqueId == Season().UniqueId()) return false;
    if (auto palace = VTableManager::GetPalaceByID(Season().PalaceId())) {
        constexpr int closingHour = 16;  // the last day ends in the afternoon, not at midnight
        const GameDate now = GameDate::Now();
        const GameDate last = now.AddSeconds(palace->PalaceNewplayerEventTimes * VTimeUtils::One_Hour_Second);
        const GameDate end = last.Date().AddSeconds(closingHour * VTimeUtils::One_Hour_Second);
        const int checkNewSpan = static_cast<int>(end - now), endSpan = PalaceSchedule::CurrentPalaceEndCountdown();
        Log::Info("[PalaceLogic.NewOpenPalace] endSpan:{0} checkNewSpan:{1}", endSpan, checkNewSpan);
        const bool seasonIsLongEnough =
            endSpan / VTimeUtils::One_Day_Second >= checkNewSpan / VTimeUtils::One_Day_Second;
        _newPlayerEndTime = seasonIsLongEnough ? end.Stamp() : 0;
        _newPlayerEndStableTime = seasonIsLongEnough ? StableTime::Now() + checkNewSpan : StableTime();
        _newPlayerEndCoolingTime = 0;
    }
    _newPlayerInitUniqueId = Season().UniqueId();
    NotifyDataChange();
    return true;
}

void VPalaceNewPlayerData::SetNewPlayerEndCoolingTime() {
    if (_newPlayerEndCoolingTime > 0) return;
    const int hours = VGameRuntime::GameConfig()->PalaceNewplayerEventEndCd;
    _newPlayerEndCoolingTime = StableTime::Now() + hours * VTimeUtils::One_Hour_Second;
    NotifyDataChange();
}

int VPalaceNewPlayerData::GetNewPlayerEndCoolingCountDown() const {
    return std::max(_newPlayerEndCoolingTime - StableTime::Now(), 0);
}

int VPalaceNewPlayerData::CalcCountDown(int stamp, StableTime stableStamp) {
    const int left = VGameRuntime::HasLoggedIn() ? stamp - GameDate::Now().Stamp() : stableStamp - StableTime::Now();
    return std::max(left, 0);
}

void VPalaceNewPlayerData::OnNewOpen() {
    _newPlayerEndTime = _newPlayerInitUniqueId = 0;
    _newPlayerEndStableTime = _newPlayerEndCoolingTime = 0;
    NotifyDataChange();
}
