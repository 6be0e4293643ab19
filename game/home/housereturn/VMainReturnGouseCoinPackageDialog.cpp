#include "game/home/housereturn/VMainReturnGouseCoinPackageDialog.h"

#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainReturnGouseCoinPackageDialog, "VMainReturnGouseCoinPackageDialog");

void VMainReturnGouseCoinPackageDialog::Show(Period entry, Festival fesEntry) {
    if (!entry || !fesEntry) return;
    auto dialog = VUIManager::PushDialogIfNotExist<VMainReturnGouseCoinPackageDialog>(
        "Main_Return_House_Coin_Package_Dialog", {.bundleName = fesEntry->PlatformId});
    if (dialog) dialog->Init(entry, fesEntry);
}

void VMainReturnGouseCoinPackageDialog::Init(Period entry, Festival fesEntry) {
    _isForReviewers = !VHouseReturnHelper::IsEventPlay();
    _buyIapId = entry->CurrencyPckIapId;
    auto shown = VTableManager::GetIapStoreByID(fesEntry->CurrencyPackageId);
    VLocalizeLabel::SetText(Title, shown->Title);
    VLocalizeLabel::SetText(CoinCount, "TID_CODE_RETURN_HOUSE_COIN", shown->ItemNum);
    VLocalizeLabel::SetText(CoinPackDescription, shown->Description);
    CoinSprite->sprite = VGameTableTools::GetItemIcon(fesEntry->CurrencyId);
    UpdateCountdown();
    UpdateBuyIapUi(VTableManager::GetIapStoreByID(_buyIapId));
}

void VMainReturnGouseCoinPackageDialog::On(HouseReturnEvents::UpdateState& e) {
    if (e.State == VHouseReturnState::CLOSE && !_isForReviewers) CloseDialog();
}

void VMainReturnGouseCoinPackageDialog::UpdateCountdown() {
    txtCountdown->text = GameUtils::DurationToHMSOrDayUnified(VHouseReturnHelper::GetEndCountdown());
}

void VMainReturnGouseCoinPackageDialog::UpdateBuyIapUi(Row<VTableIapStore::Entry> pack) {
    std::string price, formerPrice;
    VGameTableTools::GetSalePackPrice(pack, price, formerPrice);
    txtPrice->text = price;
    extraRoot->SetActive(pack->ExtraPercent > 0);
    if (pack->ExtraPercent > 0)
        VLocalizeLabel::SetText(extraTxt, pack->ExtraPercentType != 0 ? "TID_CODE_SALE_TIMES" : "TID_CODE_SALE",
                                GameUtils::ConvertExtraToOffByLanguage(pack->ExtraPercent, pack->ExtraPercentType));
}
