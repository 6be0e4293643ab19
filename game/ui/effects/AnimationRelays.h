// What the events of a clip call when they shall reach further than the clip's own object. No screen has one yet.
//
//   "events": {"0.4": "LinkEvent 0"}
#pragma once
#include "game/runtime/VComponentBase.h"

// Tells the whole game.
class VAniEventTrigger : public VComponentBase {
public:
    void OnTrigger(int value);
    CALLED(OnTrigger, value) { OnTrigger(ParseInt(value)); }
};

// Makes the calls that the template lists: "_events": [["girl/OnPlaySkeletonAnimation wave", "OnClose"]]. Each goes to
// the nearest one that has the method, from this object or the named one below it upwards.
class VAnimCallDeliver : public Component {
public:
    PROP(List<List<std::string>>, _events);
    void CallByIndex(int index);
    CALLED(CallByIndex, index) { CallByIndex(ParseInt(index)); }
};

// Calls what code has left with it.
class VAnimationEvent : public VComponentBase {
public:
    void AddEvent(Callback<> callback) { callbackList.push_back(std::move(callback)); }
    void ClearEvent() { callbackList.clear(); }
    void LinkEvent(int index) {
        if (callbackList.Has(index)) callbackList[index]();
    }
    CALLED(LinkEvent, index) { LinkEvent(ParseInt(index)); }

    List<Callback<>> callbackList;
};
