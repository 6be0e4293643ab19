#include "game/level/dialogs/VGameExtraConitinueDialog.h"

TYPE_NAME(VGameExtraConitinueDialog, "Game_Extra_Continue_Dialog");

void VGameExtraConitinueDialog::Init(Shared<VMatch3::VEraseRuntimeData> runtime, Callback<bool> answer) {
    VM3ContinueBaseDialog::Init(std::move(runtime), std::move(answer));
    costGem->text = std::to_string(entry->CostGem);
    ShowOffer();
    CloseTip->SetActive(false);
    closeClicked = false;
    AppearFilled();
}

void VGameExtraConitinueDialog::OnClose() {
    if (std::exchange(closeClicked, true)) return VM3GameContinueDialog::OnClose();
    CloseTip->SetActive(true);
}
