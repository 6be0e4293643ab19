#include "game/activities/streak/VMainConstantWinPreNoticeDialog.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"

TYPE_NAME(VMainConstantWinPreNoticeDialog, "Main_Constant_Win_Pre_Notice_Dialog");

using Helper = VConstantWinHelper;

// The next one may be of another kind than the last.
static List<Helper::Entry> rowsOfNext() {
    int countdown = 0;
    const int next = VActivityHelper::GetNextStartEventId(Helper::activityTag, countdown);
    auto event = VTableManager::GetEventByID(next);
    return event ? Helper::GetConstantWinEntries(event->EventParam[1]) : Helper::GetConstantWinEntries();
}

void VMainConstantWinPreNoticeDialog::Start() {
    constexpr int notReached = -1;
    ConstantWinStep::ShowAll(steps, rowsOfNext(), notReached);
    const int untilItOpens = VActivityHelper::GetActivityStartCountdown(Helper::activityTag);
    time->object->SetActive(untilItOpens < INT32_MAX);  // else the calendar has not told
    time->Init(
        [] { return Helper::Data().IsOpen() ? 0 : VActivityHelper::GetActivityStartCountdown(Helper::activityTag); });
}
