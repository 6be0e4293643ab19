#include "standin/server/Server.h"

#include "engine/core/Digest.h"
#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "game/runtime/VGameConfig.h"
#include "standin/server/Clubs.h"

namespace standin {
namespace {
struct Route {
    Caller caller{};
    Path::Handler handler = nullptr;
};

Dict<std::string, Route>& routes() {
    static Dict<std::string, Route> all;
    return all;
}

std::string sumOf(std::string_view body) { return Hex(Md5(body, VGameConfig::MD5_SIGING_KEY)); }

Json contentOf(const std::string& name) { return ParseJson(Resources::Text("Server/" + name + ".json").value_or("")); }

std::string inEnvelope(const Exchange& exchange) {
    Json reply{
        {"err_code", NameOf(exchange.code)}, {"err_msg", ""}, {"server_time", std::to_string(exchange.request.time)}};
    reply.update(exchange.reply);
    std::string text = PrintJson(reply);
    text.pop_back();
    for (auto& [key, value] : exchange.unparsed) text.append(",\"" + key + "\":").append(value);
    return text += '}';
}

void route(Exchange& exchange) {
    const Request& request = exchange.request;
    Route found = routes().Get(Split(request.host, '-')[0] + request.path);
    if (!found.handler)
        exchange.code = ServerErrCode::GeneralError;  // never OK: the client would grant rewards
    else if (!request.checksum.empty() && request.checksum != sumOf(request.body))
        exchange.code = ServerErrCode::ParamsError;
    else if (found.caller == Caller::Player && request.checksum.empty())
        exchange.code = ServerErrCode::ParamsError;
    else if (found.caller == Caller::Player && exchange.account.empty())
        exchange.code = ServerErrCode::InvalidToken;
    else
        found.handler(exchange);
}
}  // namespace

Path::Path(Service service, const std::string& path, Caller caller, Handler handler) {
    routes()[NameOf(service) + path] = {caller, handler};
}

const Json& Exchange::Body() {
    if (parsedBody->is_null()) *parsedBody = ParseJson(request.body);
    return *parsedBody;
}

Server::Server(const std::string& folder) : accounts(folder) {
    Json given = ParseJson(Files::Read(Files::DataFolder() + "/standin.json").value_or(""));
    settings.smsCode = TextOf(given, "smsCode", settings.smsCode);
    settings.certification = BoolOf(given, "certification");
    settings.certificationStatus = static_cast<int>(IntOf(given, "certificationStatus"));
    settings.certificationError = static_cast<int>(IntOf(given, "certificationError"));
    settings.loginExtras = ChildOf(given, "loginExtras");
    settings.calendar = contentOf("calendar");
    settings.runsEverything = BoolOf(given, "runsEverything");
    settings.redeemCodes = contentOf("redeem-codes");
    settings.people = contentOf("people");
    settings.clubs = contentOf("clubs");
    settings.strangers = StrangersOf(*settings.clubs);
    settings.lottery = contentOf("lottery");
    settings.rankRewards = contentOf("rank-rewards");
    settings.lastLevel = static_cast<int>(IntOf(contentOf("levels"), "last"));
}

Reply Server::Answer(const Request& request) {
    constexpr std::string_view bearer = "bearer ";
    std::lock_guard hold(_oneAtATime);
    if (Mirrors::IsOne(request.host)) return mirrors.Answer(request);
    std::string token = request.authorization.starts_with(bearer) ? request.authorization.substr(bearer.size()) : "";
    Json members = Json::object();
    try {
        Exchange exchange{
            .server = *this, .request = request, .account = accounts.Find("token:" + token), .reply = members};
        route(exchange);
        Reply reply;
        reply.body = exchange.withoutEnvelope ? *exchange.withoutEnvelope : inEnvelope(exchange);
        reply.checksum = sumOf(reply.body);
        return reply;
    } catch (const std::exception& error) {  // the game's own guard would tell its panel, which belongs to its thread
        Log::Error("stand-in server: {0}{1}: {2}", request.host, request.path, error.what());
        accounts.Reload();  // what it had changed by then would be kept with the next change
        return {500, "", ""};
    }
}
}  // namespace standin
