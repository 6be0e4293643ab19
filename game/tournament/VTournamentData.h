// The level tournament that the player is in, and the one before it until that is settled.
#pragma once
#include "game/activities/VBaseEventData.h"
#include "game/runtime/Clocks.h"

class VTournamentData : public SaveRecord<VTournamentData, OfPlayer> {
public:
    explicit VTournamentData(Ref<VUserData> userData = nullptr);

    // ---- one tournament after the other ----
    void Open(const EventDataArgs& args, int tournamentId);
    bool Close();  // false: this period was closed before
    // expireClear: nobody settles it any more, and a common one leaves no final list. The rank, from 1, and the number
    // of chests that its place pays one after the other are for divisions.
    void CompletedSettlement(bool expireClear, int rank = -1, int chestIdLen = -1);
    void ExpireClear();

    int EventUniqueId() const { return _eventUniqueId; }
    int CloseEventUniqueId() const { return _closeEventUniqueId; }
    int TableEventId() const { return _tableEventId; }  // of a beginners' tournament the row of beginner_event
    int TournamentId() const { return _tournamentId; }
    bool IsBeginner() const { return _isBeginner; }
    int BeginnerRankOpenTime() const { return _beginnerRankOpenTime; }
    int64_t RankCloseTime() const { return _rankCloseTime; }
    int normalOffestWhenRankOpen() const { return _normalOffestWhenRankOpen; }
    void SetRankCloseTime(int64_t closeTime);  // the first one stays

    // ---- score and rank ----
    int score() const { return _score; }
    void AddScore(int delta);
    void RequestDone();  // the server has listed him
    SAVED_AS("_isFirstRequest", bool, isFirstRequest) = true;
    SAVED_AS("_currentRankId", Tracked<std::string>, currentRankId) { _userData };  // the server's group
    SAVED_AS("_curSelfRank", Tracked<int>, CurSelfRank) { _userData };              // from 1; below that: none yet
    SAVED_AS("_lastSelfRank", Tracked<int>, lastSelfRank) { _userData, -1 };
    SAVED_AS("_partners", Tracked<List<std::string>>, partners) { _userData };  // against whom he races

    // ---- moments that are shown once ----
    bool isFirstScore() const { return _isFirstScore == FIRST; }
    bool isFirstRewardRank() const { return _isFirstRewardRank == FIRST; }
    bool isFirstNumOne() const { return _isFirstNumOne == FIRST; }
    void ReachRewardRank() { Reach(_isFirstRewardRank); }
    void ReachNumOne() { Reach(_isFirstNumOne); }
    void ForgetFirstRewardRank() { Forget(_isFirstRewardRank); }
    void ForgetFirstNumOne() { Forget(_isFirstNumOne); }
    SAVED_AS("_isReceiveJoinRankReward", Tracked<bool>, IsReceiveJoinRankReward) { _userData };
    SAVED_AS("_isSendBeginBi", Tracked<bool>, isSendBeginBi) { _userData };
    SAVED_AS("_poped", bool, Poped) = false;  // its dialog has been open

    // ---- chests on the way ----
    bool IsProcRewardClaimed(int idx) const { return _procRewards.Contains(idx); }
    void ReceiveProcReward(int idx);
    void ClearChests() { _procRewards.clear(); }

    // ---- the closed one ----
    SAVED_AS("_lastRankId", Tracked<std::string>, lastRankId) { _userData };  // empty: it is settled
    SAVED_AS("_lastTournamentId", int, LastTournamentId) = 0;
    SAVED_AS("_lastTableEventId", int, LastTableEventId) = 0;
    int64_t lastrankCloseTime() const { return _lastrankCloseTime; }
    bool LastIsBeginner() const { return _lastIsBeginner; }
    const std::string& ProcEndRankId() const { return _procEndRankId; }  // of a race, whose finish can still be seen
    const std::string& EndShowRankId() const { return _endShowRankId; }  // of a list that can still be seen
    SAVED_AS("_endShowStartTime", PhoneTime, EndShowStartTime);          // on the device's clock
    void ClearShow();

    // ---- divisions, from 0 for the lowest; a place pays its chests one after the other, a tournament each ----
    SAVED_AS("_divisionIndex", Tracked<int>, DivisionIndex) { _userData };
    int GetDivReceiveChestIndexByIndex(int slot) const;  // the last one paid in this division; -1: none
    void ChangeReceiveChestIndex(int divIndex, int slot, int chestIdLen);
    void DebugChangeReceiveChestIndex(int slot, int chestIndex, int chestIdLen);

private:
    enum FirstData { NONE, FIRST, NOTFIRST };  // not reached yet, to be shown, shown; the save has the numbers
    void Reach(int& moment);
    void Forget(int& moment);
    void ChangeDivisionIndex(int rank);

    struct ReceivedChest : JsonDataBase<ReceivedChest> {
        SAVED(int, idx) = -1;
        SAVED(int, chestIdx) = -1;
    };
    struct DivisionChests : JsonDataBase<DivisionChests> {
        DivisionChests();
        SAVED(int, divIndex) = -1;
        SAVED(List<ReceivedChest>, chestIndexMap);
    };
    Ptr<const ReceivedChest> FindReceived(int divIndex, int slot) const;
    int& ReceivedAt(int divIndex, int slot);  // -1 when new

    SAVED(int, _score) = 0;
    SAVED(int, _isFirstScore) = NONE;
    SAVED(int, _isFirstRewardRank) = NONE;
    SAVED(int, _isFirstNumOne) = NONE;
    SAVED(int, _eventUniqueId) = 0;
    SAVED(int, _tournamentId) = 0;
    SAVED(int, _tableEventId) = 0;
    SAVED(bool, _isBeginner) = false;
    SAVED(int, _beginnerRankOpenTime) = 0;
    SAVED(int64_t, _rankCloseTime) = 0;
    SAVED(int, _normalOffestWhenRankOpen) = 0;
    SAVED(List<int>, _procRewards);
    SAVED(int, _closeEventUniqueId) = 0;
    SAVED(int64_t, _lastrankCloseTime) = 0;
    SAVED(bool, _lastIsBeginner) = false;
    SAVED(std::string, _procEndRankId);
    SAVED(std::string, _endShowRankId);
    SAVED_AS("divReceiveChestIndexMap", List<DivisionChests>, _received);
};
