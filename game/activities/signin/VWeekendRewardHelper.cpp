#include "game/activities/signin/VWeekendRewardHelper.h"

#include "game/activities/EventNow.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/signin/VWeekendRewardData.h"
#include "game/activities/signin/VWeekendRewardDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/ui/VUIManager.h"

using Weekend = VWeekendRewardHelper;
constexpr int WEEKEND_DAYS = VWeekendRewardData::DAYS;

VWeekendRewardData& Weekend::Data() { return *VUserData::Current()->weekenrRewardData; }

bool Weekend::IsWeekendRewardOpen() {
    const EventNow now = EventNow::Of(ActivityTag);
    return VGameRuntime::Feature()->IsWeekendReward == 1 && now.runs && now.isUnlocked;
}

int Weekend::SecondsLeft() { return VActivityHelper::GetActivityEndCountdown(ActivityTag); }
int Weekend::Today() { return WEEKEND_DAYS - 1 - SecondsLeft() / VTimeUtils::One_Day_Second; }

bool Weekend::HasTodayReward() {
    const int today = Today();
    return today >= 0 && !Data().IsCollected(today);
}

bool Weekend::IsGetAllReward() {
    const int today = Today();
    if (today < 0) return true;
    for (int day = today; day < WEEKEND_DAYS; ++day)
        if (!Data().IsCollected(day)) return false;
    return true;
}

Ref<VWeekendRewardDialog> Weekend::ShowWeekendRewardDialog() {
    _isOpened = true;
    auto dialog = VUIManager::PushDialogIfNotExist<VWeekendRewardDialog>("Main_Weekend_Reward_Dialog");
    if (dialog) dialog->Init();
    return dialog;
}
