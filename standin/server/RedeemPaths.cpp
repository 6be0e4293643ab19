// Gift codes: Settings::redeemCodes has them, and the server keeps who has used which.
#include "engine/data/Json.h"
#include "standin/server/Server.h"

namespace standin {
namespace {
void verifyGiftCode(Exchange& exchange) {
    const std::string code = TextOf(exchange.Body(), "redeem_id");
    const Json& gift = ChildOf(*exchange.server.settings.redeemCodes, code.c_str());
    if (!gift.is_object()) {
        exchange.code = ServerErrCode::RedeemInvalid;
        return;
    }
    Json& users = exchange.server.accounts.State("redeemCodes")[code];
    if (users.contains(exchange.account)) {
        // With the rewards, also after its end: the first answer may have been lost, or his game had to be updated.
        exchange.code = ServerErrCode::RedeemSelfUsed;
    } else if (BoolOf(gift, "overdue")) {
        exchange.code = ServerErrCode::RedeemOverdue;
        return;
    } else if (BoolOf(gift, "once") && !users.empty()) {
        exchange.code = ServerErrCode::RedeemOtherUsed;
        return;
    }
    users[exchange.account] = true;
    exchange.server.accounts.Save();
    exchange.reply["group_id"] = TextOf(gift, "group_id");
    exchange.reply["rewards"] = ChildOf(gift, "rewards");
}

const Path giftCode{Service::game, "/v2/activity/redeem_verify", Caller::Player, verifyGiftCode};
}  // namespace
}  // namespace standin
