#include "game/festival/VFestivalData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/festivalsale/VSalePackageData.h"
#include "game/shop/purchase/VIAP.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/tables/QueryCaches.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableJigsawPackage.h"

namespace Tables = VTableManager;
using Product = ShopQueries::Product;
using Products = ShopQueries::Products;
using Entry = VTableIapStore::Entry;

static VUserIAPData& purchases() { return *VUserData::Current()->iapData; }

// ---- lists ----

static Products shown(const char* type) {
    return Where(Tables::GetIapStore().entries,
                 [&](auto product) { return product->Type == type && product->IsShow == 1; });
}

static Products ordered(const char* type) {
    bool forPayers = ShopQueries::UseDescendingIAP() && purchases().IsPaidUser();
    return SortedBy(forPayers ? &Entry::PaidOrder : &Entry::Order, shown(type));
}

bool ShopQueries::UseDescendingIAP() { return VGameRuntime::Feature()->UseDescending == 1; }
const Products& ShopQueries::GetBeginnerPackEntries() {
    auto& packs = QueryCaches::fresh._beginnerPackEntries;
    if (!packs) packs = ordered(VGameTableTools::IAP_TYPE_BEGINNER);
    return *packs;
}

const Products& ShopQueries::GetMemberCardEntries() {
    auto& cards = QueryCaches::kept._memberCardEntries;
    if (!cards) cards = ordered(VGameTableTools::IAP_TYPE_MEMBER_CARD);
    return *cards;
}

Products ShopQueries::GetMemberEntries() {
    return Where(ordered(VGameTableTools::IAP_TYPE_MEMBER_PACK), IsProductActive);
}

Products ShopQueries::GetLimitRepaypackEntries() {
    return SortedBy(&Entry::PurchaseOrder, shown(VGameTableTools::IAP_TYPE_LIMIT_REPAYPACK));
}

Products ShopQueries::GetValidEnergyIapStores() {
    return Where(Tables::GetIapStore().entries,
                 [](auto product) { return product->Type == "energy" && !IsSoldOut(product); });
}

Product ShopQueries::GetRandomEnergyEntry() {
    auto products = GetValidEnergyIapStores();
    return products.Count() > 1 ? GameUtils::RandomElement(products) : First(products);
}

// ---- purchases ----

int ShopQueries::GetPurchaseCount(Product product) {
    if (product->BuyLimitType == 2) return purchases().GetProductTodayBuyCount(product->Id);
    constexpr int one = 1001, other = 1002;  // one pack under two ids
    if (product->Id == one || product->Id == other)
        return purchases().GetProductBuyCount(one) + purchases().GetProductBuyCount(other);
    return purchases().GetProductBuyCount(product->Id);
}

int ShopQueries::GetPurchaseCount(Row<VTableSalePackage::Entry> package) {
    return VUserData::Current()->salePackageData->GetPackageBuyCount(package->Id);
}

PhoneTime ShopQueries::GetPurchaseBoughtTime(Product product) { return purchases().GetProductBoughtTime(product->Id); }
bool ShopQueries::IsSoldOut(Product product) {
    return product->BuyLimitType != 0 && GetPurchaseCount(product) >= product->BuyMaxNum;
}

bool ShopQueries::IsProductTriggered(Product product) { return purchases().IsProductTriggered(product->Id); }
int ShopQueries::GetPackLeftTime(Product product) {
    if (product->LimitedTime < 1) return 1;
    return std::max(0, purchases().GetProductActiveTime(product->Id) + product->LimitedTime - PhoneTime::Now());
}

bool ShopQueries::IsProductExpired(Product product) {
    const PhoneTime start = purchases().GetProductActiveTime(product->Id);
    return start > 0 && start + product->LimitedTime < PhoneTime::Now();
}

bool ShopQueries::IsProductActive(Product product) {
    if (IsSoldOut(product) || GetPackLeftTime(product) == 0) return false;
    if (product->Type == VGameTableTools::IAP_TYPE_LIMITED) return IsProductTriggered(product);
    if (product->Type == VGameTableTools::IAP_TYPE_BEGINNER_PACK_LINE) return purchases().IsProductRunning(product->Id);
    return true;
}

int ShopQueries::GetNextRefreshTimeCountdownByDay() {
    LocalDate now = LocalDate::Now();
    return std::max(0, static_cast<int>(now.Date().AddDays(1).Unix() - now.Unix()) - 1);
}

