// Gives the chest at the end of the weekly challenge's map, and sums up the way there.
#pragma once
#include "game/activities/quests/VMainDailyQuestRewardItem.h"
#include "game/ui/VGameDialogBase.h"

class VMainWeeklyChallengeBigChestDialog : public VGameDialogBase {
public:
    void Init(int weeklyChestId);
    CLICK(OnClickButton) { OnClose(); }

private:
    NODE(VMainDailyQuestRewardItem, compRewardTemplate);
    NODE(Text, textStatistics);
};
