#include "game/tournament/VBaseTourData.h"

#include "game/runtime/VTimeUtils.h"

void VBaseTourData::NewOpen(const EventDataArgs& args) {
    VBaseEventData::NewOpen(args);
    ClearData();
}

void VBaseTourData::ClearData() {
    _score = 0;
    _rankId.clear();
    _rankSubId.clear();
    _rankCloseTime = 0;
    _curSelfRank = _lastSelfRank = _settlementId = -1;
    NotifyDataChange();
}

bool VBaseTourData::Close() {
    if (!VBaseEventData::Close()) return false;
    _settlementId = UniqueId();
    return true;
}

void VBaseTourData::AddScore(int score) {
    Log::Info("[VBaseTourData] Add Score To Data. AddNum = `{0}'.", score);
    _score = std::max(0, _score + score);
    NotifyDataChange();
}

void VBaseTourData::EnterRank(const std::string& rankId, const std::string& subRankId, int rank,
                              int64_t rankCloseTime) {
    _score = 0;
    _rankId = rankId;
    _rankSubId = subRankId;
    _rankCloseTime = rankCloseTime;
    _normalOffsetWhenRankOpen = VTimeUtils::GetNormalOffsetTime();
    _curSelfRank = rank;
    _lastSelfRank = -1;
    NotifyDataChange();
}

void VBaseTourData::UpdateRank(int rank) {
    _lastSelfRank = std::exchange(_curSelfRank, rank);
    NotifyDataChange();
}

void VBaseTourData::NoteList(const std::string& subRankId, int64_t rankCloseTime) {
    if (!_rankSubId.empty()) return;
    _rankSubId = subRankId;
    _rankCloseTime = rankCloseTime;
    NotifyDataChange();
}

void VBaseTourData::SyncRank(int curRank) {
    _curSelfRank = _lastSelfRank = curRank;
    NotifyDataChange();
}
