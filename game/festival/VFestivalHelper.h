// What everybody asks about festivals. They are known by their PlatformId; an empty one is none.
//
// Their times are those of the game's clock (VTimeUtils::GetNormalRefreshTime): a festival begins at 00:00 of its first
// day there. After it the overtime pass is for sale; who buys that keeps the festival for some more days.
#pragma once
#include "engine/core/DateTime.h"
#include "game/festival/VCurrencyEnoughState.h"
#include "game/festival/VFestivalState.h"
#include "game/tables/queries/HouseQueries.h"

class VGameDialogBase;
class VOwnedHousesData;
class VRoomData;

class VFestivalHelper {
public:
    using Festival = Row<VTableFestival::Entry>;

    // Preferences: the festival of the last login, for the time before the next one.
    static constexpr const char* CURRENT_FESTIVAL_KEY = "current_festival";
    static constexpr const char* CURRENT_FESTIVAL_END_TIME = "current_festival_end_time";  // seconds, as the others
    static constexpr const char* CURRENT_FESTIVAL_BEGIN_TIME = "current_festival_begin_time";
    static constexpr const char* CURRENT_FESTIVAL_NOTICE_TIME = "current_festival_notice_time";
    static constexpr const char* CURRENT_FESTIVAL_LVL_KEY = "current_festival_level";
    static constexpr const char* CURRENT_FESTIVAL_IS_SPECIAL_LOADING = "current_festival_is_special_loading";
    static constexpr const char* CURRENT_FESTIVAL_IS_SPECIAL_TARGET = "current_festival_is_special_target";
    static constexpr const char* FESTIVAL_EXPIRED_KEY_SFX = "_passed";
    static constexpr const char* DETAIL_UI_POPUP_SFX = "_poped_day";

    // ---- FestivalCalendar.cpp: when ----
    static DateTime Now();  // the server's, or the device's before the login
    static DateTime GetFestivalStartTime(const std::string& id,
                                         bool convert);  // convert: on the game's clock, else UTC
    static DateTime GetFestivalEndTime(const std::string& id, bool convert);
    static std::string GetFestivalStartTime(const std::string& formatId, const std::string& id);  // the device's date
    static double GetFestivalStartCountDown(const std::string& id);  // seconds while it is announced, else 0
    static double GetCurFestivalStartCountDown();
    static double GetRunningFestivalLeftSecs(const std::string& id);
    static double CurrentRunningFestivalLeftSecs();
    static bool IsFestivalExpired(const std::string& id);
    static VFestivalState GetFestivalState(const std::string& id);

    // ---- the same: which ----
    static std::string CurrentRunningFestival();  // also the last one, for who has bought its overtime
    static void CurrentRunningFestival(const std::string& id) { _currentRunningFestival = id; }
    static bool FestivalActive();  // one runs, and the player has reached its level
    static std::string LatestFestival();
    static int LatestFestivalId();  // its row
    static DateTime LatestFestivalEndTime();
    static void ClearLatestFestivalOldData();
    static std::string FestivalArtResId();                     // whose art the home wears
    static std::string FestivalM3RelatedId();                  // whose currency levels drop
    static std::string GetRecentFestivalIdThatNeedResource();  // running, announced, or in its overtime
    static std::string GetFestivalIdRunningNeedResource();
    static std::string GetFestivalExpiredKey(const std::string& id) { return id + FESTIVAL_EXPIRED_KEY_SFX; }
    static std::string GetStoryTriggerKey(const std::string& id) { return id + DETAIL_UI_POPUP_SFX; }
    static bool ShouldNotUseExpireKey(const std::string& id) { return id == "doubleeleven_2019"; }
    static inline bool FestivalInfoInitedWhenLogin = false;  // what runs was decided with the server's time

    // ---- FestivalOvertime.cpp ----
    static int FestivalOverTimePackCountdown();  // seconds for which the pass is for sale, or -1
    static int FestivalOvertimeCountdown();      // seconds of the bought pass
    static bool IsDuringFestivalOvertime();      // he has one
    static bool ShouldDisplayOvertimeSalePack(bool needLogin);
    static bool IsDuringFestivalOTGenerally();  // bought or for sale
    static bool IsDuringFestivalOTGenerally(const std::string& id);
    static bool IsFestivalOvertimeButNotPurchased(const std::string& id);
    static bool IsFestivalOvertimeAndPurchased(const std::string& id);
    static bool IsFestivalRoomOvertimeButNotPurchased(int roomId);
    static bool IsFestivalRoomOvertimeAndPurchased(int roomId);

