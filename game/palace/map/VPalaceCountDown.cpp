#include "game/palace/map/VPalaceCountDown.h"

#include "game/palace/VPalaceHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

TYPE_NAME(VPalaceCountDown, "VPalaceCountDown");

int VPalaceCountDown::SecondsToShow() {
    const VPalaceTimeState state = VPalaceHelper::CurLogicPalaceTimeState();
    if (IsPreNoticeState(state)) return VPalaceHelper::CurrentPalaceStartCountDown();
    if (!IsRunningState(state)) return 0;
    const int left = VPalaceHelper::CurrentPalaceEndCountdown();
    return left <= VGameRuntime::GameConfig()->PalaceCountdownShow * VTimeUtils::One_Hour_Second ? left : 0;
}

void VPalaceCountDown::UpdateCountdown() {
    const int seconds = SecondsToShow();
    timeNode->SetActive(seconds > 0);
    const int days = seconds / VTimeUtils::One_Day_Second;
    const int hours = seconds % VTimeUtils::One_Day_Second / VTimeUtils::One_Hour_Second;
    txtTime->text = isSpecial && days > 1 && hours > 0
                        ? GameUtils::Localization("TID_CODE_WEEKLY_CH_TIME_SHOW", days, hours)
                        : GameUtils::DurationToHMSOrDayUnified(seconds);
}
