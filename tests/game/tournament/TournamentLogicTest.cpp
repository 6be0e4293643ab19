#include "engine/data/Json.h"
#include "game/activities/VActivityLogic.h"
#include "game/activities/VEventHelper.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/network/VGameNetwork.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "game/tournament/UIRankData.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/ui/VUIManager.h"
#include "tests/AnswerWith.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/home/Homes.h"

namespace {
struct TournamentDays : OnTheCalendar {
    TournamentDays() { SetGameTime(GameDate::Of(2026, 3, 4, 12)); }
    // Three days of it, then one without.
    void StartWithTournament() {
        *Server().settings.calendar = Json::object();
        PutOnCalendar("tournament", {3001, 3002}, 3, 1);
        (*Server().settings.calendar)["tournament"]["ranks"] = {"squares"};
        Start();
        for (const char* id : {"3001", "3002"})
            Put(VTableManager::GetEvent(), {{{"ID_ID", id},
                                             {"ID_EVENT_PARAM", "tournament"},
                                             {"ID_EVENT_PARAM2", "1"},
                                             {"ID_IS_WORK", "1"},
                                             {"ID_BEGINNER_COEXIST", "1"}}});
        Put(VTableManager::GetTournament(), {{{"ID_ID", "1"},
                                              {"ID_TYPE", "common"},
                                              {"ID_RANK_ID", "squares"},
                                              {"ID_TARGET", "red"},
                                              {"ID_PALYER_NUM", "1"},
                                              {"ID_ROBOT_NUM_1", "0"},
                                              {"ID_ROBOT_NUM_2", "0"},
                                              {"ID_ROBOT_NUM_3", "0"},
                                              {"ID_CHEST_1", "1"}}});
        VActivityLogic::InitActivityData();
        VGameNetwork::RequestDyncTables(0, 0);
        World::Run(1);
        ComeHome();
    }
    // From a level. Then the game asks whether one is open.
    static void ComeHome() {
        Send<GameEvents::GameToHome>();
        World::Run(3);
    }
    static VTournamentData& Record() { return *Player().tournamentData; }
    static void Score(int points) {
        Send(GameEvents::AddTournamentScore::Create(true, points, 0));
        World::Run(1);
    }
    static int64_t ScoreOnTheServer() {
        int64_t score = -1;
        for (auto& [id, board] : Server().accounts.State("boards").items())
            for (auto& [player, points] : board["scores"].items()) score = points.get<int64_t>();
        return score;
    }
    // As a dialog does. "none" without a list.
    static std::string AskForRanks(const std::string& lastRankId = {}) {
        auto answer = std::make_shared<std::string>("no answer");
        Send(GameEvents::RequestTournamentRank::Create(
            nullptr, lastRankId, loose([answer](const Shared<UIRankData>& list, bool) {
                *answer = list ? Format("{0}: {1}", list->selfRank, list->rankList[0]->score) : "none";
            })));
        EXPECT_TRUE(RunUntil([&] { return *answer != "no answer"; }, 70));
        return *answer;
    }
};
}  // namespace

TEST_F(TournamentDays, WonLevelsScoreUntilItClosesAndTheNextOneWaitsForItsSettlement) {
    StartWithTournament();
    ASSERT_TRUE(VTournamentHelper::IsOpen());
    EXPECT_EQ(VTournamentHelper::TournamentTarget(), "red");
    EXPECT_EQ(AskForRanks(), "1: 0");
    Score(12);
    Score(0);
    Score(8);
    EXPECT_EQ(Record().score(), 20);
    EXPECT_EQ(ScoreOnTheServer(), 20);
    EXPECT_EQ(*Record().CurSelfRank, 1);
    EXPECT_EQ(AskForRanks(), "1: 20");
    const std::string rankId = Record().currentRankId;
    EXPECT_FALSE(rankId.empty());

    PassDays(3);
    EXPECT_FALSE(VTournamentHelper::IsOpen());
    EXPECT_TRUE(VTournamentHelper::IsSettlementNotCompleted());
    auto notice = VUIManager::LoadButton("Button-tournament-preview");
    World::Run(1);
    EXPECT_FALSE(notice->ActiveItself()) << "it would have no picture and no time";
    Score(5);
    EXPECT_EQ(Record().score(), 20);
    PassDays(1);
    ComeHome();
    EXPECT_FALSE(VTournamentHelper::IsOpen()) << "the last one waits";
    EXPECT_EQ(*Record().lastRankId, rankId);
    EXPECT_EQ(AskForRanks(rankId), "1: 20");

    Record().CompletedSettlement(false, 1, 1);
    Send<GameEvents::DebugUpdateTournamentState>();
    EXPECT_TRUE(VTournamentHelper::IsOpen());
    EXPECT_EQ(Record().score(), 0);
}

