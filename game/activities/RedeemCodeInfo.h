// What the server says to a gift code.
#pragma once
#include "game/shell/start/VersionUpdate.h"

namespace VJson {
struct RedeemCodeInfo {
    std::string errCode, groupId;
    List<reward> rewards;  // only those that the player is still to get
    void ReadJson(const Json& root);
};
}  // namespace VJson
