#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceHelper.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

using Helper = VPalaceHelper;
namespace Tables = VTableManager;
using ChapterRow = VPalaceHelper::ChapterRow;

static PalacePeriod seasonOf(int palaceId) {
    const PalacePeriod season = PalacePeriod::OfPalace(palaceId);
    return palaceId == Helper::CurPalaceId() ? season.AsKnownTo(Helper::PalaceData().CurPalaceTime()) : season;
}

static PalacePeriod periodOf(ChapterRow chapter, int palaceId) {
    const PalacePeriod period = PalacePeriod::OfChapter(chapter->Id, seasonOf(palaceId).end);
    auto record = Helper::PalaceData().GetPalaceChapter(chapter->Id);
    return record ? period.AsKnownTo(*record) : period;
}

// ---- seconds left ----
int Helper::GetTimeDataEndCountDown(Ptr<const VBasePalaceTimeData> palaceTimeData, DateTime configEndTime) {
    if (!palaceTimeData || !palaceTimeData->IsInit()) return 0;
    if (VGameRuntime::HasLoggedIn || !palaceTimeData->IsLoginInitStable())
        return static_cast<int>(configEndTime - PalacePeriod::Now());
    const int now = VTimeUtils::GetLocalStableTime();
    if (palaceTimeData->IsPreNotice()) return palaceTimeData->StablePreNoticeEndTime() - now;
    return palaceTimeData->IsRunning() ? palaceTimeData->StableEndTime() - now : 0;
}

int Helper::CurrentPalaceEndCountdown() {
    const VPalaceTimeData& season = PalaceData().CurPalaceTime();
    return season.IsRunning() ? GetTimeDataEndCountDown(&season, GetPalaceEndTime(season.PalaceId(), true)) : 0;
}

int Helper::CurrentPalaceStartCountDown() {
    const VPalaceTimeData& season = PalaceData().CurPalaceTime();
    return season.IsPreNotice() ? GetTimeDataEndCountDown(&season, GetPalaceStartTime(season.PalaceId(), true)) : 0;
}

float Helper::GetPalaceEndCountDownForId(int palaceId, bool isCheckOpenOrPre) {
    if (isCheckOpenOrPre && palaceId == CurPalaceId() && PalaceData().CurPalaceTime().IsRunning())
        return static_cast<float>(CurrentPalaceEndCountdown());
    if (!Tables::GetPalaceByID(palaceId)) return 0;
    const PalacePeriod season = seasonOf(palaceId);
    const DateTime now = PalacePeriod::Now();
    if (isCheckOpenOrPre) return season.IsOpen(now) ? static_cast<float>(season.end - now) : 0;
    return static_cast<float>(std::trunc(season.end - now));
}

float Helper::GetPalaceStartCountDownForId(int palaceId, bool isCheckOpenOrPre) {
    if (isCheckOpenOrPre && palaceId == CurPalaceId() && PalaceData().CurPalaceTime().IsPreNotice())
        return static_cast<float>(CurrentPalaceStartCountDown());
    if (!Tables::GetPalaceByID(palaceId)) return 0;
    const PalacePeriod season = seasonOf(palaceId);
    const DateTime now = PalacePeriod::Now();
    if (isCheckOpenOrPre) return season.IsAnnounced(now) ? static_cast<float>(season.start - now) : 0;
    return static_cast<float>(std::trunc(season.start - now));
}

bool Helper::IsPalaceExpired(int palaceId) {
    return PalaceData().IsPalaceExpired(palaceId) || GetPalaceEndCountDownForId(palaceId, false) <= 0;
}

int Helper::GetPalaceChapterStartCountDown(int palaceChapterId) {
    auto record = PalaceData().GetPalaceChapter(palaceChapterId);
    if (record && record->IsPreNotice())
        return GetTimeDataEndCountDown(record, GetPalaceChapterStartTime(palaceChapterId, true));
    return GetPalaceChapterStartCountDown(CurPalaceId(), palaceChapterId);
}

int Helper::GetPalaceChapterStartCountDown(int palaceId, int palaceChapterId) {
    for (ChapterRow chapter : GetCanPreNoticeChapter(palaceId))
        if (chapter->Id == palaceChapterId)
            return static_cast<int>(periodOf(chapter, palaceId).start - PalacePeriod::Now());
    return 0;
}

// ---- chapters ----
List<ChapterRow> Helper::GetPalaceChapterEntries(int palaceId) {
    List<ChapterRow> chapters;
    if (auto palace = Tables::GetPalaceByID(palaceId))
        for (int chapterId : palace->Chapter)
            if (auto chapter = Tables::GetPalaceChapterByID(chapterId)) chapters.push_back(chapter);
    std::ranges::stable_sort(chapters, {},
                             [](ChapterRow chapter) { return GetPalaceChapterStartTime(chapter->Id, true); });
    return chapters;
}

ChapterRow Helper::GetFirstPalaceChapterEntry(int palaceId) { return First(GetPalaceChapterEntries(palaceId)); }

List<ChapterRow> Helper::GetCanRunningChapter(int palaceId) {
    return Where(GetPalaceChapterEntries(palaceId),
                 [=](ChapterRow chapter) { return periodOf(chapter, palaceId).IsOpen(PalacePeriod::Now()); });
}

List<ChapterRow> Helper::GetCanPreNoticeChapter(int palaceId) {
    return Where(GetPalaceChapterEntries(palaceId),
                 [=](ChapterRow chapter) { return periodOf(chapter, palaceId).IsAnnounced(PalacePeriod::Now()); });
}

static Ptr<VPalaceChapterTimeData> lastOf(const List<Ptr<VPalaceChapterTimeData>>& chapters) {
    return chapters.empty() ? nullptr : chapters.back();
}

Ptr<VPalaceChapterTimeData> Helper::GetNewestRunningPalaceChapter() {
    return lastOf(PalaceData().GetRunningPalaceChapters());
}

Ptr<VPalaceChapterTimeData> Helper::GetNewestPalaceChapter() { return lastOf(PalaceData().GetOpenedPalaceChapters()); }

List<ChapterRow> Helper::GetTryEnterPalaceChapters(int palaceId) {
    List<ChapterRow> chapters;
    auto add = [&](ChapterRow chapter) {
        if (chapter && !chapters.Contains(chapter)) chapters.push_back(chapter);
    };
    auto newest = GetNewestRunningPalaceChapter();
    const ChapterRow newestRow = newest ? Tables::GetPalaceChapterByID(newest->PalaceChapterId()) : nullptr;
    if (newest && newest->IsNew()) add(newestRow);
    add(Tables::GetPalaceChapterByID(PalaceData().RecentChapterId));
    add(newestRow);
    if (chapters.empty())
        if (auto running = GetCanRunningChapter(palaceId); !running.empty()) add(running.back());
    if (chapters.empty()) add(GetFirstPalaceChapterEntry(palaceId));
    return chapters;
}
