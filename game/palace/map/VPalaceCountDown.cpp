#include "game/palace/map/VPalaceCountDown.h"

#include "game/palace/VPalaceHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VTimeUtils.h"

TYPE_NAME(VPalaceCountDown, "VPalaceCountDown");

void VPalaceCountDown::UpdateCountdown() {
    const int seconds = VPalaceHelper::IsPalacePreNotice() ? VPalaceHelper::CurrentPalaceStartCountDown()
                                                           : VPalaceHelper::SecondsToNearEnd();
    timeNode->SetActive(seconds > 0);
    const int days = seconds / VTimeUtils::One_Day_Second;
    const int hours = seconds % VTimeUtils::One_Day_Second / VTimeUtils::One_Hour_Second;
    txtTime->text = isSpecial && days > 1 && hours > 0
                        ? GameUtils::Localization("TID_CODE_WEEKLY_CH_TIME_SHOW", days, hours)
                        : GameUtils::DurationToHMSOrDayUnified(seconds);
}
