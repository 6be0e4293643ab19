#include "tools/tables/Prices.h"

#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableBank.h"
#include "game/tables/defs/VTableBooster.h"
#include "game/tables/defs/VTableIapStore.h"
#include "game/tables/defs/VTablePalaceChapter.h"
#include "game/tables/defs/VTableSalePackage.h"
#include "game/tables/queries/PartPrices.h"

namespace Tables = VTableManager;

// In gems; what has no price in them is compared with nothing.
template <class Id> static void expectCheaper(const char* table, const Id& row, double price, double parts) {
    if (price > 0 && parts <= price)
        Log::Error("{0}.txt, row {1}: it costs {2} gems, but what it holds only {3} by itself", table, row, price,
                   parts);
}

static void checkHeapsOfGems() {
    const auto heaps = SortedBy(&VTableIapStore::Entry::PurchaseDollar,
                                Where(Tables::GetIapStore().entries, [](auto row) { return row->Type == "gem"; }));
    for (int i = 1; i < heaps.Count(); ++i) {
        const auto smaller = heaps[i - 1], heap = heaps[i];
        const double atItsPrice = smaller->GemNum * static_cast<double>(heap->PurchaseDollar / smaller->PurchaseDollar);
        if (heap->GemNum <= atItsPrice)
            Log::Error("iap_store.txt, row {0}: it has {1} gems, but for as much money row {2} brings {3}", heap->Id,
                       heap->GemNum, smaller->Id, atItsPrice);
    }
}

// Not of rights, nor of furniture that nothing else brings.
static void checkPacks() {
    const List<std::string> noPacks{VGameTableTools::IAP_TYPE_GEM, VGameTableTools::IAP_TYPE_BATTLE_PASS,
                                    VGameTableTools::IAP_TYPE_MEMBER_CARD};
    for (auto product : Tables::GetIapStore().entries) {
        const double parts = PartPrices::Of(product);
        if (parts > 0 && !noPacks.Contains(product->Type) && !PartPrices::HoldsWhatNothingElseSells(product))
            expectCheaper("iap_store", product->Id, PartPrices::GemsFor(product->PurchaseDollar), parts);
    }
    for (auto sale : Tables::GetSalePackage().entries)
        expectCheaper("sale_package", sale->Id, PartPrices::OfItem(sale->CurrencyId, sale->CurrencyNum),
                      PartPrices::Of(sale));
    for (auto chapter : Tables::GetPalaceChapter().entries)
        for (int i = 0; i < VTablePalaceChapter::Entry::PalacePackChestCount; ++i)
            expectCheaper("palace_chapter", chapter->Id, chapter->GetPalacePackGemByIndex(i),
                          PartPrices::OfChest(chapter->GetPalacePackChestByIndex(i)));
}

static void checkBoosters() {
    for (auto booster : Tables::GetBooster().entries)
        expectCheaper("booster", booster->Id, booster->BuyPrice, booster->BuyNum * booster->BuyPriceS);
}

// All cost the same, however much is in them.
static void checkPiggyBanks() {
    for (auto bank : Tables::GetBank().entries)
        if (bank->BankGoldMaxNum <= bank->BankGoldMinNum)
            Log::Error("bank.txt, row {0}: a full one holds {1}, and the emptiest that is sold {2}", bank->Id,
                       bank->BankGoldMaxNum, bank->BankGoldMinNum);
}

void Prices::Check() {
    checkHeapsOfGems();
    checkPacks();
    checkBoosters();
    checkPiggyBanks();
}
