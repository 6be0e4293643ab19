// One sector of a wheel's dialog, with what can be won there. It shows a mark once that is taken.
#pragma once
#include "game/activities/wheels/VPrizeWheelReward.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

struct WheelRewardItem {
    Row<VTableItem::Entry> ItemEntry;
    int Count = 0;
    bool IsGet = false, IsMain = false;
    std::string IconCollect;  // shown once it is taken
    int RewardIndex = 0;      // its place on the record's wheel
};

class VMainLuckyWheelItemReward : public VComponentBase {
public:
    void Init(int index, const ::WheelRewardItem& wheelRewardItem);
    void UpdateUi(const ::WheelRewardItem& wheelRewardItem);
    void PlayFinishAnim();
    void PlayRefreshAnimation() { PlayAnimation("wheel_item_appear"); }

    const ::WheelRewardItem& WheelRewardItem() const { return _wheelRewardItem; }
    int SpinIndex() const { return _SpinIndex; }  // its place on the wheel that turns
    Vector3 flyStart() const { return reward->object->WorldPosition(); }

    NODE(VPrizeWheelReward, prizeWheelReward);

private:
    NODE(VSimpleRewardItem, reward);
    NODE(Image, normalBg1, normalBg2, normalBg3, shineBg);
    NODE(SceneObject, bigRewardTip);
    ::WheelRewardItem _wheelRewardItem;
    int _SpinIndex = 0;
};
