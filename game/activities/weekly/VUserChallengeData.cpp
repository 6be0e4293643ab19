#include "game/activities/weekly/VUserChallengeData.h"

#include "engine/data/Codec.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Data.h"

static constexpr const char* STATE = "_state";

// ---- its period ----

void VUserChallengeData::Begin(int initStep) {
    state = State::OPEN;
    stepLeft = initStep;
    stepUsed = resetStepTimes = 0;
    isNew = true;
    _position = 0;
    _recoveryStartTime = 0;
    _ticketsInChallenge = 0;
    _claimedRewards.clear();
    NotifyDataChange();
}

void VUserChallengeData::OpenNewChallenge(int newId, int initStep) {
    id = newId;
    resetTimes = 0;
    Begin(initStep);
}

void VUserChallengeData::ReopenChallenge(const List<int>& passedBoxes) {
    state = State::OPEN;
    _claimedRewards = passedBoxes;
    NotifyDataChange();
}

void VUserChallengeData::ResetChallenge(int initStep) {
    resetTimes = resetTimes + 1;
    Begin(initStep);
}

void VUserChallengeData::CloseChallenge() {
    state = State::CLOSE;
    isNew = false;
    resetStepTimes = 0;
    _recoveryStartTime = 0;
    _claimedRewards.clear();
    NotifyDataChange();
}

// ---- moves ----

void VUserChallengeData::BeginRecovery(ServerTime time) {
    _recoveryStartTime = time;
    NotifyDataChange();
}

void VUserChallengeData::RecoveryStep(int step) {
    stepLeft = LimitedSum(*stepLeft, step);
    resetStepTimes = resetStepTimes + 1;
    BeginRecovery(0);
}

void VUserChallengeData::AddRewardedStep(int step) {
    stepLeft = LimitedSum(*stepLeft, step);
    _rewardedStep = LimitedSum(_rewardedStep, step);
    BeginRecovery(0);
}

void VUserChallengeData::RecoverTime(int seconds) { BeginRecovery(_recoveryStartTime - seconds); }

// ---- the map ----

void VUserChallengeData::SetPosition(int position) {
    _position = position;
    NotifyDataChange();
}

void VUserChallengeData::ClaimReward(int weeklyChestIdx) {
    if (IsRewardClaimed(weeklyChestIdx)) return;
    _claimedRewards.push_back(weeklyChestIdx);
    NotifyDataChange();
}

void VUserChallengeData::ModifyTicketsInChallenge(int delta) {
    if (delta < 1) return;
    _ticketsInChallenge += delta;
    NotifyDataChange();
}

// ---- its saved form ----

void VUserChallengeData::ToJson(JsonWriter& to) const {
    SaveRecord::ToJson(to);
    engine::writeKey<std::string>(to, STATE, NameOf(*state));
}

void VUserChallengeData::FromJson(const Json& from) {
    std::string name;
    if (engine::readKey(from, STATE, name)) state.Untracked() = GameUtils::TryParseEnum(name, State::CLOSE);
    SaveRecord::FromJson(from);
}
