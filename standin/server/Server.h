// Stands in for the game server and the maker's other services: it turns a request into a reply, on the real wire.
// A feature adds its paths in a file of its own:
//
//   static void listMails(Exchange& exchange) { exchange.reply["mails"] = Json::array(); }
//   static const Path mails{Service::game, "/v2/mail/list", Caller::Player, listMails};
//
// With a window handlers run on another thread, one at a time: they touch nothing of the game.
#pragma once
#include <mutex>

#include "engine/core/Dict.h"
#include "engine/core/List.h"
#include "engine/core/NamedEnum.h"
#include "engine/data/JsonFwd.h"
#include "game/network/NetworkTypes.h"
#include "standin/server/Accounts.h"
#include "standin/server/Mirrors.h"

namespace standin {
// By the first word of their placeholder addresses.
NAMED_ENUM(Service, game, data, share, events, certification, marketing, content)

struct Request {
    std::string host;  // "game-1", "certification"
    std::string path, query;
    std::string_view body;
    std::string fileName;  // of an upload
    std::string authorization, checksum, range;
    int64_t time = 0;  // seconds since 1970
};

struct Reply {
    int status = 200;
    std::string body;
    std::string checksum;  // empty: it is not signed
};

// Tests may set all of it, and "standin.json" of the data folder those for which no other file is named.
struct Settings {
    std::string smsCode = "1234";
    bool certification = false;
    int certificationStatus = 0;  // what checks and queries find: 0 certified, 1 pending, 2 refused
    int certificationError = 0;
    JsonValue loginExtras;        // merged into every login's reply
    JsonValue calendar;           // content/Server/calendar.json
    bool runsEverything = false;  // every line of the calendar, without its pauses
    JsonValue redeemCodes;        // content/Server/redeem-codes.json
    JsonValue people;             // content/Server/people.json
    JsonValue clubs;              // content/Server/clubs.json
    JsonValue strangers;          // StrangersOf(clubs), in the form of people
    JsonValue lottery;            // content/Server/lottery.json
    JsonValue rankRewards;        // content/Server/rank-rewards.json
    int lastLevel = 0;            // content/Server/levels.json
};

class Server;

struct Exchange {
    Server& server;
    const Request& request;
    std::string account;  // that the token leads to; empty when it leads nowhere

    const Json& Body();  // parsed when it is first asked for: never ask it of a save
    ServerErrCode code = ServerErrCode::OK;
    Json& reply;                                   // the envelope is added to it
    Dict<std::string, std::string> unparsed{};     // more members of the reply, as JSON texts
    std::optional<std::string> withoutEnvelope{};  // the whole body, in place of reply and envelope

    JsonValue parsedBody{};
};

enum class Caller { Anyone, Player };  // a Player's path needs a known token and a checksum

struct Path {
    using Handler = void (*)(Exchange&);
    Path(Service service, const std::string& path, Caller caller, Handler handler);
};

class Server {
public:
    // A player may try a change of accounts with this number.
    static constexpr const char* ReadyMobile = "10000000000";

    explicit Server(const std::string& folder);
    Reply Answer(const Request& request);  // on any thread
    // For who reads or changes the state without a request.
    std::unique_lock<std::mutex> Alone() { return std::unique_lock(_oneAtATime); }

    Settings settings;
    Accounts accounts;
    Mirrors mirrors;

private:
    std::mutex _oneAtATime;
};
}  // namespace standin
