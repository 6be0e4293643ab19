// What was paid is granted exactly once, and what was not paid never.
#include <random>

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "engine/io/ZipFile.h"
#include "engine/scene/Application.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/purchase/PayCNController.h"
#include "game/shop/purchase/VIAP.h"
#include "game/shop/purchase/VPurchaseLogic.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/ui/VMainWaitingDialog.h"
#include "standin/server/Orders.h"
#include "tests/game/account/Accounts.h"
#include "tests/game/shop/Customer.h"

using enum VPayResult;

namespace {
constexpr int fewGems = 1, manyGems = 5;

int timesGranted(int product) { return VUserData::Current()->iapData->GetProductBuyCount(product); }

void leaveAndComeBack() {
    Application::paused(true);
    Application::paused(false);
    World::Run(9);
}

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
    static void Lose(const char* path) {
        Network().holds = [path](const WebRequest& request) { return request.url.ends_with(path); };
    }
    static void SupportQueries(bool answers) {
        Device().functions["queryOrder"] = [answers](const NativeCall& call) {
            if (!answers) return NativeValue();
            std::string report = PrintJson({{"orderId", TextOf(ParseJson(call[1].Text()), "cpOrderNumber")}});
            standin::Device::Later(Device().channelListener, "onPayFinished", {"Weixin", 1000, report});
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
    {"LeftWithoutPaying", [](auto&) { leaveAndComeBack(); }, 0, 0, "created"},
    {"PaidAndNeverReported",
     [](auto& order) {
         Road::MarkPaid(order);
         leaveAndComeBack();
     },
     1, 1, "done"},
    {"PaidAfterTheTimeOut",
     [](auto& order) {
         leaveAndComeBack();
         EXPECT_EQ(VMainWaitingDialog::waitingDepth, 0);
         Road::PayAndReport(order);
     },
     1, 1, "done"},
    {"PaidLongAfterTheTimeOutAndNeverReported",
     [](auto& order) {
         leaveAndComeBack();
         EXPECT_TRUE(IsShown("正在确认付款结果，付款成功后会自动到账"));
         Road::MarkPaid(order);
         World::Run(30);
     },
     1, 1, "done"},
    {"PaidWhileHeIsAwayAgain",
     [](auto& order) {
         leaveAndComeBack();
         World::Run(60);
         Road::MarkPaid(order);
         leaveAndComeBack();
     },
     1, 1, "done"},
    {"ReportedWhileAnotherIsOpen",
     [](auto& order) {
         leaveAndComeBack();
         std::string other = Road::Order(manyGems);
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
        EXPECT_EQ(timesGranted(fewGems), mishap.grantedAtOnce);
    });
    Arrive();
    EXPECT_EQ(timesGranted(fewGems), mishap.grantedInTheEnd);
    EXPECT_EQ(timesGranted(manyGems), 0);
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
        EXPECT_EQ(timesGranted(fewGems), 0);
        EXPECT_EQ(StateOf(order), "paid");
    });
    Arrive();
    EXPECT_EQ(timesGranted(fewGems), 1);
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
        EXPECT_EQ(timesGranted(fewGems), 0);
        EXPECT_EQ(VMainWaitingDialog::waitingDepth, 0);
        EXPECT_EQ(StateOf(order), "paid");
    });
    Arrive();
    EXPECT_EQ(timesGranted(fewGems), 1);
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
    EXPECT_EQ(timesGranted(fewGems), 0);
    Player().SetUserId(own);
    Send(GameEvents::IAP_SetUserId::Create(own));
    World::Run(2);
    EXPECT_EQ(timesGranted(fewGems), 1);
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
    EXPECT_EQ(timesGranted(fewGems), 1);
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
    EXPECT_EQ(timesGranted(fewGems), 1);
}

// A publication changes or drops what he has ordered before he pays.
struct ChangedWares : Customer, testing::WithParamInterface<const char*> {
    static constexpr int housewarming = 13;
    static void Publish(const std::string& newCells) {
        const std::string name = "Tables/0/iap_store_0.txt", wares = Resources::Text("Tables/0/iap_store_0").value();
        const size_t row = wares.find("\n13\t") + 1, end = wares.find('\n', row) + 1;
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
    EXPECT_EQ(timesGranted(housewarming), 1);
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
    EXPECT_EQ(timesGranted(fewGems), 0);
    World::Run(31);
    EXPECT_GE(asked, 3);
    EXPECT_EQ(timesGranted(fewGems), 1);
    EXPECT_EQ(timesGranted(manyGems), 0);
    Network().tamper = {};
}

TEST_F(Payments, AStoreWithoutOrdersIsMatchedByProductAndConsumedByToken) {
    Arrive();
    Order(fewGems, "HMS");
    Device().keepsCalls = true;
    const char* report = R"({"productId": "nookly_gem_1", "transactionId": "t1", "purchaseToken": "secret"})";
    for (int again = 0; again < 2; ++again) {
        Device().channelListener->Answer("onPayFinished", {"HMS", 1000, report});
        World::Run(1.5);
    }
    EXPECT_EQ(timesGranted(fewGems), 1);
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
    EXPECT_EQ(timesGranted(fewGems), 1);
    EXPECT_EQ(Files::Read(VIAP::PayoutsFilePath()), "{}");
    EXPECT_FALSE(Logged("signed-"));
}

// Orders, payments, reports and failures in any order, over several runs that are killed at any time. Each is on one of
// three phones, to which he may never come back.
struct BusyDays : Accounts, testing::WithParamInterface<int> {
    std::string Ledger() const { return dataFolder + "/orders"; }
    List<std::string> Orders() const { return Split(Files::Read(Ledger()).value_or(""), ' '); }  // the last is empty
    int Pick(int below) { return static_cast<int>(chance() % static_cast<unsigned>(below)); }

