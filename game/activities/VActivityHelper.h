// The state of each row of the table event, as the VActivityLogic last computed it, and questions about single rows. A
// tag is a row's first parameter: the rows of one feature share it. How a feature's event stands tells the EventNow.
// Dates are on the refresh clock (UTC+8).
#pragma once
#include "game/activities/ActivityTypes.h"
#include "game/resources/VResourceStatus.h"
#include "game/runtime/Clocks.h"
#include "game/story/StoryRows.h"

// What a row's dates mean. Calender and the last two have none: they run while the VCalenderData holds a period.
enum class VActivityType { Calender, OneOff, Weekly, Monthly, Yearly, Beginner, PalaceBeginner };

inline bool IsRunningState(VActivityState state) {
    return state == VActivityState::Running || state == VActivityState::LocalRunning;
}
inline bool IsPreNoticeState(VActivityState state) {
    return state == VActivityState::PreNotice || state == VActivityState::LocalPreNotice;
}

class VActivityHelper {
public:
    using EventRow = Row<VTableEvent::Entry>;

    static inline Dict<int, VActivityState> StateDict;
    static inline Dict<int, VResourceStatus> BundleDict;  // of the rows that name one
    static inline List<std::string> ManuallyLoadBundle;   // wanted whatever the state of their rows
    static inline bool IsInitialized = false;

    // ---- rows ----
    static std::string TagOf(EventRow row) { return row->GetEventParamByIndex(0); }
    static VActivityType TypeOf(EventRow row) { return static_cast<VActivityType>(row->EventType); }
    static bool FollowsCalendar(EventRow row);
    static List<int> GetActivitiesWithTag(const std::string& activityTag,
                                          const std::string& eventParam = {});  // that are on
    static List<EventRow> GetEventsByActivityType(VActivityType activityType, bool isCheckWork);
    static bool CheckOwnerEventParamForActivityType(const std::string& eventParam, VActivityType activityType);

    // ---- the state of a row ----
    static VActivityState GetActivityStateForId(int activityId);
    static bool IsActivityRunning(int activityId);
    static bool IsActivityPreNoticing(int activityId);
    static bool IsActivityIdUnlock(int activityId);
    static bool IsActivityComming(int activityId);  // within a week

    static bool IsActivityShouldRunning(const std::string& activityTag, int& uniqueId);  // by the calendar alone

    static List<int> CurrentActivities(bool includePrenotice);
    static List<int> GetRunningActivities();  // that are unlocked

    // ---- bundles ----
    static bool IsRunningActivityBundle(const std::string& name);
    static bool IsActivityResourceLatestAndLoaded(int tableEventId);
    static bool IsActivityResourceLatestAndLoaded(const std::string& activityTag);
    static void LoadActivityResourceAndDo(int tableEventId, Callback<bool> loadCallback, bool isShowWait);

    // ---- texts and pictures; empty when there are none ----
    static std::string GetActivityIcon(const std::string& activityTag, const std::string& eventParam = {});
    static std::string GetActivityTitle(const std::string& activityTag);
    static std::string GetActivityDescription(const std::string& activityTag);
    static std::string GetActivityPreNoticeTitle(const std::string& activityTag);
    static std::string GetActivityPreNoticeIcon(const std::string& activityTag);

    // ---- stories ----
    static bool IsActivityStartStoryPass(const std::string& activityTag);
    static void CheckActivityResetStartStory(int eventId);
    static List<StoryRow> GetUntriggeredStoryForRunningActivity(int roomId);

    // ---- VActivityHelperDates.cpp: periods ----
    static GameDate Never() { return GameDate::Of(9999, 12, 31, 23, 59, 59); }
    static GameDate GetActivityNormalRefreshTime(int activityId);
    static GameDate GetActivityNormalRefreshTimeByTag(const std::string& activityTag);
    static GameDate GetCurrentStartDate(int activityId, GameDate date);
    static GameDate GetCurrentEndDate(int activityId, GameDate date);
    static GameDate GetCurrentPreDate(int activityId, GameDate date);
    static GameDate GetNextStartDate(int activityId, GameDate date);  // of a running row: its present start
    static GameDate GetNextEndDate(int activityId, GameDate date);
    static bool CheckActivityIdRunning(int activityId);
    static List<int> GetRunningActivitiesForGivenDate(GameDate date);
    static std::optional<GameDate> AnnouncedStart(EventRow row, GameDate now);  // while its notice is due

    // Seconds since 1970, whatever the device's zone: a period keeps its id when the player travels.
    static int TimeStampOf(GameDate date) { return ServerTime::Of(date).Stamp(); }
    static int GetLoopActivityUniqueId(int eventId);  // 20240309

    // ---- countdowns in seconds; INT32_MAX: no start is known ----
    static int GetActivityIdEndCountdown(int activityId, bool force = false);
    static int GetActivityIdStartCountdown(int activityId);
    static int GetActivityIdStartCountdownPreNotice(int activityId);  // 0 before it is announced
    static int GetActivityEndCountdown(const std::string& activityTag);
    static int GetActivityStartCountdown(const std::string& activityTag);
    static int GetNextStartEventId(const std::string& activityTag, int& countdownTime);  // 0: none
};
