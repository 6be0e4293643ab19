// What every timed event saves: the period that the player is in, and its state. Its VBaseEventLogic moves it.
//
//   class VPicnicData : public SaveRecord<VPicnicData, VBaseEventData> {
#pragma once
#include "game/activities/EventState.h"
#include "game/playerdata/PlayerRecord.h"
#include "game/playerdata/SavedByName.h"

struct EventDataArgs {
    int UniqueId = 0;
    int EventId = 0;
    bool IsBeginner = false;
};

class VBaseEventData : public SaveRecord<VBaseEventData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    virtual ~VBaseEventData() = default;

    int UniqueId() const { return _uniqueId; }  // the period's start, so a later one is larger; 0: none has opened
    int CloseUniqueId() const { return _closeUniqueId; }
    int EventId() const { return _eventId; }
    EventState State() const { return _eventState; }
    void SetState(EventState state);
    bool IsRealClose() const { return _uniqueId >= 1 && _uniqueId == _closeUniqueId; }

    virtual void Open(EventState state, bool isNew, const EventDataArgs& args);
    virtual void PreNotice(const EventDataArgs& args);
    virtual bool Close();  // true once for a period, when it closes for the first time

protected:
    // Both are called once for a period. An override of NewOpen calls this one first.
    virtual void NewOpen(const EventDataArgs& args);
    virtual void RealClose() {}

private:
    SAVED(int, _uniqueId) = 0;
    SAVED(int, _closeUniqueId) = 0;
    SAVED(int, _eventId) = 0;
    SAVED_BY_NAME(EventState::Close, _eventState) = EventState::Close;
};
