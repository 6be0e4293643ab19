#include "game/palace/map/VPalaceCountDown.h"

#include "game/palace/VPalaceHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

TYPE_NAME(VPalaceCountDown, "VPalaceCountDown");

int VPalaceCountDown::SecondsToShow() {
    const VPalaceTimeState state = VPalaceHelper::CurLogicPalaceTimeState();
    if (IsPreNoticeState(state)) return static_cast<int>(VPalaceHelper::CurrentPalaceStartCountDown());
    if (!IsRunningState(state)) return 0;
    const int left = static_cast<int>(VPalaceHelper::CurrentPalaceEndCountdown());
    return left <= VGameRuntime::GameConfig()->PalaceCountdownShow * VTimeUtils::One_Hour_Second ? left : 0;
}
void VPalaceCountDown::UpdateCountdown() {
    const int seconds = SecondsToShow();
    timeNode->SetActive(seconds > 0);
    txtTime->text = GameUtils::DurationToHMSOrDayUnified(seconds);
}
