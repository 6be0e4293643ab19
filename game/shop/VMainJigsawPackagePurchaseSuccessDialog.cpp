#include "game/shop/VMainJigsawPackagePurchaseSuccessDialog.h"

#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/shop/ShopCells.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VMainJigsawPackagePurchaseSuccessDialog, "Main_Jigsaw_Package_Purchase_Success_Dialog");

void VMainJigsawPackagePurchaseSuccessDialog::InitUI(Product entry) {
    ShopCells::SetText(title, entry->Title);
    for (const VChestRewardItem& reward : _contents) {
        if (VUserDataUtils::GetSubType(reward.ItemEntry) == VItemType::BOOSTER)
            AddBoosterCell({reward.ItemEntry, reward.Count});
        else if (currencyItem)
            AddCurrencyCell({reward.ItemEntry, reward.Count});
    }
    ShopCells::Show(currencyItem, false);
    HideBoosterPattern();
}

void VMainJigsawPackagePurchaseSuccessDialog::AddCurrencyCell(const VRewardData& reward) {
    const bool isAvatar = VUserDataUtils::GetSubType(reward.Item) == VItemType::HEAD_SCULPTURE;
    ShopCells::Cell cell = ShopCells::Add(currencyItem);
    if (isAvatar)
        GameUtils::ShowAvatar(VGameTableTools::GetAvatarIconPath(reward.Item), ShopCells::ImageOf(cell));
    else
        ShopCells::Fill(cell, ShopCells::ShopIconOf(reward.Item), ShopCells::AmountOf(reward));
    ShopCells::Show(ShopCells::LabelOf(cell), !isAvatar);
    for (const char* name : {"kuang", "Text_Avatar"}) ShopCells::Show(cell->FindBelow(name), isAvatar);
}

void VMainJigsawPackagePurchaseSuccessDialog::OnClose() {
    if (isClosing) return;
    VMainPurchaseSuccessDialog::OnClose();
    Send(GameEvents::JigsawPackageUnlockNext::Create(_entry->Id));
}
