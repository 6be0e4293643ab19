// The weekly challenge. NOT THERE YET: it only keeps what the save holds, and answers what others ask.
#pragma once
#include "game/activities/ActivityTypes.h"
#include "game/playerdata/PlayerRecord.h"

class VUserChallengeData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    bool isNew = false;
    VPeriodState state = VPeriodState::CLOSE;
    int64_t ticketsInChallenge = 0;
    void ModifyTicketsInChallenge(int delta) { ticketsInChallenge += delta; }
    int id = 0, stepLeft = 0, stepUsed = 0, resetTimes = 0;
    void AddInGameStep(int moves) {
        stepLeft = LimitedSum(stepLeft, moves);
        ++resetTimes;
    }
};
