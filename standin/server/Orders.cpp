// The purchase server: orders and subscriptions, kept over restarts.
#include "standin/server/Orders.h"

#include "engine/core/Digest.h"
#include "engine/data/Json.h"

namespace standin {
namespace {
Json& allOrders(Server& server) { return server.accounts.State("orders"); }

Json* orderOfCallerOrRefuse(Exchange& exchange, const char* key) {
    Json& orders = allOrders(exchange.server);
    auto order = orders.find(TextOf(exchange.Body(), key));
    if (order != orders.end() && TextOf(*order, "account") == exchange.account) return &*order;
    exchange.code = ServerErrCode::ParamsError;
    return nullptr;
}

void moveOrder(Exchange& exchange, const char* key, const char* from, const char* to) {
    Json* order = orderOfCallerOrRefuse(exchange, key);
    if (!order || TextOf(*order, "state") != from) return;
    (*order)["state"] = to;
    exchange.server.accounts.Save();
}

void createOrder(Exchange& exchange) {
    const Json& body = exchange.Body();
    const std::string id = RandomId();
    allOrders(exchange.server)[id] = {{"account", exchange.account},      {"product", TextOf(body, "product_id")},
                                      {"title", TextOf(body, "subject")}, {"store", TextOf(body, "platform")},
                                      {"fee", TextOf(body, "totalFee")},  {"state", "created"}};
    exchange.server.accounts.Save();
    exchange.reply = {{"err_code", "SUCCESS"}, {"sign_data", "signed-" + RandomId()}, {"order_id", id}};
}

void listPaidOrders(Exchange& exchange) {
    Json paid = Json::array();
    for (auto& [id, order] : allOrders(exchange.server).items())
        if (TextOf(order, "account") == exchange.account && TextOf(order, "state") == "paid")
            paid.push_back({{"attach", order["product"]}, {"order_id", id}, {"platform", order["store"]}});
    exchange.reply["orders"] = paid;
}

void listSubscriptions(Exchange& exchange) {
    Json running = Json::array();
    for (auto& [id, order] : allOrders(exchange.server).items())
        if (TextOf(order, "account") == exchange.account && IntOf(order, "expires") > exchange.request.time)
            running.push_back({{"product_id", order["product"]},
                               {"original_transaction_id", id},
                               {"expire_time", std::to_string(IntOf(order, "expires"))},
                               {"auto_renewing", false},
                               {"is_active", true},
                               {"environment", "stand-in"}});
    exchange.reply["subscriptions"] = running;
}

void tellOrder(Exchange& exchange) {
    if (Json* order = orderOfCallerOrRefuse(exchange, "order_id")) exchange.reply["product_id"] = (*order)["product"];
}

const Path purchasePaths[] = {
    {Service::game, "/v1/iap/set_user_properties", Caller::Anyone, [](Exchange&) {}},
    {Service::game, "/v1/iap/get_subscription_status", Caller::Player, listSubscriptions},
    {Service::game, "/v1/iap/get_prepay_id", Caller::Player, createOrder},
    {Service::game, "/v1/iap/get_pending_order_list", Caller::Player, listPaidOrders},
    {Service::game, "/v1/iap/get_order_info", Caller::Player, tellOrder},
    {Service::game, "/v1/iap/set_order_done", Caller::Player,
     [](Exchange& exchange) { moveOrder(exchange, "orderId", "paid", "done"); }},  // the game writes it so, only here
    {Service::game, "/v1/iap/cancel_order", Caller::Player,
     [](Exchange& exchange) { moveOrder(exchange, "order_id", "created", "cancelled"); }},
    {Service::game, "/v1/iap/sign", Caller::Player,
     [](Exchange& exchange) { exchange.reply["data"] = ChildOf(exchange.Body(), "data"); }},
};
}  // namespace

std::optional<Orders::Order> Orders::Find(Server& server, const std::string& id) {
    auto alone = server.Alone();
    const Json& order = ChildOf(allOrders(server), id.c_str());
    if (order.is_null()) return {};
    return Order{TextOf(order, "product"), TextOf(order, "title"), TextOf(order, "state")};
}

bool Orders::MarkPaid(Server& server, const std::string& id, int64_t now, int subscriptionSeconds) {
    auto alone = server.Alone();
    auto order = allOrders(server).find(id);
    if (order == allOrders(server).end()) return false;
    const std::string state = TextOf(*order, "state");
    if (state == "created" || state == "cancelled") {  // only his phone has said that he has cancelled it
        (*order)["state"] = "paid";
        if (subscriptionSeconds > 0) (*order)["expires"] = now + subscriptionSeconds;
        server.accounts.Save();
    }
    return true;
}
}  // namespace standin
