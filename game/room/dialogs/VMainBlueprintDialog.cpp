/*
 * Sets the blueprint's two pictures and keeps the dialog open while they turn.
 */
#include "game/room/dialogs/VMainBlueprintDialog.h"

TYPE_NAME(VMainBlueprintDialog, "Main_Blueprint_Dialog");

void VMainBlueprintDialog::Init(std::string spr0, std::string spr1) {
    _openTime = Clock::realTime;
    imgBg0->sprite = std::move(spr0);
    imgBg1->sprite = std::move(spr1);
}

void VMainBlueprintDialog::OnClose() {
    constexpr double turning = 2;  // seconds until the blueprint has become the room
    // An early close, say after 1.5 seconds, is dropped and not postponed; it must be asked for
    // again.
    if (Clock::realTime - _openTime <= turning) return;
    PlaySound("ui_blueprint_out");
    VGameDialogBase::OnClose();
}
