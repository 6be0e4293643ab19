#include "game/ui/VCommonMessageDialog.h"

#include "game/ui/VUIManager.h"

Ref<VCommonMessageDialog> VCommonMessageDialog::Show(bool, Callback<int> callback) {
    auto dialog = VUIManager::PushDialog<VCommonMessageDialog>("Common_Message_text_Dialog");
    dialog->_callback = std::move(callback);
    return dialog;
}

void VCommonMessageDialog::OnButton() {
    std::exchange(_callback, nullptr)(0);
    OnClose();
}

void VCommonMessageDialog::OnBackKey() {
    if (_responseBackKey) VGameDialogBase::OnBackKey();
}
