#include "game/ui/VCommonMessageDialog.h"

#include "game/ui/VUIManager.h"

TYPE_NAME(VCommonMessageDialog, "Common_Message_text_Dialog");

Ref<VCommonMessageDialog> VCommonMessageDialog::Show(bool isTwoButton, Callback<int> callback) {
    return Show(isTwoButton, false, std::move(callback));
}

Ref<VCommonMessageDialog> VCommonMessageDialog::Show(bool isTwoButton, bool showClose, Callback<int> callback,
                                                     bool isTop, bool isNoPop) {
    DialogOptions options{.isTop = isTop};
    if (isNoPop) options.dialogAwakeCallBack = [](Ref<VGameDialogBase> d) { d->DialogType = DialogTypes::None; };
    auto dialog = VUIManager::PushDialog<VCommonMessageDialog>("Common_Message_text_Dialog", options);
    dialog->_callback = std::move(callback);
    dialog->buttonOne->SetActive(!isTwoButton);
    dialog->buttonTwo->SetActive(isTwoButton);
    dialog->closeButtonGo->SetActive(showClose);
    return dialog;
}

void VCommonMessageDialog::OnButton(int index) {
    _callback(index);
    if (index != 0 || autoCloseWhenConfirm) OnClose();
}

void VCommonMessageDialog::OnBackKey() {
    if (_responseBackKey) VGameDialogBase::OnBackKey();
}
