// Turns the wish to buy into a purchase, and a paid order into what the player has. Keeps his subscriptions up to date.
#pragma once
#include "game/runtime/Clocks.h"
#include "game/runtime/VLogicBase.h"
#include "game/shop/purchase/VIAP.h"

class IIapPurchaseSuccessDialog;
class Purchase;
struct OrderNote;

class VPurchaseLogic : public VLogicBase {
    using Product = Row<VTableIapStore::Entry>;
    void registerEvents() override;

    // ---- the connection ----
    ON(GameEvents::IAP_Init, e) { InitIAP(e.uid); }
    ON(GameEvents::IAP_SetUserId, e);
    ON(GameEvents::IAP_InitSuccess) { UpdateSubscriptionStatus(); }
    ON(GameEvents::FirstEnterMain);
    static void InitIAP(const std::string& userId);
    Routine RecoverOrders();
    static void RefreshIapUserId();
    void OnPause(bool isPaused);

    // ---- buying ----
    ON(GameEvents::IAP_BuyProduct, e);
    ON(GameEvents::IAP_BuyProductCN, e) { BuyProduct(e.product, e.slot, e.storeName); }
    void BuyProduct(const ProductOffer& product, const std::string& slot, const std::string& storeName);
    std::string WhyNotBuy(Product product);  // tells the player too; empty when he may
    void BeginPurchase(Product product, const std::string& slot, const std::string& storeName, const OrderNote& note);
    void PromptInitFail(Product product);
    void FinishPurchase(bool success, const std::string& productId);

    // ---- the store's answers ----
    ON(GameEvents::IAP_Purchase_Success, e) { OnStorePurchaseDone(true, e.productID, StorePurchaseFailure::Unknown); }
    ON(GameEvents::IAP_PurchaseFailed, e) { OnStorePurchaseDone(false, e.productId, e.reason); }
    ON(GameEvents::IAP_PurchaseFailedCN, e);
    ON(GameEvents::IAP_PurchaseVerified, e);
    ON(GameEvents::IAP_PurchaseVerifyIgnore, e);
    void OnStorePurchaseDone(bool success, const std::string& productId, StorePurchaseFailure reason);

    // ---- what was paid for, AcceptPurchase.cpp; true: the order is settled ----
    ON(GameEvents::UserAcceptIAP, e);
    static bool AcceptIAP(Product product, const GameEvents::UserAcceptIAP& paid);
    static bool AcceptConsumbleIAP(Product product, const std::string& tranId, const std::string& storeName);
    static bool AcceptSubscriptionIAP(int id, VIAPSource source, const std::string& data);
    static void BringAlong(Purchase& purchase);
    static void ShowBoosters(Purchase& purchase);
    static Ptr<IIapPurchaseSuccessDialog> GetPurchaseDialogByType(const Purchase& purchase);

    // ---- when one of two saves is given up ----
    ON(GameEvents::UserLoadRemote, e);

    // ---- restoring ----
    ON(GameEvents::IAP_RestorePurchase) { RestorePurchase(); }
    ON(GameEvents::IAP_RestoreFinish, e);
    void RestorePurchase();

    // ---- subscriptions ----
    ON(GameEvents::IAP_UpdateSubscriptionStatus) { UpdateSubscriptionStatus(); }
    ON(GameEvents::IAP_DebugSubscription, e) { DebugSubscription(e.id, e.duration); }
    void UpdateSubscriptionStatus();
    void PostSubscriptionUpdate();
    Routine SubscriptionChecker(ServerTime end);
    void DebugSubscription(int id, int duration);

    Hold _waiting;  // while the store has not answered
    bool _hasComeHome = false, _isPaused = false;
    RoutineHandle _recovering;
    bool _awaitsToken = false;  // a purchase begins as soon as it has come
    RoutineHandle _subscriptionCheck;
};
