// The state of each row of the table event, as the VActivityLogic last computed it, and questions about single rows. A
// tag is a row's first parameter: the rows of one feature share it. How a feature's event stands tells the EventNow.
#pragma once
#include "game/activities/ActivityDates.h"
#include "game/activities/ActivityFaces.h"
#include "game/activities/VActivityState.h"
#include "game/resources/VResourceStatus.h"
#include "game/story/StoryRows.h"

// What a row's dates mean. Calender and the last two have none: they run while the VCalenderData holds a period.
enum class VActivityType { Calender, OneOff, Weekly, Monthly, Yearly, Beginner, PalaceBeginner };

inline bool IsRunningState(VActivityState state) {
    return state == VActivityState::Running || state == VActivityState::LocalRunning;
}
inline bool IsPreNoticeState(VActivityState state) {
    return state == VActivityState::PreNotice || state == VActivityState::LocalPreNotice;
}

class VActivityHelper : public ActivityDates, public ActivityFaces {
public:
    static bool IsInitialized() { return _isInitialized; }  // the VActivityLogic lives

    // ---- rows ----
    static std::string TagOf(EventRow row) { return row->GetEventParamByIndex(0); }
    static VActivityType TypeOf(EventRow row) { return static_cast<VActivityType>(row->EventType); }
    static bool FollowsCalendar(EventRow row);
    // Only rows that are switched on.
    static List<int> GetActivitiesWithTag(const std::string& activityTag, const std::string& eventParam = {});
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
    static List<int> GetRunningActivities();  // only those that are unlocked

    // ---- bundles ----
    static bool IsRunningActivityBundle(const std::string& name);
    static bool IsActivityResourceLatestAndLoaded(int tableEventId);
    static bool IsActivityResourceLatestAndLoaded(const std::string& activityTag);
    static void LoadActivityResourceAndDo(int tableEventId, Callback<bool> loadCallback, bool isShowWait);
    static const List<std::string>& BundlesAskedFor() { return ManuallyLoadBundle; }

    // ---- stories ----
    static bool IsActivityStartStoryPass(const std::string& activityTag);
    static void CheckActivityResetStartStory(int eventId);
    static List<StoryRow> GetUntriggeredStoryForRunningActivity(int roomId);

private:
    friend class VActivityLogic;  // decides the states
    friend struct EventNow;       // asks whether there are any yet
    static inline Dict<int, VActivityState> StateDict;
    static inline Dict<int, VResourceStatus> BundleDict;  // of the rows that name one
    static inline List<std::string> ManuallyLoadBundle;   // wanted whatever the state of their rows
    static inline bool _isInitialized = false;
};
