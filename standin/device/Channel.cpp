// The channel's SDK. Its store has the prices of the game's table, and takes no money.
#include "engine/data/Json.h"
#include "game/platform/PlatformTypes.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/IapTableEntryExtension.h"
#include "game/shop/purchase/StoreTypes.h"
#include "standin/device/Device.h"
#include "standin/device/PaymentSheet.h"
#include "standin/server/Orders.h"

namespace standin {
// The listener gets results as plain integers.
static NativeValue code(VPayResult result) { return static_cast<int>(result); }

static std::string priceText(Row<VTableIapStore::Entry> product) { return "¥" + ToText(product->PurchaseDollar); }

// Takes a JSON array of ids and gives one of products in the same order. Ids without an entry in
// the table are left out.
static std::string products(const std::string& ids) {
    // A price of 0.29 is rounded to 29 fen and becomes 290000; without the rounding, 0.29 * 100
    // would fall just short of 29. The factor has 64 bits because a price of 3000 already gives
    // 3000000000, too much for 32.
    constexpr int64_t microYuanPerFen = 10'000;
    Json all = Json::array();
    for (const Json& id : ParseJson(ids))
        if (auto product = IapTableEntryExtension::GetIapEntryByIdentifier(id))
            all.push_back({{"product_id", id},
                           {"title", GameUtils::Localization(product->Title)},
                           {"price", std::to_string(RoundToInt(product->PurchaseDollar * 100.0) * microYuanPerFen)},
                           {"localized_price", priceText(product)},
                           {"description", ""}});
    return PrintJson(all);
}

void Device::Pay(const std::string& store, const std::string& payParams) {
    const std::string id = TextOf(ParseJson(payParams), "orderId");
    const auto order = purchaseServer ? Orders::Find(*purchaseServer, id) : std::nullopt;
    // Keeps its own copies of the store and the ids, since the sheet may answer after Pay has
    // returned. The listener is read when the report is made, not when Pay begins.
    auto report = [this, store, id, productId = order ? order->product : ""](VPayResult result) {
        Later(channelListener, "onPayFinished",
              {store, code(result), PrintJson({{"orderId", id}, {"productId", productId}})});
    };
    auto product = order ? IapTableEntryExtension::GetIapEntryByIdentifier(order->product) : nullptr;
    if (!product) return report(VPayResult::PAY_INIT_FAIL);

    // A subscription is paid for 30 days; other products pass 0.
    constexpr int month = 30 * GameUtils::ONE_DAY;
    const int lasts = product->ProductType == static_cast<int>(StoreProductType::Subscription) ? month : 0;
    // The server cannot be null here: without one no order is found, and Pay has already ended
    // with PAY_INIT_FAIL.
    PaymentSheet::Show(order->title, priceText(product), loose([server = purchaseServer, id, lasts, report](bool pays) {
        if (!pays) return report(VPayResult::PAY_CANCEL);
        // Starts as false, so that only a MarkPaid that answers true leads to PAY_VERIFY.
        bool isPaid = false;
        engine::guard("payment", [&] { isPaid = Orders::MarkPaid(*server, id, Clock::Utc().Unix(), lasts); });
        report(isPaid ? VPayResult::PAY_VERIFY : VPayResult::PAY_FAIL);
    }));
}

// Questions get their answer at once. Requests such as checkInit or pay return an empty value, and
// their result follows through channelListener.
void Device::AddChannel() {
    On(Channel, "getInstance", "manager");
    // Has to come before the requests: Later drops a report when there is no listener.
    When(Channel, "setChannelListener", [this](auto& call) { channelListener = call[0].Listener(); });
    On(Channel, "ChannelName", [this](auto&) { return channel; });
    On(Channel, "getPackageId", "com.velworks.nookly.cn");
    On(Channel, "getChannelParams", "{}");

    When(Channel, "checkInit",
         [this](auto&) { Later(channelListener, "onInitFinished", {code(VPayResult::INIT_SUCCESS), ""}); });
    When(Channel, "requestProducts", [this](auto& call) {
        // The product list is made during the call; only its delivery waits.
        Later(channelListener, "onReceiveProducts",
              {code(VPayResult::PAY_GET_PRODUCTS_SUCCESS), products(call[0].Text()), ""});
    });
    When(Channel, "pay", [this](auto& call) { Pay(call[0].Text(), call[1].Text()); });
    // The list is empty whatever was paid, so the game gets no earlier purchase to finish from
    // here.
    When(Channel, "getUnverifiedReceiptList", [this](auto&) {
        Later(channelListener, "onUnverifiedReceiptProducts",
              {channel, code(VPayResult::PAY_UNVERIFIED_RECEIPT_LIST), "[]"});
    });
    When(Channel, "consume",
         [this](auto&) { Later(channelListener, "onConsume", {code(VPayResult::PAY_CONSUME_SUCCESS), ""}); });

    On(Channel, "isSupportFunction", [this](auto& call) { return functions.Has(call[0].Text()); });
    // These names all lead to the same table. The first argument picks the function, which
    // receives the whole call, so its own arguments begin at index 1.
    for (const char* method : {"callFunction", "callFunctionMap", "callFunctionReturnBoolean", "callFunctionReturnInt",
                               "callFunctionReturnString"})
        On(Channel, method, [this](auto& call) { return functions.Get(call[0].Text())(call); });
}
}  // namespace standin
