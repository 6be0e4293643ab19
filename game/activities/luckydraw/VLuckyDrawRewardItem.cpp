#include "game/activities/luckydraw/VLuckyDrawRewardItem.h"

#include "game/playerdata/VUserDataUtils.h"

TYPE_NAME(VLuckyDrawRewardItem, "VLuckyDrawRewardItem");

void VLuckyDrawRewardItem::InitState(bool isRare, bool isObtained, bool isOnly) {
    rareMark->SetActive(isRare);
    obtainedMark->SetActive(isObtained && isOnly);
    chosenMark->SetActive(false);
    _isSpecial = isRare && isOnly;
}

void VLuckyDrawRewardItem::SetText(bool showX) {
    VSimpleRewardItem::SetText(showX);
    const VItemType type = VUserDataUtils::GetSubType(ItemEntry);
    TextNumber->object->SetActive(type != VItemType::FURNITURE && type != VItemType::PALACE_COLLECTION);
}

void VLuckyDrawRewardItem::PlayShakeAnim() { PlayAnimation("Palace_reward_shake"); }
void VLuckyDrawRewardItem::PlayMedalAnim() {
    chosenMark->SetActive(true);
    PlayAnimation("Palace_reward_medal");
}
void VLuckyDrawRewardItem::ResetMedalAnimation() { chosenMark->SetActive(false); }
void VLuckyDrawRewardItem::PlayRefreshAnim(Action onDisappear) {
    PlayAnimation("Palace_reward_disappear", [=, this] {
        onDisappear();
        PlayAnimation("Palace_reward_appear");
    });
}
