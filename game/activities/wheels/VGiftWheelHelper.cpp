#include "game/activities/wheels/VGiftWheelHelper.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/wheels/VGiftWheelData.h"
#include "game/activities/wheels/VMainGiftLuckyWheelDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/ui/VUIManager.h"

VGiftWheelData& VGiftWheelHelper::GiftWheelData() { return *VUserData::Current()->GiftWheelData; }
VGiftWheelState VGiftWheelHelper::State() {
    return GiftWheelData().IsOpen() ? VGiftWheelState::OPEN : VGiftWheelState::CLOSE;
}
int VGiftWheelHelper::CountDown() { return VActivityHelper::GetActivityEndCountdown(ActivityTag); }

bool VGiftWheelHelper::IsStageOpen() {
    return !GiftWheelData().IsOpen() && GiftWheelData().WheelData().LeftFreeTimes() > 0;
}

bool VGiftWheelHelper::CanBeTurned() { return GiftWheelData().IsOpen() || IsStageOpen(); }

Ref<VMainGiftLuckyWheelDialog> VGiftWheelHelper::ShowWheelDialog(VGiftWheelOpenScene openScene) {
    if (!CanBeTurned() || !GiftWheelData().WheelData().WheelCfg()) return nullptr;
    auto dialog = VUIManager::PushDialogIfNotExist<VMainGiftLuckyWheelDialog>("Main_Gift_Wheel_Dialog");
    if (dialog) dialog->Init([] { return Ptr<VWheelData>(&GiftWheelData().WheelData()); }, openScene);
    return dialog;
}
