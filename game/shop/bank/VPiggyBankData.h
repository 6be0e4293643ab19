// What is in the piggy bank, and which period it belongs to.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"
#include "game/shop/BankSavingState.h"

class VPiggyBankData : public SaveRecord<VPiggyBankData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    static constexpr int None = -1;
    static constexpr int DefaultBasicCoin = 400;

    // After a won level; a part of it may be saved already.
    std::optional<BankSavingState> TryToSave(int coinBase, int rewardBasicCoin, int savedOfIt = 0);
    bool IsFull() const;
    void ResetBank(int eventId, int eventUniqueId, int bankId, bool isNotify, bool clearBank);
    void ClearBank(bool isNotify);
    void AddBuyCountAndResetData();  // what was saved since its button was pressed stays
    void RecordBuyCurrency(int bankId, int eventUniqueId, int amount);

    SAVED_AS("_currencyNum", int, CurrencyNum) = 0;
    SAVED_AS("_startRefreshTime", Tracked<StableTime>, StartRefreshTime) { _userData };  // the pause after a purchase
    SAVED_AS("_bankId", int, BankId) = 0;
    SAVED_AS("_buyCount", int, BuyCount) = 0;  // in this period
    // It is still to be shown.
    SAVED_AS("_isShowExceedMinLimitAnim", Tracked<bool>, IsShowExceedMinLimitAnim) { _userData };
    SAVED_AS("_isShowExceedMaxLimitAnim", Tracked<bool>, IsShowExceedMaxLimitAnim) { _userData };
    SAVED(bool, _isFirstReachMinLimit) = false;
    SAVED(bool, _isFirstReachMaxLimit) = false;
    SAVED_AS("_lastShowDialogCurrencyNum", Tracked<int>, LastShowDialogCurrencyNum) { _userData };
    SAVED_AS("_eventId", int, EventId) = 0;
    SAVED_AS("_eventUniqueId", int, EventUniqueId) = 0;

    // Of the order that was paid last: as they were when it was made.
    SAVED_AS("_buyCurrencyNum", int, BuyCurrencyNum) = 0;
    SAVED_AS("_buyBankId", int, BuyBankId) = 0;
    SAVED_AS("_buyEvtUniqueId", int, BuyEvtUniqueId) = 0;

private:
    void empty();
};
