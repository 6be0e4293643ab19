// The part that records of timed events with rules of their own share: each opens and closes with the event's periods.
#pragma once
#include "game/activities/VPeriodState.h"
#include "game/playerdata/PlayerRecord.h"
#include "game/playerdata/SavedByName.h"

class PeriodRecord : public SaveRecord<PeriodRecord, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    VPeriodState state() const { return _state; }
    bool IsOpen() const { return _state == VPeriodState::OPEN; }
    void Reopen() { SetState(VPeriodState::OPEN); }  // with all that the player had
    void Close() { SetState(VPeriodState::CLOSE); }

private:
    void SetState(VPeriodState state) {
        _state = state;
        NotifyDataChange();
    }

    SAVED_BY_NAME(VPeriodState::CLOSE, _state) = VPeriodState::CLOSE;
};
