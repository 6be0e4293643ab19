#include "game/palace/quiz/VMainPalaceQuizStartDialog.h"

#include "game/palace/quiz/VPalaceQuizHelper.h"

TYPE_NAME(VMainPalaceQuizStartDialog, "Main_Palace_Quiz_Start_Dialog");

std::string VMainPalaceQuizStartDialog::ActivityTag() const { return VPalaceQuizHelper::ActivityTag; }

void VMainPalaceQuizStartDialog::Start() { CountdownLabel->Init(&VPalaceQuizHelper::GetEndCountdown); }

void VMainPalaceQuizStartDialog::OnClickStart() {
    CloseDialog();
    Send<VPalaceQuizEvent::OpenMainDialog>();
}
