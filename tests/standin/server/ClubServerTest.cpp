#include "game/network/VGameNetwork.h"
#include "standin/server/ClubLife.h"
#include "standin/server/ClubRanks.h"
#include "standin/server/Transport.h"

namespace {
struct ClubServer : Game {
    standin::Request request;
    Json reply = Json::object();
    standin::Exchange exchange{.server = Network().server, .request = request, .account = "10000001", .reply = reply};

    ClubServer() { request.time = 1'770'000'000; }
    standin::Club Find(const char* id) { return *standin::Club::Find(exchange, id); }
    static void HoldDuels() {
        Network().server.settings.calendar =
            ParseJson(R"({"clubs": {"rows": [1], "days": 5, "pause": 2, "ranks": ["club_pk"]}})");
    }
    static bool AreInOrderOfTime(const Json& messages) {
        return std::ranges::is_sorted(messages, {}, [](const Json& message) { return IntOf(message, "create_time"); });
    }
};
}  // namespace

TEST_F(ClubServer, TellsInTheOrderOfTimeWhoHasComeAndGone) {
    standin::Club club = Find("7001");
    club.Join(exchange.account, request.time);
    for (int visit = 0; visit < 10; ++visit) {
        request.time += 2 * 86400;
        standin::ClubLife::GoOn(exchange, club);
    }
    const Json& messages = club.kept()["messages"];
    auto tellsThatOneHasLeft = [](const Json& message) {
        return IntOf(ChildOf(message, "extra"), "sysType") == standin::ClubLife::Left;
    };
    EXPECT_GT(std::ranges::count_if(messages, tellsThatOneHasLeft), 0);
    EXPECT_TRUE(AreInOrderOfTime(messages));
}

TEST_F(ClubServer, AnswersBetweenWhatElseIsWritten) {
    standin::Club club = Find("7001");
    club.Join(exchange.account, request.time);
    auto answers = [&] { return club.kept()["due"].size(); };
    size_t most = 0;
    for (int visit = 0; visit < 50; ++visit) {
        standin::ClubLife::GoOn(exchange, club);
        EXPECT_EQ(answers(), 0u);
        standin::ClubLife::Answer(exchange, club);
        most = std::max(most, answers());
        request.time += 3600;
    }
    EXPECT_GT(most, 0u) << "nobody ever answers";
    EXPECT_TRUE(AreInOrderOfTime(club.kept()["messages"]));
}

// All calls are looked through for each minute of the club's life, so they must not pile up.
TEST_F(ClubServer, ForgetsACallForEnergyWithItsMessage) {
    standin::Club club = Find("7001");
    standin::ClubLife::CallForEnergy(club, exchange.account, request.time);
    club.kept()["messages"].clear();  // as clubs were left that had kept their calls for longer
    for (size_t i = 0; i <= standin::Club::MostMessages; ++i)
        club.Write(exchange.account, standin::ClubLife::Text, request.time, Json::object());
    EXPECT_TRUE(standin::ClubLife::Calls(club).empty());
}

TEST_F(ClubServer, ForgetsTheContestsOfLongAgo) {
    Network().server.settings.calendar = ParseJson(R"({"clubs": {"rows": [1], "days": 7, "ranks": ["club_pk"]}})");
    standin::Club club = Find("7001");
    club.Join(exchange.account, request.time);
    const Json& kept = exchange.server.accounts.State("clubPoints");
    size_t most = 0;
    for (int week = 0; week < 20; ++week) {
        auto board = standin::Board::Present(exchange, "club_pk");
        board->Join(standin::IdOnBoard(club, exchange.account));
        standin::SendContestRanks(exchange, *board);
        most = std::max(most, kept.size());
        request.time += standin::Board::WEEK;
    }
    EXPECT_GT(most, 2);
    EXPECT_LT(most, 8);
}

TEST_F(ClubServer, WhoComesOrGoesAfterADuelChangesNothingOfIt) {
    HoldDuels();
    standin::Club club = Find("7001"), other = Find("7002");
    club.Join(exchange.account, request.time);
    club.Join("leaver", request.time);
    other.Join("champion", request.time);
    standin::Board::Present(exchange, "club_pk")->Post(standin::IdOnBoard(other, "champion"), 900);
    request.time += standin::Board::WEEK;
    auto duel = *standin::Board::Present(exchange, "club_pk");
    duel.Post(standin::IdOnBoard(club, exchange.account), 10);
    duel.Post(standin::IdOnBoard(club, "leaver"), 70);

    request.time = duel.closeTime;
    standin::SendContestRanks(exchange, duel);
    const Json result = reply["rank_data"];
    ASSERT_EQ(result.size(), 2u);
    club.Remove("leaver", request.time, false);
    other.Remove("champion", request.time, false);
    club.Join("champion", request.time);
    standin::SendContestRanks(exchange, duel);
    for (size_t place = 0; place < result.size(); ++place)
        EXPECT_EQ(reply["rank_data"][place]["score"], result[place]["score"]);
}

TEST_F(ClubServer, ATreasureKeepsThePointsOfInventedMembersWhoWereAllRemoved) {
    Network().server.settings.calendar =
        ParseJson(R"({"clubs": {"rows": [1], "days": 3, "ranks": ["club_treasure"]}})");
    standin::Club club = Find("7006");
    club.Join(exchange.account, request.time);
    standin::Board::Present(exchange, "club_treasure")->Join(standin::IdOnBoard(club, exchange.account));
    request.host = "game";
    request.path = "/v2/guild/activity/get_rank_info";
    request.body = "{}";
    request.authorization = "bearer " + exchange.server.accounts.NewToken(exchange.account);
    request.checksum = VGameNetwork::CalcSum("{}");
    auto points = [&] { return IntOf(ParseJson(exchange.server.Answer(request).body), "guild_score"); };
    request.time += 86400;
    const int64_t before = points();
    EXPECT_GT(before, 0);
    for (const std::string& member : club.Members())
        if (member != exchange.account) club.Remove(member, request.time, true);
    EXPECT_EQ(points(), before);
}

TEST_F(ClubServer, WhoLeavesDuringADuelMakesItsOpponentNoBetterAtTheEnd) {
    HoldDuels();
    standin::Club club = Find("7001");
    club.Join(exchange.account, request.time);
    club.Join("champion", request.time);
    standin::Board::Present(exchange, "club_pk")->Post(standin::IdOnBoard(club, "champion"), 900);
    request.time += standin::Board::WEEK;
    auto duel = *standin::Board::Present(exchange, "club_pk");
    duel.Join(standin::IdOnBoard(club, exchange.account));
    duel.Join(standin::IdOnBoard(club, "champion"));
    standin::LeaveContest(exchange, club, "champion");
    club.Remove("champion", request.time, false);

    auto opponentsPoints = [&] {
        standin::SendContestRanks(exchange, duel);
        for (const Json& row : reply["rank_data"])
            if (TextOf(row, "guild_id") != club.Id()) return IntOf(row, "score");
        return int64_t{-1};
    };
    request.time = duel.closeTime - 1;
    const int64_t inTheLastSecond = opponentsPoints();
    request.time = duel.closeTime;
    EXPECT_LE(opponentsPoints(), inTheLastSecond + club.Members().Count()) << "each may have won one more";
}

TEST_F(ClubServer, NoClubOvertakesTheOthersInTheLastSecondOfAContest) {
    Network().server.settings.calendar =
        ParseJson(R"({"clubs": {"rows": [1], "days": 4, "pause": 3, "ranks": ["club_rank"]}})");
    auto contest = *standin::Board::Present(exchange, "club_rank");
    Dict<std::string, int64_t> before;
    for (int64_t left : {1, 0}) {
        request.time = contest.closeTime - left;
        standin::SendContestRanks(exchange, contest);
        for (const Json& club : reply["rank_data"]) {
            const std::string id = TextOf(club, "guild_id");
            if (left > 0) before[id] = IntOf(club, "score");
            EXPECT_LE(IntOf(club, "score"), before[id] + 1) << id;
        }
    }
    EXPECT_GT(before.Count(), 5);
}
