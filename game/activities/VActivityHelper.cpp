#include "game/activities/VActivityHelper.h"

#include "game/account/VPrivilegeManager.h"
#include "game/activities/EventNow.h"
#include "game/activities/VCalenderData.h"
#include "game/activities/VCalenderLogic.h"
#include "game/activities/VEventHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryTriggerEventData.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/queries/Search.h"
#include "game/ui/VMainWaitingDialog.h"

// ---- rows ----

bool VActivityHelper::FollowsCalendar(EventRow row) {
    const VActivityType type = TypeOf(row);
    return type == VActivityType::Calender || type == VActivityType::Beginner || type == VActivityType::PalaceBeginner;
}

List<int> VActivityHelper::GetActivitiesWithTag(const std::string& activityTag, const std::string& eventParam) {
    List<int> ids;
    for (auto row : VTableManager::GetEvent().entries)
        if (row->IsWork == 1 && TagOf(row) == activityTag &&
            (eventParam.empty() || row->GetEventParamByIndex(1) == eventParam))
            ids.push_back(row->Id);
    return ids;
}

List<VActivityHelper::EventRow> VActivityHelper::GetEventsByActivityType(VActivityType activityType, bool isCheckWork) {
    return Where(VTableManager::GetEvent().entries,
                 [&](auto row) { return TypeOf(row) == activityType && (!isCheckWork || row->IsWork == 1); });
}

bool VActivityHelper::CheckOwnerEventParamForActivityType(const std::string& eventParam, VActivityType activityType) {
    return !eventParam.empty() &&
           First(GetEventsByActivityType(activityType, true), [&](auto row) { return TagOf(row) == eventParam; });
}

// ---- the state of a row ----

VActivityState VActivityHelper::GetActivityStateForId(int activityId) {
    return StateDict.Get(activityId, VActivityState::NotExist);
}

bool VActivityHelper::IsActivityRunning(int activityId) {
    return VTableManager::GetEventByID(activityId) && IsRunningState(GetActivityStateForId(activityId));
}

bool VActivityHelper::IsActivityPreNoticing(int activityId) {
    return VTableManager::GetEventByID(activityId) && IsPreNoticeState(GetActivityStateForId(activityId));
}

bool VActivityHelper::IsActivityIdUnlock(int activityId) {
    auto row = VTableManager::GetEventByID(activityId);
    if (!row) return false;
    if (VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenBattlePass) &&
        row == VGameTableTools::GetFirstBattlePassEvent())
        return true;
    auto user = VUserData::Current();
    if (row->Level > 0 && user->GetLevel() < row->Level) return false;
    auto room = row->RoomId > 0 ? VTableManager::GetRoomByID(row->RoomId) : nullptr;
    return !room || user->ownedHouses->isRoomUnlocked(room);
}

bool VActivityHelper::IsActivityComming(int activityId) {
    auto calendar = VGameRuntime::GetLogic<VCalenderLogic>();
    return calendar && calendar->IsComming(activityId);
}

bool VActivityHelper::IsActivityShouldRunning(const std::string& activityTag, int& uniqueId) {
    auto calendar = VGameRuntime::GetLogic<VCalenderLogic>();
    for (int id : GetActivitiesWithTag(activityTag)) {
        if (auto period = VUserData::Current()->calenderData->GetRunningEvent(id)) {
            uniqueId = TimeStampOf(period->dateStartTime);
            return true;
        }
        if (auto definition = calendar ? calendar->TryGetRunningEvent(id) : nullptr) {
            uniqueId = TimeStampOf(definition->dateStart);
            Log::Info("[EliteLog] Get Running Event: id:{0},uniqueId:{1},start:{2},end{3}", id, uniqueId,
                      definition->dateStart, definition->dateEnd);
            return true;
        }
    }
    uniqueId = -1;
    return false;
}

List<int> VActivityHelper::CurrentActivities(bool includePrenotice) {
    List<int> ids;
    for (auto& [id, state] : StateDict)
        if (IsRunningState(state) || (includePrenotice && IsPreNoticeState(state))) ids.push_back(id);
    return ids;
}

List<int> VActivityHelper::GetRunningActivities() {
    List<int> ids = CurrentActivities(false);
    std::erase_if(ids, [](int id) { return !IsActivityIdUnlock(id); });
    return ids;
}

// ---- bundles ----

bool VActivityHelper::IsRunningActivityBundle(const std::string& name) {
    return bool(First(VTableManager::GetEvent().entries,
                      [&](auto row) { return row->OtaBundle == name && IsActivityRunning(row->Id); }));
}

bool VActivityHelper::IsActivityResourceLatestAndLoaded(int tableEventId) {
    auto row = VTableManager::GetEventByID(tableEventId);
    return row && !VEventHelper::LacksBundle(row);
}

bool VActivityHelper::IsActivityResourceLatestAndLoaded(const std::string& activityTag) {
    const EventNow now = EventNow::Of(activityTag);
    return now.RunningRow() && now.CanShow();
}

void VActivityHelper::LoadActivityResourceAndDo(int tableEventId, Callback<bool> loadCallback, bool isShowWait) {
    auto row = VTableManager::GetEventByID(tableEventId);
    if (!row || GameUtils::IsConfigStringNull(row->OtaBundle)) return loadCallback(bool(row));
    const Hold waiting = isShowWait ? VMainWaitingDialog::Wait() : Hold();
    auto finish = [tableEventId, bundle = row->OtaBundle, loadCallback, waiting] {
        waiting.End();
        if (!loadCallback) return;
        const bool isLoaded = IsActivityResourceLatestAndLoaded(tableEventId);
        if (isLoaded && BundleDict.Has(tableEventId))
            BundleDict[tableEventId] = VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName(bundle));
        loadCallback(isLoaded);
    };
    RoutineExtensions::Execute(VResourceManagerEx::PreloadResources({row->OtaBundle}, {}), loose(finish));
}

// ---- stories ----

bool VActivityHelper::IsActivityStartStoryPass(const std::string& activityTag) {
    auto row = EventNow::Of(activityTag).RunningRow();
    return !row || VEventHelper::IsEventStoryPass(row->Id, StoryTiming::Start);
}

void VActivityHelper::CheckActivityResetStartStory(int eventId) {
    auto user = VUserData::Current();
    if (!user || !IsActivityRunning(eventId)) return;
    auto story = VEventHelper::StoryOf(eventId, StoryTiming::Start);
    if (story && user->StoryTriggerEventData->CheckResetStoryTrigger(story->Id))
        Log::Info("VActivityLogic VBaseEventLogic CheckActivityResetStartStory eventId:{0} storyId:{1}", eventId,
                  story->Id);
}

List<StoryRow> VActivityHelper::GetUntriggeredStoryForRunningActivity(int roomId) {
    List<StoryRow> stories;
    if (!_isInitialized || !VUserData::Current()->ownedHouses->getUnlockedRoom(roomId)) return stories;
    for (int id : CurrentActivities(false))
        if (IsActivityResourceLatestAndLoaded(id) && !VEventHelper::IsEventStoryPass(id, StoryTiming::Start))
            stories.push_back(VEventHelper::StoryOf(id, StoryTiming::Start));
    return stories;
}
