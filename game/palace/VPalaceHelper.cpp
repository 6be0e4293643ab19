#include "game/palace/VPalaceHelper.h"

#include "game/palace/VPalaceData.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

using State = VPalaceTimeState;
namespace Tables = VTableManager;

static const EndsWithPlayer keyThatWaits{VPalaceHelper::IsGetMainLevelKey};

// ---- the present season ----
VPalaceData& VPalaceHelper::PalaceData() { return *VUserData::Current()->PalaceData; }
int VPalaceHelper::CurPalaceId() { return PalaceData().CurPalaceTime().PalaceId(); }
State VPalaceHelper::CurPalaceTimeState() { return PalaceData().CurPalaceTime().State(); }

State VPalaceHelper::CurLogicPalaceTimeState() {
    const State state = CurPalaceTimeState();
    const bool isAnnounced = IsPreNoticeState(state), isOpen = IsRunningState(state);
    if (!isAnnounced && !isOpen) return state;
    if (isOpen && GetPalaceRunningUnlock(CurPalaceId())) return state;
    if (!GetPalacePreNoticeUnlock(CurPalaceId())) return State::NotYetCome;
    if (isAnnounced) return state;
    return VGameRuntime::HasLoggedIn ? State::PreNotice : State::LocalPreNotice;
}

bool VPalaceHelper::IsPalacePreNotice() { return IsPreNoticeState(CurLogicPalaceTimeState()); }
bool VPalaceHelper::IsPalaceRunning() { return IsRunningState(CurLogicPalaceTimeState()); }

static bool hasReached(int level) { return level <= 0 || VUserData::Current()->GetLevel() >= level; }
bool VPalaceHelper::GetPalacePreNoticeUnlock(int palaceId) {
    auto palace = Tables::GetPalaceByID(palaceId);
    return palace && hasReached(palace->PreviewLevel);
}

bool VPalaceHelper::GetPalaceRunningUnlock(int palaceId) {
    auto palace = Tables::GetPalaceByID(palaceId);
    return palace && hasReached(palace->UnlockLevel);
}

int VPalaceHelper::GetPalaceShowIconMinLevel() {
    std::optional<int> lowest;
    for (auto palace : GetPalaceEntries()) {
        const int level = std::min(palace->PreviewLevel, palace->UnlockLevel);
        lowest = std::min(lowest.value_or(level), level);
    }
    return lowest.value_or(-1);
}

// ---- dates ----
static DateTime onClock(DateTime date, bool ofGameDay) {
    return ofGameDay ? date : VTimeUtils::ConvertNormalUtcKind(date);
}

DateTime VPalaceHelper::GetPalaceStartTime(int palaceId, bool isConvertRefreshKind) {
    auto palace = Tables::GetPalaceByID(palaceId);
    if (!palace) return {};
    return onClock(DateTime::Of(palace->StartYear, palace->StartMonth, palace->StartDay), isConvertRefreshKind);
}

DateTime VPalaceHelper::GetPalaceEndTime(int palaceId, bool isConvertRefreshKind) {
    auto palace = Tables::GetPalaceByID(palaceId);
    if (!palace) return {};
    return onClock(DateTime::Of(palace->EndYear, palace->EndMonth, palace->EndDay), isConvertRefreshKind);
}

DateTime VPalaceHelper::GetPalacePreNoticeTimeStartTime(int palaceId, bool isConvertRefreshKind) {
    auto palace = Tables::GetPalaceByID(palaceId);
    if (!palace) return {};
    return GetPalaceStartTime(palaceId, isConvertRefreshKind)
        .AddSeconds(-palace->PreNoticeHours * VTimeUtils::One_Hour_Second);
}

DateTime VPalaceHelper::GetPalaceChapterStartTime(int palaceChapterId, bool isConvertRefreshKind) {
    auto chapter = Tables::GetPalaceChapterByID(palaceChapterId);
    if (!chapter) return {};
    return onClock(DateTime::Of(chapter->ChapterStartYear, chapter->ChapterStartMonth, chapter->ChapterStartDay),
                   isConvertRefreshKind);
}

DateTime VPalaceHelper::GetPalaceChapterPreNoticeTimeStartTime(int palaceChapterId, bool isConvertRefreshKind) {
    auto chapter = Tables::GetPalaceChapterByID(palaceChapterId);
    if (!chapter) return {};
    return GetPalaceChapterStartTime(palaceChapterId, isConvertRefreshKind)
        .AddSeconds(-chapter->ChapterPreNoticeHours * VTimeUtils::One_Hour_Second);
}

int VPalaceHelper::GetUniqueId(DateTime beginDate) { return VTimeUtils::TimeToDateInt(beginDate); }
int VPalaceHelper::GetPalaceUniqueId(int palaceId) {
    return Tables::GetPalaceByID(palaceId) ? GetUniqueId(GetPalaceStartTime(palaceId, true)) : 0;
}

int VPalaceHelper::GetChapterUniqueId(int chapterId) {
    return Tables::GetPalaceChapterByID(chapterId) ? GetUniqueId(GetPalaceChapterStartTime(chapterId, true)) : 0;
}

// ---- the state of a period ----
State VPalaceHelper::CheckTimeGetState(bool& isRunningNew, Ptr<const VBasePalaceTimeData> record,
                                       const PalacePeriod& period, const Function<State(int)>& checkNewOpen) {
    isRunningNew = false;
    const PalacePeriod known = record ? period.AsKnownTo(*record) : period;
    const DateTime now = PalacePeriod::Now();
    const bool isOnline = VGameRuntime::HasLoggedIn;
    if (known.IsOpen(now)) {
        const bool wasOpened = record && record->UniqueId() == GetUniqueId(period.start);
        if (!isOnline) return wasOpened ? State::LocalRunning : State::LocalPreNotice;  // only the server opens one
        if (wasOpened) return State::Running;
        const State answer = checkNewOpen(static_cast<int>(known.end - now));
        isRunningNew = answer == State::Running;
        return answer;
    }
    if (known.IsAnnounced(now)) return isOnline ? State::PreNotice : State::LocalPreNotice;
    return record && now >= known.end ? State::Expired : State::NotYetCome;
}
