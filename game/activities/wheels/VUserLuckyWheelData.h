// The lucky wheel: the period that the player is in, and its chain of wheels, of which he turns one after the other.
#pragma once
#include "game/activities/ActivityTypes.h"
#include "game/activities/wheels/VWheelData.h"

class VUserLuckyWheelData : public SaveRecord<VUserLuckyWheelData, OfPlayer> {
public:
    using State = VPeriodState;
    VUserLuckyWheelData(Ref<VUserData> userData = nullptr);
    void ToJson(JsonWriter& to) const;
    void FromJson(const Json& from);

    void Open(int identifier, const List<int>& idList);
    void Reopen();  // with the wheels as they were
    void Close();
    int id() const { return _id; }  // the period's start
    State state() const { return _state; }
    bool IsOpen() const { return _state == State::OPEN; }

    bool SwitchWheel(int no);  // false: that was the last one
    int wheelNo() const { return _wheelNo; }
    const List<int>& wheelIds() const { return _wheelIds; }
    bool usedUp() const { return _wheelNo >= _wheelIds.Count(); }
    VWheelData& currentWheelData() { return _currentWheelData; }
    SAVED_AS("_popUp", Tracked<bool>, popUp) { _userData };  // it has opened by itself once

private:
    SAVED(int, _id) = 0;
    SAVED(int, _wheelNo) = 0;
    SAVED(List<int>, _wheelIds);
    SAVED(VWheelData, _currentWheelData) { _userData };
    NOT_SAVED(State, _state) = State::CLOSE;  // saved by its name
};
