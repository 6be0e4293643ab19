// The gift wheel: the period that the player is in, what he has spent in it, and the wheel that this lets him turn.
#pragma once
#include "game/activities/ActivityTypes.h"
#include "game/activities/wheels/VWheelData.h"

class VGiftWheelData : public SaveRecord<VGiftWheelData, OfPlayer> {
public:
    using State = VGiftWheelState;
    VGiftWheelData(Ref<VUserData> userData = nullptr);
    void ToJson(JsonWriter& to) const;
    void FromJson(const Json& from);

    void Open(int eventUniqueId, int tableId, int wheelId);
    void Reopen();  // with all that he had
    void Close();
    State CurState() const { return _state; }
    bool IsOpen() const { return _state == State::OPEN; }
    int EventUniqueId() const { return _eventUniqueId; }
    int TableId() const { return _tableId; }  // of the event
    VWheelData& WheelData() { return _wheelData; }

    // ---- dollars; so many of them earn a spin ----
    bool RecordPurchaseDollar(int price);  // true: he has a spin more
    int DollarsPerSpin() const;
    int DollarsTowardsNext() const { return _totalPurchaseDollar - _convertPurchaseDollar; }

private:
    SAVED(VWheelData, _wheelData) { _userData };
    SAVED(int, _eventUniqueId) = 0;
    SAVED(int, _totalPurchaseDollar) = 0;
    SAVED(int, _convertPurchaseDollar) = 0;
    SAVED(int, _tableId) = 0;
    NOT_SAVED(State, _state) = State::CLOSE;  // saved by its name
};
