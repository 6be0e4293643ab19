// The piggy bank, as levels fill it and players buy it.
#include "game/match3/game/M3LevelTableEntryExtension.h"
#include "game/shop/VPiggyBankHelper.h"
#include "game/shop/bank/VPiggyBankData.h"
#include "game/tables/defs/VTableBank.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/playerdata/LivePlayer.h"
#include "tests/game/shop/Customer.h"

struct PiggyBanks : Customer {
    static void PlayToTheEnd(int level) {
        Send(GameEvents::EraseDirectlyStart::Create(level));
        ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable)) << level << VUIManager::DumpUIStack();
        World::Run(1);  // the streak's boosters may still be flying
        do {
            LiveLevel::ReachGoal();
        } while (LiveLevel::Settle());
        auto isHome = [] { return !LiveLevel::Controller() && IsOpen("Main_Dialog"); };
        for (int tries = 0; tries < 60 && !RunUntil(isHome, 1.5); ++tries) LiveLevel::DeclineWhatIsOffered();
        ASSERT_TRUE(isHome()) << level << VUIManager::DumpUIStack();
        World::Run(2);
        CloseAll();
    }
};

TEST_F(PiggyBanks, AreFilledByLevelsAndPayWhatIsInThemWhenBought) {
    ArriveAt(27);
    ASSERT_TRUE(VPiggyBankHelper::IsPiggyBankActive());
    VPiggyBankData& bank = *Player().piggyBankData;
    VPiggyBankHelper::SaveOfLevel(250, 100);
    EXPECT_EQ(bank.CurrencyNum, 125);
    VUIManager::PushDialog<VGameDialogBase>("M3_Saving_Pot");
    World::Run(1);
    Shot("offers_pot");
    World::Run(5);
    TapAtHome("Button-Bank_Package");
    World::Run(1);
    EXPECT_TRUE(IsShown("去闯关"));
    Tap("OnClickHelp");
    LookAt("offers_bank_help");
    Tap("OnClose");
    Tap("OnClose");

    bank.TryToSave(300, 100);
    TapAtHome("Button-Bank_Package");
    World::Run(2);
    LookAt("offers_bank");
    const int64_t before = Player().GetGems();
    Tap("OnClickBuy");
    Pay();
    World::Run(1);
    LookAt("offers_bank_bought");
    EXPECT_EQ(Player().GetGems(), before + 275);
    EXPECT_EQ(bank.CurrencyNum, 0);
    TakeGoods();
    EXPECT_EQ(Top(), "Main_Dialog");
    EXPECT_TRUE(bank.TryToSave(9000, 100)->afterFull);
    EXPECT_EQ(bank.CurrencyNum, 300);
}

struct BankOfTheTables : LivePlayer {};

TEST_F(BankOfTheTables, IsFilledByNoSingleLevel) {
    constexpr float mostForMovesLeft = 1.15f;
    ASSERT_GT(VTableManager::GetBank().entries.Count() * VTableManager::GetM3Level().entries.Count(), 0);
    for (auto bank : VTableManager::GetBank().entries)
        for (auto level : VTableManager::GetM3Level().entries) {
            const int times = VMatch3::M3LevelTableEntryExtension::GetLevelCoinMult(*level);
            EXPECT_LT(static_cast<float>(times) * bank->BankCurrencyPercentage * mostForMovesLeft,
                      static_cast<float>(bank->BankGoldMinNum))
                << "level " << level->Id;
        }
}

TEST_F(PiggyBanks, AreFilledByWonLevelsUntilTheyCanBeBought) {
    ArriveAt(27);
    VPiggyBankData& bank = *Player().piggyBankData;
    int levels = 0;
    for (; !VPiggyBankHelper::IsCanBuyIap(); ++levels) {
        ASSERT_LT(levels, 5);
        const int before = bank.CurrencyNum;
        ASSERT_NO_FATAL_FAILURE(PlayToTheEnd(Player().GetLevel()));
        EXPECT_GT(bank.CurrencyNum, before);
    }
    EXPECT_GE(levels, 2);
    TapAtHome("Button-Bank_Package");
    World::Run(2);
    LookAt("offers_bank_filled");
    const int saved = bank.CurrencyNum;
    const int64_t gems = Player().GetGems();
    Tap("OnClickBuy");
    Pay();
    EXPECT_EQ(Player().GetGems(), gems + saved);
    EXPECT_EQ(bank.CurrencyNum, 0);
}