    // ---- FestivalHouse.cpp: its rooms ----
    static int GetFestivalFirstRoomId(const std::string& id);  // -1: none
    static int CurrentFestivalFirstRoom1();                    // -1: none
    static int CurrentFestivalFirstRoom2();                    // -2: none
    static int GetFestivalRoomCount(const std::string& id);
    static Rows<VTableRoom> GetFestivalRooms(const std::string& id);
    static List<Ref<VRoomData>> GetFestivalAllUnlockRooms(const std::string& id);
    static bool CheckFestivalAllUnlockRooms(const std::string& id);  // he has them all, and keeps them
    static int GetFestivalLastUnlockRoomId(const std::string& id);   // -1: none
    static Ref<VRoomData> GetNewestUnlockedRoom(int festivalRowId);
    static bool HasFestivalRoomEntered(int festivalRowId);
    static Ref<VRoomData> GetFestivalRoomData(const std::string& id);  // the first that he has not furnished
    static std::string GetFestivalIdForRoomId(int roomId);             // empty: none
    static Row<VTableItem::Entry> GetItemFestivalForRoomId(int roomId);
    static bool CheckFestivalLastUnlockRoomDecorated(const std::string& id);
    static bool IsFestivalAllRoomsDecorated(int festivalRowId);
    static double GetFestivalSecondRoomUnlockCountdown(const std::string& id);  // seconds; 0: nothing to wait for
    static double CurrentFestivalSecondRoomUnlockCountdown() {
        return GetFestivalSecondRoomUnlockCountdown(CurrentRunningFestival());
    }
    // Rooms of festivals that are over, whose content is no longer kept; of a friend's houses or the player's own.
    static List<int> DeprecatedFestivalRoomIds(Ptr<VOwnedHousesData> friendOwnedHousesData = nullptr);
    static bool CheckDeprecatedFestivalRoom(int roomId, Ptr<VOwnedHousesData> friendOwnedHousesData);
    static bool ShouldShowFestivalRoomShortcut();
    static void RecordDetailDialogOpen();

    // ---- FestivalPrices.cpp: its currency ----
    static int CurrentFestivalCurrencyId();  // of the festival that levels are about; 0: none
    static std::string CurrentFestivalCurrencyIcon();
    static std::string CurrentFestivalCurrencyTitle();
    static int GetFestivalCurrencyCountForId(const std::string& id);
    static int CurrentFestivalCurrencyCreatePercent(bool weeklyChallenge, const std::string& id);
    using Price = std::pair<int, int>;  // in its currency and in gems; -1: not in that
    static Price ConvertFestivalCurrency(Row<VTableFurnitureGroup::Entry> group);
    static Price ConvertFestivalCurrency(Row<VTableFurnitureGroup::Entry> group, int index);  // of a look
    static bool CheckDecorationBuyTwoCurrency(Row<VTableFurnitureGroup::Entry> group, int index);
    static int GetFestivalCanUnlockCount(const std::string& id);  // groups that he can pay; empty: of the running one
    static int GetRoomConsumeCurrencyTotalNum(int roomId);        // what all of it costs
    static int GetAllRoomConsumeCurrencyTotalNum(const std::string& id);
    static int GetUnlockRoomConsumeCurrencyTotalNum(const std::string& id);  // what he has spent
    static bool CheckAllRoomFurGroupAndFurBuyComplete(const std::string& id);
    static bool CheckFilterCompleteFestivalId(const std::string& id) { return id == "qixi_2019"; }  // tells nobody
    static void GetCurrencyEnough(const std::string& id, VCurrencyEnoughState& enoughState, bool& isEnough);
    static bool IsCurrencyEnough(const std::string& id);

    // ---- FestivalResources.cpp: its bundles ----
    static bool IsNotOtaResource(const std::string& id);  // it ships with the game
    static bool IsResourceDownloaded();
    static bool IsResourceLoaded(const std::string& id);  // empty: the one that needs them now
    static bool IsUIResourceDownloaded();
    static bool IsHouseResourceDownloaded();
    static bool IsCharacterDownloaded();
    static bool IsRoomIconLoaded();
    static List<std::string> BundlesOf(const std::string& id);  // its own, then that of its house
    static std::string CurrentFestivalTemplatePath();           // where its templates lie

    // ---- FestivalDialogs.cpp ----
    static Ref<VGameDialogBase> ShowFestivalUi(Festival festival);
    static Ref<VGameDialogBase> ShowFestivalOvertimePack(bool tipIfFail, const std::string& popSlot);

private:
    static std::string storedFestival(const char* sinceKey);
    static void refreshLatest();

    static inline std::string _currentRunningFestival;
    static inline std::string _latestFestival;
    static inline int _latestFestivalId = 0;
    static inline DateTime _latestFestivalEndTime;
    static inline bool _otInfosWriten = false;
};
