#include "game/shop/purchase/PaidOrders.h"

#include "engine/data/Json.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/SamePlayer.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/shop/purchase/PayCNController.h"
#include "game/shop/purchase/VIAP.h"
#include "game/shop/purchase/VOrderNotes.h"

void PaidOrders::Init(Ref<VelSDK::PayCNController> store, Shared<VIAPGamePayouts> journal) {
    _store = store;
    _journal = std::move(journal);
}

StoreProductType PaidOrders::TypeOf(const Order& order) {
    const auto product = VOrderNotes::OfPresentPlayer().ProductOf(order);
    return product ? static_cast<StoreProductType>(product->ProductType) : StoreProductType::Consumable;
}

// ---- when it is completed ----

void PaidOrders::ProcessUncompletedIAP(const Order& order, VIAPSource source) {
    Log::Info(
        "IAP >> ProcessUncompletedIAP, try process IAP start: trackNo: {0}, tranId: {1}, isFirst: {2}, status: {3}",
        _journal->GetTrackNoByTransactionId(order.orderId), order.orderId,
        _journal->GetIsFirstByTransactionId(order.orderId), "null");
    if (TypeOf(order) != StoreProductType::NonConsumable) return CompleteLater(order, source);
    Log::Info("IAP >> ignore NonConsumable: prodId: {0}, tranId: {1}", order.productId, order.orderId);
    Send(GameEvents::IAP_PurchaseVerified::Create(order.productId, order.orderId, source, "", Callback<bool>(),
                                                  order.storeName));
    _store->KeepOpen(order);
}

// A subscription is granted from what the server says of its status.
void PaidOrders::CompleteLater(const Order& order, VIAPSource source, const Hold& untilThen) {
    auto complete = [this, order, source, untilThen](const std::string& data) { CompleteOrder(order, data, source); };
    if (TypeOf(order) != StoreProductType::Subscription) return void(Delay(0, [complete] { complete("{}"); }));
    auto told = own([complete](bool ok, std::string status) { complete(ok ? status : "{}"); });
    VGameNetwork::GetSubscriptionStatus(VIAP::CommonField.userId, told);
}

void PaidOrders::CompleteOrder(const Order& order, const std::string& data, VIAPSource source) {
    if (!_store->IsOpen(order))  // a restore overtook its purchase
        return Log::Info("IAP >> order {0} was completed meanwhile", order.orderId);
    if (VelSDK::PayCNController::IsOfAnother(order)) return LeaveForLater(order, "its payer is back");
    // What is granted now is gone if he chooses the other save.
    if (VGameNetwork::login.IsChoosing()) return LeaveForLater(order, "a save is chosen");

    const bool isNamed = !order.orderId.empty();
    if (isNamed && VUserData::Current()->ConsumedTransactions().Contains(order.orderId)) {
        Send(GameEvents::IAP_PurchaseVerifyIgnore::Create(order.orderId, order.productId, data));
        order.Report("duplicated");
        return SaveAndConfirm(order);
    }
    if (!ExecuteProduct(order, data, source)) return LeaveAfterError(order, "an error came before its grant");
    if (isNamed) VUserData::Current()->AddTransaction(order.orderId);
    order.Report("executed");
    SaveAndConfirm(order);
}

void PaidOrders::LeaveForLater(const Order& order, const char* until) {
    Log::Info("IAP >> order {0} waits until {1}", order.orderId, until);
    Send(GameEvents::IAP_PurchaseFailed::Create(order.productId, StorePurchaseFailure::Unknown));
    _store->EndUnconfirmed(order);
}

void PaidOrders::LeaveAfterError(const Order& order, const char* reason) {
    Log::Error("IAP >> order {0} is not confirmed: {1}", order.orderId, reason);
    _store->EndUnconfirmed(order);
}

// ---- its grant ----

bool PaidOrders::ExecuteProduct(const Order& order, const std::string& data, VIAPSource source) {
    const bool isSandbox = BoolOf(ParseJson(data), "is_sandbox");
    Log::Info("IAP >> Start ExecuteProduct, tranId: {0}", order.orderId);
    auto isAnswered = std::make_shared<bool>(false);
    auto executed = own([=, this](bool isOk) {
        *isAnswered = true;
        Log::Info("IAP >> ExecuteProduct.onExecuted, isOk: {0}, tranId: {1}, resp: {2}", isOk, order.orderId, data);
        if (isOk) LogIap(order, isSandbox);
    });
    Send(GameEvents::IAP_PurchaseVerified::Create(order.productId, order.orderId, source, data, executed,
                                                  order.storeName));
    return *isAnswered;
}

void PaidOrders::LogIap(const Order& order, bool isSandbox) const {
    const auto row = VOrderNotes::OfPresentPlayer().ProductOf(order);
    Log::Info("IAP >> LogIap, tranId: {0}, prodId: {1}, priceDollar: {2}", order.orderId, order.productId,
              row->PurchaseDollar);
    auto payout = _journal->GetPayoutByTransactionId(order.orderId);
    if (!payout) return;
    Send(BiEvents::VGB_LogPurchase::Create(row->PurchaseDollar, order.productId, order.orderId, payout->slot, isSandbox,
                                           order.storeName));
    float price = row->PurchaseDollar;
    VIAP::GetLocalizedPriceById(row->Id, price);
    Log::Info("IAP >> LogIap payout, slot: {0}, price: {1:F2}, coin: {2}, coinBefore: {3}", payout->slot, price,
              ToInt(payout->value), ToInt(payout->valueBefore));
    Send(BiEvents::VGB_SendIapBi::Create(order.productId, payout->slot, payout->valueBefore, isSandbox, order.orderId));
}

// ---- its confirmation ----

// What only the phone holds is lost with it. So our server keeps an order open until the cloud has the purchase too,
// and lists it at each login before. The phone's own store is told at once: it sells none of the kind until then.
void PaidOrders::SaveAndConfirm(const Order& order) {
    VUserData::Current()->NotifyDataChange();  // one that an earlier run has granted may have missed the cloud
    if (!VUserDataLogic::SaveForGood()) return LeaveAfterError(order, "the save could not be written");
    _journal->CompletePayout(order.orderId);  // first: when this order ends the next one is taken up
    if (VelSDK::PayCNController::CheckNotCreateOrder(order.storeName)) return ConsumeProduct(order);
    const bool isNew = _awaitsCloud.Add(order.orderId);
    _store->EndUnconfirmed(order);
    if (isNew) StartRoutine(ConfirmOnceInCloud(order));
}

Routine PaidOrders::ConfirmOnceInCloud(Order order) {
    const SamePlayer same;
    const int64_t lastSent = VUserData::Current()->processId();
    co_await Until([&] { return !same || VUserData::Current()->syncId() > lastSent; });
    _awaitsCloud.Remove(order.orderId);
    if (same) ConsumeProduct(order);
}

void PaidOrders::ConsumeProduct(const Order& order) {
    order.Report("consume_valid");
    Log::Info("IAP >> consume product, prodId: {0}", order.productId);
    _store->Confirm(order);
}
