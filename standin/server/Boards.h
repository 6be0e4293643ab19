// The rankings that the server keeps: who has how many points. There is one for each period of the calendar's line that
// names it ("ranks"), and it stays for those who look at it or are paid later. Players and clubs both go by their ids.
//
//   if (auto board = Board::Present(exchange, rankId)) board->Post(exchange.account, points);
#pragma once
#include "standin/server/Calendar.h"

namespace standin {
class Board {
public:
    struct Row {
        std::string id;
        int64_t score = 0;
        int64_t joined = 0;  // 1 for who joined first; 0 for the invented players
    };

    static std::optional<Board> Present(Exchange& exchange, const std::string& rankId);  // none in a pause
    // The one on which the asking player stands, or which takes players now: each quarter of a day a tournament opens
    // another list, so that nobody begins days behind the others on it.
    static std::optional<Board> PresentOfPlayer(Exchange& exchange, const std::string& rankId);
    // The ranking that the sub id names; without one that of the present period.
    static std::optional<Board> OfPeriod(Exchange& exchange, const std::string& rankId, const std::string& subId);
    std::optional<Board> LastBefore(const List<std::string>& rankIds) const;  // had ended when this one began

    // The leaderboards pay each Monday at 05:00 UTC; one of them begins anew then.
    static constexpr int64_t WEEK = 7 * 86400;
    static int64_t MondayBefore(int64_t time);
    static Board EndingOn(Exchange& exchange, const std::string& rankId, int64_t monday);

    void Join(const std::string& id);  // with 0 points, unless it is there already
    void Post(const std::string& id, int64_t score);
    void Remove(const std::string& id);
    bool Has(const std::string& id) const;  // has joined; the invented players never do
    List<Row> Rows() const;                 // the best first; of those with as many points who joined first
    // What a feature keeps about a player or club for as long as there is this ranking; null at first.
    Json& Kept(const std::string& feature, const std::string& id) const;

    const std::string rankId, subId;            // a sub id names rank and period
    const int64_t openTime = 0, closeTime = 0;  // seconds since 1970; both 0 for one without end
    bool IsResident() const;                    // one of the leaderboards, with the invented players on it

private:
    Board(Exchange& exchange, std::string rankId, int64_t openTime, int64_t closeTime);
    static std::optional<Board> find(Exchange& exchange, const std::string& subId);  // none that nobody has joined
    Json& record() const;
    Exchange& _exchange;
    int64_t _shownAt;  // the invented players stand as they stood then
};

int64_t PostedOn(const Board& board, const std::string& id);  // 0 for who is not there

// The present period of the event that lists this rank id; none in a pause.
std::optional<CalendarPeriod> PeriodOfRank(Exchange& exchange, const std::string& rankId);
}  // namespace standin
