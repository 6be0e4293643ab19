#include "game/shop/VCommonPurchaseSuccessDialog.h"

#include "game/playerdata/VUserDataUtils.h"
#include "game/shop/ShopCells.h"

TYPE_NAME(VCommonPurchaseSuccessDialog, "Main_Purchase_Success_Fur_Dialog");

void VCommonPurchaseSuccessDialog::Init(const List<VRewardData>& rewards, const std::string& title,
                                        Callback<> confirmed) {
    _confirmed = std::move(confirmed);
    ShopCells::SetText(txtTitle, title);
    furItem->SetActive(false);
    List<VRewardData> currencies, boosters;
    for (const VRewardData& reward : rewards) {
        const VItemType kind = VUserDataUtils::GetSubType(reward.Item);
        if (kind == VItemType::FURNITURE || kind == VItemType::FURNITURE_GROUP) {
            furItem->SetActive(true);
            ShopCells::FillFurniture(furItem, reward.Item, reward.Item->Icon, dowloadObj);
        } else {
            (kind == VItemType::BOOSTER ? boosters : currencies).push_back(reward);
        }
    }
    ShopCells::ShowAll(currencyItem, currencies);
    ShopCells::ShowAll(boosterItem, boosters);
    currencyItem->Parent()->SetActive(!currencies.empty());
    boosterItem->Parent()->SetActive(!boosters.empty());
}

void VCommonPurchaseSuccessDialog::OnClose() {
    VGameDialogBase::OnClose();
    std::exchange(_confirmed, nullptr)();
}
