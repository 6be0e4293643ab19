#include "tests/game/playerdata/Player.h"

namespace {
struct Balances : Player {
    List<int64_t> told;
    Balances() {
        user->CoinChangedEvent += loose([this](int64_t change) { told.push_back(change); });
        user->SetCoins(300);
        Changed();
        told.clear();
    }
};
}  // namespace

TEST_F(Balances, NeverFallBelowZero) {
    user->ModifyCoins(-500, true);
    EXPECT_EQ(user->GetCoins(), 0);
    EXPECT_EQ(told, (List<int64_t>{-500}));  // as it was asked for
    EXPECT_TRUE(Changed());
    user->ModifyCoins(80, false);
    user->SetCoins(50);
    EXPECT_EQ(told, (List<int64_t>{-500, -30}));
    user->ModifyGems(20, false);
    EXPECT_EQ(user->GetGems(), 40);
}

TEST_F(Balances, WhatWasGrantedBeforeIsAddedLater) {
    user->MergeCoinsFromDelay(true);
    EXPECT_FALSE(Changed());
    user->ModifyCoinsDelay(-340);
    user->MergeCoinsFromDelay(true);
    EXPECT_EQ(user->GetCoins(), 0);
    EXPECT_EQ(user->GetCoinsDelay(), 0);
    EXPECT_EQ(told, (List<int64_t>{-340}));
}

TEST_F(Balances, FestivalsHaveCurrenciesOfTheirOwn) {
    int changes = 0;
    user->FestivalCurrencyChangeEvent += loose([&] { ++changes; });
    Fill(VTableManager::GetItem(), {{{"ID_ID", "7"}, {"ID_TYPE_PARAM", "lantern"}}});
    user->ModifyFestivalCurrencys("lantern", -5);
    EXPECT_EQ(ToJson(*user)["_festivalCurrencys"].dump(), R"({"lantern":"0"})");
    user->ModifyFestivalCurrencys("lantern", 12);
    EXPECT_EQ(user->GetFestivalCurrencys(7), 12);
    EXPECT_EQ(user->GetFestivalCurrencys(8), 0);
    EXPECT_EQ(changes, 2);
}
