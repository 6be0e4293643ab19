// The membership, bought and restored, and what members get.
#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/membership/VMainMembershipIntroDialogs.h"
#include "game/shop/membership/VMainMembershipPaySuccessDialog.h"
#include "game/shop/membership/VUserMemberShipData.h"
#include "game/shop/purchase/VIAP.h"
#include "game/tables/VGameTableTools.h"
#include "standin/server/Orders.h"
#include "tests/Pass.h"
#include "tests/game/shop/Customer.h"

namespace {
constexpr int memberCard = 61, month = 30 * 86400;
constexpr int rocketItem = 11, hammerItem = 14;

struct Membership : Customer {
    static VUserMemberShipData& Record() { return *Player().memberShipData; }
    static int Boosters(int itemId) {
        return Player().m3UserData->GetBoosterCount(VTableManager::GetItemByID(itemId)->TypeParam);
    }
    static void Offer() {
        Send(GameEvents::OpenMemberShipBuyDialog::Create(MembershipIntroScenario::FromShop, {}));
        World::Run(1);
    }
    static void Join() {
        std::string order = Order(memberCard);
        ASSERT_TRUE(standin::Orders::MarkPaid(Server(), order, Clock::Utc().Unix(), month));
        Report(VPayResult::PAY_VERIFY, order);
        World::Run(2);
    }
    static void Pass(double seconds) {
        SkipTime(seconds);
        World::Run(1.2);
    }
};
}  // namespace

TEST_F(Membership, IsBoughtWithAFingerWelcomesOnceAndEndsWithItsMonth) {
    ArriveAt(12);
    Offer();
    LookAt("member_offer");
    EXPECT_TRUE(IsShown("¥18/月"));
    Tap("OnUpDown");
    LookAt("member_rules");
    std::string opened;
    Application::openUrl = loose([&](std::string url) { opened = url; });
    Tap("OnPrivacy");
    EXPECT_NE(opened, "");
    Tap("OnBuy");
    Pay();
    ASSERT_EQ(Top(), "Main_Membership_Pay_Success_Dialog") << VUIManager::DumpUIStack();
    EXPECT_TRUE(Record().isMember());
    EXPECT_EQ(Player().energyData->MaxEnergy(), 8);
    LookAt("member_welcome");
    const int64_t gems = Player().GetGems();
    const int rockets = Boosters(rocketItem);
    Tap("OnClose");
    World::Run(2);
    EXPECT_EQ(Player().GetGems(), gems + 100);
    EXPECT_EQ(Boosters(rocketItem), rockets + 3);
    EXPECT_GT(Player().energyData->unlimitedEnergyRemainingTime(), 7000);
    Send(GameEvents::MemberCollectFirstReward::Create({}));
    EXPECT_EQ(Player().GetGems(), gems + 100);

    Pass(month + 5);
    Network().tamper = [](WebRequest& request) {
        if (request.url.ends_with("/get_subscription_status")) request.answer = R"({"err_code": "GeneralError"})";
    };
    Send<GameEvents::IAP_UpdateSubscriptionStatus>();
    World::Run(1);
    EXPECT_TRUE(Record().isMember()) << "the server has not said otherwise yet";
    Network().tamper = {};
    Send<GameEvents::IAP_UpdateSubscriptionStatus>();
    World::Run(1);
    EXPECT_FALSE(Record().isMember());
    EXPECT_EQ(Player().energyData->MaxEnergy(), 5);
    Join();
    EXPECT_EQ(Top(), "Main_Membership_Pay_Success_Dialog");
    LookAt("member_again");
    Tap("OnClose");
    EXPECT_EQ(Player().GetGems(), gems + 100) << "the first reward comes once";
}

TEST_F(Membership, HasGemsAndACheaperBoosterEachDay) {
    ArriveAt(12);
    Join();
    Tap("OnClose");
    World::Run(3);
    Shot("member_home");
    TapOn(VUIManager::GetTop()->object->FindBelow("Button-vip"));
    World::Run(1);
    ASSERT_EQ(Top(), "Main_Membership_Dialog");
    LookAt("member_page");

    const int64_t gems = Player().GetGems();
    Tap("OnClickCollect");
    World::Run(2);
    EXPECT_EQ(Player().GetGems(), gems + 10);
    EXPECT_FALSE(Record().HaveDailyGem());
    EXPECT_THROW(ButtonOf(VUIManager::GetTop()->object, "OnClickCollect"), Error);

    const int item = Record().DiscountBoosterItemId(), count = Record().DiscountBoosterItemCount();
    const int before = Boosters(item);
    auto price = VGameTableTools::GetBoosterForItem(item)->DailyOffOriPrice * count;
    auto button = ButtonOf(VUIManager::GetTop()->object, "OnBuyDiscountBooster");
    TapOn(button);
    TapOn(button);
    World::Run(1);
    EXPECT_EQ(Boosters(item), before + count);
    EXPECT_EQ(Player().GetGems(), gems + 10 - (price + 1) / 2);
    LookAt("member_page_used");
    Tap("OnBuyDiscountBooster");
    EXPECT_TRUE(IsShown("今日已售完，明天再来吧"));
    EXPECT_EQ(Boosters(item), before + count);

    Pass(86400);
    EXPECT_TRUE(Record().HaveDailyGem());
    EXPECT_EQ(Record().DiscountBoosterItemBuyCount(), 0);
    EXPECT_TRUE(Record().DiscountBoosterItemId() != item || Record().DiscountBoosterItemCount() != count);

    bool isGiven = false;
    const int hammers = Boosters(hammerItem);
    Send(GameEvents::GetMemberShipDailyReward::Create(loose([&](bool given) { isGiven = given; })));
    EXPECT_TRUE(isGiven);
    EXPECT_EQ(Boosters(hammerItem), hammers + 1);
    EXPECT_FALSE(Record().HaveDailyReward());
}

