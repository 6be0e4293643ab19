// What the shop and the offers ask of products: rows of iap_store.
#pragma once
#include "game/runtime/Clocks.h"
#include "game/tables/defs/VTableJigsawPackageGroup.h"
#include "game/tables/defs/VTableMembership.h"
#include "game/tables/defs/VTableSalePackage.h"
#include "game/tables/queries/Search.h"

struct ShopQueries {
    using Product = Row<VTableIapStore::Entry>;
    using Products = Rows<VTableIapStore>;

    // ---- what is listed, in order ----
    static bool UseDescendingIAP();  // who paid sees another order
    static const Products& GetBeginnerPackEntries();
    static const Products& GetMemberCardEntries();
    static Products GetMemberEntries();
    static Products GetLimitRepaypackEntries();
    static Products GetValidEnergyIapStores();
    static Product GetRandomEnergyEntry();

    // ---- what the player bought, and for how long there is more; times in seconds ----
    static int GetPurchaseCount(Product product);
    static int GetPurchaseCount(Row<VTableSalePackage::Entry> package);
    static PhoneTime GetPurchaseBoughtTime(Product product);
    static bool IsSoldOut(Product product);
    static bool IsProductTriggered(Product product);
    static int GetPackLeftTime(Product product);    // 1 for one that is always there
    static bool IsProductExpired(Product product);  // only to be asked of one with a LimitedTime
    static bool IsProductActive(Product product);
    static bool IsPackageNeedToShowExpireReminder(int leftTime, int preNoticeTime) { return preNoticeTime >= leftTime; }
    static int GetNextRefreshTimeCountdownByDay();  // to the last second of the player's day
    static bool IsPackWithItems(Product product);

    // ---- prices, and what they would be without the discount ----
    static void GetSalePackPrice(Product product, std::string& iapPriceStr, std::string& orgPriceStr);
    static std::string GetSalePackPrice(Row<VTableSalePackage::Entry> package);
    static int GetRoundBaseOnFifty(float num);  // up to a multiple of 50
    // The group is earned in a special way, not bought.
    static bool IsSpecialPriceType(Row<VTableFurnitureGroup::Entry> group) { return group->PriceType == 2; }

    // ---- beginners and members ----
    static bool IsBeginnerPackUnlocked();
    static bool IsBeginnerPackCanRecommend();
    static bool HasActiveBeginnerPack();
    static bool MembershipEnabled() { return false; }  // it is not sold at present
    static Row<VTableMembership::Entry> GetMemberShioEntryByIapId(int id);

    // ---- festivals ----
    static int GetFestivalGiftGiveCount(Product product, const std::string& festival);
    static bool IsFestivalGiftGone(Product product, Row<VTableFestival::Entry> festival);
    static int GetIndexByPckId(Row<VTableJigsawPackageGroup::Entry> group, int packageId);  // -1: none
    static int GetIndexByIapId(Row<VTableJigsawPackageGroup::Entry> group, int iapId);
    static int GetJigsawPackageIdByIapId(Product product);
};
