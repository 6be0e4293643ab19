#include "game/palace/VPalaceEnergyData.h"

#include "engine/data/Codec.h"
#include "game/palace/VPalaceEnergyHelper.h"
#include "game/runtime/VTimeUtils.h"

bool VPalaceEnergyData::IncreaseEnergy(int delta) {
    _energyNum = std::max(0, LimitedSum(_energyNum, delta));
    NotifyDataChange();
    PalaceEnergyChange();
    return true;
}

int VPalaceEnergyData::FillDate() const {
    const int elapsed = StableTime::Now() - _openStableTime;
    return VTimeUtils::TimeToDateInt(GameDate::FromStamp(_openNormalTime).AddSeconds(elapsed));
}

bool VPalaceEnergyData::FillEnergy() {
    const int missing = VPalaceEnergyHelper::MaxEnergy() - _energyNum;
    _lastFillDate = FillDate();
    IncreaseEnergy(std::max(missing, 0));
    return missing > 0;
}

void VPalaceEnergyData::OnNewOpen() {
    _openStableTime = StableTime::Now();
    _openNormalTime = GameDate::Now().Stamp();
    FillEnergy();
}
