#include "tests/game/tournament/Tournaments.h"

#include "game/activities/VBaseEventLogic.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/tournament/VTournamentHelper.h"

void RunTournament(const std::string& target) {
    VTournamentHelper::target = target;
    VTournamentHelper::entry = VTableManager::GetTournamentByID(1);
    Send(GameEvents::TournamentUpdateState::Create(VTournamentState::OPEN));
}

void RunEliteTournament() {
    VEliteTournamentHelper::entry = VTableManager::GetAllPassTournamentByID(1);
    Send(EventBase::UpdateState::Create(EventState::Open, VEliteTournamentHelper::ActivityTag));
}
