// What was paid reaches the account that has paid it, whatever happens to its phones meanwhile.
#include <random>

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/platform/PayCN.h"
#include "game/shop/purchase/VIAP.h"
#include "game/ui/VMainWaitingDialog.h"
#include "standin/server/Orders.h"
#include "tests/game/account/Accounts.h"
#include "tests/game/shop/Customer.h"

using enum VPayResult;

struct ByChance {
    int Pick(int below) { return static_cast<int>(chance() % static_cast<unsigned>(below)); }
    std::mt19937 chance;
};

// Orders, payments, reports and failures in any order, over several runs that are killed at any time. Each is on one of
// three phones, to which he may never come back.
struct BusyDays : Accounts, ByChance, testing::WithParamInterface<int> {
    static constexpr int products[] = {Customer::fewGems, 4, Customer::manyGems, 6};
    std::string Ledger() const { return dataFolder + "/orders"; }
    List<std::string> Orders() const { return Split(Files::Read(Ledger()).value_or(""), ' '); }  // the last is empty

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
            case 6: return Pick(2) == 0 ? Customer::LeaveAndComeBack() : World::Run(Pick(20) / 10.0);
            case 7: return Customer::Lose(paths[Pick(5)]);
            case 8: return SwitchServer(Pick(3) > 0);
            default:
                if (Pick(2) == 0) Send<GameEvents::IAP_RestorePurchase>();
                VUIManager::ClearDialogsTillLevel(1);
        }
    }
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
    for (int id : products) {
        auto product = VTableManager::GetIapStoreByID(id);
        EXPECT_EQ(Customer::TimesGranted(id), paid[product->ProductIdentifierAndroid]) << product->Name;
        gems += Customer::TimesGranted(id) * product->GemNum;
    }
    EXPECT_GT(gems, before) << "he has bought nothing in all these days";
    EXPECT_EQ(Player().GetGems(), gems);
}
INSTANTIATE_TEST_SUITE_P(, BusyDays, testing::Range(0, 4));

// The phone is lost before the cloud has got the save with a purchase.
struct LostPhone : Accounts {};

TEST_F(LostPhone, TakesNoPurchaseWithIt) {
    UseDevice("one");
    EarlierRun([] {
        StartSettled();
        PlayTo(3);
        SignIn(Number);
        Settle();
        Customer::Lose("/save_file");
        Customer::Buy(Customer::fewGems);
        World::Run(10);
        EXPECT_EQ(Customer::TimesGranted(Customer::fewGems), 1);
    });
    UseDevice("two");
    StartSettled();
    SwitchTo(Number);
    World::Run(10);
    EXPECT_EQ(Customer::TimesGranted(Customer::fewGems), 1);
}

// Two accounts of one phone buy in two stores. "Weixin" has orders at our server. "HMS" has none: the phone lists what
// was paid and is not consumed yet, and sells no more of it until then.
struct TwoPayers : Accounts, ByChance, testing::WithParamInterface<int> {
    std::string Ledger() const { return dataFolder + "/paid"; }  // who has made each payment
    std::string Receipt() const { return dataFolder + "/receipt"; }
    bool IsListed() const { return !Files::Read(Receipt()).value_or("").empty(); }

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
            standin::Device::Later(Device().channelListener, "onUnverifiedReceiptProducts",
                                   {"HMS", static_cast<int>(PAY_UNVERIFIED_RECEIPT_LIST), listed});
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
        Customer::Order(Customer::fewGems, "HMS");
        if (VMainWaitingDialog::waitingDepth == waitingBefore) return;  // the game has refused to begin the purchase
        const std::string id = std::to_string(chance());
        const std::string receipt =
            PrintJson({{"productId", "nookly_gem_1"}, {"transactionId", id}, {"purchaseToken", "token"}});
        if (sells) {
            NotePayment(account);
            Files::Write(Receipt(), receipt);
        }
        if (Pick(2) == 0) return;
        Device().channelListener->Answer("onPayFinished",
                                         {"HMS", static_cast<int>(sells ? PAY_VERIFY : PAY_FAIL), receipt});
    }
    void BuyWithAnOrder() {
        const std::string account = Player().GetUserId(), order = Customer::Order(Customer::fewGems);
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
        EXPECT_EQ(Customer::TimesGranted(Customer::fewGems), Paid(Player().GetUserId())) << Player().GetUserId();
        ChangeAccount();
    }
    EXPECT_FALSE(IsListed());
    EXPECT_GT(Files::Read(Ledger()).value_or("").size(), 0u) << "nobody has paid";
}
INSTANTIATE_TEST_SUITE_P(, TwoPayers, testing::Range(0, 4));
