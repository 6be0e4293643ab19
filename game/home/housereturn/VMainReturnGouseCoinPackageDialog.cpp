#include "game/home/housereturn/VMainReturnGouseCoinPackageDialog.h"

#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ProductFace.h"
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
    auto shown = VTableManager::GetIapStoreByID(fesEntry->CurrencyPackageId);
    _pack = ProductOffer(VTableManager::GetIapStoreByID(entry->CurrencyPckIapId), shown);
    VLocalizeLabel::SetText(Title, shown->Title);
    VLocalizeLabel::SetText(CoinCount, "TID_CODE_RETURN_HOUSE_COIN", shown->ItemNum);
    VLocalizeLabel::SetText(CoinPackDescription, shown->Description);
    CoinSprite->sprite = VGameTableTools::GetItemIcon(fesEntry->CurrencyId);
    UpdateCountdown();
    UpdateBuyIapUi();
}

void VMainReturnGouseCoinPackageDialog::On(HouseReturnEvents::UpdateState& e) {
    if (e.State == VHouseReturnState::CLOSE && !_isForReviewers) CloseDialog();
}

void VMainReturnGouseCoinPackageDialog::UpdateCountdown() {
    txtCountdown->text = GameUtils::DurationToHMSOrDayUnified(VHouseReturnHelper::GetEndCountdown());
}

void VMainReturnGouseCoinPackageDialog::UpdateBuyIapUi() {
    txtPrice->text = _pack.Price();
    extraRoot->SetActive(_pack->ExtraPercent > 0);
    if (_pack->ExtraPercent > 0) ProductFace::ShowDiscount(extraTxt, _pack);
}
