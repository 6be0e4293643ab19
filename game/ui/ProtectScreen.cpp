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

bool IsScreenChanging() { return IsScreenProtected() || VMainWaitingDialog::waitingDepth > 0 || AreTouchesKeptOff(); }

Hold ProtectScreen() {
    using Protect = GameEvents::VGH_ProtectMainDialogFromInterrupting;
    if (++protections == 1) Send(Protect::Create(true));
    return Hold([] {
        if (--protections == 0) Send(Protect::Create(false));
    });
}

bool AreTouchesKeptOff() {
    const auto ui = VUIManager::Instance();
    return ui && ui->transMaskLayer->Running();
}

// The mask stays for as long as a reason hangs below it.
Hold KeepTouchesOff(const std::string& why) {
    const Ref<SceneObject> mask = VUIManager::Instance()->transMaskLayer->object;
    const Ref<SceneObject> reason = SceneObject::Make(why, mask);
    mask->SetActive(true);
    mask->SetSiblingIndex(-1);
    return Hold(loose([mask, reason] {
        Destroy(reason);
        if (mask) mask->SetActive(mask->ChildCount() > 0);
    }));
}
