#include "game/brand/treasure/VBrandTreasureData.h"

void VBrandTreasureData::NewOpen(const EventDataArgs& args) {
    VBaseEventData::NewOpen(args);
    ClearData();
}

void VBrandTreasureData::ClearData() {
    _receivedUniqueId = 0;
    _eventCloseTime = 0;
    _rewardGuild.clear();
    _period.clear();
    _settlementId = _rewardRank = _completeTargetScore = -1;
    ResetJoinData();
}

void VBrandTreasureData::ResetJoinData() {
    _score = 0;
    _guildScore = 0;
    LastRank = -1;
    LastShowScore = 0;
    TargetScore = 0;
    IsJoinFirstRequest = false;
    IsNotJoinGuildEvent = false;
    NotifyDataChange();
}

void VBrandTreasureData::AddScore(int points) {
    if (points == 0) return;
    _score += points;
    NotifyDataChange();
}

void VBrandTreasureData::SaveEventStatus(const std::string& period, StableTime closeTime) {
    _period = period;
    _eventCloseTime = closeTime;
    NotifyDataChange();
}

void VBrandTreasureData::SyncScore(int64_t guildScore, int64_t newScore, int64_t maxScore) {
    const int score = std::max(_score, static_cast<int>(newScore));
    const bool isNews = score != _score || guildScore != _guildScore;
    _score = score;
    _guildScore = guildScore;
    if (isNews) NotifyDataChange();
    TargetScore = static_cast<int>(maxScore);
}

void VBrandTreasureData::SaveSettlementData(const std::string& guildId, int rank, int targetScore) {
    _settlementId = UniqueId();
    _rewardGuild = guildId;
    _rewardRank = rank;
    _completeTargetScore = targetScore;
    NotifyDataChange();
}

void VBrandTreasureData::CompletedSettlement() {
    _receivedUniqueId = UniqueId();
    _rewardRank = _settlementId = _completeTargetScore = -1;
    NotifyDataChange();
}

void VBrandTreasureData::ExpireClear() {
    _settlementId = _rewardRank = -1;
    _rewardGuild.clear();
    NotifyDataChange();
}
