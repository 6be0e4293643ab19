// What was paid is granted exactly once, and what was not paid never.
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "engine/io/ZipFile.h"
#include "engine/scene/Application.h"
#include "game/playerdata/VM3UserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/purchase/PayCNController.h"
#include "game/shop/purchase/VIAP.h"
#include "game/shop/purchase/VPurchaseLogic.h"
#include "game/ui/VMainWaitingDialog.h"
#include "standin/server/Orders.h"
#include "tests/game/shop/Customer.h"

using enum VPayResult;

namespace {
struct Mishap {
    const char* name;
    void (*happens)(const std::string& order);  // the game is killed after it
    int grantedAtOnce, grantedInTheEnd;
    const char* state;
};

struct RoadOfMoney : Customer, testing::WithParamInterface<Mishap> {
    static void PayAndReport(const std::string& order, VPayResult code = PAY_VERIFY) {
        MarkPaid(order);
        Report(code, order);
        World::Run(2);
    }
    static void SupportQueries(bool answers) {
        Device().functions["queryOrder"] = [answers](const NativeCall& call) {
            if (!answers) return NativeValue();
            std::string report = PrintJson({{"orderId", TextOf(ParseJson(call[1].Text()), "cpOrderNumber")}});
            standin::Device::Later(Device().channelListener, "onPayFinished",
                                   {"Weixin", static_cast<int>(PAY_VERIFY), report});
            return NativeValue();
        };
    }
};
using Road = RoadOfMoney;

const Mishap mishaps[] = {
    {"None", [](auto& order) { Road::PayAndReport(order); }, 1, 1, "done"},
    {"KilledBeforePaying", [](auto&) {}, 0, 0, "created"},
    {"KilledBeforeTheReport", [](auto& order) { Road::MarkPaid(order); }, 0, 1, "done"},
    {"KilledBeforeTheGrant",
     [](auto& order) {
         Road::MarkPaid(order);
         Road::Report(PAY_VERIFY, order);
     },
     0, 1, "done"},
    {"KilledBeforeTheConfirmation",
     [](auto& order) {
         Road::Lose("/set_order_done");
         Road::PayAndReport(order);
     },
     1, 1, "done"},
    {"Cancelled", [](auto& order) { Road::Report(PAY_CANCEL, order); }, 0, 0, "cancelled"},
    {"Failed", [](auto& order) { Road::Report(PAY_FAIL, order); }, 0, 0, "created"},
    {"PaidButReportedCancelled", [](auto& order) { Road::PayAndReport(order, PAY_CANCEL); }, 0, 1, "done"},
    {"ReportedAgainAndAgain",
     [](auto& order) {
         Road::MarkPaid(order);
         for (VPayResult code : {PAY_VERIFY, PAY_VERIFY, PAY_CANCEL, PAY_PENDING_VERIFY}) Road::Report(code, order);
         World::Run(2);
         Road::PayAndReport(order);
     },
     1, 1, "done"},
    {"ReportedAsPending", [](auto& order) { Road::PayAndReport(order, PAY_PENDING_VERIFY); }, 1, 1, "done"},
    {"CancelledThoughHeHasPaid",
     [](auto& order) {
         Road::Report(PAY_CANCEL, order);
         World::Run(1);
         Road::MarkPaid(order);
     },
     0, 1, "done"},
    {"LeftWithoutPaying", [](auto&) { Road::LeaveAndComeBack(); }, 0, 0, "created"},
    {"PaidAndNeverReported",
     [](auto& order) {
         Road::MarkPaid(order);
         Road::LeaveAndComeBack();
     },
     1, 1, "done"},
    {"PaidAfterTheTimeOut",
     [](auto& order) {
         Road::LeaveAndComeBack();
         EXPECT_EQ(VMainWaitingDialog::waitingDepth, 0);
         Road::PayAndReport(order);
     },
     1, 1, "done"},
    {"PaidLongAfterTheTimeOutAndNeverReported",
     [](auto& order) {
         Road::LeaveAndComeBack();
         EXPECT_TRUE(IsShown("正在确认付款结果，付款成功后会自动到账"));
         Road::MarkPaid(order);
         World::Run(30);
     },
     1, 1, "done"},
    {"PaidWhileHeIsAwayAgain",
     [](auto& order) {
         Road::LeaveAndComeBack();
         World::Run(60);
         Road::MarkPaid(order);
         Road::LeaveAndComeBack();
     },
     1, 1, "done"},
    {"ReportedWhileAnotherIsOpen",
     [](auto& order) {
         Road::LeaveAndComeBack();
         std::string other = Road::Order(Road::manyGems);
         Road::PayAndReport(order);
         EXPECT_TRUE(VIAP::Instance()->IsPurchasing());
         Road::Report(PAY_CANCEL, other);
         World::Run(1);
     },
     1, 1, "done"},
    {"QueriedAndFoundPaid",
     [](auto& order) {
         Road::SupportQueries(true);
         Road::PayAndReport(order, PAY_PENDING_QUERY);
     },
     1, 1, "done"},
    {"QueriedAndNeverAnswered",
     [](auto& order) {
         Road::SupportQueries(false);
         Road::Report(PAY_CLIENT_QUERY, order);
         World::Run(8);
         EXPECT_EQ(VMainWaitingDialog::waitingDepth, 0);
     },
     0, 0, "created"},
    {"QueriedInVain",
     [](auto& order) {
         Road::Report(PAY_CLIENT_QUERY, order);
         World::Run(1);
         EXPECT_EQ(VMainWaitingDialog::waitingDepth, 0);
     },
     0, 0, "created"},
};
}  // namespace