bool ShopQueries::IsPackWithItems(Product product) {
    bool hasAny = false;
    IapTableEntryExtension::ForAllBoosters(product, [&](const std::string&, int count) { hasAny |= count > 0; });
    return hasAny;
}

// ---- prices ----

static float withoutDiscount(float price, float percent) {
    return percent < 100 ? price / (percent / -100 + 1) : price;
}

// The price's own text with another amount in it.
static std::string withAmount(std::string price, const std::string& amount) {
    constexpr const char* number = "0123456789.,";
    for (size_t at = 0; (at = price.find_first_of(number, at)) != price.npos; at += amount.size())
        price.replace(at, std::min(price.find_first_not_of(number, at), price.size()) - at, amount);
    return price;
}

void ShopQueries::GetSalePackPrice(Product product, std::string& iapPriceStr, std::string& orgPriceStr) {
    float price = product->PurchaseDollar;
    iapPriceStr = VIAP::GetLocalizedPriceById(product->Id, price);

    float original = withoutDiscount(price, product->ExtraPercent), fraction = std::fmod(original, 1.f);
    int whole = ToInt(original - fraction) + (fraction > 0.509f);  // a half goes down, also one that floats made larger
    orgPriceStr = withAmount(iapPriceStr.empty() ? "¥0" : iapPriceStr, std::to_string(whole));
}

std::string ShopQueries::GetSalePackPrice(Row<VTableSalePackage::Entry> package) {
    float original = withoutDiscount(static_cast<float>(package->CurrencyNum), static_cast<float>(package->ExtraPct));
    return std::to_string(GetRoundBaseOnFifty(original));
}

// Up to 0.009 above a step still counts as that step, since floats are seldom whole.
int ShopQueries::GetRoundBaseOnFifty(float num) {
    float rest = std::fmod(num, 100.f);
    return ToInt(num - rest + (rest <= 0.009f ? 0.f : rest <= 50.009f ? 50.f : 100.f));
}

// ---- beginners and members ----

static bool hasLevel(int level) { return VUserData::Current()->GetLevel() >= level; }
bool ShopQueries::IsBeginnerPackUnlocked() { return hasLevel(VGameRuntime::GameConfig()->BeginnerPackRequireLevel); }
bool ShopQueries::IsBeginnerPackCanRecommend() {
    return hasLevel(VGameRuntime::GameConfig()->BeginnerPackRecommendLevel);
}

bool ShopQueries::HasActiveBeginnerPack() {
    return bool(First(GetBeginnerPackEntries(),
                      [](auto pack) { return GetPackLeftTime(pack) > 0 && GetPurchaseCount(pack) == 0; }));
}

Row<VTableMembership::Entry> ShopQueries::GetMemberShioEntryByIapId(int id) {
    return First(Tables::GetMembership().entries, [&](auto membership) { return membership->IapId == id; });
}

// ---- festivals ----

int ShopQueries::GetFestivalGiftGiveCount(Product product, const std::string& festival) {
    return VUserData::Current()->festivalData->GetFestivalGiftGiveCount(festival, product->Id);
}

bool ShopQueries::IsFestivalGiftGone(Product product, Row<VTableFestival::Entry> festival) {
    int given = GetFestivalGiftGiveCount(product, festival->PlatformId);
    if (product->Type == VGameTableTools::IAP_TYPE_GEM) return given >= festival->IapGemGiveawayTimes;
    if (product->Type == VGameTableTools::IAP_TYPE_PACKAGE) return given >= festival->IapPckRewardTimes;
    return true;
}

int ShopQueries::GetIndexByPckId(Row<VTableJigsawPackageGroup::Entry> group, int packageId) {
    return IndexOf(group->PckId, packageId);
}

int ShopQueries::GetIndexByIapId(Row<VTableJigsawPackageGroup::Entry> group, int iapId) {
    for (int i = 0; i < group->PckIdCount; ++i)
        if (auto package = Tables::GetJigsawPackageByID(group->PckId[i]); package && package->IapParam == iapId)
            return i;
    return -1;
}

int ShopQueries::GetJigsawPackageIdByIapId(Product product) {
    auto package =
        First(Tables::GetJigsawPackage().entries, [&](auto package) { return package->IapParam == product->Id; });
    return package ? package->Id : -1;
}
