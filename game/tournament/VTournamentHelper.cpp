#include "game/tournament/VTournamentHelper.h"

#include "engine/core/Text.h"
#include "game/activities/EventNow.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/VEventHelper.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/download/BundleShares.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/social/sharing/VShareLogic.h"
#include "game/tables/defs/VTablePlayerName.h"
#include "game/tables/queries/VTableEntryUtils.h"
#include "game/tournament/VTournamentData.h"

// ---- the tournament of now ----

Ptr<VTournamentData> VTournamentHelper::TournamentData() { return VUserData::Current()->tournamentData.get(); }

VTournamentHelper::Tournament VTournamentHelper::GetTournamentTableEntry() {
    auto data = TournamentData();
    return VTableManager::GetTournamentByID(IsOpen() ? data->TournamentId() : data->LastTournamentId);
}

int VTournamentHelper::GetTournamentTableEventId() {
    return IsOpen() ? TournamentData()->TableEventId() : TournamentData()->LastTableEventId;
}

bool VTournamentHelper::IsBeginner() {
    return IsOpen() ? TournamentData()->IsBeginner() : TournamentData()->LastIsBeginner();
}

bool VTournamentHelper::IsLastTableEntryNull() {
    return TournamentData()->LastTableEventId < 0 || TournamentData()->LastTournamentId < 0;
}

bool VTournamentHelper::IsSettlementNotCompleted() { return !IsOpen() && !TournamentData()->lastRankId->empty(); }

bool VTournamentHelper::IsEndShowRank() {
    return !IsOpen() && !TournamentData()->EndShowRankId().empty() && IsCommon();
}

bool VTournamentHelper::HasSomethingAfterTheEnd() {
    return IsSettlementNotCompleted() || GetNextProcReward() >= 0 || IsEndShowRank();
}

int VTournamentHelper::TournamentCountDown() {
    return IsBeginner() ? VBeginnerEventHelper::GetCurrentEventCountdown()
                        : VActivityHelper::GetActivityEndCountdown(ActivityTag);
}

int VTournamentHelper::GetTournamentEventId(bool& isBeginner) {
    isBeginner = VBeginnerEventHelper::IsBeginnerEventRunningForTag(ActivityTag);
    if (isBeginner) return VBeginnerEventHelper::CurrentEventId();
    const EventNow now = EventNow::Of(ActivityTag);
    return now.IsOpenToPlayer() ? now.uniqueId : -1;
}

std::string VTournamentHelper::GetTournamentIconPath() {
    const int eventId = GetTournamentTableEventId();
    if (IsBeginner()) {
        auto row = VTableManager::GetBeginnerEventByID(eventId);
        return row ? row->Icon : "";
    }
    auto row = VTableManager::GetEventByID(eventId);
    return row ? row->Icon : "";
}

std::string VTournamentHelper::GetTournamentBundlePath() {
    auto row = IsBeginner() ? nullptr : VTableManager::GetEventByID(GetTournamentTableEventId());
    return row ? row->OtaBundle : "";
}

bool VTournamentHelper::IsResourceNeedDownloaded() { return !IsLatestDownloaded(GetTournamentBundlePath()); }

bool VTournamentHelper::IsShareOtaResReady() { return VShareLogic::IsShareOtaResReady(); }

// ---- its kind ----

std::string VTournamentHelper::GetTourmentType() {
    auto row = GetTournamentTableEntry();
    return row ? row->Type : "";
}

std::string VTournamentHelper::TournamentTarget() {
    auto row = GetTournamentTableEntry();
    return row ? row->Target : "";
}

std::string VTournamentHelper::GetBiSlotName() {
    const std::string type = GetTourmentType();
    if (type == "common") return "tournament";
    if (type != "race") return type;
    return VBeginnerEventHelper::BeginnerEventsFinished() ? "tournament_race" : "race_newer";
}

std::string VTournamentHelper::GetShareId(int rank) {
    constexpr int ofAllOthers = 3;
    auto row = GetTournamentTableEntry();
    return row ? row->GetShareIdByIndex(rank >= 1 && rank <= ofAllOthers ? rank - 1 : ofAllOthers) : "";
}

// ---- divisions ----

List<VTournamentHelper::Tournament> VTournamentHelper::GetDivisionTourEntries(int eventId) {
    auto event = VTableManager::GetEventByID(eventId);
    const List<std::string> ids = Split(event ? event->GetEventParamByIndex(1) : "", ';');
    if (ids.Count() < 2) return {};
    List<Tournament> divisions;
    for (const std::string& id : ids) {
        int tournamentId = 0;
        if (!TryParse(id, tournamentId)) continue;
        auto row = VTableManager::GetTournamentByID(tournamentId);
        if (!row) throw Error(Format("event:{0} tourId:{1} not found", eventId, tournamentId));
        if (row->Type != "common") throw Error(Format("event:{0} tourId:{1} not the type", eventId, tournamentId));
        divisions.push_back(row);
    }
    std::ranges::stable_sort(divisions, {}, [](const Tournament& row) { return row->Order; });
    return divisions;
}

bool VTournamentHelper::IsTournamentDivision() {
    return IsCommon() && !GetDivisionTourEntries(GetTournamentTableEventId()).empty();
}

void VTournamentHelper::CheckShowUpOrDown(bool& isUp, bool& isDown) {
    const int count = GetDivisionTourEntries(GetTournamentTableEventId()).Count();
    const int index = TournamentData()->DivisionIndex;
    isUp = count > 0 && index < count - 1;
    isDown = count > 0 && index > 0;
}

