#include "game/shell/popup/VMainRateDialogs.h"

#include "game/ui/VUIManager.h"

TYPE_NAME(VMainRateADialog, "Main_Rate_A_Dialog");
TYPE_NAME(VMainRateBDialog, "Main_Rate_B_Dialog");

void VMainRateDialogBase::Choose(const char* choice, Callback<Callback<>> then) {
    Send(BiEvents::VGB_SendSystemTapBi::Create(choice));
    VUIManager::PopDialog(this, loose([then, onClose = std::exchange(_onCloseCallback, nullptr)] { then(onClose); }));
}

void VMainRateDialogBase::Decline(const char* choice) {
    Choose(choice, [](Callback<> onClose) {
        Send<GameEvents::DontRateIt>();
        onClose();
    });
}

void VMainRateADialog::OnLoveIt() {
    Choose("enjoy_yes", [](Callback<> onClose) { Send(GameEvents::PopUpRateBDialog::Create(onClose)); });
}

void VMainRateBDialog::OnRate() {
    Choose("rate_yes", [](Callback<> onClose) {
        Send<GameEvents::RateIt>();
        onClose();
    });
}
