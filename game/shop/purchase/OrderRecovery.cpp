#include "game/shop/purchase/OrderRecovery.h"

#include "engine/data/Json.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/PayCN.h"
#include "game/playerdata/VUserData.h"
#include "game/shop/purchase/ChannelDataCollection.h"
#include "game/shop/purchase/PayCNController.h"
#include "game/shop/purchase/VIAP.h"
#include "game/shop/purchase/VOrderNotes.h"

namespace VelSDK {
void OrderRecovery::Wake() {
    Listen(PayCN::OnUnverifiedReceiptProducts,
           [this](auto store, auto code, auto data) { OnReceiptsOfPhone(store, code, data); });
}

// ---- who has ordered ----

// By product, since some stores name an order only when it is paid. The note stays until the next order: a receipt may
// outlast its grant, when the network goes while it is consumed.
static std::string payerKey(const PendingOrder& order) { return "iap_payer." + order.productId; }

void OrderRecovery::Ordered(const PendingOrder& order) {
    if (_paidByAnother.Has(order.productId)) return;  // the other's note must stay until he has got it
    Preferences.SetString(payerKey(order), order.account);
    Preferences.Save();
}

// ---- when it asks ----

void OrderRecovery::LoggedIn() {
    _account = VUserData::Current()->GetUserId();
    PayCN::GetUnverifiedReceiptList();
    _asking.Stop();
    _asking = StartRoutine(AskUntilAnswered());
    _owed.Stop();
    _owed = StartRoutine(FindOwed());
    Unanswered();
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
    if (!VOrderNotes::OfPresentPlayer().AwaitsPayment()) return;
    AskOnce();
    Unanswered();
}

void OrderRecovery::Unanswered() {
    _askingLater.Stop();
    _askingLater = StartRoutine(AskLater());
}

Routine OrderRecovery::AskLater() {
    double elapsed = 0;
    for (double moment : {10.0, 30.0, 60.0, 180.0, 600.0}) {
        co_await RealSeconds(moment - std::exchange(elapsed, moment));
        if (!VOrderNotes::OfPresentPlayer().AwaitsPayment()) co_return;
        AskOnce();
    }
}

void OrderRecovery::ReportedFromEarlierRun() {
    if (!_hasAnswer) return;  // they are asked for anyway
    PayCN::GetUnverifiedReceiptList();
    AskOnce();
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
        if (!ok || !TryParseJson(text, reply) || !reply.is_object() || Requests::IsRefusal(reply)) return told({});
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
    if (code != VPayResult::PAY_UNVERIFIED_RECEIPT_LIST) return;
    Orders orders;
    _paidByAnother.Clear();
    if (const Json listed = ParseJson(data); listed.is_array())
        for (const Json& element : listed) {
            const ChannelDataCollection told(element);
            PendingOrder order{told.productId, told.transactionId, storeName, told.payReceipt, told.purchaseToken};
            order.account = Preferences.GetString(payerKey(order), _account);
            if (PayCNController::IsOfAnother(order)) _paidByAnother.Add(order.productId);
            orders.push_back(order);
        }
    Take(orders);
}

void OrderRecovery::Take(const Orders& orders) {
    _hasAnswer = true;
    Found(orders);
}

// What was bought in a save that was given up: no store lists it any more. The oldest of these orders lack a product.
Routine OrderRecovery::FindOwed() {
    for (const OrderNote& note : VOrderNotes::OfPresentPlayer().Owed()) {
        auto product = Shared<std::optional<std::string>>::Make();
        if (!note.product.empty())
            *product = note.product;
        else
            VGameNetwork::PayQueryOrder(note.id, loose([product](bool, const std::string& id) { *product = id; }));
        co_await Until([product] { return product->has_value(); });
        const std::string store = note.store.empty() ? VIAPCommonField::STORE_UNKNOWN : note.store;
        Found({{**product, note.id, store, "", "", _account}});
    }
}
}  // namespace VelSDK
