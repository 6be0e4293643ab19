#include "game/activities/signin/VMainMonthlySignInRewardDialog.h"

TYPE_NAME(VMainMonthlySignInRewardDialog, "Main_Monthly_Login_Reward_Dialog");

void VMainMonthlySignInRewardDialog::Init(const FlyingReward& reward) {
    _reward = reward;
    PlaySound("ui_daily_activity_reward");
    rewardTemplate->Init(VTableManager::GetItemByID(reward.itemId), reward.count);
    Delay(2, [this] { OnClose(); });
}

void VMainMonthlySignInRewardDialog::OnClose() {
    if (const auto reward = std::exchange(_reward, {})) reward->Fly(rewardTemplate->object->WorldPosition());
    CloseDialog();
}
