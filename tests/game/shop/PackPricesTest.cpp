// In every shop of the demo a pack costs less than its parts do singly.
#include "game/playerdata/ItemKind.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/tables/VGameTableTools.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
struct PackPrices : LivePlayer {
    // All in gems. What is sold nowhere by itself counts nothing; furniture and faces that only a pack brings make it
    // beyond compare.
    static constexpr double Unique = 1e9;

    static double OfBooster(const std::string& name, int count) {
        auto booster = VTableManager::GetBoosterByID(name);
        if (!booster || booster->BuyPrice <= 0) return 0;
        const double inSet = static_cast<double>(booster->BuyPrice) / booster->BuyNum;
        return count * std::min<double>(inSet, booster->BuyPriceS);
    }
    static double OfCurrency(Row<VTableItem::Entry> item) {
        auto festival = First(VTableManager::GetFestival().entries,
                              [item](auto festival) { return festival->CurrencyId == item->Id; });
        return festival ? festival->DiamondRatio : 0;
    }
    static double OfItem(int id, int count) {
        auto item = VTableManager::GetItemByID(id);
        auto config = VTableManager::GetGameConfigByID(1);
        if (!item || count <= 0) return 0;
        switch (VUserDataUtils::GetSubType(item)) {
            case VItemType::GEM: return count;
            case VItemType::BOOSTER: return OfBooster(item->TypeParam, count);
            case VItemType::ENERGY: return count * config->RefillEnergyPrice / static_cast<double>(config->MaxEnergy);
            case VItemType::PALACE_ENERGY:
                return count * config->PalaceEnergyCost / static_cast<double>(config->PalaceEnergyBuy);
            case VItemType::PALACE_TICKET:
                return count * config->PalaceTicketCostGem / static_cast<double>(config->PalaceTicketBuyNum);
            case VItemType::PALACE_STAR:
                return count * static_cast<double>(VTableManager::GetPalaceChapter().entries[0]->DiamondRatio);
            case VItemType::FESTIVAL_CURRENCY: return count * OfCurrency(item);
            case VItemType::FURNITURE:
            case VItemType::FURNITURE_GROUP:
            case VItemType::FURNITURE_PACKAGE: return Unique;
            default: return 0;
        }
    }
    static double OfChest(int id) {
        double gems = 0;
        if (auto chest = VTableManager::GetChestByID(id))
            for (int i = 0; i < static_cast<int>(chest->ItemId.size()); ++i)
                gems += OfItem(chest->GetItemIdByIndex(i), chest->GetNumByIndex(i));
        return gems;
    }
    static double OfProduct(Row<VTableIapStore::Entry> product) {
        double gems = product->GemNum + OfItem(product->ItemId, product->ItemNum) +
                      OfItem(product->ItemFurnitureId, product->ItemFurnitureNum) + OfChest(product->ChestId);
        IapTableEntryExtension::ForAllBoosters(
            product, [&](const std::string& name, int count) { gems += OfBooster(name, count); });
        if (auto box = VTableManager::GetJigsawPackageByID(VGameTableTools::GetJigsawPackageIdByIapId(product)))
            gems += OfChest(box->PckReward);
        if (auto bank = First(VTableManager::GetBank().entries, [&](auto row) { return row->IapPckId == product->Id; }))
            gems += OfItem(bank->BankCurrency, bank->BankGoldMinNum);
        return gems;
    }

    // The most gems that so much money buys.
    static double GemsFor(double yuan) {
        double most = 0;
        for (auto gems : VTableManager::GetIapStore().entries)
            if (gems->Type == VGameTableTools::IAP_TYPE_GEM && gems->PurchaseDollar <= yuan)
                most = std::max(most, gems->GemNum + GemsFor(yuan - gems->PurchaseDollar));
        return most > 0 ? most : yuan * 10;
    }
};
}  // namespace

TEST_F(PackPrices, AreBelowThoseOfTheirParts) {
    const List<std::string> noPacks{VGameTableTools::IAP_TYPE_GEM, VGameTableTools::IAP_TYPE_BATTLE_PASS,
                                    VGameTableTools::IAP_TYPE_MEMBER_CARD};
    int compared = 0;
    for (auto product : VTableManager::GetIapStore().entries) {
        const double parts = OfProduct(product);
        if (noPacks.Contains(product->Type) || parts == 0) continue;  // a right, or furniture of a returning house
        EXPECT_GT(parts, GemsFor(product->PurchaseDollar)) << product->Id << " " << product->Name;
        ++compared;
    }
    EXPECT_GT(compared, 30);
    for (auto chapter : VTableManager::GetPalaceChapter().entries)
        for (int i = 0; i < VTablePalaceChapter::Entry::PalacePackChestCount; ++i) {
            EXPECT_GT(OfChest(chapter->GetPalacePackChestByIndex(i)), chapter->GetPalacePackGemByIndex(i))
                << chapter->Name << " " << i;
            ++compared;
        }
}
