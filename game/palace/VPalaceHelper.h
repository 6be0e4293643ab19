// What others ask about the palace. NOT THERE YET: there is none, unless a test says so.
#pragma once
#include "engine/core/Clock.h"
#include "game/palace/VPalaceTimeState.h"
#include "game/palace/map/IPalaceLevelNode.h"
#include "game/tables/queries/Search.h"

class VPalaceHelper {
public:
    static bool IsCurPalaceResourceDownloadedOrReady(bool /*checkReady*/) { return true; }
    static inline std::string bundle, collectionBundle;
    static std::string CurrentPlaceBundleName() { return bundle; }
    static std::string CollectionBundleName() { return collectionBundle; }
    static bool IsCollectionResourceDownloadedOrReady(bool /*checkReady*/, int /*palaceId*/) { return true; }

    static inline auto state = VPalaceTimeState::NotYetCome;
    static bool IsPalacePreNotice() { return state == VPalaceTimeState::PreNotice; }
    static bool IsPalaceRunning() { return state == VPalaceTimeState::Running; }
    static bool IsPalaceExpired(int /*palaceId*/) { return state == VPalaceTimeState::Expired; }
    static bool CheckEventCanOpen(Row<VTableEvent::Entry> /*event*/) { return true; }
    static int CurPalaceId() { return 0; }
    static int GetPalaceIdByChapterId(int chapterId) { return chapterId < 0 ? -1 : CurPalaceId(); }
    static inline Dict<int, int> chapterOfHouse, chapterOfRoom;
    static int GetPalaceChapterIdByHouseId(int houseId) { return chapterOfHouse.Get(houseId, -1); }
    static int GetPalaceChapterIdByRoomId(int roomId) { return chapterOfRoom.Get(roomId, -1); }
    static Rows<VTablePalaceChapter> GetTryEnterPalaceChapters(int /*palaceId*/) { return {}; }
    static Rows<VTablePalaceChapter> GetCanRunningChapter(int /*palaceId*/) { return {}; }
    static Row<VTablePalaceChapter::Entry> GetFirstPalaceChapterEntry(int /*palaceId*/) {
        return First(VTableManager::GetPalaceChapter().entries);
    }
    static bool GetPalaceRunningUnlock(int /*palaceId*/) { return true; }
    static float GetPalaceStartCountDownForId(int /*palaceId*/, bool /*ofSchedule*/) { return 0; }
    static int GetPalaceChapterStartCountDown(int /*chapterId*/) { return 0; }
    static inline DateTime end;  // in UTC, as the starts are
    static inline Dict<int, DateTime> chapterStarts;
    static DateTime GetPalaceEndTime(int /*palaceId*/, bool /*refreshScale*/) { return end; }
    static DateTime GetPalaceChapterStartTime(int chapterId, bool /*refreshScale*/) {
        return chapterStarts.Get(chapterId);
    }
    static double CurrentPalaceEndCountdown() { return IsPalaceRunning() ? end - Clock::Utc() : 0; }
    static Rows<VTablePalaceChapter> GetPalaceChapterEntries(int /*palaceId*/) {
        return Where(VTableManager::GetPalaceChapter().entries);
    }
    static inline Ref<SceneObject> keyFlyTarget;
    static Ref<SceneObject> GetPalaceKeyFlyTarget() { return keyFlyTarget; }

    // ---- keys that main levels pay ----
    static inline bool IsGetMainLevelKey = false;  // one waits to fly
    static bool ShouldRefreshM3LevelKey() { return false; }
    static bool TryToFlyPalaceKey(const VMatch3::VEraseRuntimeData&) { return false; }
    static bool CheckJumpRoomNotTriggerStory(const std::string& reason) { return reason == "PalaceJumpRoomShowDialog"; }
    static int GetMainPlaceDialogChapterId() { return -1; }
    static int CheckCurEnterResourceDownloadedOrReady(bool /*checkBaseReady*/, bool /*checkChapterReady*/) {
        return -1;
    }
    static int CalcPassedLevelCountAllChapter(int /*ceiling*/, bool /*containsSub*/) { return 0; }
    static bool AnyPassedMainLevel(int /*chapterId*/) { return false; }
    static bool AnyAvailableSubLevel(int /*chapterId*/,
                                     const Function<bool(const Palace::IPalaceLevelNode&)>& /*fits*/) {
        return false;
    }
    static int GetPalaceShowIconMinLevel() { return -1; }
};
