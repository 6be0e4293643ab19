#include "game/tournament/VTournamentDetailDialog.h"

#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VTournamentDetailDialog, "Main_Tournament_Detail_Dialog");

void VTournamentDetailDialog::Init() {
    auto showTime = [this] {
        VLocalizeLabel::SetPlainText(CountdownTxt,
                                     GameUtils::DurationToHMSOrDayUnified(VTournamentHelper::TournamentCountDown()));
    };
    showTime();
    Repeat(0.5, showTime);
}

void VTournamentDetailDialog::OnClickLevel() { VGameStartButton::CloseAndPrepareNextLevel(Ref<VGameDialogBase>(this)); }

void VTournamentDetailDialog::OnClickHelp() { VTournamentHelper::ShowHelp("Main_Tournament_Help_Dialog"); }
