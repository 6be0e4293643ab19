#include "game/palace/PalacePeriod.h"

#include "game/palace/PalaceSchedule.h"
#include "game/palace/VBasePalaceTimeData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"

GameDate PalacePeriod::Now() { return VGameRuntime::HasLoggedIn() ? GameDate::Now() : GameDate::Of(StableTime::Now()); }

PalacePeriod PalacePeriod::OfPalace(int palaceId) {
    return {PalaceSchedule::GetPalacePreNoticeTimeStartTime(palaceId), PalaceSchedule::GetPalaceStartTime(palaceId),
            PalaceSchedule::GetPalaceEndTime(palaceId)};
}

PalacePeriod PalacePeriod::OfChapter(int chapterId, GameDate palaceEnd) {
    return {PalaceSchedule::GetPalaceChapterPreNoticeTimeStartTime(chapterId),
            PalaceSchedule::GetPalaceChapterStartTime(chapterId), palaceEnd};
}

PalacePeriod PalacePeriod::AsKnownTo(const VBasePalaceTimeData& record) const {
    if (VGameRuntime::HasLoggedIn() || !record.IsInit() || !record.IsLoginInitStable()) return *this;
    return {GameDate::Of(record.StablePreNoticeStartTime()), GameDate::Of(record.StableStartTime()),
            GameDate::Of(record.StableEndTime())};
}
