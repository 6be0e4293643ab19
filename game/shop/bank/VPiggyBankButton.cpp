#include "game/shop/bank/VPiggyBankButton.h"

#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/shop/ShopCells.h"
#include "game/shop/VPiggyBankHelper.h"
#include "game/shop/bank/VMainBankPackageDialog.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VPiggyBankButton, "Button-Bank_Package");
static const HomeButton piggyBankButton("Button-Bank_Package", HomeColumn::Left, 20, [] {
    constexpr int levelOfPrivileged = 2;
    return VPiggyBankHelper::IsPiggyPrivilege()
               ? levelOfPrivileged
               : VGameTableTools::GetMinOpenLevelForEventType(VPiggyBankHelper::ActivityTag);
});

void VPiggyBankButton::Start() {
    Listen<GameEvents::PiggyBankCurrentState>([this](auto&) { UpdateUi(); });
    UpdateUi();
}

void VPiggyBankButton::UpdateUi() {
    StopRoutines();
    object->SetActive(VPiggyBankHelper::IsPiggyBankActive());
    if (!VPiggyBankHelper::IsPiggyBankActive()) return;
    if (auto event = VPiggyBankHelper::GetRunningActivityEntry()) ShopCells::SetSprite(iconImage, event->Icon);
    PlayObjectAnimation(animRoot, AnimIdle);
    UpdateAmount();
    UpdateCountDownUi();
    Repeat(1, [this] { UpdateCountDownUi(); });
}

void VPiggyBankButton::UpdateAmount() {
    const VPiggyBankData& record = *VPiggyBankHelper::PiggyBankData();
    ShopCells::SetText(currencyNum, record.IsFull() ? "TID_UI_BANK_FULL" : std::to_string(record.CurrencyNum));
    particleSystem->SetActive(record.IsFull());
}

void VPiggyBankButton::UpdateCountDownUi() {
    countdownRoot->SetActive(!VPiggyBankHelper::IsEndless());
    if (const int left = VPiggyBankHelper::PiggyBankEventCountDown(); left > 0)
        countDownText->text = GameUtils::DurationToHMSOrDayUnified(left);
}

void VPiggyBankButton::OnClickButton() {
    if (VPiggyBankHelper::IsPiggyBankActive()) VMainBankPackageDialog::Show();
}
