#include "game/activities/weekly/ChallengeOpening.h"

#include "game/activities/weekly/VChallengeHelper.h"
#include "game/runtime/GameUtils/Text.h"

ChallengeOpening ChallengeOpening::Now() {
    const int seconds = std::max(0, VChallengeHelper::GetOpenRemainTime());
    if (seconds >= GameUtils::ONE_DAY) return {seconds / GameUtils::ONE_DAY, "TID_CODE_DAY"};
    if (seconds >= GameUtils::ONE_HOUR) return {seconds / GameUtils::ONE_HOUR, "TID_CODE_HOURS"};
    if (seconds >= GameUtils::ONE_MINUTE) return {seconds / GameUtils::ONE_MINUTE, "TID_CODE_MINUTE"};
    return {seconds, "TID_CODE_SECOND"};
}
