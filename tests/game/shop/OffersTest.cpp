// Packs of the line, limited ones and those for beginners, in the demo's content.
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/packageline/BeginnerPackageLineHelper.h"
#include "game/shop/packageline/LimitPackageProcessor.h"
#include "game/shop/packageline/PackDialogs.h"
#include "game/shop/packageline/VBeginnerPackageLineLogic.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableBeginnerPackLine.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/home/AtHome.h"
#include "tests/game/home/Homes.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/shell/Pop.h"
#include "tests/game/shop/Customer.h"

struct Offers : Customer {
    static int OnOffer() {
        auto pack = BeginnerPackageLineHelper::CurrentPackage();
        return pack ? pack->Id : 0;
    }
    static void Wait(int seconds) {
        OnTheCalendar::Skip(seconds);
        World::Run(1.1);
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
