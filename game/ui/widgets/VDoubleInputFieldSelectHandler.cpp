/*
 * Clears this field's own hint through the base first, then sets the linked label's text again
 * from its orgText.
 */
#include "game/ui/widgets/VDoubleInputFieldSelectHandler.h"

TYPE_NAME(VDoubleInputFieldSelectHandler, "VDoubleInputFieldSelectHandler");

void VDoubleInputFieldSelectHandler::OnSelect() {
    VInputFieldSelectHandler::OnSelect();
    if (compAnother) VLocalizeLabel::SetText(compAnother, compAnother->orgText);
}
