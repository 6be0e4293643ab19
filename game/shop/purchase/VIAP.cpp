#include "game/shop/purchase/VIAP.h"

#include "engine/io/Files.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/purchase/PaidOrders.h"
#include "game/shop/purchase/PayCNController.h"
#include "game/shop/purchase/StorePrices.h"
#include "game/shop/purchase/TestPurchase.h"
#include "game/shop/purchase/VOrderNotes.h"

// ---- the connection ----

bool VIAP::Init(VIAPCommonField commonField, const List<StoreProductDefinition>& definitions) {
    Log::Info("IAP >> VIAP Init {0}", commonField.userId);
    _isIniting = true;
    CommonField = std::move(commonField);
    if (Initialized()) {
        Log::Info("IAP >> has already inited");
        return true;
    }
    if (!CommonField.userId.empty()) VGameNetwork::RegisterIAPUser();
    LoadPayouts();
    Log::Info("IAP >> starting the store with {0} products", definitions.Count());
    VelSDK::IAP::Initialize(Ref<VIAP>(this), definitions,
                            GameUtils::DictionaryToString({{"wxAppId", VGameConfig::WX_APP_ID}}), false);
    return true;
}

void VIAP::SetUserId(const std::string& userId) {
    Log::Info("IAP >> VIAP SetUserId {0}", userId);
    CommonField.userId = userId;
    VGameNetwork::RegisterIAPUser();
}

bool VIAP::Initialized() { return Instance() && Instance()->_storeController; }

void VIAP::CheckIAPInited() {
    if (!Initialized()) throw Error("Try to use uninitizlied VIAP, call VIAP.Instance.Init first!");
}

void VIAP::OnInitialized(Ref<VelSDK::PayCNController> controller) {
    Log::Info("IAP >> OnInitialized");
    _storeController = controller;
    _paidOrders = object->Add<PaidOrders>();
    _paidOrders->Init(controller, _payouts);
    InitLocalPrice();
    Send<GameEvents::IAP_InitSuccess>();
}

void VIAP::OnInitializeFailed(StoreInitFailure reason) {
    Log::Info("IAP >> OnInitializeFailed");
    switch (reason) {
        case StoreInitFailure::PurchasingUnavailable: return Log::Info("Billing disabled!");
        case StoreInitFailure::NoProductsAvailable: return Log::Info("No products available for purchase!");
        case StoreInitFailure::AppNotKnown:
            return Log::Error("Is your App correctly uploaded on the relevant publisher console?");
    }
}

std::string VIAP::PayoutsFilePath() { return Files::DataFolder() + "/payouts" + VUserData::GetClientId(); }

void VIAP::LoadPayouts() {
    *_payouts = VIAPGamePayouts::Load(PayoutsFilePath());
    if (VGameConfig::BuildEnv == "production") return;
    for (const auto& payout : _payouts->List()) Log::Info(payout->ToString());
}

// ---- prices ----

void VIAP::InitLocalPrice() {
    Log::Info("IAP >> Initialized, all product definitions.");
    for (VelSDK::IAPProduct& product : _storeController->Products()) {
        if (!product.metadata) product.metadata = StorePrices::MetadataOfTable(product.definition.id);
        Log::Info("IAP >> product definition: id: {0}, local price: {1}", product.definition.id,
                  product.metadata->localizedPriceString);
    }
}

// From the product itself, as the store's prices may come after the connection: what is shown is what is charged.
std::string VIAP::GetLocalizedPriceById(int id, float& price) {
    auto row = VTableManager::GetIapStoreByID(id);
    if (!row) return "";
    const std::string productId = IapTableEntryExtension::GetPlatformIdentifier(row);
    auto product = Initialized() ? Instance()->_storeController->WithStoreSpecificID(productId) : nullptr;
    const bool isKnown = product && product->metadata->price > 0;
    price = isKnown ? static_cast<float>(product->metadata->price) : row->PurchaseDollar;
    return isKnown ? product->metadata->localizedPriceString : StorePrices::OfTable(row);
}

// Needs no amount, unlike GetLocalizedPriceById: whatever text the store has will do.
std::string VIAP::GetLocalizedDisplayPriceWithStoreSpecificID(const std::string& productId) {
    CheckIAPInited();
    auto product = Instance()->_storeController->WithStoreSpecificID(productId);
    if (product && !product->metadata->localizedPriceString.empty()) return product->metadata->localizedPriceString;
    auto row = IapTableEntryExtension::GetIapEntryByIdentifier(productId);
    return row ? StorePrices::OfTable(row) : "0.0";
}

