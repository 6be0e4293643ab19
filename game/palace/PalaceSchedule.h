// When a season and its chapters are announced, open and over.
#pragma once
#include "game/palace/PalacePeriod.h"
#include "game/palace/VPalaceTimeState.h"
#include "game/runtime/Clocks.h"
#include "game/tables/VTableManager.h"

class VBasePalaceTimeData;
class VPalaceChapterTimeData;

struct PalaceSchedule {
    using PalaceRow = Row<VTablePalace::Entry>;
    using ChapterRow = Row<VTablePalaceChapter::Entry>;

    // ---- dates of the tables ----
    static GameDate GetPalaceStartTime(int palaceId);
    static GameDate GetPalaceEndTime(int palaceId);
    static GameDate GetPalacePreNoticeTimeStartTime(int palaceId);
    static GameDate GetPalaceChapterStartTime(int palaceChapterId);
    static GameDate GetPalaceChapterPreNoticeTimeStartTime(int palaceChapterId);
    static int GetUniqueId(GameDate beginDate);  // 20240305
    static int GetPalaceUniqueId(int palaceId);  // 0: no such row
    static int GetChapterUniqueId(int chapterId);
    // The state of a period. After the login `checkNewOpen` decides, by the seconds left, on a period that runs and
    // that the record has not opened yet.
    static VPalaceTimeState CheckTimeGetState(bool& isRunningNew, Ptr<const VBasePalaceTimeData> record,
                                              const PalacePeriod& period,
                                              const Function<VPalaceTimeState(int)>& checkNewOpen);

    // ---- seconds left; 0 when there is nothing to wait for ----
    static int GetTimeDataEndCountDown(Ptr<const VBasePalaceTimeData> palaceTimeData, GameDate configEndTime);
    static int CurrentPalaceEndCountdown();
    static int CurrentPalaceStartCountDown();
    // With isCheckOpenOrPre only while that row runs or is announced; without it from today on, and below 0 afterwards.
    static float GetPalaceEndCountDownForId(int palaceId, bool isCheckOpenOrPre);
    static float GetPalaceStartCountDownForId(int palaceId, bool isCheckOpenOrPre);
    static bool IsPalaceExpired(int palaceId);
    static int GetPalaceChapterStartCountDown(int palaceChapterId);
    static int GetPalaceChapterStartCountDown(int palaceId, int palaceChapterId);

    // ---- chapters, the earliest first ----
    static const RowList<VTablePalace::Entry>& GetPalaceEntries() { return VTableManager::GetPalace().entries; }
    static List<ChapterRow> GetPalaceChapterEntries(int palaceId);
    static ChapterRow GetFirstPalaceChapterEntry(int palaceId);
    static List<ChapterRow> GetCanRunningChapter(int palaceId);  // by the dates alone
    static List<ChapterRow> GetCanPreNoticeChapter(int palaceId);
    static List<int> RunningChapterIds(int exceptFor = 0);
    static Ptr<VPalaceChapterTimeData> GetNewestRunningPalaceChapter();
    static Ptr<VPalaceChapterTimeData> GetNewestPalaceChapter();
    static List<ChapterRow> GetTryEnterPalaceChapters(int palaceId);  // the first that is on the device is entered
};
