// Shows for two seconds what a day of the calendar has brought; then it flies to its counter.
#pragma once
#include "game/activities/quests/VMainDailyQuestRewardItem.h"
#include "game/playerdata/FlyingReward.h"
#include "game/ui/VGameDialogBase.h"

class VMainMonthlySignInRewardDialog : public VGameDialogBase {
public:
    void Init(const FlyingReward& reward);
    void OnClose() override;

private:
    NODE(VMainDailyQuestRewardItem, rewardTemplate);
    std::optional<FlyingReward> _reward;
};
