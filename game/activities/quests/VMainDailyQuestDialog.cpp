#include "game/activities/quests/VMainDailyQuestDialog.h"

#include "game/activities/quests/VDailyTaskData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainDailyQuestDialog, "VMainDailyQuestDialog");

static std::string inLargestUnit(int seconds) {
    if (seconds >= VTimeUtils::One_Hour_Second)
        return GameUtils::Localization("TID_CODE_HOUR", seconds / VTimeUtils::One_Hour_Second);
    if (seconds >= 60) return GameUtils::Localization("TID_CODE_MINUTE", seconds / 60);
    return GameUtils::Localization("TID_CODE_SECOND", seconds);
}

void VMainDailyQuestDialog::ShowPoints() {
    QuestPage::ShowPoints();
    InitWeeklyActivity();
}

void VMainDailyQuestDialog::InitWeeklyActivity() {
    const VDailyTaskData& record = *VUserData::Current()->dailyTaskData;
    const auto chests = VGameTableTools::GetWeeklyActivityChestItems();
    if (chests.Count() != weeklyChests.Count()) Log::Error("Wrong weekly publicchests count");
    for (int i = 0; i < weeklyChests.Count(); ++i) {
        weeklyChests[i]->object->SetActive(chests.Has(i));
        if (!chests.Has(i)) continue;
        const int id = chests[i]->Id;
        weeklyChests[i]->SetChestState(record.IsWeeklyChestOpenable(id), record.IsWeeklyChestOpened(id), chests[i]);
    }
    const int points = record.WeeklyActivity();
    if (_shownWeeklyPoints.value_or(points) < points) PlayObjectAnimation(txtWeeklyActivity->object, "fx_num_add");
    _shownWeeklyPoints = points;
    txtWeeklyActivity->text = std::to_string(points);
}

void VMainDailyQuestDialog::ShowResetTimes() {
    QuestPage::ShowResetTimes();
    const int left = static_cast<int>(VDailyTaskData::NextLocalWeeklyRefreshDate() - LocalDate::Now());
    if (left < VTimeUtils::One_Day_Second)
        VLocalizeLabel::SetText(txtWeeklyActivityRefreshTime, "TID_CODE_WEEKLY_QUEST_RESET_TIME", inLargestUnit(left));
    else
        VLocalizeLabel::SetText(txtWeeklyActivityRefreshTime, "TID_CODE_WEEKLY_QUEST_RESET_DAY",
                                GameUtils::Localization("TID_CODE_MONDAY"));
}
