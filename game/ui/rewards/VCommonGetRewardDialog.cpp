#include "game/ui/rewards/VCommonGetRewardDialog.h"

#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VCommonGetRewardDialog, "Common_Get_Reward_Dialog");

Ref<VCommonGetRewardDialog> VCommonGetRewardDialog::Show(VItemType itemType, int count, bool overrideIcon,
                                                         Callback<> callback) {
    auto item = VTableManager::GetItemByID(VGameTableTools::GetItemIdOfType(itemType));
    return item ? Show(item, count, overrideIcon, std::move(callback)) : nullptr;
}

Ref<VCommonGetRewardDialog> VCommonGetRewardDialog::Show(Row<VTableItem::Entry> item, int count, bool overrideIcon,
                                                         Callback<> callback) {
    auto dialog = VUIManager::PushDialog<VCommonGetRewardDialog>("Common_Get_Reward_Dialog");
    dialog->_entry = item;
    dialog->_callback = std::move(callback);
    dialog->countLabel->text = GameUtils::FormatX(count);
    if (overrideIcon) {
        dialog->itemIcon->overrideSprite = VResourceManager::CreateSync<Sprite>(item->Icon);
        dialog->itemIcon->SetNativeSize();
    }
    return dialog;
}

void VCommonGetRewardDialog::OnButton() {
    std::exchange(_callback, nullptr)();
    Send(GameEvents::UserAddItemWithAnim::Create(_entry->Id, 0, ""));  // only the icon: it is granted already
    OnClose();
}
