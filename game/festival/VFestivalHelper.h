// What others ask about festivals. NOT THERE YET: there are none, unless a test says so.
#pragma once
#include "engine/core/DateTime.h"
#include "game/festival/VFestivalState.h"
#include "game/tables/queries/HouseQueries.h"

class VOwnedHousesData;

class VFestivalHelper {
public:
    static constexpr const char* CURRENT_FESTIVAL_LVL_KEY = "current_festival_level";
    static constexpr const char* CURRENT_FESTIVAL_IS_SPECIAL_LOADING = "current_festival_is_special_loading";
    static std::string FestivalArtResId() { return {}; }
    static bool IsDuringFestivalOvertime() { return !overtime.empty(); }

    static inline std::string latest;
    static inline int latestId = 0;
    static inline bool isLoaded = true;
    static std::string LatestFestival() { return latest; }
    static int LatestFestivalId() { return latestId; }
    static bool IsResourceLoaded(const std::string& /*id; empty: the one that needs them now*/) { return isLoaded; }
    static bool IsResourceDownloaded(const std::string& id) { return IsResourceLoaded(id); }

    static inline std::string running;
    static inline DateTime start, end;
    static std::string CurrentRunningFestival() { return running; }
    static bool FestivalActive() { return !running.empty(); }
    static inline Dict<std::string, DateTime> starts;  // of those that differ from it
    static DateTime GetFestivalStartTime(const std::string& id, bool refreshScale);
    static DateTime GetFestivalEndTime(const std::string& id, bool refreshScale);

    // ---- its time; one that neither runs nor is announced is over ----
    static inline std::string announced, overtime;
    static inline bool isOvertimePurchased = false;
    static inline double leftSecs = 0;
    static bool IsFestivalExpired(const std::string& id) { return id != running && id != announced; }
    static bool IsDuringFestivalOTGenerally(const std::string& id) { return !id.empty() && id == overtime; }
    static bool IsFestivalOvertimeAndPurchased(const std::string& id) {
        return IsDuringFestivalOTGenerally(id) && isOvertimePurchased;
    }
    static int GetFestivalStartCountDown(const std::string& id) { return !id.empty() && id == announced ? 1 : 0; }
    static double GetRunningFestivalLeftSecs(const std::string& /*id*/) { return leftSecs; }
    static VFestivalState GetFestivalState(const std::string& id);

    static bool IsFestivalOvertimeButNotPurchased(const std::string& id) {
        return IsDuringFestivalOTGenerally(id) && !isOvertimePurchased;
    }
    static inline int overtimePacksShown = 0;
    static void ShowFestivalOvertimePack(bool /*showDownloadTip*/, const std::string& /*slot*/) {
        ++overtimePacksShown;
    }
    static double CurrentRunningFestivalLeftSecs() { return leftSecs; }
    static double FestivalOvertimeCountdown() { return leftSecs; }
    static std::string GetFestivalStartTime(const std::string& /*formatId*/, const std::string& /*id*/) { return {}; }

    // ---- its rooms ----
    static std::string CurrentFestivalTemplatePath() { return {}; }
    static int GetFestivalSecondRoomUnlockCountdown(const std::string& /*id*/) { return 0; }
    static int CurrentFestivalSecondRoomUnlockCountdown() { return GetFestivalSecondRoomUnlockCountdown(running); }
    static std::string GetFestivalIdForRoomId(int roomId);     // empty: none
    static int GetFestivalFirstRoomId(const std::string& id);  // -1: none
    static int CurrentFestivalFirstRoom1() { return GetFestivalFirstRoomId(running); }
    static int CurrentFestivalFirstRoom2();  // -2: none
    static Rows<VTableRoom> GetFestivalRooms(const std::string& id) { return HouseQueries::GetFestivalRooms(id); }
    static inline Set<int> deprecatedRooms;
    static const Set<int>& DeprecatedFestivalRoomIds() { return deprecatedRooms; }
    static bool CheckDeprecatedFestivalRoom(int roomId, Ptr<VOwnedHousesData> /*ofFriend*/) {
        return deprecatedRooms.Has(roomId);
    }
    static bool IsRoomIconLoaded() { return true; }
    static bool IsNotOtaResource(const std::string& id);

    // ---- its currency ----
    using Price = std::pair<int, int>;  // in its currency and in gems; -1: not in that
    static inline Price converted{-1, -1};
    static Price ConvertFestivalCurrency(Row<VTableFurnitureGroup::Entry> /*group*/) { return converted; }
    static Price ConvertFestivalCurrency(Row<VTableFurnitureGroup::Entry> /*group*/, int /*index*/) {
        return converted;
    }
    static bool CheckDecorationBuyTwoCurrency(Row<VTableFurnitureGroup::Entry> /*group*/, int /*index*/) {
        return converted.first > 0 && converted.second > 0;
    }
    static int GetFestivalCurrencyCountForId(const std::string& id);
    static inline int totalCost = 0, spentCost = 0, canUnlockCount = 0;
    static int GetAllRoomConsumeCurrencyTotalNum(const std::string& /*id*/) { return totalCost; }
    static int GetUnlockRoomConsumeCurrencyTotalNum(const std::string& /*id*/) { return spentCost; }
    static bool CheckAllRoomFurGroupAndFurBuyComplete(const std::string& /*id*/) { return spentCost >= totalCost; }
    static int GetFestivalCanUnlockCount(const std::string& /*id*/) { return canUnlockCount; }

    // ---- in levels ----
    static std::string FestivalM3RelatedId() { return {}; }
    static bool IsCurrencyEnough(const std::string& /*id*/) { return false; }
    static int CurrentFestivalCurrencyCreatePercent(int /*0: levels, 1: the challenge*/, const std::string& /*id*/) {
        return 0;
    }
    static std::string CurrentFestivalCurrencyIcon() { return {}; }
    static std::string GetStoryTriggerKey(const std::string& id) { return id + "_poped_day"; }
    static std::string GetRecentFestivalIdThatNeedResource() { return running.empty() ? announced : running; }
    static void GetCurrencyEnough(const std::string& /*id*/, int& /*state*/, bool& /*enough*/) {}
    static bool IsFestivalRoomOvertimeButNotPurchased(int /*roomId*/) { return false; }
};
