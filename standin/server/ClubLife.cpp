#include "standin/server/ClubLife.h"

#include "engine/core/Digest.h"
#include "engine/data/Json.h"
#include "standin/server/Calendar.h"
#include "standin/server/Mails.h"

namespace standin {
namespace {
constexpr int64_t MINUTE = 60, HOUR = 3600, DAY = 86400;
constexpr int64_t ZONE = 8 * HOUR;  // ahead of UTC: all live in China

// The same minute of the same club always brings the same numbers (SplitMix64).
class Chance {
public:
    Chance(const Club& club, int64_t time) : _seed(std::hash<std::string>()(club.Id()) ^ static_cast<size_t>(time)) {}
    size_t Below(size_t count) {
        _seed += 0x9e3779b97f4a7c15;
        size_t mixed = (_seed ^ _seed >> 30) * 0xbf58476d1ce4e5b9;
        mixed = (mixed ^ mixed >> 27) * 0x94d049bb133111eb;
        return (mixed ^ mixed >> 31) % count;
    }
    bool OneIn(size_t count) { return Below(count) == 0; }

private:
    size_t _seed;
};

List<std::string> inventedIn(Exchange& exchange, const Club& club) {
    List<std::string> ids;
    for (const std::string& id : club.Members())
        if (FindPerson(exchange, id)) ids.push_back(id);
    return ids;
}

void say(Exchange& exchange, Club& club, const std::string& member, int64_t time, const char* occasion,
         Chance& chance) {
    const Json& lines = ChildOf(ChildOf(*exchange.server.settings.clubs, "lines"), occasion);
    if (lines.empty()) return;
    const auto text = lines[chance.Below(lines.size())].get<std::string>();
    club.Write(member, ClubLife::Text, time, {{"content", UrlEncode(text)}});
}

const char* occasionAt(int64_t time) {
    const int64_t hour = (time + ZONE) % DAY / HOUR;
    if (hour < 7) return nullptr;  // they sleep
    return hour < 10 ? "morning" : hour < 18 ? "day" : hour < 22 ? "evening" : "night";
}

// ---- those who come and go ----

std::string somebodyWithoutAClub(Exchange& exchange, Chance& chance) {
    List<std::string> free;
    for (const Json& line : *exchange.server.settings.strangers)
        if (const std::string id = TextOf(line, "id"); !Club::Of(exchange, id)) free.push_back(id);
    return free.empty() ? "" : free[chance.Below(free.size())];
}

void comeAndGo(Exchange& exchange, Club& club, int64_t time, Chance& chance) {
    constexpr size_t minutesBetweenTheFirst = 8, minutesBetweenOthers = 2500, minutesUntilOneLeaves = 8000;
    constexpr int few = 5, comfortable = 24, tooFewToLeave = 8;
    const int count = club.Members().Count();
    const bool isOpen = IntOf(club.kept(), "mode") != Club::Closed;
    if (isOpen && count < comfortable && chance.OneIn(count < few ? minutesBetweenTheFirst : minutesBetweenOthers)) {
        const std::string newcomer = somebodyWithoutAClub(exchange, chance);
        if (newcomer.empty()) return;
        club.Join(newcomer, time);
        ClubLife::TellOf(exchange, club, newcomer, time, ClubLife::Joined);
    } else if (count > tooFewToLeave && chance.OneIn(minutesUntilOneLeaves)) {
        const List<std::string> members = inventedIn(exchange, club);
        if (!members.empty()) club.Remove(members.back(), time, false);
    }
}

// ---- helping ----

void helpOthers(Exchange& exchange, Club& club, const List<std::string>& members, int64_t time, Chance& chance) {
    constexpr size_t minutesForAnInvented = 20;
    for (auto& [id, call] : ClubLife::Calls(club).items()) {
        if (call["helpers"].size() >= ClubLife::HelpersNeeded || time < IntOf(call, "time") + MINUTE / 2) continue;
        const std::string creator = TextOf(call, "creator");
        const bool isReal = !FindPerson(exchange, creator);
        if (isReal ? ClubLife::HasHadAll(exchange, creator, time) : !chance.OneIn(minutesForAnInvented)) continue;
        const std::string helper = members[chance.Below(members.size())];
        const auto& helpers = call["helpers"];
        if (helper != creator && std::ranges::find(helpers, Json(helper)) == helpers.end())
            ClubLife::Help(exchange, club, call, helper, time);
    }
}

void liveAMinute(Exchange& exchange, Club& club, int64_t time) {
    constexpr size_t minutesBetweenTextsOfOne = 700, minutesBetweenCalls = 170;
    Chance chance(club, time);
    comeAndGo(exchange, club, time, chance);
    const char* occasion = occasionAt(time);
    const List<std::string> members = inventedIn(exchange, club);
    if (!occasion || members.empty()) return;
    const std::string somebody = members[chance.Below(members.size())];
    const bool somebodyWrites = chance.Below(minutesBetweenTextsOfOne) < members.size();
    if (somebodyWrites) say(exchange, club, somebody, time, occasion, chance);
    if (chance.OneIn(minutesBetweenCalls)) ClubLife::CallForEnergy(club, somebody, time);
    helpOthers(exchange, club, members, time, chance);
}

void sayWhatIsDue(Exchange& exchange, Club& club, int64_t until) {
    auto& due = club.kept()["due"].get_ref<Json::array_t&>();
    std::ranges::stable_sort(due, {}, [](const Json& answer) { return IntOf(answer, "time"); });
    std::erase_if(due, [&](const Json& answer) {
        const int64_t time = IntOf(answer, "time");
        if (time > until) return false;
        Chance chance(club, time);
        say(exchange, club, TextOf(answer, "member"), time, "answers", chance);
        return true;
    });
}
}  // namespace

void ClubLife::GoOn(Exchange& exchange, Club& club) {
    constexpr int64_t mostAtOnce = 2 * DAY;  // nobody reads what came before
    const int64_t now = exchange.request.time;
    int64_t lived = std::max(IntOf(club.kept(), "lived"), now - mostAtOnce);
    if (club.kept()["messages"].empty()) lived = now - DAY;  // a real member has come into it for the first time
    const int64_t before = lived;
    for (; lived + MINUTE <= now; lived += MINUTE) {
        sayWhatIsDue(exchange, club, lived + MINUTE);
        liveAMinute(exchange, club, lived + MINUTE);
    }
    sayWhatIsDue(exchange, club, now);
    club.kept()["lived"] = lived;
    if (lived != before) exchange.server.accounts.Save();
}

void ClubLife::TellOf(Exchange& exchange, Club& club, const std::string& member, int64_t time, News news) {
    const Json look = LookOfMember(exchange, member);
    club.Write(member, Line, time, {{"extra", {{"sysType", news}, {"nick_name", look["nick_name"]}}}});
}

void ClubLife::Answer(Exchange& exchange, Club& club) {
    constexpr int64_t quickest = 15, span = 60;
    const List<std::string> members = inventedIn(exchange, club);
    if (members.empty() || !occasionAt(exchange.request.time)) return;
    Chance chance(club, exchange.request.time);
    for (size_t answers = 1 + chance.Below(2); answers > 0; --answers) {
        const int64_t time = exchange.request.time + quickest + static_cast<int64_t>(chance.Below(span));
        club.kept()["due"].push_back({{"time", time}, {"member", members[chance.Below(members.size())]}});
    }
}

// ---- energy ----

Json& ClubLife::Calls(Club& club) { return club.kept()["calls"]; }

Json& ClubLife::CallForEnergy(Club& club, const std::string& creator, int64_t time) {
    Json& message = club.Write(creator, Call, time, Json::object());
    const int64_t id = IntOf(message, "global_seq_id");
    message["call"] = id;
    Json& call = Calls(club)[std::to_string(id)];
    call = {{"id", id}, {"creator", creator}, {"time", time}, {"helpers", Json::array()}};
    club.kept()["helped"] = IntOf(club.kept(), "helped") + 1;
    return call;
}

void ClubLife::Help(Exchange& exchange, Club& club, Json& call, const std::string& helper, int64_t time) {
    call["helpers"].push_back(helper);
    club.kept()["helped"] = IntOf(club.kept(), "helped") + 1;
    club.NoteHelp(helper, time);
    const std::string creator = TextOf(call, "creator");
    if (FindPerson(exchange, creator)) return;
    ClubMemberState(exchange, creator)["energy"].push_back({{"from", helper}, {"time", time}});
    const Json look = LookOfMember(exchange, helper);
    constexpr int energyItem = 3;
    PutMail(exchange, creator,
            {{"type", "guild_help"},
             {"from", {{"id", helper}, {"name", look["nick_name"]}, {"img", look["avatar"]}}},
             {"data", {{"rewards", {{{"id", energyItem}, {"count", 1}}}}}}});
}

int64_t ClubLife::HelpsOfTheDay(Exchange& exchange, const std::string& account, int64_t time) {
    const Json& energy = ChildOf(ClubMemberState(exchange, account), "energy");
    return std::ranges::count_if(energy,
                                 [&](const Json& one) { return GameDayAt(IntOf(one, "time")) == GameDayAt(time); });
}

bool ClubLife::HasHadAll(Exchange& exchange, const std::string& account, int64_t time) {
    return !FindPerson(exchange, account) && HelpsOfTheDay(exchange, account, time) >= MostHelpsADay;
}
}  // namespace standin
