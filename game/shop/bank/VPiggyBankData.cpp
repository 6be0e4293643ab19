#include "game/shop/bank/VPiggyBankData.h"

#include "engine/data/Codec.h"
#include "game/runtime/Clocks.h"
#include "game/shop/VPiggyBankHelper.h"

std::optional<BankSavingState> VPiggyBankData::TryToSave(int coinBase, int rewardBasicCoin, int savedOfIt) {
    auto bank = VTableManager::GetBankByID(BankId);
    if (coinBase == 0 || !bank || !VPiggyBankHelper::IsPiggyBankActive()) return {};
    const int before = std::max(0, CurrencyNum - savedOfIt);
    if (before >= bank->BankGoldMaxNum) return BankSavingState{before, before, true, true};

    const auto base = static_cast<float>(rewardBasicCoin == 0 ? DefaultBasicCoin : rewardBasicCoin);
    const int saved = ToInt(std::floor(static_cast<float>(coinBase) / base * bank->BankCurrencyPercentage));
    CurrencyNum = std::min(before + saved, bank->BankGoldMaxNum);
    if (CurrencyNum >= bank->BankGoldMinNum && !std::exchange(_isFirstReachMinLimit, true))
        IsShowExceedMinLimitAnim = true;
    if (IsFull() && !std::exchange(_isFirstReachMaxLimit, true)) {
        _isFirstReachMinLimit = true;
        IsShowExceedMinLimitAnim = false;
        IsShowExceedMaxLimitAnim = true;
    }
    NotifyDataChange();
    return BankSavingState{before, CurrencyNum, false, IsFull()};
}

bool VPiggyBankData::IsFull() const {
    auto bank = VTableManager::GetBankByID(BankId);
    return bank && CurrencyNum >= bank->BankGoldMaxNum;
}

void VPiggyBankData::takeOutSavings() {
    CurrencyNum = 0;
    StartRefreshTime.Untracked() = StableTime(None);
    LastShowDialogCurrencyNum.Untracked() = 0;
    IsShowExceedMinLimitAnim.Untracked() = IsShowExceedMaxLimitAnim.Untracked() = false;
    _isFirstReachMinLimit = _isFirstReachMaxLimit = false;
}

void VPiggyBankData::ResetBank(int eventId, int eventUniqueId, int bankId, bool isNotify, bool clearBank) {
    if (clearBank) ClearBank(false);
    BankId = bankId;
    EventId = eventId;
    EventUniqueId = eventUniqueId;
    if (isNotify) NotifyDataChange();
}

void VPiggyBankData::ClearBank(bool isNotify) {
    takeOutSavings();
    EventId = EventUniqueId = BankId = None;
    BuyCount = 0;
    if (isNotify) NotifyDataChange();
}

void VPiggyBankData::AddBuyCountAndResetData() {
    const int savedSince = std::max(0, CurrencyNum - BuyCurrencyNum);
    takeOutSavings();
    CurrencyNum = savedSince;
    ++BuyCount;
    NotifyDataChange();
}

void VPiggyBankData::RecordBuyCurrency(int bankId, int eventUniqueId, int amount) {
    BuyCurrencyNum = amount;
    BuyBankId = bankId;
    BuyEvtUniqueId = eventUniqueId;
    NotifyDataChange();
}
