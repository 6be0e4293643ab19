#include "game/playerdata/VEnergyTimeFormatUtils.h"

#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"

void VEnergyTimeFormatUtils::UpdateUnlimitedRemainTime(const Ref<Text>& label) {
    if (!label) return;
    int64_t left = std::max<int64_t>(0, VUserData::Current()->energyData->unlimitedEnergyRemainingTime());
    int64_t hours = left / 3600, minutes = left / 60 % 60;
    label->text = hours >= 100 ? Format("{0:000} : {1:00}", hours, minutes)
                               : Format("{0:00} : {1:00} : {2:00}", hours, minutes, left % 60);
}

void VEnergyTimeFormatUtils::UpdateHeartCdTime(const Ref<Text>& label) {
    if (!label) return;
    int64_t left = VUserData::Current()->energyData->cdStart() + VGameRuntime::GameConfig()->PerEnergyRecoverCd -
                   StableTime::Now();
    label->text = Format("{0:00} : {1:00}", left / 60, left % 60);
}
