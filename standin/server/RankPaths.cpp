// Tournaments and leaderboards. Times and scores travel as texts.
#include "engine/data/Json.h"
#include "standin/server/Boards.h"
#include "standin/server/RankRewards.h"

namespace standin {
namespace {
void sendRankInfo(Exchange& exchange) {
    constexpr int64_t milliseconds = 1000;
    const std::string rankId = TextOf(exchange.Body(), "rank_id");
    const auto board = Board::Present(exchange, rankId);
    exchange.reply["rank_info"] = {{"rank_id", rankId},
                                   {"open", bool(board)},
                                   {"period", board ? board->subId : ""},
                                   {"open_time", std::to_string(board ? board->openTime * milliseconds : 0)},
                                   {"stop_time", std::to_string(board ? board->closeTime * milliseconds : 0)}};
}

const Path rankInfo{Service::game, "/v2/rank/get_rank_info", Caller::Player, sendRankInfo};

// The challenge may begin anew within a week of its leaderboard: there the best counts. It may also go on over a
// Monday: whoever only looks at it then sends once more what that Monday has paid.
void takeScoreOfTheWeek(Exchange& exchange, Board& board, int64_t score) {
    const std::string& account = exchange.account;
    const auto challenge = PresentPeriod(exchange, "weekly_challenge");
    const bool mayBeOld = !board.Has(account) && (!challenge || challenge->StartTime() < board.openTime);
    if (mayBeOld && score == PostedOn(Board::EndingOn(exchange, board.rankId, board.openTime), account)) return;
    board.Post(account, std::max(score, PostedOn(board, account)));
}

// Only for the weekly challenge the best score counts, elsewhere the newest. In a pause nothing does.
void takeScore(Exchange& exchange) {
    MailRankRewards(exchange);  // what the last Monday owes him goes by his score before this one
    auto board = Board::PresentOfPlayer(exchange, TextOf(exchange.Body(), "rank_id"));
    if (!board) return;
    const int64_t score = IntOf(exchange.Body(), "score");
    if (board->IsResident() && board->closeTime > 0)
        takeScoreOfTheWeek(exchange, *board, score);
    else
        board->Post(exchange.account, score);
}

const Path rankUpdate{Service::game, "/v2/rank/update", Caller::Player, takeScore};

// What was asked for: a stretch of places, and the rows around the player's own.
bool isWanted(int64_t place, int64_t own, const Json& body) {
    const int64_t last = IntOf(body, "rank_end");
    const int64_t near = IntOf(body, "self_near");
    if (place >= IntOf(body, "rank_start") && (last < 0 || place <= last)) return true;
    return own >= 0 && std::abs(place - own) <= near;
}

void sendRanks(Exchange& exchange) {
    const Json& body = exchange.Body();
    const std::string rankId = TextOf(body, "rank_id");
    const std::string subId = TextOf(body, "rank_sub_id");
    auto board = subId.empty() ? Board::PresentOfPlayer(exchange, rankId) : Board::OfPeriod(exchange, rankId, subId);
    if (board && subId.empty() && !board->IsResident()) board->Join(exchange.account);  // so that nobody finds it empty

    const List<Board::Row> rows = board ? board->Rows() : List<Board::Row>();
    const auto own = std::ranges::find(rows, exchange.account, &Board::Row::id);
    const int64_t ownPlace = own == rows.end() ? -1 : own - rows.begin();
    Json lists = Json::array();
    for (int64_t place = 0; place < rows.Count(); ++place) {
        const Board::Row& row = rows[static_cast<size_t>(place)];
        if (isWanted(place, ownPlace, body))
            lists.push_back({{"uid", row.id},
                             {"score", std::to_string(row.score)},
                             {"rank", std::to_string(place)},
                             {"join_order", row.joined}});
    }
    exchange.reply.update({{"rank_id", rankId},
                           {"rank_sub_id", board ? board->subId : ""},
                           {"self_rank", std::to_string(ownPlace)},
                           {"room_open_time", std::to_string(board ? board->openTime : 0)},
                           {"activity_close_time", std::to_string(board ? board->closeTime : 0)},
                           {"lists", lists}});
}

const Path rankList{Service::game, "/v2/rank/list", Caller::Player, sendRanks};
}  // namespace
}  // namespace standin
