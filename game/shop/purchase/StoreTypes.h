// What the purchase manager and the channel's payment controller hand each other.
#pragma once
#include <optional>

#include "game/platform/PlatformTypes.h"
#include "game/shop/ShopTypes.h"

NAMED_ENUM(StoreProductType, Consumable, NonConsumable, Subscription)
NAMED_ENUM(StoreInitFailure, PurchasingUnavailable, NoProductsAvailable, AppNotKnown)

struct StoreProductDefinition {
    std::string id, storeSpecificId;
    StoreProductType type{};
};

struct StoreProductMetadata {
    std::string localizedPriceString, title, description, currencyCode;
    double price = 0;
};

namespace VelSDK {
class PayCNController;

struct IAPProduct {
    StoreProductDefinition definition;
    std::optional<StoreProductMetadata> metadata{};
    bool availableToPurchase = true;  // not while a paid order of it is open
};

// An order that is not confirmed yet. It is handed on as a value, so nothing that happens later changes whose it is.
struct PendingOrder {
    std::string productId;  // store-specific
    std::string orderId, storeName;
    std::string payReceipt{}, signature{};  // the channel's; never logged
    std::string account{};                  // whose save gets it; empty before his first login

    void Report(const char* step) const;  // to analytics
};

class IStoreListenerCN {
public:
    enum class Processing { Complete, Pending };  // Pending: the listener will end the order itself

    virtual void OnInitialized(Ref<PayCNController> controller) = 0;
    virtual void OnInitializeFailed(StoreInitFailure reason) = 0;
    virtual void OnOrderMade(const PendingOrder& order) = 0;  // the player is about to pay
    virtual Processing ProcessPurchase(const PendingOrder& paid) = 0;
    virtual void OnPurchaseFailed(StorePurchaseFailure reason) = 0;
    virtual void OnPurchaseFailedCN(StorePurchaseFailure reason, VPayResult code) = 0;

protected:
    ~IStoreListenerCN() = default;
};
}  // namespace VelSDK
