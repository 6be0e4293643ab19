#include "game/shop/recharge/VTotalRechargeLogic.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/album/VAlbumData.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/events/Ask.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/VTotalRechargeHelper.h"
#include "game/shop/recharge/VMainTotalRechargeDialog.h"
#include "game/shop/recharge/VTotalRechargeData.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VTotalRechargeLogic, "VTotalRechargeLogic");

using Recharge = VTotalRechargeHelper;

static VActivityState stateOfActivity() {
    return Ask<GameEvents::RefreshActivityState, VActivityState>(std::string(Recharge::ActivityTag));
}

void VTotalRechargeLogic::registerEvents() {
    using Property = TotalRechargeEvent::EventState;
    DefineProperty<Property>([] { return Property::Create(Recharge::UserData().State()); });
    if (VActivityHelper::IsInitialized) RefreshTotalRechargeState();
}

// ---- periods ----

VActivityState VTotalRechargeLogic::RefreshTotalRechargeState() {
    const VActivityState state = stateOfActivity();
    CheckState(state);
    return state;
}

void VTotalRechargeLogic::On(GameEvents::ActivityStateUpdated& e) {
    if (e.activityTag != Recharge::ActivityTag) return;
    CheckState(e.state);
    NotifyProperty<TotalRechargeEvent::EventState>();
}

void VTotalRechargeLogic::On(TotalRechargeEvent::CheckTotalRechargeState& e) {
    e.Callback(stateOfActivity() == VActivityState::Running);
}

// Only the server's time opens a period; the device's can keep one open, or close it.
void VTotalRechargeLogic::CheckState(VActivityState state) {
    const VTotalRechargeData& record = Recharge::UserData();
    if (state != VActivityState::Running && state != VActivityState::LocalRunning) {
        if (record.IsOpen() && !Recharge::CurrentEventEntry()) CloseTotalRecharge();
        return;
    }
    const int period = VActivityHelper::GetLoopActivityUniqueId(Recharge::ActivityTag);
    const bool isNew = period != record.Id();
    if (state == VActivityState::Running && (isNew || !record.IsOpen()))
        OpenTotalRecharge(period, isNew);
    else if (isNew && record.IsOpen())
        CloseTotalRecharge();
}

void VTotalRechargeLogic::OpenTotalRecharge(int periodId, bool isNew) {
    auto event = Recharge::CurrentEventEntry();
    if (!event)
        return Log::Error(
            "<TotalRecharge> Cannot open new TotalRecharge event since no running activity entries found!");
    if (VUserData::Current()->GetLevel() < event->Level) return;
    Log::Info("<TotalRecharge> Open {0} total recharge event {1} at: {2}!", isNew ? "new" : "old", event->Id,
              VTimeUtils::GetNormalRefreshTime());
    Recharge::UserData().OpenEvent(periodId, isNew);
    NotifyProperty<TotalRechargeEvent::EventState>();
}

void VTotalRechargeLogic::CloseTotalRecharge() {
    Log::Info("<TotalRecharge> Close total recharge event at: {0}!", VTimeUtils::GetNormalRefreshTime());
    Recharge::UserData().CloseEvent();
    NotifyProperty<TotalRechargeEvent::EventState>();
}

// ---- purchases and rewards ----

void VTotalRechargeLogic::On(GameEvents::IAP_PurchaseSuccessFinal& e) {
    auto product = VTableManager::GetIapStoreByID(e.id);
    if (!product) return Log::Error("<TotalRecharge> Cannot calculate charging num since the iapEntry is null!");
    if (!Recharge::UserData().IsOpen())
        return Log::Info("<TotalRecharge> Cannot calculate charging num since the activity is closed!");
    Log::Info("<TotalRecharge> Add charge: {0}!", product->PurchaseDollar);
    Recharge::UserData().AddCharge(product->PurchaseDollar);
    Send<TotalRechargeEvent::NotifyAddCharge>();
}

void VTotalRechargeLogic::On(TotalRechargeEvent::ClaimReward& e) {
    const int gear = e.GearIndex;
    Log::Info("<TotalRecharge> Claim Reward at Gear: {0}!", gear);
    _paid.reset();
    if (!Recharge::GetClaimableReward().Contains(gear)) return;
    auto recharge = Recharge::CurrentRechargeEntry();
    const int chestId = recharge->ChestId[gear];
    Dict<int, int> totals;
    _paid.emplace();
    for (const VChestRewardItem& reward : VChestUtils::GenerateChestItems(chestId)) {
        _paid->push_back(FlyingReward::Grant(reward.ItemEntry->Id, reward.Count, "pop_up"));
        totals[reward.ItemEntry->Id] += reward.Count;
    }
    Recharge::UserData().ClaimGear(gear);

    auto user = VUserData::Current();
    Send(BiEvents::VGB_SendChestOpenBi::Create(Recharge::ActivityTag, chestId, {}, user->GetGems(), totals));
    if (auto photo = Recharge::HasRemainReward() ? nullptr : Recharge::GetFinalPhotoEntry())
        user->albumData->AddPhoto(photo->Id);
    Send(BiEvents::VGB_SendCumulativeIap::Create(std::to_string(recharge->Id), gear));
    Send<TotalRechargeEvent::NotifyClaimReward>();
}

// ---- its dialog ----

Ref<VGameDialogBase> VTotalRechargeLogic::OpenDialog(Callback<> closed) {
    auto dialog = VUIManager::PushDialogIfNotExist<VMainTotalRechargeDialog>("Main_Total_Recharge_Dialog");
    if (dialog) dialog->Init(std::move(closed));
    return dialog;
}

void VTotalRechargeLogic::On(TotalRechargeEvent::OpenTotalRechargeDialog& e) { OpenDialog(e.CloseCallback); }

// Once on a device, whatever the period.
void VTotalRechargeLogic::On(PopDialogEvents::TryPopDialog& e) {
    if (e.eventType != VPopEvent::total_recharge) return;
    if (Preferences.GetInt(KeyPopMainDialog) >= 1) return e.trigger(nullptr);
    RefreshTotalRechargeState();
    const bool isDue = Recharge::UserData().IsOpen() && Recharge::HasRemainReward() &&
                       VUserData::Current()->GetLevel() >= Recharge::CurrentEventEntry()->ShowLevel;
    if (isDue) Preferences.SetInt(KeyPopMainDialog, 1);
    e.trigger(isDue ? OpenDialog({}) : nullptr);
}

void VTotalRechargeLogic::On(GameEvents::StoryEnd& e) {
    auto story = VTableManager::GetStoryByID(e.storyId);
    if (!story || story->Trigger != static_cast<int>(VStoryTriggerType::TotalRecharge)) return;
    Delay(0.1, [] {
        if (Recharge::CurrentRechargeEntry() && !Recharge::HasRemainReward())
            Send(TotalRechargeEvent::OpenTotalRechargeDialog::Create(Callback<>()));
    });
}
