#include "game/tournament/elite/VEliteTourRankItem.h"

#include "game/tournament/VEliteTournamentHelper.h"

TYPE_NAME(VEliteTourRankItem, "VEliteTourRankItem");

int VEliteTourRankItem::GetRankHasReward() { return VEliteTournamentHelper::GetRankHasReward(); }

Row<VTableTournament::Entry> VEliteTourRankItem::GetTournamentEntry() {
    return VEliteTournamentHelper::TournamentEntry();
}

void VEliteTourRankItem::ShowSelfOffline() {
    VTournamentRankItem::ShowSelfOffline();
    auto record = VEliteTournamentHelper::EventData();
    score->text = std::to_string(record->Score());
    record->CurSelfRank() >= 1 ? ShowPlace(record->CurSelfRank()) : place->ShowUnknown();
}
