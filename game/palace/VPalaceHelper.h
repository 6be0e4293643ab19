// What is asked about the palace: the season, its chapters, what is on the device, and where the player is on the maps.
#pragma once
#include "game/palace/PalaceLevelNode.h"
#include "game/palace/PalacePeriod.h"
#include "game/palace/VPalaceTimeState.h"
#include "game/tables/queries/Search.h"

class VBasePalaceTimeData;
class VPalaceChapterTimeData;
class VPalaceData;
class VUserResourceTarget;
namespace Palace {
class IPalaceMap;

// How the map shows a place.
NAMED_ENUM(EPalaceNodeVisibleStatus,
           None,  // a side line that is not in view yet
           Hide, Passed,
           Activated,  // can be played
           Locked,     // in view, not reached
           WaitOpen,   // a side line that wants its keys, or a chest
           Done)       // an open chest
}  // namespace Palace

class VPalaceHelper {
public:
    using PalaceRow = Row<VTablePalace::Entry>;
    using ChapterRow = Row<VTablePalaceChapter::Entry>;
    using IndexKey = Palace::NodeIndexKey;
    using Names = List<std::string>;

    // ---- VPalaceHelper.cpp: the present season ----
    static constexpr int PalaceId = 1;  // in place of the present one, when there is none
    static VPalaceData& PalaceData();
    static int CurPalaceId();
    static VPalaceTimeState CurPalaceTimeState();
    static VPalaceTimeState CurLogicPalaceTimeState();  // as far as the player's level lets him see
    static bool IsPalacePreNotice();
    static bool IsPalaceRunning();
    static bool IsPalaceExpired(int palaceId);
    static bool GetPalacePreNoticeUnlock(int palaceId);  // his level suffices
    static bool GetPalaceRunningUnlock(int palaceId);
    static int GetPalaceShowIconMinLevel();  // -1: there is no palace

    // ---- dates of the tables: on the clock of the game's day, or in UTC ----
    static DateTime GetPalaceStartTime(int palaceId, bool isConvertRefreshKind);
    static DateTime GetPalaceEndTime(int palaceId, bool isConvertRefreshKind);
    static DateTime GetPalacePreNoticeTimeStartTime(int palaceId, bool isConvertRefreshKind);
    static DateTime GetPalaceChapterStartTime(int palaceChapterId, bool isConvertRefreshKind);
    static DateTime GetPalaceChapterPreNoticeTimeStartTime(int palaceChapterId, bool isConvertRefreshKind);
    static int GetUniqueId(DateTime beginDate);  // 20240305
    static int GetPalaceUniqueId(int palaceId);  // 0: no such row
    static int GetChapterUniqueId(int chapterId);
    // The state of a period. One that the record has not opened yet asks, after the login, with the seconds left.
    static VPalaceTimeState CheckTimeGetState(bool& isRunningNew, Ptr<const VBasePalaceTimeData> record,
                                              const PalacePeriod& period,
                                              const Function<VPalaceTimeState(int)>& checkNewOpen);

    // ---- PalaceSchedule.cpp: seconds left; 0 when there is nothing to wait for ----
    static int GetTimeDataEndCountDown(Ptr<const VBasePalaceTimeData> palaceTimeData, DateTime configEndTime);
    static int CurrentPalaceEndCountdown();
    static int CurrentPalaceStartCountDown();
    // With isCheckOpenOrPre only while that row runs or is announced; without it from today on, and below 0 afterwards.
    static float GetPalaceEndCountDownForId(int palaceId, bool isCheckOpenOrPre);
    static float GetPalaceStartCountDownForId(int palaceId, bool isCheckOpenOrPre);
    static int GetPalaceChapterStartCountDown(int palaceChapterId);
    static int GetPalaceChapterStartCountDown(int palaceId, int palaceChapterId);

