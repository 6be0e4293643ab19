// How clubs stand among each other. "brand_total" counts the levels of all members, "brand_weekly" those of this week.
#include "engine/data/Json.h"
#include "standin/server/Calendar.h"
#include "standin/server/Clubs.h"

namespace standin {
namespace {
double daysOfThisWeek(const Exchange& exchange) {
    constexpr int64_t day = 86400, week = 7 * day, firstMonday = 4 * day;  // 5 January 1970
    return static_cast<double>((exchange.request.time - firstMonday) % week) / day;
}

int64_t pointsOf(Exchange& exchange, const std::string& rankId, const std::string& member) {
    const auto person = FindPerson(exchange, member);
    if (rankId == "brand_total") return person ? person->level : IntOf(ClubMemberState(exchange, member), "level");
    if (person) return static_cast<int64_t>(NumberOf(person->line, "levelsADay") * daysOfThisWeek(exchange));
    return LevelsOfThisWeek(exchange, member);
}

Json rowOf(Exchange& exchange, const std::string& rankId, const Club& club) {
    const Json info = club.Info(false);
    int64_t score = 0;
    for (const std::string& member : club.Members()) score += pointsOf(exchange, rankId, member);
    return {{"guild_id", club.Id()},
            {"name", info["name"]},
            {"badge_id", info["badge_id"]},
            {"member_count", info["current_member_count"]},
            {"score", score}};
}

void sendClubRanks(Exchange& exchange) {
    const Json& body = exchange.Body();
    const std::string rankId = TextOf(body, "rank_id");
    std::vector<Json> rows;
    for (const Club& club : Club::All(exchange)) rows.push_back(rowOf(exchange, rankId, club));
    std::ranges::stable_sort(rows, std::greater{}, [](const Json& row) { return IntOf(row, "score"); });

    const auto own = Club::OfPlayer(exchange);
    const int64_t last = IntOf(body, "end", std::ssize(rows));
    Json list = Json::array();
    for (int64_t place = 0; place < std::ssize(rows); ++place) {
        Json& row = rows[static_cast<size_t>(place)];
        row["rank"] = place;
        if (own && TextOf(row, "guild_id") == own->Id()) exchange.reply["self_data"] = row;
        if (place >= IntOf(body, "start") && place <= last) list.push_back(row);
    }
    exchange.reply["rank_id"] = rankId;
    exchange.reply["rank_data"] = std::move(list);
}
const Path clubRanks{Service::game, "/v2/guild/get_guild_rank_list", Caller::Player, sendClubRanks};
}  // namespace
}  // namespace standin
