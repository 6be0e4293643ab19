// One week of the weekly challenge: where on its map the player is, and the moves that all of its levels share.
#pragma once
#include "game/activities/VPeriodState.h"
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"

class VUserChallengeData : public SaveRecord<VUserChallengeData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    using State = VPeriodState;
    void ToJson(JsonWriter& to) const;
    void FromJson(const Json& from);

    // ---- its period ----
    void OpenNewChallenge(int newId, int initStep);
    void ReopenChallenge(const List<int>& passedBoxes);  // the closed one again, with what he had
    void ResetChallenge(int initStep);                   // begins the present one again at its first level
    void CloseChallenge();
    bool IsOpen() const { return state == State::OPEN; }

    // ---- moves. Whatever brings some ends the wait for more ----
    void BeginRecovery(ServerTime time);
    void RecoveryStep(int step);
    void AddInGameStep(int step) { RecoveryStep(step); }  // bought within a level
    void AddRewardedStep(int step);
    void RemoveInGameSteps(int step) { stepLeft = std::max(0, stepLeft - step); }
    void RecoverTime(int seconds);  // brings the end of the wait nearer

    // ---- the map ----
    void SetPosition(int position);
    bool IsRewardClaimed(int weeklyChestIdx) const { return _claimedRewards.Contains(weeklyChestIdx); }
    void ClaimReward(int weeklyChestIdx);
    void ModifyTicketsInChallenge(int delta);

    int position() const { return _position; }  // in the list of its nodes, and behind it when all is done
    int rewardedStep() const { return _rewardedStep; }
    int64_t ticketsInChallenge() const { return _ticketsInChallenge; }
    ServerTime recoveryStartTime() const { return _recoveryStartTime; }  // 0: no wait runs
    const List<int>& cliamedRewards() const { return _claimedRewards; }

    SAVED_AS("_id", Tracked<int>, id) { _userData };
    NOT_SAVED(Tracked<State>, state) { _userData, State::OPEN };  // saved by its name; a new record begins open
    SAVED_AS("_stepLeft", Tracked<int>, stepLeft) { _userData };
    SAVED_AS("_stepUsed", Tracked<int>, stepUsed) { _userData };
    SAVED_AS("_resetTimes", Tracked<int>, resetTimes) { _userData };
    SAVED_AS("_resetStepsTimes", Tracked<int>, resetStepTimes) { _userData };  // how often moves came back
    SAVED_AS("_isNew", Tracked<bool>, isNew) { _userData };  // until he has seen its start: no moves are charged

private:
    void Begin(int initStep);

    SAVED(int, _rewardedStep) = 0;  // moves that gift boxes have brought, in all weeks together
    SAVED(int, _position) = 0;
    SAVED(int64_t, _ticketsInChallenge) = 0;
    SAVED(ServerTime, _recoveryStartTime);
    SAVED(List<int>, _claimedRewards);
};
