#include "game/palace/VisiblePalace.h"

#include "game/palace/PalaceSchedule.h"
#include "game/palace/SavedPalace.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

using State = VPalaceTimeState;
namespace Tables = VTableManager;

State VisiblePalace::CurLogicPalaceTimeState() {
    const State state = SavedPalace::CurPalaceTimeState();
    const bool isAnnounced = IsPreNoticeState(state), isOpen = IsRunningState(state);
    if (!isAnnounced && !isOpen) return state;
    if (isOpen && GetPalaceRunningUnlock(SavedPalace::CurPalaceId())) return state;
    if (!GetPalacePreNoticeUnlock(SavedPalace::CurPalaceId())) return State::NotYetCome;
    if (isAnnounced) return state;
    return VGameRuntime::HasLoggedIn() ? State::PreNotice : State::LocalPreNotice;
}

bool VisiblePalace::IsPalacePreNotice() { return IsPreNoticeState(CurLogicPalaceTimeState()); }
bool VisiblePalace::IsPalaceRunning() { return IsRunningState(CurLogicPalaceTimeState()); }

int VisiblePalace::SecondsToNearEnd() {
    const int left = IsPalaceRunning() ? PalaceSchedule::CurrentPalaceEndCountdown() : 0;
    return left <= VGameRuntime::GameConfig()->PalaceCountdownShow * VTimeUtils::One_Hour_Second ? left : 0;
}

static bool hasReached(int level) { return level <= 0 || VUserData::Current()->GetLevel() >= level; }
bool VisiblePalace::GetPalacePreNoticeUnlock(int palaceId) {
    auto palace = Tables::GetPalaceByID(palaceId);
    return palace && hasReached(palace->PreviewLevel);
}

bool VisiblePalace::GetPalaceRunningUnlock(int palaceId) {
    auto palace = Tables::GetPalaceByID(palaceId);
    return palace && hasReached(palace->UnlockLevel);
}

int VisiblePalace::GetPalaceShowIconMinLevel() {
    std::optional<int> lowest;
    for (auto palace : PalaceSchedule::GetPalaceEntries()) {
        const int level = std::min(palace->PreviewLevel, palace->UnlockLevel);
        lowest = std::min(lowest.value_or(level), level);
    }
    return lowest.value_or(-1);
}
