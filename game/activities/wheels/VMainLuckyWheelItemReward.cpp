#include "game/activities/wheels/VMainLuckyWheelItemReward.h"

TYPE_NAME(VMainLuckyWheelItemReward, "VMainLuckyWheelItemReward");

void VMainLuckyWheelItemReward::Init(int index, const ::WheelRewardItem& wheelRewardItem) {
    _SpinIndex = index;
    const Ref<Image> background = wheelRewardItem.IsMain ? normalBg3 : index % 2 == 0 ? normalBg1 : normalBg2;
    for (const Ref<Image>& one : {normalBg1, normalBg2, normalBg3}) one->object->SetActive(one == background);
    prizeWheelReward->SetBackground(background);
    bigRewardTip->SetActive(wheelRewardItem.IsMain);
    shineBg->object->SetActive(false);
    UpdateUi(wheelRewardItem);
}

void VMainLuckyWheelItemReward::UpdateUi(const ::WheelRewardItem& wheelRewardItem) {
    _wheelRewardItem = wheelRewardItem;
    if (!_wheelRewardItem.ItemEntry) return;
    reward->Init(_wheelRewardItem.ItemEntry->Id, _wheelRewardItem.Count);
    reward->TextNumber->object->SetActive(!_wheelRewardItem.IsGet);
    if (!_wheelRewardItem.IsGet) return;
    reward->ImageIcon->sprite = _wheelRewardItem.IconCollect;
    reward->UnlimitedMark->SetActive(false);
}

void VMainLuckyWheelItemReward::PlayFinishAnim() {
    shineBg->object->SetActive(true);
    PlayObjectAnimation(shineBg->object, "zhongjiang", [this] { shineBg->object->SetActive(false); });
}
