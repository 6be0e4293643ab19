#include "game/shop/purchase/PayCNController.h"

#include "engine/data/Json.h"
#include "game/account/VChannelInfo.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/PayCN.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameConfig.h"
#include "game/shop/purchase/VOrderNotes.h"

namespace VelSDK {
using enum VPayResult;

static std::string presentAccount() { return VUserData::Current()->GetUserId(); }

void IAP::Initialize(Ref<IStoreListenerCN> listener, const List<StoreProductDefinition>& definitions,
                     const std::string& initParams, bool isSandBox) {
    Ref<SceneObject> home = SceneObject::Make("PayCNController");
    home->SurviveScenes();
    controller = home->Add<PayCNController>();
    controller->Init(listener, definitions, initParams, isSandBox);
}

// ---- the products ----

void PayCNController::Init(Ref<IStoreListenerCN> storeListener, const List<StoreProductDefinition>& definitions,
                           const std::string& initParams, bool isSandBox) {
    listener = storeListener;
    Json ids = Json::array();
    for (const StoreProductDefinition& definition : definitions) {
        productList.push_back({definition});
        ids.push_back(definition.storeSpecificId);
    }
    recovery = object->Add<OrderRecovery>();
    Listen(PayCN::OnInitFinished, [this](auto code, auto data) { OnInitFinished(code, data); });
    Listen(PayCN::OnPayFinished, [this](auto store, auto code, auto data) { OnPayFinished(store, code, data); });
    Listen(PayCN::OnConsume, [](VPayResult code, const std::string& data) {
        Log::Info("IAP VelPurchase OnConsume finish : {0} --> {1}", NameOf(code), data);
    });
    Listen(PayCN::OnReceiveProducts, [this](auto code, auto data, auto) { OnReceiveProducts(code, data); });
    Listen(recovery->Found, [this](const List<PendingOrder>& orders) { OnOrdersFound(orders); });
    PayCN::Init(initParams, isSandBox);
    if (!ids.empty()) PayCN::RequestProducts(PrintJson(ids));
}

void PayCNController::OnInitFinished(VPayResult code, const std::string& data) {
    Log::Info("IAP >> OnInitFinished code:{0} data:{1}", NameOf(code), data);
    if (code == INIT_SUCCESS)
        listener->OnInitialized(this);
    else
        listener->OnInitializeFailed(StoreInitFailure::PurchasingUnavailable);
}

void PayCNController::OnReceiveProducts(VPayResult code, const std::string& data) {
    constexpr double millionths = 1'000'000;
    const Json products = ParseJson(data);
    if (code != PAY_GET_PRODUCTS_SUCCESS || !products.is_array()) return;
    for (const Json& told : products) {
        const std::string id = TextOf(told, "product_id");
        auto product = WithStoreSpecificID(id);
        if (!product) {
            Log::Error("IAP OnReceiveProducts >> HMS: no product " + id);
            continue;
        }
        const int64_t price = IntOf(told, "price");
        if (price <= 0) continue;  // the table's price holds: nothing is ordered for free
        product->metadata = {TextOf(told, "localized_price"), TextOf(told, "title"), TextOf(told, "description"), "CNY",
                             static_cast<double>(price) / millionths};
        Log::Info("IAP OnReceiveProducts >>  initliazed product [{0}] price = CNY {1}", id, price);
    }
}

Ptr<IAPProduct> PayCNController::WithStoreSpecificID(const std::string& id) {
    for (IAPProduct& product : productList)
        if (product.definition.storeSpecificId == id) return &product;
    return nullptr;
}

Ptr<IAPProduct> PayCNController::WithID(const std::string& id) {
    for (IAPProduct& product : productList)
        if (product.definition.id == id) return &product;
    return nullptr;
}

// ---- a purchase ----

void PayCNController::Buy(const IAPProduct& product, const std::string& storeName) {
    StopTimeOut();
    if (!product.availableToPurchase) return listener->OnPurchaseFailed(StorePurchaseFailure::ExistingPurchasePending);
    const std::string& productId = product.definition.storeSpecificId;
    auto order = Shared<Order>::Make(Order{{productId, "", storeName, "", "", presentAccount()}});
    _inHand = order;
    Log::Info("IAP >> create order");
    if (!CheckNotCreateOrder(storeName)) return CreateOrder(order, product.metadata.value());
    std::string payParams = PrintJson({{"productId", productId}});
    Log::Info("IAP >> NotCreateOrder Buy {0} start purchase {1}", storeName, payParams);
    Pay(order, payParams);
}

static std::string CreatePayParams(const std::string& signData, const std::string& orderId, const std::string& title) {
    return PrintJson({{"signData", signData},
                      {"orderId", orderId},
                      {"merchantName", VGameConfig::MerchantName},
                      {"productName", title},
                      {"productDesc", title}});
}

void PayCNController::CreateOrder(const Shared<Order>& order, const StoreProductMetadata& metadata) {
    Log::Info("IAP >> CreateOrder Buy {0} start purchase {1}", order->storeName, order->productId);
    auto created = own([this, order, title = metadata.title](bool ok, std::string signData, std::string orderId) {
        Log::Info("IAP >> create order back {0} {1}", ok, orderId);
        if (!ok || orderId.empty()) {
            listener->OnPurchaseFailed(StorePurchaseFailure::Unknown);
            return End(order, Stage::EndedUnpaid);
        }
        order->orderId = orderId;
        Pay(order, CreatePayParams(signData, orderId, title));
    });
    VGameNetwork::PayCNCreateOrder(order->storeName, GetProductPrice(order->storeName, metadata.price), metadata.title,
                                   order->productId, created);
}

void PayCNController::Pay(const Shared<Order>& order, const std::string& payParams) {
    order->stage = Stage::Paying;
    _orders.push_back(order);
    recovery->Ordered(*order);
    listener->OnOrderMade(*order);
    PayCN::Pay(order->storeName, payParams);
}

std::string PayCNController::GetProductPrice(const std::string& storeName, double price) {
    const List<std::string> countInFen{"Weixin", "Oppo", "Vivo", "Bilibili"};
    if (countInFen.Contains(storeName)) return std::to_string(RoundToInt(price * 100));
    if (storeName == "Xiaomi") return std::to_string(ToInt(price));
    return Format("{0:F2}", price);
}

float PayCNController::GetDebugPrice() { return VChannelInfo::ChannelType() == VChannelType::XiaoMi ? 1 : 0.01f; }

std::string PayCNController::CreateOrderQuest(const std::string& orderId) {
    return PrintJson({{"requestId", orderId}});
}

// ---- how an order ends ----

void PayCNController::ProcessPurchase(const Shared<Order>& order) {
    order->stage = Stage::Paid;
    if (listener->ProcessPurchase(*order) == IStoreListenerCN::Processing::Complete) return Confirm(*order);
    if (order->stage == Stage::Paid) SetAvailable(order->productId, false);
}

// The product of an order may have left the table since.
void PayCNController::SetAvailable(const std::string& productId, bool isAvailable) {
    if (auto product = WithStoreSpecificID(productId)) product->availableToPurchase = isAvailable;
}

void PayCNController::Fail(const Shared<Order>& order, VPayResult code) {
    if (!IsRunning(order)) return;
    StopTimeOut();
    order->stage = Stage::EndedUnpaid;
    const List<VPayResult> mayBePaid{PAY_FAIL, PAY_PENDING_QUERY, PAY_CLIENT_QUERY};
    if (mayBePaid.Contains(code)) {
        VOrderNotes::OfPresentPlayer().BeginCheck(*order);
        recovery->Unanswered();
    }
    if (code == PAY_CANCEL)
        listener->OnPurchaseFailed(StorePurchaseFailure::UserCancelled);
    else
        listener->OnPurchaseFailedCN(StorePurchaseFailure::Unknown, code);
    Release(order);
}

void PayCNController::Confirm(const PendingOrder& paid) {
    if (PayCN::IsSupportFunction(VChannelInfo::Function_Consume_Order))
        PayCN::CallFunctionMap(VChannelInfo::Function_Consume_Order, {{"orderId", paid.orderId}});
    if (!CheckNotCreateOrder(paid.storeName))
        VGameNetwork::PayCNConsumeOrder(paid.orderId, {});
    else if (!paid.signature.empty())
        PayCN::Consume(paid.signature);
    else
        Log::Info("IAP >> Confirm CheckNotCreateOrder signature is null");
    EndUnconfirmed(paid);
}

void PayCNController::EndUnconfirmed(const PendingOrder& paid) {
    if (auto order = OpenOrderOf(paid)) End(order, Stage::EndedPaid);
}

void PayCNController::KeepOpen(const PendingOrder& paid) { Release(OpenOrderOf(paid)); }

void PayCNController::End(const Shared<Order>& order, Stage last) {
    Log::Info("IAP >>CleanProduct id:{0}", order->productId);
    order->stage = last;
    if (last == Stage::EndedPaid) SetAvailable(order->productId, true);
    Release(order);
}

void PayCNController::Release(const Shared<Order>& order) {
    if (_inHand == order) _inHand = nullptr;
    HandlePendingOrder();
}

Shared<PayCNController::Order> PayCNController::OpenOrderOf(const PendingOrder& paid) const {
    for (const auto& order : _orders)
        if (order->stage == Stage::Paid && order->orderId == paid.orderId) return order;
    return nullptr;
}

List<PendingOrder> PayCNController::OpenOrders() const {
    List<PendingOrder> open;
    for (const auto& order : _orders)
        if (order->stage == Stage::Paid) open.push_back(*order);
    return open;
}

// ---- the SDK's reports ----

void PayCNController::OnPayFinished(const std::string& storeName, VPayResult code, const std::string& data) {
    const ChannelDataCollection report(ParseJson(data));
    const bool isKnownByTransaction = CheckNotCreateOrder(storeName) && !report.transactionId.empty();
    const PendingOrder reported{report.productId, isKnownByTransaction ? report.transactionId : report.orderId,
                                storeName, report.payReceipt, report.purchaseToken};
    Log::Info("IAP >> OnPayFinished storeName:{0} code:{1} productId:{2} orderId:{3}", storeName, NameOf(code),
              reported.productId, reported.orderId);
    const Shared<Order> order = OrderOf(reported);
    if (IsRunning(order)) StopTimeOut();

    if (code == PAY_VERIFY || code == PAY_PENDING_VERIFY) return OnPaid(order, reported);
    if (code == PAY_PENDING_QUERY || code == PAY_CLIENT_QUERY) return QueryOrder(order, code, storeName, report);
    const List<VPayResult> neverPaid{PAY_CANCEL, PAY_INIT_FAIL, PAY_WX_NOT_INSTALLED, PAY_WX_NOT_SUPPORT_PAY};
    if (IsRunning(order) && neverPaid.Contains(code) && !report.orderId.empty())
        VGameNetwork::PayCNCancelOrderReply(report.orderId, {});
    Fail(order, code);
}

// By its id. Where the report or the order has none, it is the latest that fits.
Shared<PayCNController::Order> PayCNController::OrderOf(const PendingOrder& reported) const {
    Shared<Order> latest;
    for (auto order = _orders.rbegin(); order != _orders.rend(); ++order) {
        const Order& known = **order;
        if (!reported.orderId.empty() && known.orderId == reported.orderId) return *order;
        bool lacksId = reported.orderId.empty() || (known.orderId.empty() && known.storeName == reported.storeName);
        bool isOfProduct = reported.productId.empty() || known.productId == reported.productId;
        if (!latest && lacksId && isOfProduct) latest = *order;
    }
    return latest;
}

void PayCNController::OnPaid(const Shared<Order>& order, PendingOrder reported) {
    if (!order) return recovery->ReportedFromEarlierRun();  // the lists tell whose it is
    if (order->stage == Stage::Paid || order->stage == Stage::EndedPaid)
        return Log::Info("IAP >>OnPayFinished hasReceipt id:{0}", order->productId);
    reported.productId = order->productId;
    reported.account = order->account;
    if (reported.orderId.empty()) reported.orderId = order->orderId;

    if (IsRunning(order)) {
        constexpr double returnFromTheStore = 1;
        *order = {reported, Stage::Paid};
        Delay(returnFromTheStore, [this, order] { ProcessPurchase(order); });
        return;
    }
    Log::Info("Iap >> SDK PAY_PENDING_VERIFY orderId:{0} productId:{1} storeName:{2}", reported.orderId,
              reported.productId, reported.storeName);
    if (AddPendingOrder(reported) && recovery->HasAnswer()) HandlePendingOrder();
}

// The server signs the question; the SDK then reports the order again.
void PayCNController::QueryOrder(const Shared<Order>& order, VPayResult code, const std::string& storeName,
                                 const ChannelDataCollection& report) {
    const std::string query = GameUtils::DictionaryToJsonStr(
        {{"cpOrderNumber", report.orderId}, {"orderNumber", report.transactionId}, {"orderAmount", report.priceNum}});
    auto sign = [=, this](const std::string& productId) {
        auto signed_ = own([=, this](bool ok, GameUtils::Texts fields) {
            if (!ok || !PayCN::IsSupportFunction(VChannelInfo::Function_Query_Order)) return Fail(order, code);
            if (!productId.empty() && !fields.Has("productId")) fields["productId"] = productId;
            PayCN::CallFunctionMap(VChannelInfo::Function_Query_Order, fields);
            StartTimeOut();  // the SDK may never answer
        });
        VGameNetwork::PayCNIapSign(storeName, query, signed_);
    };
    if (code == PAY_CLIENT_QUERY) return sign("");
    Log::Info("Iap >> SDK PAY_PENDING_QUERY orderId:" + report.orderId);
    VGameNetwork::PayQueryOrder(report.orderId, own([=, this](bool ok, std::string productId) {
        if (!ok) return Fail(order, code);
        Log::Info("Iap >> SDK PAY_PENDING_QUERY product:" + productId);
        sign(productId);
    }));
}

// ---- pending orders ----

void PayCNController::OnOrdersFound(const List<PendingOrder>& orders) {
    for (const PendingOrder& order : orders)
        if (AddPendingOrder(order)) Log::Info("IAP >> found the paid order {0} of {1}", order.orderId, order.productId);
    HandlePendingOrder();
}

bool PayCNController::AddPendingOrder(const PendingOrder& order) {
    if (order.productId.empty() || order.orderId.empty() || order.storeName.empty()) return false;
    if (std::ranges::find(pendingOrders, order.orderId, &PendingOrder::orderId) != pendingOrders.end()) return false;
    pendingOrders.push_back(order);
    return true;
}

bool PayCNController::IsOfAnother(const PendingOrder& order) {
    return !order.account.empty() && order.account != presentAccount();
}

void PayCNController::HandlePendingOrder() {
    while (!pendingOrders.empty()) {
        if (_inHand)
            return Log::Info("IAP >> HandlePendingOrder id:{0} storeName:{1} running", _inHand->productId,
                             _inHand->storeName);
        const PendingOrder next = pendingOrders.Take(pendingOrders.size() - 1);
        Log::Info("IAP >> HandlePendingOrder id:{0} storeName:{1} orderId:{2}", next.productId, next.storeName,
                  next.orderId);
        if (!VOrderNotes::OfPresentPlayer().ProductOf(next)) {
            Log::Info("HandlePendingOrder product is null");  // a later version may know it
            continue;
        }
        if (OpenOrderOf(next) || IsOfAnother(next)) continue;  // the other account's next login finds it again
        _inHand = _orders.emplace_back(Shared<Order>::Make(Order{next}));
        return ProcessPurchase(Shared<Order>(_inHand));
    }
    Log::Info("IAP >> HandlePendingOrder end");
}

// ---- the time-out ----

void PayCNController::StartTimeOut() {
    Log::Info("IAP >> StartTimeOut");
    if (!IsRunning(_inHand) || _timeOut) return;
    Log::Info("IAP >> StartTimeOut productId:{0} orderId:{1}", _inHand->productId, _inHand->orderId);
    _timeOut = Repeat(1, [this, order = _inHand, start = PhoneTime::Now()] {
        int elapsed = PhoneTime::Now() - start;
        Log::Info("IAP >> StartTimeOut offset:{0} m_Timeout:{1}", elapsed, m_Timeout);
        if (elapsed <= m_Timeout) return false;
        _timeOut.reset();
        OnTimeOut(order);
        return true;
    });
}

void PayCNController::StopTimeOut() {
    Log::Info("IAP >> StopTimeOut");
    if (auto running = std::exchange(_timeOut, std::nullopt)) running->Stop();
}

// Silence is no payment: only the server can tell. A payment that comes later still arrives as a pending order.
void PayCNController::OnTimeOut(const Shared<Order>& order) {
    order->Report("pay_time_out");
    auto decide = [this, order](bool isPaid) {
        if (!IsRunning(order)) return;
        Log::Info(isPaid ? "IAP >> StartTimeOut ProcessPurchase:{0} " : "IAP >> StartTimeOut OnPurchaseFailedCN:{0} ",
                  order->productId);
        StopTimeOut();
        if (isPaid)
            ProcessPurchase(order);
        else
            Fail(order, PAY_FAIL);
    };
    if (order->orderId.empty()) return decide(false);
    recovery->AskServer(own([this, order, decide](std::optional<List<PendingOrder>> paid) {
        if (!gone()) decide(paid && std::ranges::find(*paid, order->orderId, &PendingOrder::orderId) != paid->end());
    }));
}
}  // namespace VelSDK
