#include "game/activities/VBaseEventLogic.h"

#include "game/activities/EventNow.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/VEventHelper.h"
#include "game/playerdata/VUserData.h"

template <class Heard> void TimedEventLogic::RefreshOnOwn() {
    Listen<Heard>([this](Heard& e) {
        if (e.activityTag == ActivityTag()) RefreshEventState();
    });
}

template <class Heard> void TimedEventLogic::RefreshAndLoadOn() {
    Listen<Heard>([this](Heard&) {
        RefreshEventState();
        TryManuallyLoadEventBundle();
    });
}

void TimedEventLogic::registerEvents() {
    VEventHelper::RegisterEventHandle(Ref<TimedEventLogic>(this));
    Init();
    RefreshOnOwn<GameEvents::ActivityStart>();
    RefreshOnOwn<GameEvents::ActivityEnd>();
    RefreshOnOwn<GameEvents::ActivityStateUpdated>();
    RefreshAndLoadOn<GameEvents::LoginFinished>();
    RefreshOnOwn<GameEvents::ActivityBundleLoaded>();
    RefreshAndLoadOn<GameEvents::ResourceManagerExInitForceDiffed>();
    RefreshAndLoadOn<GameEvents::ResourceManagerExInitResourceReady>();
    RefreshOnOwn<EventBase::RefreshEventState>();
    RefreshEventState();
}

List<StoryTimingData> TimedEventLogic::GetCorrectStoryTimings() const {
    List<StoryTimingData> moments;
    for (bool isEnterHome : {true, false})
        if (auto moment = GetTriggerStoryTiming(isEnterHome)) moments.push_back(*moment);
    return moments;
}

void TimedEventLogic::RefreshEventState() {
    if (!VActivityHelper::IsInitialized() || !Record()) return;
    RefreshEventStateBeforeHandle();
    auto activityState = VActivityState::NotYetCome;
    EventState target = EventState::Open;
    if (GetActivityUniqueId(activityState) == -1)  // LocalPreNotice closes too: before the login nothing is announced
        target = activityState == VActivityState::PreNotice ? EventState::Notice : EventState::Close;

    const EventState before = Record()->State();
    SetEventData(target, activityState);
    Log::Info("[VBaseEventLogic] {0} RefreshEventState {1} -> {2}, activity {3}, UniqueId = '{4}'", ActivityTag(),
              NameOf(before), NameOf(Record()->State()), NameOf(activityState), Record()->UniqueId());

    Send(EventBase::UpdateState::Create(Record()->State(), ActivityTag()));
    if (Record()->State() != EventState::Close) Send(GameEvents::EventOpen::Create(ActivityTag()));
    RefreshEventStateAfterHandle();
}

int TimedEventLogic::GetActivityUniqueId(VActivityState& activityState) {
    const EventNow now = EventNow::Of(ActivityTag());
    activityState = now.State();
    return now.runs ? now.uniqueId : -1;
}

void TimedEventLogic::SetEventData(EventState state, VActivityState activityState) {
    if (!Record()) return Log::Info("[VBaseEventLogic] {0} SetEventData EventData is null", ActivityTag());
    if (state == EventState::Open || state == EventState::Wait) {
        EnterPeriod(state, activityState);
        HandleAfterEventOpen(activityState);
    } else if (state == EventState::Notice) {
        AnnouncePeriod(activityState);
    } else {
        Close();
    }
}

// ---- opening ----

void TimedEventLogic::EnterPeriod(EventState state, VActivityState activityState) {
    const int eventId = GetOpenNewEventId();
    if (eventId == -1) return Log::Info("[VBaseEventLogic] {0} SetEventData eventEntry is null", ActivityTag());
    HandleBeforeEventOpen(eventId);
    const int uniqueId = EventNow::Of(ActivityTag()).uniqueId;
    if (!CheckNewEventOpenCondition(eventId, uniqueId)) return Record()->SetState(state);
    if (IsVerifyCorrectCloseEvent() && !IsEventCorrectClose()) {
        Close();  // a later refresh opens the new one
        return;
    }
    const bool mayOpen = activityState == VActivityState::Running ||
                         (activityState == VActivityState::LocalRunning && IsLocalRunningCanOpenEvent());
    if (!mayOpen) return;
    if (!CheckBlockedOpenEvent(uniqueId, eventId, activityState)) return OpenNewEvent(uniqueId, eventId);
    Record()->SetState(EventState::Close);
    Log::Info("[VBaseEventLogic] {0} SetEventData: Blocked New Open Event !", ActivityTag());
}

