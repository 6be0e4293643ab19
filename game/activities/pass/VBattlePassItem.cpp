#include "game/activities/pass/VBattlePassItem.h"

#include "game/activities/pass/VBattlePassHelper.h"

TYPE_NAME(VBattlePassItem, "VBattlePassItem");

void VBattlePassItem::Init(int currentRewardLevel, int rewardLevel) {
    for (int i = 0; i < childs.Count(); ++i)
        childs[i]->Init(currentRewardLevel, rewardLevel, i >= 1 || rewardLevel == 0);
    for (auto& label : {rewardLevelLabel, rewardLevelLockLabel})
        if (label) label->text = std::to_string(rewardLevel);
    if (line)
        line->SetActive(rewardLevel != currentRewardLevel && rewardLevel != VBattlePassHelper::GetBattlePassMaxLevel());
    if (fx) fx->SetActive(false);
    StopAllAnimation();
    SetUnlockUiActive(currentRewardLevel >= rewardLevel);
}

void VBattlePassItem::SetUnlockUiActive(bool unlock) {
    if (rewardImage) rewardImage->SetActive(unlock);
    if (rewardLockImage) rewardLockImage->SetActive(!unlock);
}

void VBattlePassItem::Unlock() {
    PlayAnimation("Main_Battle_Pass_xin");
    SetUnlockUiActive(true);
}

void VBattlePassItem::HideLine() {
    if (line) line->SetActive(false);
}
