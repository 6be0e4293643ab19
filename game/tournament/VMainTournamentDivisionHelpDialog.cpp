#include "game/tournament/VMainTournamentDivisionHelpDialog.h"

#include "engine/ui/CanvasGroup.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainTournamentDivisionHelpDialog, "Main_Tournament_Division_Help_Dialog");
TYPE_NAME(VMainTournamentDivisionHelpItem, "VMainTournamentDivisionHelpItem");

void VMainTournamentDivisionHelpItem::SetItemData(Row<VTableTournament::Entry> division, bool isOwn, bool isHighest) {
    icon->sprite = division->DivisionIcon;
    VLocalizeLabel::SetText(nameText, division->DivisionName);
    fxObj->SetActive(isOwn);
    ownMark->SetActive(isOwn);
    arrowObj->SetActive(!isHighest);
}

void VMainTournamentDivisionHelpItem::PlayEnterAnim() { PlayAnimation("Main_Tournament_Division_Help_item_anima"); }

void VMainTournamentDivisionHelpDialog::Start() {
    constexpr double between = 0.08;
    const int own = VTournamentHelper::TournamentData()->DivisionIndex;
    const auto rows = VTournamentHelper::GetDivisionTourEntries(VTournamentHelper::GetTournamentTableEventId());
    for (int i = 0; i < rows.Count(); ++i) {
        auto item = Clone(Item, divisions);
        item->object->SetActive(true);
        item->object->GetOrAdd<CanvasGroup>()->alpha = 0;  // it keeps its place until it enters
        item->SetItemData(rows[i], i == own, i == rows.Count() - 1);
        Delay(between * i, [item] { item->PlayEnterAnim(); });
    }
    Item->object->SetActive(false);
}