    // ---- chapters, the earliest first ----
    static const RowList<VTablePalace::Entry>& GetPalaceEntries() { return VTableManager::GetPalace().entries; }
    static List<ChapterRow> GetPalaceChapterEntries(int palaceId);
    static ChapterRow GetFirstPalaceChapterEntry(int palaceId);
    static List<ChapterRow> GetCanRunningChapter(int palaceId);  // by the dates alone
    static List<ChapterRow> GetCanPreNoticeChapter(int palaceId);
    static Ptr<VPalaceChapterTimeData> GetNewestRunningPalaceChapter();
    static Ptr<VPalaceChapterTimeData> GetNewestPalaceChapter();
    static List<ChapterRow> GetTryEnterPalaceChapters(int palaceId);  // the first that is on the device is entered

    // ---- PalaceResources.cpp: bundles. Empty names are content that ships with the app ----
    static inline int CurrentLoadedChapterId = -1;
    static std::string GetPalaceBundleName(int palaceId);
    static std::string CurrentPlaceBundleName() { return GetPalaceBundleName(CurPalaceId()); }
    static std::string GetPalaceOtaPath(int palaceId);
    static std::string CurrentPlaceOtaPath() { return GetPalaceOtaPath(CurPalaceId()); }
    static std::string GetPalaceChapterBundleName(int palaceChapterId);
    static std::string GetPalaceChapterOtaPath(int palaceChapterId);
    static std::string GetPalaceChapterHouseBundleName(int palaceChapterId);
    static std::string GetFirstPalaceChapterHouseBundleName(int palaceId);
    static std::string GetCollectionBundleName(int palaceId);
    static std::string CollectionBundleName();
    static Names GetPreloadResourceBundleNames(int palaceId);  // -1: the present one
    static Names GetEnterResourceBundleNames(int palaceId, int palaceChapterId);

    // Whether they are on the device; with checkReady also loaded.
    static bool IsPalaceResourceDownloadedOrReady(int palaceId, bool checkReady);
    static bool IsCurPalaceResourceDownloadedOrReady(bool checkReady);
    static bool IsPalaceChapterResourceDownloadedOrReady(int palaceChapterId, bool checkReady);
    static bool IsChapterHouseResourceDownloadedOrReady(int palaceChapterId, bool checkReady);
    static bool IsFirstChapterHouseResourceDownloadedOrReady(int palaceId, bool checkReady);
    static bool IsCurFirstChapterHouseResourceDownloadedOrReady(bool checkReady);
    static bool IsCollectionResourceDownloadedOrReady(bool checkReady, int palaceId);  // -1: the present one
    static bool IsPreloadResourceDownloadedOrReady(int palaceId, bool checkReady);     // all but the chapter's own
    static bool IsEnterResourceDownloadedOrReady(int palaceId, int palaceChapterId, bool checkBaseReady,
                                                 bool checkChapterReady);
    static bool IsCurEnterResourceDownloadedOrReady(int palaceChapterId, bool checkBaseReady, bool checkChapterReady);
    static int GetCanEnterNeedResourceChapterId();  // the chapter that is entered now; -1: none can be
    static int CheckCurEnterResourceDownloadedOrReady(bool checkBaseReady, bool checkChapterReady);
    // Goes on when the chapter is there: at once, or after its download. The other is for those without a network.
    static void VerifyChapterResources(int palaceChapterId, Callback<> onValidated, Callback<> onInvalided);

    // ---- PalaceLookups.cpp: what belongs to what; -1: nothing ----
    static int GetPalaceIdByChapterId(int chapterId);
    static int GetPalaceChapterIdByRoomId(int roomId);
    static int GetPalaceIdByRoomId(int roomId) { return GetPalaceIdByChapterId(GetPalaceChapterIdByRoomId(roomId)); }
    static int GetPalaceChapterIdByHouseId(int houseId);
    static List<int> GetPalaceListByChapterId(int chapterId);  // the pieces of its collection
    static int GetMainPlaceDialogChapterId();                  // of the map in view
    static int GetMainPalaceRoomChapterId();                   // of the room in view
    static int GetCurPalaceChapterIdByDialog();
    static bool CheckJumpRoomNotTriggerStory(const std::string& reason) { return reason == "PalaceJumpRoomShowDialog"; }
    static bool CheckEventCanOpen(Row<VTableEvent::Entry> eventEntry);  // offers for newcomers wait for their time
    static bool SendErrorMsg(bool cond, const std::string& value, const std::string& key = "MainPalaceDialog");

