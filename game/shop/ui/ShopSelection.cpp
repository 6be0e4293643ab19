#include "game/shop/ui/ShopSelection.h"

#include "game/account/VPrivilegeManager.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/packageline/BeginnerPackageLineHelper.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/shop/ui/VShopShowItems.h"
#include "game/tables/VGameTableTools.h"

namespace ShopSelection {
using Product = ShopQueries::Product;
using Tools = VGameTableTools;

static float highestPricePaid() { return VUserData::Current()->iapData->GetMaxMoneyOfProducts(); }

Products SortByRecommendOrder(Products products) {
    return SortedBy(&VTableIapStore::Entry::RecommendOrderAndroid, std::move(products));
}

Products SortByMoneyAndRecommendOrder(Products products) {
    return SortedBy(&VTableIapStore::Entry::PurchaseDollar, SortByRecommendOrder(std::move(products)));
}

// ---- packs ----

static void add(Products& packs, const Products& more, const std::string& what) {
    for (Product pack : more) {
        if (packs.Contains(pack))
            Log::Error("package already contains:{0} order : {1}", pack->Name, pack->Order);
        else
            packs.push_back(pack);
    }
    Log::Info("[MainShopDialog] add package - " + what);
    Log::Info("[MainShopDialog] package count:{0}", packs.Count());
}

static bool BattlePassConditionCheck() {
    return VBattlePassHelper::IsActivityOpen() && !VBattlePassHelper::EventData()->isBoughtCredit;
}

static void addLimitedPacks(Products& packs) {
    const VUserIAPData& purchases = *VUserData::Current()->iapData;
    Products limited = VShopShowItems(Tools::IAP_TYPE_LIMITED).GetFullList(true);
    if (VPrivilegeManager::HasPrivilege(VAccountPrivilege::OpenAllLimitRepayPack)) {
        for (Product pack : Tools::GetLimitRepaypackEntries()) limited.push_back(pack);
        add(packs, limited, "HasPrivilege add all limited packages");
    } else if (!purchases.IsPaidUser()) {
        add(packs, limited, "itemsLimited");
    } else if (Product repay = purchases.GetCurrentActiveLimitRepaypack()) {
        add(packs, {repay}, Format("limitRepaypack:{0}", repay->Id));
    }
}

Products Packs() {
    Products packs;
    if (Product pass = VBattlePassHelper::GetBattlePassIapEntry(); pass && BattlePassConditionCheck())
        add(packs, {pass}, Format("battlePass:{0}", pass->Id));
    if (Tools::MembershipEnabled() && VUserData::Current()->isMemberShip())
        add(packs, Tools::GetMemberEntries(), "GetMemberEntries");
    else if (Tools::MembershipEnabled())
        add(packs, Tools::GetMemberCardEntries(), "GetMemberCardEntries");

    using Mode = BeginnerPackageLineHelper::Mode;
    const Mode mode = BeginnerPackageLineHelper::ModeOfFeature();
    if (mode == Mode::OnePack) add(packs, VShopShowItems(Tools::IAP_TYPE_BEGINNER).GetFullList(false), "itemsBeginner");
    if (mode == Mode::PackageLine)
        add(packs, VShopShowItems(Tools::IAP_TYPE_BEGINNER_PACK_LINE).GetFullList(false), "itemsPackLine");
    addLimitedPacks(packs);
    add(packs, VShopShowItems(Tools::IAP_TYPE_PACKAGE).GetFullList(true), "itemsPackage");
    return SortedBy(&VTableIapStore::Entry::Order, packs);
}

static bool mayRecommend(Product pack) {
    auto config = VGameRuntime::GameConfig();
    if (pack->IsShow != 1) return false;
    if (pack == VBattlePassHelper::GetBattlePassIapEntry())
        return VBattlePassHelper::ActivityCountDown() > config->BattlePassNotRecommendMinTime;
    if (pack->Type != Tools::IAP_TYPE_MEMBER_CARD || VGameRuntime::IOSAudit) return true;
    const PhoneTime now = PhoneTime::Now();
    return (!Preferences.Has(MemberCardRecommendedUntil) ||
            now < PhoneTime(Preferences.GetInt(MemberCardRecommendedUntil))) &&
           VUserData::Current()->GetLevel() >= config->MemberCardRecommendLv;
}

// The cheapest that costs at least what he has paid before, else the dearest, unless that is far below it.
static Product packageNear(float paid, const Products& packs, const Products& taken) {
    constexpr float tooFarBelow = 10000;  // yuan: more than any product costs at present
    Products free = SortByMoneyAndRecommendOrder(
        Where(packs, [&](Product pack) { return pack->Type == Tools::IAP_TYPE_PACKAGE && !taken.Contains(pack); }));
    if (Product above = First(free, [&](Product pack) { return pack->PurchaseDollar >= paid; })) return above;
    Product below = Greatest(&VTableIapStore::Entry::PurchaseDollar, free);
    return below && paid - below->PurchaseDollar < tooFarBelow ? below : nullptr;
}

Products RecommendedPacks(const Products& packs) {
    constexpr int places = 2;
    Products first = Where(SortByRecommendOrder(packs), mayRecommend);
    first.resize(std::min(first.Count(), places));
    const float paid = highestPricePaid();
    Products recommended;
    for (Product pack : first) {
        if (paid > 0 && pack->Type == Tools::IAP_TYPE_PACKAGE) pack = packageNear(paid, packs, recommended);
        if (pack) recommended.push_back(pack);
    }
    return SortedBy(&VTableIapStore::Entry::Order, recommended);
}

// ---- gems ----

Products GemPacks() { return SortByMoneyAndRecommendOrder(VShopShowItems(Tools::IAP_TYPE_GEM).GetFullList(false)); }

Products TopGemPacks(const Products& gemPacks) {
    constexpr int places = 4;
    const float paid = highestPricePaid();
    Products top = Where(gemPacks, [&](Product pack) { return pack->PurchaseDollar >= paid; });
    Products cheaper = Where(gemPacks, [&](Product pack) { return pack->PurchaseDollar < paid; });
    top.insert(top.end(), cheaper.rbegin(), cheaper.rend());
    top.resize(std::min(top.Count(), places));
    return top;
}
}  // namespace ShopSelection
