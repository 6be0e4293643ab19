#include "game/activities/streak/VConstantWinPalaceLogic.h"

#include "game/activities/streak/VConstantWinPalaceStepComHandler.h"
#include "game/activities/streak/VGameConstantWinBaseDialog.h"
#include "game/shell/popup/OfferPopDialog.h"

TYPE_NAME(VConstantWinPalaceLogic, "VConstantWinPalaceLogic");

using PalaceStreak = VConstantWinPalaceHelper;

void VConstantWinPalaceLogic::Init() {
    static const bool isRegistered =  // handlers outlive the logic
        VMatch3::VEraseStepHelper::Register(Shared<VConstantWinPalaceStepComHandler>::Make());
    (void)isRegistered;
    OfferPopDialog(this, VPopEvent::palace_constant, [this]() -> Ref<VGameDialogBase> {
        if (!IsEventRunning() || !EventData()->IsNew) return nullptr;
        EventData()->IsNew = false;
        return PalaceStreak::ShowConstantWinDetailDialog();
    });
}

// The map's streak answers for all other levels.
void VConstantWinPalaceLogic::On(GameEvents::ShowInGameConstantWin& e) {
    if (e.GameMode == VMatch3::VGameMode::PALACE) e.Callback(PalaceStreak::ShowInGameConstantWinDialog());
}

void VConstantWinPalaceLogic::On(GameEvents::CurrentlyEnterHome&) {
    if (IsEventRunning() && EventData()->GetLastFailed()) PalaceStreak::ProcessConstantWinWhenForceQuit();
}
