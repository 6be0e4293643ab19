#include "game/shop/purchase/VIAP.h"

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/SamePlayer.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VFileUtil.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/purchase/PayCNController.h"
#include "game/shop/purchase/VOrderNotes.h"

static void reportStep(const char* step, const VelSDK::PendingOrder& order = {}) {
    Send(BiEvents::VGB_SendIapStepBi::Create(step, order.productId, order.orderId, order.storeName));
}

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

static StoreProductMetadata metadataOfTable(const std::string& productId) {
    auto row = IapTableEntryExtension::GetIapEntryByIdentifier(productId);
    if (!row) return {};
    return {"¥" + ToText(row->PurchaseDollar), GameUtils::Localization(row->Title), row->Description, "CNY",
            row->PurchaseDollar};
}

void VIAP::OnInitialized(Ref<VelSDK::PayCNController> controller) {
    Log::Info("IAP >> OnInitialized");
    for (VelSDK::IAPProduct& product : controller->Products())
        if (!product.metadata) product.metadata = metadataOfTable(product.definition.id);
    _storeController = controller;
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

// ---- prices ----

void VIAP::InitLocalPrice() {
    Log::Info("IAP >> Initialized, all product definitions.");
    for (const VelSDK::IAPProduct& product : _storeController->Products())
        Log::Info("IAP >> product definition: id: {0}, local price: {1}", product.definition.id,
                  product.metadata->localizedPriceString);
}

// From the product itself, as the store's prices may come after the connection: what is shown is what is charged.
std::string VIAP::GetLocalizedPriceById(int id, float& price) {
    auto row = VTableManager::GetIapStoreByID(id);
    if (!row) return "";
    const std::string productId = IapTableEntryExtension::GetPlatformIdentifier(row);
    auto product = Initialized() ? Instance()->_storeController->WithStoreSpecificID(productId) : nullptr;
    if (product && product->metadata->price > 0) {
        price = static_cast<float>(product->metadata->price);
        return product->metadata->localizedPriceString;
    }
    price = row->PurchaseDollar;
    return "$" + GameUtils::ToLocalizedString(price, "F2");
}

std::string VIAP::GetLocalizedDisplayPriceWithStoreSpecificID(const std::string& productId) {
    CheckIAPInited();
    auto product = Instance()->_storeController->WithStoreSpecificID(productId);
    if (product && !product->metadata->localizedPriceString.empty()) return product->metadata->localizedPriceString;
    auto row = IapTableEntryExtension::GetIapEntryByIdentifier(productId);
    return row ? "$" + ToText(row->PurchaseDollar) : "0.0";
}

Ptr<VelSDK::IAPProduct> VIAP::GetProductWithStoreSpecificID(const std::string& productId) {
    CheckIAPInited();
    auto product = Instance()->_storeController->WithStoreSpecificID(productId);
    if (!product) Log::Error("No product found:" + productId);
    return product;
}

// ---- the journal ----

std::string VIAP::PayoutsFilePath() { return Files::DataFolder() + "/payouts" + VUserData::GetClientId(); }

static VIAPGamePayouts readPayouts(const std::string& path) {
    const std::string text = VFileUtil::ReadString(path).value_or("");
    Json json;
    if (!TryParseJson(text, json) || !json.is_object()) throw Error("the payouts cannot be read");
    return VIAPGamePayouts::FromJSON(json);
}

void VIAP::LoadPayouts() {
    const std::string path = PayoutsFilePath();
    _payouts = {};
    if (!Files::IsMissing(path)) {
        Log::Info("IAP >> LoadPayouts");
        if (!engine::guard("IAP >> LoadPayouts", [&] { _payouts = readPayouts(path); })) Files::KeepAside(path);
    }
    _payouts.FilePath = path;
    if (VGameConfig::BuildEnv == "production") return;
    for (const auto& payout : _payouts.List()) Log::Info(payout->ToString());
}

// ---- a purchase begins ----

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
    if (payout) _payouts.AddPayout(std::move(*payout));
    Log::Info("IAP >> Purchase start: ava = {0}", product->availableToPurchase);
    reportStep("start", {productId, "", storeName});
    _storeController->Buy(*product, storeName);
    return true;
}

static bool saveForGood() {
    auto user = VUserData::Current();
    if (user->ShouldNotifyDataChange()) user->DoNotifyDataChange();  // with a new version, or the cloud's copy may win
    return VUserDataLogic::SaveForGood();
}

// The phone may end the game as soon as the store's own app is in front.
void VIAP::OnOrderMade(const Order& order) {
    OrderNote note = *_noteOfPurchase;
    note.id = order.orderId;
    note.store = order.storeName;
    VOrderNotes::OfPresentPlayer().Add(std::move(note));
    saveForGood();
}

static void logExecuted(const char* step, bool isOk, const std::string& tranId, const std::string& data) {
    Log::Info("IAP >> {0}.onExecuted, isOk: {1}, tranId: {2}, resp: {3}", step, isOk, tranId, data);
}

