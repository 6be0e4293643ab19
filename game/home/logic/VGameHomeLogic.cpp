#include "game/home/logic/VGameHomeLogic.h"

#include "game/account/VChannelProcessHelper.h"
#include "game/ads/VAdIdfaHelp.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VValueKeyData.h"
#include "game/room/VFurniturePalaceKey.h"
#include "game/room/VRoomView.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/energy/VMainEnergyDetailsDialog.h"
#include "game/shell/maindialog/IMainDialog.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/settings/VMainSettingDialog.h"
#include "game/story/VIntroManager.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VCommonMessageImageDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VGameHomeLogic, 90);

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
    if (lastDay == today || Preferences.GetInt("VMainAndroidDeviceIDDialog_photo_saved") == 1) return nullptr;
    Ref<VGameDialogBase> dialog = VUIManager::PushDialog<VGameDialogBase>("Main_Android_Device_ID_Dialog");
    Preferences.SetInt(KEY_SHOW_ANDROID_DEVICE_ID_TIPS, today);
    return dialog;
}

void VGameHomeLogic::registerEvents() { OfferPopDialog(this, VPopEvent::device_id_tips, showDeviceId); }

// ---- what is shown ----

VOwnedHousesData& VGameHomeLogic::OwnHouses() { return *VUserData::Current()->ownedHouses; }

Ref<VOwnedHousesData> VGameHomeLogic::GetOwnedHousesData() const {
    if (_visit) return _visit->houses.get();
    return VUserData::Current() ? &OwnHouses() : nullptr;
}

Ref<VRoomData> VGameHomeLogic::GetRoomData() const {
    auto houses = GetOwnedHousesData();
    return houses ? houses->currentRoom() : nullptr;
}

Ref<VRoomView> VGameHomeLogic::GetRoomView() const { return _mainDialog ? _mainDialog->GetRoomView() : nullptr; }

Ref<VFurnitureGroupView> VGameHomeLogic::GetFurnitureGroupViewForId(int furGroupId) const {
    auto room = GetRoomView();
    return room ? room->GetFurnitureGroupView(furGroupId) : nullptr;
}

void VGameHomeLogic::On(GameEvents::VGH_IsDecorationMode& e) {
    e.callBack(!_visit && GetRoomView() && GetRoomView()->IsDecorationMode());
}

void VGameHomeLogic::On(GameEvents::CheckCoinEnoughUnlockAllMainFur& e) {
    const int64_t left = VUserData::Current()->GetCoins() - VGameTableTools::GetAllMainRoomLockFurConsumeCoinTotalNum();
    e.callBack(left >= 0, left);
}

// ---- for the buttons of the home screen ----

void VGameHomeLogic::On(GameEvents::ShowSettingDialog&) {
    VUIManager::PushDialog<VMainSettingDialog>("Main_Settings_Dialog")->Init();
}

void VGameHomeLogic::On(GameEvents::ShowEnergyDialog& e) {
    const EnergyData& energy = *VUserData::Current()->energyData;
    if (energy.hasUnlimitedEnergy()) {
        VUIManager::PushDialog<VGameDialogBase>("Main_Energy_Unlimited_Dialog");
    } else if (energy.hasFullEnergy()) {
        VCommonMessageImageDialog::Show()
            ->SetTitle("TID_CODE_ENERGY")
            ->SetDesc("TID_CODE_ENERGY_FULL")
            ->SetButtonText("TID_CODE_ENERGY_GO")
            ->SetImage("Icon/common/icon_energy")
            ->SetDoneAction([] { Send(GameEvents::ErasePrepare::Create(VUserData::Current()->GetLevel())); });
    } else {
        VUIManager::PushDialog<VMainEnergyDetailsDialog>("Main_Energy_Details_Dailog")->Init(e.callback);
    }
}

// The second room teaches the room's model: a dot leads there.
void VGameHomeLogic::On(GameEvents::RoomFirstDecoration& e) {
    auto firstHouse = First(VOwnedHousesData::sortedEntries());
    if (!firstHouse || e.data->id() != firstHouse->Room[1] || !_mainDialog) return;
    if (!VIntroManager::IsGroupFinished(VIntroGroup::IntroRoomModelAndBlueprint)) showDecorationModelRedPoint(true);
}

void VGameHomeLogic::showDecorationModelRedPoint(bool isShown) {
    VUserData::Current()->ValueKeyData->SetValue(VValueKeyData::KeyConst::KeyDecorationModel, isShown);
    _mainDialog->UpdateDecorationModelRedPoint();
}

// ---- for other features ----

void VGameHomeLogic::On(PalaceEvents::RefreshPalaceKeyInRoom&) {
    const VPalaceData& palace = *VUserData::Current()->PalaceData;
    if (palace.KeyData.RoomRemainKeyNum() < 1) return;
    for (int groupId : palace.KeyData.KeyBindFurnitures())
        if (auto view = GetFurnitureGroupViewForId(groupId)) view->PalaceKey()->GeneratePalaceKey(groupId);
}

void VGameHomeLogic::On(GameEvents::EraseStartGame&) {
    bool isAllowed = VAdIdfaHelp::GetTrackingAuthorizationStatus() == ATTrackingManagerAuthorizationStatus::Authorized;
    Send(BiEvents::VGB_Ads_Privacy::Create("", isAllowed));
}

void VGameHomeLogic::On(GameEvents::UserDataStableFromServer& e) {
    VChannelProcessHelper::OnUserDataStableFromServer(e.success);
}
