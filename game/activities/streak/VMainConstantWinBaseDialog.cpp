#include "game/activities/streak/VMainConstantWinBaseDialog.h"

#include "game/events/Ask.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

bool VMainConstantWinBaseDialog::IsStoryRunning() {
    auto story = VGameTableTools::GetStoryForConstantWin();
    return story && Ask<GameEvents::IsThereStoryRunning, std::string>() == story->Id;
}

void VMainConstantWinBaseDialog::OnPlay() {
    if (std::exchange(_hasClickPlay, true) || IsStoryRunning()) return;
    const bool standsOverALevelsDialog =
        VUIManager::FindDialogByName("Game_Start_Dialog") || VUIManager::FindDialogByName("Game_Lose_Restart_Dialog");
    if (standsOverALevelsDialog) return CloseDialog();
    VGameStartButton::CloseAndPrepareNextLevel(Ref(this));
}

void VMainConstantWinBaseDialog::OnClose() {
    if (!IsStoryRunning()) VGameDialogBase::OnClose();
}
