// Other players' saves, shared pictures, the server's tables, newer versions, and the year in review.
#include "engine/core/Text.h"
#include "game/activities/GetUserStatistics.h"
#include "game/network/Requests.h"
#include "game/network/UserBrief.h"
#include "game/network/VGameNetwork.h"
#include "game/network/VHttpManager.h"
#include "game/runtime/VGameConfig.h"

using namespace Requests;
using VelSDK::VHttpManager;

static VGameNetwork::Briefs readBriefs(const Json& reply) {
    const Json& all = ChildOf(reply, "briefs");
    if (!all.is_object()) throw Error("it has no briefs");
    VGameNetwork::Briefs briefs;
    for (auto& [id, entry] : all.items())
        briefs[id] = {id, ChildOf(entry, "data"), static_cast<int>(IntOf(entry, "updated_at")),
                      ChildOf(entry, "extra_info")};
    return briefs;
}

void VGameNetwork::GetUserBriefs(IdType idType, const List<std::string>& ids, const List<std::string>& fields,
                                 Callback<bool, Briefs> callback, Ptr<const VJson::BatchOptionsInfo> options) {
    Json body{{"id_type", static_cast<int>(idType)}, {"file_data_id", DataID}, {"ids", ids}, {"fields", fields}};
    if (options) body["options"] = ToJson(*options);
    Ask(Main("/v2/file/batch_load_user_files"), body, Style::Record, callback, readBriefs);
}

// ---- pictures ----

void VGameNetwork::IsPictureExist(const std::string& name, Callback<bool> callback) {
    VHttpManager::Get(VGameConfig::ShareServer + "/exists/" + VGameConfig::GameName + "?name=" + name, "",
                      loose([callback](bool ok, const std::string& text) { callback(!ok || text == "1"); }));
}

void VGameNetwork::UploadPicture(std::string bytes, const std::string& name, Callback<> callback) {
    auto sent = [callback](bool ok, const std::string&) {
        if (ok) callback();
    };
    VHttpManager::Upload(VGameConfig::ShareServer + "/upload/" + VGameConfig::GameName, name, std::move(bytes),
                         loose(sent));
}

// ---- tables ----

// What is to be said of the reply. Tables that cannot be read are not announced: empty ones would wipe the calendar.
static std::string announceTables(const std::string& text, int version) {
    Json reply = ParseJson(text), tables;
    if (!reply.contains("dyn_table_json")) return "exception: there is no dyn_table_json";
    if (!reply["dyn_table_json"].is_string()) return "no tables";
    if (!TryParseJson(Replace(TextOf(reply, "dyn_table_json"), "\\", ""), tables) || !tables.is_object())
        return "exception: dyn_table_json is no JSON object";
    Send(GameEvents::DyncTableGot::Create(tables));
    return Format("ok version = {0}", version);
}

void VGameNetwork::RequestDyncTables(int group, int version) {
    Json body{{"projectId", ProjectId}, {"group", group}, {"version", version}};
    auto answered = loose([version](bool ok, const std::string& text) {
        DEBUG_INFO("dync", Format("{0}:{1}", ok, text));
        DEBUG_INFO("dync", ok ? announceTables(text, version) : "error = " + text);
    });
    MakeHTTPRequest(Main("/v2/misc/get_dyn_tables"), PrintJson(body), true, answered);
}

// ---- versions, and the year ----

void VGameNetwork::RequestVersionUpdate(Callback<bool, VJson::VersionUpdateContent> callback) {
    Ask(Main("/v2/account/check_version_update"), VJson::VersionUpdateRequest().WriteJson(), Style::Present, callback);
}

void VGameNetwork::RequestReviewData(const GetUserStatisticsRequest& request,
                                     Callback<bool, GetUserStatisticsReply> callback) {
    Ask(VGameConfig::DalvoServer + "/get_user_statistics", ToJson(request), Style::Record, callback);
}
