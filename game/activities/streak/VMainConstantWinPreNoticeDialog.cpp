#include "game/activities/streak/VMainConstantWinPreNoticeDialog.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"

TYPE_NAME(VMainConstantWinPreNoticeDialog, "Main_Constant_Win_Pre_Notice_Dialog");

using Helper = VConstantWinHelper;

void VMainConstantWinPreNoticeDialog::Start() {
    constexpr int notReached = -1;
    int untilItOpens = 0;
    const int next = VActivityHelper::GetNextStartEventId(Helper::activityTag, untilItOpens);
    auto event = VTableManager::GetEventByID(next);  // it may be of another kind than the last
    const auto rows = event ? Helper::GetConstantWinEntries(event->EventParam[1]) : Helper::GetConstantWinEntries();
    ConstantWinStep::ShowAll(steps, rows, notReached);
    time->object->SetActive(next != 0);  // else the calendar has not told
    time->Init([next] { return Helper::Data().IsOpen() ? 0 : VActivityHelper::GetActivityIdStartCountdown(next); });
}
