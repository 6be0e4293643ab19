// Packs of the line, limited ones, the piggy bank and the rewards for paying, in the demo's content.
#include "engine/scene/Application.h"
#include "game/match3/game/M3LevelTableEntryExtension.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/VPiggyBankHelper.h"
#include "game/shop/VTotalRechargeHelper.h"
#include "game/shop/bank/VPiggyBankData.h"
#include "game/shop/packageline/BeginnerPackageLineHelper.h"
#include "game/shop/packageline/LimitPackageProcessor.h"
#include "game/shop/packageline/PackDialogs.h"
#include "game/shop/packageline/VBeginnerPackageLineLogic.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/shop/recharge/VTotalRechargeData.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableBeginnerPackLine.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/home/AtHome.h"
#include "tests/game/home/Homes.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/playerdata/LivePlayer.h"
#include "tests/game/shell/Pop.h"
#include "tests/game/shop/Customer.h"

struct Offers : Customer {
    static int OnOffer() {
        auto pack = BeginnerPackageLineHelper::CurrentPackage();
        return pack ? pack->Id : 0;
    }
    static void TapAtHome(const char* button) {
        const auto home = VUIManager::GetTop()->object;
        const auto offer = home->FindBelow(button), list = home->FindBelow("offersButton");
        if (!offer->Active() && list && list->Active()) {
            TapOn(list);
            World::Run(1);
        }
        TapOn(offer);
        World::Run(1);
    }
    static void TakeGoods() {
        Tap("OnClose");
        World::Run(2);
    }
    static void Wait(int seconds) {
        OnTheCalendar::Skip(seconds);
        World::Run(1.1);
    }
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
    void RunOutOfMovesWithoutGems() {
        ArriveAt(9);  // later the battle pass is offered instead
        Player().ModifyGems(-Player().GetGems(), true);
        Send(GameEvents::EraseDirectlyStart::Create(9));
        ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable));
        LiveLevel::Play().moveLeft = 1;
        LiveLevel::BeginMove();
        ASSERT_TRUE(LiveLevel::WaitFor("Game_Continue_Dialog"));
        World::Run(1);
    }
    static void AskTheQueue() {
        if (auto dialog = Pop(VPopEvent::beginner_pack_line, VPopCondition::m3_pass)) dialog->OnClose();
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

TEST_F(Offers, WhoLetsBothPassIsOfferedTheSmallerOnceMore) {
    ArriveAt(8);
    List<int> offered;
    for (int halfDay = 0; halfDay < 10; ++halfDay) {
        if (const int pack = OnOffer(); pack != 0 && (offered.empty() || offered.back() != pack))
            offered.push_back(pack);
        Wait(86400 / 2);
        World::Run(5);
    }
    EXPECT_EQ(offered, (List<int>{31, 32, 31}));
}

TEST_F(Offers, WhoLacksGemsToGoOnIsOfferedThePack) {
    RunOutOfMovesWithoutGems();
    Shot("offers_continue");
    Tap("OnClick");
    EXPECT_EQ(Top(), "Main_Pack_Line_Dialog_0");
}

TEST_F(Offers, APackThatHasEndedBesideThePriceIsNotSold) {
    RunOutOfMovesWithoutGems();
    Wait(86400 + 5);
    Tap("OnClick");
    EXPECT_TRUE(IsShown("礼包已过期"));
    EXPECT_EQ(Top(), "Game_Continue_Dialog");
}

TEST_F(Offers, WhoTapsAgainBeforeTheGoodsCoverThePackPaysOnce) {
    ArriveAt(8);
    TapAtHome("Button-beginner-pack-line");
    const Ref<SceneObject> offer = VUIManager::GetTop()->object;
    Tap("OnBuy");
    ComeToTheSheet();
    TapOn("假装付款");
    ASSERT_TRUE(RunUntil([] { return IsOpen("Main_Purchase_Success_Dialog"); }));
    TapOn(ButtonOf(offer, "OnBuy"));
    World::Run(1);
    EXPECT_FALSE(IsOpen("Main_Shop_Pay_Type_Dialog"));
}

TEST_F(Offers, LevelsFillThePiggyBankAndBuyingItPaysWhatIsInIt) {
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

TEST_F(Offers, TheBankIsFilledByWonLevelsUntilItCanBeBought) {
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

TEST_F(Offers, ABeginnersPackMayStandAlone) {
    ArriveAt(8);
    Put(VTableManager::GetFeature(), {{{"ID_ID", "1"}, {"ID_BEGINNER_PACK_MODE", "1"}}});
    Send<GameEvents::GroupTableReloaded>();
    World::Run(1);
    EXPECT_EQ(OnOffer(), 21);
    const int64_t gems = Player().GetGems();
    TapAtHome("Button-beginner-pack-line");
    ASSERT_EQ(Top(), "Main_Beginner_Pack_Detail_Dialog");
    LookAt("offers_beginner");
    Tap("OnBuy");
    Pay();
    EXPECT_EQ(Player().GetGems(), gems + 180);
    TakeGoods();
    World::Run(2);
    EXPECT_EQ(OnOffer(), 0);
}

TEST_F(Offers, ABeginnersPackIsNotPassedOverBeforeTheLogin) {
    EarlierRun([this] { ArriveAt(8); });
    SwitchServer(false);
    Start();
    Put(VTableManager::GetFeature(), {{{"ID_ID", "1"}, {"ID_BEGINNER_PACK_MODE", "1"}}});
    Send<GameEvents::GroupTableReloaded>();
    World::Run(2);
    SwitchServer(true);
    ASSERT_TRUE(RunUntil([] { return VGameRuntime::HasLoggedIn(); }, 120));
    World::Run(2);
    EXPECT_EQ(OnOffer(), 21);
}

TEST_F(Offers, ALimitedPackGoesWhenItIsBought) {
    ArriveAt(9);
    VUIManager::PushDialog<VMainLimitPackSingleDetailDialog>("Main_Limit_Pack_Single_Dialog")
        ->Init(VTableManager::GetIapStoreByID(70000));
    World::Run(1);
    LookAt("offers_limited");
    const int64_t before = Player().GetGems();
    Tap("OnBuy");
    Pay();
    EXPECT_EQ(Player().GetGems(), before + 80);
    TakeGoods();
    EXPECT_FALSE(IsOpen("Main_Limit_Pack_Single_Dialog"));
}

TEST_F(Offers, APackAtItsFullPriceBoastsOfNoDiscount) {
    ArriveAt(9);
    Put(VTableManager::GetIapStore(), {{{"ID_ID", "70000"}, {"ID_EXTRA_PERCENT", "0"}}});
    VUIManager::PushDialog<VMainLimitPackSingleDetailDialog>("Main_Limit_Pack_Single_Dialog")
        ->Init(VTableManager::GetIapStoreByID(70000));
    World::Run(1);
    LookAt("offers_full_price");
    EXPECT_FALSE(IsShown("10折"));
}

TEST_F(Offers, AGearIsPaidOnceWhenItsSumIsReached) {
    ArriveAt(35);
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
    EXPECT_EQ(Top(), "Main_Total_Recharge_Dialog") << "he has another to take";
    Send(TotalRechargeEvent::ClaimReward::Create(0));
    EXPECT_EQ(Player().GetCoins(), coins + 100);
    Tap("OnClickClaim");
    Tap("OnClickConfirm");
    World::Run(2);
    EXPECT_EQ(Top(), "Main_Dialog");
}

TEST_F(Offers, WhoOpenedTheRechargeIsToldOnceHoweverItCloses) {
    ArriveAt(35);
    Buy(1);
    TakeGoods();
    int timesTold = 0;
    auto open = [&] {
        timesTold = 0;
        Send(TotalRechargeEvent::OpenTotalRechargeDialog::Create(loose([&timesTold] { ++timesTold; })));
        World::Run(1);
        EXPECT_EQ(Top(), "Main_Total_Recharge_Dialog");
    };
    open();
    VUIManager::OnBackKey();
    World::Run(1);
    EXPECT_EQ(timesTold, 1) << "by himself";

    open();
    for (int gear = 0; gear < 2; ++gear) {
        EXPECT_EQ(timesTold, 0);
        Tap("OnClickClaim");
        Tap("OnClickConfirm");
        World::Run(2);
    }
    EXPECT_FALSE(IsOpen("Main_Total_Recharge_Dialog"));
    EXPECT_EQ(timesTold, 1) << "after the last claim";

    open();
    OnTheCalendar::PassDays(7);
    World::Run(2);
    EXPECT_FALSE(IsOpen("Main_Total_Recharge_Dialog"));
    EXPECT_EQ(timesTold, 1) << "with its period";
}

TEST_F(Offers, AGearThatWasReachedIsPaidAfterItsPeriodToo) {
    ArriveAt(35);
    Buy(1);
    TakeGoods();
    const int64_t coins = Player().GetCoins();
    Send(TotalRechargeEvent::OpenTotalRechargeDialog::Create(Callback<>()));
    OnTheCalendar::PassDays(7);
    EXPECT_EQ(VTotalRechargeHelper::UserData().ChargeNum(), 0);
    ASSERT_TRUE(ComesUp("Main_Chest_Reward_Dialog")) << VUIManager::DumpUIStack();
    World::Run(1);
    LookAt("offers_recharge_left");
    EXPECT_EQ(Player().GetCoins(), coins + 100 + 200);
    Tap("OnClose");
    World::Run(2);
    EXPECT_FALSE(VTotalRechargeHelper::UserData().OwesChests());
}

TEST_F(Offers, AGearThatWasReachedIsPaidThoughTheNextWeekBeginsBeforeTheCalendarHasCome) {
    EarlierRun([this] {
        ArriveAt(35);
        Buy(1);
        TakeGoods();
    });
    OnTheCalendar::Skip(7 * 86400);
    Network().holds = [](const WebRequest& request) { return request.url.ends_with("/get_dyn_tables"); };
    Arrive();
    EXPECT_EQ(VTotalRechargeHelper::UserData().ChargeNum(), 0);
    EXPECT_TRUE(ComesUp("Main_Chest_Reward_Dialog")) << VUIManager::DumpUIStack();
}

TEST_F(Offers, AnOrderOfLastWeekReachesItsGearThoughItIsPaidInThisOne) {
    ArriveAt(35);
    Buy(1);  // 6
    TakeGoods();
    const std::string order = Order(2);  // 30
    Application::paused(true);           // into the store's app
    Application::paused(false);
    OnTheCalendar::PassDays(7);
    ASSERT_TRUE(ComesUp("Main_Chest_Reward_Dialog")) << "what he had reached";
    World::Run(1);
    Tap("OnClose");
    World::Run(2);
    MarkPaid(order);
    Report(VPayResult::PAY_VERIFY, order);
    World::Run(2);
    TakeGoods();
    EXPECT_TRUE(ComesUp("Main_Chest_Reward_Dialog")) << VUIManager::DumpUIStack();
    EXPECT_EQ(VTotalRechargeHelper::UserData().ChargeNum(), 0);
}

TEST_F(Offers, AnOrderOfLastWeekReachesItsGearThoughTheSameWasBoughtInThisOneMeanwhile) {
    ArriveAt(35);
    Buy(1);  // 6
    TakeGoods();
    const std::string order = Order(2);  // 30
    Report(VPayResult::PAY_FAIL, order);
    OnTheCalendar::PassDays(7);
    ASSERT_TRUE(ComesUp("Main_Chest_Reward_Dialog")) << "what he had reached";
    World::Run(1);
    Tap("OnClose");
    World::Run(2);
    Buy(2);
    TakeGoods();
    EXPECT_EQ(VTotalRechargeHelper::UserData().ChargeNum(), 30);
    MarkPaid(order);
    Report(VPayResult::PAY_VERIFY, order);
    World::Run(2);
    TakeGoods();
    EXPECT_TRUE(ComesUp("Main_Chest_Reward_Dialog")) << VUIManager::DumpUIStack();
    EXPECT_EQ(VTotalRechargeHelper::UserData().ChargeNum(), 30);
}

struct PackLine : AtHome {};

TEST_F(PackLine, ARingOfPassedPacksDoesNotStopTheGame) {
    Fill(VTableManager::GetBeginnerPackLine(), {{{"ID_ID", "1"}, {"ID_IAP_ID", "31"}, {"ID_BUY_AFTER", "2"}},
                                                {{"ID_ID", "2"}, {"ID_IAP_ID", "32"}, {"ID_BUY_AFTER", "1"}}});
    VUserIAPData& offers = *user->iapData;
    for (int pack : {31, 32}) {
        offers.InitProduct(pack, 0);
        offers.TriggerProduct(pack, PhoneTime(1));
    }
    offers.curPackLine = 1;
    AddLogic<VBeginnerPackageLineLogic>();
    World::Run(3);
    EXPECT_TRUE(BeginnerPackageLineHelper::CurrentPackageProcessor());
}

TEST_F(Offers, NeitherEndNorLastLongerByAWrongDate) {
    EarlierRun([this] {
        ArriveAt(8);
        EXPECT_EQ(OnOffer(), 31);
    });
    SwitchServer(false);
    Clock::SetUtc(Clock::Utc().AddDays(20));
    EarlierRun([] {
        Start();
        World::Run(5);
    });
    Clock::SetUtc(Clock::Utc().AddDays(-20));
    SwitchServer(true);
    Start();
    World::Run(5);
    EXPECT_EQ(OnOffer(), 31);

    auto pack = VTableManager::GetIapStoreByID(31);
    const PhoneTime now = PhoneTime::Now(), rightfulEnd = now + pack->LimitedTime;
    Player().iapData->firstPushEndTime = rightfulEnd;
    Player().iapData->TriggerProduct(31, now + 300 * VTimeUtils::One_Day_Second);
    Send<GameEvents::LoginFinished>();
    EXPECT_EQ(VGameTableTools::GetPackLeftTime(pack), pack->LimitedTime);
    EXPECT_EQ(*Player().iapData->firstPushEndTime, rightfulEnd);
}
