#include "game/palace/PalaceSchedule.h"

#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/queries/Search.h"

namespace Tables = VTableManager;
using State = VPalaceTimeState;
using ChapterRow = PalaceSchedule::ChapterRow;

static PalacePeriod seasonOf(int palaceId) {
    const PalacePeriod season = PalacePeriod::OfPalace(palaceId);
    return palaceId == SavedPalace::CurPalaceId() ? season.AsKnownTo(SavedPalace::PalaceData().CurPalaceTime())
                                                  : season;
}

static PalacePeriod periodOf(ChapterRow chapter, int palaceId) {
    const PalacePeriod period = PalacePeriod::OfChapter(chapter->Id, seasonOf(palaceId).end);
    auto record = SavedPalace::PalaceData().GetPalaceChapter(chapter->Id);
    return record ? period.AsKnownTo(*record) : period;
}

// ---- dates ----
GameDate PalaceSchedule::GetPalaceStartTime(int palaceId) {
    auto palace = Tables::GetPalaceByID(palaceId);
    if (!palace) return {};
    return GameDate::Of(palace->StartYear, palace->StartMonth, palace->StartDay);
}

GameDate PalaceSchedule::GetPalaceEndTime(int palaceId) {
    auto palace = Tables::GetPalaceByID(palaceId);
    if (!palace) return {};
    return GameDate::Of(palace->EndYear, palace->EndMonth, palace->EndDay);
}

GameDate PalaceSchedule::GetPalacePreNoticeTimeStartTime(int palaceId) {
    auto palace = Tables::GetPalaceByID(palaceId);
    if (!palace) return {};
    return GetPalaceStartTime(palaceId).AddSeconds(-palace->PreNoticeHours * VTimeUtils::One_Hour_Second);
}

GameDate PalaceSchedule::GetPalaceChapterStartTime(int palaceChapterId) {
    auto chapter = Tables::GetPalaceChapterByID(palaceChapterId);
    if (!chapter) return {};
    return GameDate::Of(chapter->ChapterStartYear, chapter->ChapterStartMonth, chapter->ChapterStartDay);
}

GameDate PalaceSchedule::GetPalaceChapterPreNoticeTimeStartTime(int palaceChapterId) {
    auto chapter = Tables::GetPalaceChapterByID(palaceChapterId);
    if (!chapter) return {};
    return GetPalaceChapterStartTime(palaceChapterId)
        .AddSeconds(-chapter->ChapterPreNoticeHours * VTimeUtils::One_Hour_Second);
}

int PalaceSchedule::GetUniqueId(GameDate beginDate) { return VTimeUtils::TimeToDateInt(beginDate); }
int PalaceSchedule::GetPalaceUniqueId(int palaceId) {
    return Tables::GetPalaceByID(palaceId) ? GetUniqueId(GetPalaceStartTime(palaceId)) : 0;
}

int PalaceSchedule::GetChapterUniqueId(int chapterId) {
    return Tables::GetPalaceChapterByID(chapterId) ? GetUniqueId(GetPalaceChapterStartTime(chapterId)) : 0;
}

