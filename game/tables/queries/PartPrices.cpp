#include "game/tables/queries/PartPrices.h"

#include "game/playerdata/PlayerTypes.h"
#include "game/tables/defs/VTableBank.h"
#include "game/tables/defs/VTableBooster.h"
#include "game/tables/defs/VTableChest.h"
#include "game/tables/defs/VTableFestival.h"
#include "game/tables/defs/VTableGameConfig.h"
#include "game/tables/defs/VTableIapStore.h"
#include "game/tables/defs/VTableItem.h"
#include "game/tables/defs/VTableJigsawPackage.h"
#include "game/tables/defs/VTablePalaceChapter.h"
#include "game/tables/defs/VTableSalePackage.h"

namespace Tables = VTableManager;

static VItemType kindOf(Row<VTableItem::Entry> item) {
    return ParseEnum<VItemType>(item->Type, AnyCase).value_or(VItemType::INVALID);
}

static double ofOne(double price, int pieces) { return pieces > 0 ? price / pieces : 0; }  // 0: it is not sold

static double ofBooster(Row<VTableBooster::Entry> booster, int count) {
    if (!booster || booster->BuyPrice <= 0) return 0;
    const double inSet = static_cast<double>(booster->BuyPrice) / booster->BuyNum;
    return count * std::min<double>(inSet, booster->BuyPriceS);
}

static double ofPalaceStar() {
    auto chapter = First(Tables::GetPalaceChapter().entries);
    return chapter ? chapter->DiamondRatio : 0;
}

// A festival's currency is not sold for gems while it runs; afterwards gems stand in for what is missing.
static double ofCurrency(Row<VTableItem::Entry> item) {
    auto festival =
        First(Tables::GetFestival().entries, [item](auto festival) { return festival->CurrencyId == item->Id; });
    return festival ? festival->DiamondRatio : 0;
}

double PartPrices::OfItem(int id, int count) {
    auto item = Tables::GetItemByID(id);
    auto config = Tables::GetGameConfigByID(1);
    if (!item || !config || count <= 0) return 0;
    switch (kindOf(item)) {
        case VItemType::GEM: return count;
        case VItemType::BOOSTER: return ofBooster(Tables::GetBoosterByID(item->TypeParam), count);
        case VItemType::ENERGY: return count * ofOne(config->RefillEnergyPrice, config->MaxEnergy);
        case VItemType::PALACE_ENERGY: return count * ofOne(config->PalaceEnergyCost, config->PalaceEnergyBuy);
        case VItemType::PALACE_TICKET: return count * ofOne(config->PalaceTicketCostGem, config->PalaceTicketBuyNum);
        case VItemType::PALACE_STAR: return count * ofPalaceStar();
        case VItemType::FESTIVAL_CURRENCY: return count * ofCurrency(item);
        default: return 0;
    }
}

double PartPrices::OfChest(int id) {
    double gems = 0;
    if (auto chest = Tables::GetChestByID(id))
        for (size_t i = 0; i < chest->ItemId.size(); ++i) gems += OfItem(chest->ItemId[i], chest->Num[i]);
    return gems;
}

// Each booster has a column of its name in iap_store.
static double ofBoostersIn(PartPrices::Product product) {
    double gems = 0;
    for (auto booster : Tables::GetBooster().entries) {
        const int column = Tables::GetIapStore().ColumnIndex("ID_" + Upper(booster->Id));
        int count = 0;
        if (column >= 0 && TryParse(product->strCol[static_cast<size_t>(column)], count))
            gems += ofBooster(booster, count);
    }
    return gems;
}

double PartPrices::Of(Product product) {
    double gems = product->GemNum + ofBoostersIn(product) + OfItem(product->ItemId, product->ItemNum) +
                  OfItem(product->ItemFurnitureId, product->ItemFurnitureNum) +
                  OfItem(product->BonusId, product->BonusNum) + OfChest(product->ChestId);
    auto isSoldAs = [product](auto box) { return box->IapParam == product->Id; };
    if (auto box = First(Tables::GetJigsawPackage().entries, isSoldAs)) gems += OfChest(box->PckReward);
    auto isSoldFor = [product](auto bank) { return bank->IapPckId == product->Id; };
    if (auto bank = First(Tables::GetBank().entries, isSoldFor))
        gems += OfItem(bank->BankCurrency, bank->BankGoldMinNum);
    return gems;
}

double PartPrices::Of(SalePackage package) {
    double gems = 0;
    for (size_t i = 0; i < package->ItemId.size(); ++i) gems += OfItem(package->ItemId[i], package->ItemNum[i]);
    return gems;
}

bool PartPrices::HoldsWhatNothingElseSells(Product product) {
    return std::ranges::any_of(std::array{product->ItemId, product->ItemFurnitureId, product->BonusId}, [](int id) {
        auto item = Tables::GetItemByID(id);
        const VItemType kind = item ? kindOf(item) : VItemType::INVALID;
        return kind == VItemType::FURNITURE || kind == VItemType::FURNITURE_GROUP ||
               kind == VItemType::FURNITURE_PACKAGE;
    });
}

double PartPrices::GemsFor(double yuan) {
    constexpr double gemsForOneYuan = 10;  // when even the smallest heap costs more
    const auto heaps = Where(Tables::GetIapStore().entries, [](auto row) { return row->Type == "gem"; });
    List<double> most{0};  // by whole yuan
    for (int paid = 1; paid <= static_cast<int>(yuan); ++paid) {
        most.push_back(most.back());
        for (auto heap : heaps)
            if (const int left = paid - static_cast<int>(heap->PurchaseDollar); left >= 0 && left < paid)
                most.back() = std::max(most.back(), heap->GemNum + most[static_cast<size_t>(left)]);
    }
    return most.back() > 0 ? most.back() : yuan * gemsForOneYuan;
}

static int savedBetween(double price, double worth) {
    constexpr int step = 5;
    constexpr double rounding = 1e-6;
    if (worth <= price || price <= 0) return 0;
    return static_cast<int>((1 - price / worth) * 100 / step + rounding) * step;
}

int PartPrices::Saved(Product product) { return Saved(product, Of(product)); }
int PartPrices::Saved(Product product, double gems) { return savedBetween(GemsFor(product->PurchaseDollar), gems); }
int PartPrices::Saved(SalePackage package) {
    return savedBetween(OfItem(package->CurrencyId, package->CurrencyNum), Of(package));
}
