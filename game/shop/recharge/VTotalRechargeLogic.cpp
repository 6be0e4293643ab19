#include "game/shop/recharge/VTotalRechargeLogic.h"

#include "game/activities/album/VAlbumData.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/playerdata/CloudNotes.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shop/VTotalRechargeHelper.h"
#include "game/shop/purchase/VOrderNotes.h"
#include "game/shop/recharge/VMainTotalRechargeDialog.h"
#include "game/shop/recharge/VTotalRechargeData.h"
#include "game/story/VStoryTriggerType.h"
#include "game/ui/VUIManager.h"

LOGIC(VTotalRechargeLogic, 470);

using Recharge = VTotalRechargeHelper;

void VTotalRechargeLogic::registerEvents() {
    OfferPopDialog(this, VPopEvent::total_recharge, &Announce);
    using Property = TotalRechargeEvent::EventState;
    DefineProperty<Property>([] { return Property::Create(Recharge::UserData().State()); });
    FollowEvent(this, Recharge::ActivityTag, [this](const EventNow& now) { Follow(now); });
    OfferNotice(this, Notice::Recharge, &GiveOwedChests);
}

// ---- periods ----

void VTotalRechargeLogic::Follow(const EventNow& now) {
    VTotalRechargeData& record = Recharge::UserData();
    const PeriodStep step = now.StepFrom(record.IsOpen(), record.Id());
    // A new week does not wait for the server's calendar, without which no end is certain.
    if (step == PeriodStep::OpenNew || now.HasEnded(record.Id())) SettlePeriod();
    if (step == PeriodStep::None) return;
    Log::Info("<TotalRecharge> {0} at: {1}!", step == PeriodStep::Close ? "Close" : "Open", GameDate::Now());
    if (step == PeriodStep::Close)
        record.CloseEvent();
    else
        record.OpenEvent(now.uniqueId, GameUtils::TryToConvertStringToInt(now.parameter), step == PeriodStep::OpenNew);
    NotifyProperty<TotalRechargeEvent::EventState>();
}

// What he has paid for is his, also when he did not come for it in time. Who has paid nothing is owed nothing: the gear
// without a price is a gift for looking in.
void VTotalRechargeLogic::SettlePeriod() {
    VTotalRechargeData& record = Recharge::UserData();
    auto recharge = record.ChargeNum() > 0 ? record.Recharge() : nullptr;
    if (!recharge) return;
    for (const int gear : Recharge::ReachedGears(recharge)) {
        record.ClaimGear(gear);
        record.OweChest(recharge->GetChestIdByIndex(gear));
    }
}

bool VTotalRechargeLogic::GiveOwedChests() {
    if (!Recharge::UserData().OwesChests()) return false;
    const ChestRewards::Items items = ChestRewards::Draw(Recharge::UserData().TakeOwedChests());
    if (items.empty()) return false;  // an update has dropped these chests
    NotAsPlay([&items] {
        VChestRewardDialog::Push()->Init(items, {.slot = Recharge::ActivityTag, .title = "TID_TOTAL_RECHARGE_LEFT"});
    });
    return true;
}

void VTotalRechargeLogic::On(TotalRechargeEvent::CheckTotalRechargeState& e) {
    const EventNow now = EventNow::Of(Recharge::ActivityTag);
    e.Callback(now.runs && now.isOnline);
}

// ---- purchases and rewards ----

void VTotalRechargeLogic::On(GameEvents::IAP_PurchaseSuccessFinal& e) {
    auto product = VOrderNotes::OfPresentPlayer().Bought(e.id);
    if (!product) return Log::Error("<TotalRecharge> Cannot calculate charging num since the iapEntry is null!");
    VTotalRechargeData& record = Recharge::UserData();
    const auto order = VOrderNotes::OfPresentPlayer().BeingGranted(product);
    const auto period = order ? order->recharge : std::nullopt;  // the store may answer after its end
    if (period == record.IdBefore()) return record.AddToPeriodBefore(product->PurchaseDollar);
    if (!record.IsOpen() && period != record.Id())
        return Log::Info("<TotalRecharge> Cannot calculate charging num since the activity is closed!");
    Log::Info("<TotalRecharge> Add charge: {0}!", product->PurchaseDollar);
    record.AddCharge(product->PurchaseDollar);
    if (!record.IsOpen()) SettlePeriod();
    Send<TotalRechargeEvent::NotifyAddCharge>();
}

void VTotalRechargeLogic::On(TotalRechargeEvent::ClaimReward& e) {
    const int gear = e.GearIndex;
    Log::Info("<TotalRecharge> Claim Reward at Gear: {0}!", gear);
    _paid.reset();
    if (!Recharge::GetClaimableReward().Contains(gear)) return;
    auto recharge = Recharge::CurrentRechargeEntry();
    const int chestId = recharge->GetChestIdByIndex(gear);
    const ChestRewards::Items items = ChestRewards::Draw({chestId});
    _paid.emplace();
    for (const VChestRewardItem& item : items)
        _paid->push_back(FlyingReward::Grant(item.ItemEntry->Id, item.Count, "pop_up"));
    Recharge::UserData().ClaimGear(gear);

    ChestRewards::Report(Recharge::ActivityTag, chestId, items);
    if (auto photo = Recharge::HasRemainReward() ? nullptr : Recharge::GetFinalPhotoEntry())
        VUserData::Current()->albumData->AddPhoto(photo->Id);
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

// Once for each player, whatever the period.
Ref<VGameDialogBase> VTotalRechargeLogic::Announce() {
    if (Preferences.GetInt(KeyPopMainDialog) >= 1) return nullptr;
    const bool isDue = Recharge::UserData().IsOpen() && Recharge::HasRemainReward() &&
                       VUserData::Current()->GetLevel() >= Recharge::CurrentEventEntry()->ShowLevel;
    if (!isDue) return nullptr;
    Preferences.SetInt(KeyPopMainDialog, 1);
    return OpenDialog({});
}

void VTotalRechargeLogic::On(GameEvents::StoryEnd& e) {
    auto story = VTableManager::GetStoryByID(e.storyId);
    if (!story || story->Trigger != static_cast<int>(VStoryTriggerType::TotalRecharge)) return;
    Delay(0.1, [] {
        if (Recharge::CurrentRechargeEntry() && !Recharge::HasRemainReward())
            Send(TotalRechargeEvent::OpenTotalRechargeDialog::Create(Callback<>()));
    });
}