int TimedEventLogic::GetOpenNewEventId() {
    auto row = EventNow::Of(ActivityTag()).RunningRow();
    return row ? row->Id : -1;
}

bool TimedEventLogic::CheckNewEventOpenCondition(int, int newUniqueId) { return newUniqueId != Record()->UniqueId(); }

bool TimedEventLogic::CheckBlockedOpenEvent(int, int, VActivityState) {
    if (EventNow::Of(ActivityTag()).isUnlocked) return false;
    Log::Info("[VBaseEventLogic] {0} CheckBlockedOpenEvent not unlock", ActivityTag());
    return true;
}

// A period that began before the last one is not new: the clock was turned back.
void TimedEventLogic::OpenNewEvent(int uniqueId, int eventId) {
    Record()->Open(EventState::Open, Record()->UniqueId() < uniqueId, {.UniqueId = uniqueId, .EventId = eventId});
}

void TimedEventLogic::HandleAfterEventOpen(VActivityState) {
    if (Record()->State() == EventState::Open && MustWait()) Record()->SetState(EventState::Wait);
}

bool TimedEventLogic::MustWait() const {
    auto row = VTableManager::GetEventByID(Record()->EventId());
    if (!row)
        Log::Info("[VBaseEventLogic] {0} HandleAfterEventOpen eventEntry {1} is null", ActivityTag(),
                  Record()->EventId());
    else if (VEventHelper::LacksBundle(row))
        Log::Info("[VBaseEventLogic] {0} HandleAfterEventOpen ota not ready", ActivityTag());
    else if (!VActivityHelper::IsActivityStartStoryPass(ActivityTag()))
        Log::Info("[VBaseEventLogic] {0} HandleAfterEventOpen start story not Pass", ActivityTag());
    else
        return false;
    return true;
}

// ---- announcing ----

void TimedEventLogic::AnnouncePeriod(VActivityState activityState) {
    const int eventId = GetNoticeEventId();
    if (eventId == -1) return Log::Info("[VBaseEventLogic] {0} SetEventData eventEntry is null", ActivityTag());
    if (!IsEventCorrectClose()) {
        Close();
    } else if (CheckBlockNoticeEvent(activityState)) {
        Record()->SetState(EventState::Close);
        Log::Info("[VBaseEventLogic] {0} SetEventData: Blocked Notice Event !", ActivityTag());
    } else {
        Record()->PreNotice({.EventId = eventId});
    }
}

int TimedEventLogic::GetNoticeEventId() {
    const EventNow now = EventNow::Of(ActivityTag());
    return now.IsAnnounced() ? now.row->Id : -1;
}

// ---- closing ----

bool TimedEventLogic::Close() {
    const bool isCertain = VEventHelper::IsActivityAndCalenderInit();
    if (isCertain && Record()->Close()) {
        Log::Info("[VBaseEventLogic] {0} Close Event OK CloseUniqueId = '{1}', UniqueId = '{2}'", ActivityTag(),
                  Record()->CloseUniqueId(), Record()->UniqueId());
        return true;
    }
    Record()->SetState(EventState::Close);
    Log::Info("[VBaseEventLogic] {0} ActivityAndCalender  IsActivityAndCalenderInit:{1} change close state",
              ActivityTag(), isCertain);
    return false;
}

bool TimedEventLogic::IsEventCorrectClose() { return Record()->UniqueId() < 1 || Record()->IsRealClose(); }

// ---- what opens by itself ----

bool TimedEventLogic::StaysClosed(const char* why) const {
    Log::Info("[{0}] OnTryPopDialog: {1}", Type().name, why);
    return false;
}

bool TimedEventLogic::MayOpenByItself() const {
    auto event = VTableManager::GetEventByID(CurrentEventId());
    if (!event) return StaysClosed("current event cfg == null");
    if (VUserData::Current()->GetLevel() < event->Level) return StaysClosed("not reach unlock level");
    return IsEventRunning() || StaysClosed("event not Open");
}

void TimedEventLogic::TryManuallyLoadEventBundle() {
    for (const std::string& name : GetEventManuallyBundleNames()) {
        if (VEventHelper::IsReadyOrNotNeeded(name)) continue;
        Log::Info("[VBaseEventLogic] {0} TryManuallyLoadBundle bundleName:{1}", ActivityTag(), name);
        Send(GameEvents::ActivityLoadBundleManually::Create(name));
    }
}
