#include "game/tournament/VMainTourDivisionDialog.h"

#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"

TYPE_NAME(VMainTourDivisionDialog, "Main_Tournament_Division_Rank_Dialog");

void VMainTourDivisionDialog::Start() {
    Listen<GameEvents::TournamentDivisionChangeDialogClose>([this](auto&) { ShowNewDivision(); });
    VMainTournamentRankDialog::Start();
}

void VMainTourDivisionDialog::Init() {
    VMainTournamentRankDialog::Init();
    _oldDivIndex = VTournamentHelper::TournamentData()->DivisionIndex;
    divIcon->sprite = BadgeOf(_oldDivIndex);
}

std::string VMainTourDivisionDialog::BadgeOf(int division) {
    const auto rows = VTournamentHelper::GetDivisionTourEntries(VTournamentHelper::GetTournamentTableEventId());
    return rows.empty() ? "" : rows[std::clamp(division, 0, rows.Count() - 1)]->DivisionIcon;
}

void VMainTourDivisionDialog::ShowNewDivision() {
    constexpr double untilTheBadgeTurns = 1 / 3.;
    const int division = VTournamentHelper::TournamentData()->DivisionIndex;
    if (division == _oldDivIndex) return;
    const bool isUp = division > _oldDivIndex;
    PlaySound(isUp ? "ui_tournament_division_up" : "ui_tournament_division_down");
    PlayAnimation(isUp ? "Main_Tournament_Division_Rank_jinji" : "Main_Tournament_Division_Rank_jiangji");
    Delay(untilTheBadgeTurns, [this, division] { divIcon->sprite = BadgeOf(division); });
}

void VMainTourDivisionDialog::OnClickDivisionHelp() {
    VTournamentHelper::ShowHelp("Main_Tournament_Division_Help_Dialog");
}
