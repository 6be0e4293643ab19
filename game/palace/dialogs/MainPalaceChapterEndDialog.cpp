/*
 * Fills three texts from what the caller passes and keeps the caller's callback. OnGo does nothing
 * but call it, so Init has to come before a tap.
 */
#include "game/palace/dialogs/MainPalaceChapterEndDialog.h"

#include "game/ui/text/VLocalizeLabel.h"

namespace Palace {
TYPE_NAME(MainPalaceChapterEndDialog, "Main_Palace_Chapter_End_Dialog");

void MainPalaceChapterEndDialog::Init(const std::string& title, const std::string& desc, const std::string& button,
                                      Callback<> onClick) {
    VLocalizeLabel::SetText(txtTitle, title);
    VLocalizeLabel::SetText(txtDesc, desc);
    VLocalizeLabel::SetText(txtButton, button);
    _onClick = std::move(onClick);
}
}  // namespace Palace
