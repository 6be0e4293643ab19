#include "game/palace/packs/MainPalacePurchaseSuccessDialog.h"

#include "game/palace/VPalaceDialogHelper.h"
#include "game/playerdata/VUserDataUtils.h"

namespace Palace {
using SuccessDialog = MainPalacePurchaseSuccessDialog;
TYPE_NAME(MainPalacePurchaseSuccessDialog, MainPalacePurchaseSuccessDialog::Template);

Ref<SuccessDialog> SuccessDialog::Show(int chestId, const ChestRewards::Items& contents) {
    auto dialog = VPalaceDialogHelper::PushPalaceDialog<SuccessDialog>(Template);
    dialog->Init(contents, {.slot = "palace package", .title = VTableManager::GetChestByID(chestId)->Title});
    return dialog;
}

Ref<SceneObject> SuccessDialog::ShowReward(int itemId, int count) {
    const VItemType kind = VUserDataUtils::GetSubType(VTableManager::GetItemByID(itemId));
    if (kind != VItemType::GEM && kind != VItemType::PALACE_TICKET && kind != VItemType::HEAD_SCULPTURE)
        return VMainPalaceChestRewardDialog::ShowReward(itemId, count);
    auto cell = VSimpleRewardItemExtension::Create(majorItemTemplate, majorRoot);
    cell->Init(itemId, count);
    return cell->object;
}
}  // namespace Palace
