#include "game/activities/beatlevel/VGameBeatLevelRewardDialog.h"

TYPE_NAME(VGameBeatLevelRewardDialog, "M3_Beat_Level_Common_Reskin_Reward_Dialog");

void VGameBeatLevelRewardDialog::Init(const ChestRewards::Items& items, Callback<> callback) {
    ClosedEvent += std::move(callback);
    ChestRewards::FillCells(items, templateRewrad, rewardGrid);
    templateRewrad->object->SetActive(false);
    PlaySound("beat_level_lantern_fly");
}

void VGameBeatLevelRewardDialog::OnAppearFinished() {
    constexpr double idleSeconds = 2;
    VGameDialogBase::OnAppearFinished();
    _canClose = true;
    PlayIdle();
    Repeat(idleSeconds, [this] { PlayIdle(); });
}

void VGameBeatLevelRewardDialog::PlayIdle() {
    if (!_canClose) return;
    PlayAnimation("M3_Beat_Level_Reward_idle_Reskin_tangyuan");
    PlaySound("beat_level_lantern_idle");
}

void VGameBeatLevelRewardDialog::OnClose() {
    if (!std::exchange(_canClose, false)) return;
    PlaySound("beat_level_lantern_open_box");
    CloseDialog();
}
