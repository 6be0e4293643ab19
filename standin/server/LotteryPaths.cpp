// The lottery; content/Server/lottery.json has its prizes. What a draw gives follows from who asks, on which day and
// for which of his draws, so a request that is repeated after a lost answer gets the same prize.
#include "engine/core/Digest.h"
#include "engine/data/Json.h"
#include "standin/server/Calendar.h"
#include "standin/server/Lottery.h"
#include "standin/server/Mails.h"
#include "standin/server/People.h"

namespace standin {
namespace {
constexpr const char* LOTTERY = "gift_money";

uint64_t numberOf(const std::string& text) {
    uint64_t number = 0;
    for (char byte : Md5(text).substr(0, 7)) number = number << 8 | static_cast<unsigned char>(byte);
    return number;
}

std::string sixDigitsOf(const std::string& text) { return std::to_string(100000 + numberOf(text) % 900000); }

const Json& prizeOf(const Json& prizes, uint64_t draw) {
    int64_t weights = 0;
    for (const Json& prize : prizes) weights += IntOf(prize, "weight");
    int64_t left = static_cast<int64_t>(draw % static_cast<uint64_t>(weights));
    for (const Json& prize : prizes) {
        left -= IntOf(prize, "weight");
        if (left < 0) return prize;
    }
    return prizes.back();
}

// The lottery's paths answer without the usual envelope.
void answer(Exchange& exchange, ServerErrCode code, Json reply = Json::object()) {
    reply["code"] = NameOf(code);
    exchange.withoutEnvelope = PrintJson(reply);
}

// Each packet is a ticket. Every invented player has opened one.
std::string drawWinner(Exchange& exchange) {
    const Json& kept = exchange.server.accounts.State("lottery");
    List<std::string> tickets;
    for (const Person& person : Everybody(exchange)) tickets.push_back(person.id);
    for (const Json& account : ChildOf(kept, "packets")) tickets.push_back(account.get<std::string>());
    return tickets[numberOf(Format("great prize {0}", IntOf(kept, "period"))) % tickets.size()];
}

// The setting "winner" says who it is; else it is one of those who took part.
std::string winnerOf(Exchange& exchange) {
    const std::string winner = TextOf(*exchange.server.settings.lottery, "winner");
    return winner.empty() ? drawWinner(exchange) : winner;
}

// The packets of a period that begins or goes on. Of the one before only the winner stays.
Json& packetsOf(Exchange& exchange, int64_t period) {
    Json& kept = exchange.server.accounts.State("lottery");
    const int64_t last = IntOf(kept, "period", -1);
    if (last != period)
        kept = {{"period", period}, {"packets", Json::object()}, {"winnerBefore", last < 0 ? "" : winnerOf(exchange)}};
    return kept["packets"];
}

void draw(Exchange& exchange) {
    MailGreatPrize(exchange);
    const Json& lottery = *exchange.server.settings.lottery;
    const auto period = PresentPeriod(exchange, LOTTERY);
    const int64_t count = IntOf(exchange.Body(), "count", -1);
    if (!period || count < 0 || count >= IntOf(lottery, "drawsADay"))
        return answer(exchange, ServerErrCode::GeneralError);
    const std::string which =
        Format("{0} {1} {2} {3}", exchange.account, period->firstDay, GameDayOf(exchange.request), count);
    packetsOf(exchange, period->firstDay)[which] = exchange.account;
    exchange.server.accounts.Save();
    const Json& prize = prizeOf(ChildOf(lottery, "prizes"), numberOf(which));
    const bool isInKind = BoolOf(prize, "isInKind");
    answer(exchange, ServerErrCode::OK,
           {{"type", isInKind ? "in_kind" : "virtual"},
            {"cdkey", isInKind ? "NK" + sixDigitsOf(which) : ""},
            {"final_key", sixDigitsOf("ticket " + which)},
            {"rewards", {{{"id", IntOf(prize, "id")}, {"count", IntOf(prize, "count")}}}}});
}

void mailGreatPrizeOnce(Exchange& exchange, const std::string& winner) {
    Json& kept = exchange.server.accounts.State("lottery");
    if (BoolOf(kept, "isPaid")) return;
    kept["isPaid"] = true;
    PutMail(exchange, winner,
            {{"type", "system"},
             {"title_id", "TID_MAIL_LOTTERY_TITLE"},
             {"message_id", "TID_MAIL_LOTTERY_TEXT"},
             {"data", {{"rewards", ChildOf(*exchange.server.settings.lottery, "greatPrize")}}}});
    exchange.server.accounts.Save();
}

// Tells of the last lottery that is over, also while the next one runs.
void drawFinal(Exchange& exchange) {
    MailGreatPrize(exchange);
    const Json& kept = exchange.server.accounts.State("lottery");
    const auto present = PresentPeriod(exchange, LOTTERY);
    const bool isOver = !present || IntOf(kept, "period", present->firstDay) != present->firstDay;
    const std::string winner = isOver ? winnerOf(exchange) : TextOf(kept, "winnerBefore");
    if (winner.empty()) return answer(exchange, ServerErrCode::GeneralError);
    if (!present && winner == exchange.account) mailGreatPrizeOnce(exchange, winner);
    answer(exchange, ServerErrCode::OK, {{"result", winner == exchange.account ? "win" : "lose"}, {"uid", winner}});
}

const Path draws{Service::game, "/v2/lottery/draw", Caller::Player, draw};
const Path lastDraw{Service::game, "/v2/lottery/draw_final", Caller::Player, drawFinal};
}  // namespace

void MailGreatPrize(Exchange& exchange) {
    const auto present = PresentPeriod(exchange, LOTTERY);
    const int64_t last = IntOf(exchange.server.accounts.State("lottery"), "period", -1);
    if (!present || last < 0 || last == present->firstDay) return;
    const std::string winner = winnerOf(exchange);
    if (!FindPerson(exchange, winner)) mailGreatPrizeOnce(exchange, winner);
}
}  // namespace standin
