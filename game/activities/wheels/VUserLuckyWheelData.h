// The lucky wheel: the period that the player is in, and its chain of wheels, of which he turns one after the other.
#pragma once
#include "game/activities/PeriodRecord.h"
#include "game/activities/wheels/VWheelData.h"

class VUserLuckyWheelData : public SaveRecord<VUserLuckyWheelData, PeriodRecord> {
public:
    VUserLuckyWheelData(Ref<VUserData> userData = nullptr);

    void Open(int identifier, const List<int>& idList);
    int id() const { return _id; }  // the period's start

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
};
