#include "game/level/dialogs/VGamePalaceSuccessDialog.h"

TYPE_NAME(VMatch3::VGamePalaceSuccessDialog, "Game_Palace_Success_Dialog");

namespace VMatch3 {
void VGamePalaceSuccessDialog::Init(Callback<> bonusCallBack) {
    Send(GameEvents::PlaySound::Create("palace_level_complete", 1, {}, false, true));
    if (tapNode) tapNode->SetActive(false);
    Delay(3 * timeScale, std::move(bonusCallBack));
}

void VGamePalaceSuccessDialog::Finish(Callback<> callback) {
    RoutineExtensions::DoDelay(std::move(callback), 0.5 * timeScale);
    VUIManager::PopDialog(this);
}
}  // namespace VMatch3
