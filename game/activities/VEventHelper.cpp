#include "game/activities/VEventHelper.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/VCalenderLogic.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/EventStories.h"
#include "game/story/VStoryTriggerEventData.h"
#include "game/tables/VGameTableTools.h"

static std::string classOfHandle(const Ref<IEventHandle>& handle) {
    auto component = dynamic_cast<const Component*>(&*handle);
    return component ? std::string(component->Type().name) : "";
}

void VEventHelper::RegisterEventHandle(Ref<IEventHandle> handle) {
    if (!handle) return;
    const std::string tag = handle->ActivityTag();
    if (tag.empty())
        return Log::Error("<VEventHelper VBaseEventLogic> RegisterEventHandle {0} activityTag is null",
                          classOfHandle(handle));
    if (_eventHandles.Get(tag)) return;
    Log::Info("<VEventHelper VBaseEventLogic> RegisterEventHandle {0} register success", tag);
    _eventHandles[tag] = handle;
}

void VEventHelper::DumpEventHandlers() {
    std::string text = "<DumpHandlers>";
    for (auto& [tag, handle] : _eventHandles)
        if (handle) text += Format("\n> {0} - {1} - {2}", tag, handle->ActivityTag(), classOfHandle(handle));
    Log::Info(text);
}

bool VEventHelper::IsEventRunning(int eventId) {
    for (auto& [tag, handle] : _eventHandles)
        if (handle && handle->IsEventRunning() && handle->CurrentEventId() == eventId) return true;
    return false;
}

bool VEventHelper::IsEventRunning(const std::string& activityTag) {
    auto handle = _eventHandles.Get(activityTag);
    return handle && handle->IsEventRunning();
}

bool VEventHelper::IsActivityAndCalenderInit() {
    return VGameRuntime::HasLoggedIn() && VActivityHelper::IsInitialized() && VCalenderLogic::Initialized();
}

// ---- bundles ----

bool VEventHelper::IsEventResReady(int eventId) {
    auto row = VTableManager::GetEventByID(eventId);
    if (!row) Log::Error("<EventHelper> Invalid event entry for id = {0}!", eventId);
    return row && !LacksBundle(row);
}

bool VEventHelper::IsOtaDownloadedOrReady(const std::string& bundleName, bool checkReady) {
    return !bundleName.empty() &&
           IsThere(VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName(bundleName)), checkReady);
}

bool VEventHelper::IsReadyOrNotNeeded(const std::string& bundleName) {
    return GameUtils::IsConfigStringNull(bundleName) || IsOtaDownloadedOrReady(bundleName, true);
}

std::string VEventHelper::WidgetPath(const std::string& bundleName, const std::string& name) {
    return (GameUtils::IsConfigStringNull(bundleName) ? "" : "Event/" + bundleName + "/") + "Widgets/" + name;
}

// ---- stories ----

StoryRow VEventHelper::StoryOf(int eventId, StoryTiming timing) {
    return VGameTableTools::GetActivityStoryForStoryTiming(eventId, static_cast<int>(timing));
}

List<StoryRow> VEventHelper::GetUntriggeredStoryForEventHandle(int roomId, bool isEnterHome,
                                                               const std::string& activityTag, bool ignoreRes) {
    List<StoryRow> stories;
    auto user = VUserData::Current();
    if (!user || !user->ownedHouses->getUnlockedRoom(roomId)) return stories;
    for (auto& [tag, handle] : _eventHandles) {
        if (!handle || (!activityTag.empty() && tag != activityTag)) continue;
        auto moment = handle->GetTriggerStoryTiming(isEnterHome);
        auto row = moment ? VTableManager::GetEventByID(moment->EventId) : nullptr;
        if (!row) continue;
        const int timing = static_cast<int>(moment->Timing);
        if (moment->CheckResState && !ignoreRes && LacksBundle(row)) {
            Log::Info(
                "<VEventHelper VBaseEventLogic> GetUntriggeredStoryForEventHandle Ota not Ready eventId:{0} "
                "Timing:{1} CheckResState:{2}",
                row->Id, timing, moment->CheckResState);
        } else if (auto story = StoryOf(row->Id, moment->Timing)) {
            Log::Info(
                "<VEventHelper VBaseEventLogic> GetUntriggeredStoryForEventHandle Ota Ready eventId:{0} "
                "Timing:{1} CheckResState:{2} storyId:{3} ignoreRes:{4}",
                row->Id, timing, moment->CheckResState, story->Id, ignoreRes);
            stories.push_back(story);
        }
    }
    return stories;
}

bool VEventHelper::IsEventStoryPass(int eventId, StoryTiming storyTiming) {
    auto user = VUserData::Current();
    auto story = StoryOf(eventId, storyTiming);
    return !user || !story || user->StoryTriggerEventData->IsStoryTriggerPass(story->Id);
}

void VEventHelper::CheckActivityResetStorys() {
    auto user = VUserData::Current();
    if (!user) return;
    Dict<std::string, int> forced, seen;  // the event of each story
    for (auto& [tag, handle] : _eventHandles) {
        if (!handle) continue;
        for (const StoryTimingData& moment : handle->GetCorrectStoryTimings()) {
            auto story = StoryOf(moment.EventId, moment.Timing);
            if (!story) continue;
            if (moment.IsForceResetStory) forced[story->Id] = moment.EventId;
            seen[story->Id] = moment.EventId;
        }
    }
    auto& triggers = *user->StoryTriggerEventData;
    for (auto& [storyId, eventId] : forced) {
        triggers.ResetStory(storyId);
        Log::Info("<VEventHelper VBaseEventLogic> force CheckActivityResetStorys eventId:{0} storyId:{1}", eventId,
                  storyId);
    }
    for (auto& [storyId, eventId] : seen)
        if (!triggers.IsStoryTriggerPass(storyId) && triggers.CheckResetStoryTrigger(storyId))
            Log::Info("<VEventHelper VBaseEventLogic> CheckActivityResetStorys eventId:{0} storyId:{1}", eventId,
                      storyId);
}

void VEventHelper::ResetAllEventStory(int eventId) {
    auto user = VUserData::Current();
    if (!user) return;
    for (auto story : VGameTableTools::GetAllActivityStoryForStoryTiming(eventId))
        user->StoryTriggerEventData->ResetStory(story->Id);
}

bool VEventHelper::CheckStoryTriggerPushDialog(const std::string& storyId) {
    auto story = VTableManager::GetStoryByID(storyId);
    auto row = story ? VTableManager::GetEventByID(EventIdOf(story)) : nullptr;
    auto handle = row ? _eventHandles.Get(VActivityHelper::TagOf(row)) : nullptr;
    return !handle || handle->CheckStoryTriggerEventPushDialog(storyId);
}