TEST_P(RoadOfMoney, GrantsWhatWasPaidOnce) {
    const Mishap& mishap = GetParam();
    const std::string note = dataFolder + "/order";
    EarlierRun([&] {
        Arrive();
        std::string order = Order(fewGems);
        Files::Write(note, order);
        mishap.happens(order);
        World::Run(0.1);
        EXPECT_EQ(TimesGranted(fewGems), mishap.grantedAtOnce);
    });
    Arrive();
    EXPECT_EQ(TimesGranted(fewGems), mishap.grantedInTheEnd);
    EXPECT_EQ(TimesGranted(manyGems), 0);
    EXPECT_EQ(Player().GetGems(), VTableManager::GetGameConfigByID(1)->InitGem + 60 * mishap.grantedInTheEnd);
    EXPECT_EQ(StateOf(Files::Read(note).value()), mishap.state);
    EXPECT_EQ(VMainWaitingDialog::waitingDepth, 0);
}
INSTANTIATE_TEST_SUITE_P(, RoadOfMoney, testing::ValuesIn(mishaps), [](auto& info) { return info.param.name; });

struct Payments : Customer {};

TEST_F(Payments, AnOrderThatCouldNotBeSavedIsNotConfirmed) {
    Arrive();
    std::string order = Order(fewGems);
    Player().MinSupportVersion = INT32_MAX;  // no save is written for such a record
    RoadOfMoney::PayAndReport(order);
    EXPECT_TRUE(Logged("is not confirmed"));
    EXPECT_EQ(StateOf(order), "paid");
    EXPECT_NE(Order(fewGems), "") << "the product can be bought again";
}

TEST_F(Payments, AnErrorBeforeTheGrantLosesNothing) {
    const std::string note = dataFolder + "/order";
    EarlierRun([&] {
        Arrive();
        std::string order = Order(fewGems);
        Files::Write(note, order);
        Destroy(VGameRuntime::GetLogic<VPurchaseLogic>());
        VEventManager::Instance()->Listen<GameEvents::IAP_PurchaseVerified>([](auto&) { throw Error("a bad day"); });
        RoadOfMoney::PayAndReport(order);
        EXPECT_TRUE(Logged("is not confirmed: an error came before its grant"));
        EXPECT_TRUE(Logged("a bad day"));
        EXPECT_EQ(TimesGranted(fewGems), 0);
        EXPECT_EQ(StateOf(order), "paid");
    });
    Arrive();
    EXPECT_EQ(TimesGranted(fewGems), 1);
    EXPECT_EQ(StateOf(Files::Read(note).value()), "done");
}

