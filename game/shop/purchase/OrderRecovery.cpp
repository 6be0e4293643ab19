#include "game/shop/purchase/OrderRecovery.h"

#include "engine/data/Json.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/PayCN.h"
#include "game/playerdata/VUserData.h"
#include "game/shop/purchase/ChannelDataCollection.h"

namespace VelSDK {
void OrderRecovery::Wake() {
    Listen(PayCN::OnUnverifiedReceiptProducts,
           [this](auto store, auto code, auto data) { OnReceiptsOfPhone(store, code, data); });
}

// ---- when it asks ----

void OrderRecovery::LoggedIn() {
    _account = VUserData::Current()->GetUserId();
    PayCN::GetUnverifiedReceiptList();
    _asking.Stop();
    _asking = StartRoutine(AskUntilAnswered());
}

Routine OrderRecovery::AskUntilAnswered() {
    constexpr double retryAfter = 10;
    for (;;) {
        auto isAnswered = Shared<std::optional<bool>>::Make();
        AskServer(own([this, isAnswered](std::optional<Orders> orders) {
            *isAnswered = orders.has_value();
            if (orders) Take(*orders);
        }));
        co_await Until([isAnswered] { return isAnswered->has_value(); });
        if (**isAnswered) co_return;
        co_await RealSeconds(retryAfter);
    }
}

void OrderRecovery::Returned() {
    if (!_unanswered.Empty()) AskOnce();
}

void OrderRecovery::Unanswered(const std::string& orderId) {
    if (orderId.empty()) return;
    _unanswered.Add(orderId);
    _askingAgain.Stop();
    _askingAgain = StartRoutine(AskAfterSilence());
}

Routine OrderRecovery::AskAfterSilence() {
    double elapsed = 0;
    for (double moment : {10.0, 30.0, 60.0}) {
        co_await RealSeconds(moment - std::exchange(elapsed, moment));
        if (_unanswered.Empty()) co_return;
        AskOnce();
    }
}

// ---- the lists ----

void OrderRecovery::AskOnce() {
    AskServer(own([this](std::optional<Orders> orders) {
        if (orders) Take(*orders);
    }));
}

void OrderRecovery::AskServer(Callback<std::optional<Orders>> told) {
    auto answered = loose([told, account = VUserData::Current()->GetUserId()](bool ok, const std::string& text) {
        Json reply;
        if (!ok || !TryParseJson(text, reply) || !reply.is_object()) return told({});
        Log::Info("IAP >> GetPendingOrderList " + PrintJson(reply));
        Orders orders;
        if (const Json& listed = ChildOf(reply, "orders"); listed.is_array())
            for (const Json& order : listed)
                orders.push_back(
                    {TextOf(order, "attach"), TextOf(order, "order_id"), TextOf(order, "platform"), "", "", account});
        told(orders);
    });
    VGameNetwork::PayCNGetPendingOrderList(answered);
}

void OrderRecovery::OnReceiptsOfPhone(const std::string& storeName, VPayResult code, const std::string& data) {
    Log::Info("IAP OnUnverifiedReceiptProducts >> OnUnverifiedReceiptProducts {0} {1}", storeName,
              static_cast<int>(code));
    if (code != PayCN::PAY_UNVERIFIED_RECEIPT_LIST) return;
    Orders orders;
    if (const Json listed = ParseJson(data); listed.is_array())
        for (const Json& element : listed) {
            const ChannelDataCollection told(element);
            orders.push_back(
                {told.productId, told.transactionId, storeName, told.payReceipt, told.purchaseToken, _account});
        }
    Take(orders);
}

void OrderRecovery::Take(const Orders& orders) {
    _hasAnswer = true;
    for (const PendingOrder& order : orders) _unanswered.Remove(order.orderId);
    Found(orders);
}
}  // namespace VelSDK
