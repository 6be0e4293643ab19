// The list of a tournament with divisions. The player's badge stands beside it.
#pragma once
#include "game/tournament/VMainTournamentRankDialog.h"

class VMainTourDivisionDialog : public VMainTournamentRankDialog {
public:
    CLICK(OnClickDivisionHelp);

protected:
    void Start() override;
    void Init() override;

    NODE(Image, divIcon);

private:
    static std::string BadgeOf(int division);
    void ShowNewDivision();

    int _oldDivIndex = 0;
};
