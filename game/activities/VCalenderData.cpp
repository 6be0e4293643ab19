#include "game/activities/VCalenderData.h"

#include "engine/data/Codec.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/VCalenderEvent.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

namespace {
constexpr const char* KEY_RUNNING_PERIODS = "_runningCalenderEvents";

GameDate inWholeHours(GameDate date) { return date.Date().AddSeconds(date.Hour() * VTimeUtils::One_Hour_Second); }

bool periodHasTag(const VCalenderData::Event& period, const std::string& tag) {
    auto row = VTableManager::GetEventByID(period.eventId);
    return row && VActivityHelper::TagOf(row) == tag;
}
}  // namespace

// ---- a period ----

void VCalenderData::Event::Init(int id, int timeline, GameDate start, GameDate end, StableTime stableEnd) {
    eventId = id;
    type = timeline;
    dateStartTime = inWholeHours(start);
    dateEndTime = inWholeHours(end);
    stableEndTime = stableEnd;
}

void VCalenderData::Event::ToJson(JsonWriter& to) const {
    auto write = [&](const char* key, const auto& value) { engine::writeKey(to, key, value, JsonStyle::Plain); };
    write("event", eventId);
    write("type", type);
    write("start", startTime());
    write("end", endTime());
    write("stableEnd", stableEndTime);
    write("silent", silent);
    write("startHour", startHour());
    write("endHour", endHour());
    write("period", period);
}

void VCalenderData::Event::FromJson(const Json& from) {
    auto read = [&](const char* key, auto& value) { return engine::readKey(from, key, value, JsonStyle::Plain); };
    int start = 0, end = 0, startHour = 0, endHour = 0;
    if (!read("event", eventId) || !read("start", start) || !read("end", end) || !read("stableEnd", stableEndTime)) {
        eventId = 0;  // the record drops it
        return;
    }
    read("type", type);
    read("silent", silent);
    read("startHour", startHour);
    read("endHour", endHour);
    read("period", period);
    dateStartTime = GameDate(GameUtils::ConvertStampToDateTime(start, startHour));
    dateEndTime = GameDate(GameUtils::ConvertStampToDateTime(end, endHour));
    MendWronglyAnnouncedEnd();
}

// In June 2021 the server announced the end of one event two hours late.
void VCalenderData::Event::MendWronglyAnnouncedEnd() {
    constexpr int row = 315;
    const GameDate start = GameDate::Of(2021, 6, 7), rightEnd = GameDate::Of(2021, 6, 13, 22);
    if (eventId != row || dateStartTime.Date() != start || dateEndTime == rightEnd) return;
    auto log = [this](const char* when) {
        Log::Info("[CalenderData] ----- {0} fix :startTime:{1},endTime:{2},endHour:{3},stableEndTime:{4}", when,
                  startTime(), endTime(), endHour(), stableEndTime);
    };
    log("before");
    dateEndTime = rightEnd;
    stableEndTime -= 2 * VTimeUtils::One_Hour_Second;
    log("after");
}

// ---- the record ----

VCalenderData::VCalenderData(Ref<VUserData> userData) : SaveRecord(userData) {}

void VCalenderData::ToJson(JsonWriter& to) const {
    List<Event> periods;
    for (auto& period : _runningCalenderEvents) periods.push_back(*period);
    engine::writeKey(to, KEY_RUNNING_PERIODS, periods);
    SaveRecord::ToJson(to);
}

void VCalenderData::FromJson(const Json& from) {
    SaveRecord::FromJson(from);
    List<Event> periods;
    if (!engine::readKey(from, KEY_RUNNING_PERIODS, periods)) return;
    _runningCalenderEvents.clear();
    for (const Event& period : periods)
        if (period.eventId != 0) _runningCalenderEvents.push_back(std::make_shared<Event>(period));
}

std::string VCalenderData::ToString() const {
    std::string text = Format("(\nnormalTime: {0} \n", GameDate::Now());
    for (auto& period : _runningCalenderEvents)
        text += Format("<{0}> end time: {1} -> {2} {3}->{4} stable: {5} (silent:{6})\n", period->eventId,
                       period->startTime(), period->endTime(), ServerTime::Of(period->dateStartTime).Utc(),
                       ServerTime::Of(period->dateEndTime).Utc(), LocalDate::Of(period->stableEndTime), period->silent);
    return text + ")";
}

void VCalenderData::ShowInDebugDialog() const { Send(GameEvents::DebugSetValue::Create("calender", ToString())); }

Shared<VCalenderData::Event> VCalenderData::GetRunningEvent(int eventId) const {
    for (auto& period : _runningCalenderEvents)
        if (period->eventId == eventId) return period;
    return nullptr;
}

bool VCalenderData::IsEventRunning(int eventId, bool includeSilent) const {
    return std::ranges::any_of(_runningCalenderEvents, [&](auto& period) {
        return period->eventId == eventId && (includeSilent || !period->silent);
    });
}

