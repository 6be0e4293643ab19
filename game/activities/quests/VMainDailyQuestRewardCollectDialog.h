// What a chest of quests or achievements holds. Its button claims it; a video does so at once, and twice over.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainDailyQuestRewardCollectDialog : public VGameDialogBase {
public:
    using Chest = Row<VTableQuestActivityReward::Entry>;

    void Init(Chest cfg);
    static bool IsRvAvailable(Chest cfg);
    CLICK(OnClaim) { Claim(); }
    CLICK(OnWatchVideo);
    CLICK(OnClaimWatchVideo) { Claim(); }
    void SetBlocksRayCast(bool isBlock);
    float OnPop(Callback<> callback) override;

private:
    ON(GameEvents::DailyTaskWatchVideoSuccess);
    void Claim();
    void Pay(bool isDoubled);
    bool IsOfAchievements() const { return _cfg->Type == "achievement"; }

    NODE(VSimpleRewardItem, rewardTemplate);
    NODE(SceneObject, rvObj, btnsObj, tapButton);  // tapButton closes it after the video
    Chest _cfg;
    bool _isPaid = false;
};
