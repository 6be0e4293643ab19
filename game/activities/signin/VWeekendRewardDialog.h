// The weekend's three chests. Today's is free; a missed one costs a video, or gems when there is none.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VShortTimeTextRewardItem.h"

class VWeekendRewardDialog;

class VWeekendRewardItem : public VComponentBase {
public:
    MEMBER_ENUM(itemState, waiting, canCollect, collected, video, pay)

    void Init(int day, int chestId, const Ref<VWeekendRewardDialog>& dialog);
    CLICK(OnButton);
    CLICK(OnVideo);
    CLICK(OnPay);

private:
    itemState State() const;
    void UpdateRewardItem();
    void UpdateRewardState();
    void CollectReward();

    NODE(SceneObject, today, timeRoot, buttonCollect, buttonCollected, buttonVideo, buttonPay);
    NODE(Text, title, timeTillGetReward, price);
    NODES(VShortTimeTextRewardItem, rewards);
    Ref<VWeekendRewardDialog> rootDialog;
    Row<VTableChest::Entry> _chest;
    int _day = 0;  // 0 is Saturday
};

class VWeekendRewardDialog : public VGameDialogBase {
public:
    void Init();

private:
    NODES(VWeekendRewardItem, rewardItems);
};
