#include "game/ui/ProtectScreen.h"

#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/prompt/VCommonPromptLayer.h"

static int protections = 0;

bool IsScreenProtected() { return protections > 0; }

bool IsScreenCovered() {
    const auto& curtain = VUIManager::CommonPromptLayer;
    return (curtain && curtain->HasScreenFade()) || VMainWaitingDialog::waitingDepth > 0;
}

bool IsScreenChanging() {
    const auto ui = VUIManager::Instance();
    const bool isDialogClosing = ui && ui->transMaskLayer->Running();
    return IsScreenProtected() || VMainWaitingDialog::waitingDepth > 0 || isDialogClosing;
}

Hold ProtectScreen() {
    using Protect = GameEvents::VGH_ProtectMainDialogFromInterrupting;
    if (++protections == 1) Send(Protect::Create(true));
    return Hold([] {
        if (--protections == 0) Send(Protect::Create(false));
    });
}