    // ---- PalaceMapQueries.cpp: the places of a map ----
    static inline bool LockPassedLevelImmediately = true;             // a level that was just won looks passed at once
    static inline bool LocatePreviousLevelNodeWhenMapLoaded = false;  // these two: for testers
    static inline bool LocateLevelNodeWhenSubLineBecomeToVisible = false;
    static Palace::EPalaceNodeVisibleStatus NodeVisibleStatus(int palaceChapterId, const IndexKey& key);
    // False at the end of a line, where they give the key itself, and for what is no level: Error.
    static bool TryGetNextLevelNodeIndexKey(int palaceChapterId, const IndexKey& indexKey, IndexKey& next);
    static bool TryGetPreviousLevelNodeIndexKey(int palaceChapterId, const IndexKey& indexKey, IndexKey& previous);
    static bool IsTheEndOfLevelLine(int palaceChapterId, const IndexKey& indexKey, bool& outOfRange);
    static IndexKey GetChestIndexByMainIndex(const IndexKey& main) { return {main.sectionIndex, -1, -1, 1}; }
    static IndexKey GetChestIndexBySubIndex(const IndexKey& sub) { return {sub.sectionIndex, sub.mainIndex, -1, 1}; }
    static bool MainIndexIsLess(const IndexKey& a, const IndexKey& b);
    static bool SubIndexIsLess(const IndexKey& a, const IndexKey& b);

    // Levels won before that place; without one, before the place where he is.
    static int CalcPassedLevelCount(int palaceChapterId, const std::optional<IndexKey>& index, bool containsSub);
    static int CalcPassedLevelCountAllChapter(int ceiling, bool containsSub);  // counts no further than needed
    // 0: not counted; 1: main levels; 2: side lines too.
    static void GetLevelCountByPalaceChapterId(int id, int getPassed, int& passedCount, int getTotal, int& totalCount);
    // Of that chapter when it runs, else of all that do.
    static bool AnyPassedMainLevel(int palaceChapterId);
    static bool AnyAvailableSubLevel(int palaceChapterId,
                                     const Function<bool(const Palace::PalaceLevelNode&)>& predicate);
    static void ToChapterNonCheck(int palaceChapterId, Ref<Palace::IPalaceMap> map);

    // ---- PalaceKeys.cpp: side lines that want keys, and where keys come from ----
    struct VPalaceExtraLineWrapper {
        int ChapterID = 0, ExtraLineID = 0;
        bool Unlockable = false;  // he has the keys
        int MainlevelIndex = 0, SectionIndex = 0;
    };
    static inline bool ImmediatelyOpenSubLineOutsideMap = false;
    static inline bool IsGetMainLevelKey = false;  // a won level paid one, which waits to fly
    static bool QuerySubLineOpenableStatus();
    static List<VPalaceExtraLineWrapper> GetAllOpenButLockedExtraLine();
    static List<VPalaceExtraLineWrapper> GetSortedAllOpenButLockedExtraLine();  // those that can be opened first
    static int GetExtraLineTotalKeyNumber();
    static bool ShouldRefreshM3LevelKey();  // he still needs some
    static int GetRoomDecoratedFurnitureCount() { return GetRoomDecoratedFurnitureID().Count(); }
    static List<int> GetRoomDecoratedFurnitureID();  // groups of his newest room
    static int RefreshRoomTotalKeyCount();
    static void SetTotalKeyInRoom();
    static bool HasRefreshRoomKey();
    static Ref<SceneObject> GetPalaceKeyFlyTarget();
    static bool TryToFlyPalaceKey(const VMatch3::VEraseRuntimeData& runtime);
};