TEST_F(Payments, AnOrderWaitsForTheAccountThatPaidIt) {
    const std::string note = dataFolder + "/order";
    EarlierRun([&] {
        Arrive();
        std::string order = Order(fewGems);
        Files::Write(note, order);
        MarkPaid(order);
        Report(PAY_VERIFY, order);
        Player().SetUserId("another");
        World::Run(2);
        EXPECT_TRUE(Log::Has("waits until its payer is back"));
        EXPECT_EQ(TimesGranted(fewGems), 0);
        EXPECT_EQ(VMainWaitingDialog::waitingDepth, 0);
        EXPECT_EQ(StateOf(order), "paid");
    });
    Arrive();
    EXPECT_EQ(TimesGranted(fewGems), 1);
    EXPECT_EQ(StateOf(Files::Read(note).value()), "done");
}

TEST_F(Payments, AnAccountThatReturnsInTheSameRunGetsItsOwn) {
    Arrive();
    const std::string own = Player().GetUserId(), order = Order(fewGems);
    Report(PAY_FAIL, order);
    MarkPaid(order);
    Network().holds = [](const WebRequest& request) { return request.url.ends_with("/get_pending_order_list"); };
    Send(GameEvents::IAP_SetUserId::Create(own));
    World::Run(1);
    Player().SetUserId("another");  // when the list arrives
    Network().holds = {};
    World::Run(2);
    EXPECT_EQ(TimesGranted(fewGems), 0);
    Player().SetUserId(own);
    Send(GameEvents::IAP_SetUserId::Create(own));
    World::Run(2);
    EXPECT_EQ(TimesGranted(fewGems), 1);
    EXPECT_EQ(StateOf(order), "done");
}

TEST_F(Payments, AnOrderThatIsPaidOnlyAfterARestartComesInThatRun) {
    const std::string note = dataFolder + "/order";
    EarlierRun([&] {
        Arrive();
        Files::Write(note, Order(fewGems));
    });
    Arrive();
    World::Run(40);
    MarkPaid(*Files::Read(note));
    World::Run(30);
    EXPECT_EQ(TimesGranted(fewGems), 1);
}

// The store takes three days, and its server hears of it only when he is back.
TEST_F(Payments, ASlowStoresWordReachesHimInTheSameRun) {
    Arrive();
    const std::string order = Order(fewGems);
    Report(PAY_FAIL, order);
    World::Run(1);
    Application::paused(true);
    World::Frame(3 * VTimeUtils::One_Day_Second);
    Application::paused(false);
    World::Run(5);
    MarkPaid(order);
    World::Run(30);
    EXPECT_EQ(TimesGranted(fewGems), 1);
}

// A publication changes or drops what he has ordered before he pays.
struct ChangedWares : Customer, testing::WithParamInterface<const char*> {
    static constexpr int housewarming = 13;
    static void Publish(const std::string& newCells) {
        const std::string name = "Tables/0/iap_store_0.txt", wares = Resources::Text("Tables/0/iap_store_0").value();
        const size_t row = wares.find(Format("\n{0}\t", housewarming)) + 1, end = wares.find('\n', row) + 1;
        std::string changed = wares.substr(row, end - row);
        changed = newCells.empty() ? "" : Replace(changed, "\t1150\t21600\t4\t", newCells);
        ASSERT_NE(changed, wares.substr(row, end - row));
        Resources::Cover(
            ZipFile::FromBytes(ZipFile::Pack({{name, wares.substr(0, row) + changed + wares.substr(end)}})));
    }
};

TEST_P(ChangedWares, BringWhatTheirWindowSaid) {
    const std::string note = dataFolder + "/order";
    EarlierRun([&] {
        Arrive();
        Files::Write(note, Order(housewarming));
    });
    Publish(GetParam());
    Arrive();
    const auto gems = Player().GetGems();
    MarkPaid(*Files::Read(note));
    World::Run(30);
    EXPECT_EQ(StateOf(*Files::Read(note)), "done");
    EXPECT_EQ(Player().GetGems(), gems + 1150);
    EXPECT_EQ(Player().m3UserData->GetBoosterCount("in_line_erase"), 4);
    EXPECT_EQ(TimesGranted(housewarming), 1);
    EXPECT_EQ(AmountsIn(VUIManager::GetTop()->object), (List<std::string>{"1150", "4", "4", "4", "4", "4", "6小时"}));
    LookAt("promised");
}
INSTANTIATE_TEST_SUITE_P(, ChangedWares, testing::Values("", "\t10\t0\t0\t"));

