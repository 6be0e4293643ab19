// The game's one connection to the payment stores. It begins one purchase at a time, and hands what was paid to the
// PaidOrders.
#pragma once
#include "game/runtime/Singleton.h"
#include "game/runtime/VBehaviourBase.h"
#include "game/shop/purchase/StoreTypes.h"
#include "game/shop/purchase/VIAPGamePayouts.h"

namespace GameEvents {
// A paid order came again that the save already has.
EVENT(IAP_PurchaseVerifyIgnore) {
    std::string tranId, productId, data;
    CREATE(tranId, productId, data);
};
}  // namespace GameEvents

struct VIAPCommonField {
    static constexpr const char *STORE_IOS = "Ios", *STORE_ANDROID = "GooglePlay", *STORE_FACEBOOK = "Facebook",
                                *STORE_AMAZON = "Amazon", *STORE_UNKNOWN = "unknown", *STORE_WEIXIN = "Weixin",
                                *STORE_ALIPAY = "Alipay", *STORE_HUAWEI = "Huawei", *STORE_OPPO = "Oppo",
                                *STORE_VIVO = "Vivo", *STORE_XIAOMI = "Xiaomi", *STORE_HMS = "HMS",
                                *STORE_BILIBILI = "Bilibili";
    std::string gameId, userId;
    int version = 0;
    std::string buildEnv{};
    int buildNo = 0;
    std::string store = STORE_ANDROID;
};

class PaidOrders;
struct OrderNote;

class VIAP : public Singleton<VIAP, VelSDK::VBehaviourBase>, public VelSDK::IStoreListenerCN {
public:
    using IAPSource = VIAPSource;

    // ---- the connection ----
    bool Init(VIAPCommonField commonField, const List<StoreProductDefinition>& definitions);
    static void SetUserId(const std::string& userId);
    static bool Initialized();
    static inline VIAPCommonField CommonField;
    static bool HasCommonField() { return !CommonField.gameId.empty(); }  // from Init on
    bool IsIniting() const { return _isIniting; }                         // true from Init on, for good
    bool IsIapTesting = false;  // grants without payment: never to be set from a file or by the server

    // ---- prices; those by the store's id need the connection ----
    static std::string GetLocalizedPriceById(int id, float& price);
    static std::string GetLocalizedDisplayPriceWithStoreSpecificID(const std::string& productId);
    static Ptr<VelSDK::IAPProduct> GetProductWithStoreSpecificID(const std::string& productId);

    // ---- purchases ----
    // False when it was not begun, so that no event will end it.
    bool Purchase(const std::string& productId, std::optional<VIAPGamePayout> payout, const std::string& storeName,
                  const OrderNote& note);
    bool IsPurchasing() const { return _isPurchasing; }
    void RestorePurchase();
    void GetPendingOrderList();
    bool IsPendingOrders() const;  // some list of pending orders has come, be it empty; nothing is sold before
    void StartTimeOut();
    void StopTimeOut();

    // ---- hooks of the debug tools, which do nothing with this store ----
    void ChangeTimeOut(int) {}

    // ---- the journal ----
    static std::string PayoutsFilePath();
    void LoadPayouts();

    // ---- nobody calls these yet ----
    void DebugChangePrice(bool) {}
    void SavePayouts() { _payouts->Save(PayoutsFilePath()); }
    const VIAPGamePayouts& Payouts() const { return *_payouts; }

private:
    using Order = VelSDK::PendingOrder;
    void OnInitialized(Ref<VelSDK::PayCNController> controller) override;
    void OnInitializeFailed(StoreInitFailure reason) override;
    void OnOrderMade(const Order& order) override;
    Processing ProcessPurchase(const Order& paid) override;
    void OnPurchaseFailed(StorePurchaseFailure reason) override;
    void OnPurchaseFailedCN(StorePurchaseFailure reason, VPayResult code) override;

    static void CheckIAPInited();
    void InitLocalPrice();

    Ref<VelSDK::PayCNController> _storeController;
    Ref<PaidOrders> _paidOrders;
    const Shared<VIAPGamePayouts> _payouts = Shared<VIAPGamePayouts>::Make();
    bool _isIniting = false, _isPurchasing = false;
    Shared<OrderNote> _noteOfPurchase;
};
