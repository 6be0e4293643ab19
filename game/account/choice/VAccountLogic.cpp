#include "game/account/choice/VAccountLogic.h"

#include "game/account/VAccountManager.h"
#include "game/account/choice/VMainDataChangeDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VAccountLogic, "VAccountLogic");

void VAccountLogic::On(GameEvents::UserProfilesMergeConflict&) {
    _asking.Stop();
    VUIManager::PopDialog(VUIManager::FindDialogByName(VMainDataChangeDialog::TemplateName));  // of an earlier login
    _asking = StartRoutine(AskUntilChosen());
}

// Entering the home clears the stack, and a quick server is there before it.
Routine VAccountLogic::AskUntilChosen() {
    auto accounts = VAccountManager::Instance();
    while (accounts->IsChoiceDue) {
        auto dialog = VUIManager::PushDialog<VMainDataChangeDialog>(VMainDataChangeDialog::TemplateName);
        dialog->Init(VUserData::Current(), accounts->userDataServer.get());
        co_await Until([dialog] { return !VUIManager::IsDialogShow(dialog); });
    }
}
