#include "game/palace/dialogs/VMainPalaceChestRewardDialog.h"

#include "game/activities/chests/VChestRewardDialog.h"

Ref<VGameDialogBase> VMainPalaceChestRewardDialog::ShowPalaceChestDialog(const PalaceChestOptions& options) {
    auto dialog = VChestRewardDialog::Push();
    const ChestRewards::Items& drawn = options.drawn;
    dialog->Init(drawn.empty() ? ChestRewards::Draw(options.chestIds) : drawn,
                 {.chestPosition = options.from, .slot = options.slot});
    return dialog;
}
