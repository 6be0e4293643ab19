#include "game/shop/purchase/PurchaseMessage.h"

#include "game/ui/VCommonMessageDialog.h"
#include "game/ui/text/VLocalizeLabel.h"

void ShowPurchaseMessage(const char* titleId, const char* textId) {
    constexpr bool hasTwoButtons = false, hasCloseButton = true, isOnTop = true;
    auto dialog = VCommonMessageDialog::Show(hasTwoButtons, hasCloseButton, {}, isOnTop);
    VLocalizeLabel::SetText(dialog->titleLabel, titleId);
    VLocalizeLabel::SetText(dialog->messageLabel, textId);
    VLocalizeLabel::SetText(dialog->buttonOneLabel, "TID_UI_CONFIRM");
}
