#include "game/activities/VBaseEventData.h"

#include "engine/data/Codec.h"
#include "game/activities/VEventHelper.h"

static bool isOpenOrWaits(EventState state) { return state == EventState::Open || state == EventState::Wait; }

// Some events are refreshed every second, and mostly as they were: that is nothing to save. Nor is whether an open one
// waits, which each start finds out anew.
void VBaseEventData::SetState(EventState state) {
    const EventState before = std::exchange(_eventState, state);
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
