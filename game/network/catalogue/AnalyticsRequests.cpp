// The maker's own analytics.
#include "game/network/VGameNetwork.h"
#include "game/runtime/VGameConfig.h"

void VGameNetwork::SendInHouseBi(std::string batch, int64_t sequenceId, Callback<bool, int64_t, std::string> callback) {
    constexpr int timeout = 10;
    auto answered = loose([=](bool ok, const std::string& text) { callback(ok, sequenceId, text); });
    MakeHTTPRequest(VGameConfig::BIServer + "/home", std::move(batch), true, answered, timeout);
}
