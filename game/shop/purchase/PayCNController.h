// Pays through the channel's SDK and the purchase server, and finds the orders that were paid and never confirmed.
//
// One order is in hand at a time; paid ones that turn up meanwhile wait on a stack. The SDK's reports may come late,
// twice or never, so each is matched with the order that it speaks of.
#pragma once
#include "game/shop/purchase/ChannelDataCollection.h"
#include "game/shop/purchase/OrderRecovery.h"
#include "game/shop/purchase/StoreTypes.h"

namespace VelSDK {
class PayCNController : public Component {
public:
    void Init(Ref<IStoreListenerCN> storeListener, const List<StoreProductDefinition>& definitions,
              const std::string& initParams, bool isSandBox);
    List<IAPProduct>& Products() { return productList; }
    Ptr<IAPProduct> WithStoreSpecificID(const std::string& id);

    // ---- a purchase ----
    void Buy(const IAPProduct& product, const std::string& storeName);
    static std::string GetProductPrice(const std::string& storeName, double price);  // as that store wants it

    // ---- the listener calls one of these for each paid order that it has kept as Pending ----
    void Confirm(const PendingOrder& paid);
    void EndUnconfirmed(const PendingOrder& paid);  // OrderRecovery finds it again
    void KeepOpen(const PendingOrder& paid);        // it stays among the OpenOrders, and others go on
    List<PendingOrder> OpenOrders() const;
    bool IsOpen(const PendingOrder& paid) const { return bool(OpenOrderOf(paid)); }

    Ref<OrderRecovery> recovery;
    static bool IsOfAnother(const PendingOrder& order);  // ordered by an account that is not the present one
    // For a store that makes its orders itself, the purchase server makes none.
    static bool CheckNotCreateOrder(const std::string& storeName) { return storeName == "HMS"; }

    // ---- for a player who is back from the payment while the SDK says nothing ----
    void StartTimeOut();
    void StopTimeOut();

    // ---- nobody calls these yet ----
    void ChangeTimeOut(int seconds) { m_Timeout = seconds; }
    Ptr<IAPProduct> WithID(const std::string& id);
    static float GetDebugPrice();
    static std::string CreateOrderQuest(const std::string& orderId);

private:
    enum class Stage { Ordering, Paying, Paid, EndedPaid, EndedUnpaid };
    struct Order : PendingOrder {
        Stage stage = Stage::Ordering;
    };
    void OnInitFinished(VPayResult code, const std::string& data);
    void OnReceiveProducts(VPayResult code, const std::string& data);

    void CreateOrder(const Shared<Order>& order, const StoreProductMetadata& metadata);
    void Pay(const Shared<Order>& order, const std::string& payParams);
    bool IsRunning(const Shared<Order>& order) const { return order && order->stage == Stage::Paying; }
    void ProcessPurchase(const Shared<Order>& order);
    void SetAvailable(const std::string& productId, bool isAvailable);
    void Fail(const Shared<Order>& order, VPayResult code);
    void End(const Shared<Order>& order, Stage last);
    void Release(const Shared<Order>& order);
    Shared<Order> OpenOrderOf(const PendingOrder& paid) const;

    void OnPayFinished(const std::string& storeName, VPayResult code, const std::string& data);
    Shared<Order> OrderOf(const PendingOrder& reported) const;
    void OnPaid(const Shared<Order>& order, PendingOrder reported);
    void QueryOrder(const Shared<Order>& order, VPayResult code, const std::string& storeName,
                    const ChannelDataCollection& report);

    void OnOrdersFound(const List<PendingOrder>& orders);
    bool AddPendingOrder(const PendingOrder& order);
    void HandlePendingOrder();

    void OnTimeOut(const Shared<Order>& order);

    List<IAPProduct> productList;
    Ref<IStoreListenerCN> listener;
    List<Shared<Order>> _orders;  // of this run, from their payment on
    Shared<Order> _inHand;
    List<PendingOrder> pendingOrders;  // the last one first
    int m_Timeout = 5;                 // seconds
    std::optional<RoutineHandle> _timeOut;
};

// Makes the game's one controller.
class IAP {
public:
    static void Initialize(Ref<IStoreListenerCN> listener, const List<StoreProductDefinition>& definitions,
                           const std::string& initParams, bool isSandBox);
    static inline Ref<PayCNController> controller;
};
}  // namespace VelSDK
