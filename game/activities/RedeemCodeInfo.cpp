#include "game/activities/RedeemCodeInfo.h"

#include "game/network/Requests.h"
#include "game/playerdata/VUserData.h"

void VJson::RedeemCodeInfo::ReadJson(const Json& root) {
    errCode = TextOf(root, "err_code");
    groupId = TextOf(root, "group_id");
    // The server has seen him use it, but its answer may never have arrived.
    const bool wasLost = errCode == "RedeemSelfUsed" && !VUserData::Current()->HasRedeemCodeGroupId(groupId);
    if (errCode != "OK" && !wasLost) return;
    for (const Json& entry : Requests::ItemsOf(root, "rewards"))
        if (entry.contains("id") && entry.contains("count"))
            rewards.push_back({static_cast<int>(IntOf(entry, "id")), static_cast<int>(IntOf(entry, "count"))});
}
