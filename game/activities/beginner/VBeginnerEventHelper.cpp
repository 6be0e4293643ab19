#include "game/activities/beginner/VBeginnerEventHelper.h"

#include "game/activities/beginner/VBeginnerEventData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/queries/Search.h"

using Events = VBeginnerEventHelper;

static StableTime now() { return StableTime::Now(); }

VBeginnerEventData& Events::BeginnerEventData() { return *VUserData::Current()->beginnerEventData; }
bool Events::SupportBeginnerEvent() {
    auto feature = VGameRuntime::Feature();
    return feature && feature->BeginnerEventOpen == 0 && VUserData::Current();
}

// ---- the one that runs ----
int Events::CurrentEventId() { return SupportBeginnerEvent() ? BeginnerEventData().CurrentEventId() : -1; }
Events::Entry Events::CurrentRunningEvent() {
    return HasRunningBeginnerEvent() ? VTableManager::GetBeginnerEventByID(CurrentEventId()) : nullptr;
}
bool Events::IsBeginnerEventRunningForTag(const std::string& eventParam) {
    auto event = CurrentRunningEvent();
    return event && event->EventParam[0] == eventParam;
}
StableTime Events::GetCurrentEventStartTime() { return BeginnerEventData().CurrentEventStartTime(); }
StableTime Events::GetCurrentEventEndTime() {
    auto event = CurrentRunningEvent();
    if (!event) return StableTime(-1);
    return event->LastTime == 0 ? GetCurrentEventStartTime() : now() + BeginnerEventData().SecondsLeft();
}
int Events::GetCurrentEventCountdown() { return CurrentRunningEvent() ? BeginnerEventData().SecondsLeft() : 0; }
int Events::GetEventUniqueId(int eventId) {
    if (eventId < 1 || eventId != CurrentEventId()) return 0;
    return GetCurrentEventStartTime().Stamp();
}

// ---- all of them ----
bool Events::IsBeginnerEventFinished(int eventId) {
    if (eventId < 1 || BeginnerEventData().PassedEvents().Contains(eventId)) return true;
    auto row = VTableManager::GetBeginnerEventByID(eventId);
    return row && row->IsWork == 0 && eventId != CurrentEventId();
}
VActivityState Events::GetBeginnerEventState(int eventId) {
    if (eventId == CurrentEventId()) return VActivityState::Running;
    return IsBeginnerEventFinished(eventId) ? VActivityState::Expired : VActivityState::NotYetCome;
}
bool Events::BeginnerEventStarted() { return HasRunningBeginnerEvent() || !BeginnerEventData().PassedEvents().empty(); }
bool Events::BeginnerEventsFinished() {
    if (!SupportBeginnerEvent()) return true;
    return !First(VTableManager::GetBeginnerEvent().entries,
                  [](Entry row) { return !IsBeginnerEventFinished(row->Id); });
}

int Events::CountDay() {
    constexpr double dayBegins = 5 * VTimeUtils::One_Hour_Second;
    const LocalDate first(VTimeUtils::TimeIntToDate(VUserData::Current()->LocalRecordDataCreateTime()));
    const LocalDate today = LocalDate::Now().AddSeconds(-dayBegins).Date();
    return std::max(1, static_cast<int>((today - first) / VTimeUtils::One_Day_Second) + 1);
}
int Events::GetNextBeginnerEvent() {
    const int day = CountDay(), level = VUserData::Current()->GetLevel();
    Log::Info("<BeginnerEvent> Current Login Day: {0}", day);
    auto next = First(VTableManager::GetBeginnerEvent().entries, [&](Entry row) {
        return !IsBeginnerEventFinished(row->Id) && row->Level <= level && row->IsWork != 0 && row->StartDay <= day &&
               IsBeginnerEventFinished(row->PreEvent);
    });
    return next ? next->Id : -1;
}

bool Events::IsVeteran() { return BeginnerEventData().PlayerType() == VBeginnerEventData::PlayerTypeEnum::VETERAN; }
bool Events::IsRewardClaimed() { return BeginnerEventData().GotRewardId() > 0; }

bool Events::CanClaimReward() {
    return SupportBeginnerEvent() && BeginnerEventStarted() && !IsRewardClaimed() && !IsVeteran() &&
           !First(VTableManager::GetBeginnerEvent().entries,
                  [](Entry row) { return GetBeginnerEventState(row->Id) == VActivityState::NotYetCome; });
}

bool Events::IsInBeginnerEventCd(const std::string& eventParam) {
    if (!SupportBeginnerEvent()) return false;
    const VBeginnerEventData& data = BeginnerEventData();
    auto config = VGameRuntime::GameConfig();
    // Who has skipped them all has no ends of single events.
    if (data.EndTimeMap().Empty()) return data.AllFinishTime() + config->BeginnerEventCd >= now();
    return data.EndTimeMap().Get(eventParam) + config->EventNewerCommonCd >= now();
}
