#include "game/shop/VM3SavingPot.h"

#include "game/shop/VPiggyBankHelper.h"

TYPE_NAME(VM3SavingPot, "M3_Saving_Pot");

static NumberAnim counterOn(const Ref<Text>& label, int value) {
    NumberAnim counter(NumberAnim::IncType::VALUE, "######", 0, UINT32_MAX, value);
    counter.SetSpeed(1);
    counter.AddUIText(label);
    label->text = std::to_string(value);
    return counter;
}

void VM3SavingPot::Start() {
    if (VPiggyBankHelper::IsPiggyBankActive() && VPiggyBankHelper::savingState())
        StartRoutine(Save(*VPiggyBankHelper::savingState()));
}

Routine VM3SavingPot::Save(BankSavingState saving) {
    _saved = counterOn(txtCurrencyCount, saving.beforeCurrency);
    _earned = counterOn(txtEarningCount, saving.afterCurrency - saving.beforeCurrency);
    transEarnings->SetActive(!saving.afterFull);
    PlaySound(saving.afterFull ? "ui_piggy_bank_game_end_fill_to_full" : "ui_piggy_bank_game_end_fill");
    PlayObjectAnimation(transPiggyBank, "game_level_complete_saving_1");
    co_await Seconds(2.2);
    _earned->ChangeTo(0);
    co_await Seconds(1.3);
    _saved->ChangeTo(saving.afterCurrency);
    transPiggyBankFullObject->SetActive(saving.afterFull);
    if (saving.afterFull) PlayObjectAnimation(transPiggyBank, "game_level_complete_saving_full");
    co_await Seconds(saving.afterFull ? 2.8 : 1.8);
    transEarnings->SetActive(false);
    OnClickClose();
}

void VM3SavingPot::Frame() {
    if (_saved) _saved->Update();
    if (_earned) _earned->Update();
}

void VM3SavingPot::OnClickClose() {
    if (!std::exchange(_isLeaving, true)) OnClose();
}
