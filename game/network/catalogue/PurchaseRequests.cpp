// Orders and subscriptions, at the purchase server.
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/VPlatformUtils.h"
#include "game/runtime/VGameConfig.h"
#include "game/shop/purchase/VIAP.h"

using namespace Requests;

static std::string purchases(const char* path) { return VGameConfig::IAPServer() + path; }

void VGameNetwork::RegisterIAPUser() {
    Json properties = Json::object();
    populateJsonObjectFromDict(properties, GetCommonInfo(false));
    Log::Info("RegisterIAPUser >> adjust id: {0}", TextOf(properties, "adjust_id"));
    auto answered = [](bool ok, const std::string& text) {
        Log::Info("RegisterIAPUser >> server set user properties return : {0} with message: {1}", ok, text);
    };
    AskRaw(purchases("/set_user_properties"), {{"project", VIAP::CommonField.gameId}, {"userProperties", properties}},
           answered);
}

void VGameNetwork::GetSubscriptionStatus(const std::string& userId, Answer callback) {
    AskRaw(purchases("/get_subscription_status"), {{"user_id", userId}}, callback);
}

void VGameNetwork::PayCNGetPendingOrderList(Answer callback) {
    AskRaw(purchases("/get_pending_order_list"),
           {{"project", VIAP::CommonField.gameId}, {"uid", VIAP::CommonField.userId}}, callback);
}

void VGameNetwork::PayCNCreateOrder(const std::string& store, const std::string& cost, const std::string& title,
                                    const std::string& productId, Callback<bool, std::string, std::string> callback) {
    Json body{{"project", VIAP::CommonField.gameId},
              {"platform", store},
              {"userId", VIAP::CommonField.userId},
              {"deviceId", VPlatformUtils::Instance().GetUUID()},
              {"totalFee", cost},
              {"subject", title},
              {"params", productId},
              {"product_id", productId}};
    AskRaw(purchases("/get_prepay_id"), body, loose([callback](bool ok, const std::string& text) {
        if (!ok) return callback(false, text, "");
        Json reply;
        if (!TryParseJson(text, reply)) reply = nullptr;
        const std::string code = TextOf(reply, "err_code");
        const bool isMade = code == "SUCCESS";
        callback(isMade, isMade ? TextOf(reply, "sign_data") : code, TextOf(reply, "order_id"));
    }));
}

void VGameNetwork::PayCNCancelOrderReply(const std::string& orderId, Answer callback) {
    AskRaw(purchases("/cancel_order"), {{"project", VIAP::CommonField.gameId}, {"order_id", orderId}}, callback);
}

void VGameNetwork::PayCNConsumeOrder(const std::string& orderId, Answer callback) {
    AskRaw(purchases("/set_order_done"),
           {{"project", VIAP::CommonField.gameId}, {"uid", VIAP::CommonField.userId}, {"orderId", orderId}}, callback);
}

void VGameNetwork::PayQueryOrder(const std::string& orderId, Callback<bool, std::string> callback) {
    auto answered = [callback](bool, const Json& reply) {
        const std::string productId = TextOf(reply, "product_id");
        callback(!productId.empty(), productId);
    };
    Ask(purchases("/get_order_info"), {{"order_id", orderId}}, Style::Record, loose(answered));
}

void VGameNetwork::PayCNIapSign(const std::string& store, const std::string& data,
                                Callback<bool, Dict<std::string, std::string>> callback) {
    Json body{{"project", VIAP::CommonField.gameId}, {"platform", store}, {"data", ParseJson(data)}};
    Ask(purchases("/sign"), body, Style::Record, loose([callback](bool, const Json& reply) {
        const Json& signedData = ChildOf(reply, "data");
        if (!signedData.is_object()) return callback(false, {});
        Dict<std::string, std::string> values;
        for (auto& [key, value] : signedData.items()) values[key] = value.is_string() ? value.get<std::string>() : "";
        callback(true, values);
    }));
}

void VGameNetwork::RequestUncompletedConsumableIAP(const Json& request, Answer callback) {
    AskRaw(purchases("/get_undone_iaps"), request, callback);
}

void VGameNetwork::IAPDone(const Json& transactions, Answer callback) {
    AskRaw(purchases("/set_iap_done"), transactions, callback);
}
