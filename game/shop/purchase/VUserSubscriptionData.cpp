#include "game/shop/purchase/VUserSubscriptionData.h"

#include "engine/data/Codec.h"
#include "engine/data/Json.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/membership/VMemberShipLogic.h"

using SubscriptionRecord = VUserSubscriptionData::VUserSubscriptionRecord;

// ---- one subscription ----

SubscriptionRecord::VUserSubscriptionRecord(const Json& ofStore) {
    productId = TextOf(ofStore, "product_id");
    transactionId = TextOf(ofStore, "original_transaction_id");
    expireTime = static_cast<int>(std::clamp<int64_t>(IntOf(ofStore, "expire_time"), 0, INT32_MAX));
    autoRenewing = BoolOf(ofStore, "auto_renewing");
    isActive = BoolOf(ofStore, "is_active");
    environment = TextOf(ofStore, "environment");
    isFreeTrial = BoolOf(ofStore, "is_trial");
    hasPaidSubscription = BoolOf(ofStore, "has_paid_sub");
}

int SubscriptionRecord::id() const { return IapTableEntryExtension::GetIapIdByIdentifier(productId); }

bool SubscriptionRecord::isSubscriptionInDuration() const {
    return autoRenewing || (isActive && ServerTime::Now() < ServerTime(expireTime));
}

int SubscriptionRecord::GetNextRefreshTime() const {
    return !autoRenewing && isSubscriptionInDuration() ? expireTime : 0;
}

void SubscriptionRecord::Clone(const VUserSubscriptionRecord& other) {
    bool wasFreeTrial = isFreeTrial;
    *this = other;
    isFreeTrial = wasFreeTrial;
}

std::string SubscriptionRecord::ToString() const {
    return Format("product_id: {0} expire_time: {1} auto_renewing: {2} free_trial: {3}", productId,
                  LocalDate::Of(ServerTime(expireTime)), autoRenewing, isFreeTrial);
}

// ---- changes ----

VUserSubscriptionData::VUserSubscriptionData(Ref<VUserData> userData) : SaveRecord(userData) {}

SubscriptionRecord VUserSubscriptionData::read(const Json& ofStore) const {
    SubscriptionRecord record(ofStore);
    record.isFreeTrial |= _isDebugFreeTrial;
    return record;
}

bool VUserSubscriptionData::InsertRecord(const Json& ofStore) {
    SubscriptionRecord record = read(ofStore);
    if (!record.isValid() || !record.isSubscriptionInDuration()) return false;
    auto known = std::ranges::find(_subscriptions, record.transactionId, &SubscriptionRecord::transactionId);
    if (known != _subscriptions.end())
        known->Clone(record);
    else
        _subscriptions.push_back(record);
    UpdateAllProduct();
    NotifyDataChange();
    return true;
}

void VUserSubscriptionData::UpdateAll(const Json& allOfStore) {
    ClearSubscriptions();
    if (!allOfStore.is_array()) return;
    for (const Json& ofStore : allOfStore) {
        SubscriptionRecord record = read(ofStore);
        if (!record.isValid() || !record.isSubscriptionInDuration()) continue;
        if (!record.isFreeTrial) record.hasPaidSubscription = _hasPaid = true;
        _subscriptions.push_back(record);
    }
    UpdateAllProduct();
}

// The server is asked often: who has no subscription must not get a new version of the save each time.
void VUserSubscriptionData::ClearSubscriptions() {
    if (_subscriptions.empty()) return;
    _subscriptions.clear();
    NotifyDataChange();
}

void VUserSubscriptionData::UpdateAllProduct() {
    for (const SubscriptionRecord& record : inDuration()) {
        UpdateProduct(record.id(), !record.isFreeTrial);
        NotifyDataChange();
    }
}

void VUserSubscriptionData::UpdateProduct(int id, bool paid) {
    auto known = std::ranges::find(_purchaseRecord, id, &VPurchaseRecord::id);
    if (known != _purchaseRecord.end()) {
        known->isPaid |= paid;
        return;
    }
    VPurchaseRecord& added = _purchaseRecord.emplace_back();
    added.id = id;
    added.isPaid = paid;
    NotifyDataChange();
}

void VUserSubscriptionData::DebugCleanPurchaseRecord() {
    _purchaseRecord.clear();
    NotifyDataChange();
}

// ---- now ----

List<SubscriptionRecord> VUserSubscriptionData::inDuration() const {
    List<SubscriptionRecord> running;
    std::ranges::copy_if(_subscriptions, std::back_inserter(running), &SubscriptionRecord::isSubscriptionInDuration);
    return running;
}

bool VUserSubscriptionData::HasInDurationSubscriptionNotFree() const {
    return !std::ranges::all_of(inDuration(), &SubscriptionRecord::isFreeTrial);
}

bool VUserSubscriptionData::IsInFreeTrial() const {
    return std::ranges::any_of(inDuration(), &SubscriptionRecord::isFreeTrial);
}

bool VUserSubscriptionData::HasExpiredRenewingSubscription() const {
    return std::ranges::any_of(_subscriptions, [](auto& record) {
        return record.autoRenewing && ServerTime(record.expireTime) < ServerTime::Now();
    });
}

List<std::string> VUserSubscriptionData::GetInDurationSubscriptions() const {
    List<std::string> ids;
    for (const SubscriptionRecord& record : inDuration()) ids.push_back(record.productId);
    return ids;
}

bool VUserSubscriptionData::IsSubscriptionInDuration(const std::string& productId) const {
    return GetInDurationSubscriptions().Contains(productId);
}

int VUserSubscriptionData::GetNextRefreshTime() const {
    int earliest = 0;
    for (const SubscriptionRecord& record : _subscriptions)
        if (int time = record.GetNextRefreshTime(); time > 0 && (earliest == 0 || time < earliest)) earliest = time;
    return earliest;
}

// ---- ever ----

bool VUserSubscriptionData::IsSubscriptionPurchased(int id) const {
    return std::ranges::find(_purchaseRecord, id, &VPurchaseRecord::id) != _purchaseRecord.end();
}

bool VUserSubscriptionData::IsPaidUser() const {
    return std::ranges::any_of(_purchaseRecord, &VPurchaseRecord::isPaid);
}

float VUserSubscriptionData::GetPurchaseSubscriptionMoney() const {
    auto membership = IsPaidUser() ? VMemberShipLogic::Terms() : nullptr;
    auto product = membership ? VTableManager::GetIapStoreByID(membership->IapId) : nullptr;
    return product ? product->PurchaseDollar : 0;
}

std::string VUserSubscriptionData::ToString() const {
    std::string text = "(\n";
    for (const SubscriptionRecord& record : _subscriptions)
        text += Format("({0}) {1}\n", record.isSubscriptionInDuration() ? "InDuration" : "Expired", record.ToString());
    return text + ")";
}
