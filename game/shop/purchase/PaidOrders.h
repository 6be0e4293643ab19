// Sees to it that a paid order is granted, then saved, here and in the cloud, then confirmed: wherever the game is
// killed, it is granted once.
#pragma once
#include "game/shop/purchase/StoreTypes.h"
#include "game/shop/purchase/VIAPGamePayouts.h"

class PaidOrders : public Component {
public:
    using Order = VelSDK::PendingOrder;

    void Init(Ref<VelSDK::PayCNController> store, Shared<VIAPGamePayouts> journal);
    void ProcessUncompletedIAP(const Order& order, VIAPSource source);
    // untilThen is let go when the order is granted, or left for later.
    void CompleteLater(const Order& order, VIAPSource source, const Hold& untilThen = {});
    bool AwaitsCloud(const Order& order) const { return _awaitsCloud.Has(order.orderId); }
    static StoreProductType TypeOf(const Order& order);

private:
    void CompleteOrder(const Order& order, const std::string& data, VIAPSource source);
    // Both leave it unconfirmed, so that OrderRecovery finds it again.
    void LeaveForLater(const Order& order, const char* until);
    void LeaveAfterError(const Order& order, const char* reason);
    // False when an error kept the question from being decided. Nothing is granted then.
    bool ExecuteProduct(const Order& order, const std::string& data, VIAPSource source);
    void LogIap(const Order& order, bool isSandbox) const;
    void SaveAndConfirm(const Order& order);
    Routine ConfirmOnceInCloud(Order order);
    void ConsumeProduct(const Order& order);

    Ref<VelSDK::PayCNController> _store;
    Shared<VIAPGamePayouts> _journal;
    Set<std::string> _awaitsCloud;  // orders that are granted, while the cloud's save lacks them
};
