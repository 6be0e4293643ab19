#include "game/palace/PalacePeriod.h"

#include "game/palace/PalaceSchedule.h"
#include "game/palace/VBasePalaceTimeData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

DateTime PalacePeriod::OfStableTime(int localStableTime) {
    return VTimeUtils::ConvertRefreshKind(VTimeUtils::TimeStampToUtcDateTime(localStableTime));
}

DateTime PalacePeriod::Now() {
    if (VGameRuntime::HasLoggedIn) return VTimeUtils::GetNormalRefreshTime();
    return OfStableTime(VTimeUtils::GetLocalStableTime());
}

PalacePeriod PalacePeriod::OfPalace(int palaceId) {
    return {PalaceSchedule::GetPalacePreNoticeTimeStartTime(palaceId, true),
            PalaceSchedule::GetPalaceStartTime(palaceId, true), PalaceSchedule::GetPalaceEndTime(palaceId, true)};
}

PalacePeriod PalacePeriod::OfChapter(int chapterId, DateTime palaceEnd) {
    return {PalaceSchedule::GetPalaceChapterPreNoticeTimeStartTime(chapterId, true),
            PalaceSchedule::GetPalaceChapterStartTime(chapterId, true), palaceEnd};
}

PalacePeriod PalacePeriod::AsKnownTo(const VBasePalaceTimeData& record) const {
    if (VGameRuntime::HasLoggedIn || !record.IsInit() || !record.IsLoginInitStable()) return *this;
    return {OfStableTime(record.StablePreNoticeStartTime()), OfStableTime(record.StableStartTime()),
            OfStableTime(record.StableEndTime())};
}
