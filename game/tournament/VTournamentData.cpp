#include "game/tournament/VTournamentData.h"

#include "engine/data/Codec.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tournament/VTournamentHelper.h"

VTournamentData::VTournamentData(Ref<VUserData> userData) : SaveRecord(userData) {}
VTournamentData::DivisionChests::DivisionChests() = default;

// ---- one tournament after the other ----

// Divisions, and what was paid in them, go on.
void VTournamentData::Open(const EventDataArgs& args, int tournamentId) {
    _eventUniqueId = args.UniqueId;
    _tableEventId = args.EventId;
    _tournamentId = tournamentId;
    _isBeginner = args.IsBeginner;
    _beginnerRankOpenTime = _isBeginner ? VBeginnerEventHelper::GetCurrentEventStartTime().Stamp() : 0;
    _rankCloseTime = _isBeginner ? VBeginnerEventHelper::GetCurrentEventEndTime().Number() : 0;

    _score = 0;
    _isFirstScore = _isFirstRewardRank = _isFirstNumOne = NONE;
    currentRankId = "";
    CurSelfRank = -1;
    lastSelfRank = -1;
    partners = List<std::string>();
    isFirstRequest = true;
    isSendBeginBi = false;
    IsReceiveJoinRankReward = false;
    Poped = false;
    ClearChests();

    LastTournamentId = LastTableEventId = -1;
    _procEndRankId.clear();
    ClearShow();
}

bool VTournamentData::Close() {
    Log::Info("Tour Close closeEventUniqueId:{0} eventUniqueId:{1}", _closeEventUniqueId, _eventUniqueId);
    if (std::exchange(_closeEventUniqueId, _eventUniqueId) == _eventUniqueId) return false;
    lastRankId = *currentRankId;
    _lastrankCloseTime = _rankCloseTime;
    LastTournamentId = _tournamentId;
    LastTableEventId = _tableEventId;
    _lastIsBeginner = _isBeginner;
    NotifyDataChange();
    return true;
}

void VTournamentData::CompletedSettlement(bool expireClear, int rank, int chestIdLen) {
    auto row = VTableManager::GetTournamentByID(LastTournamentId);
    if (row && row->Type.starts_with("race")) {
        _procEndRankId = *lastRankId;
    } else if (row && !expireClear && row->Type == "common" && row->ListDisplayTime > 0) {
        _endShowRankId = *lastRankId;
        EndShowStartTime = PhoneTime::Now();
    }
    if (rank >= 1 && VTournamentHelper::IsTournamentDivision()) {
        ChangeReceiveChestIndex(DivisionIndex, rank - 1, chestIdLen);
        ChangeDivisionIndex(rank);
    }
    lastRankId = "";
    NotifyDataChange();
    Send<GameEvents::TournamentSettlementCompleted>();
}

void VTournamentData::ExpireClear() {
    _score = 0;
    CompletedSettlement(true);
}

void VTournamentData::ClearShow() {
    EndShowStartTime = 0;
    _endShowRankId.clear();
    NotifyDataChange();
}

void VTournamentData::SetRankCloseTime(int64_t closeTime) {
    if (_rankCloseTime >= 1) return;
    _normalOffestWhenRankOpen = VTimeUtils::GetNormalOffsetTime();
    _rankCloseTime = closeTime;
    NotifyDataChange();
}

// ---- score and rank ----

void VTournamentData::AddScore(int delta) {
    _score += delta;
    if (_isFirstScore == NONE) _isFirstScore = FIRST;
    Send(GameEvents::DebugSetValue::Create("tournamentScore", std::to_string(_score)));
    NotifyDataChange();
}

void VTournamentData::RequestDone() {
    if (std::exchange(isFirstRequest, false)) NotifyDataChange();
}

void VTournamentData::Reach(int& moment) {
    if (moment != NONE) return;
    moment = FIRST;
    NotifyDataChange();
}

void VTournamentData::Forget(int& moment) {
    moment = NOTFIRST;
    NotifyDataChange();
}

void VTournamentData::ReceiveProcReward(int idx) {
    if (IsProcRewardClaimed(idx)) return;
    _procRewards.push_back(idx);
    NotifyDataChange();
}

// ---- divisions ----

Ptr<const VTournamentData::ReceivedChest> VTournamentData::FindReceived(int divIndex, int slot) const {
    for (const DivisionChests& division : _received)
        for (const ReceivedChest& chest : division.chestIndexMap)
            if (division.divIndex == divIndex && chest.idx == slot) return &chest;
    return nullptr;
}

int& VTournamentData::ReceivedAt(int divIndex, int slot) {
    auto division = std::ranges::find(_received, divIndex, &DivisionChests::divIndex);
    if (division == _received.end()) {
        division = _received.emplace(_received.end());
        division->divIndex = divIndex;
    }
    auto& chests = division->chestIndexMap;
    auto chest = std::ranges::find(chests, slot, &ReceivedChest::idx);
    if (chest == chests.end()) {
        chest = chests.emplace(chests.end());
        chest->idx = slot;
    }
    return chest->chestIdx;
}

int VTournamentData::GetDivReceiveChestIndexByIndex(int slot) const {
    auto received = FindReceived(DivisionIndex, slot);
    return received ? received->chestIdx : -1;
}

// A place with a single chest pays that each time.
void VTournamentData::ChangeReceiveChestIndex(int divIndex, int slot, int chestIdLen) {
    if (slot < 0 || chestIdLen < 2) return;
    int& received = ReceivedAt(divIndex, slot);
    received = std::min(received + 1, chestIdLen - 1);
    NotifyDataChange();
}

void VTournamentData::DebugChangeReceiveChestIndex(int slot, int chestIndex, int chestIdLen) {
    if (slot < 0 || chestIdLen < 2) return;
    ReceivedAt(DivisionIndex, slot) = std::clamp(chestIndex, 0, chestIdLen - 1);
    NotifyDataChange();
}

void VTournamentData::ChangeDivisionIndex(int rank) {
    const int count = VTournamentHelper::GetDivisionTourEntries(LastTableEventId).Count();
    if (count == 0) return;
    if (DivisionIndex >= 1 && rank >= VTournamentHelper::TableDivisionDown())
        DivisionIndex = DivisionIndex - 1;
    else if (rank <= VTournamentHelper::TableDivisionUp())
        DivisionIndex = std::min(DivisionIndex + 1, count - 1);
}
