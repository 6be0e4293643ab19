// A row of the elite tournament's ranking.
#pragma once
#include "game/tournament/list/VTournamentRankItem.h"

class VEliteTourRankItem : public VTournamentRankItem {
public:
    void ShowSelfOffline() override;

protected:
    int GetRankHasReward() override;
    Row<VTableTournament::Entry> GetTournamentEntry() override;
};
