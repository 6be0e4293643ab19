#include "game/activities/wheels/VLuckyWheelHelper.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/wheels/VMainEventLuckyWheelDialog.h"
#include "game/activities/wheels/VUserLuckyWheelData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/ui/VUIManager.h"

VUserLuckyWheelData& VLuckyWheelHelper::LuckyWheelData() { return *VUserData::Current()->userLuckyWheelData; }

int VLuckyWheelHelper::GetEndCountdown() { return VActivityHelper::GetActivityEndCountdown(ActivityTag); }

int VLuckyWheelHelper::GetNextFreeCountdown() {
    const VWheelData& wheel = LuckyWheelData().currentWheelData();
    auto row = wheel.WheelCfg();
    if (!row) return 0;
    const double since = GameDate::Now() - GameDate::FromStamp(wheel.lastUseFreeTime());
    return Clocks::LeftOf(row->FreeTimesCd, row->FreeTimesCd - RoundToInt(since));
}

int VLuckyWheelHelper::GetRemainWheelCount() {
    return LuckyWheelData().wheelIds().Count() - LuckyWheelData().wheelNo() - 1;
}

Ref<VMainEventLuckyWheelDialog> VLuckyWheelHelper::OpenLuckyWheelDialog() {
    if (!LuckyWheelData().currentWheelData().WheelCfg()) return nullptr;
    auto dialog = VUIManager::PushDialogIfNotExist<VMainEventLuckyWheelDialog>("Main_Event_Lucky_Wheel_Dialog");
    if (dialog) dialog->Init();
    return dialog;
}
