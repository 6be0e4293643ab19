#include "game/shop/purchase/VUserIAPData.h"

#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"

VUserIAPData::VUserIAPData(Ref<VUserData> userData) : SaveRecord(userData) {}

void VUserIAPData::FromJson(const Json& from) {
    products.clear();
    if (!ChildOf(from, "product").is_array()) return;
    Json whole = ::ToJson(VUserIAPData());  // a missing key is that of a new record
    whole.update(from);
    SaveRecord::FromJson(whole);
}

Ptr<const VUserIAPData::ProductData> VUserIAPData::find(int id) const {
    auto record = std::ranges::find(products, id, &ProductData::id);
    return record == products.end() ? nullptr : &*record;
}

VUserIAPData::ProductData& VUserIAPData::add(int id) {
    products.emplace_back().id = id;
    return products.back();
}

// ---- purchases ----

static int countOfToday(const VUserIAPData::ProductData& record) {
    bool isToday = LocalDate::Of(record.boughtTime).Date() == LocalDate::Now().Date();
    return isToday ? record.todayPurchaseCount : 0;
}
static void refreshTodayCount(VUserIAPData::ProductData& record) { record.todayPurchaseCount = countOfToday(record); }
static bool isBoughtEarlier(const VUserIAPData::ProductData& record) {
    return record.purchaseCount > countOfToday(record);
}

void VUserIAPData::InitProduct(int id, PhoneTime time) {
    if (auto record = find(id)) return refreshTodayCount(*record);
    add(id).activeTime = time;
    NotifyDataChange();
}

void VUserIAPData::BuyProduct(int id, PhoneTime time) {
    auto known = find(id);
    if (known) known->packLineState = Bought;
    ProductData& record = known ? *known : add(id);
    refreshTodayCount(record);
    ++record.purchaseCount;
    ++record.todayPurchaseCount;
    record.boughtTime = time;
    NotifyDataChange();
}

void VUserIAPData::RemoveProductBuyInfo(int id) {
    if (products.empty()) return;
    std::erase_if(products, [id](auto& record) { return record.id == id; });
    NotifyDataChange();
}

void VUserIAPData::DebugClearProducts() {
    for (ProductData& record : products) record.purchaseCount = 0;
    NotifyDataChange();
}

int VUserIAPData::GetProductTodayBuyCount(int id) {
    if (auto record = find(id)) refreshTodayCount(*record);
    return recordOf(id).todayPurchaseCount;
}

// ---- offers ----

void VUserIAPData::SetProductActiveTime(int id, PhoneTime time) {
    if (auto record = find(id)) record->activeTime = time;
    NotifyDataChange();
}

void VUserIAPData::TriggerProduct(int id, PhoneTime time) {
    auto record = find(id);
    if (!record) return;
    record->triggered = true;
    record->activeTime = time;
    Product product = VTableManager::GetIapStoreByID(id);
    if (product && product->Type == VGameTableTools::IAP_TYPE_LIMIT_REPAYPACK) record->purchaseCount = 0;
    NotifyDataChange();
}

// An offer cannot begin tomorrow, nor end later than the longest that begins today.
void VUserIAPData::CorrectDates(PhoneTime now) {
    int longestOffer = 0;
    for (Product product : VTableManager::GetIapStore().entries)
        longestOffer = std::max(longestOffer, product->LimitedTime);
    const PhoneTime lastStart = now + VTimeUtils::One_Day_Second, lastEnd = lastStart + longestOffer;

    PhoneTime latest = firstPushActiveTime;
    for (const ProductData& record : products) latest = std::max(latest, record.activeTime);
    const int ahead = latest > lastStart ? latest - now : 0;
    for (ProductData& record : products)
        if (record.activeTime > lastStart) record.activeTime -= ahead;
    if (*firstPushActiveTime > lastStart) firstPushActiveTime = *firstPushActiveTime - ahead;
    for (auto end : {&limitPackCdTime, &firstPushEndTime, &packLineCdTime})
        if (**end > lastEnd) *end = std::min(**end - ahead, lastEnd);
    if (ahead > 0) NotifyDataChange();
}

void VUserIAPData::setState(int id, PackLineState state) {
    auto record = find(id);
    if (!record) return;
    record->running = state != Stopped;
    record->packLineState = state;
    NotifyDataChange();
}

int VUserIAPData::GetProductPackLineState(int id) const { return find(id) ? find(id)->packLineState : NoRecord; }

bool VUserIAPData::IsProductRunning(int id) const {
    ProductData record = recordOf(id);
    return record.running || record.packLineState > Stopped;
}

// ---- how much he pays ----

bool VUserIAPData::IsPaidUser() const {
    return std::ranges::any_of(products, [](auto& record) { return record.purchaseCount > 0; });
}