void VIAP::ExecuteProductTest(const std::string& productId) {
    const Order order{productId, std::to_string(Random::Range(0, INT32_MAX)), VIAPCommonField::STORE_UNKNOWN};
    if (VUserData::Current()->ConsumedTransactions.Contains(order.orderId)) return reportStep("duplicated", order);
    Log::Info("IAP >> Start ExecuteProduct, tranId: {0}", order.orderId);
    auto executed = loose([order](bool isOk) { logExecuted("ExecuteProductTest", isOk, order.orderId, "000"); });
    Send(GameEvents::IAP_PurchaseVerified::Create(productId, order.orderId, IAPSource::Purchase, "000", executed,
                                                  order.storeName));
    VUserData::Current()->AddTransaction(order.orderId);
    reportStep("executed", order);
}

void VIAP::OnPurchaseFailed(StorePurchaseFailure reason) {
    Log::Info("IAP >> Purchase failed:  with reason: " + NameOf(reason));  // the channel names no product
    _payouts.CancelPayoutIfExist();
    _isPurchasing = false;
    Send(GameEvents::IAP_PurchaseFailed::Create("", reason));
}

void VIAP::OnPurchaseFailedCN(StorePurchaseFailure reason, VPayResult code) {
    OnPurchaseFailed(reason);
    Send(GameEvents::IAP_PurchaseFailedCN::Create(code));
}

// ---- an order is paid ----

StoreProductType VIAP::TypeOf(const Order& order) const {
    const auto product = VOrderNotes::OfPresentPlayer().ProductOf(order);
    return product ? static_cast<StoreProductType>(product->ProductType) : StoreProductType::Consumable;
}

VIAP::Processing VIAP::ProcessPurchase(const Order& paid) {
    if (_awaitsCloud.Has(paid.orderId)) {  // our server still lists it
        _storeController->EndUnconfirmed(paid);
        return Processing::Pending;
    }
    Log::Info("IAP >> ProcessPurchase received {0}", paid.productId);
    const bool wasPurchasing = std::exchange(_isPurchasing, false);
    _payouts.SetTransIdForCurrentPayout(paid.orderId, paid.productId);
    reportStep(_payouts.GetIsFirstByTransactionId(paid.orderId) ? "purchase_back" : "purchase_resume", paid);
    Log::Info("IAP >> ProcessPurchase, tranId: {0}, prodId: {1}, type: {2}", paid.orderId, paid.productId,
              NameOf(TypeOf(paid)));
    ProcessUncompletedIAP(paid, wasPurchasing ? IAPSource::Purchase : IAPSource::Resume);
    Send(GameEvents::IAP_Purchase_Success::Create(paid.productId));
    return Processing::Pending;
}

void VIAP::ProcessUncompletedIAP(const Order& order, IAPSource source) {
    Log::Info(
        "IAP >> ProcessUncompletedIAP, try process IAP start: trackNo: {0}, tranId: {1}, isFirst: {2}, status: {3}",
        _payouts.GetTrackNoByTransactionId(order.orderId), order.orderId,
        _payouts.GetIsFirstByTransactionId(order.orderId), "null");
    if (TypeOf(order) != StoreProductType::NonConsumable) return CompleteLater(order, source);
    Log::Info("IAP >> ignore NonConsumable: prodId: {0}, tranId: {1}", order.productId, order.orderId);
    Send(GameEvents::IAP_PurchaseVerified::Create(order.productId, order.orderId, source, "", Callback<bool>(),
                                                  order.storeName));
    _storeController->KeepOpen(order);
}

// A subscription is granted from what the server says of it.
void VIAP::CompleteLater(const Order& order, IAPSource source) {
    if (TypeOf(order) != StoreProductType::Subscription) {
        Delay(0, [=, this] { CompleteOrder(order, "{}", source); });
        return;
    }
    auto told = own([=, this](bool ok, std::string status) { CompleteOrder(order, ok ? status : "{}", source); });
    VGameNetwork::GetSubscriptionStatus(CommonField.userId, told);
}

void VIAP::CompleteOrder(const Order& order, const std::string& data, IAPSource source) {
    const bool isNamed = !order.orderId.empty();
    const bool isGranted = isNamed && VUserData::Current()->ConsumedTransactions.Contains(order.orderId);
    const bool isOfAnother = VelSDK::PayCNController::IsOfAnother(order);
    if (!_storeController->IsOpen(order)) {
        Log::Info("IAP >> order {0} was completed meanwhile", order.orderId);  // a restore overtook its purchase
    } else if (isOfAnother || VGameNetwork::login.IsChoosing()) {
        // What is granted now is gone if he chooses the other save. Once he has chosen, or its payer is back, the order
        // is found again.
        Log::Info("IAP >> order {0} waits until {1}", order.orderId,
                  isOfAnother ? "its payer is back" : "a save is chosen");
        Send(GameEvents::IAP_PurchaseFailed::Create(order.productId, StorePurchaseFailure::Unknown));
        _storeController->EndUnconfirmed(order);
    } else if (isGranted) {
        Send(GameEvents::IAP_PurchaseVerifyIgnore::Create(order.orderId, order.productId, data));
        reportStep("duplicated", order);
        SaveAndConfirm(order);
    } else if (ExecuteProduct(order, data, source)) {
        if (isNamed) VUserData::Current()->AddTransaction(order.orderId);
        reportStep("executed", order);
        SaveAndConfirm(order);
    } else {
        LeaveForTheNextRun(order, "an error came before its grant");
    }
    if (source == IAPSource::Restore && --_inRestoreProductNum == 0) FinishRestore();
}

