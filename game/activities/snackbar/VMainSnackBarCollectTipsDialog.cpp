// A dish lacks materials: levels bring them.
#include "game/activities/chests/ChestRewards.h"
#include "game/activities/snackbar/VMainSnackBarDialog.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/ui/VUIManager.h"

class VMainSnackBarCollectTipsDialog : public VGameDialogBase {
public:
    CLICK(OnPlay);
};

TYPE_NAME(VMainSnackBarCollectTipsDialog, "Main_Snack_Bar_Collect_Tips_Dialog");

void VMainSnackBarCollectTipsDialog::OnPlay() {
    if (auto bar = VUIManager::FindDialogByName(VMainSnackBarDialog::TEMPLATE)) {
        ChestRewards::LandAtOnce(bar);
        VUIManager::PopDialog(bar);
    }
    if (VUIManager::FindDialogByName("Game_Start_Dialog")) return OnClose();
    VGameStartButton::CloseAndPrepareNextLevel(this);
}
