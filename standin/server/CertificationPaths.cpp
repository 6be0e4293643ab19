// The certification service. It finds what its settings say, and keeps no name and no number.
#include "engine/data/Json.h"
#include "standin/server/Server.h"

namespace standin {
namespace {
constexpr int pending = 1, noSuchCheck = 2003;

void refuse(Exchange& exchange, int errcode) {
    exchange.withoutEnvelope = PrintJson({{"errcode", errcode}, {"errmsg", "refused"}});
}

// A pending check is known by its account: every request has a new "ai".
void decide(Exchange& exchange) {
    const Settings& settings = exchange.server.settings;
    if (settings.certificationError != 0) return refuse(exchange, settings.certificationError);
    exchange.server.accounts.State("pendingChecks")[exchange.account] = settings.certificationStatus == pending;
    exchange.server.accounts.Save();
    Json result{{"status", settings.certificationStatus}};
    if (settings.certificationStatus == 0) result["pi"] = "player-" + exchange.account;
    exchange.withoutEnvelope = PrintJson({{"errcode", 0}, {"errmsg", "ok"}, {"data", {{"result", result}}}});
}

const Path check{Service::certification, "/idcard/authentication/check", Caller::Player, decide};

void decidePending(Exchange& exchange) {
    bool isPending = BoolOf(exchange.server.accounts.State("pendingChecks"), exchange.account.c_str());
    if (isPending)
        decide(exchange);
    else
        refuse(exchange, noSuchCheck);
}

const Path query{Service::certification, "/idcard/authentication/query", Caller::Player, decidePending};

const Path report{Service::certification, "/behavior/collection/loginout", Caller::Player,
                  [](Exchange& exchange) { exchange.withoutEnvelope = R"({"errcode":0,"errmsg":"ok"})"; }};
}  // namespace
}  // namespace standin
