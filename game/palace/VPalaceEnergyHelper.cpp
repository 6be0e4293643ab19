#include "game/palace/VPalaceEnergyHelper.h"

#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/dialogs/VMainPalaceGetEnergyDialog.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"

int VPalaceEnergyHelper::MaxEnergy() { return VGameRuntime::GameConfig()->PalaceEnergyMax; }
VPalaceEnergyData& VPalaceEnergyHelper::EnergyData() { return SavedPalace::PalaceData().EnergyData; }

void VPalaceEnergyHelper::ShowGetEnergyDialog() {
    using Dialog = VMainPalaceGetEnergyDialog;
    VPalaceDialogHelper::PushPalaceDialog<Dialog>(Dialog::TemplateName)->Init();
}

std::string VPalaceEnergyHelper::DebugLogEnergyTime() {
    const VPalaceEnergyData& energy = EnergyData();
    const StableTime now = StableTime::Now();
    const int elapsed = now - energy.OpenStableTime();
    const GameDate open = GameDate::FromStamp(energy.OpenNormalTime());
    return "------ 宫殿体力 ------\n" +
           Format("赛季开启（稳定时间）: {0}\n赛季开启（正常时间）: {1} {2}\n", energy.OpenStableTime(),
                  energy.OpenNormalTime(), open.Text()) +
           Format("当前稳定时间: {0}\n当前正常时间: {1}\n开启后经过的秒数: {2}\n推算的正常时间: {3}\n", now,
                  GameDate::Now().Text(), elapsed, open.AddSeconds(elapsed).Text()) +
           Format("当前刷新日: {0}\n上次刷新日: {1}\n", CurrentFillDate(), energy.LastFillDate()) +
           "----------------------";
}
