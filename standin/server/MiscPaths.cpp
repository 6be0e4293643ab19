// Other players' saves, versions, pictures, statistics and analytics.
#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameConfig.h"
#include "standin/server/JsonText.h"
#include "standin/server/Server.h"

namespace standin {
namespace {
// A field is a path into the save: "_petData._petName".
void copyField(std::string_view save, const std::string& field, Json& to) {
    List<std::string> steps = Split(field, '.');
    for (const std::string& step : steps) save = JsonText::Member(save, step);
    Json value;
    if (!TryParseJson(save, value)) return;
    Json* place = &to;
    for (const std::string& step : steps) place = &(*place)[step];
    *place = value;
}

void loadUserFiles(Exchange& exchange) {
    Json& briefs = exchange.reply["briefs"] = Json::object();
    for (const Json& id : ChildOf(exchange.Body(), "ids")) {
        int64_t number = 0;  // so that no id becomes a path
        auto file = TryParse(id.get<std::string>(), number) ? exchange.server.accounts.File(std::to_string(number))
                                                            : std::nullopt;
        if (!file) continue;
        Json data = Json::object();
        for (const Json& field : ChildOf(exchange.Body(), "fields"))
            copyField(JsonText::Member(*file, "data"), field.get<std::string>(), data);
        briefs[id.get<std::string>()] = {{"data", data}, {"updated_at", exchange.request.time}};
    }
}
const Path userFiles{Service::game, "/v2/file/batch_load_user_files", Caller::Player, loadUserFiles};

const Path version{Service::game, "/v2/account/check_version_update", Caller::Anyone,
                   [](Exchange& exchange) { exchange.reply["update_type"] = "NO_NEED_UPDATE"; }};

// ---- of a picture only the name is kept ----

void upload(Exchange& exchange) {
    exchange.server.accounts.State("pictures")[exchange.request.fileName] = true;
    exchange.server.accounts.Save();
    exchange.withoutEnvelope = "1";
}
const Path uploading{Service::share, std::string("/upload/") + VGameConfig::GameName, Caller::Anyone, upload};

void exists(Exchange& exchange) {
    std::string name = GameUtils::StringToDictionary(exchange.request.query).Get("name");
    exchange.withoutEnvelope = exchange.server.accounts.State("pictures").contains(name) ? "1" : "0";
}
const Path existing{Service::share, std::string("/exists/") + VGameConfig::GameName, Caller::Anyone, exists};

// ---- nobody is foreseen to pay, and nothing is counted: the game then tells the player what his save knows ----

const Path review{Service::data, "/get_user_statistics", Caller::Anyone,
                  [](Exchange& exchange) { exchange.withoutEnvelope = R"({"err_code":"MongoError"})"; }};

const Path analytics{Service::events, "/home", Caller::Anyone,
                     [](Exchange& exchange) { exchange.withoutEnvelope = "ok"; }};

const Path userSource{Service::marketing, "/game_sdk/light_game/user/source_ad", Caller::Anyone,
                      [](Exchange& exchange) {
                          exchange.withoutEnvelope = R"({"status":0,"message":"success","data":{"bgm":"unknown"}})";
                      }};
}  // namespace
}  // namespace standin
