// Clubs: who is in which one, what they write, and how they help each other. Whatever a body says, the player is who
// the token names.
#include "engine/data/Json.h"
#include "standin/server/ClubLife.h"
#include "standin/server/ClubRanks.h"

namespace standin {
namespace {
// ---- who asks ----

void refuse(Exchange& exchange, ServerErrCode code) { exchange.code = code; }

// His game may believe that he is still in one that he has left on another phone.
std::optional<Club> clubThatHeMeans(Exchange& exchange) {
    auto club = Club::OfPlayerOrRefuse(exchange);
    const std::string named = TextOf(exchange.Body(), "guild_id");
    if (!club || named.empty() || named == club->Id()) return club;
    refuse(exchange, ServerErrCode::NotHaveGuildYet);
    return std::nullopt;
}

// What he tells of himself is what others see.
void remember(Exchange& exchange, const Json& told) {
    Json& known = ClubMemberState(exchange, exchange.account);
    if (known.contains("level")) NoteLevelOfTheWeek(exchange, exchange.account);
    for (const char* key : {"nick_name", "avatar", "avatar_frame", "level", "total_level", "info"})
        if (told.contains(key)) known[key] = told[key];
    exchange.server.accounts.Save();
}

// ---- founding, finding ----

void check(Exchange& exchange) {
    const auto club = Club::OfPlayer(exchange);
    exchange.reply["guild_id"] = club ? club->Id() : "";
    if (club) exchange.reply["data"] = {{"role", club->Members()[0] == exchange.account ? "leader" : "member"}};
}

const Path checking{Service::game, "/v2/guild/check", Caller::Player, check};

bool isNameTaken(Exchange& exchange, const std::string& name) {
    return std::ranges::any_of(Club::All(exchange),
                               [&](const Club& club) { return TextOf(club.kept(), "name") == name; });
}

const Path nameCheck{Service::game, "/v2/guild/check_guild_name_repeat", Caller::Player, [](Exchange& exchange) {
    if (isNameTaken(exchange, TextOf(exchange.Body(), "name"))) exchange.code = ServerErrCode::GuildNameExist;
}};

void shape(Club& club, const Json& body) {
    club.kept().update({{"name", TextOf(body, "name")},
                        {"words", TextOf(body, "desp")},
                        {"badge", IntOf(body, "badge_id")},
                        {"level", IntOf(body, "min_join_level")},
                        {"mode", IntOf(body, "allow_join")}});
}

void create(Exchange& exchange) {
    const Json& body = exchange.Body();
    if (Club::OfPlayer(exchange)) return refuse(exchange, ServerErrCode::HasJoinGuild);
    if (isNameTaken(exchange, TextOf(body, "name"))) return refuse(exchange, ServerErrCode::GuildNameExist);
    remember(exchange, ChildOf(body, "user_info"));
    Club club = Club::Found(exchange);
    shape(club, body);
    ClubLife::TellOf(exchange, club, exchange.account, exchange.request.time, ClubLife::Built);
    exchange.reply["guild_info"] = club.Info();
    exchange.server.accounts.Save();
}

const Path creating{Service::game, "/v2/guild/create", Caller::Player, create};

void update(Exchange& exchange) {
    auto club = clubThatHeMeans(exchange);
    if (!club) return;
    if (club->Members()[0] != exchange.account) return refuse(exchange, ServerErrCode::PermissionsInsufficient);
    Json body = exchange.Body();
    body["name"] = TextOf(club->kept(), "name");  // a club keeps the one with which it was founded
    shape(*club, body);
    exchange.server.accounts.Save();
}

const Path updating{Service::game, "/v2/guild/update", Caller::Player, update};

void sendInfo(Exchange& exchange) {
    const auto own = Club::OfPlayer(exchange);
    const std::string id = TextOf(exchange.Body(), "guild_id");
    const auto club = BoolOf(exchange.Body(), "is_self") ? own : Club::Find(exchange, id);
    if (club)
        exchange.reply["guild_info"] = club->Info();
    else
        exchange.code =
            BoolOf(exchange.Body(), "is_self") ? ServerErrCode::NotHaveGuildYet : ServerErrCode::NoSuchGuild;
}

const Path info{Service::game, "/v2/guild/get_guild_info", Caller::Player, sendInfo};

const Path memberInfo{Service::game, "/v2/guild/update_member_info", Caller::Player,
                      [](Exchange& exchange) { remember(exchange, exchange.Body()); }};
const Path memberRecord{Service::game, "/v2/guild/update_member_record", Caller::Player,
                        [](Exchange& exchange) { remember(exchange, exchange.Body()); }};

bool isOpenTo(Exchange& exchange, const Club& club) {
    const int64_t level = IntOf(ClubMemberState(exchange, exchange.account), "level");
    return IntOf(club.kept(), "mode") != Club::Closed && club.Members().Count() < Club::MostMembers &&
           level >= IntOf(club.kept(), "level");
}

void list(Exchange& exchange) {
    const int64_t most = IntOf(exchange.Body(), "max_guild_count", 10);
    Json& clubs = exchange.reply["guild_info"] = Json::array();
    for (const Club& club : Club::All(exchange))
        if (std::ssize(clubs) < most && isOpenTo(exchange, club)) clubs.push_back(club.Info());
}

const Path listing{Service::game, "/v2/guild/list", Caller::Player, list};

void search(Exchange& exchange) {
    const std::string query = TextOf(exchange.Body(), "query");
    Json& clubs = exchange.reply["guild_info"] = Json::array();
    for (const Club& club : Club::All(exchange))
        if (club.Id() == query || TextOf(club.kept(), "name").find(query) != std::string::npos)
            clubs.push_back(club.Info());
}

const Path searching{Service::game, "/v2/guild/search", Caller::Player, search};

// ---- joining, leaving ----

// OK, or why not; after a removal the reply says how long he has to wait.
ServerErrCode mayJoinAny(Exchange& exchange) {
    constexpr int64_t waitAfterRemoval = 3600;
    if (Club::OfPlayer(exchange)) return ServerErrCode::HasJoinGuild;
    const int64_t removed = IntOf(ClubMemberState(exchange, exchange.account), "removed");
    const int64_t wait = removed + waitAfterRemoval - exchange.request.time;
    if (wait <= 0) return ServerErrCode::OK;  // also when nobody has ever removed him
    exchange.reply["kick_out_cd"] = wait;
    return ServerErrCode::HasBeenKickoutRecent;
}

ServerErrCode mayJoin(Exchange& exchange, const Club& club) {
    if (club.Members().Count() >= Club::MostMembers) return ServerErrCode::GuildMemberMax;
    if (IntOf(club.kept(), "mode") == Club::Closed) return ServerErrCode::CannotJoinGuild;
    return isOpenTo(exchange, club) ? ServerErrCode::OK : ServerErrCode::GuildJoinNeedLevelNotEnough;
}

void enter(Exchange& exchange, Club& club) {
    ClubLife::GoOn(exchange, club);  // else what was before him would be told after it
    club.Join(exchange.account, exchange.request.time);
    ClubLife::TellOf(exchange, club, exchange.account, exchange.request.time, ClubLife::Joined);
    exchange.reply["guild_id"] = club.Id();
    exchange.server.accounts.Save();
}

void join(Exchange& exchange) {
    remember(exchange, ChildOf(exchange.Body(), "info"));
    exchange.code = mayJoinAny(exchange);
    if (exchange.code != ServerErrCode::OK) return;
    auto club = Club::Find(exchange, TextOf(exchange.Body(), "join_guild_id"));
    if (!club) return refuse(exchange, ServerErrCode::NoSuchGuild);
    exchange.code = mayJoin(exchange, *club);
    if (exchange.code == ServerErrCode::OK) enter(exchange, *club);
}

const Path joining{Service::game, "/v2/guild/join", Caller::Player, join};

void joinAny(Exchange& exchange) {
    remember(exchange, ChildOf(exchange.Body(), "info"));
    exchange.code = mayJoinAny(exchange);
    if (exchange.code != ServerErrCode::OK) return;
    for (Club& club : Club::All(exchange)) {
        if (!isOpenTo(exchange, club)) continue;
        enter(exchange, club);
        exchange.reply["guild_info"] = club.Info();
        return;
    }
    exchange.code = ServerErrCode::CannotJoinGuild;
}

const Path joiningAny{Service::game, "/v2/guild/random_join", Caller::Player, joinAny};

void leave(Exchange& exchange) {
    auto club = clubThatHeMeans(exchange);
    if (!club) return;
    const std::string named = TextOf(exchange.Body(), "member_id");
    const bool isOther = !named.empty() && named != exchange.account;
    if (isOther && club->Members()[0] != exchange.account)
        return refuse(exchange, ServerErrCode::PermissionsInsufficient);
    if (isOther && !club->Has(named)) return refuse(exchange, ServerErrCode::MemberNotInGuild);
    const std::string leaver = isOther ? named : exchange.account;
    LeaveContest(exchange, *club, leaver);
    club->Remove(leaver, exchange.request.time, isOther);
    exchange.server.accounts.Save();
}

const Path leaving{Service::game, "/v2/guild/leave", Caller::Player, leave};

// ---- the chat ----

Json stateOf(const Exchange& exchange, const Club& club, const Json& call) {
    const Json& helpers = call["helpers"];
    return {{"guild_id", club.Id()},
            {"user_id", call["creator"]},
            {"creator", call["creator"]},
            {"support_id", call["id"]},
            {"cur_progress", helpers.size()},
            {"max_progress", ClubLife::HelpersNeeded},
            {"create_time", call["time"]},
            {"is_supported", std::ranges::find(helpers, Json(exchange.account)) != helpers.end()},
            {"helper_list", helpers}};
}

void sendMessages(Exchange& exchange, Club& club, int64_t after) {
    Json messages = Json::array(), leftOnes = Json::array();
    List<std::string> known = club.Members();
    for (Json message : club.kept()["messages"]) {
        if (IntOf(message, "global_seq_id") <= after) continue;
        if (message.contains("call")) {
            const Json& call = ChildOf(ClubLife::Calls(club), message["call"].dump().c_str());
            message["extra"] = stateOf(exchange, club, call);
            message.erase("call");
        }
        if (const std::string writer = TextOf(message, "user_id"); !known.Contains(writer)) {
            known.push_back(writer);
            leftOnes.push_back(LookOfMember(exchange, writer));
            leftOnes.back()["user_id"] = writer;
        }
        messages.push_back(std::move(message));
    }
    constexpr int oneInHowMany = 3;
    exchange.reply.update({{"new_chat_infos", std::move(messages)},
                           {"left_user_data", std::move(leftOnes)},
                           {"active_member_count", 1 + club.Members().Count() / oneInHowMany}});
}

void tellNews(Exchange& exchange) {
    auto club = clubThatHeMeans(exchange);
    if (!club) return;
    const Json& messages = club->kept()["messages"];
    const int64_t latest = messages.empty() ? 0 : IntOf(messages.back(), "global_seq_id");
    const int64_t known = IntOf(exchange.Body(), "global_seq_id");
    auto isNew = [known](const Json& message) { return IntOf(message, "global_seq_id") > known; };
    exchange.reply.update({{"has_new_message", latest > known},
                           {"latest_seq_id", latest},
                           {"new_chat_msg_num", std::ranges::count_if(messages, isNew)},
                           {"support_refresh_time", IntOf(club->kept(), "helped")}});
}

const Path news{Service::game, "/v2/guild/chat_new_message", Caller::Player, tellNews};

const Path chat{Service::game, "/v2/guild/get_chat_list", Caller::Player, [](Exchange& exchange) {
    if (auto club = clubThatHeMeans(exchange)) sendMessages(exchange, *club, IntOf(exchange.Body(), "global_seq_id"));
}};

// A gift is posted once for each purchase.
bool isPosted(const Club& club, const Json& gift) {
    const std::string purchase = TextOf(gift, "iap_trans_id");
    return !purchase.empty() && std::ranges::any_of(club.kept()["messages"], [&](const Json& message) {
        return TextOf(ChildOf(message, "battle_pass_gift"), "iap_trans_id") == purchase;
    });
}

void takeMessages(Exchange& exchange) {
    auto club = clubThatHeMeans(exchange);
    if (!club) return;
    const int64_t now = exchange.request.time;
    for (const Json& sent : ChildOf(exchange.Body(), "chat_info")) {
        const Json& gift = ChildOf(sent, "battle_pass_gift");
        if (IntOf(sent, "msg_type") == ClubLife::Text) {
            club->Write(exchange.account, ClubLife::Text, now, {{"content", TextOf(sent, "content")}});
            ClubLife::Answer(exchange, *club);
        } else if (!gift.is_null() && !isPosted(*club, gift)) {
            club->Write(exchange.account, ClubLife::Gift, now, {{"battle_pass_gift", gift}, {"takers", Json::array()}});
        }
    }
    const Json& messages = club->kept()["messages"];
    if (!messages.empty()) exchange.reply["self_seq_id"] = messages.back()["global_seq_id"];
    sendMessages(exchange, *club, IntOf(exchange.Body(), "cur_seq_id"));
    exchange.server.accounts.Save();
}

const Path sending{Service::game, "/v2/guild/send_chat_message", Caller::Player, takeMessages};

const Path reporting{Service::game, "/v2/guild/report_chat", Caller::Player, [](Exchange&) {}};

void takeGift(Exchange& exchange) {
    auto club = clubThatHeMeans(exchange);
    if (!club) return;
    for (Json& message : club->kept()["messages"]) {
        if (message["global_seq_id"] != IntOf(exchange.Body(), "chat_seq_id")) continue;
        Json& gift = message["battle_pass_gift"];
        Json& takers = message["takers"];
        const bool hasTaken = std::ranges::find(takers, Json(exchange.account)) != takers.end();
        if (!hasTaken && std::ssize(takers) >= IntOf(gift, "max_award_times"))
            return refuse(exchange, ServerErrCode::ChatGiftReceivedLimit);
        if (!hasTaken) takers.push_back(exchange.account);  // else the answer was lost: his save knows what he has had
        gift["cur_award_times"] = takers.size();
        exchange.reply.update({{"create_user_id", message["user_id"]}, {"battle_pass_id", gift["battle_pass_id"]}});
        return exchange.server.accounts.Save();
    }
    exchange.code = ServerErrCode::ChatGiftReceivedLimit;
}

const Path takingGift{Service::game, "/v2/guild/receive_chat_gift", Caller::Player, takeGift};

// ---- energy ----

// A call of his that still waits for helpers: his other phone has made it, or the answer was lost.
const Json* openCall(const Exchange& exchange, Club& club) {
    constexpr int64_t pause = 4 * 3600;  // then his game lets him call again
    for (const auto& [id, call] : ClubLife::Calls(club).items())
        if (TextOf(call, "creator") == exchange.account && IntOf(call, "time") + pause > exchange.request.time &&
            call["helpers"].size() < ClubLife::HelpersNeeded)
            return &call;
    return nullptr;
}

void call(Exchange& exchange) {
    auto club = clubThatHeMeans(exchange);
    if (!club) return;
    if (ClubLife::HasHadAll(exchange, exchange.account, exchange.request.time))
        return refuse(exchange, ServerErrCode::SupportAwardReachDailyLimit);
    const Json* open = openCall(exchange, *club);
    const Json& call = open ? *open : ClubLife::CallForEnergy(*club, exchange.account, exchange.request.time);
    exchange.reply["support_status"] = stateOf(exchange, *club, call);
    exchange.server.accounts.Save();
}

const Path calling{Service::game, "/v2/guild/create_support", Caller::Player, call};

void sendCalls(Exchange& exchange) {
    auto club = clubThatHeMeans(exchange);
    if (!club) return;
    exchange.reply["daily_get_award_count"] =
        ClubLife::HelpsOfTheDay(exchange, exchange.account, exchange.request.time);
    Json& all = exchange.reply["support_statuses"] = Json::array();
    for (const auto& [id, call] : ClubLife::Calls(*club).items()) all.push_back(stateOf(exchange, *club, call));
}

const Path calls{Service::game, "/v2/guild/get_support_info", Caller::Player, sendCalls};

void help(Exchange& exchange) {
    auto club = clubThatHeMeans(exchange);
    if (!club) return;
    Json& calls = ClubLife::Calls(*club);
    const std::string id = std::to_string(IntOf(exchange.Body(), "support_id"));
    if (!calls.contains(id) || calls[id]["helpers"].size() >= ClubLife::HelpersNeeded)
        return refuse(exchange, ServerErrCode::SupportExpired);
    if (BoolOf(stateOf(exchange, *club, calls[id]), "is_supported"))
        return refuse(exchange, ServerErrCode::CannotSupportRepeated);
    if (ClubLife::HasHadAll(exchange, TextOf(calls[id], "creator"), exchange.request.time))
        return refuse(exchange, ServerErrCode::SupportAwardReachDailyLimit);
    ClubLife::Help(exchange, *club, calls[id], exchange.account, exchange.request.time);
    exchange.reply["support_status"] = stateOf(exchange, *club, calls[id]);
    exchange.server.accounts.Save();
}

const Path helping{Service::game, "/v2/guild/help_support_info", Caller::Player, help};
}  // namespace
}  // namespace standin
