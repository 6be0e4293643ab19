#include "game/home/logic/VHomeDialogsLogic.h"

#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/energy/VMainEnergyDetailsDialog.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/settings/VMainAndroidDeviceIDDialog.h"
#include "game/shell/settings/VMainSettingDialog.h"
#include "game/ui/VCommonMessageImageDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VHomeDialogsLogic, 97);

// An id that the app made up is lost with the app, and the account with it: once a day until he has a picture of it.
static Ref<VGameDialogBase> showDeviceId() {
    constexpr const char* KEY_SHOW_ANDROID_DEVICE_ID_TIPS = "show_android_device_id_tips";
    constexpr int FROM_LEVEL = 100;
    auto player = VUserData::Current();
    if (!player || player->GetUserId().empty() || player->GetLevel() < FROM_LEVEL) return nullptr;
    if (!Preferences.Has("android_generate_uuid")) return nullptr;
    const int lastDay = Preferences.GetInt(KEY_SHOW_ANDROID_DEVICE_ID_TIPS, -1);
    const int today = VTimeUtils::TimeToDateInt(LocalDate::Now());
    Log::Info("device_id_tips recordDayInt: {0} curDayInt:{1}", lastDay, today);
    if (lastDay == today || Preferences.GetInt(VMainAndroidDeviceIDDialog::SaveKey) == 1) return nullptr;
    Ref<VGameDialogBase> dialog = VUIManager::PushDialog<VGameDialogBase>("Main_Android_Device_ID_Dialog");
    Preferences.SetInt(KEY_SHOW_ANDROID_DEVICE_ID_TIPS, today);
    return dialog;
}

void VHomeDialogsLogic::registerEvents() { OfferPopDialog(this, VPopEvent::device_id_tips, showDeviceId); }

void VHomeDialogsLogic::On(GameEvents::ShowSettingDialog&) {
    VUIManager::PushDialog<VMainSettingDialog>("Main_Settings_Dialog")->Init();
}

void VHomeDialogsLogic::On(GameEvents::ShowEnergyDialog& e) {
    const EnergyData& energy = *VUserData::Current()->energyData;
    if (energy.hasUnlimitedEnergy()) {
        VUIManager::PushDialog<VGameDialogBase>("Main_Energy_Unlimited_Dialog");
    } else if (energy.hasFullEnergy()) {
        VCommonMessageImageDialog::Show()
            ->SetTitle("TID_CODE_ENERGY")
            ->SetDesc("TID_CODE_ENERGY_FULL")
            ->SetButtonText("TID_CODE_ENERGY_GO")
            ->SetImage("Icon/common/icon_energy")
            ->SetDoneAction(&VGameStartButton::PrepareNextLevel);
    } else {
        VUIManager::PushDialog<VMainEnergyDetailsDialog>("Main_Energy_Details_Dailog")->Init(e.callback);
    }
}