    void ComeToHisAccount() {
        constexpr const char* whichSave = "Main_Data_Change_Dialog";
        StartSettled();
        if (IsOpen(whichSave)) {
            Press(whichSave, Pick(2) == 0 ? "OnChooseLocal" : "OnChooseServer");
            World::Run(1);
            Press("Main_Data_Confirm_Dialog", "OnConfirm");
            Settle();
        }
        if (Player().GetUserId() != OwnerOf(Number)) SwitchTo(Number);
        ASSERT_TRUE(RunUntil([] { return VIAP::Instance()->IsPendingOrders(); }));
        World::Run(3);
    }
    void OrderSomething() {
        const int products[] = {fewGems, 4, manyGems, 6};
        std::string order = Customer::Order(products[Pick(4)]);
        if (!order.empty()) Files::Write(Ledger(), Files::Read(Ledger()).value_or("") + order + " ");
    }
    void TellOf(const std::string& order) {
        const VPayResult failures[] = {PAY_FAIL, PAY_CANCEL, PAY_INIT_FAIL, PAY_PENDING_QUERY, PAY_CLIENT_QUERY};
        const std::string state = Customer::StateOf(order);
        if ((state == "paid" || state == "done") && Pick(3) > 0)
            Customer::Report(Pick(2) == 0 ? PAY_VERIFY : PAY_PENDING_VERIFY, order,
                             standin::Orders::Find(Server(), order)->product);
        else
            Customer::Report(failures[Pick(5)], order);
    }
    void SomethingHappens() {
        const char* paths[] = {"/set_order_done", "/get_pending_order_list", "/get_prepay_id", "/save_file", "nothing"};
        const auto orders = Orders();
        const std::string order = orders[std::max(0, orders.Count() - 2 - Pick(3))];
        switch (Pick(10)) {
            case 0:
            case 1: return OrderSomething();
            case 2:
            case 3:
                if (!order.empty()) Customer::MarkPaid(order);
                return;
            case 4:
            case 5:
                if (!order.empty()) TellOf(order);
                return;
            case 6: return Pick(2) == 0 ? leaveAndComeBack() : World::Run(Pick(20) / 10.0);
            case 7: return RoadOfMoney::Lose(paths[Pick(5)]);
            case 8: return SwitchServer(Pick(3) > 0);
            default:
                if (Pick(2) == 0) Send<GameEvents::IAP_RestorePurchase>();
                VUIManager::ClearDialogsTillLevel(1);
        }
    }
    std::mt19937 chance;
};

TEST_P(BusyDays, EndWithAllThatWasPaidAndNothingElse) {
    constexpr int days = 5, eventsOfADay = 30;
    const std::string gemsBefore = dataFolder + "/gems";
    UseDevice("0");
    EarlierRun([&] {
        StartSettled();
        PlayTo(3);
        SignIn(Number);
        Settle();
        Files::Write(gemsBefore, std::to_string(Player().GetGems()));
    });
    for (int day = 0; day < days; ++day) {
        chance.seed(static_cast<unsigned>(GetParam() * days + day));
        UseDevice(std::to_string(Pick(3)));
        EarlierRun([&] {
            ComeToHisAccount();
            for (int i = 0; i < eventsOfADay; ++i) SomethingHappens();
        });
    }
    UseDevice("new");
    ComeToHisAccount();
    Dict<std::string, int> paid;  // orders, by their product
    for (const std::string& order : Orders()) {
        if (order.empty()) continue;
        EXPECT_NE(Customer::StateOf(order), "paid") << order;
        paid[standin::Orders::Find(Server(), order)->product] += Customer::StateOf(order) == "done";
    }
    const int64_t before = ParseInt(*Files::Read(gemsBefore));
    int64_t gems = before;
    for (int id : {fewGems, 4, manyGems, 6}) {
        auto product = VTableManager::GetIapStoreByID(id);
        EXPECT_EQ(timesGranted(id), paid[product->ProductIdentifierAndroid]) << product->Name;
        gems += timesGranted(id) * product->GemNum;
    }
    EXPECT_GT(gems, before) << "he has bought nothing in all these days";
    EXPECT_EQ(Player().GetGems(), gems);
}
INSTANTIATE_TEST_SUITE_P(, BusyDays, testing::Range(0, 4));

// A purchase that the cloud has not got yet.
struct LostPhone : Accounts {};

TEST_F(LostPhone, TakesNoPurchaseWithIt) {
    UseDevice("one");
    EarlierRun([] {
        StartSettled();
        PlayTo(3);
        SignIn(Number);
        Settle();
        RoadOfMoney::Lose("/save_file");
        Customer::Buy(fewGems);
        World::Run(10);
        EXPECT_EQ(timesGranted(fewGems), 1);
    });
    UseDevice("two");
    StartSettled();
    SwitchTo(Number);
    World::Run(10);
    EXPECT_EQ(timesGranted(fewGems), 1);
}

// Two accounts of one phone buy in two stores. One of these keeps no orders at our server: the phone lists what is paid
// there and not consumed, and sells none of it again before.
struct TwoPayers : Accounts, testing::WithParamInterface<int> {
    std::string Ledger() const { return dataFolder + "/paid"; }  // the account of each payment
    std::string Receipt() const { return dataFolder + "/receipt"; }
    bool IsListed() const { return !Files::Read(Receipt()).value_or("").empty(); }
    int Pick(int below) { return static_cast<int>(chance() % static_cast<unsigned>(below)); }

