// The clubs' contest. Levels score: those of the invented members go on with the clock, the players' are sent.
// "club_pk" pairs two clubs, "club_rank" lists them all.
#include "engine/data/Json.h"
#include "standin/server/Boards.h"
#include "standin/server/ClubRanks.h"

namespace standin {
namespace {
constexpr const char* PAIRED = "club_pk";

int64_t pointsOf(Exchange& exchange, const Board& board, const Club& club, const std::string& member) {
    const auto person = FindPerson(exchange, member);
    if (!person) return PostedOn(board, IdOnBoard(club, member));
    constexpr double day = 86400;
    const int64_t until = std::min(exchange.request.time, board.closeTime);
    return static_cast<int64_t>(NumberOf(person->line, "levelsADay") * static_cast<double>(until - board.openTime) /
                                day);
}

int64_t pointsOf(Exchange& exchange, const Board& board, const Club& club) {
    int64_t sum = 0;
    for (const std::string& member : club.Members()) sum += pointsOf(exchange, board, club, member);
    return sum;
}

// ---- two against each other ----

Club opponentOf(Exchange& exchange, const Board& board, const Club& own) {
    List<Club> others;
    for (const Club& club : Club::All(exchange))
        if (club.Id() != own.Id() && std::stoi(club.Id()) < 8000) others.push_back(club);
    return others[static_cast<size_t>(board.openTime / 86400) % others.size()];
}

// As good as the invented members of the player's club, and three levels a day better: his own decide.
int64_t pointsOfOpponent(Exchange& exchange, const Board& board, const Club& own) {
    constexpr int64_t levelsADay = 3, day = 86400;
    int64_t now = (std::min(exchange.request.time, board.closeTime) - board.openTime) * levelsADay / day;
    for (const std::string& member : own.Members())
        if (FindPerson(exchange, member)) now += pointsOf(exchange, board, own, member);
    Json& most = exchange.server.accounts.State("clubPairs")[board.subId];  // members may leave: it loses none
    if (most.is_null() || most.get<int64_t>() < now) most = now;
    return most.get<int64_t>();
}

// ---- the lists ----

std::optional<Board> boardFor(Exchange& exchange) {
    const std::string rankId = TextOf(exchange.Body(), "rank_id"), period = TextOf(exchange.Body(), "period");
    auto present = Board::Present(exchange, rankId);
    return present && (period.empty() || period == present->subId) ? present : Board::Past(exchange, rankId, period);
}

void sendStatus(Exchange& exchange) {
    constexpr int64_t milliseconds = 1000;
    const auto club = Club::OfPlayer(exchange);
    if (!club) {
        exchange.code = ServerErrCode::NotHaveGuildYet;
        return;
    }
    auto board = Board::Present(exchange, TextOf(exchange.Body(), "rank_id"));
    Json& status = exchange.reply["rank_status"] = {{"rank_id", exchange.Body()["rank_id"]}, {"open", bool(board)}};
    if (!board) return;
    board->Join(IdOnBoard(*club, exchange.account));  // it is kept from now on
    status.update({{"period", board->subId},
                   {"open_time", board->openTime * milliseconds},
                   {"stop_time", board->closeTime * milliseconds},
                   {"is_active", true},
                   {"rank_sub_id", board->subId}});
}

const Path status{Service::game, "/v2/guild/get_guild_rank_status", Caller::Player, sendStatus};

void takeScore(Exchange& exchange) {
    const auto club = Club::OfPlayer(exchange);
    if (!club) {
        exchange.code = ServerErrCode::NotHaveGuildYet;
        return;
    }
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

int64_t PostedOn(const Board& board, const std::string& id) {
    for (const Board::Row& row : board.Rows())
        if (row.id == id) return row.score;
    return 0;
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