// What only the phone holds is lost with it. So our server keeps an order open until the cloud has the purchase too,
// and lists it at each login before. The phone's own store is told at once: it sells none of the kind until then.
void VIAP::SaveAndConfirm(const Order& order) {
    VUserData::Current()->NotifyDataChange();  // one that an earlier run has granted may have missed the cloud
    if (!saveForGood()) return LeaveForTheNextRun(order, "the save could not be written");
    _payouts.CompletePayout(order.orderId);  // first: when this order ends the next one is taken up
    if (VelSDK::PayCNController::CheckNotCreateOrder(order.storeName)) return ConsumeProduct(order);
    const bool isNew = _awaitsCloud.Add(order.orderId);
    _storeController->EndUnconfirmed(order);
    if (isNew) StartRoutine(ConfirmOnceInCloud(order));
}

Routine VIAP::ConfirmOnceInCloud(Order order) {
    const SamePlayer same;
    const int64_t lastSent = VUserData::Current()->processId;
    co_await Until([&] { return !same || VUserData::Current()->syncId > lastSent; });
    _awaitsCloud.Remove(order.orderId);
    if (same) ConsumeProduct(order);
}

void VIAP::LeaveForTheNextRun(const Order& order, const char* reason) {
    Log::Error("IAP >> order {0} is not confirmed: {1}", order.orderId, reason);
    _storeController->EndUnconfirmed(order);
}

bool VIAP::ExecuteProduct(const Order& order, const std::string& data, IAPSource source) {
    const bool isSandbox = BoolOf(ParseJson(data), "is_sandbox");
    Log::Info("IAP >> Start ExecuteProduct, tranId: {0}", order.orderId);
    auto isAnswered = std::make_shared<bool>(false);
    auto executed = own([=, this](bool isOk) {
        *isAnswered = true;
        logExecuted("ExecuteProduct", isOk, order.orderId, data);
        if (isOk) LogIap(order, isSandbox);
    });
    Send(GameEvents::IAP_PurchaseVerified::Create(order.productId, order.orderId, source, data, executed,
                                                  order.storeName));
    return *isAnswered;
}

void VIAP::LogIap(const Order& order, bool isSandbox) const {
    const auto row = VOrderNotes::OfPresentPlayer().ProductOf(order);
    Log::Info("IAP >> LogIap, tranId: {0}, prodId: {1}, priceDollar: {2}", order.orderId, order.productId,
              row->PurchaseDollar);
    auto payout = _payouts.GetPayoutByTransactionId(order.orderId);
    if (!payout) return;
    Send(BiEvents::VGB_LogPurchase::Create(row->PurchaseDollar, order.productId, order.orderId, payout->slot, isSandbox,
                                           order.storeName));
    float price = row->PurchaseDollar;
    GetLocalizedPriceById(row->Id, price);
    Log::Info("IAP >> LogIap payout, slot: {0}, price: {1:F2}, coin: {2}, coinBefore: {3}", payout->slot, price,
              ToInt(payout->value), ToInt(payout->valueBefore));
    Send(BiEvents::VGB_SendIapBi::Create(order.productId, payout->slot, payout->valueBefore, isSandbox, order.orderId));
}

void VIAP::ConsumeProduct(const Order& order) {
    reportStep("consume_valid", order);
    Log::Info("IAP >> consume product, prodId: {0}", order.productId);
    _storeController->Confirm(order);
}

// ---- restoring ----

void VIAP::RestorePurchase() {
    if (!Initialized()) return Log::Error("IAP >> RestorePurchase, not inited!");
    Log::Info("IAP >> RestorePurchase");
    reportStep("restore_start");
    _inRestoreProducts.clear();
    RestoreWithAndroidLocalReceipt();
    _inRestoreProductNum = _inRestoreProducts.Count();
    if (_inRestoreProductNum == 0) FinishRestore();
}

void VIAP::RestoreWithAndroidLocalReceipt() {
    Log::Info("IAP start restore with android local receipt");
    for (const Order& order : _storeController->OpenOrders()) {
        if (TypeOf(order) == StoreProductType::Consumable || _inRestoreProducts.Contains(order.productId)) continue;
        _inRestoreProducts.push_back(order.productId);
        CompleteLater(order, IAPSource::Restore);
    }
}

void VIAP::FinishRestore() {
    Send(GameEvents::IAP_RestoreFinish::Create(true, _inRestoreProducts));
    reportStep("restore_finish");
}

// ---- pending orders, and the time-out ----

void VIAP::GetPendingOrderList() {
    if (_storeController) return _storeController->recovery->LoggedIn();
    Log::Info("IAP >> GetPendingOrderList init:{0} HasLoggedIn:{1}", Initialized(), VGameRuntime::HasLoggedIn);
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
