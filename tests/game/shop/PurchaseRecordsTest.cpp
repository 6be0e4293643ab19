#include "engine/data/Json.h"
#include "game/runtime/Clocks.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/shop/purchase/VUserSubscriptionData.h"
#include "tests/Pass.h"
#include "tests/game/playerdata/Player.h"

struct PurchaseRecords : Player {};

TEST_F(PurchaseRecords, ADailyLimitHoldsFromLocalMidnightToLocalMidnight) {
    Clock::zone = 8 * 3600;
    Clock::SetUtc(DateTime::FromUnix(20'000 * 86400 + 17 * 3600));  // one in the night
    user->iapData->BuyProduct(1, PhoneTime::Now());
    for (auto [hoursLater, count] : {std::pair(0, 1), {22, 1}, {2, 0}}) {
        SkipTime(hoursLater * 3600);
        EXPECT_EQ(user->iapData->IsPaidUserForRv(), count == 0) << "adverts take note a day later";
        EXPECT_EQ(user->iapData->GetProductTodayBuyCount(1), count) << hoursLater;
    }
}

TEST_F(PurchaseRecords, AreSavedInTheirForms) {
    VUserIAPData& purchases = *user->iapData;
    purchases.packLineCdTime = PhoneTime(9);
    purchases.FromJsonString(R"({"product": [{"id": 7, "time": 5, "count": 2, "triggered": true}],
                                 "historyNotLimitRepaypackPayStr": "100:6,200:0.99,"})");
    EXPECT_EQ(PrintJson(ToJson(purchases)["product"]),
              R"([{"id":7,"time":5,"count":2,"boughtTime":0,"triggered":true,"todayCount":0,"running":false,)"
              R"("packLineState":0}])");
    EXPECT_EQ(*purchases.packLineCdTime, PhoneTime());
    EXPECT_EQ(purchases.GetPriceListByTime(PhoneTime(100), PhoneTime(300)), List<float>{0.99f});

    user->subscriptionData->UpdateAll(ParseJson(R"([{"product_id": "a", "auto_renewing": true}])"));
    const Json saved = ToJson(*user->subscriptionData);
    EXPECT_EQ(saved["_hasPaid"], "True");
    EXPECT_EQ(PrintJson(saved["_purchaseRecord"]), R"([{"id":0,"isPaid":true}])");
}

TEST_F(PurchaseRecords, ATrialStaysOneAndEndsInItsTime) {
    VUserSubscriptionData& subscriptions = *user->subscriptionData;
    const int end = static_cast<int>(Clock::Utc().Unix()) + 100;
    Json told{{"product_id", "a"},
              {"original_transaction_id", "t"},
              {"expire_time", std::to_string(end)},
              {"is_active", true},
              {"is_trial", true}};
    EXPECT_TRUE(subscriptions.InsertRecord(told));
    told["is_trial"] = false;
    EXPECT_TRUE(subscriptions.InsertRecord(told));
    EXPECT_TRUE(subscriptions.IsInFreeTrial());
    EXPECT_TRUE(subscriptions.IsAdFree());
    EXPECT_EQ(subscriptions.GetNextRefreshTime(), end);
    Clock::SetUtc(DateTime::FromUnix(end));
    EXPECT_FALSE(subscriptions.IsAdFree());
    EXPECT_FALSE(subscriptions.InsertRecord(told));
}
