// The channel's SDK. NOT THERE YET: a payment that succeeds, which waits for the shop.
#include "engine/data/Json.h"
#include "game/platform/PlatformTypes.h"
#include "standin/device/Device.h"

namespace standin {
static NativeValue code(VPayResult result) { return static_cast<int>(result); }

static std::string products(const std::string& ids) {
    constexpr int yuan = 6, millionths = 1'000'000;
    Json all = Json::array();
    for (const Json& id : ParseJson(ids))
        all.push_back({{"product_id", id},
                       {"title", id},
                       {"price", std::to_string(yuan * millionths)},
                       {"localized_price", "¥" + std::to_string(yuan)},
                       {"description", ""}});
    return PrintJson(all);
}

void Device::AddChannel() {
    On(Channel, "getInstance", "manager");
    When(Channel, "setChannelListener", [this](auto& call) { channelListener = call[0].Listener(); });
    On(Channel, "ChannelName", [this](auto&) { return channel; });
    On(Channel, "getPackageId", "com.velworks.nookly.cn");
    On(Channel, "getChannelParams", "{}");

    When(Channel, "checkInit",
         [this](auto&) { Later(channelListener, "onInitFinished", {code(VPayResult::INIT_SUCCESS), ""}); });
    When(Channel, "requestProducts", [this](auto& call) {
        Later(channelListener, "onReceiveProducts",
              {code(VPayResult::PAY_GET_PRODUCTS_SUCCESS), products(call[0].Text()), ""});
    });
    When(Channel, "pay",
         [this](auto& call) { Later(channelListener, "onPayFinished", {call[0], code(VPayResult::PAY_CANCEL), "{}"}); });
    When(Channel, "consume",
         [this](auto&) { Later(channelListener, "onConsume", {code(VPayResult::PAY_CONSUME_SUCCESS), ""}); });

    On(Channel, "isSupportFunction", [this](auto& call) { return functions.Has(call[0].Text()); });
    for (const char* method : {"callFunction", "callFunctionMap", "callFunctionReturnBoolean", "callFunctionReturnInt",
                               "callFunctionReturnString"})
        On(Channel, method, [this](auto& call) { return functions.Get(call[0].Text())(call); });
}
}  // namespace standin
