#include "game/tournament/VMainTournamentDivisionChangeDialog.h"

#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainTournamentDivisionChangeDialog, "Main_Tournament_Division_Change_Dialog");

void VMainTournamentDivisionChangeDialog::Init(int oldIndex, const List<Division>& divisions) {
    const int newIndex = VTournamentHelper::TournamentData()->DivisionIndex;
    auto isThere = [&divisions](int index) { return index >= 0 && index < divisions.Count(); };
    if (!isThere(oldIndex) || !isThere(newIndex)) return;
    const bool isTop = newIndex + 1 == divisions.Count();
    const char* result = newIndex > oldIndex   ? "TID_CODE_TOURNAMENT_DIVISION_CHANGE_DESC3"
                         : newIndex < oldIndex ? "TID_CODE_TOURNAMENT_DIVISION_CHANGE_DESC4"
                         : isTop               ? "TID_CODE_TOURNAMENT_DIVISION_CHANGE_DESC2"
                                               : "TID_CODE_TOURNAMENT_DIVISION_CHANGE_DESC1";
    VLocalizeLabel::SetText(descText, result);
    upBg->SetActive(newIndex >= oldIndex);
    downBg->SetActive(newIndex < oldIndex);
    UpdateDivisionUi(divisions[oldIndex]);
    if (newIndex == oldIndex) return;
    Listen(AppearEvent,
           [this, isUp = newIndex > oldIndex, division = divisions[newIndex]] { ShowChange(isUp, division); });
}

void VMainTournamentDivisionChangeDialog::ShowChange(bool isUp, Division newDivision) {
    constexpr double untilTheBadgeTurns = 0.8333333;
    PlayAnimation(isUp ? "Main_Tournament_Division_Change_jinji" : "Main_Tournament_Division_Change_jiangji");
    PlaySound(isUp ? "ui_tournament_division_up" : "ui_tournament_division_down");
    Delay(untilTheBadgeTurns, [this, newDivision] { UpdateDivisionUi(newDivision); });
}

void VMainTournamentDivisionChangeDialog::UpdateDivisionUi(Division division) {
    icon->sprite = division->DivisionIcon;
    VLocalizeLabel::SetText(nameText, division->DivisionName);
}
