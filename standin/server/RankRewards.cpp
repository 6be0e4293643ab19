#include "standin/server/RankRewards.h"

#include "engine/data/Json.h"
#include "standin/server/Boards.h"
#include "standin/server/Mails.h"

namespace standin {
namespace {
const Dict<std::string, std::string> letters{
    {"luxury", "TID_MAIL_RANK_BEAUTY"}, {"level", "TID_MAIL_RANK_LEVEL"}, {"ch_stage", "TID_MAIL_RANK_CHALLENGE"}};

// From 1; 0 for who is not on it.
int64_t placeOn(const Board& board, const std::string& id) {
    const List<Board::Row> rows = board.Rows();
    const auto own = std::ranges::find(rows, id, &Board::Row::id);
    return own == rows.end() ? 0 : own - rows.begin() + 1;
}

void pay(Exchange& exchange, const Board& board, const Json& regions) {
    const int64_t place = placeOn(board, exchange.account);
    for (const Json& region : regions) {
        if (place < IntOf(region, "from") || place > IntOf(region, "to")) continue;
        PutMail(exchange, exchange.account,
                {{"type", "system"},
                 {"title_id", "TID_MAIL_RANK_TITLE"},
                 {"message_id", letters.At(board.rankId)},
                 {"message_params", {{"p", {place}}}},
                 {"data", {{"rewards", region["rewards"]}, {"extra", {{"slot", board.rankId}}}}}});
    }
}
}  // namespace

void MailRankRewards(Exchange& exchange) {
    const int64_t monday = Board::MondayBefore(exchange.request.time);
    Json& paid = exchange.server.accounts.State("rankRewards")[exchange.account];
    const int64_t last = paid.is_number() ? paid.get<int64_t>() : monday;
    if (paid.is_number() && last >= monday) return;
    paid = monday;
    const int64_t oldest = monday - MAILS_KEPT_FOR;
    for (int64_t due = last + Board::WEEK; due <= monday; due += Board::WEEK)
        for (const auto& [rankId, regions] : exchange.server.settings.rankRewards->items())
            if (due > oldest) pay(exchange, Board::EndingOn(exchange, rankId, due), regions);
    exchange.server.accounts.Save();
}
}  // namespace standin
