#include "game/level/dialogs/VM3GameExtraRestartDialog.h"

#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VM3GameExtraRestartDialog, "Game_Extra_Lose_Restart_Dialog");

void VM3GameExtraRestartDialog::Init(VMatch3::VGameMode mode, int id, int index, const std::string& selectBoosterId) {
    VGameExtraStartDialog::Init(mode, id, index, "");
    ForceSelectBooster(selectBoosterId);
    power->text = std::to_string(-VGameRuntime::GameConfig()->EnterLife);  // tables let the event's levels cost as much
    LevelDialogs::ShowIf(videoRestart, CanPlayWithVideo());                // never in an extra level
}

void VM3GameExtraRestartDialog::OnClose() {
    if (_hasStarted) return;
    VUIManager::PopDialog(this, loose([mode = _mode] { Send(GameEvents::EraseEndLevel::Create(mode)); }));
}
