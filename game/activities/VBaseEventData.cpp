#include "game/activities/VBaseEventData.h"

#include "engine/data/Codec.h"
#include "game/activities/VEventHelper.h"
#include "game/runtime/GameUtils/Data.h"

static bool isOpenOrWaits(EventState state) { return state == EventState::Open || state == EventState::Wait; }

// Some events are refreshed every second, and mostly as they were: that is nothing to save. Nor is whether an open one
// waits, which each start finds out anew.
void VBaseEventData::SetState(EventState state) {
    const EventState before = std::exchange(_state, state);
    if (before != state && !(isOpenOrWaits(before) && isOpenOrWaits(state))) NotifyDataChange();
}

void VBaseEventData::Open(EventState state, bool isNew, const EventDataArgs& args) {
    SetState(state);
    if (!isNew) return;
    _uniqueId = args.UniqueId;
    _eventId = args.EventId;
    NewOpen(args);
    NotifyDataChange();
}

void VBaseEventData::PreNotice(const EventDataArgs& args) {
    if (std::exchange(_eventId, args.EventId) != args.EventId) NotifyDataChange();
    SetState(EventState::Notice);
}

bool VBaseEventData::Close() {
    SetState(EventState::Close);
    if (_uniqueId == _closeUniqueId) return false;
    _closeUniqueId = _uniqueId;
    RealClose();
    NotifyDataChange();
    return true;
}

void VBaseEventData::NewOpen(const EventDataArgs&) { VEventHelper::ResetAllEventStory(_eventId); }

void VBaseEventData::ToJson(JsonWriter& to) const {
    SaveRecord::ToJson(to);
    ToBaseJson(to);
}

void VBaseEventData::FromJson(const Json& from) {
    FromBaseJson(from);
    SaveRecord::FromJson(from);
}

void VBaseEventData::ToBaseJson(JsonWriter& to) const {
    engine::writeKey<std::string>(to, KEY_EVENT_STATE, NameOf(_state));
}

void VBaseEventData::FromBaseJson(const Json& from) {
    std::string name;
    if (engine::readKey(from, KEY_EVENT_STATE, name)) _state = GameUtils::TryParseEnum(name, EventState::Close);
}
