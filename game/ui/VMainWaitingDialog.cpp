#include "game/ui/VMainWaitingDialog.h"

#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainWaitingDialog, "Main_Waiting_Dialog");

Hold VMainWaitingDialog::Wait(const std::string& textId) {
    ShowWaiting(textId);
    return Hold(&HideWaiting);
}

void VMainWaitingDialog::ShowWaiting(const std::string& textId) {
    ++waitingDepth;
    if (!_currentDialog) _currentDialog = VUIManager::LoadTemplateToFront("Dialogs/Main_Waiting_Dialog");
    _currentDialog->SetActive(true);
    _currentDialog->SetSiblingIndex(-1);
    _currentDialog->Get<VMainWaitingDialog>()->ShowMessage(textId);
}

void VMainWaitingDialog::HideWaiting() {
    waitingDepth = std::max(waitingDepth - 1, 0);
    if (waitingDepth == 0 && _currentDialog) _currentDialog->SetActive(false);
}

void VMainWaitingDialog::ShowMessage(const std::string& textId) {
    message->object->SetActive(!textId.empty());
    if (!textId.empty()) VLocalizeLabel::SetText(message, textId);
}

void VMainWaitingDialog::Frame() {
    rotateObj->rotation.z = std::fmod(rotateObj->rotation.z + rotateSpeed * Clock::delta, 360.f);
}