int VTournamentHelper::GetTournamentIdForEventParam(int eventId, int& index) {
    index = -1;
    auto event = VTableManager::GetEventByID(eventId);
    if (!event) return -1;
    const List<Tournament> divisions = GetDivisionTourEntries(eventId);
    if (divisions.empty()) {
        int tournamentId = -1;
        TryParse(event->GetEventParamByIndex(1), tournamentId);
        return tournamentId;
    }
    index = std::min<int>(TournamentData()->DivisionIndex, divisions.Count() - 1);
    return divisions[static_cast<size_t>(index)]->Id;
}

// ---- rewards of the places ----

// A division pays the chests of a place one after the other, and then the last one again.
static int chestAfter(VTournamentHelper::Tournament row, int slot, int step) {
    const int received = VTournamentHelper::IsTournamentDivision()
                             ? VTournamentHelper::TournamentData()->GetDivReceiveChestIndexByIndex(slot)
                             : -1;
    return received < 0 ? VTableEntryUtils::GetOneChestByIndex(row, slot)
                        : VTableEntryUtils::GetChestByIndexAndChestIndex(row, slot, received + step, true);
}
int VTournamentHelper::GetChestByIndex(Tournament row, int slot) { return chestAfter(row, slot, 1); }
int VTournamentHelper::GetReceiveChestByIndex(Tournament row, int slot) { return chestAfter(row, slot, 0); }

int VTournamentHelper::GetRankHasReward() {
    auto row = GetTournamentTableEntry();
    int slot = 0;
    while (row && slot < row->ChestCount && GetChestByIndex(row, slot) >= 0) ++slot;
    return slot;
}

// ---- chests for points on the way ----

bool VTournamentHelper::IsProcChestClaimed(int idx) {
    return GetTournamentTableEntry() && TournamentData()->IsProcRewardClaimed(idx);
}

bool VTournamentHelper::IsProcChestCanClaim(int idx) {
    auto row = GetTournamentTableEntry();
    if (!row || idx < 0 || idx >= row->PointCount || IsProcChestClaimed(idx)) return false;
    const int points = row->GetPointByIndex(idx);
    return points > 0 && TournamentData()->score() >= points;
}

// It takes a point more than IsProcChestCanClaim: a chest that is only just reached does not bring back a race that is
// over.
int VTournamentHelper::GetNextProcReward() {
    auto row = GetTournamentTableEntry();
    for (int idx = 0; row && idx < row->PointCount; ++idx) {
        const int points = row->GetPointByIndex(idx);
        const bool pays = points > 0 && row->GetRewardByIndex(idx) > 0;
        if (pays && TournamentData()->score() > points && !IsProcChestClaimed(idx)) return idx;
    }
    return -1;
}

// ---- what the last level brought ----

void VTournamentHelper::UpdateChangeScore(int score) {
    for (ChangeScoreKey key : {ChangeScoreKey::FlyAnim, ChangeScoreKey::BtnTip}) _changeScores[key] = score;
}
void VTournamentHelper::ResetChangeScore(ChangeScoreKey key) {
    if (auto change = _changeScores.Find(key)) *change = 0;
}
int VTournamentHelper::GetChangeScore(ChangeScoreKey key) {
    auto change = _changeScores.Find(key);
    return change ? *change : -1;
}

// ---- who fills the list ----

Dict<int, int> VTournamentHelper::GetRobots(Tournament row) {
    Dict<int, int> robots;
    for (int i = 0; row && i < row->RobotIdCount; ++i) {
        const int id = row->GetRobotIdByIndex(i), count = row->GetRobotNumByIndex(i);
        if (id >= 0 && count > 0 && !robots.Has(id)) robots[id] = count;
    }
    return robots;
}

int VTournamentHelper::GetRobotCount(Tournament row) {
    int count = 0;
    for (const auto& [id, robots] : GetRobots(row)) count += robots;
    return count;
}

List<std::string> VTournamentHelper::GetPlayerNamesCurLang() {
    List<std::string> names;
    for (auto row : VTableManager::GetPlayerName().entries) names.push_back(row->ChsName);
    return names;
}

std::string VTournamentHelper::GetRandomPlayerName() { return GameUtils::RandomElement(GetPlayerNamesCurLang()); }

List<Row<VTableHeadSculpture::Entry>> VTournamentHelper::GetRobotHeadIcons() {
    const int own = VUserData::Current()->PlayerHeadIconId();
    return Where(VTableManager::GetHeadSculpture().entries,
                 [own](auto row) { return VTableEntryUtils::IsDefaultType(row) && row->Id != own; });
}

List<Row<VTableHeadFrame::Entry>> VTournamentHelper::GetRobotHeadFrames() {
    return Where(VTableManager::GetHeadFrame().entries,
                 [](auto row) { return VTableEntryUtils::IsDefaultType(row) && row->Type == "normal"; });
}

void VTournamentHelper::UpdateCurRank(int rank) {
    auto data = TournamentData();
    Log::Info("Tour Rank UpdateCurRank lastRank:{0}->{1} curRank:{2}->{3}", *data->lastSelfRank, *data->CurSelfRank,
              *data->CurSelfRank, rank);
    data->lastSelfRank = *data->CurSelfRank;
    data->CurSelfRank = rank;
}
