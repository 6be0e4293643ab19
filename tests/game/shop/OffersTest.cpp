// Packs of the line, limited ones, the piggy bank and the rewards for paying, in the demo's content.
#include "game/playerdata/FeatureRecords.h"
#include "game/shop/VPiggyBankHelper.h"
#include "game/shop/VTotalRechargeHelper.h"
#include "game/shop/packageline/BeginnerPackageLineHelper.h"
#include "game/shop/packageline/LimitPackageProcessor.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/shop/Customer.h"

struct Offers : Customer {
    static int OnOffer() {
        auto pack = BeginnerPackageLineHelper::CurrentPackage();
        return pack ? pack->Id : 0;
    }
    static void TapAtHome(const char* button) {
        TapOn(VUIManager::GetTop()->object->FindBelow(button));
        World::Run(1);
    }
    static void TakeGoods() {
        Tap("OnClose");
        World::Run(2);
    }
    static void Wait(int seconds) {
        Clock::SetUtc(Clock::Utc().AddSeconds(seconds));
        World::Run(1.1);
    }
    static void AskTheQueue() {
        Send(PopDialogEvents::TryPopDialog::Create(VPopCondition::m3_pass, VPopEvent::beginner_pack_line, 0,
                                                   [](Ref<VGameDialogBase> dialog) {
                                                       if (dialog) dialog->OnClose();
                                                   }));
    }
};

TEST_F(Offers, ABoughtPackIsFollowedByTheNextAndTheLineByLimitedOnes) {
    ArriveAt(8);
    Shot("offers_home");
    EXPECT_EQ(OnOffer(), 31);
    const int64_t before = Player().GetGems();
    TapAtHome("Button-beginner-pack-line");
    LookAt("offers_pack");
    Tap("OnBuy");
    Pay();
    EXPECT_EQ(Player().GetGems(), before + 120);
    TakeGoods();
    Wait(5);
    EXPECT_EQ(OnOffer(), 32);

    Wait(86400 + 5);
    EXPECT_EQ(OnOffer(), 0) << "unbought, it ends the line";
    Wait(86400 + 5);
    AskTheQueue();
    EXPECT_EQ(OnOffer(), 41) << "the rung of what he has paid";
    Wait(10);
    Buy(41);
    TakeGoods();
    Wait(86400 + 5);
    AskTheQueue();
    EXPECT_EQ(OnOffer(), 42) << "bought: one rung up";
    for (auto [price, id] : {std::pair(0.5f, 41), {30.f, 42}, {50.f, 42}, {648.f, 43}})
        EXPECT_EQ(LimitPackageProcessor::GetLimitRepaypackEntryByPrice(price)->Id, id) << price;
}

TEST_F(Offers, WhoLacksGemsToGoOnIsOfferedThePack) {
    ArriveAt(11);
    Player().ModifyGems(-Player().GetGems(), true);
    Send(GameEvents::EraseDirectlyStart::Create(11));
    ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable));
    LiveLevel::Play().moveLeft = 1;
    LiveLevel::BeginMove();
    ASSERT_TRUE(LiveLevel::WaitFor("Game_Continue_Dialog"));
    World::Run(1);
    Shot("offers_continue");
    Tap("OnClick");
    EXPECT_EQ(Top(), "Main_Pack_Line_Dialog_0");
}

TEST_F(Offers, LevelsFillThePiggyBankAndBuyingItPaysWhatIsInIt) {
    ArriveAt(13);
    ASSERT_TRUE(VPiggyBankHelper::IsPiggyBankActive());
    VPiggyBankData& bank = *Player().piggyBankData;
    VPiggyBankHelper::savingState = bank.TryToSave(250, 100);
    EXPECT_EQ(bank.CurrencyNum, 150);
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

    bank.TryToSave(100, 100);
    TapAtHome("Button-Bank_Package");
    World::Run(2);
    LookAt("offers_bank");
    const int64_t before = Player().GetGems();
    Tap("OnClickBuy");
    Pay();
    World::Run(1);
    LookAt("offers_bank_bought");
    EXPECT_EQ(Player().GetGems(), before + 210);
    EXPECT_EQ(bank.CurrencyNum, 0);
    TakeGoods();
    EXPECT_EQ(Top(), "Main_Dialog");
    EXPECT_TRUE(bank.TryToSave(9000, 100)->afterFull);
    EXPECT_EQ(bank.CurrencyNum, 360);
}

TEST_F(Offers, AGearIsPaidOnceWhenItsSumIsReached) {
    ArriveAt(13);
    const int64_t coins = Player().GetCoins();
    Send(TotalRechargeEvent::ClaimReward::Create(1));
    EXPECT_EQ(Player().GetCoins(), coins) << "nothing is paid yet";
    Buy(1);
    TakeGoods();
    EXPECT_EQ(VTotalRechargeHelper::GetClaimableReward(), (List<int>{0, 1}));
    TapAtHome("Button-total-recharge");
    LookAt("offers_recharge");
    Tap("OnClickClaim");
    LookAt("offers_recharge_award");
    Tap("OnClickConfirm");
    World::Run(2);
    EXPECT_EQ(Top(), "Main_Dialog");
    Send(TotalRechargeEvent::ClaimReward::Create(0));
    EXPECT_EQ(Player().GetCoins(), coins + 100);
}
