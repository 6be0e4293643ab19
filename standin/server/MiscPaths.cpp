// Versions, pictures, statistics and analytics.
#include "engine/data/Json.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameConfig.h"
#include "standin/server/Server.h"

namespace standin {
namespace {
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

// ---- analytics: nothing is counted ----

// After this error the game's review tells the player what his save knows.
const Path review{Service::data, "/get_user_statistics", Caller::Anyone,
                  [](Exchange& exchange) { exchange.withoutEnvelope = R"({"err_code":"MongoError"})"; }};

const Path analytics{Service::events, "/home", Caller::Anyone,
                     [](Exchange& exchange) { exchange.withoutEnvelope = "ok"; }};

// The service foresees who will pay: the game would move him to another test group.
void foreseeNothing(Exchange& exchange) {
    exchange.withoutEnvelope = R"({"status":0,"message":"success","data":{"bgm":"unknown"}})";
}
const Path prediction{Service::marketing, "/game_sdk/light_game/user/source_ad", Caller::Anyone, foreseeNothing};
}  // namespace
}  // namespace standin