    void NotePayment(const std::string& account) {
        Files::Write(Ledger(), Files::Read(Ledger()).value_or("") + account + " ");
    }
    int64_t Paid(const std::string& account) const {
        const auto payers = Split(Files::Read(Ledger()).value_or(""), ' ');
        return std::ranges::count(payers, account);
    }
    void ConnectThePhonesStore() {
        Device().When(standin::Device::Channel, "getUnverifiedReceiptList", [this](auto&) {
            const std::string listed = "[" + Files::Read(Receipt()).value_or("") + "]";
            standin::Device::Later(Device().channelListener, "onUnverifiedReceiptProducts", {"HMS", 10, listed});
        });
        Device().When(standin::Device::Channel, "consume", [this](auto&) {
            if (losesConfirmations && Pick(2) == 0) return;  // the network has just gone
            Files::Write(Receipt(), "");
        });
    }
    void BuyFromThePhonesStore() {
        const bool sells = !IsListed();
        const std::string account = Player().GetUserId();
        const int waitingBefore = VMainWaitingDialog::waitingDepth;
        Customer::Order(fewGems, "HMS");
        if (VMainWaitingDialog::waitingDepth == waitingBefore) return;  // it was not begun
        const std::string id = std::to_string(chance());
        const std::string receipt =
            PrintJson({{"productId", "nookly_gem_1"}, {"transactionId", id}, {"purchaseToken", "token"}});
        if (sells) {
            NotePayment(account);
            Files::Write(Receipt(), receipt);
        }
        if (Pick(2) == 0) return;
        Device().channelListener->Answer("onPayFinished", {"HMS", sells ? 1000 : 1001, receipt});
    }
    void BuyWithAnOrder() {
        const std::string account = Player().GetUserId(), order = Customer::Order(fewGems);
        if (order.empty()) return;
        const bool isPaid = Pick(4) > 0;
        if (isPaid) {
            Customer::MarkPaid(order);
            NotePayment(account);
        }
        if (Pick(2) == 0) Customer::Report(isPaid ? PAY_VERIFY : PAY_FAIL, order);
    }
    void ChangeAccount() {
        if (Player().GetUserId() != OwnerOf(Number)) return SwitchTo(Number);
        LogOut();
    }
    void SomethingHappens() {
        switch (Pick(5)) {
            case 0: return BuyFromThePhonesStore();
            case 1: return BuyWithAnOrder();
            case 2: return ChangeAccount();
            default: World::Run(Pick(40) / 10.0);
        }
    }
    std::mt19937 chance;
    bool losesConfirmations = true;
};

TEST_P(TwoPayers, EachGetWhatTheyHavePaid) {
    EarlierRun([] {
        StartSettled();
        PlayTo(3);
        SignIn(Number);
    });
    for (int day = 0; day < 3; ++day)
        EarlierRun([&] {
            chance.seed(static_cast<unsigned>(GetParam() * 3 + day));
            ConnectThePhonesStore();
            StartSettled();
            for (int i = 0; i < 15; ++i) SomethingHappens();
        });
    losesConfirmations = false;
    ConnectThePhonesStore();
    StartSettled();
    for (int accounts = 0; accounts < 3; ++accounts) {
        World::Run(15);
        EXPECT_EQ(timesGranted(fewGems), Paid(Player().GetUserId())) << Player().GetUserId();
        ChangeAccount();
    }
    EXPECT_FALSE(IsListed());
    EXPECT_GT(Files::Read(Ledger()).value_or("").size(), 0u) << "nobody has paid";
}
INSTANTIATE_TEST_SUITE_P(, TwoPayers, testing::Range(0, 4));

TEST(PaymentAmount, IsWrittenAsEachStoreWantsIt) {
    const std::tuple<const char*, float, const char*> cases[] = {
        {"Weixin", 6, "600"}, {"Oppo", 9.9f, "990"}, {"Xiaomi", 6.5f, "6"}, {"Alipay", 6, "6.00"}};
    for (auto [store, price, text] : cases) EXPECT_EQ(VelSDK::PayCNController::GetProductPrice(store, price), text);
}
