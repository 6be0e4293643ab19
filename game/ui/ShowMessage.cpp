#include "game/ui/ShowMessage.h"

#include "game/ui/text/VLocalizeLabel.h"

Ref<VCommonMessageDialog> ShowMessage(const std::string& textId, const MessageOptions& options) {
    auto dialog = VCommonMessageDialog::Show(false, false, options.pressed, options.isTop);
    dialog->titleBar->SetActive(false);
    VLocalizeLabel::SetText(dialog->messageLabel, textId);
    VLocalizeLabel::SetText(dialog->buttonOneLabel, options.button);
    return dialog;
}
