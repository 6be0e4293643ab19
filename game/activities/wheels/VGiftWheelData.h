// The gift wheel: the period that the player is in, what he has spent in it, and the wheel that this lets him turn.
#pragma once
#include "game/activities/PeriodRecord.h"
#include "game/activities/wheels/VWheelData.h"

class VGiftWheelData : public SaveRecord<VGiftWheelData, PeriodRecord> {
public:
    VGiftWheelData(Ref<VUserData> userData = nullptr);

    void Open(int eventUniqueId, int tableId, int wheelId);
    int EventUniqueId() const { return _eventUniqueId; }
    int TableId() const { return _tableId; }  // of the event
    VWheelData& WheelData() { return _wheelData; }

    // ---- money in yuan; so many of them earn a spin ----
    bool RecordPurchaseDollar(int price);  // true: he has a spin more
    int YuanPerSpin() const;
    int YuanTowardsNext() const { return _totalPurchaseDollar - _convertPurchaseDollar; }

private:
    SAVED(VWheelData, _wheelData) { _userData };
    SAVED(int, _eventUniqueId) = 0;
    SAVED(int, _totalPurchaseDollar) = 0;
    SAVED(int, _convertPurchaseDollar) = 0;
    SAVED(int, _tableId) = 0;
};
