/*
 * Sets the target's visibility anew with each energy event, by comparing the two flags. With
 * activeWhenUnlimited false, unlimited energy hides it and limited energy shows it.
 */
#include "game/ui/counters/VUnlimitedEnergyComp.h"

#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"

TYPE_NAME(VUnlimitedEnergyComp, "VUnlimitedEnergyComp");

void VUnlimitedEnergyComp::Start() {
    Listen<UserDataProps::Energy>([this](auto&) {
        if (target) target->SetActive(activeWhenUnlimited == VUserData::Current()->energyData->hasUnlimitedEnergy());
    });
}
