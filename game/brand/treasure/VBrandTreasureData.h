// The treasure that a club fills together: what the player has brought, and what the server has said of it.
#pragma once
#include "game/activities/VBaseEventData.h"
#include "game/runtime/Clocks.h"

class VBrandTreasureData : public SaveRecord<VBrandTreasureData, VBaseEventData> {
public:
    using SaveRecord::SaveRecord;
    void NewOpen(const EventDataArgs& args) override;
    void ResetJoinData();  // his club is another one now
    void ClearData();      // of the whole period

    // ---- the running period ----
    int Score() const { return _score; }
    int64_t GuildScore() const { return _guildScore; }
    StableTime EventCloseTime() const { return _eventCloseTime; }
    const std::string& Period() const { return _period; }  // the server's name for it
    void AddScore(int points);
    void SaveEventStatus(const std::string& period, StableTime closeTime);
    void SyncScore(int64_t guildScore, int64_t newScore, int64_t maxScore);

    // ---- its reward ----
    int SettlementId() const { return _settlementId; }  // the period whose reward is due; below 1: none
    const std::string& RewardGuild() const { return _rewardGuild; }
    int RewardRank() const { return _rewardRank; }  // among those who have helped, from 0
    int CompleteTargetScore() const { return _completeTargetScore; }
    int ReceiveUniqueId() const { return _receivedUniqueId; }  // the period whose reward he has
    void SaveSettlementData(const std::string& guildId, int rank, int targetScore);
    void CompletedSettlement();
    void ExpireClear();

private:
    SAVED(int, _settlementId) = 0;
    SAVED(std::string, _rewardGuild);
    SAVED(int, _receivedUniqueId) = 0;
    SAVED(int, _score) = 0;
    SAVED(int, _rewardRank) = 0;

public:
    SAVED_AS("_isJoinFirstRequest", Tracked<bool>, IsJoinFirstRequest) { _userData };  // the server knows him

private:
    SAVED(StableTime, _eventCloseTime);
    SAVED(int64_t, _guildScore) = 0;

public:
    SAVED_AS("_lastRank", Tracked<int>, LastRank) { _userData, -1 };  // that he has seen

private:
    SAVED(std::string, _period);

public:
    SAVED_AS("_isNotJoinGuildEvent", Tracked<bool>, IsNotJoinGuildEvent) { _userData };  // it was full when he came
    SAVED_AS("_lastShowScore", Tracked<int>, LastShowScore) { _userData };
    SAVED_AS("_targetScore", Tracked<int>, TargetScore) { _userData };

private:
    SAVED(int, _completeTargetScore) = 0;
};
