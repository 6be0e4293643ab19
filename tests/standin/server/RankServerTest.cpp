#include "engine/data/Json.h"
#include "game/network/UserBrief.h"
#include "game/network/VGameNetwork.h"
#include "game/social/SocialMessages.h"
#include "game/tournament/RankMessages.h"
#include "game/tournament/leaderboards/VRankHelper.h"
#include "standin/server/Transport.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
struct RankServer : LivePlayer {
    RankServer() {
        Clock::SetUtc(DateTime::Of(2026, 3, 3, 4));
        *Network().server.settings.calendar =
            ParseJson(R"({"tour": {"rows": [1], "days": 3, "pause": 1, "ranks": ["low", "high"]}})");
        LogIn("13800000001");
    }
    void LogIn(const std::string& mobile) {
        VGameNetwork::EndSession();
        VGameNetwork::LoginBySMS(mobile, Network().server.settings.smsCode);
        World::Run(0.5);
        ASSERT_EQ(VGameNetwork::loginState(), VGameNetwork::LoginState::Ok);
    }
    VJson::RankData Ask(const std::string& rankId, const std::string& subId = {}, int end = -1, int near = 0) {
        VJson::RankData board;
        auto answered = loose([&](bool ok, std::optional<VJson::RankData> got) {
            ASSERT_TRUE(ok && got && got->rankList);
            board = *got;
        });
        VGameNetwork::RequestRank(rankId, 0, end, near, answered, subId);
        World::Run(0.1);
        return board;
    }
    void Post(const std::string& rankId, int64_t score) {
        VGameNetwork::UpdateRank(rankId, "somebody else", score, 0, {}, {});
        World::Run(0.1);
    }
    static std::string Scores(const VJson::RankData& board) {
        std::string scores;
        for (auto& row : *board.rankList) scores += Format("{0}:{1} ", row.rank, row.score);
        return scores;
    }
    void PassDays(int days) { Clock::SetUtc(Clock::Utc().AddDays(days)); }
    static std::string LettersOfTheLeaderboards() {
        std::string paid;
        auto answered = loose([&paid](bool, const List<VJson::Mail>& mails) {
            for (const VJson::Mail& mail : mails)
                if (mail.content.title_id == "TID_MAIL_RANK_TITLE")
                    paid += Format("{0} {1} {2}x{3}; ", TextOf(*mail.content.data->extra, "slot"),
                                   PrintJson(*mail.content.message_params), mail.content.data->rewards[0].itemId,
                                   mail.content.data->rewards[0].itemCount);
        });
        VGameNetwork::LoadMail(answered);
        World::Run(0.1);
        return paid;
    }
};
}  // namespace

TEST_F(RankServer, WhoComesLateMeetsOthersWhoDo) {
    Post("high", 900);
    const std::string listOfTheFirst = Ask("high").rankSubId;
    PassDays(1);
    LogIn("13800000002");
    const VJson::RankData later = Ask("high");
    EXPECT_EQ(Scores(later), "0:0 ");
    EXPECT_LT(ServerTime::Now().Number() - later.rankOpenTime, 6 * 3600);
    Post("high", 20);
    PassDays(1);
    EXPECT_EQ(Scores(Ask("high")), "0:20 ") << "he stays there";
    LogIn("13800000001");
    EXPECT_EQ(Ask("high").rankSubId, listOfTheFirst);
    PassDays(1);
    EXPECT_EQ(Scores(Ask("high", later.rankSubId)), "0:20 ") << "also when it is over";
}

TEST_F(RankServer, ABoardHasItsPeriodAndStaysForItsReward) {
    VJson::RankInfo info;
    auto askWhetherOpen = [&] {
        VGameNetwork::GetRankInfo("high", loose([&](bool, auto got) { info = got; }));
        World::Run(0.1);
        return info.open;
    };
    EXPECT_TRUE(askWhetherOpen());
    EXPECT_EQ(info.stopTime - info.openTime, 3 * 86400);

    const VJson::RankData first = Ask("high");
    EXPECT_EQ(Scores(first), "0:0 ") << "who asks is on it";
    EXPECT_EQ(first.rankCloseTime, info.stopTime);
    Post("high", 12);
    const std::string me = VGameNetwork::uid();
    LogIn("13800000002");
    Post("high", 30);
    const VJson::RankData both = Ask("high");
    EXPECT_EQ(Scores(both), "0:30 1:12 ");
    EXPECT_EQ(both.selfRank, 0);
    EXPECT_EQ((*both.rankList)[1].uid, me) << "whatever name the post bore";
    EXPECT_EQ((*both.rankList)[1].join_order, 1);
    EXPECT_EQ(Scores(Ask("low")), "0:0 ");

    PassDays(3);
    EXPECT_FALSE(askWhetherOpen());
    Post("high", 99);
    EXPECT_EQ(Scores(Ask("high")), "");
    PassDays(1);
    EXPECT_EQ(Scores(Ask("high")), "0:0 ");
    PassDays(11);
    EXPECT_EQ(Scores(Ask("high", first.rankSubId)), "0:30 1:12 ");
    EXPECT_EQ(Scores(Ask("low", first.rankSubId)), "");
}