Ptr<VelSDK::IAPProduct> VIAP::GetProductWithStoreSpecificID(const std::string& productId) {
    CheckIAPInited();
    auto product = Instance()->_storeController->WithStoreSpecificID(productId);
    if (!product) Log::Error("No product found:" + productId);
    return product;
}

// ---- a purchase ----

bool VIAP::Purchase(const std::string& productId, std::optional<VIAPGamePayout> payout, const std::string& storeName,
                    const OrderNote& note) {
    CheckIAPInited();
    if (IsIapTesting) {
        ExecuteProductTest(productId);
        return true;
    }
    if (_isPurchasing) {
        Log::Info("IAP >> Please wait, purchase in progress");
        return false;
    }
    auto product = _storeController->WithStoreSpecificID(productId);
    if (!product) {
        Log::Error("IAP >> No product has id " + productId);
        return false;
    }
    Log::Info("IAP >> Purchase: {0}", productId);
    _isPurchasing = true;
    _noteOfPurchase = Shared<OrderNote>::Make(note);
    if (payout) _payouts->AddPayout(std::move(*payout));
    Log::Info("IAP >> Purchase start: ava = {0}", product->availableToPurchase);
    Order{productId, "", storeName}.Report("start");
    _storeController->Buy(*product, storeName);
    return true;
}

// The phone may end the game as soon as the store's own app is in front.
void VIAP::OnOrderMade(const Order& order) {
    OrderNote note = *_noteOfPurchase;
    note.id = order.orderId;
    note.store = order.storeName;
    VOrderNotes::OfPresentPlayer().Add(std::move(note));
    VUserDataLogic::SaveForGood();
}

void VIAP::OnPurchaseFailed(StorePurchaseFailure reason) {
    Log::Info("IAP >> Purchase failed:  with reason: " + NameOf(reason));  // the channel names no product
    _payouts->CancelPayoutIfExist();
    _isPurchasing = false;
    Send(GameEvents::IAP_PurchaseFailed::Create("", reason));
}

void VIAP::OnPurchaseFailedCN(StorePurchaseFailure reason, VPayResult code) {
    OnPurchaseFailed(reason);
    Send(GameEvents::IAP_PurchaseFailedCN::Create(code));
}

VIAP::Processing VIAP::ProcessPurchase(const Order& paid) {
    if (_paidOrders->AwaitsCloud(paid)) {  // our server still lists it
        _storeController->EndUnconfirmed(paid);
        return Processing::Pending;
    }
    Log::Info("IAP >> ProcessPurchase received {0}", paid.productId);
    const bool wasPurchasing = std::exchange(_isPurchasing, false);
    _payouts->SetTransIdForCurrentPayout(paid.orderId, paid.productId);
    paid.Report(_payouts->GetIsFirstByTransactionId(paid.orderId) ? "purchase_back" : "purchase_resume");
    Log::Info("IAP >> ProcessPurchase, tranId: {0}, prodId: {1}, type: {2}", paid.orderId, paid.productId,
              NameOf(PaidOrders::TypeOf(paid)));
    _paidOrders->ProcessUncompletedIAP(paid, wasPurchasing ? IAPSource::Purchase : IAPSource::Resume);
    Send(GameEvents::IAP_Purchase_Success::Create(paid.productId));
    return Processing::Pending;
}

// ---- restoring ----

void VIAP::RestorePurchase() {
    if (!Initialized()) return Log::Error("IAP >> RestorePurchase, not inited!");
    Log::Info("IAP >> RestorePurchase");
    Order().Report("restore_start");
    auto products = Shared<List<std::string>>::Make();
    const Hold untilAllAreComplete(loose([products] {
        Send(GameEvents::IAP_RestoreFinish::Create(true, *products));
        Order().Report("restore_finish");
    }));
    for (const Order& order : _storeController->OpenOrders()) {
        const bool isConsumable = PaidOrders::TypeOf(order) == StoreProductType::Consumable;
        if (isConsumable || products->Contains(order.productId)) continue;
        products->push_back(order.productId);
        _paidOrders->CompleteLater(order, IAPSource::Restore, untilAllAreComplete);
    }
}

// ---- pending orders, and the time-out ----

void VIAP::GetPendingOrderList() {
    if (_storeController) return _storeController->recovery->LoggedIn();
    Log::Info("IAP >> GetPendingOrderList init:{0} HasLoggedIn:{1}", Initialized(), VGameRuntime::HasLoggedIn());
}

bool VIAP::IsPendingOrders() const { return _storeController && _storeController->recovery->HasAnswer(); }

void VIAP::StartTimeOut() {
    if (!_storeController) return;
    _storeController->StartTimeOut();
    _storeController->recovery->Returned();
}

void VIAP::StopTimeOut() {
    if (_storeController) _storeController->StopTimeOut();
}
