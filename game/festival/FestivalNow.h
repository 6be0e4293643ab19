// Which festival is meant now: one by its dates is not always the one that the player furnishes, or whose art he sees.
#pragma once
#include "game/festival/VFestivalState.h"
#include "game/runtime/Clocks.h"

struct FestivalNow {
    // Preferences: the festival of the last login, for the time before the next one. Its times are seconds.
    static constexpr const char* CURRENT_FESTIVAL_KEY = "current_festival";
    static constexpr const char* CURRENT_FESTIVAL_END_TIME = "current_festival_end_time";
    static constexpr const char* CURRENT_FESTIVAL_BEGIN_TIME = "current_festival_begin_time";
    static constexpr const char* CURRENT_FESTIVAL_NOTICE_TIME = "current_festival_notice_time";
    static constexpr const char* CURRENT_FESTIVAL_LVL_KEY = "current_festival_level";
    static constexpr const char* CURRENT_FESTIVAL_IS_SPECIAL_LOADING = "current_festival_is_special_loading";
    static constexpr const char* CURRENT_FESTIVAL_IS_SPECIAL_TARGET = "current_festival_is_special_target";
    static constexpr const char* FESTIVAL_EXPIRED_KEY_SFX = "_passed";

    // ---- whose rooms he furnishes: the one that runs, or the last one while he has its pass ----
    static std::string CurrentRunningFestival();
    static double CurrentRunningFestivalLeftSecs();
    static bool FestivalActive();  // there is one, and the player has reached its level

    // ---- the one that runs by its dates: the VFestivalLogic says so, and nobody else ----
    static void SetRunningFestival(const std::string& id) { _currentRunningFestival = id; }
    static bool FestivalInfoInitedWhenLogin() { return _isInitedWhenLogin; }  // it was decided with the server's time
    static void NoteInitedWhenLogin() { _isInitedWhenLogin = true; }
    static std::string GetFestivalExpiredKey(const std::string& id) { return id + FESTIVAL_EXPIRED_KEY_SFX; }
    static bool IsMarkedAsOver(const std::string& id);
    // The festival for which the mark does not count.
    static bool ShouldNotUseExpireKey(const std::string& id) { return id == "doubleeleven_2019"; }

    // ---- the last that has begun, over or not ----
    static std::string LatestFestival();
    static int LatestFestivalId();  // its row
    static GameDate LatestFestivalEndTime();
    static void ClearLatestFestivalOldData();

    // ---- for single purposes ----
    static std::string FestivalArtResId();                     // whose art the home wears
    static std::string FestivalArtForPlayer();                 // FestivalArtResId, or empty while his level is too low
    static std::string FestivalM3RelatedId();                  // whose currency levels drop
    static std::string GetRecentFestivalIdThatNeedResource();  // running, announced, or in its overtime
    static std::string GetFestivalIdRunningNeedResource();     // running, if only by its dates; else FestivalArtResId
    static double GetCurFestivalStartCountDown();
    static VFestivalState GetFestivalState(const std::string& id);

private:
    static std::string storedFestival(const char* sinceKey);
    static void refreshLatest();
    static Row<VTableFestival::Entry> followLatest();  // none: it is still the one that is known
    static void recallLatest();
    static void noteLatest(const VTableFestival::Entry& latest);

    static inline std::string _currentRunningFestival;
    static inline bool _isInitedWhenLogin = false;
    static inline std::string _latestFestival;
    static inline int _latestFestivalId = 0;
    static inline GameDate _latestFestivalEndTime;
    static inline bool _isLatestNoted = false;
};
