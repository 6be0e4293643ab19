// A piggy bank that the calendar opens and closes.
#include "game/activities/VActivityHelper.h"
#include "game/events/Ask.h"
#include "game/level/modes/LevelResults.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/VPiggyBankHelper.h"
#include "game/shop/bank/VPiggyBankLogic.h"
#include "tests/game/activities/Periods.h"
#include "tests/game/home/AtHome.h"

struct TimedBank : AtHome {
    TimedBank() {
        Fill(VTableManager::GetBank(), {{{"ID_ID", "1"},
                                         {"ID_TYPE", "normal"},
                                         {"ID_BANK_CURRENCY", "2"},
                                         {"ID_BANK_CURRENCY_PERCENTAGE", "60"},
                                         {"ID_BANK_GOLD_MIN_NUM", "180"},
                                         {"ID_BANK_GOLD_MAX_NUM", "360"}}});
        Fill(VTableManager::GetEvent(),
             {{{"ID_ID", "5"}, {"ID_EVENT_PARAM", "bank"}, {"ID_EVENT_PARAM2", "1"}, {"ID_IS_WORK", "1"}}});
        VTimeUtils::SyncServerTime(static_cast<int>(Clock::Utc().Unix()));
        VActivityHelper::IsInitialized = true;
        AddLogic<VPiggyBankLogic>();
    }
    void Calendar(VActivityState now, int day = 0) {
        VGameRuntime::HasLoggedIn = now != VActivityState::LocalRunning;
        VActivityHelper::StateDict[5] = now;
        const GameDate start = GameDate::Now().Date().AddDays(day);
        SetPeriod(5, start, start.AddDays(7));
        Send(GameEvents::ActivityStateUpdated::Create("bank", now, 5, -1));
    }
    VPiggyBankData& Bank() const { return *user->piggyBankData; }
};

TEST_F(TimedBank, ALatePaymentTakesOnlyWhatItPaidFor) {
    Calendar(VActivityState::Running);
    Bank().TryToSave(200, 100);
    Bank().RecordBuyCurrency(Bank().BankId, Bank().EventUniqueId, Bank().CurrencyNum);
    Bank().TryToSave(100, 100);
    ASSERT_EQ(Bank().CurrencyNum, 120 + 60);
    Send<GameEvents::BankIAPBought>();
    EXPECT_EQ(Bank().CurrencyNum, 60);
    EXPECT_EQ(Bank().BuyCount, 1);
}

TEST_F(TimedBank, WhatALevelSavesCountsOnceAlsoWhenTheBankIsPaidInItsCelebration) {
    using namespace VMatch3::LevelResults;
    for (const bool isPaid : {false, true}) {
        Calendar(VActivityState::Running);
        Bank().CurrencyNum = 0;
        Bank().TryToSave(200, 100);
        Bank().RecordBuyCurrency(Bank().BankId, Bank().EventUniqueId, Bank().CurrencyNum);
        FeedPiggyBank(100, 100);
        if (isPaid) Send<GameEvents::BankIAPBought>();
        FeedPiggyBankInAll(150, 100, {});
        EXPECT_EQ(Bank().CurrencyNum, (isPaid ? 0 : 120) + 90);
    }
}

TEST_F(TimedBank, OpensAtItsLevel) {
    Fill(VTableManager::GetBank(), {{{"ID_ID", "1"}, {"ID_TYPE", "unlimited"}}});
    Fill(VTableManager::GetEvent(),
         {{{"ID_ID", "5"}, {"ID_EVENT_PARAM", "bank"}, {"ID_EVENT_PARAM2", "1"}, {"ID_LEVEL", "9"}}});
    VPiggyBankHelper::FindUnlimitedEvent();
    user->SetLevel(8);
    EXPECT_FALSE(VPiggyBankHelper::IsPiggyBankActive());
    user->SetLevel(9);
    EXPECT_TRUE(VPiggyBankHelper::IsPiggyBankActive());
}

TEST_F(TimedBank, KeepsItsSavingsOfflineAndLosesThemWithItsPeriod) {
    Calendar(VActivityState::Running);
    ASSERT_TRUE(VPiggyBankHelper::IsPiggyBankActive());
    Bank().TryToSave(100, 100);
    Bank().BuyCount = 1;
    for (VActivityState unsure : {VActivityState::LocalRunning, VActivityState::Running}) {
        Calendar(unsure);
        EXPECT_EQ(VPiggyBankHelper::IsPiggyBankActive(), unsure == VActivityState::Running);
        EXPECT_EQ(Bank().CurrencyNum, 60);
        EXPECT_EQ(Bank().BuyCount, 1);
    }
    Calendar(VActivityState::Expired);
    EXPECT_FALSE(VPiggyBankHelper::IsPiggyBankActive());
    EXPECT_EQ(Bank().CurrencyNum, 0);
    Calendar(VActivityState::Running, 7);
    EXPECT_TRUE(VPiggyBankHelper::IsPiggyBankActive());
    EXPECT_EQ(Bank().BuyCount, 0);
}
