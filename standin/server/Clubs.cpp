#include "standin/server/Clubs.h"

#include "engine/data/Json.h"
#include "standin/server/Boards.h"
#include "standin/server/ClubLife.h"
#include "standin/server/Profiles.h"

namespace standin {
namespace {
constexpr int LAST_INVENTED = 8000;  // those that players found are numbered from here on

std::string idOfStranger(const std::string& club, int number) { return Format("{0}{1:D2}", club, number); }

// ---- the state: "all" by id, "players" by account, "messages" and "founded" are counters ----

Json clubFrom(const Json& line, int64_t time) {
    constexpr int64_t betweenJoins = 86400;
    Json members = Json::array();
    List<std::string> ids;
    for (const Json& id : ChildOf(line, "people")) ids.push_back(id.get<std::string>());
    for (int number = 1; number <= std::ssize(ChildOf(line, "others")); ++number)
        ids.push_back(idOfStranger(TextOf(line, "id"), number));
    int64_t joined = time - betweenJoins * ids.Count();
    for (const std::string& id : ids) members.push_back({{"id", id}, {"joined", joined += betweenJoins}, {"helps", 0}});
    return {{"id", TextOf(line, "id")},      {"name", TextOf(line, "name")},  {"words", TextOf(line, "words")},
            {"badge", IntOf(line, "badge")}, {"level", IntOf(line, "level")}, {"mode", IntOf(line, "mode")},
            {"members", std::move(members)}, {"messages", Json::array()},     {"lived", time}};
}

Json& state(Exchange& exchange) {
    Json& state = exchange.server.accounts.State("clubs");
    if (state.contains("all")) return state;
    state = {{"all", Json::object()}, {"players", Json::object()}, {"messages", 0}, {"founded", 0}};
    for (const Json& line : ChildOf(*exchange.server.settings.clubs, "clubs"))
        state["all"][TextOf(line, "id")] = clubFrom(line, exchange.request.time);
    return state;
}

std::string fallback(const std::string& text, const std::string& otherwise) { return text.empty() ? otherwise : text; }

int64_t helpsOfTheWeek(const Json& member, int64_t time) {
    return IntOf(member, "helpWeek") == Board::MondayBefore(time) ? IntOf(member, "helps") : 0;
}
}  // namespace

// ---- strangers ----

JsonValue StrangersOf(const Json& clubs) {
    Json all = Json::array();
    auto add = [&](const std::string& club, int number, const Json& name, int64_t leastLevel) {
        constexpr int highestLevel = 57, pictures = 8, frames = 5;
        // Instead of chance: at each start he is the same.
        const int any = (std::stoi(club) % 1000 * 37 + number * 101) % 997;
        const auto span = static_cast<int>(highestLevel + 1 - leastLevel);
        all.push_back({{"id", idOfStranger(club, number)},
                       {"name", name},
                       {"picture", 1 + any % pictures},
                       {"frame", 1 + any % frames},
                       {"level", leastLevel + any % span},
                       {"levelsADay", 0.5 + any % 5 * 0.5},
                       {"pass", any % 4 == 0}});
    };
    for (const Json& club : ChildOf(clubs, "clubs")) {
        int number = 0;
        for (const Json& name : ChildOf(club, "others")) add(TextOf(club, "id"), ++number, name, IntOf(club, "level"));
    }
    constexpr const char* noClub = "7900";  // only their ids begin with it
    constexpr int64_t levelOfClubs = 30;
    int number = 0;
    for (const Json& name : ChildOf(clubs, "newcomers")) add(noClub, ++number, name, levelOfClubs);
    return all;
}

// ---- which one ----

// All keys are there from now on: one that came later would move the others, to which somebody may hold references.
Club::Club(Exchange& exchange, Json& kept) : _exchange(&exchange), _kept(&kept) {
    static const Json others{{"due", Json::array()}, {"calls", Json::object()}, {"helped", 0}};
    for (const auto& [key, value] : others.items())
        if (ChildOf(kept, key.c_str()).is_null()) kept[key] = value;
}

List<Club> Club::All(Exchange& exchange) {
    List<Club> clubs;
    for (auto& [id, kept] : state(exchange)["all"].items()) clubs.push_back(Club(exchange, kept));
    return clubs;
}

std::optional<Club> Club::Find(Exchange& exchange, const std::string& id) {
    Json& all = state(exchange)["all"];
    if (!all.contains(id)) return std::nullopt;
    return Club(exchange, all[id]);
}

std::optional<Club> Club::Of(Exchange& exchange, const std::string& member) {
    for (const Club& club : All(exchange))
        if (club.Has(member)) return club;
    return std::nullopt;
}

std::optional<Club> Club::OfPlayer(Exchange& exchange) {
    auto club = Of(exchange, exchange.account);
    if (club) ClubLife::GoOn(exchange, *club);
    return club;
}

std::optional<Club> Club::OfPlayerOrRefuse(Exchange& exchange) {
    auto club = OfPlayer(exchange);
    if (!club) exchange.code = ServerErrCode::NotHaveGuildYet;
    return club;
}

Club Club::Found(Exchange& exchange) {
    Json& clubs = state(exchange);
    const int64_t number = IntOf(clubs, "founded") + 1;
    clubs["founded"] = number;
    const std::string id = std::to_string(LAST_INVENTED + number);
    clubs["all"][id] = clubFrom({{"id", id}}, exchange.request.time);
    Club club(exchange, clubs["all"][id]);
    club.Join(exchange.account, exchange.request.time);
    return club;
}

// ---- its members ----

std::string Club::Id() const { return TextOf(*_kept, "id"); }
bool Club::IsFounded() const { return std::stoi(Id()) > LAST_INVENTED; }

List<std::string> Club::Members() const {
    List<std::string> ids;
    for (const Json& member : (*_kept)["members"]) ids.push_back(TextOf(member, "id"));
    return ids;
}

bool Club::Has(const std::string& member) const { return Members().Contains(member); }

void Club::Join(const std::string& member, int64_t time) {
    (*_kept)["members"].push_back({{"id", member}, {"joined", time}, {"helps", 0}});
}

void Club::Remove(const std::string& member, int64_t time, bool forced) {
    Json& members = (*_kept)["members"];
    const bool hasLed = TextOf(members[0], "id") == member;
    std::erase_if(members.get_ref<Json::array_t&>(), [&](const Json& one) { return TextOf(one, "id") == member; });
    if (forced) ClubMemberState(*_exchange, member)["removed"] = time;
    if (members.empty()) {
        state(*_exchange)["all"].erase(Id());
        return;
    }
    ClubLife::TellOf(*_exchange, *this, member, time, forced ? ClubLife::Expelled : ClubLife::Left);
    if (hasLed) ClubLife::TellOf(*_exchange, *this, TextOf(members[0], "id"), time, ClubLife::NewLeader);
}

void Club::NoteHelp(const std::string& member, int64_t time) {
    for (Json& one : (*_kept)["members"])
        if (TextOf(one, "id") == member)
            one.update({{"helps", helpsOfTheWeek(one, time) + 1}, {"helpWeek", Board::MondayBefore(time)}});
}

Json& ClubMemberState(Exchange& exchange, const std::string& account) {
    Json& players = state(exchange)["players"];
    if (!players.contains(account)) players[account] = Json::object();
    return players[account];
}

void NoteLevelOfTheWeek(Exchange& exchange, const std::string& account) {
    Json& member = ClubMemberState(exchange, account);
    const int64_t present = Board::MondayBefore(exchange.request.time);
    if (IntOf(member, "week") == present) return;
    member["week"] = present;
    member["levelThen"] = IntOf(member, "level");
}

int64_t LevelsOfThisWeek(Exchange& exchange, const std::string& account) {
    const Json& member = ClubMemberState(exchange, account);
    const bool isNoted = IntOf(member, "week") == Board::MondayBefore(exchange.request.time);
    return isNoted ? IntOf(member, "level") - IntOf(member, "levelThen") : 0;
}

// ---- as clients read it ----

Json LookOfMember(Exchange& exchange, const std::string& member) {
    if (const auto person = FindPerson(exchange, member))
        return {{"nick_name", person->name},
                {"avatar", std::to_string(person->picture)},
                {"avatar_frame", std::to_string(person->frame)}};
    const Json& told = ClubMemberState(exchange, member);
    return {{"nick_name", TextOf(told, "nick_name")},
            {"avatar", TextOf(told, "avatar")},
            {"avatar_frame", fallback(TextOf(told, "avatar_frame"), "1")}};
}

Json Club::infoOf(const std::string& member, const Json& line) const {
    const auto person = FindPerson(*_exchange, member);
    Json info{{"user_id", member},
              {"role", TextOf((*_kept)["members"][0], "id") == member ? "leader" : "member"},
              {"weekly_help_count", helpsOfTheWeek(line, _exchange->request.time)},
              {"join_time", IntOf(line, "joined")}};
    info.update(LookOfMember(*_exchange, member));
    if (person) {
        info.update({{"level", person->level},
                     {"total_level", person->level},
                     {"info", {{"is_bought_credit", BoolOf(person->line, "pass")}}}});
        return info;
    }
    const Json& told = ClubMemberState(*_exchange, member);
    info.update({{"level", IntOf(told, "level")}, {"total_level", IntOf(told, "level")}});
    if (told.contains("info")) info["info"] = told["info"];
    return info;
}

Json Club::Info(bool withMembers) const {
    int64_t helps = 0;
    Json members = Json::array();
    for (const Json& line : (*_kept)["members"]) {
        helps += helpsOfTheWeek(line, _exchange->request.time);
        if (withMembers) members.push_back(infoOf(TextOf(line, "id"), line));
    }
    Json info{{"badge_id", IntOf(*_kept, "badge")},
              {"guild_id", Id()},
              {"name", TextOf(*_kept, "name")},
              {"desp", TextOf(*_kept, "words")},
              {"min_join_level", IntOf(*_kept, "level")},
              {"current_member_count", (*_kept)["members"].size()},
              {"max_member_count", MostMembers},
              {"allow_join", IntOf(*_kept, "mode")},
              {"weekly_help_count", helps}};
    if (withMembers) info["member_info"] = std::move(members);
    return info;
}

Json& Club::Write(const std::string& member, int kind, int64_t time, const Json& more) {
    Json& clubs = state(*_exchange);
    const int64_t number = IntOf(clubs, "messages") + 1;
    clubs["messages"] = number;
    Json& messages = (*_kept)["messages"];
    if (messages.size() >= MostMessages) {
        Json& calls = (*_kept)["calls"];  // each has the number of its message
        while (!calls.empty() && IntOf(*calls.begin(), "id") <= IntOf(messages[0], "global_seq_id"))
            calls.erase(calls.begin());
        messages.erase(messages.begin());
    }
    messages.push_back(
        {{"global_seq_id", number}, {"user_id", member}, {"msg_type", kind}, {"create_time", time}, {"content", ""}});
    messages.back().update(more);
    return messages.back();
}
}  // namespace standin