TEST_F(Payments, WhatIsSoldOnceIsNotSoldAgainWhileItsPaymentIsChecked) {
    constexpr int furniture = 2841, membership = 61;
    auto fails = [](const std::string& order) {
        EXPECT_NE(order, "");
        Report(PAY_FAIL, order);
        World::Run(10);
    };
    Arrive();
    for (int product : {furniture, membership}) {
        Report(PAY_CANCEL, Order(product));
        World::Run(1);
        fails(Order(product));
        EXPECT_EQ(Order(product), "");
        EXPECT_TRUE(IsShown("正在确认付款结果，付款成功后会自动到账"));
        World::Frame(600);
        fails(Order(product));  // it was never paid
    }
    Clock::SetUtc(Clock::Utc().AddDays(-30));
    EXPECT_NE(Order(furniture), "") << "the phone's date was ahead";
}

TEST_F(Payments, TheServerIsAskedUntilItsListHasComeAndUnknownProductsBlockNothing) {
    EarlierRun([] {
        Arrive();
        for (int product : {fewGems, manyGems}) {
            std::string order = Order(product);
            MarkPaid(order);
            Report(PAY_FAIL, order);
        }
    });
    int asked = 0;
    Network().tamper = [&](WebRequest& request) {
        if (!request.url.ends_with("/get_pending_order_list")) return;
        const char* failures[] = {"broken", R"({"err_code": "GeneralError"})"};
        request.answer = asked < 2 ? failures[asked] : Replace(request.answer, "nookly_gem_5", "of_a_later_version");
        ++asked;
    };
    Arrive();
    EXPECT_EQ(TimesGranted(fewGems), 0);
    World::Run(31);
    EXPECT_GE(asked, 3);
    EXPECT_EQ(TimesGranted(fewGems), 1);
    EXPECT_EQ(TimesGranted(manyGems), 0);
    Network().tamper = {};
}

TEST_F(Payments, AStoreWithoutOrdersIsMatchedByProductAndConsumedByToken) {
    Arrive();
    Order(fewGems, "HMS");
    Device().keepsCalls = true;
    const char* report = R"({"productId": "nookly_gem_1", "transactionId": "t1", "purchaseToken": "secret"})";
    for (int again = 0; again < 2; ++again) {
        Device().channelListener->Answer("onPayFinished", {"HMS", static_cast<int>(PAY_VERIFY), report});
        World::Run(1.5);
    }
    EXPECT_EQ(TimesGranted(fewGems), 1);
    EXPECT_EQ(Device().Called("consume"), "consume(secret)");
    EXPECT_TRUE(Player().ConsumedTransactions().Contains("t1"));
    EXPECT_FALSE(Logged("secret"));
}

TEST_F(Payments, AnUnreadableJournalIsPutAside) {
    Files::Write(VIAP::PayoutsFilePath(), "{ cut off");
    Arrive();
    EXPECT_TRUE(Logged("the payouts cannot be read"));
    EXPECT_TRUE(Files::Exists(VIAP::PayoutsFilePath() + ".damaged1"));
    std::string order = Order(fewGems);
    EXPECT_EQ(TextOf(ParseJson(*Files::Read(VIAP::PayoutsFilePath()))["0"], "slot"), "test");
    RoadOfMoney::PayAndReport(order);
    EXPECT_EQ(TimesGranted(fewGems), 1);
    EXPECT_EQ(Files::Read(VIAP::PayoutsFilePath()), "{}");
    EXPECT_FALSE(Logged("signed-")) << "the order's signature is a secret";
}

TEST(PaymentAmount, IsWrittenAsEachStoreWantsIt) {
    // Some count in fen, and Xiaomi only in whole yuan.
    const std::tuple<const char*, float, const char*> cases[] = {
        {"Weixin", 6, "600"}, {"Oppo", 9.9f, "990"}, {"Xiaomi", 6.5f, "6"}, {"Alipay", 6, "6.00"}};
    for (auto [store, price, text] : cases) EXPECT_EQ(VelSDK::PayCNController::GetProductPrice(store, price), text);
}
