// A row of the elite tournament's ranking.
#pragma once
#include "game/tournament/list/VTournamentRankItem.h"

class VEliteTourRankItem : public VTournamentRankItem {
public:
    void ShowSelfOffline() override;

protected:
    int GetRankHasReward() override;
    void SetRewardIcon(int rank) override;  // of its own chest, with how many of its first thing
    Row<VTableTournament::Entry> GetTournamentEntry() override;

private:
    NODE(Text, txtRewardNum);
};
