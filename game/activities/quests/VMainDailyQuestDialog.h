// The quest page with the week's points and its three chests.
#pragma once
#include "game/activities/quests/QuestPage.h"

class VMainDailyQuestDialog : public QuestPage {
private:
    void ShowPoints() override;
    void ShowResetTimes() override;
    void InitWeeklyActivity();

    NODE(Text, txtWeeklyActivity, txtWeeklyActivityRefreshTime);
    NODES(VDailyTaskChestItem, weeklyChests);
    std::optional<int> _shownWeeklyPoints;
};
