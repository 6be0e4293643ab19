#include "game/activities/streak/VMainConstantWinPreNoticeDialog.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"

TYPE_NAME(VMainConstantWinPreNoticeDialog, "Main_Constant_Win_Pre_Notice_Dialog");

using Helper = VConstantWinHelper;

void VMainConstantWinPreNoticeDialog::Start() {
    constexpr int notReached = -1;
    ConstantWinStep::ShowAll(steps, Helper::GetConstantWinEntries(), notReached);
    const int untilItOpens = VActivityHelper::GetActivityStartCountdown(Helper::activityTag);
    time->object->SetActive(untilItOpens < INT32_MAX);  // else the calendar has not told
    time->Init(
        [] { return Helper::Data().IsOpen() ? 0 : VActivityHelper::GetActivityStartCountdown(Helper::activityTag); });
}
