// The gift-money lottery: the period that the player is in, his draws of today, and his ticket for the draw at its end,
// with its result.
#pragma once
#include "game/activities/PeriodRecord.h"
#include "game/runtime/Clocks.h"

class VLotteryData : public SaveRecord<VLotteryData, PeriodRecord> {
public:
    using SaveRecord::SaveRecord;

    // ---- its period ----
    void Open(int id);
    int Id() const { return _id; }
    void KeepDates(GameDate begin, GameDate end);  // the server's calendar forgets them at the period's end
    bool HasDates() const { return _endTime > 0; }
    GameDate BeginDate() const;
    GameDate EndDate() const;

    // ---- draws: the first of a day is free, each other one costs a video ----
    int LastLotteryIndex() const;  // how many there were today
    GameDate LastLotteryDate() const;
    int RvCooldown() const;  // seconds until the next video
    bool HasChanceNow() const;
    bool IsDrawDue() const;  // a draw that is free, or paid for with a video
    bool HasCommitedLotteryToday() const { return LastLotteryIndex() != 0; }
    void Clear();  // for testers
    void CommitLottery(int dayIdx, GameDate when);
    bool HasClaimedFreeRewardForDay(int dayIdx) const { return _claimedFreeRewards.Contains(dayIdx); }

    // Videos that he has watched, and whose draws the server has not answered yet.
    SAVED_AS("_owedDraws", Tracked<int>, OwedDraws) { _userData };

    // ---- what the last draw brought ----
    SAVED_AS("_cdKey", Tracked<std::string>, CdKey) { _userData };      // the code of a prize outside the game
    SAVED_AS("_finalId", Tracked<std::string>, FinalId) { _userData };  // his ticket

    // ---- the draw at the end ----
    struct FinalResult {
        bool isLucky = false;
        std::string winnerId;
    };
    std::optional<FinalResult> KnownResult() const;
    void KeepResult(const FinalResult& result);
    bool IsResultAwaited() const { return !FinalId->empty() && !HasFinalResult; }
    SAVED_AS("_hasFinalResult", Tracked<bool>, HasFinalResult) { _userData };      // he has seen it
    SAVED_AS("_isLastResultOwed", Tracked<bool>, IsLastResultOwed) { _userData };  // of the lottery before this one

private:
    SAVED(int, _id) = 0;
    SAVED(int, _beginTime) = 0;  // as dates of the game, in seconds since 1970
    SAVED(int, _endTime) = 0;
    SAVED(bool, _isWinner) = false;
    SAVED(std::string, _winnerId);        // empty: it is not known yet
    SAVED(int, _lastLotteryDateInt) = 0;  // seconds since 1970
    SAVED(int, _lastLotteryDateIndex) = 0;
    SAVED(List<int>, _claimedFreeRewards);  // days of the period, from 0
};
