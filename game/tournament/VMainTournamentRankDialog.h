// The list of a tournament. NOT THERE YET: its contents.
#pragma once
#include "game/tournament/UIRankData.h"
#include "game/ui/VGameDialogBase.h"

class VMainTournamentRankDialog : public VGameDialogBase {
public:
    void ShowLastRank(const Shared<UIRankData>& /*lastRankData*/) {}
};
