// What is paid goes to the account that pays, whatever becomes of its save and whoever is logged in meanwhile.
#include "engine/io/Files.h"
#include "game/shop/purchase/VOrderNotes.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "tests/game/account/Logins.h"
#include "tests/game/shop/Customer.h"

struct PaymentsOfAccounts : Logins {};

TEST_F(PaymentsOfAccounts, WhatIsPaidWhileHeChoosesComesToTheSaveThatHeChooses) {
    constexpr int gems = 1;
    TwoPhones();
    PlayOfflineTo(4);
    EarlierRun([] {  // he is killed before he has chosen
        StartSettled();
        Customer::Buy(gems);
        EXPECT_EQ(Player().iapData->GetProductBuyCount(gems), 0);
    });
    StartSettled();
    ASSERT_TRUE(IsOpen(choice));
    const std::string order = Customer::Order(gems);
    Customer::MarkPaid(order);
    Customer::Report(VPayResult::PAY_VERIFY, order);
    World::Run(2);
    EXPECT_EQ(Player().iapData->GetProductBuyCount(gems), 0);
    Choose(false);
    EXPECT_EQ(Player().GetLevel(), 5);
    EXPECT_EQ(Player().iapData->GetProductBuyCount(gems), 2);
    EXPECT_EQ(Customer::StateOf(order), "done");
}

// An order is confirmed as soon as one of his saves holds it.
struct BothSavesHoldPurchases : PaymentsOfAccounts, testing::WithParamInterface<bool> {};
TEST_P(BothSavesHoldPurchases, TheOneThatStaysHasThemAll) {
    constexpr int gems = 1, moreGems = 4, worthOfMore = 1500;
    auto count = [](int product) { return Player().iapData->GetProductBuyCount(product); };
    TwoPhones();
    EarlierRun([] {  // what he buys here never reaches the cloud
        StartSettled();
        HoldSaves();
        PlayTo(6);
        Customer::Buy(gems);
    });
    UseDevice("two");
    EarlierRun([] {
        StartSettled();
        Customer::Buy(moreGems);
        Player().Get<VOrderNotes>()->FromJsonString(R"({"_orders": []})");  // as before the game kept notes
        PlayTo(7);
    });
    UseDevice("one");
    const bool isLocal = GetParam();
    EarlierRun([&] {
        StartSettled();
        EXPECT_EQ(count(gems), 1);
        const auto balance = Player().GetGems();
        Choose(isLocal);
        World::Run(5);
        EXPECT_EQ(Player().GetLevel(), isLocal ? 6 : 7);
        EXPECT_EQ(count(gems), 1);
        EXPECT_EQ(count(moreGems), 1);
        if (isLocal) EXPECT_EQ(Player().GetGems(), balance + worthOfMore);
    });
    StartSettled();
    World::Run(5);
    EXPECT_EQ(count(gems) + count(moreGems), 2) << "and only once";
}
INSTANTIATE_TEST_SUITE_P(, BothSavesHoldPurchases, testing::Bool());

TEST_F(PaymentsOfAccounts, WhatAnOpenOrderIsForIsKnownThoughAnotherPhoneHasPlayedOn) {
    constexpr int gems = 1;
    const std::string note = dataFolder + "/order";
    TwoPhones();
    EarlierRun([&] {  // the phone ends the game while he pays
        StartSettled();
        HoldSaves();
        Files::Write(note, Customer::Order(gems));
    });
    StartAfterTheOtherPlaysTo(7);
    ExpectInStep(first, 7);
    EXPECT_TRUE(VOrderNotes::OfPresentPlayer().Find(*Files::Read(note)));
}

TEST_F(PaymentsOfAccounts, APaymentOfAnEarlierRunIsThePayersWhoeverIsLoggedInNow) {
    constexpr int gems = 1;
    const std::string note = dataFolder + "/order";
    EarlierRun([&] {
        StartAndBind(3);
        Files::Write(note, Customer::Order(gems));
    });
    StartSettled();
    LogOut();
    const std::string order = *Files::Read(note);
    Customer::MarkPaid(order);
    Customer::Report(VPayResult::PAY_PENDING_VERIFY, order, "nookly_gem_1");
    World::Run(3);
    EXPECT_EQ(Player().iapData->GetProductBuyCount(gems), 0);
    EXPECT_EQ(Customer::StateOf(order), "paid");
    SwitchTo(Number);
    World::Run(3);
    EXPECT_EQ(Player().GetUserId(), first);
    EXPECT_EQ(Player().iapData->GetProductBuyCount(gems), 1);
}

// Only the phone knows of such a payment.
TEST_F(PaymentsOfAccounts, APaymentToAStoreWithoutOrdersIsThePayersWhoeverIsLoggedInNow) {
    constexpr int gems = 1;
    EarlierRun([] {
        StartAndBind(3);
        Customer::Order(gems, "HMS");
    });
    StartSettled();
    LogOut();
    Device().When(standin::Device::Channel, "getUnverifiedReceiptList", [](auto&) {
        const char* receipts = R"([{"productId": "nookly_gem_1", "transactionId": "t1", "purchaseToken": "token"}])";
        standin::Device::Later(Device().channelListener, "onUnverifiedReceiptProducts", {"HMS", 10, receipts});
    });
    Customer::Report(VPayResult::PAY_PENDING_VERIFY, "t1", "nookly_gem_1");
    World::Run(3);
    EXPECT_EQ(Player().iapData->GetProductBuyCount(gems), 0);
    SwitchTo(Number);
    World::Run(3);
    EXPECT_EQ(Player().GetUserId(), first);
    EXPECT_EQ(Player().iapData->GetProductBuyCount(gems), 1);
}

TEST_F(PaymentsOfAccounts, WhatIsPaidWhileHeMaySwitchToAnotherAccountIsHisAtOnce) {
    constexpr int gems = 1;
    UseDevice("one");
    EarlierRun([] { StartAndBind(3); });
    UseDevice("two");
    StartSettled();
    SignIn(Number);
    ASSERT_TRUE(IsOpen(confirmation));
    Customer::Buy(gems);
    Press(confirmation, "OnCancel");
    Settle();
    EXPECT_EQ(Player().iapData->GetProductBuyCount(gems), 1);
}
