// In every shop of the demo a pack costs less than its parts do singly, and no discount promises more than that.
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableBank.h"
#include "game/tables/defs/VTableBattlePassLevel.h"
#include "game/tables/defs/VTableJigsawPackage.h"
#include "game/tables/defs/VTableString.h"
#include "game/tables/defs/VTableTotalRecharge.h"
#include "game/tables/queries/PartPrices.h"
#include "tests/game/home/Homes.h"
#include "tests/game/playerdata/LivePlayer.h"
#include "tools/tables/Prices.h"
#include "tools/tables/Promises.h"

struct PackPrices : LivePlayer {};

TEST_F(PackPrices, AreBelowThoseOfTheirParts) {
    Prices::Check();
    EXPECT_EQ(Log::errors, 0);
}

TEST_F(PackPrices, AboveThoseOfTheirPartsAreErrorsOfTheBuild) {
    Put(VTableManager::GetIapStore(), {{{"ID_ID", "1"}, {"ID_GEM_NUM", "60"}, {"ID_PURCHASE_DOLLAR", "6"}},
                                       {{"ID_ID", "2"}, {"ID_GEM_NUM", "290"}, {"ID_PURCHASE_DOLLAR", "30"}},
                                       {{"ID_ID", "12"}, {"ID_PURCHASE_DOLLAR", "98"}},
                                       {{"ID_ID", "2811"}, {"ID_PURCHASE_DOLLAR", "30"}}});
    Put(VTableManager::GetBank(), {{{"ID_ID", "1"}, {"ID_BANK_GOLD_MIN_NUM", "150"}, {"ID_BANK_GOLD_MAX_NUM", "150"}}});
    Put(VTableManager::GetBooster(), {{{"ID_ID", "in_one_erase"}, {"ID_BUY_PRICE", "12"}}});
    Put(VTableManager::GetSalePackage(), {{{"ID_ID", "2"}, {"ID_CURRENCY_NUM", "900"}}});
    Prices::Check();
    EXPECT_TRUE(Logged("iap_store.txt, row 2: it has 290 gems, but for as much money row 1 brings 300"));
    for (const char* row : {"iap_store.txt, row 12:", "iap_store.txt, row 2811:", "iap_store.txt, row 51:",
                            "bank.txt, row 1:", "booster.txt, row in_one_erase:", "sale_package.txt, row 2:"})
        EXPECT_TRUE(Logged(row)) << row;
}

// Old prices are shown in steps of fifty, so that they fit a discount only nearly.
TEST_F(PackPrices, OfFestivalsStandBesideAnOldOneThatFitsTheDiscount) {
    for (auto sale : VTableManager::GetSalePackage().entries) {
        const int before = ParseInt(VGameTableTools::GetSalePackPrice(sale));
        if (sale->ExtraPct > 0) EXPECT_NEAR(100 - 100. * sale->CurrencyNum / before, sale->ExtraPct, 5) << sale->Id;
    }
}

TEST_F(PackPrices, AreWhatTheBuildMeasuresDiscountsBy) {
    auto& table = VTableManager::GetIapStore();
    const int twice = static_cast<int>(2 * PartPrices::GemsFor(6));
    Put(table, {{{"ID_ID", "999"}, {"ID_PURCHASE_DOLLAR", "6"}, {"ID_GEM_NUM", std::to_string(twice)}}});
    const auto column = static_cast<size_t>(table.ColumnIndex("ID_EXTRA_PERCENT"));
    const auto complete = [&](const std::string& said) {
        List<std::string> cells = VTableManager::GetIapStoreByID(999)->strCol;
        cells[column] = said;
        return Split(Promises::Complete(table, Join(cells, "\t")), '\t')[column];
    };
    EXPECT_EQ(complete(Promises::COMPUTED), "50");
    EXPECT_EQ(complete("45"), "45") << "less may be said";
    complete("60");
    EXPECT_TRUE(Logged("iap_store.txt, row 999: extra_percent is 60, but 50 is true"));
}

TEST_F(PackPrices, CountNothingForWhatNothingElseSells) {
    Put(VTableManager::GetGameConfig(),
        {{{"ID_ID", "1"}, {"ID_MAX_ENERGY", "0"}, {"ID_PALACE_ENERGY_BUY", "0"}, {"ID_PALACE_TICKET_BUY_NUM", "0"}}});
    Fill(VTableManager::GetPalaceChapter(), {});
    for (const char* type : {"energy", "palace_energy", "palace_ticket", "palace_star"}) {
        auto item = First(VTableManager::GetItem().entries, [type](auto row) { return row->Type == type; });
        EXPECT_EQ(PartPrices::OfItem(item->Id, 5), 0) << type;
    }
}

TEST_F(PackPrices, WhatTextsAndWindowsPromiseIsInTheTables) {
    Promises::Check();
    ExpectNoErrorsLogged();
    Fill(VTableManager::GetString(), {{{"ID_ID", "TID_BOOSTER_MORE_STEP"}, {"ID_CHS", "加15步"}},
                                      {{"ID_ID", "TID_BOOSTER_MORE_STEP_DESC"}, {"ID_CHS", "免费增加五步"}}});
    Promises::Check();
    EXPECT_TRUE(Logged("row TID_BOOSTER_MORE_STEP: \"加15步\" should say 5"));

    constexpr const char* drawn = "4";  // a chest of which one of three things comes
    Put(VTableManager::GetBattlePassLevel(), {{{"ID_ID", "101"}, {"ID_CHEST_PAID_ID", drawn}}});
    Put(VTableManager::GetTotalRecharge(), {{{"ID_ID", "1"}, {"ID_CHEST_ID_2", drawn}}});
    Put(VTableManager::GetJigsawPackage(), {{{"ID_ID", "2"}, {"ID_PCK_REWARD", drawn}}});
    Promises::Check();
    EXPECT_TRUE(Logged("battle_pass_level.txt, row 101: its window promises all of chest 4"));
    EXPECT_TRUE(Logged("total_recharge.txt, row 1: its window promises all of chest 4"));
    EXPECT_TRUE(Logged("jigsaw_package.txt, row 2: its window promises all of chest 4"));

    Put(VTableManager::GetChest(), {{{"ID_ID", "1"}, {"ID_ITEM_ID_1", "9999"}}});
    Put(VTableManager::GetIapStore(), {{{"ID_ID", "11"}, {"ID_ITEM_ID", "9998"}}});
    Promises::Check();
    EXPECT_TRUE(Logged("chest.txt, row 1: it gives item 9999, which is no row of item.txt"));
    EXPECT_TRUE(Logged("iap_store.txt, row 11: it gives item 9998, which is no row of item.txt"));
}
