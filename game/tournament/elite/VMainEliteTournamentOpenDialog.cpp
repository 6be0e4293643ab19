#include "game/tournament/elite/VMainEliteTournamentOpenDialog.h"

#include "game/tournament/VEliteTournamentHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainEliteTournamentOpenDialog, VMainEliteTournamentOpenDialog::TEMPLATE);

void VMainEliteTournamentOpenDialog::Start() {
    if (auto event = VEliteTournamentHelper::EventEntry()) VLocalizeLabel::SetText(TxtTitle, event->Title);
}

void VMainEliteTournamentOpenDialog::OnClose() {
    if (isClosing) return;
    VGameDialogBase::OnClose();
    Send(VEliteTourEvent::ShowEliteRankDialog::Create({}));
}
