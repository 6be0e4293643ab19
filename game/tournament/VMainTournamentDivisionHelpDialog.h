// All divisions of a tournament, side by side; the player's own is marked.
#pragma once
#include "game/tables/VTableManager.h"
#include "game/ui/VGameDialogBase.h"

class VMainTournamentDivisionHelpItem : public VComponentBase {
public:
    void SetItemData(Row<VTableTournament::Entry> division, bool isOwn, bool isHighest);
    void PlayEnterAnim();

protected:
    NODE(Image, icon);
    NODE(Text, nameText);
    NODE(SceneObject, fxObj, ownMark);
    NODE(SceneObject, arrowObj);  // to the next one
};

class VMainTournamentDivisionHelpDialog : public VGameDialogBase {
private:
    void Start() override;

    NODE(SceneObject, divisions);
    NODE(VMainTournamentDivisionHelpItem, Item);
};
