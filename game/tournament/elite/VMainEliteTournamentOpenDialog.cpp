#include "game/tournament/elite/VMainEliteTournamentOpenDialog.h"

TYPE_NAME(VMainEliteTournamentOpenDialog, VMainEliteTournamentOpenDialog::TEMPLATE);

void VMainEliteTournamentOpenDialog::OnClose() {
    if (isClosing) return;
    VGameDialogBase::OnClose();
    Send(VEliteTourEvent::ShowEliteRankDialog::Create({}));
}
