#include "game/tournament/VEliteTournamentHelper.h"

#include "engine/core/Text.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/VEventHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/queries/VTableEntryUtils.h"
#include "game/tournament/OnlineLevelInfos.h"

Ptr<VEliteTourData> VEliteTournamentHelper::EventData() { return VUserData::Current()->EliteTourData.get(); }

// ---- its rows ----

int VEliteTournamentHelper::CurrentEventId() { return EventData()->EventId(); }

Row<VTableEvent::Entry> VEliteTournamentHelper::EventEntry() { return VTableManager::GetEventByID(CurrentEventId()); }

std::string VEliteTournamentHelper::BundleName() {
    auto row = EventEntry();
    return row ? row->OtaBundle : "";
}

bool VEliteTournamentHelper::IsOtaBundleReady() { return VEventHelper::IsOtaDownloadedOrReady(BundleName(), true); }

Row<VTableAllPassTournament::Entry> VEliteTournamentHelper::EliteTourEntry() {
    auto event = EventEntry();
    if (!event) return nullptr;
    int id = 0;
    if (!TryParse(event->GetEventParamByIndex(1), id)) {
        Log::Error("[VEliteTournamentHelper] EventParam Invalid for VTableEvent.Entry! Id = `{0}'.", event->Id);
        return nullptr;
    }
    auto row = VTableManager::GetAllPassTournamentByID(id);
    if (!row) Log::Error("[VEliteTournamentHelper] VEliteTournament.Entry Is Null! Id = `{0}'.", id);
    return row;
}

Row<VTableTournament::Entry> VEliteTournamentHelper::TournamentEntry() {
    auto elite = EliteTourEntry();
    if (!elite) return nullptr;
    auto row = VTableManager::GetTournamentByID(elite->TournamentId);
    if (!row) Log::Error("[VEliteTournamentHelper] VTableTournament.Entry Is Null! Id = `{0}'.", elite->TournamentId);
    return row;
}

// ---- its state ----

bool VEliteTournamentHelper::IsEventRunning() { return EventData()->State() == EventState::Open; }

bool VEliteTournamentHelper::IsEventSettling() {
    return EventData()->State() == EventState::Close && EventData()->SettlementId() > 0;
}

bool VEliteTournamentHelper::IsEventCompleted() {
    return EventData()->State() == EventState::Close && EventData()->SettlementId() < 1;
}

int VEliteTournamentHelper::GetCountDown() { return VActivityHelper::GetActivityEndCountdown(ActivityTag); }

// ---- the levels that the server has released ----

int VEliteTournamentHelper::GetMaxLevel() {
    return _maxLevelInfos ? _maxLevelInfos->GetMaxLevel(VUserData::Current()->abTestGroup) : -1;
}

bool VEliteTournamentHelper::IsPassAll() {
    return _maxLevelInfos && VUserData::Current()->GetFinishedLevel() >= GetMaxLevel();
}

bool VEliteTournamentHelper::HaveNewVersion() {
    const auto& levels = VTableManager::GetM3Level().entries;
    return _maxLevelInfos && levels.Count() > 0 && levels[levels.Count() - 1]->Id < GetMaxLevel();
}

// ---- rewards of the places ----

int VEliteTournamentHelper::GetChestOfRank(int rank) {
    auto row = TournamentEntry();
    return row && rank >= 1 && rank <= row->ChestCount ? VTableEntryUtils::GetOneChestByIndex(row, rank - 1) : -1;
}

int VEliteTournamentHelper::GetRankHasReward() {
    int rank = 0;
    while (GetChestOfRank(rank + 1) >= 0) ++rank;
    return rank;
}

bool VEliteTournamentHelper::IsReachRewardRank(int rank) { return rank >= 1 && rank <= GetRankHasReward(); }

// ---- new levels ----

// What the preference of a tournament holds.
static constexpr int NEW_LEVELS_CAME = 1, PLAYER_WAS_TOLD = 2;
static std::string newLevelKey(int uniqueId) { return "VEliteTour" + std::to_string(uniqueId); }

void VEliteTournamentHelper::DelayNewLevelOpen() {
    const std::string key = newLevelKey(EventData()->UniqueId());
    Preferences.SetInt(key, std::max(NEW_LEVELS_CAME, Preferences.GetInt(key)));
}

bool VEliteTournamentHelper::IsNewLevelDelay() {
    const std::string key = newLevelKey(EventData()->CloseUniqueId());
    if (Preferences.GetInt(key) != NEW_LEVELS_CAME) return false;
    Preferences.SetInt(key, PLAYER_WAS_TOLD);
    return true;
}
