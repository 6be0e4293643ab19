// A piggy bank that the calendar opens and closes.
#include "game/activities/VActivityLogic.h"
#include "game/activities/VCalenderData.h"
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
        Fill(VTableManager::GetEvent(), {{{"ID_ID", "5"},
                                          {"ID_EVENT_PARAM", "bank"},
                                          {"ID_EVENT_PARAM2", "1"},
                                          {"ID_IS_WORK", "1"},
                                          {"ID_BEGINNER_COEXIST", "1"}}});
        VTimeUtils::SyncServerTime(static_cast<int>(Clock::Utc().Unix()));
        AddLogic<VActivityLogic>();
        AddLogic<VPiggyBankLogic>();
    }
    static void Begin(int day = 0, bool isOnline = true) {
        VGameRuntime::SetLoggedIn(isOnline);
        const GameDate start = GameDate::Now().Date().AddDays(day);
        SetPeriod(5, start, start.AddDays(7));
        VActivityLogic::InitActivityData();
    }
    void End() const {
        user->calenderData->DebugEndEvent(5);
        VActivityLogic::InitActivityData();
    }
    VPiggyBankData& Bank() const { return *user->piggyBankData; }
};

TEST_F(TimedBank, ALatePaymentTakesOnlyWhatItPaidFor) {
    Begin();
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
        Begin();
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
    VPiggyBankHelper::NoteUnlimitedEvent();
    user->SetLevel(8);
    EXPECT_FALSE(VPiggyBankHelper::IsPiggyBankActive());
    user->SetLevel(9);
    EXPECT_TRUE(VPiggyBankHelper::IsPiggyBankActive());
}

TEST_F(TimedBank, KeepsItsSavingsOfflineAndLosesThemWithItsPeriod) {
    Begin();
    ASSERT_TRUE(VPiggyBankHelper::IsPiggyBankActive());
    Bank().TryToSave(100, 100);
    Bank().BuyCount = 1;
    for (const bool isOnline : {false, true}) {
        Begin(0, isOnline);
        EXPECT_EQ(VPiggyBankHelper::IsPiggyBankActive(), isOnline);
        EXPECT_EQ(Bank().CurrencyNum, 60);
        EXPECT_EQ(Bank().BuyCount, 1);
    }
    End();
    EXPECT_FALSE(VPiggyBankHelper::IsPiggyBankActive());
    EXPECT_EQ(Bank().CurrencyNum, 0);
    Begin(7);
    EXPECT_TRUE(VPiggyBankHelper::IsPiggyBankActive());
    EXPECT_EQ(Bank().BuyCount, 0);
}
