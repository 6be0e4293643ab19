#include "game/level/dialogs/VGameExtraSuccessDialog.h"

TYPE_NAME(VMatch3::VGameExtraSuccessDialog, "Game_Extra_Success_Dialog");

namespace VMatch3 {
void VGameExtraSuccessDialog::Init(Callback<> bonusCallBack) {
    _bonusCallBack = std::move(bonusCallBack);
    PlayAnimation("game_success_open" + LoadVehicle(), {}, true);
    WearPlainSkin();
    Send(GameEvents::PlaySound::Create("m_pass", 1, {}, false, true));
    tapNode->SetActive(LevelDialogs::MaySkipCelebration());
    DriveIn("close_in", "close_stand");
    Delay(3 * timeScale, [this] { OnTapContinue(); });
}

void VGameExtraSuccessDialog::Finish(Callback<> callback) {
    RoutineExtensions::DoDelay(std::move(callback), 0.5 * timeScale);
    DriveOut("close_out");
    VUIManager::PopDialog(this);
}
}  // namespace VMatch3