TEST_F(Membership, SaysThatItsGiftsNeedTheNetwork) {
    ArriveAt(12);
    Join();
    Tap("OnClose");
    World::Run(3);
    VGameRuntime::SetLoggedIn(false);
    const int64_t gems = Player().GetGems();
    Send<GameEvents::OpenMemberShipDialog>();
    World::Run(1);
    LookAt("member_page_offline");
    Send(GameEvents::GetMemberShipDailyGem::Create(Vector3()));
    EXPECT_TRUE(IsShown("网络未连接，无法领取会员奖励"));
    EXPECT_EQ(Player().GetGems(), gems);
    EXPECT_TRUE(Record().HaveDailyGem());
}

TEST_F(Membership, AnOrderWhoseStatusNeverCameIsRestored) {
    ArriveAt(12);
    Offer();
    Tap("OnRestore");
    EXPECT_TRUE(IsShown("没有可以恢复的购买"));
    VUIManager::GetTop()->OnBackKey();
    World::Run(1);

    const WebRequest* lost = nullptr;
    Network().holds = [&](const WebRequest& request) {
        if (!lost && request.url.ends_with("/get_subscription_status")) lost = &request;
        return lost == &request;
    };
    int completed = 0;
    VEventManager::Instance()->Listen<GameEvents::IAP_PurchaseSuccessFinal>([&](auto&) { ++completed; });
    Join();
    EXPECT_FALSE(Record().isMember());
    VIAP::Instance()->StartTimeOut();  // he is back from the store: the list of paid orders tells of it too
    World::Run(1);
    Send<GameEvents::IAP_RestorePurchase>();
    World::Run(2);
    EXPECT_TRUE(Record().isMember());
    EXPECT_EQ(Top(), "Main_Membership_Pay_Success_Dialog") << VUIManager::DumpUIStack();
    Network().holds = {};
    World::Run(2);
    EXPECT_EQ(completed, 1) << "the lost status comes after all";
}

TEST_F(Membership, OnePaidBeforeTheGameWasKilledBeginsWithTheNextRun) {
    const std::string note = dataFolder + "/order";
    EarlierRun([&] {
        Arrive();
        std::string order = Order(memberCard);
        Files::Write(note, order);
        ASSERT_TRUE(standin::Orders::MarkPaid(Server(), order, Clock::Utc().Unix(), month));
    });
    Arrive();
    EXPECT_TRUE(Record().isMember());
    EXPECT_EQ(StateOf(Files::Read(note).value()), "done");
    ASSERT_EQ(Top(), "Main_Membership_Pay_Success_Dialog") << VUIManager::DumpUIStack();
    const int64_t gems = Player().GetGems();
    Tap("OnClose");
    EXPECT_EQ(Player().GetGems(), gems + 100);
}

TEST_F(Membership, AnOrderWhoseConfirmationWasLostCountsOnce) {
    EarlierRun([this] {
        ArriveAt(12);
        Network().holds = [](const WebRequest& request) { return request.url.ends_with("/set_order_done"); };
        Join();
        EXPECT_TRUE(Record().isMember());
    });
    int counted = 0;
    VEventManager::Instance()->Listen<GameEvents::IAP_PurchaseSuccessFinal>([&](auto&) { ++counted; });
    Arrive();
    World::Run(5);
    EXPECT_TRUE(Record().isMember());
    EXPECT_EQ(counted, 0);
}

TEST_F(Membership, ItsIntroductionsLeadToTheOfferAndItsPageIsForMembers) {
    ArriveAt(12);
    VUIManager::PushDialog<VMainMembershipEnergyIntroDialog>("Main_Energy_Membership_Intro_Dialog");
    World::Run(1);
    LookAt("member_energy");
    Tap("OnClickJoin");
    ASSERT_EQ(Top(), "Main_Membership_Detail_Pay_Dialog");
    Tap("OnClose");
    auto intro = VUIManager::PushDialog<VMainMembershipIntroDialog>("Main_Membership_Intro_Dialog");
    intro->Init(MembershipIntroScenario::FromInsufficientEnergy);
    World::Run(1);
    LookAt("member_intro");
    Tap("OnClickDetail");
    World::Run(1);
    EXPECT_EQ(VUIManager::DumpUIStack(), "Main_Membership_Detail_Pay_Dialog\nMain_Dialog\n");

    Tap("OnClose");
    Send<GameEvents::OpenMemberShipDialog>();
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Dialog") << "he is no member, and gets no member's reward";
}
