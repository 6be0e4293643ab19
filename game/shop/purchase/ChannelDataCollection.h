// A report of the channel's SDK. It may hold tokens: only its ids are logged.
#pragma once
#include <string>

#include "engine/data/JsonFwd.h"

namespace VelSDK {
struct ChannelDataCollection {
    explicit ChannelDataCollection(const Json& report);

    std::string productId, transactionId, orderId, msg, errorCode, priceNum;
    std::string loginToken, channelUserId, channelUserName, payReceipt, purchaseToken, playerDuration;
};
}  // namespace VelSDK
