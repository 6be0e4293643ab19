#include "game/brand/contest/VBrandTourData.h"

void VBrandTourData::NewOpen(const EventDataArgs& args) {
    VBaseEventData::NewOpen(args);
    ResetData();
    ClearLastRankData();
    LastSelfBrandRank = -1;
    Log::Info("<BrandTour> New Event Open! Id = `{0}', UniqueId = `{1}'!", args.EventId, args.UniqueId);
}

void VBrandTourData::ResetData() {
    IsSendBeginBi.Untracked() = IsSendEndBi.Untracked() = false;
    _isFirstGame = true;
    _score = _totalScore = _lastCheckedScore = 0;
    _selfBrandRank = -1;
    _procRewards.clear();
}

// ---- points ----

void VBrandTourData::AddScore(int points) {
    _score = std::max(0, _score + points);
    _totalScore = std::max(0, _totalScore + points);
    Log::Info("<BrandTour> Add Score To Data. AddNum = `{0}'.", points);
    NotifyDataChange();
}

void VBrandTourData::ClearScore() {
    Log::Info("<BrandTour> Clear Scores.");
    _score = 0;
    _selfBrandRank = LastSelfBrandRank = -1;
    NotifyDataChange();
}

void VBrandTourData::CheckScore() {
    if (std::exchange(_lastCheckedScore, _totalScore) != _totalScore) NotifyDataChange();
}

void VBrandTourData::SetSelfBrandRank(int rank) {
    if (std::exchange(_selfBrandRank, rank) != rank) NotifyDataChange();
}

// ---- the server's list ----

bool VBrandTourData::UpdateLastRankData(const std::string& rankId, const std::string& period, int64_t stopTime,
                                        const std::string& rankSubId) {
    bool isNew = false;
    auto fill = [&](auto& known, const auto& value, bool isEmpty) {
        if (!isEmpty || known == value) return;
        known = value;
        isNew = true;
    };
    fill(_rankCloseTime, stopTime, _rankCloseTime < 1);
    fill(_rankPeriod, period, _rankPeriod.empty());
    fill(_rankId, rankId, _rankId.empty());
    fill(_rankSubId, rankSubId, _rankSubId.empty());
    if (isNew) NotifyDataChange();
    return isNew;
}

void VBrandTourData::ClearLastRankData() {
    _rankCloseTime = -1;
    _rankPeriod.clear();
    _rankId.clear();
    _rankSubId.clear();
    _selfBrandRank = -1;
    NotifyDataChange();
}

// ---- its end ----

void VBrandTourData::StartSettlement(int id) {
    _settlementId = id;
    NotifyDataChange();
}

void VBrandTourData::CompleteSettlement() {
    ClearLastRankData();
    StartSettlement(-1);
}

void VBrandTourData::ReceiveProcReward(int chestId) {
    if (IsProcRewardClaimed(chestId)) return;
    _procRewards.push_back(chestId);
    NotifyDataChange();
}

void VBrandTourData::PopupBeginDialog() {
    if (std::exchange(_isFirstGame, false)) NotifyDataChange();
}
