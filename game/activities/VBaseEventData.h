// What every timed event saves: the period that the player is in, and its state. Its VBaseEventLogic moves it.
//
//   class VPicnicData : public SaveRecord<VPicnicData, VBaseEventData> {
#pragma once
#include "game/activities/ActivityTypes.h"
#include "game/playerdata/PlayerRecord.h"

struct EventDataArgs {
    int UniqueId = 0;
    int EventId = 0;
    bool IsBeginner = false;
};

class VBaseEventData : public SaveRecord<VBaseEventData, OfPlayer> {
public:
    static constexpr const char* KEY_EVENT_STATE = "_eventState";

    using SaveRecord::SaveRecord;
    virtual ~VBaseEventData() = default;

    int UniqueId() const { return _uniqueId; }  // the period's start, so a later one is larger; 0: none has opened
    int CloseUniqueId() const { return _closeUniqueId; }
    int EventId() const { return _eventId; }
    EventState State() const { return _state; }
    void SetState(EventState state);
    bool IsRealClose() const { return _uniqueId >= 1 && _uniqueId == _closeUniqueId; }

    virtual void Open(EventState state, bool isNew, const EventDataArgs& args);
    virtual void PreNotice(const EventDataArgs& args);
    virtual bool Close();  // whether it was the period's first

    void ToJson(JsonWriter& to) const;
    void FromJson(const Json& from);

protected:
    // Each once for a period. An override of NewOpen calls this one first.
    virtual void NewOpen(const EventDataArgs& args);
    virtual void RealClose() {}

private:
    void ToBaseJson(JsonWriter& to) const;
    void FromBaseJson(const Json& from);

    SAVED(int, _uniqueId) = 0;
    SAVED(int, _closeUniqueId) = 0;
    SAVED(int, _eventId) = 0;
    NOT_SAVED(EventState, _state) = EventState::Close;  // saved by its name
};
