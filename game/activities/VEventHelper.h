// Reaches the logics of timed events by their tags, and tells whether an event can be played.
#pragma once
#include "game/activities/IEventHandle.h"
#include "game/story/StoryRows.h"

class VEventHelper {
public:
    static void RegisterEventHandle(Ref<IEventHandle> handle);  // the first of a tag stays
    static void DumpEventHandlers();
    static bool IsEventRunning(int eventId);
    static bool IsEventRunning(const std::string& activityTag);

    static bool IsActivityAndCalenderInit();  // before that, "not running" may only mean "not known yet"

    // ---- bundles ----
    static bool IsEventResReady(int eventId);
    static bool IsOtaDownloadedOrReady(const std::string& bundleName, bool checkReady);  // false without a name
    static bool IsReadyOrNotNeeded(const std::string& bundleName);
    // A template of an event that may have a bundle; without one it ships with the game.
    static std::string WidgetPath(const std::string& bundleName, const std::string& name);
    static bool LacksBundle(Row<VTableEvent::Entry> row) { return !IsReadyOrNotNeeded(row->OtaBundle); }

    // ---- stories ----
    // Despite its name also stories that have passed. An empty tag asks all logics.
    static List<StoryRow> GetUntriggeredStoryForEventHandle(int roomId, bool isEnterHome,
                                                            const std::string& activityTag, bool ignoreRes);
    static bool IsEventStoryPass(int eventId, StoryTiming storyTiming);  // true when there is none
    static void CheckActivityResetStorys();
    static void ResetAllEventStory(int eventId);
    static bool CheckStoryTriggerPushDialog(const std::string& storyId);
    static StoryRow StoryOf(int eventId, StoryTiming timing);

private:
    static inline Dict<std::string, Ref<IEventHandle>> _eventHandles;
};
