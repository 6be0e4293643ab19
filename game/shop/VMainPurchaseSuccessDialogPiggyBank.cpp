#include "game/shop/VMainPurchaseSuccessDialogPiggyBank.h"

#include "game/shop/VPiggyBankHelper.h"

TYPE_NAME(VMainPurchaseSuccessDialogPiggyBank, "Main_Bank_open");

void VMainPurchaseSuccessDialogPiggyBank::InitUI(Product entry) {
    VMainPurchaseSuccessDialog::InitUI(entry);
    txtGem->text = std::to_string(VPiggyBankHelper::OldCurrencyNum());
    _openTime = Clock::realTime;
    PlaySound("ui_piggy_bank_broken");
}

void VMainPurchaseSuccessDialogPiggyBank::OnClose() {
    constexpr double secondsOfBreaking = 1.5;
    if (Clock::realTime - _openTime > secondsOfBreaking) VMainPurchaseSuccessDialog::OnClose();
}
