#include "game/activities/VBaseEventData.h"

#include "engine/data/Codec.h"
#include "game/activities/VEventHelper.h"
#include "game/runtime/GameUtils/Data.h"

void VBaseEventData::SetState(EventState state) {
    _state = state;
    NotifyDataChange();
}

void VBaseEventData::Open(EventState state, bool isNew, const EventDataArgs& args) {
    _state = state;
    if (isNew) {
        _uniqueId = args.UniqueId;
        _eventId = args.EventId;
        NewOpen(args);
    }
    NotifyDataChange();
}

void VBaseEventData::PreNotice(const EventDataArgs& args) {
    _eventId = args.EventId;
    SetState(EventState::Notice);
}

bool VBaseEventData::Close() {
    _state = EventState::Close;
    const bool isFirst = _uniqueId != _closeUniqueId;
    if (isFirst) {
        _closeUniqueId = _uniqueId;
        RealClose();
    }
    NotifyDataChange();
    return isFirst;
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
