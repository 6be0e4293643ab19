#include "game/shop/membership/VMainMembershipDetailPayDialog.h"

#include "engine/scene/Application.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameConfig.h"
#include "game/shop/membership/MembershipRewards.h"
#include "game/shop/membership/VMemberShipLogic.h"
#include "game/shop/membership/VUserMemberShipData.h"
#include "game/shop/purchase/VUserSubscriptionData.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainMembershipDetailPayDialog, "Main_Membership_Detail_Pay_Dialog");

void VMainMembershipDetailPayDialog::Start() {
    constexpr const char* KeyHasPopup = "key_has_popup";  // nothing reads it yet
    if (auto terms = VMemberShipLogic::Terms()) {
        ShowPrice(terms);
        ShowFirstReward(terms);
        VLocalizeLabel::SetText(txtRewardGem, "TID_CODE_MEMBER_DAILY_GEM", terms->MemLoginRewardGem);
    }
    VLocalizeLabel::SetText(protocol, "TID_UI_POLICY_ANDROID");
    Preferences.SetInt(KeyHasPopup, 1);
}

// Only the first membership begins with free days.
void VMainMembershipDetailPayDialog::ShowPrice(Row<VTableMembership::Entry> terms) {
    const bool wasBought = VUserData::Current()->subscriptionData->IsSubscriptionPurchased(terms->IapId);
    const bool hasTrial = !wasBought && terms->FreeDays > 0;
    _membership = ProductOffer(VTableManager::GetIapStoreByID(terms->IapId));
    const std::string price = _membership.Price();
    VLocalizeLabel::SetText(btnBuyText, "TID_CODE_MEMBERSHIP_PRICE_MONTH", price);
    VLocalizeLabel::SetText(freeDesc, "TID_CODE_MEMBERSHIP_FREE_TRIAL_DESC", terms->FreeDays);
    VLocalizeLabel::SetText(buyDescText, "TID_CODE_MEMBERSHIP_FREE_TRAIL_PRICE_DESC", terms->FreeDays, price);
    freeDesc->object->SetActive(hasTrial);
    buyDescText->object->SetActive(hasTrial);
}

void VMainMembershipDetailPayDialog::ShowFirstReward(Row<VTableMembership::Entry> terms) {
    const auto once = MembershipRewards::Once(terms);
    firstReward->SetActive(!VUserData::Current()->memberShipData->isFirstRewardCollected() && !once.empty());
    for (int i = 0; i < rewards.Count(); ++i) {
        rewards[i]->object->SetActive(i < once.Count());
        if (i < once.Count()) rewards[i]->Init(once[i].Item->Id, once[i].Count, true);
    }
}

void VMainMembershipDetailPayDialog::OnBuy() {
    Send(BiEvents::VGB_MemberCardStep::Create("click", _scenario));
    Send(GameEvents::MemberShipBuy::Create(_membership));
}

void VMainMembershipDetailPayDialog::OnPrivacy() { Application::openUrl(VGameConfig::GDPRURL); }
void VMainMembershipDetailPayDialog::OnProtocol() { Application::openUrl(VGameConfig::TERMURL); }

void VMainMembershipDetailPayDialog::OnUpDown() {
    PlayAnimation(up ? "Main_Membership_Detail_Pay_down" : "Main_Membership_Detail_Pay_up");
    up = !up;
}
