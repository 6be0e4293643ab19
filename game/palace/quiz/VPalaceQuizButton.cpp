#include "game/palace/quiz/VPalaceQuizButton.h"

#include "game/palace/quiz/VPalaceQuizData.h"
#include "game/palace/quiz/VPalaceQuizHelper.h"
#include "game/shell/maindialog/HomeButton.h"

TYPE_NAME(VPalaceQuizButton, "VPalaceQuizButton");
static const HomeButton palaceQuizButton("Button-Palace-Quiz-Reward-up", HomeColumn::Right, 270, "palace_quiz");

using Quiz = VPalaceQuizHelper;

std::string VPalaceQuizButton::ActivityTag() const { return Quiz::ActivityTag; }
std::string VPalaceQuizButton::BundleName() const { return Quiz::GetBundleName(); }
bool VPalaceQuizButton::ShouldShowButton() const { return Quiz::IsEventPlayable(); }

void VPalaceQuizButton::UpdateOtherUI() { ShowIconOf(Quiz::EventEntry(), Icon); }

void VPalaceQuizButton::ClickAction() {
    if (Quiz::EventData().MainDialogShown)
        Send<VPalaceQuizEvent::OpenMainDialog>();
    else
        Send<VPalaceQuizEvent::OpenStartDialog>();
}
