#include "game/palace/dialogs/VMainPalaceChestRewardDialog.h"

#include "game/activities/chests/VChestRewardDialog.h"

Ref<VGameDialogBase> VMainPalaceChestRewardDialog::ShowPalaceChestDialog(const PalaceChestOptions& options) {
    auto dialog = VChestRewardDialog::Push();
    dialog->Init(options.chestIds, {.chestPosition = options.from, .slot = options.slot});
    return dialog;
}
