#include "game/activities/weekly/VWeeklyChallengeDetailDialog.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VWeeklyChallengeDetailDialog, "Main_Weekly_Challenge_Detail_Dialog");

void VWeeklyChallengeDetailDialog::Start() {
    VLocalizeLabel::SetText(title, VActivityHelper::GetActivityTitle(VChallengeHelper::activityTag));
    Repeat(0.5, [this] { Refresh(); });
    Refresh();
}

void VWeeklyChallengeDetailDialog::Refresh() {
    const int left = VActivityHelper::GetActivityEndCountdown(VChallengeHelper::activityTag);
    if (!VChallengeHelper::Data().IsOpen() || left < 1) {
        VUIManager::PopDialog(this);
        return;
    }
    VLocalizeLabel::SetText(
        timeLabel, "TID_CODE_WEEKLY_CH_LEFT_TIME_DESC",
        GameUtils::DurationToHMSOrDayHour(left, "TID_CODE_WEEKLY_CH_TIME_SHOW", "TID_CODE_TIME_MORE_THAN_ONE_DAY"));
}

void VWeeklyChallengeDetailDialog::OnGo() {
    VUIManager::PopDialog(
        this, [] { Send(GameEvents::EnterChallenge::Create(VChallengeChangePositionReason::INIT, true, {})); });
}
