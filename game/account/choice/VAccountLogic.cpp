#include "game/account/choice/VAccountLogic.h"

#include "game/account/VAccountManager.h"
#include "game/account/choice/VMainDataChangeDialog.h"
#include "game/account/choice/VMainDataConfirmDialog.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"
#include "game/ui/VUIManager.h"

LOGIC(VAccountLogic, 380);

void VAccountLogic::On(GameEvents::UserProfilesMergeConflict&) {
    _asking.Stop();
    VUIManager::PopDialog(VUIManager::FindDialogByName(VMainDataChangeDialog::TemplateName));  // of an earlier login
    _asking = StartRoutine(AskUntilChosen());
}

// A home that comes only after the question closes all dialogs and puts its own screen on top. So he is asked again.
Routine VAccountLogic::AskUntilChosen() {
    auto accounts = VAccountManager::Instance();
    while (VGameNetwork::login.Stage() == LoginStage::Choosing) {
        auto dialog = VUIManager::PushDialog<VMainDataChangeDialog>(VMainDataChangeDialog::TemplateName);
        dialog->Init(VUserData::Current(), accounts->userDataServer().get());
        while (VUIManager::IsDialogShow(dialog)) {
            if (!VUIManager::GetTop()->isTopUI)
                for (auto name : {VMainDataChangeDialog::TemplateName, VMainDataConfirmDialog::TemplateName})
                    VUIManager::ForceDialogTop(name);
            co_await NextFrame();
        }
    }
}
