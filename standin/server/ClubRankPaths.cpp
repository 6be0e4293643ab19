// How clubs stand among each other. "brand_total" counts the levels of all members, "brand_weekly" those of this week.
#include "engine/data/Json.h"
#include "standin/server/ClubRanks.h"

namespace standin {
namespace {
double daysOfThisWeek(const Exchange& exchange) {
    constexpr double day = 86400;
    return static_cast<double>(exchange.request.time - Board::MondayBefore(exchange.request.time)) / day;
}

int64_t levelsOf(Exchange& exchange, const std::string& rankId, const std::string& member) {
    const auto person = FindPerson(exchange, member);
    if (rankId == "brand_total") return person ? person->level : IntOf(ClubMemberState(exchange, member), "level");
    if (person) return static_cast<int64_t>(NumberOf(person->line, "levelsADay") * daysOfThisWeek(exchange));
    return LevelsOfThisWeek(exchange, member);
}

Json rowOf(const ClubScore& one, int64_t place) {
    const Json info = one.club.Info(false);
    return {{"guild_id", one.club.Id()},    {"name", info["name"]},
            {"badge_id", info["badge_id"]}, {"member_count", info["current_member_count"]},
            {"score", one.score},           {"rank", place}};
}

void sendRanksOfClubs(Exchange& exchange) {
    const std::string rankId = TextOf(exchange.Body(), "rank_id");
    if (auto board = Board::Present(exchange, rankId)) return SendContestRanks(exchange, *board);
    List<ClubScore> clubs;
    for (const Club& club : Club::All(exchange)) {
        int64_t score = 0;
        for (const std::string& member : club.Members()) score += levelsOf(exchange, rankId, member);
        clubs.push_back({club, score});
    }
    SendClubs(exchange, rankId, std::move(clubs));
}

const Path ranksOfClubs{Service::game, "/v2/guild/get_guild_rank_list", Caller::Player, sendRanksOfClubs};
}  // namespace

Json MembersByScore(const Club& club, const Function<int64_t(const std::string& member)>& scoreOf) {
    std::vector<Json> rows;
    const Json info = club.Info();
    for (Json member : info["member_info"]) {
        member["score"] = scoreOf(TextOf(member, "user_id"));
        rows.push_back(std::move(member));
    }
    std::ranges::stable_sort(rows, std::greater{}, [](const Json& row) { return IntOf(row, "score"); });
    Json list = Json::array();
    for (Json& row : rows) {
        row["rank"] = list.size();
        list.push_back(std::move(row));
    }
    return list;
}

int64_t MostSoFar(const char* kind, const Board& board, const Club& club, int64_t now) {
    Json& most = board.Kept(kind, club.Id());
    if (most.is_null() || most.get<int64_t>() < now) most = now;
    return most.get<int64_t>();
}

void SendClubs(Exchange& exchange, const std::string& rankId, List<ClubScore> clubs) {
    std::ranges::stable_sort(clubs, std::greater{}, &ClubScore::score);
    const auto own = Club::OfPlayer(exchange);
    const int64_t first = IntOf(exchange.Body(), "start"), last = IntOf(exchange.Body(), "end", clubs.Count());
    Json list = Json::array();
    for (int64_t place = 0; place < clubs.Count(); ++place) {
        const Json row = rowOf(clubs[static_cast<size_t>(place)], place);
        if (own && TextOf(row, "guild_id") == own->Id()) exchange.reply["self_data"] = row;
        if (place >= first && place <= last) list.push_back(row);
    }
    exchange.reply.update({{"rank_id", rankId}, {"rank_data", std::move(list)}});
}
}  // namespace standin
