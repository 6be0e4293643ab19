#include "game/activities/weekly/VWeeklyChallengeForeshowDialog.h"

#include "game/activities/weekly/ChallengeOpening.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VWeeklyChallengeForeshowDialog, "Main_Weekly_Challenge_Foreshow_Dialog");

void VWeeklyChallengeForeshowDialog::Init(Scenario scenario) {
    _scenario = scenario;
    const bool needsTickets = scenario == Scenario::NotEnoughTicket;
    VLocalizeLabel::SetText(
        textTitle, needsTickets ? "TID_CODE_TICKETS_SHORTAGE_TITLE" : "TID_CODE_WEEKLY_CHALLENGE_FORESHOW_TITLE");
    VLocalizeLabel::SetText(
        textDescription, needsTickets ? "TID_CODE_TICKETS_SHORTAGE_DESC" : "TID_CODE_WEEKLY_CHALLENGE_FORESHOW_DESC");
    VLocalizeLabel::SetText(textButtonLabel,
                            needsTickets ? "TID_CODE_RETURN_TO_MAIN_HOUSE" : "TID_CODE_RETURN_TO_MAIN_LEVEL");
}

void VWeeklyChallengeForeshowDialog::Start() {
    Repeat(1, [this] { ShowCountdown(); });
    ShowCountdown();
}

void VWeeklyChallengeForeshowDialog::ShowCountdown() {
    const ChallengeOpening opening = ChallengeOpening::Now();
    textCountdown->text = std::to_string(opening.number);
    VLocalizeLabel::SetText(textCountdownUnit, opening.unit + "_CHA");
}

void VWeeklyChallengeForeshowDialog::OnClickButton() {
    CloseDialog();
    Send<GameEvents::BackToMainRoom>();
    if (_scenario == Scenario::EventNotOpen) VGameStartButton::PrepareNextLevel();
}
