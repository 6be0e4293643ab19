#include "tests/game/tournament/Tournaments.h"

#include "game/activities/VBaseEventLogic.h"
#include "game/playerdata/VUserData.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "tests/Fixture.h"

void RunTournament(const std::string& target) {
    if (!VTableManager::GetTournamentByID(1)) Fill(VTableManager::GetTournament(), {{{"ID_ID", "1"}}});
    auto row = VTableManager::GetTournamentByID(1);
    const_cast<std::string&>(row->Type) = "common";
    const_cast<std::string&>(row->Target) = target;
    VUserData::Current()->tournamentData->Open({.UniqueId = 1}, 1);
    VTournamentHelper::SetTournamentState(VTournamentState::OPEN);
    Send(GameEvents::TournamentUpdateState::Create(VTournamentState::OPEN));
}

void RunEliteTournament() {
    Fill(VTableManager::GetEvent(),
         {{{"ID_ID", "3011"}, {"ID_EVENT_PARAM", "all_pass_tournament"}, {"ID_EVENT_PARAM2", "1"}}});
    const_cast<int&>(VTableManager::GetAllPassTournamentByID(1)->EliteLineId) = 1;
    VEliteTournamentHelper::EventData()->Open(EventState::Open, true, {.UniqueId = 1, .EventId = 3011});
    Send(EventBase::UpdateState::Create(EventState::Open, VEliteTournamentHelper::ActivityTag));
}
