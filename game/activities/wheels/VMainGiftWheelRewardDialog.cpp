#include "game/activities/wheels/VMainGiftWheelRewardDialog.h"

#include "game/activities/wheels/VWheelUtils.h"

TYPE_NAME(VMainGiftWheelRewardDialog, "Main_Gift_Wheel_Reward_Dialog");

constexpr double UNTIL_FIRST = 0.8, BETWEEN = 0.3;

void VMainGiftWheelRewardDialog::Init(const List<FlyingReward>& rewards, const List<int>& placesOnWheel) {
    _rewards = rewards;
    _placesOnWheel = placesOnWheel;
    _nextAt = Clock::time + UNTIL_FIRST;
    itemTempObj->object->SetActive(false);
    const bool isSingle = rewards.Count() == 1;
    singleObj->SetActive(isSingle);
    if (isSingle) ShowNext(singleObj);
}

void VMainGiftWheelRewardDialog::ShowNext(const Ref<SceneObject>& parent) {
    const FlyingReward& reward = _rewards[_items.Count()];
    const bool isMain = _placesOnWheel[_items.Count()] == VWheelUtils::MAIN;
    auto item = VSimpleRewardItemExtension::Create(itemTempObj, parent);
    item->Init(reward.itemId, reward.count);
    auto mark = item->object->Find("mainMark");
    mark->SetSiblingIndex(0);  // behind its picture
    mark->SetActive(isMain);
    _items.push_back(item);
}

void VMainGiftWheelRewardDialog::Frame() {
    if (_items.Count() >= _rewards.Count() || Clock::time < _nextAt) return;
    _nextAt += BETWEEN;
    PlaySound("ui_wheel_reward");
    ShowNext(items);
}

void VMainGiftWheelRewardDialog::OnClose() {
    if (_items.Count() < _rewards.Count()) return;
    for (int i = 0; i < _rewards.Count(); ++i) _rewards[i].Fly(_items[i]->object->WorldPosition());
    _rewards.clear();
    _items.clear();
    CloseDialog();
}
