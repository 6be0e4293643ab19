#include "game/shop/membership/VMemberShipLogic.h"

#include "game/level/VEraseManager.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMenuButtonManager.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/membership/MembershipRewards.h"
#include "game/shop/membership/VMainMembershipDetailPayDialog.h"
#include "game/shop/membership/VMainMembershipDialog.h"
#include "game/shop/membership/VMainMembershipIntroDialogs.h"
#include "game/shop/membership/VMainMembershipPaySuccessDialog.h"
#include "game/shop/membership/VUserMemberShipData.h"
#include "game/shop/purchase/PurchaseMessage.h"
#include "game/shop/purchase/VUserSubscriptionData.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

LOGIC(VMemberShipLogic, 550);

static VUserMemberShipData& membershipOfPlayer() { return *VUserData::Current()->memberShipData; }

void VMemberShipLogic::registerEvents() {
    using namespace MemberShipProps;
    DefineProperty<State>([] { return State::Create(membershipOfPlayer().isMember()); });
    DefineProperty<HaveMemberDialyReward>(
        [] { return HaveMemberDialyReward::Create(membershipOfPlayer().HaveDailyReward()); });
    DefineProperty<HaveMemberDailyGem>([] { return HaveMemberDailyGem::Create(membershipOfPlayer().HaveDailyGem()); });
    _haveDailyReward = membershipOfPlayer().HaveDailyReward();
    _haveDailyGem = membershipOfPlayer().HaveDailyGem();
    Repeat(1, [this] { UpdatePerSec(); });
}

// ---- who is a member ----

static List<int> membershipsOf(const List<std::string>& storeProducts) {
    List<int> ids;
    for (const std::string& storeProduct : storeProducts) {
        auto product = IapTableEntryExtension::GetIapEntryByIdentifier(storeProduct);
        if (!product || product->Type != VGameTableTools::IAP_TYPE_MEMBER_CARD) continue;
        auto membership = VGameTableTools::GetMemberShioEntryByIapId(product->Id);
        if (membership && membership->Id > 0 && !ids.Contains(membership->Id)) ids.push_back(membership->Id);
    }
    return ids;
}

void VMemberShipLogic::On(GameEvents::IAP_InDurationSubscriptions& e) {
    if (!membershipOfPlayer().RefreshMemberShip(membershipsOf(e.products))) return;
    if (!membershipOfPlayer().isMember()) Send<MemberShipProps::NotifyLoseMembership>();
    NotifyProperty<MemberShipProps::State>();
}

void VMemberShipLogic::On(MemberShipProps::NotifyLoseMembership&) {
    VUserData::Current()->energyData->DecreaseEnergyLimit();
}

static void welcomeMember() {
    const bool isPlaying = VMatch3::VEraseManager::IsInM3() || VUIManager::FindDialogByName("Game_Start_Dialog");
    if (isPlaying)
        VUIManager::PushDialogIfNotExist<VMainMembershipDialog>("Main_Membership_Dialog");
    else
        VUIManager::PushDialogIfNotExist<VMainMembershipPaySuccessDialog>("Main_Membership_Pay_Success_Dialog");
}

void VMemberShipLogic::On(GameEvents::IAP_PurchaseSubscriptionSuccess& e) {
    auto product = VTableManager::GetIapStoreByID(e.id);
    if (!product || product->Type != VGameTableTools::IAP_TYPE_MEMBER_CARD) return;
    const bool isBought = e.source == VIAPSource::Purchase;
    VUIManager::PopDialog("Main_Membership_Detail_Pay_Dialog");
    if (isBought || !membershipOfPlayer().isFirstRewardCollected())
        welcomeMember();
    else if (e.source == VIAPSource::Restore)
        ShowPurchaseMessage("TID_UI_RESTORE", "TID_UI_RESTORE_SUCCESS");
    if (!isBought) return;
    if (e.firstPurchase) Send<GameEvents::FirstTimeBecomeMember>();
    Send(BiEvents::VGB_MemberCardStep::Create("success", _currentScenario));
}

// ---- gifts ----

void VMemberShipLogic::On(GameEvents::LoginFinished&) {
    membershipOfPlayer().CheckDiscountBooster();
    PublishDailyGifts();
}

void VMemberShipLogic::UpdatePerSec() {
    const bool haveReward = membershipOfPlayer().HaveDailyReward(), haveGem = membershipOfPlayer().HaveDailyGem();
    if (std::exchange(_haveDailyReward, haveReward) != haveReward) PublishDailyReward();
    if (std::exchange(_haveDailyGem, haveGem) != haveGem) PublishDailyGem();
}

