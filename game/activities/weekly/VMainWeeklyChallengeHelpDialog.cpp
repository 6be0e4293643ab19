#include "game/activities/weekly/VMainWeeklyChallengeHelpDialog.h"

#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VMainWeeklyChallengeHelpDialog, "Main_Weekly_Challenge_Help_Dialog");

void VMainWeeklyChallengeHelpDialog::Start() {
    if (resetDesNode) resetDesNode->SetActive(VGameRuntime::GameConfig()->WeeklyChResetIsOpen == 1);
}
