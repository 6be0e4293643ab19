// The record of a timed event that ranks its players on the server.
#pragma once
#include "game/activities/VBaseEventData.h"

class VBaseTourData : public SaveRecord<VBaseTourData, VBaseEventData> {
public:
    using SaveRecord::SaveRecord;

    void NewOpen(const EventDataArgs& args) override;
    bool Close() override;
    void CompletedSettlement() { ClearData(); }

    int Score() const { return _score; }
    void AddScore(int score);  // never below 0

    // ---- the server's list ----
    // The player joins it, without points.
    void EnterRank(const std::string& rankId, const std::string& subRankId, int rank, int64_t rankCloseTime);
    // For a player who has not joined by looking at the list: by these it is found once the event is over.
    void NoteList(const std::string& subRankId, int64_t rankCloseTime);
    void UpdateRank(int rank);   // his last rank is the one before
    void SyncRank(int curRank);  // his last rank is the same: there is no climb to show
    bool NotInRank() const { return _rankId.empty() || _curSelfRank < 0; }
    const std::string& RankId() const { return _rankId; }
    const std::string& RankSubId() const { return _rankSubId; }
    int64_t RankCloseTime() const { return _rankCloseTime; }
    int NormalOffsetWhenRankOpen() const { return _normalOffsetWhenRankOpen; }
    int CurSelfRank() const { return _curSelfRank; }    // from 1; below that: none
    int LastSelfRank() const { return _lastSelfRank; }  // from 1; below that: none
    int SettlementId() const { return _settlementId; }  // the period to be settled; below 1: none

private:
    void ClearData();

    SAVED(int, _score) = 0;
    SAVED(std::string, _rankId);
    SAVED(std::string, _rankSubId);
    SAVED(int64_t, _rankCloseTime) = 0;
    SAVED(int, _curSelfRank) = 0;
    SAVED(int, _lastSelfRank) = 0;
    SAVED(int, _normalOffsetWhenRankOpen) = 0;
    SAVED(int, _settlementId) = 0;
};
