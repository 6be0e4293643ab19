#include "standin/server/Boards.h"

#include "engine/data/Json.h"
#include "game/tournament/leaderboards/VRankHelper.h"
#include "standin/server/People.h"

namespace standin {
namespace {
constexpr int64_t DAY = 86400, KEPT_FOR = 30 * DAY;
constexpr int64_t FIRST_MONDAY_AT_FIVE = 4 * DAY + 5 * 3600;  // 5 January 1970

// ---- the leaderboards ----

int64_t challengePoints(const Person& person, int64_t time) {
    constexpr int levelOfTheChallenge = 32, lastStage = 10, movesOfAStage = 23;
    if (person.level < levelOfTheChallenge) return 0;
    const double days = static_cast<double>(time - Board::MondayBefore(time)) / DAY;
    const int stage = std::min(lastStage, 1 + static_cast<int>(days * NumberOf(person.line, "levelsADay")));
    const int moves = stage * movesOfAStage + static_cast<int>(IntOf(person.line, "id") % movesOfAStage);
    return VRankHelper::GetChallengeRankScore(stage, moves);
}

using Points = int64_t (*)(const Person& person, int64_t time);
Points residentPoints(const std::string& rankId) {
    if (rankId == "level") return [](const Person& person, int64_t) -> int64_t { return person.level; };
    if (rankId == "luxury") return [](const Person& person, int64_t) -> int64_t { return person.furniture; };
    if (rankId == "ch_stage") return challengePoints;
    return nullptr;
}

void dropOld(Json& boards, int64_t before) {
    const Json all = boards;
    for (const auto& [id, board] : all.items())
        if (const int64_t close = IntOf(board, "close"); close > 0 && close < before) boards.erase(id);
}

std::string subIdOf(const std::string& rankId, int64_t openTime) {
    return openTime > 0 ? rankId + "-" + std::to_string(openTime) : rankId;
}
}  // namespace

std::optional<CalendarPeriod> PeriodOfRank(Exchange& exchange, const std::string& rankId) {
    for (const auto& [tag, line] : exchange.server.settings.calendar->items())
        for (const Json& rank : ChildOf(line, "ranks"))
            if (rank == rankId) return PresentPeriod(exchange, tag);
    return std::nullopt;
}

Board::Board(Exchange& exchange, std::string rank, int64_t openTime, int64_t closeTime)
    : rankId(std::move(rank)),
      subId(subIdOf(rankId, openTime)),
      openTime(openTime),
      closeTime(closeTime),
      _exchange(exchange),
      _shownAt(closeTime > 0 ? std::min(exchange.request.time, closeTime - 1) : exchange.request.time) {}

std::optional<Board> Board::Present(Exchange& exchange, const std::string& rankId) {
    if (residentPoints(rankId)) return EndingOn(exchange, rankId, MondayBefore(exchange.request.time) + WEEK);
    const auto period = PeriodOfRank(exchange, rankId);
    if (!period) return std::nullopt;
    return Board(exchange, rankId, period->StartTime(), period->EndTime());
}

std::optional<Board> Board::PresentOfPlayer(Exchange& exchange, const std::string& rankId) {
    constexpr int64_t takesPlayersFor = DAY / 4;
    const auto first = Present(exchange, rankId);
    if (!first || first->IsResident()) return first;
    int64_t opens = first->openTime;
    while (opens + takesPlayersFor <= exchange.request.time &&
           !Board(exchange, rankId, opens, first->closeTime).Has(exchange.account))
        opens += takesPlayersFor;
    return Board(exchange, rankId, opens, first->closeTime);
}

std::optional<Board> Board::OfPeriod(Exchange& exchange, const std::string& rankId, const std::string& subId) {
    auto present = Present(exchange, rankId);
    if (subId.empty() || (present && present->subId == subId)) return present;
    auto known = find(exchange, subId);
    return known && known->rankId == rankId ? known : std::nullopt;
}

std::optional<Board> Board::find(Exchange& exchange, const std::string& subId) {
    const Json& board = ChildOf(exchange.server.accounts.State("boards"), subId.c_str());
    if (board.is_null()) return std::nullopt;
    return Board(exchange, TextOf(board, "rank"), IntOf(board, "open"), IntOf(board, "close"));
}

std::optional<Board> Board::LastBefore(const List<std::string>& rankIds) const {
    std::optional<std::string> last;
    int64_t lastClose = 0;
    const Json& boards = _exchange.server.accounts.State("boards");
    for (const auto& [id, board] : boards.items()) {
        const int64_t close = IntOf(board, "close");
        if (close <= lastClose || close > openTime || !rankIds.Contains(TextOf(board, "rank"))) continue;
        last = id;
        lastClose = close;
    }
    return last ? find(_exchange, *last) : std::nullopt;
}

int64_t Board::MondayBefore(int64_t time) { return time - (time - FIRST_MONDAY_AT_FIVE) % WEEK; }

Board Board::EndingOn(Exchange& exchange, const std::string& rankId, int64_t monday) {
    if (rankId == "ch_stage") return {exchange, rankId, monday - WEEK, monday};
    Board board(exchange, rankId, 0, 0);
    board._shownAt = std::min(board._shownAt, monday - 1);
    return board;
}

bool Board::IsResident() const { return residentPoints(rankId); }

// Made for the first who joins; with each new record those of long ago go.
Json& Board::record() const {
    Json& boards = _exchange.server.accounts.State("boards");
    if (boards.contains(subId)) return boards[subId];
    dropOld(boards, _exchange.request.time - KEPT_FOR);
    boards[subId] = {{"rank", rankId}, {"open", openTime}, {"close", closeTime}, {"scores", Json::object()}};
    return boards[subId];
}

// With each new entry those of rankings that are gone go too.
Json& Board::Kept(const std::string& feature, const std::string& id) const {
    Json& all = _exchange.server.accounts.State(feature);
    const std::string key = subId + "/" + id;
    if (all.contains(key)) return all[key];
    const Json& boards = _exchange.server.accounts.State("boards");
    const Json before = std::exchange(all, Json::object());
    for (const auto& [other, value] : before.items())
        if (const std::string board = Split(other, '/')[0]; board == subId || boards.contains(board))
            all[other] = value;
    return all[key];
}

bool Board::Has(const std::string& id) const {
    const Json& board = ChildOf(_exchange.server.accounts.State("boards"), subId.c_str());
    return ChildOf(board, "scores").contains(id);
}

void Board::Join(const std::string& id) {
    if (!Has(id)) Post(id, 0);
}

void Board::Post(const std::string& id, int64_t score) {
    record()["scores"][id] = score;
    _exchange.server.accounts.Save();
}

void Board::Remove(const std::string& id) {
    record()["scores"].erase(id);
    _exchange.server.accounts.Save();
}

List<Board::Row> Board::Rows() const {
    List<Row> rows;
    if (const Points points = residentPoints(rankId))
        for (const Person& person : EverybodyAt(_exchange, _shownAt))
            if (const int64_t score = points(person, _shownAt); score > 0) rows.push_back({person.id, score});
    int64_t joined = 0;
    const Json& board = ChildOf(_exchange.server.accounts.State("boards"), subId.c_str());
    for (const auto& [id, score] : ChildOf(board, "scores").items())
        rows.push_back({id, score.get<int64_t>(), ++joined});
    std::ranges::stable_sort(rows, std::greater{}, &Row::score);
    return rows;
}

int64_t PostedOn(const Board& board, const std::string& id) {
    for (const Board::Row& row : board.Rows())
        if (row.id == id) return row.score;
    return 0;
}
}  // namespace standin
