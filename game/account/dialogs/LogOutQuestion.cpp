#include "game/account/dialogs/LogOutQuestion.h"

#include "game/network/VGameNetwork.h"
#include "game/ui/VCommonMessageDialog.h"
#include "game/ui/text/VLocalizeLabel.h"

void AskToLogOut(const Ref<VGameDialogBase>& card) {
    constexpr int confirmButton = 1;
    auto question = VCommonMessageDialog::Show(true, loose([card](int button) {
        if (button != confirmButton) return;
        if (card) card->CloseDialog();
        Send<GameEvents::LogOutToGuestAccount>();
        Send(GameEvents::ShowMainLoginDialog::Create(VLoginOpenScene::FromLogout));
    }));
    const bool isOnline = VGameNetwork::login.IsOnline();
    question->titleBar->SetActive(false);
    VLocalizeLabel::SetText(question->messageLabel,
                            isOnline ? "TID_UI_LOGOUT_CONFIRM" : "TID_UI_LOGOUT_CONFIRM_OFFLINE");
    VLocalizeLabel::SetText(question->buttonLeftLabel, "TID_UI_CANCEL");
    VLocalizeLabel::SetText(question->buttonRightLabel, "TID_UI_CONFIRM");
}
