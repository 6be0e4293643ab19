/*
 * Sets up the start dialog for another try of a level, with a booster already chosen, and reports
 * the level's end if it is closed without entering a game.
 */
#include "game/palace/dialogs/VGamePalaceRestartDialog.h"

TYPE_NAME(VGamePalaceRestartDialog, "Main_Palace_Game_Restart_Dialog");

void VGamePalaceRestartDialog::InitForPalace(VMatch3::VGameMode mode, int levelId,
                                             const std::optional<Palace::NodeKey>& node, const std::string& boosterId) {
    _endsLastGame = true;
    Show(mode, levelId, node, "");
    ForceSelectBooster(boosterId);
}

void VGamePalaceRestartDialog::OnClose() {
    if (_willEnterGame) return;
    // Mode and node are copied, so the callback does not need the popped dialog.
    VUIManager::PopDialog(
        this, loose([mode = _mode, node = _levelParam] { Send(GameEvents::EraseEndLevel::Create(mode, {}, node)); }));
}
