// Tells that the player has moved to another division of the tournament, or stays in his.
#pragma once
#include "game/tables/VTableManager.h"
#include "game/ui/VGameDialogBase.h"

class VMainTournamentDivisionChangeDialog : public VGameDialogBase {
public:
    using Division = Row<VTableTournament::Entry>;
    void Init(int oldIndex, const List<Division>& divisions);

protected:
    NODE(Image, icon);
    NODE(Text, nameText, descText);
    NODE(SceneObject, upBg, downBg);

private:
    void UpdateDivisionUi(Division division);
    void ShowChange(bool isUp, Division newDivision);
};
