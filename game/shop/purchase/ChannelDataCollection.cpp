#include "game/shop/purchase/ChannelDataCollection.h"

#include "engine/data/Json.h"

VelSDK::ChannelDataCollection::ChannelDataCollection(const Json& report) {
    auto field = [&](const char* key) {
        const Json& value = ChildOf(report, key);
        return value.is_number() ? PrintJson(value) : TextOf(report, key);
    };
    productId = field("productId");
    transactionId = field("transactionId");
    orderId = field("orderId");
    msg = field("msg");
    errorCode = field("errorCode");
    priceNum = field("priceNum");
    loginToken = field("loginToken");
    channelUserId = field("channelUserId");
    channelUserName = field("channelUserName");
    payReceipt = field("receipt");
    purchaseToken = field("purchaseToken");
    playerDuration = field("playerDuration");
}
