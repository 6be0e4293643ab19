#include "game/activities/weekly/VChallengeStepCountDownLabel.h"

#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/runtime/GameUtils/Text.h"

FLY_TARGET(VChallengeStepCountDownLabel);

void VChallengeStepCountDownLabel::Enabled() {
    label = object->Get<Text>();
    if (!label) return;
    Repeat(0.5, [this] { ShowCountdown(); });
    ShowCountdown();
}

void VChallengeStepCountDownLabel::ShowCountdown() {
    const bool isWaiting = VChallengeHelper::Data().recoveryStartTime() > 0;
    label->text = isWaiting ? GameUtils::DurationToHMS(VChallengeHelper::GetCurrentRcvLeftTime()) : "";
}
