// What others ask about the piggy bank: won levels fill it, and buying it pays out what is in it.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/playerdata/VUserData.h"
#include "game/shop/bank/VPiggyBankData.h"
#include "game/tables/defs/VTableBank.h"

class VPiggyBankHelper {
public:
    static constexpr const char *ActivityTag = "bank", *NormalTypeBank = "normal", *UnlimitedTypeBank = "unlimited";
    static constexpr const char* Login_Frist_Show_Dialog = "Login_Frist_Show_Dialog_{0}_{1}_{2}_{3}";
    // The preference that notes that the dialog has opened by itself, once for each period and purchase.
    static std::string FirstShowKey();

    static Ptr<VPiggyBankData> PiggyBankData() { return VUserData::Current()->piggyBankData.get(); }
    static PiggyBankState BankState() { return _state; }
    static void SetBankState(PiggyBankState state) { _state = state; }  // the VPiggyBankLogic decides it
    static bool IsPiggyBankActive() { return BankState() == PiggyBankState::OPEN; }
    static bool IsPiggyPrivilege();

    static Row<VTableBank::Entry> GetRunningBankEntry();
    static Row<VTableEvent::Entry> GetRunningActivityEntry();
    static Row<VTableIapStore::Entry> GetRunningIapEntry();
    static Row<VTableEvent::Entry> UnlimitedEventEntry();
    static Row<VTableBank::Entry> BankOf(Row<VTableEvent::Entry> event);  // none for other events
    static Row<VTableEvent::Entry> EventWithoutPeriod();  // a privileged account's, or the unlimited one from its level

    // ---- what a won level saves, and a purchase pays out ----
    // None when the bank is shut. savedOfIt: what the same level has put into the bank already.
    static std::optional<BankSavingState> SaveOfLevel(int coins, int basicCoins, int savedOfIt = 0);
    static const std::optional<BankSavingState>& savingState() { return _savedLast; }  // of the last level
    static int OldCurrencyNum() { return PiggyBankData()->BuyCurrencyNum; }  // what the last purchase has paid out

    // ---- the bank without a period ----
    static void NoteUnlimitedEvent();
    static int UnlimitedEventEntryId() { return _unlimitedEvent; }  // also after its row has gone; 0: none

    static int GetPiggyBankUniqueId();  // of the period that is to run now; -1: none
    static bool IsEndless();
    static int PiggyBankEventCountDown();
    static bool IsBuyCountEnough();  // he may buy it again in this period
    static bool IsCanBuyIap();

private:
    static inline PerPlayer<PiggyBankState> _state = PiggyBankState::CLOSE;
    static inline PerPlayer<std::optional<BankSavingState>> _savedLast;
    static inline int _unlimitedEvent = 0;
};
