#include "game/shop/VMainPurchaseSuccessDialog.h"

#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/shop/ProductFace.h"
#include "game/shop/ShopCells.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VMainPurchaseSuccessDialog, "Main_Purchase_Success_Dialog");

void VMainPurchaseSuccessDialog::Init(Product entry, Callback<> callback) {
    _entry = entry;
    _callback = std::move(callback);
    _multi = _giver && entry->Type == VGameTableTools::IAP_TYPE_PACKAGE ? _giver->IapPckRewardMulti : 1;
    InitUI(entry);
}

void VMainPurchaseSuccessDialog::OnClose() {
    if (isClosing) return;
    VGameDialogBase::OnClose();
    std::exchange(_callback, nullptr)();
    if (_entry) Send(GameEvents::OnPurchaseSuccessDialogClose::Create(_entry->Id));
}

void VMainPurchaseSuccessDialog::InitUI(Product entry) {
    if (entry->Type != VGameTableTools::IAP_TYPE_GEM)  // gems keep the template's title
        ShopCells::SetText(title, entry->Title);
    ShowFurniture(entry);
    AddCell({VTableManager::GetItemByID(entry->BonusId), entry->BonusNum});  // no festival multiplies the bonus
    AddCell({VTableManager::GetItemByID(entry->ItemId), entry->ItemNum * _multi});
    for (const VRewardData& booster : ProductFace::Boosters(entry))
        AddBoosterCell({booster.Item, booster.Count * _multi});
    AddCell(ProductFace::Gems(ProductFace::GrantedGems(entry) * _multi));
    ShopCells::Show(currencyItem, false);
    ShopCells::Show(avatarItem, false);
    HideBoosterPattern();
}

void VMainPurchaseSuccessDialog::ShowFurniture(Product entry) {
    auto furniture = furnitureIcon ? VTableManager::GetItemByID(entry->ItemFurnitureId) : nullptr;
    ShopCells::Show(furnitureObj, bool(furniture));
    if (!furniture) return;
    ShopCells::SetSprite(furnitureIcon, furniture->Icon);
    furnitureIcon->SetNativeSize();
}

void VMainPurchaseSuccessDialog::AddCell(const VRewardData& reward) {
    if (!reward.Item || reward.Count < 1) return;
    const VItemType kind = VUserDataUtils::GetSubType(reward.Item);
    if (kind == VItemType::BOOSTER) return AddBoosterCell(reward);
    if (!currencyItem) return;
    if (kind == VItemType::FURNITURE || kind == VItemType::FURNITURE_GROUP) return Log::Error("没有实现家具展示");
    if (kind == VItemType::HEAD_SCULPTURE)
        GameUtils::ShowAvatar(VGameTableTools::GetAvatarIconPath(reward.Item),
                              ShopCells::ImageOf(ShopCells::Add(avatarItem)));
    else
        ShopCells::Fill(ShopCells::Add(currencyItem), ShopCells::ShopIconOf(reward.Item), ShopCells::AmountOf(reward));
}

void VMainPurchaseSuccessDialog::AddBoosterCell(const VRewardData& reward) {
    if (!boosterItem) return;
    ShopCells::Add(boosterItem->object)->Get<VSimpleRewardItem>()->Init(reward.Item->Id, reward.Count);
    ++_boosterCellCount;
}

void VMainPurchaseSuccessDialog::HideBoosterPattern() {
    if (!boosterItem) return;
    boosterItem->object->SetActive(false);
    if (_boosterCellCount == 0) boosterItem->object->Parent()->SetActive(false);
}