// ---- the state of a period ----
State PalaceSchedule::CheckTimeGetState(bool& isRunningNew, Ptr<const VBasePalaceTimeData> record,
                                        const PalacePeriod& period, const Function<State(int)>& checkNewOpen) {
    isRunningNew = false;
    const PalacePeriod known = record ? period.AsKnownTo(*record) : period;
    const GameDate now = PalacePeriod::Now();
    const bool isOnline = VGameRuntime::HasLoggedIn();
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

// ---- seconds left ----
int PalaceSchedule::GetTimeDataEndCountDown(Ptr<const VBasePalaceTimeData> palaceTimeData, GameDate configEndTime) {
    if (!palaceTimeData || !palaceTimeData->IsInit()) return 0;
    if (VGameRuntime::HasLoggedIn() || !palaceTimeData->IsLoginInitStable())
        return static_cast<int>(configEndTime - PalacePeriod::Now());
    const StableTime now = StableTime::Now();
    if (palaceTimeData->IsPreNotice()) return palaceTimeData->StablePreNoticeEndTime() - now;
    return palaceTimeData->IsRunning() ? palaceTimeData->StableEndTime() - now : 0;
}

int PalaceSchedule::CurrentPalaceEndCountdown() {
    const VPalaceTimeData& season = SavedPalace::PalaceData().CurPalaceTime();
    return season.IsRunning() ? GetTimeDataEndCountDown(&season, GetPalaceEndTime(season.PalaceId())) : 0;
}

int PalaceSchedule::CurrentPalaceStartCountDown() {
    const VPalaceTimeData& season = SavedPalace::PalaceData().CurPalaceTime();
    return season.IsPreNotice() ? GetTimeDataEndCountDown(&season, GetPalaceStartTime(season.PalaceId())) : 0;
}

float PalaceSchedule::GetPalaceEndCountDownForId(int palaceId, bool isCheckOpenOrPre) {
    if (isCheckOpenOrPre && palaceId == SavedPalace::CurPalaceId() &&
        SavedPalace::PalaceData().CurPalaceTime().IsRunning())
        return static_cast<float>(CurrentPalaceEndCountdown());
    if (!Tables::GetPalaceByID(palaceId)) return 0;
    const PalacePeriod season = seasonOf(palaceId);
    const GameDate now = PalacePeriod::Now();
    if (isCheckOpenOrPre) return season.IsOpen(now) ? static_cast<float>(season.end - now) : 0;
    return static_cast<float>(std::trunc(season.end - now));
}

float PalaceSchedule::GetPalaceStartCountDownForId(int palaceId, bool isCheckOpenOrPre) {
    if (isCheckOpenOrPre && palaceId == SavedPalace::CurPalaceId() &&
        SavedPalace::PalaceData().CurPalaceTime().IsPreNotice())
        return static_cast<float>(CurrentPalaceStartCountDown());
    if (!Tables::GetPalaceByID(palaceId)) return 0;
    const PalacePeriod season = seasonOf(palaceId);
    const GameDate now = PalacePeriod::Now();
    if (isCheckOpenOrPre) return season.IsAnnounced(now) ? static_cast<float>(season.start - now) : 0;
    return static_cast<float>(std::trunc(season.start - now));
}

bool PalaceSchedule::IsPalaceExpired(int palaceId) {
    return SavedPalace::PalaceData().IsPalaceExpired(palaceId) || GetPalaceEndCountDownForId(palaceId, false) <= 0;
}

int PalaceSchedule::GetPalaceChapterStartCountDown(int palaceChapterId) {
    auto record = SavedPalace::PalaceData().GetPalaceChapter(palaceChapterId);
    if (record && record->IsPreNotice())
        return GetTimeDataEndCountDown(record, GetPalaceChapterStartTime(palaceChapterId));
    return GetPalaceChapterStartCountDown(SavedPalace::CurPalaceId(), palaceChapterId);
}

int PalaceSchedule::GetPalaceChapterStartCountDown(int palaceId, int palaceChapterId) {
    for (ChapterRow chapter : GetCanPreNoticeChapter(palaceId))
        if (chapter->Id == palaceChapterId)
            return static_cast<int>(periodOf(chapter, palaceId).start - PalacePeriod::Now());
    return 0;
}

// ---- chapters ----
List<ChapterRow> PalaceSchedule::GetPalaceChapterEntries(int palaceId) {
    List<ChapterRow> chapters;
    if (auto palace = Tables::GetPalaceByID(palaceId))
        for (int chapterId : palace->Chapter)
            if (auto chapter = Tables::GetPalaceChapterByID(chapterId)) chapters.push_back(chapter);
    std::ranges::stable_sort(chapters, {}, [](ChapterRow chapter) { return GetPalaceChapterStartTime(chapter->Id); });
    return chapters;
}

ChapterRow PalaceSchedule::GetFirstPalaceChapterEntry(int palaceId) { return First(GetPalaceChapterEntries(palaceId)); }

List<ChapterRow> PalaceSchedule::GetCanRunningChapter(int palaceId) {
    return Where(GetPalaceChapterEntries(palaceId),
                 [=](ChapterRow chapter) { return periodOf(chapter, palaceId).IsOpen(PalacePeriod::Now()); });
}

List<ChapterRow> PalaceSchedule::GetCanPreNoticeChapter(int palaceId) {
    return Where(GetPalaceChapterEntries(palaceId),
                 [=](ChapterRow chapter) { return periodOf(chapter, palaceId).IsAnnounced(PalacePeriod::Now()); });
}

List<int> PalaceSchedule::RunningChapterIds(int exceptFor) {
    List<int> ids;
    for (auto chapter : SavedPalace::PalaceData().GetRunningPalaceChapters())
        if (chapter->PalaceChapterId() != exceptFor) ids.push_back(chapter->PalaceChapterId());
    return ids;
}

static Ptr<VPalaceChapterTimeData> lastOf(const List<Ptr<VPalaceChapterTimeData>>& chapters) {
    return chapters.empty() ? nullptr : chapters.back();
}

Ptr<VPalaceChapterTimeData> PalaceSchedule::GetNewestRunningPalaceChapter() {
    return lastOf(SavedPalace::PalaceData().GetRunningPalaceChapters());
}

Ptr<VPalaceChapterTimeData> PalaceSchedule::GetNewestPalaceChapter() {
    return lastOf(SavedPalace::PalaceData().GetOpenedPalaceChapters());
}

List<ChapterRow> PalaceSchedule::GetTryEnterPalaceChapters(int palaceId) {
    List<ChapterRow> chapters;
    auto add = [&](ChapterRow chapter) {
        if (chapter && !chapters.Contains(chapter)) chapters.push_back(chapter);
    };
    auto newest = GetNewestRunningPalaceChapter();
    const ChapterRow newestRow = newest ? Tables::GetPalaceChapterByID(newest->PalaceChapterId()) : nullptr;
    if (newest && newest->IsNew()) add(newestRow);
    add(Tables::GetPalaceChapterByID(SavedPalace::PalaceData().RecentChapterId));
    add(newestRow);
    if (chapters.empty())
        if (auto running = GetCanRunningChapter(palaceId); !running.empty()) add(running.back());
    if (chapters.empty()) add(GetFirstPalaceChapterEntry(palaceId));
    return chapters;
}
