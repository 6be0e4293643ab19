// The gift-money lottery: the period that the player is in, his draws of today, and his ticket for the draw at its end.
#pragma once
#include "engine/core/DateTime.h"
#include "game/activities/PeriodRecord.h"

class VLotteryData : public SaveRecord<VLotteryData, PeriodRecord> {
public:
    using SaveRecord::SaveRecord;

    // ---- its period ----
    void Open(int id);
    int Id() const { return _id; }

    // ---- draws: the first of a day is free, each other one costs a video ----
    int LastLotteryIndex() const;  // how many there were today
    DateTime LastLotteryDate() const;
    int RvCooldown() const;  // seconds until the next video
    bool HasChanceNow() const;
    bool IsDrawDue() const;  // one that is free, or paid for
    bool HasCommitedLotteryToday() const { return LastLotteryIndex() != 0; }
    void Clear();  // for testers
    void CommitLottery(int dayIdx, DateTime when);
    bool HasClaimedFreeRewardForDay(int dayIdx) const { return _claimedFreeRewards.Contains(dayIdx); }

    // Videos that he has watched, and whose draws the server has not answered yet.
    SAVED_AS("_owedDraws", Tracked<int>, OwedDraws) { _userData };

    // ---- what the last draw brought ----
    SAVED_AS("_cdKey", Tracked<std::string>, CdKey) { _userData };             // the code of a prize outside the game
    SAVED_AS("_finalId", Tracked<std::string>, FinalId) { _userData };         // his ticket
    SAVED_AS("_hasFinalResult", Tracked<bool>, HasFinalResult) { _userData };  // he has seen it

private:
    SAVED(int, _id) = 0;
    SAVED(int, _lastLotteryDateInt) = 0;  // seconds since 1970
    SAVED(int, _lastLotteryDateIndex) = 0;
    SAVED(List<int>, _claimedFreeRewards);  // days of the period, from 0
};
