#include "game/shop/purchase/TestPurchase.h"

#include "game/playerdata/VUserData.h"
#include "game/shop/purchase/VIAP.h"

void ExecuteProductTest(const std::string& productId) {
    const VelSDK::PendingOrder order{productId, std::to_string(Random::Range(0, INT32_MAX)),
                                     VIAPCommonField::STORE_UNKNOWN};
    if (VUserData::Current()->ConsumedTransactions().Contains(order.orderId)) return order.Report("duplicated");
    Log::Info("IAP >> Start ExecuteProduct, tranId: {0}", order.orderId);
    auto executed = loose([id = order.orderId](bool isOk) {
        Log::Info("IAP >> ExecuteProductTest.onExecuted, isOk: {0}, tranId: {1}, resp: {2}", isOk, id, "000");
    });
    Send(GameEvents::IAP_PurchaseVerified::Create(productId, order.orderId, VIAPSource::Purchase, "000", executed,
                                                  order.storeName));
    VUserData::Current()->AddTransaction(order.orderId);
    order.Report("executed");
}
