#include "game/activities/weekly/VMainWeeklyChallengeStartDialog.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VChallengeLogic.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainWeeklyChallengeStartDialog, "Main_Weekly_Challenge_Start_Dialog");

void VMainWeeklyChallengeStartDialog::Start() {
    VLocalizeLabel::SetText(title, VActivityHelper::GetActivityTitle(VChallengeHelper::activityTag));
    VLocalizeLabel::SetText(desc, VActivityHelper::GetActivityDescription(VChallengeHelper::activityTag));
    initMoveLabel->text = std::to_string(VGameRuntime::GameConfig()->WeeklyChStartMoves);
}

void VMainWeeklyChallengeStartDialog::OnClose() {
    VUIManager::PopDialog(this, [] {
        VChallengeHelper::Data().isNew = false;
        VGameRuntime::GetLogic<VChallengeLogic>()->UpdateRedMark();
        Send(GameEvents::ChallengeSyncStepWithAnim::Create({}));
    });
}
