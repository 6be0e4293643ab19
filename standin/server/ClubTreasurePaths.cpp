// The treasure that a club fills together. Without the player its members come close to it, but not quite.
#include "engine/data/Json.h"
#include "standin/server/ClubRanks.h"

namespace standin {
namespace {
constexpr const char* RANK_ID = "club_treasure";

double levelsADay(Exchange& exchange, const Club& club) {
    double sum = 0;
    for (const std::string& member : club.Members())
        if (auto person = FindPerson(exchange, member)) sum += NumberOf(person->line, "levelsADay");
    return sum;
}

// One of the targets that the game has chests for. It stays when members come and go.
int64_t targetOf(const Board& board, const Club& club) {
    constexpr int small = 12, middle = 20;
    const int members = club.Members().Count();
    Json& target = board.Kept("clubTargets", club.Id());
    if (target.is_null()) target = members < small ? 60 : members < middle ? 120 : 200;
    return target.get<int64_t>();
}

double pointsOfInvented(Exchange& exchange, const Board& board, const Club& club) {
    constexpr double partWithoutThePlayer = 0.9;
    const int64_t until = std::min(exchange.request.time, board.closeTime);
    const double part =
        static_cast<double>(until - board.openTime) / static_cast<double>(board.closeTime - board.openTime);
    return part * partWithoutThePlayer * static_cast<double>(targetOf(board, club));
}

int64_t pointsOf(Exchange& exchange, const Board& board, const Club& club, const std::string& member) {
    const auto person = FindPerson(exchange, member);
    if (!person) return PostedOn(board, IdOnBoard(club, member));
    const double share = NumberOf(person->line, "levelsADay") / levelsADay(exchange, club);
    return static_cast<int64_t>(share * pointsOfInvented(exchange, board, club));
}

// Whoever comes or goes takes nothing away: a treasure that is full stays so for all who have helped.
int64_t pointsOf(Exchange& exchange, const Board& board, const Club& club) {
    const double ofInvented = levelsADay(exchange, club) > 0 ? pointsOfInvented(exchange, board, club) : 0;
    int64_t sum = MostSoFar("clubTreasures", board, club, static_cast<int64_t>(ofInvented));
    for (const Board::Row& row : board.Rows())
        if (row.id.starts_with(IdOnBoard(club, ""))) sum += row.score;
    return sum;
}

std::optional<Board> boardFor(Exchange& exchange) {
    return Board::OfPeriod(exchange, RANK_ID, TextOf(exchange.Body(), "period"));
}

// ---- the paths ----

void sendActivities(Exchange& exchange) {
    Json& list = exchange.reply["info"] = Json::array();
    const auto period = PeriodOfRank(exchange, RANK_ID);
    const auto board = Board::Present(exchange, RANK_ID);
    for (const Json& id : ChildOf(exchange.Body(), "activity_ids"))
        if (period && board && id == period->row)
            list.push_back({{"id", id},
                            {"period", board->subId},
                            {"start_time", board->openTime},  // in seconds; the contest has milliseconds
                            {"stop_time", board->closeTime},
                            {"open", true}});
}

const Path activities{Service::game, "/v2/guild/activity/get_infos", Caller::Player, sendActivities};

void takePoints(Exchange& exchange) {
    const auto club = Club::OfPlayerOrRefuse(exchange);
    if (!club) return;
    auto board = Board::Present(exchange, RANK_ID);
    if (!board) {
        exchange.code = ServerErrCode::GeneralError;
        return;
    }
    const std::string id = IdOnBoard(*club, exchange.account);
    const int64_t score = std::max(PostedOn(*board, id), IntOf(exchange.Body(), "self_score"));
    board->Post(id, score);
    exchange.reply.update({{"guild_score", pointsOf(exchange, *board, *club)},
                           {"self_score", score},
                           {"max_score", targetOf(*board, *club)}});
}

const Path points{Service::game, "/v2/guild/activity/update_rank_score", Caller::Player, takePoints};

void sendContributors(Exchange& exchange) {
    const auto club = Club::OfPlayer(exchange);
    const auto board = boardFor(exchange);
    if (!club || !board) {
        exchange.code = ServerErrCode::NotHaveGuildYet;
        return;
    }
    Json list =
        MembersByScore(*club, [&](const std::string& member) { return pointsOf(exchange, *board, *club, member); });
    exchange.reply.update({{"guild_info", club->Info()},
                           {"rank_data", std::move(list)},
                           {"guild_score", pointsOf(exchange, *board, *club)},
                           {"max_score", targetOf(*board, *club)}});
}

const Path contributors{Service::game, "/v2/guild/activity/get_rank_info", Caller::Player, sendContributors};

// He gets it from the club for which he has scored, also when he has left that since.
void sendReward(Exchange& exchange) {
    const auto board = boardFor(exchange);
    if (!board) return;
    if (auto own = Club::OfPlayer(exchange)) exchange.reply["guild_score"] = pointsOf(exchange, *board, *own);
    for (const Club& club : Club::All(exchange)) {
        const int64_t score = PostedOn(*board, IdOnBoard(club, exchange.account));
        if (score < 1 || pointsOf(exchange, *board, club) < targetOf(*board, club)) continue;
        int64_t before = 0;
        for (const std::string& member : club.Members())
            if (pointsOf(exchange, *board, club, member) > score) ++before;
        exchange.reply.update({{"reward_guild", club.Id()},
                               {"reward_score", score},
                               {"reward_rank", before},
                               {"reward_guild_max_score", targetOf(*board, club)}});
        return;
    }
}

const Path reward{Service::game, "/v2/guild/activity/get_user_info", Caller::Player, sendReward};
}  // namespace
}  // namespace standin
