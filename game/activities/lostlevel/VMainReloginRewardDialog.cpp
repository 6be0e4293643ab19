#include "game/activities/lostlevel/VMainReloginRewardDialog.h"

#include "game/activities/lostlevel/VLostLevelHelp.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainReloginRewardDialog, "Main_Relogin_Reward_Dialog");

void VMainReloginRewardDialog::Init(const ChestRewards::Items& rewards) {
    ChestRewards::FillCells(rewards, rewardTemplate, rewardGrid);
    rewardTemplate->object->SetActive(false);
    VLocalizeLabel::SetText(textDesc, "TID_CODE_RELOGIN_REWARD_DESC", VLostLevelHelp::GetUnSafeLvBonusGem());
}
