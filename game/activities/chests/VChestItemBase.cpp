#include "game/activities/chests/VChestItemBase.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/resources/VResourceManager.h"

void VChestItemBase::SetChestState(bool openable, bool opened, Chest row) {
    _cfg = row;
    _openable = openable;
    _opened = opened;
    imgChestIconOpen->sprite = VResourceManager::CreateSync<Sprite>(row->RewardChestOpenRes);
    imgChestIconClose->sprite = VResourceManager::CreateSync<Sprite>(row->RewardChestCloseRes);
    imgChestIconClaimed->sprite = VResourceManager::CreateSync<Sprite>(row->RewardChestClaimedRes);
    imgChestIconOpen->object->SetActive(false);  // opening shows the claimed one at once
    imgChestIconClose->object->SetActive(!opened);
    imgChestIconClaimed->object->SetActive(opened);
    FxFull->SetActive(openable && !opened);
    txtChestPoint->text = std::to_string(row->RequestNum);
    UpdateRewardBubble();
    if (videoObj) videoObj->SetActive(row->VideoDoubleRewards == 1 && IsRvAvailable() && !(openable && opened));
    UpdateAnimation();
}

void VChestItemBase::UpdateAnimation() {
    StopAllAnimation();
    if (!_openable)
        PlayAnimation(chestIdleName);
    else if (!_opened)
        PlayAnimation(chestFullName);
}

void VChestItemBase::UpdateRewardBubble() { rewardBubble->InitReward(ChestRewards::Of(_cfg)); }

void VChestItemBase::ShowBubbleUnlessShown() {
    if (!rewardBubble->object->ActiveItself()) ShowBubble();
}

void VChestItemBase::PlayOpening(const std::string& clip, Action afterwards) {
    Send(GameEvents::PlaySound::Create("ui_daily_activity_open"));
    imgChestIconClaimed->object->SetActive(true);
    PlayAnimation(clip, [this, afterwards] {
        FxFull->SetActive(false);
        afterwards();
    });
}
