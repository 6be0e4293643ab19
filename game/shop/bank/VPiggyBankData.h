// What is in the piggy bank, and which period it belongs to.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"
#include "game/shop/BankSavingState.h"

class VPiggyBankData : public SaveRecord<VPiggyBankData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    static constexpr int None = -1;
    static constexpr int DefaultBasicCoin = 400;  // for a rewardBasicCoin of 0

    // After a won level: the bank gets its BankCurrencyPercentage for each `rewardBasicCoin` of the level's coins.
    // savedOfIt: what the same level has put into the bank already.
    std::optional<BankSavingState> TryToSave(int coinBase, int rewardBasicCoin, int savedOfIt = 0);
    bool IsFull() const;
    void ResetBank(int eventId, int eventUniqueId, int bankId, bool isNotify, bool clearBank);
    void ClearBank(bool isNotify);
    void AddBuyCountAndResetData();  // what was saved since the order was made stays
    void RecordBuyCurrency(int bankId, int eventUniqueId, int amount);

    SAVED_AS("_currencyNum", int, CurrencyNum) = 0;
    SAVED_AS("_startRefreshTime", Tracked<StableTime>, StartRefreshTime) { _userData };  // the pause after a purchase
    SAVED_AS("_bankId", int, BankId) = 0;
    SAVED_AS("_buyCount", int, BuyCount) = 0;  // in this period
    // The dialog is still to show that the minimum, or the maximum, was reached.
    SAVED_AS("_isShowExceedMinLimitAnim", Tracked<bool>, IsShowExceedMinLimitAnim) { _userData };
    SAVED_AS("_isShowExceedMaxLimitAnim", Tracked<bool>, IsShowExceedMaxLimitAnim) { _userData };
    SAVED(bool, _isFirstReachMinLimit) = false;
    SAVED(bool, _isFirstReachMaxLimit) = false;
    SAVED_AS("_lastShowDialogCurrencyNum", Tracked<int>, LastShowDialogCurrencyNum) { _userData };
    SAVED_AS("_eventId", int, EventId) = 0;
    SAVED_AS("_eventUniqueId", int, EventUniqueId) = 0;

    // What the last paid order has bought, as it stood when that order was made.
    SAVED_AS("_buyCurrencyNum", int, BuyCurrencyNum) = 0;
    SAVED_AS("_buyBankId", int, BuyBankId) = 0;
    SAVED_AS("_buyEvtUniqueId", int, BuyEvtUniqueId) = 0;

private:
    void takeOutSavings();
};