void VMemberShipLogic::PublishDailyGifts() {
    PublishDailyReward();
    PublishDailyGem();
}

void VMemberShipLogic::PublishDailyGem() {
    NotifyProperty<MemberShipProps::HaveMemberDailyGem>();
    VMenuButtonManager::Instance().SetNotify(VMenuButtonId::VIP,
                                             VGameRuntime::HasLoggedIn() && membershipOfPlayer().HaveDailyGem());
}

static bool canGetGiftsOrTell() {
    if (!VGameRuntime::HasLoggedIn()) GameUtils::Prompt("TID_UI_MEMBERSHIP_NO_CONNECT");
    return VGameRuntime::HasLoggedIn();
}

// Neither gift of the day is checked here: whoever asks for one offers it only when it is due.
void VMemberShipLogic::On(GameEvents::GetMemberShipDailyGem& e) {
    if (!canGetGiftsOrTell()) return;
    membershipOfPlayer().ClaimDailyGem();
    auto terms = Terms();
    if (!terms || terms->MemLoginRewardGem <= 0)
        return Log::Error("membership entry is null or it's MemLoginRewardGem less than 0!");
    const int gem = VGameTableTools::GetItemIdOfType(VItemType::GEM);
    Send(GameEvents::UserAddItemWithAnim::Create(gem, terms->MemLoginRewardGem, "membership_daily_gem", e.position));
    PublishDailyGem();
}

void VMemberShipLogic::On(GameEvents::GetMemberShipDailyReward& e) {
    const auto callback = e.callback;
    if (!canGetGiftsOrTell()) return callback(false);
    membershipOfPlayer().GetDailyReward();
    if (auto terms = Terms())
        for (const VRewardData& reward : MembershipRewards::Daily(terms))
            Send(GameEvents::UserAddItem::Create(reward.Item->Id, reward.Count, "membership_daily_reward"));
    callback(true);
    PublishDailyReward();
}

void VMemberShipLogic::On(GameEvents::MemberCollectFirstReward& e) {
    if (membershipOfPlayer().isFirstRewardCollected()) return;
    membershipOfPlayer().CollectFirstReward();
    auto terms = Terms();
    if (!terms) return;
    const auto rewards = MembershipRewards::Once(terms);
    const List<Vector3> positions = e.positions;
    for (int i = 0; i < rewards.Count(); ++i) {
        const Vector3 from = i < positions.Count() ? positions[i] : Vector3();
        Send(GameEvents::UserAddItemWithAnim::Create(rewards[i].Item->Id, rewards[i].Count, "member_instant_coin",
                                                     from));
    }
}

// ---- dialogs ----

void VMemberShipLogic::On(GameEvents::OpenMemberShipDialog&) {
    VUIManager::PushDialogIfNotExist<VMainMembershipDialog>("Main_Membership_Dialog");
    if (membershipOfPlayer().isMember() && !membershipOfPlayer().isFirstRewardCollected())
        VUIManager::PushDialogIfNotExist<VMainMembershipPaySuccessDialog>("Main_Membership_Pay_Success_Dialog");
}

void VMemberShipLogic::On(GameEvents::OpenMemberShipBuyDialog& e) {
    const MembershipIntroScenario scenario = e.scenario;
    const Callback<> appeared = e.appearCallback;
    auto dialog = VUIManager::PushDialogIfNotExist<VMainMembershipDetailPayDialog>("Main_Membership_Detail_Pay_Dialog");
    if (!dialog) return;
    dialog->SetScenario(scenario);
    dialog->AppearEvent += appeared;
    _currentScenario = scenario;
    Send(BiEvents::VGB_MemberCardStep::Create("show", scenario));
}

// Once for each player.
void VMemberShipLogic::On(GameEvents::ShowMembershipEnergyIntro&) {
    constexpr const char* shown = "Membership_Energy_Dialog_Open_Status";
    auto terms = VGameTableTools::MembershipEnabled() ? Terms() : nullptr;
    if (!terms || VUserData::Current()->subscriptionData->IsSubscriptionPurchased(terms->IapId)) return;
    if (Preferences.GetInt(shown) >= 1) return;
    Preferences.SetInt(shown, 1);
    VUIManager::PushDialogIfNotExist<VMainMembershipEnergyIntroDialog>("Main_Energy_Membership_Intro_Dialog");
}
