// The rewards for what a player has paid in a week: a gear for each sum.
#include "engine/scene/Application.h"
#include "game/shop/VTotalRechargeHelper.h"
#include "game/shop/recharge/VTotalRechargeData.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/shop/Customer.h"

struct RewardsForPaying : Customer {
    static constexpr int gemsForSix = 1, gemsForThirty = 2;

    void ReachTheFirstGears() {
        ArriveAt(35);
        Buy(gemsForSix);
        TakeGoods();
    }
    static void BeginTheNextWeek() {
        OnTheCalendar::PassDays(7);
        ASSERT_TRUE(ComesUp("Main_Chest_Reward_Dialog")) << "what he had reached";
        World::Run(1);
        TakeGoods();
    }
};

TEST_F(RewardsForPaying, AGearIsPaidOnceWhenItsSumIsReached) {
    ArriveAt(35);
    const int64_t coins = Player().GetCoins();
    Send(TotalRechargeEvent::ClaimReward::Create(1));
    EXPECT_EQ(Player().GetCoins(), coins) << "nothing is paid yet";
    Buy(gemsForSix);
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

TEST_F(RewardsForPaying, WhoOpenedTheRechargeIsToldOnceHoweverItCloses) {
    ReachTheFirstGears();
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

TEST_F(RewardsForPaying, AGearThatWasReachedIsPaidAfterItsPeriodToo) {
    ReachTheFirstGears();
    const int64_t coins = Player().GetCoins();
    Send(TotalRechargeEvent::OpenTotalRechargeDialog::Create(Callback<>()));
    OnTheCalendar::PassDays(7);
    EXPECT_EQ(VTotalRechargeHelper::UserData().ChargeNum(), 0);
    ASSERT_TRUE(ComesUp("Main_Chest_Reward_Dialog")) << VUIManager::DumpUIStack();
    World::Run(1);
    LookAt("offers_recharge_left");
    EXPECT_EQ(Player().GetCoins(), coins + 100 + 200);
    TakeGoods();
    EXPECT_FALSE(VTotalRechargeHelper::UserData().OwesChests());
}

TEST_F(RewardsForPaying, AGearThatWasReachedIsPaidThoughTheNextWeekBeginsBeforeTheCalendarHasCome) {
    EarlierRun([this] { ReachTheFirstGears(); });
    OnTheCalendar::Skip(7 * 86400);
    Network().holds = [](const WebRequest& request) { return request.url.ends_with("/get_dyn_tables"); };
    Arrive();
    EXPECT_EQ(VTotalRechargeHelper::UserData().ChargeNum(), 0);
    EXPECT_TRUE(ComesUp("Main_Chest_Reward_Dialog")) << VUIManager::DumpUIStack();
}

TEST_F(RewardsForPaying, AnOrderOfLastWeekReachesItsGearThoughItIsPaidInThisOne) {
    ReachTheFirstGears();
    const std::string order = Order(gemsForThirty);
    Application::paused(true);  // into the store's app
    Application::paused(false);
    BeginTheNextWeek();
    MarkPaid(order);
    Report(VPayResult::PAY_VERIFY, order);
    World::Run(2);
    TakeGoods();
    EXPECT_TRUE(ComesUp("Main_Chest_Reward_Dialog")) << VUIManager::DumpUIStack();
    EXPECT_EQ(VTotalRechargeHelper::UserData().ChargeNum(), 0);
}

TEST_F(RewardsForPaying, AnOrderOfLastWeekReachesItsGearThoughTheSameWasBoughtInThisOneMeanwhile) {
    ReachTheFirstGears();
    const std::string order = Order(gemsForThirty);
    Report(VPayResult::PAY_FAIL, order);
    BeginTheNextWeek();
    Buy(gemsForThirty);
    TakeGoods();
    EXPECT_EQ(VTotalRechargeHelper::UserData().ChargeNum(), 30);
    MarkPaid(order);
    Report(VPayResult::PAY_VERIFY, order);
    World::Run(2);
    TakeGoods();
    EXPECT_TRUE(ComesUp("Main_Chest_Reward_Dialog")) << VUIManager::DumpUIStack();
    EXPECT_EQ(VTotalRechargeHelper::UserData().ChargeNum(), 30);
}
