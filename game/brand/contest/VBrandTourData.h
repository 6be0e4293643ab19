// The clubs' contest: what the player has brought to it, and where his club stands.
#pragma once
#include "game/activities/VBaseEventData.h"

class VBrandTourData : public SaveRecord<VBrandTourData, VBaseEventData> {
public:
    using SaveRecord::SaveRecord;
    void NewOpen(const EventDataArgs& args) override;

    // ---- points ----
    int Score() const { return _score; }            // for his present club
    int TotalScore() const { return _totalScore; }  // for all of this period: they open the chests
    int LastCheckedScore() const { return _lastCheckedScore; }
    void AddScore(int points);
    void ClearScore();  // he has joined another club
    void CheckScore();  // the chests have shown the last ones

    // ---- his club's place, from 0; -1: none ----
    int SelfBrandRank() const { return _selfBrandRank; }
    void SetSelfBrandRank(int rank);
    NOT_SAVED(int, LastSelfBrandRank) = -1;  // that the home screen has shown

    // ---- the server's list ----
    // What was known of a period stays. Answers whether anything is new.
    bool UpdateLastRankData(const std::string& rankId, const std::string& period, int64_t stopTime,
                            const std::string& rankSubId);
    void ClearLastRankData();
    int64_t RankCloseTime() const { return _rankCloseTime; }  // milliseconds since 1970; below 1: not known
    const std::string& RankPeriod() const { return _rankPeriod; }
    const std::string& RankId() const { return _rankId; }
    const std::string& RankSubId() const { return _rankSubId; }

    // ---- its end ----
    int SettlementId() const { return _settlementId; }  // the period whose reward is due; below 1: none
    void StartSettlement(int id);
    void CompleteSettlement();
    void ReceiveProcReward(int chestId);
    bool IsProcRewardClaimed(int chestId) const { return _procRewards.Contains(chestId); }

    bool HasPopupBeginDialog() const { return !_isFirstGame; }
    void PopupBeginDialog();

private:
    void ResetData();

    SAVED(int, _score) = 0;
    SAVED(int, _totalScore) = 0;
    SAVED(int, _lastCheckedScore) = 0;
    SAVED(int, _selfBrandRank) = 0;     // each period begins with -1
    SAVED(bool, _isFirstGame) = false;  // the dialog that begins the period is still due
    SAVED(List<int>, _procRewards);
    SAVED(int, _settlementId) = 0;
    SAVED(int64_t, _rankCloseTime) = 0;
    SAVED(std::string, _rankPeriod);
    SAVED(std::string, _rankId);
    SAVED(std::string, _rankSubId);

public:
    SAVED_AS("_isSendBeginBi", Tracked<bool>, IsSendBeginBi) { _userData };
    SAVED_AS("_isSendEndBi", Tracked<bool>, IsSendEndBi) { _userData };
};
