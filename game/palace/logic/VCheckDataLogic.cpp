#include "game/palace/logic/VCheckDataLogic.h"

#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/playerdata/VUserData.h"

LOGIC(VCheckDataLogic, 220);

void VCheckDataLogic::registerEvents() {
    Repeat(1, [this] { UpdatePalaceNewPlayerTime(); });
}

void VCheckDataLogic::UpdatePalaceNewPlayerTime() {
    if (!VUserData::Current() || !VPalaceHelper::IsPalaceRunning()) return;
    VPalaceData& palace = VPalaceHelper::PalaceData();
    const bool hadFirstDays =
        palace.NewPlayerData.NewPlayerEndTime() > 0 && palace.NewPlayerData.NewPlayerEndStableTime() > 0;
    if (hadFirstDays && palace.NewPlayerData.GetNewPlayerEndCountDown() <= 0)
        palace.NewPlayerData.SetNewPlayerEndCoolingTime();
}
