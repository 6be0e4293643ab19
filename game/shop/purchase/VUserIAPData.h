// What the player has bought, and how his offers stand, by the ids of iap_store.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"
#include "game/tables/defs/VTableIapStore.h"

class VUserIAPData : public SaveRecord<VUserIAPData, PlainOfPlayer> {
public:
    using Product = Row<VTableIapStore::Entry>;
    enum PackLineState { NoRecord = -1, Stopped, Running, Expired, Bought };

    struct ProductData : PlainRecord<ProductData> {
        SAVED(int, id) = 0;
        SAVED_AS("time", PhoneTime, activeTime);  // since when it is on offer; 0: never
        SAVED_AS("count", int, purchaseCount) = 0;
        SAVED(PhoneTime, boughtTime);  // the last time
        SAVED(bool, triggered) = false;
        SAVED_AS("todayCount", int, todayPurchaseCount) = 0;  // on the day of boughtTime
        SAVED(bool, running) = false;
        SAVED(int, packLineState) = Stopped;
    };

    explicit VUserIAPData(Ref<VUserData> userData = nullptr);
    void FromJson(const Json& from);

    // ---- purchases ----
    void InitProduct(int id, PhoneTime time);
    void BuyProduct(int id, PhoneTime time);
    void RemoveProductBuyInfo(int id);
    int GetProductBuyCount(int id) const { return recordOf(id).purchaseCount; }
    int GetProductTodayBuyCount(int id);
    PhoneTime GetProductBoughtTime(int id) const { return recordOf(id).boughtTime; }

    // ---- offers; nothing happens to a product without a record ----
    void TriggerProduct(int id, PhoneTime time);
    void RunProduct(int id) { setState(id, Running); }
    void ExpireProduct(int id) { setState(id, Expired); }
    void StopProduct(int id) { setState(id, Stopped); }
    void CorrectDates(PhoneTime now);  // what was noted under a date that is yet to come begins now
    PhoneTime GetProductActiveTime(int id) const { return recordOf(id).activeTime; }
    bool IsProductTriggered(int id) const { return recordOf(id).triggered; }
    int GetProductPackLineState(int id) const;
    bool IsProductRunning(int id) const;  // until it is stopped

    // ---- how much he pays; for adverts (Rv) only products count that he had before today ----
    bool IsPaidUser() const;
    bool IsPaidUserForRv() const;
    float GetTotalPaidExceptSpecialPaidForRv() const;
    bool OnlyPaidSpeicalForRv() const;
    float GetMaxMoneyOfProducts() const;
    float GetMaxMoneyOfProductsByLatelyDays(int days) const;
    float GetMaxMoneyOfProductsByActiveDays(const List<int>& dates) const;  // 20240131
    List<float> GetPriceListByTime(PhoneTime start, PhoneTime end) const;   // from the history below

    // ---- limited repay packs ----
    static Product GetLimitRepaypackByPurchaseOrder(int order);  // an order beyond the ladder means its end
    Ptr<const ProductData> GetLimitRepaypackLastDisappearProductData() const;  // the latest whose cool-down is over
    Product GetLimitRepaypackLastDisappearEntry() const;
    Product GetCurrentActiveLimitRepaypack() const;

    SAVED_AS("product", List<ProductData>, products);
    SAVED(Tracked<PhoneTime>, limitPackCdTime) { _userData };  // nothing asks for it yet
    SAVED(Tracked<bool>, isFirstPush) { _userData, true };     // until his first repay pack
    SAVED(Tracked<PhoneTime>, firstPushActiveTime) { _userData };
    SAVED(Tracked<PhoneTime>, firstPushEndTime) { _userData };
    SAVED(Tracked<float>, historyMaxPayForFirstPush) { _userData };
    SAVED(Tracked<std::string>, historyNotLimitRepaypackPayStr) { _userData };  // "time:price," for each
    SAVED(Tracked<int>, curPackLine) { _userData };
    SAVED(Tracked<int>, prePackLine) { _userData };
    SAVED(Tracked<std::string>, lastUserType) { _userData };  // when curPackLine was chosen
    SAVED(Tracked<PhoneTime>, packLineCdTime) { _userData };  // when the pause after an offer begins

    // ---- nobody calls these yet ----
    void DebugClearProducts();
    void SetProductActiveTime(int id, PhoneTime time);
    void InitDefaultLimitPackCdTime();
    void UpdateLimitPackCdTime(PhoneTime time);  // never lowers it

private:
    Ptr<const ProductData> find(int id) const;
    Ptr<ProductData> find(int id) { return const_cast<ProductData*>(std::as_const(*this).find(id).get()); }
    ProductData recordOf(int id) const { return find(id) ? *find(id) : ProductData(); }
    ProductData& add(int id);
    void setState(int id, PackLineState state);
    float highestPrice(const Function<bool(LocalDate)>& counts) const;
};
