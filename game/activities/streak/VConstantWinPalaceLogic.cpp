#include "game/activities/streak/VConstantWinPalaceLogic.h"

#include "game/shell/popup/OfferPopDialog.h"

LOGIC(VConstantWinPalaceLogic, 1060);

using PalaceStreak = VConstantWinPalaceHelper;

void VConstantWinPalaceLogic::Init() {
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
