#include "game/shell/energy/VMainEnergyUnlimitedDialog.h"

#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VGameStartButton.h"

TYPE_NAME(VMainEnergyUnlimitedDialog, "Main_Energy_Unlimited_Dialog");

void VMainEnergyUnlimitedDialog::Frame() {
    const int64_t remainTime = std::max<int64_t>(VUserData::Current()->energyData->unlimitedEnergyRemainingTime(), 0);
    unlimitedEnergyRemainingTime->text = GameUtils::DurationToHMSOrDayUnified(static_cast<int>(remainTime));
}

void VMainEnergyUnlimitedDialog::OnGo() { VGameStartButton::CloseAndPrepareNextLevel(this); }
