#include "game/debug/DebugCommands.h"
#include "game/shop/VPiggyBankHelper.h"

using Bank = VPiggyBankHelper;

// Saves what a won level does whose coins are worth `count` to the bank.
static void saveForTest(int count) {
    auto bank = VTableManager::GetBankByID(Bank::PiggyBankData()->BankId);
    if (count == 0 || !bank) return;
    const auto coins = static_cast<float>(count * VPiggyBankData::DefaultBasicCoin);
    Bank::PiggyBankData()->TryToSave(ToInt(std::floor(coins / bank->BankCurrencyPercentage)), 0);
    Send(GameEvents::PiggyBankCurrentState::Create(Bank::BankState()));
}

static std::string describeBank() {
    const VPiggyBankData& savings = *Bank::PiggyBankData();
    return Format("{0} eId:{1} euId:{2} bId:{3} buyCount:{4} CNum:{5} LoginShow:{6} MinAnim:{7} maxAnim:{8} lastCN:{9}",
                  Bank::BankState(), savings.EventId, savings.EventUniqueId, savings.BankId, savings.BuyCount,
                  savings.CurrencyNum, Preferences.GetInt(Bank::FirstShowKey(), -1) == -1,
                  *savings.IsShowExceedMinLimitAnim, *savings.IsShowExceedMaxLimitAnim,
                  *savings.LastShowDialogCurrencyNum);
}

static const DebugCommands bankCommands(95, [](VCommonDebugDialog& dialog) {
    int& count = dialog.Keep(0);
    const DebugInput input{.placeholder = "itemCount", .type = InputType::Integer};
    dialog.AddInputField("添加存钱罐货币", Typed(count), ItemGroup::None, input);
    dialog.AddButton("添加存钱罐货币", [&] { saveForTest(count); }, ItemGroup::None);
    dialog.AddButton("重置存钱罐", [] { Send<GameEvents::PiggyBankDebugRestBank>(); }, ItemGroup::None);

    dialog.AddLine("piggyBank", &describeBank);
    dialog.Listen<GameEvents::PiggyBankRefreshTime>(
        [&dialog](auto& e) { dialog.SetLine("PiggyBankRefreshTime", std::to_string(e.countTime)); });
    dialog.Listen<GameEvents::PiggyBankCurrentState>([&dialog](auto& e) {
        if (e.bankState == PiggyBankState::CLOSE) dialog.RemoveLine("PiggyBankRefreshTime");
    });
});
