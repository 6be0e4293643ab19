#include "game/tournament/list/VTourDivisionTitleItem.h"

#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VTourDivisionTitleItem, "VTourDivisionTitleItem");

void VTourDivisionTitleItem::Show(bool isUp, int place) {
    upMark->SetActive(isUp);
    downMark->SetActive(!isUp);
    VLocalizeLabel::SetText(title, isUp ? "TID_UI_TOURNAMENT_DIVISION_UP" : "TID_UI_TOURNAMENT_DIVISION_DOWN", place);
}
