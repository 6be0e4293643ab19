#include "game/activities/weekly/VMainWeeklyChallengeTicketsDialog.h"

#include "game/activities/weekly/ChallengeOpening.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainWeeklyChallengeTicketsDialog, "Main_Weekly_Challenge_Tickets_Detail_Dialog");

using Helper = VChallengeHelper;

void VMainWeeklyChallengeTicketsDialog::Start() {
    const bool isPlayable = Helper::Data().IsOpen() && Helper::IsResourceReady();
    nodeChallenge->SetActive(isPlayable);
    nodeWaiting->SetActive(!isPlayable);
    VLocalizeLabel::SetText(textButtonLabel, isPlayable ? "TID_UI_GO" : "TID_UI_CONFIRM");
    if (isPlayable) return;
    Repeat(1, [this] { ShowCountdown(); });
    ShowCountdown();
}

void VMainWeeklyChallengeTicketsDialog::ShowCountdown() {
    const ChallengeOpening opening = ChallengeOpening::Now();
    VLocalizeLabel::SetText(textCountdown, opening.unit, opening.number);
}

void VMainWeeklyChallengeTicketsDialog::OnClickButton() {
    OnClose();
    const VChallengeNode current = Helper::GetCurrentNode();
    if (Helper::Data().IsOpen() && current.type == VChallengeNode::NodeType::LEVEL)
        Send(GameEvents::ChallengeOpenNode::Create(current));
}
