// What the services keep of players: fields of their saves, pictures they share, and how their year was.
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

void VGameNetwork::RequestReviewData(const GetUserStatisticsRequest& request,
                                     Callback<bool, GetUserStatisticsReply> callback) {
    Ask(VGameConfig::DalvoServer + "/get_user_statistics", ToJson(request), Style::Record, callback);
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