bool VUserIAPData::IsPaidUserForRv() const { return std::ranges::any_of(products, isBoughtEarlier); }

static VUserIAPData::Product ifBoughtEarlier(const VUserIAPData::ProductData& record) {
    return isBoughtEarlier(record) ? VTableManager::GetIapStoreByID(record.id) : nullptr;
}

float VUserIAPData::GetTotalPaidExceptSpecialPaidForRv() const {
    float total = 0;
    for (const ProductData& record : products)
        if (Product product = ifBoughtEarlier(record); product && product->IsPaidSpecial != 1)
            total += product->PurchaseDollar * static_cast<float>(record.purchaseCount);
    return total;
}

bool VUserIAPData::OnlyPaidSpeicalForRv() const {
    bool any = false;
    for (const ProductData& record : products) {
        Product product = ifBoughtEarlier(record);
        if (!product) continue;
        if (product->IsPaidSpecial != 1) return false;
        any = true;
    }
    return any;
}

float VUserIAPData::highestPrice(const Function<bool(LocalDate)>& counts) const {
    float highest = 0;
    for (const ProductData& record : products) {
        Product product = record.purchaseCount >= 1 ? VTableManager::GetIapStoreByID(record.id) : nullptr;
        if (product && counts(LocalDate::Of(record.boughtTime))) highest = std::max(highest, product->PurchaseDollar);
    }
    return highest;
}

float VUserIAPData::GetMaxMoneyOfProducts() const {
    return highestPrice([](LocalDate) { return true; });
}

float VUserIAPData::GetMaxMoneyOfProductsByLatelyDays(int days) const {
    LocalDate since = LocalDate::Now().AddDays(-days);
    return highestPrice([since](LocalDate bought) { return bought >= since; });
}

float VUserIAPData::GetMaxMoneyOfProductsByActiveDays(const List<int>& dates) const {
    return highestPrice([&](LocalDate bought) { return dates.Contains(VTimeUtils::TimeToDateInt(bought)); });
}

List<float> VUserIAPData::GetPriceListByTime(PhoneTime start, PhoneTime end) const {
    List<std::string> entries = Split(*historyNotLimitRepaypackPayStr, ',');
    entries.pop_back();  // each entry ends with a comma
    List<float> prices;
    for (const std::string& entry : entries) {
        List<std::string> halves = Split(entry, ':');
        int time = 0;
        float price = 0;
        bool isWhole = halves.Count() == 2 && TryParse(halves[0], time) && TryParse(halves[1], price);
        if (isWhole && start < PhoneTime(time) && PhoneTime(time) < end) prices.push_back(price);
    }
    return prices;
}

// ---- limited repay packs ----

void VUserIAPData::InitDefaultLimitPackCdTime() {
    Product beginner = *limitPackCdTime > 0 ? nullptr : First(VGameTableTools::GetBeginnerPackEntries());
    const PhoneTime start = beginner ? GetProductActiveTime(beginner->Id) : PhoneTime();
    if (start > 0) UpdateLimitPackCdTime(start + beginner->LimitedTime);
}

void VUserIAPData::UpdateLimitPackCdTime(PhoneTime time) {
    if (*limitPackCdTime < time) limitPackCdTime = time;
}

VUserIAPData::Product VUserIAPData::GetLimitRepaypackByPurchaseOrder(int order) {
    auto ladder = VGameTableTools::GetLimitRepaypackEntries();
    if (ladder.empty()) return nullptr;
    int rung = std::clamp(order, ladder.front()->PurchaseOrder, ladder.back()->PurchaseOrder);
    return First(ladder, [rung](Product pack) { return pack->PurchaseOrder == rung; });
}

Ptr<const VUserIAPData::ProductData> VUserIAPData::GetLimitRepaypackLastDisappearProductData() const {
    const PhoneTime cooledSince = PhoneTime::Now() - VGameRuntime::GameConfig()->RepayPackCd;
    Ptr<const ProductData> best;
    for (Product pack : VGameTableTools::GetLimitRepaypackEntries()) {
        auto record = find(pack->Id);
        if (!record || record->activeTime <= 0 || record->activeTime >= cooledSince) continue;
        if (!best || record->activeTime >= best->activeTime) best = record;
    }
    return best;
}

VUserIAPData::Product VUserIAPData::GetLimitRepaypackLastDisappearEntry() const {
    auto record = GetLimitRepaypackLastDisappearProductData();
    return record ? VTableManager::GetIapStoreByID(record->id) : nullptr;
}

VUserIAPData::Product VUserIAPData::GetCurrentActiveLimitRepaypack() const {
    return First(VGameTableTools::GetLimitRepaypackEntries(),
                 [this](Product pack) { return find(pack->Id) && VGameTableTools::IsProductActive(pack); });
}
