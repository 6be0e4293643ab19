// The clubs' contest. Levels score: those of the invented members go on with the clock, the players' are sent.
// "club_pk" pairs two clubs, "club_rank" lists them all: the event's rows take turns, so every other contest is a duel.
#include "engine/data/Json.h"
#include "standin/server/Boards.h"
#include "standin/server/ClubRanks.h"

namespace standin {
namespace {
constexpr const char* PAIRED = "club_pk";
constexpr const char* LISTED = "club_rank";

double daysOf(const Exchange& exchange, const Board& board) {
    constexpr double day = 86400;
    return static_cast<double>(std::min(exchange.request.time, board.closeTime) - board.openTime) / day;
}

// A club has good weeks and bad ones, so that the largest is not always first.
double formOf(const Club& club, const Board& board) {
    constexpr int kinds = 7, betweenNeighbours = 3;
    constexpr double worst = 0.7, step = 0.1;
    const int64_t kind = (std::stoi(club.Id()) * betweenNeighbours + board.openTime / Board::WEEK) % kinds;
    return worst + step * static_cast<double>(kind);
}

// The part of his first level that an invented member has won when the contest begins. Without it a whole club would
// win its last levels in the last second.
double headStartOf(const Person& person) {
    constexpr int kinds = 10;
    return (IntOf(person.line, "id") % kinds + 0.5) / kinds;
}

int64_t pointsOf(Exchange& exchange, const Board& board, const Club& club, const std::string& member) {
    const auto person = FindPerson(exchange, member);
    if (!person) return PostedOn(board, IdOnBoard(club, member));
    const double levels = NumberOf(person->line, "levelsADay") * formOf(club, board) * daysOf(exchange, board);
    return static_cast<int64_t>(levels + headStartOf(*person));
}

int64_t pointsOfInvented(Exchange& exchange, const Board& board, const Club& club) {
    int64_t sum = 0;
    for (const std::string& member : club.Members())
        if (FindPerson(exchange, member)) sum += pointsOf(exchange, board, club, member);
    return MostSoFar("clubPoints", board, club, sum);
}

int64_t pointsOf(Exchange& exchange, const Board& board, const Club& club) {
    int64_t sum = pointsOfInvented(exchange, board, club);
    for (const Board::Row& row : board.Rows())  // also of real members who have left since
        if (row.id.starts_with(IdOnBoard(club, ""))) sum += row.score;
    return sum;
}

// ---- two against each other ----

Club opponentOf(Exchange& exchange, const Board& board, const Club& own) {
    List<Club> others;
    for (const Club& club : Club::All(exchange))
        if (club.Id() != own.Id() && !club.IsFounded()) others.push_back(club);
    return others[static_cast<size_t>(board.openTime / 86400) % others.size()];
}

// Counts their last contest, whichever club they were in. Who joins after the end of this one changes nothing.
double levelsADayOfRealMembers(Exchange& exchange, const Board& board, const Club& own) {
    constexpr double least = 3;
    const auto last = board.LastBefore({PAIRED, LISTED});
    if (!last) return least;
    auto counts = [&, isOver = exchange.request.time >= board.closeTime](const std::string& member) {
        return !FindPerson(exchange, member) &&
               (isOver ? board.Has(IdOnBoard(own, member)) : own.Members().Contains(member));
    };
    int64_t points = 0;
    for (const Board::Row& row : last->Rows())
        if (counts(Split(row.id, '/')[1])) points += row.score;
    return std::max(least, static_cast<double>(points) / daysOf(exchange, *last));
}

// As good as the invented members of the player's club, and as the real ones were the last time, give or take a little:
// what he wins now decides.
int64_t pointsOfOpponent(Exchange& exchange, const Board& board, const Club& own) {
    constexpr double luck[] = {0.8, 1.15, 0.9, 0.7, 1.05};
    const auto duel = static_cast<size_t>(board.openTime / (2 * Board::WEEK)) % std::size(luck);
    const auto asTheReal =
        static_cast<int64_t>(levelsADayOfRealMembers(exchange, board, own) * luck[duel] * daysOf(exchange, board));
    return MostSoFar("clubPairs", board, own, asTheReal + pointsOfInvented(exchange, board, own));
}

// ---- the lists ----

std::optional<Board> boardFor(Exchange& exchange) {
    return Board::OfPeriod(exchange, TextOf(exchange.Body(), "rank_id"), TextOf(exchange.Body(), "period"));
}

void sendStatus(Exchange& exchange) {
    constexpr int64_t milliseconds = 1000;
    const auto club = Club::OfPlayerOrRefuse(exchange);
    if (!club) return;
    auto board = Board::Present(exchange, TextOf(exchange.Body(), "rank_id"));
    Json& status =
        exchange.reply["rank_status"] = {{"rank_id", ChildOf(exchange.Body(), "rank_id")}, {"open", bool(board)}};
    if (!board) return;
    board->Join(IdOnBoard(*club, exchange.account));  // from now on the ranking is kept
    status.update({{"period", board->subId},
                   {"open_time", board->openTime * milliseconds},
                   {"stop_time", board->closeTime * milliseconds},
                   {"is_active", true},
                   {"rank_sub_id", board->subId}});
}

const Path status{Service::game, "/v2/guild/get_guild_rank_status", Caller::Player, sendStatus};

void takeScore(Exchange& exchange) {
    const auto club = Club::OfPlayerOrRefuse(exchange);
    if (!club) return;
    if (auto board = Board::Present(exchange, TextOf(exchange.Body(), "rank_id"))) {
        const std::string id = IdOnBoard(*club, exchange.account);
        board->Post(id, std::max(PostedOn(*board, id), IntOf(exchange.Body(), "score")));
    }
}

const Path score{Service::game, "/v2/guild/update_user_rank_score", Caller::Player, takeScore};

void sendHistory(Exchange& exchange) {
    if (auto board = boardFor(exchange)) SendContestRanks(exchange, *board);
}

const Path history{Service::game, "/v2/guild/get_guild_history_rank_list", Caller::Player, sendHistory};

void sendMembers(Exchange& exchange) {
    const auto club = Club::OfPlayer(exchange);
    const auto board = boardFor(exchange);
    if (!club || !board) {
        exchange.code = ServerErrCode::NotHaveGuildYet;
        return;
    }
    Json list =
        MembersByScore(*club, [&](const std::string& member) { return pointsOf(exchange, *board, *club, member); });
    exchange.reply.update({{"rank_id", board->rankId}, {"rank_data", std::move(list)}});
}

const Path members{Service::game, "/v2/guild/get_user_rank_list", Caller::Player, sendMembers};
}  // namespace

std::string IdOnBoard(const Club& club, const std::string& account) { return club.Id() + "/" + account; }

// What he has won for the club stays there, but under another id: should he come back, his game counts from 0.
void LeaveContest(Exchange& exchange, const Club& club, const std::string& member) {
    const std::string id = IdOnBoard(club, member), before = id + "/before";
    for (const char* rank : {PAIRED, LISTED}) {
        auto board = Board::Present(exchange, rank);
        if (!board || !board->Has(id)) continue;
        board->Post(before, PostedOn(*board, before) + PostedOn(*board, id));
        board->Remove(id);
    }
}

void SendContestRanks(Exchange& exchange, const Board& board) {
    const auto own = Club::OfPlayer(exchange);
    List<ClubScore> clubs;
    if (own && board.rankId == PAIRED) {
        clubs.push_back({*own, pointsOf(exchange, board, *own)});
        clubs.push_back({opponentOf(exchange, board, *own), pointsOfOpponent(exchange, board, *own)});
    } else {
        for (const Club& club : Club::All(exchange)) clubs.push_back({club, pointsOf(exchange, board, club)});
    }
    SendClubs(exchange, board.rankId, std::move(clubs));
    exchange.reply["rank_sub_id"] = board.subId;
}
}  // namespace standin