bool VCalenderData::IsEventRunning(const std::string& tag) const {
    return std::ranges::any_of(_runningCalenderEvents, [&](auto& period) { return periodHasTag(*period, tag); });
}

bool VCalenderData::IsTimelineRunning(int type) const {
    return type != 0 && std::ranges::any_of(_runningCalenderEvents, [&](auto& period) { return period->type == type; });
}

// ---- beginning ----

Shared<VCalenderData::Event> VCalenderData::Begin(int eventId, int type, GameDate start, GameDate end,
                                                  StableTime stableEnd) {
    if (IsEventRunning(eventId, false)) return nullptr;
    auto period = std::make_shared<Event>();
    period->Init(eventId, type, start, end, stableEnd);
    _runningCalenderEvents.push_back(period);
    NotifyDataChange();
    return period;
}

bool VCalenderData::RunEvent(const VCalenderEvent& definition) {
    const int remaining = static_cast<int>(definition.dateEnd - GameDate::Now());
    auto period = Begin(definition.eventId, definition.type, definition.dateStart, definition.dateEnd,
                        StableTime::Now() + remaining);
    if (!period) return false;
    period->SetSilent(IsEventSilent(definition));
    period->period = definition.period;
    return true;
}

// Its start is 01:00 of today, whatever the hour is now: so it stands in all saves.
bool VCalenderData::RunBeginnerEvent(int eventId, int duration) {
    const GameDate now = GameDate::Now();
    const GameDate start = now.Date().AddSeconds(VTimeUtils::One_Hour_Second);
    if (!Begin(eventId, BeginnerEventType, start, now.AddSeconds(duration).Date(), StableTime::Now() + duration))
        return false;
    ShowInDebugDialog();
    return true;
}

bool VCalenderData::RunPalaceBeginnerEvent(int eventId, GameDate end, StableTime stableEnd) {
    if (!Begin(eventId, PalaceBeginnerEventType, GameDate::Now(), end, stableEnd)) return false;
    ShowInDebugDialog();
    return true;
}

// ---- ending ----

VCalenderData::Events VCalenderData::TakeOut(const Function<bool(const Event&)>& goes) {
    Events taken;
    for (int i = _runningCalenderEvents.Count() - 1; i >= 0; --i)
        if (goes(*_runningCalenderEvents[i])) taken.push_back(_runningCalenderEvents.Take(i));
    return taken;
}

VCalenderData::Events VCalenderData::EndExpiredEvents() {
    const GameDate now = GameDate::Now();
    const StableTime stableNow = StableTime::Now();
    // After the login it ends in the very second of its end: that is the successor's only chance to start.
    Events expired = TakeOut([&](const Event& period) {
        return VGameRuntime::HasLoggedIn() ? period.dateEndTime <= now : period.stableEndTime < stableNow;
    });
    if (!expired.empty()) NotifyDataChange();
    return expired;
}

VCalenderData::Events VCalenderData::RemoveEventOfType(const std::string& tag) {
    return TakeOut([&](const Event& period) { return periodHasTag(period, tag); });
}

void VCalenderData::RemoveUnSupportedEvent() {
    TakeOut([](const Event& period) { return !VTableManager::GetEventByID(period.eventId); });
}

// ---- silence ----

bool VCalenderData::IsEventSilent(const VCalenderEvent& definition) const {
    return _silentEvents.Contains(definition.eventId) || ServerTime::Now() < _silentTypes.Get(definition.type);
}

void VCalenderData::AddSilentEvent(int eventId) {
    if (_silentEvents.Contains(eventId)) return;
    _silentEvents.push_back(eventId);
    for (auto& period : _runningCalenderEvents)
        if (period->eventId == eventId) period->SetSilent(true);
    NotifyDataChange();
}

void VCalenderData::RemoveSilentEvent(int eventId) {
    if (_silentEvents.Remove(eventId)) NotifyDataChange();
}

void VCalenderData::BeginSilentType(int type, ServerTime endTime) {
    const ServerTime until = std::max(_silentTypes.Get(type, endTime), endTime);
    _silentTypes[type] = until;
    for (auto& period : _runningCalenderEvents)
        if (period->type == type) period->SetSilent(true);
    NotifyDataChange();
}

void VCalenderData::EndSilentType(int type) {
    if (_silentTypes.Remove(type)) NotifyDataChange();
}

void VCalenderData::CheckOldEvent() {
    _oldEventChecked = true;
    NotifyDataChange();
}

void VCalenderData::DebugClean() {
    _runningCalenderEvents.clear();
    _silentTypes.Clear();
    NotifyDataChange();
}

bool VCalenderData::DebugEndEvent(int eventId) {
    return !TakeOut([&](const Event& period) { return period.eventId == eventId; }).empty();
}