TEST_F(TournamentDays, AWinnerIsNotGivenTheFrameThatHeHas) {
    constexpr int coins = 1, frame = 32;
    StartWithTournament();
    Put(VTableManager::GetChest(), {{{"ID_ID", "1"},
                                     {"ID_ITEM_ID_1", std::to_string(coins)},
                                     {"ID_NUM_1", "50"},
                                     {"ID_ITEM_ID_2", std::to_string(frame)},
                                     {"ID_NUM_2", "1"}}});
    Player().headIconManagerData->Add(VDecoratorType::HeadFrame,
                                      ParseInt(VTableManager::GetItemByID(frame)->TypeParam));
    Score(10);
    PassDays(3);
    ASSERT_TRUE(VTournamentHelper::IsSettlementNotCompleted());
    Send(GameEvents::TournamentComplete::Create(1, 10, {}));
    World::Run(1);
    auto reward = VUIManager::FindDialogByName("Main_Chest_Reward_Dialog").as<VChestRewardDialog>();
    ASSERT_TRUE(reward);
    EXPECT_GT(reward->RewardDic().Get(coins), 0);
    EXPECT_FALSE(reward->RewardDic().Has(frame));
}

TEST_F(TournamentDays, PointsWonWithoutTheServerComeToItLater) {
    StartWithTournament();
    Score(10);
    Network().isDown = true;
    Score(7);
    EXPECT_EQ(AskForRanks(), "none");
    Network().isDown = false;
    EXPECT_EQ(ScoreOnTheServer(), 10);
    EXPECT_EQ(AskForRanks(), "1: 17");
    Network().isDown = true;
    Score(3);
    Network().isDown = false;
    Send<GameEvents::LoginFinished>();
    World::Run(1);
    EXPECT_EQ(ScoreOnTheServer(), 20) << "the login brings them in time for the final list";
}

TEST_F(TournamentDays, ItsListIsAskedForAgainWhenTheAnswerWasLost) {
    StartWithTournament();
    Network().tamper = [](WebRequest& request) {
        if (request.url.ends_with("/rank/list")) request.status = 0;
    };
    Score(10);
    EXPECT_TRUE(Record().currentRankId->empty());
    Network().tamper = {};
    ComeHome();
    EXPECT_FALSE(Record().currentRankId->empty());
}

TEST_F(TournamentDays, PointsThatWereLostOnTheirWayAreSentAgainAtHome) {
    StartWithTournament();
    Score(10);
    Network().isDown = true;
    Score(20);
    Network().isDown = false;
    ComeHome();
    EXPECT_EQ(ScoreOnTheServer(), 30);
}

TEST_F(TournamentDays, WhoIsAloneInTheListNeedsNobodysName) {
    StartWithTournament();
    Score(10);
    AnswerWith(Network(), "/batch_load_user_files", "");
    EXPECT_EQ(AskForRanks(), "1: 10");
}

TEST_F(TournamentDays, ASettlementOfLongAgoHoldsUpNoNextOne) {
    StartWithTournament();
    Score(10);
    PassDays(3);
    EXPECT_TRUE(VTournamentHelper::IsSettlementNotCompleted());
    PassDays(14);
    ComeHome();
    EXPECT_TRUE(VTournamentHelper::IsOpen()) << "the next one, without it";
}
