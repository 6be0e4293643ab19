// In every shop of the demo a pack costs less than its parts do singly, and no discount promises more than that.
#include "game/tables/VGameTableTools.h"
#include "game/tables/queries/PartPrices.h"
#include "tests/game/playerdata/LivePlayer.h"
#include "tools/tables/Promises.h"

struct PackPrices : LivePlayer {};

TEST_F(PackPrices, AreBelowThoseOfTheirParts) {
    const List<std::string> noPacks{VGameTableTools::IAP_TYPE_GEM, VGameTableTools::IAP_TYPE_BATTLE_PASS,
                                    VGameTableTools::IAP_TYPE_MEMBER_CARD};
    int compared = 0;
    for (auto product : VTableManager::GetIapStore().entries) {
        const double parts = PartPrices::Of(product);
        if (noPacks.Contains(product->Type) || parts == 0) continue;  // a right, or furniture of a returning house
        if (PartPrices::HoldsWhatNothingElseSells(product)) continue;
        EXPECT_GT(parts, PartPrices::GemsFor(product->PurchaseDollar)) << product->Id << " " << product->Name;
        ++compared;
    }
    EXPECT_GT(compared, 25);
    for (auto chapter : VTableManager::GetPalaceChapter().entries)
        for (int i = 0; i < VTablePalaceChapter::Entry::PalacePackChestCount; ++i) {
            EXPECT_GT(PartPrices::OfChest(chapter->GetPalacePackChestByIndex(i)), chapter->GetPalacePackGemByIndex(i))
                << chapter->Name << " " << i;
            ++compared;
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