TEST_F(RankServer, TheInventedPlayersGetOn) {
    Network().server.settings.lastLevel = 60;
    Post("level", 37);
    const VJson::RankData before = Ask("level", {}, 4, 2);
    ASSERT_GT(before.selfRank, 7);
    EXPECT_EQ(before.rankList->size(), 10u) << "the first five, and two on either side of the player";
    List<VGameNetwork::Briefs> briefs;
    for (int days : {0, 3}) {
        PassDays(days);
        VGameNetwork::GetUserBriefs(IdType::USERID, {"2001", "nobody"}, {"_userName", "_level", "_petData._petName"},
                                    loose([&](bool, auto got) { briefs.push_back(got); }));
        World::Run(0.1);
    }
    ASSERT_EQ(briefs.size(), 2u);
    ASSERT_EQ(briefs[0].Count(), 1);
    EXPECT_FALSE(TextOf(*briefs[0].At("2001").Data, "_userName").empty());
    EXPECT_GT(IntOf(*briefs[1].At("2001").Data, "_level"), IntOf(*briefs[0].At("2001").Data, "_level"));
    EXPECT_GT(Ask("level").selfRank, before.selfRank) << "somebody has overtaken him";
    for (const char* board : {"luxury", "ch_stage"}) EXPECT_GT(Ask(board).rankList->size(), 5u) << board;
}

TEST_F(RankServer, TheLeaderboardsPayEachMonday) {
    const auto letters = &LettersOfTheLeaderboards;
    EXPECT_EQ(letters(), "");
    Post("level", 9999);
    Post("ch_stage", 9'999'999);
    Post("ch_stage", 100'000);  // the challenge has begun anew
    PassDays(6);
    EXPECT_EQ(letters(), "") << "Monday, an hour early";
    Clock::SetUtc(Clock::Utc().AddSeconds(3700));
    const std::string first = "level {\"p\":[1]} 2x50; ch_stage {\"p\":[1]} 2x50; ";
    EXPECT_EQ(letters(), first);
    EXPECT_EQ(letters(), first) << "once";
    Post("ch_stage", 9'999'999);  // he looks at the challenge that he has won, and which still runs
    PassDays(14);
    EXPECT_EQ(letters(), first + "level {\"p\":[1]} 2x50; level {\"p\":[1]} 2x50; ");
}

TEST_F(RankServer, TheLeaderboardsPayWhatTheGamePromises) {
    for (const auto& [rankId, regions] : Network().server.settings.rankRewards->items())
        for (auto row : VTableManager::GetRankings().entries) {
            const auto region = std::find_if(regions.begin(), regions.end(), [&](const Json& one) {
                return IntOf(one, "from") == row->LeftRankRegion;
            });
            const auto type = rankId == "level"    ? RankType::Level
                              : rankId == "luxury" ? RankType::Beauty
                                                   : RankType::Challenge;
            Json promised = Json::array();
            for (auto& reward : VRankHelper::GetRewards(type, row))
                promised.push_back({{"id", reward.item}, {"count", reward.count}});
            EXPECT_EQ(promised, region == regions.end() ? Json::array() : (*region)["rewards"]) << rankId << row->Id;
        }
}

TEST_F(RankServer, WhatHeWinsAfterAMondayChangesNothingOfItsPlace) {
    Network().server.settings.lastLevel = 500;
    EXPECT_EQ(LettersOfTheLeaderboards(), "");
    Post("level", 75);
    Clock::SetUtc(DateTime::Of(2026, 3, 9, 4, 59, 59));
    const int64_t place = Ask("level").selfRank + 1;
    ASSERT_GT(place, 1);
    Clock::SetUtc(DateTime::Of(2026, 3, 9, 5, 10));
    Post("level", 9999);
    const std::string letter = LettersOfTheLeaderboards();
    EXPECT_NE(letter.find(Format("[{0}]", place)), letter.npos) << place << ": " << letter;
}

TEST_F(RankServer, WhoWinsTheNextChallengeWithTheSameScoreIsPaidAgain) {
    *Network().server.settings.calendar = ParseJson(R"({"weekly_challenge": {"rows": [1], "days": 7, "first": 1}})");
    const std::string first = "ch_stage {\"p\":[1]} 2x50; ";
    EXPECT_EQ(LettersOfTheLeaderboards(), "");
    for (const std::string& paid : {first, first + first}) {
        PassDays(2);
        Post("ch_stage", 9'999'999);
        PassDays(5);
        EXPECT_EQ(LettersOfTheLeaderboards(), paid);
    }
}

TEST_F(RankServer, WhoMissesMondaysIsPaidForHisPlaceOnEach) {
    Network().server.settings.lastLevel = 500;
    EXPECT_EQ(LettersOfTheLeaderboards(), "");
    Post("level", 85);
    Clock::SetUtc(DateTime::Of(2026, 3, 9, 4, 59, 59));
    std::string owed;
    for (int monday = 0; monday < 3; ++monday) {
        owed += Format("[{0}]", Ask("level").selfRank + 1);
        PassDays(7);
    }
    std::string paid;
    for (const std::string& letter : Split(LettersOfTheLeaderboards(), ';'))
        if (const auto place = letter.find('['); place != letter.npos)
            paid += letter.substr(place, letter.find(']') + 1 - place);
    EXPECT_EQ(paid, owed);
}

TEST_F(RankServer, KnowsTheLastLevel) {
    const auto& levels = VTableManager::GetM3Level().entries;
    EXPECT_EQ(Network().server.settings.lastLevel, levels[levels.Count() - 1]->Id) << "content/Server/levels.json";
}
