#include "game/shop/membership/VMainMembershipIntroDialogs.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/shop/ShopCells.h"
#include "game/shop/membership/MembershipRewards.h"
#include "game/shop/membership/VMemberShipLogic.h"
#include "game/shop/purchase/VUserSubscriptionData.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainMembershipEnergyIntroDialog, "Main_Energy_Membership_Intro_Dialog");
TYPE_NAME(VMainMembershipIntroDialog, "Main_Membership_Intro_Dialog");

// ---- after a refill ----

void VMainMembershipEnergyIntroDialog::OnClickJoin() {
    CloseAndPreserveMask();
    Send(GameEvents::OpenMemberShipBuyDialog::Create(MembershipIntroScenario::FromInsufficientEnergy, {}));
}

void VMainMembershipEnergyIntroDialog::OnClose() {
    if (VUIManager::FindDialogByName("Game_Dialog")) return VGameDialogBase::OnClose();
    VGameStartButton::CloseAndPrepareNextLevel(this);
}

// ---- with the first reward ----

void VMainMembershipIntroDialog::Init(MembershipIntroScenario scenario) {
    _scenario = scenario;
    _clickable = true;
    auto terms = VMemberShipLogic::Terms();
    const bool wasBought = !terms || VUserData::Current()->subscriptionData->IsSubscriptionPurchased(terms->IapId);
    MembershipReward->SetActive(!wasBought);
    if (!wasBought) ShowFirstReward(terms);
    if (scenario != MembershipIntroScenario::FromInsufficientEnergy)
        throw Error("scenario is out of range");  // the others have no title
    VLocalizeLabel::SetText(Introduction, "TID_CODE_MEMBERSHIP_INFINITE_INTRO_TITLE");
    BlackBackground->SetActive(false);
    PlayAnimation(wasBought ? AppearNormalAnimation : AppearFirstTimeAnimation);
}

void VMainMembershipIntroDialog::ShowFirstReward(Row<VTableMembership::Entry> terms) {
    if (terms->FreeDays > 0) VLocalizeLabel::SetText(ButtonText, "TID_CODE_MEMBERSHIP_FREE_BUTTON", terms->FreeDays);
    ShopCells::ShowAll(Booster, MembershipRewards::Once(terms), GameUtils::UnlimitedEnergyDurationToHMS);
}

void VMainMembershipIntroDialog::OnClickDetail() {
    if (!std::exchange(_clickable, false)) return;
    Send(GameEvents::OpenMemberShipBuyDialog::Create(_scenario, own([this] {
        if (!gone()) OnOfferAppeared();
    })));
}

void VMainMembershipIntroDialog::OnOfferAppeared() {
    if (auto signIn = VUIManager::FindDialogByName("Main_Monthly_Login_Dialog")) {
        signIn->object->SetActive(false);
        signIn->OnClose();
    }
    OnClose();
}
