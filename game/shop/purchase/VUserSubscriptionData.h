// The player's subscriptions as the purchase server last told them, and which ones he ever had.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VUserSubscriptionData : public SaveRecord<VUserSubscriptionData, OfPlayer> {
public:
    struct VUserSubscriptionRecord : PlainRecord<VUserSubscriptionRecord> {
        VUserSubscriptionRecord() = default;
        explicit VUserSubscriptionRecord(const Json& ofStore);
        int id() const;  // the row of iap_store; 0: none
        bool isValid() const { return !productId.empty(); }
        bool isSubscriptionInDuration() const;
        int GetNextRefreshTime() const;                    // when it will stop counting; 0: not by itself
        void Clone(const VUserSubscriptionRecord& other);  // takes all but isFreeTrial
        std::string ToString() const;

        SAVED(std::string, productId);
        SAVED(std::string, transactionId);  // of its first purchase
        SAVED(int, expireTime) = 0;
        SAVED(bool, autoRenewing) = false;
        SAVED(bool, isActive) = false;
        SAVED(std::string, environment);
        SAVED(bool, isFreeTrial) = false;
        SAVED_AS("has_paid_sub", bool, hasPaidSubscription) = false;
    };
    struct VPurchaseRecord : PlainRecord<VPurchaseRecord> {
        SAVED(int, id) = 0;
        SAVED(bool, isPaid) = false;
    };

    explicit VUserSubscriptionData(Ref<VUserData> userData = nullptr);

    // Both take only subscriptions that are running.
    bool InsertRecord(const Json& ofStore);
    void UpdateAll(const Json& allOfStore);
    void ClearSubscriptions();
    void UpdateProduct(int id, bool paid);

    // ---- now ----
    bool HasInDurationSubscription() const { return !inDuration().empty(); }
    bool HasInDurationSubscriptionNotFree() const;
    bool IsInFreeTrial() const;
    List<std::string> GetInDurationSubscriptions() const;  // the store's product ids
    int GetNextRefreshTime() const;                        // when the next one will stop counting; 0: none

    // ---- ever ----
    bool HasPaidSub() const { return _hasPaid; }  // once the server has listed it; IsPaidUser: from the purchase on
    bool IsSubscriptionPurchased(int id) const;
    bool IsPaidUser() const;
    bool IsAdFree() const { return IsPaidUser() || HasInDurationSubscription(); }
    float GetPurchaseSubscriptionMoney() const;

    std::string ToString() const;

    // ---- nobody calls these yet ----
    bool HasExpiredRenewingSubscription() const;
    bool IsSubscriptionInDuration(const std::string& productId) const;
    void DebugFreeTrial() { _isDebugFreeTrial = true; }
    void DebugCleanPurchaseRecord();

private:
    VUserSubscriptionRecord read(const Json& ofStore) const;
    List<VUserSubscriptionRecord> inDuration() const;
    void UpdateAllProduct();

    SAVED(List<VUserSubscriptionRecord>, _subscriptions);
    SAVED(List<VPurchaseRecord>, _purchaseRecord);
    SAVED(bool, _hasPaid) = false;
    NOT_SAVED(bool, _isDebugFreeTrial) = false;
};
