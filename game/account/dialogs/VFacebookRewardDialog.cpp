#include "game/account/dialogs/VFacebookRewardDialog.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VFacebookRewardDialog, "Main_Get_Reward_Dialog");

void VFacebookRewardDialog::Init() {
    _gems = VGameRuntime::GameConfig()->MobileBindRewardGem;
    rewardLabel->text = GameUtils::ToLocalizedString(_gems, "F0");
}

void VFacebookRewardDialog::OnClose() {
    if (std::exchange(_closed, true)) return;
    VGameDialogBase::OnClose();
    VUserData& user = *VUserData::Current();
    if (user.HasBoundSocial) return;  // a save has come in which he has them
    user.HasBoundSocial = true;
    Send(GameEvents::UserAddItemWithAnim::Create(VItemType::GEM, _gems, "first_login"));
}
