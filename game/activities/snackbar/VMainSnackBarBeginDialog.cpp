#include "game/activities/snackbar/VMainSnackBarBeginDialog.h"

#include "game/activities/snackbar/VSnackBarLogic.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainSnackBarBeginDialog, "Main_Snack_Bar_Begin_Dialog");

std::string VMainSnackBarBeginDialog::ActivityTag() const { return VSnackBarHelper::ActivityTag; }

void VMainSnackBarBeginDialog::Start() {
    VEventNoticeDialog::Start();
    VLocalizeLabel::SetText(TxtDesc, "TID_CODE_SNACK_BAR_OPEN_DESC", VSnackBarHelper::SnackBarCfg()->ShowStep);
}

// A story has opened it, so today it does not open by itself any more.
void VMainSnackBarBeginDialog::InitForFTE(const std::string&) {
    VSnackBarLogic::MarkShownToday(VSnackBarLogic::SnackBarDialogPopKey);
    Send(EventBase::RefreshEventState::Create(ActivityTag()));
}

void VMainSnackBarBeginDialog::OnOpen() {
    Send<SnackBarEvents::OpenDialog>();
    OnClose();
}
