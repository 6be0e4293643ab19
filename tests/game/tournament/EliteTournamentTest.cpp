#include "engine/data/Json.h"
#include "engine/scene/Application.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/defs/VTableEliteM3LevelLoop.h"
#include "game/tournament/EliteTourStartButton.h"
#include "game/tournament/OnlineLevelInfos.h"
#include "game/tournament/VEliteLevelHelper.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/tournament/elite/VEliteTournamentButton.h"
#include "tests/AnswerWith.h"
#include "tests/AnsweredByHand.h"
#include "tests/Notes.h"
#include "tests/Reported.h"
#include "tests/Templates.h"
#include "tests/game/activities/AtItsOpening.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/home/Homes.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
using Elite = VEliteTournamentHelper;

struct EliteLevels : LivePlayer {
    // Ten ordinary levels, won by 5 to 50 percent; one line, after which come an easy and a hard one by turns.
    EliteLevels() {
        Fill(VTableManager::GetM3Level(), {});
        for (int i = 1; i <= 10; ++i)
            Put(VTableManager::GetM3Level(), {{{"ID_ID", std::to_string(i)},
                                               {"ID_LEVEL_FILE", Format("file{0}", i)},
                                               {"ID_IS_ELITE_LOOP_LEVEL", "1"},
                                               {"ID_PASS_RATE", std::to_string(5 + i)}}});
        auto step = [](const char* id, const char* min, const char* max) {
            return Cells{{"ID_ID", id},
                         {"ID_GROUP", "1"},
                         {"ID_ORDER", id},
                         {"ID_EXPECT_PASS_RATE_MIN", min},
                         {"ID_EXPECT_PASS_RATE_MAX", max},
                         {"ID_HARD_LEVEL", id}};
        };
        Fill(VTableManager::GetEliteM3LevelLoop(), {step("1", "38", "52"), step("2", "3", "17")});
        const_cast<int&>(VTableManager::GetGameConfigByID(1)->EliteLevelUnrepeat) = 4;
    }
};

struct EliteContest : AtItsOpening {
    static constexpr int DAYS = 4, pointsOfAWinner = 200, gemsOfAWinner = 60;
    static inline const List<int> events{3011, 3012};  // which take turns

    EliteContest() { OnTheCalendar::SetGameTime(GameDate::Of(2026, 3, 4, 12)); }
    void Meet(int levelsMissing) {
        *Server().settings.calendar = Json::object();
        OnTheCalendar::PutOnCalendar("all_pass_tournament", events, DAYS, 3);
        (*Server().settings.calendar)["all_pass_tournament"]["ranks"] = {"elite_1"};
        EarlierRun([levelsMissing] {
            Start();
            const auto& levels = VTableManager::GetM3Level().entries;
            const int last = levels[levels.Count() - 1]->Id;
            Player().SetFinishedLevel(last - levelsMissing);
            Player().SetLevel(last);
            PassTheOpening();
            HearOfFeatures();
            World::Run(2);
        });
    }
    static void ArriveWhileItRuns() {
        Arrive();
        ASSERT_TRUE(RunUntil(&Elite::IsEventRunning));
    }
    static void WinWithoutTheServer() {
        ArriveWhileItRuns();
        Network().isDown = true;
        Send(VEliteTourEvent::AddRankScore::Create(pointsOfAWinner, "play"));
        World::Run(1);
    }
    static std::string PlaceOnTheButton() {
        return World::FindAll<VEliteTournamentButton>().front()->object->FindBelow("TxtRank")->Get<Text>()->text;
    }
};
}  // namespace

TEST_F(EliteLevels, FollowALineAndThenWantedDifficultiesWithoutRepeating) {
    EXPECT_EQ(VEliteLevelHelper::GetLevelFile(99, 1)->IsLoopLevel, false);
    std::string last;
    for (int level = 100; level < 130; ++level) {
        const auto chosen = VEliteLevelHelper::GetLevelFile(level, 1);
        ASSERT_TRUE(chosen);
        EXPECT_EQ(chosen->HardLevel, level % 2 == 0 ? 1 : 2);
        EXPECT_NE(chosen->LevelFile, last);
        const bool isHard = Set<std::string>{"file1", "file2", "file3"}.Has(chosen->LevelFile);
        EXPECT_EQ(isHard, level % 2 == 1) << chosen->LevelFile;
        last = chosen->LevelFile;
    }
    const_cast<int&>(VTableManager::GetGameConfigByID(1)->EliteLevelUnrepeat) = 99;
    for (int level = 100; level < 110; ++level) VEliteLevelHelper::GetLevelFile(level, 1);
    EXPECT_FALSE(VEliteLevelHelper::GetLevelFile(110, 1)) << "all of them came lately";
}

TEST_F(Game, TheLoginTellsTheLastLevelOfEachGroup) {
    VJson::OnlineLevelInfos infos;
    infos.ReadEncodedJsonString("{_i_=[_{_g_=1+_m_=300}_+_{_g_=2+_m_=400}_]}");
    EXPECT_EQ(infos.GetMaxLevel(1), 300);
    EXPECT_EQ(infos.GetMaxLevel(2), 400);
    EXPECT_EQ(infos.GetMaxLevel(3), -1);
    infos.ReadEncodedJsonString("");
    EXPECT_EQ(infos.GetMaxLevel(1), 300);
}

TEST_F(EliteContest, IsClosedWhileALevelIsLeft) {
    Meet(1);
    EXPECT_EQ(ComeHome().find("Elite"), std::string::npos);
    EXPECT_FALSE(Elite::IsEventRunning());
    Send(VEliteTourEvent::AddRankScore::Create(3, "a level during which it has ended"));
    EXPECT_EQ(Elite::EventData()->Score(), 0);
}

TEST_F(EliteContest, MayCoverThePlayButtonUntilItsLevelsCome) {
    Meet(0);
    ComeHome();
    AddTemplate("Widgets/Elite_Cover", "{stack, class: EliteTourStartButton2, AllowPlay: false}");
    auto cover = Instantiate<EliteStartButtonBase>("Widgets/Elite_Cover", VUIManager::Instance()->topUITrans);
    EXPECT_TRUE(cover->RefreshState());
    EXPECT_EQ(cover->object->GetBelow<VEliteTournamentButton>(false).size(), 1u);
    EXPECT_TRUE(cover->OnClick());
    World::Run(1);
    EXPECT_EQ(Top(), "Main_Dialog") << "no level begins";
}

TEST_F(EliteContest, FromTheAnnouncementToTheRewardWhateverIsKilled) {
    Meet(0);
    EarlierRun([] {
        ComeHome();
        Send(PopDialogEvents::PopCondition::Create(VPopCondition::m3_pass));
        const std::string met = GoOn();
        EXPECT_NE(met.find("Main_All_Pass_Elite_Tournament_Open_Dialog"), std::string::npos) << met;
        ASSERT_TRUE(Elite::IsEventRunning());
        for (const char* name : {"Open", "Help"}) {
            VUIManager::PushDialog<VGameDialogBase>(Format("Main_All_Pass_Elite_Tournament_{0}_Dialog", name),
                                                    {.bundleName = Elite::BundleName()});
            World::Run(1);
            LookAt(Format("elite_{0}", name));
            VUIManager::GetTop()->CloseDialog();
            World::Run(1);
        }
        LookAt("elite_home");
        const int rank = Elite::EventData()->CurSelfRank();
        Elite::EventData()->SyncRank(-1);
        Application::hasNetwork = false;
        Send(VEliteTourEvent::ShowEliteRankDialog::Create({}));
        World::Run(2);
        LookAt("elite_offline");
        VUIManager::OnBackKey();
        World::Run(1);
        Application::hasNetwork = true;
        Elite::EventData()->SyncRank(rank);
        Send(VEliteTourEvent::AddRankScore::Create(3, "play"));
        World::Run(2);
        Send(VEliteTourEvent::ShowEliteRankDialog::Create({}));
        World::Run(6);
        LookAt("elite_list");
        EXPECT_EQ(Elite::EventData()->Score(), 3);
        for (auto [button, opened] :
             {std::pair{"OnClickCoin", "Main_Get_Coin_Dialog"}, {"OnClickGem", "Main_Shop_Dialog"}}) {
            Tap(button);
            World::Run(1);
            EXPECT_EQ(Top(), opened);
            VUIManager::GetTop()->CloseDialog();
            World::Run(1);
        }
        VUIManager::OnBackKey();
        World::Run(1);
        const std::string before = PlaceOnTheButton();
        Send(VEliteTourEvent::AddRankScore::Create(pointsOfAWinner, "play"));
        World::Run(2);
        EXPECT_EQ(Elite::EventData()->CurSelfRank(), 1);
        Send(EventBase::UpdateState::Create(EventState::Open, Elite::ActivityTag));
        EXPECT_EQ(PlaceOnTheButton(), before) << "until he has seen himself climb";
        Send(VEliteTourEvent::ShowEliteRankDialog::Create({}));
        World::Run(9);
        LookAt("elite_first");
        VUIManager::OnBackKey();
        World::Run(1);
        EXPECT_EQ(PlaceOnTheButton(), "1");
        Note("gems", Player().GetGems());
        Send(GameEvents::ErasePrepareLevel::Create(1, VMatch3::VGameMode::ELITE, {}));
        World::Run(2);
        LookAt("elite_level");
    });
    OnTheCalendar::Skip(DAYS * VTimeUtils::One_Day_Second);
    EarlierRun([] {
        Arrive();
        for (int closed = 0; closed < 8 && !RunUntil([] { return Top() == "Main_Chest_Reward_Dialog"; }, 5); ++closed)
            VUIManager::OnBackKey();
        ASSERT_EQ(Top(), "Main_Chest_Reward_Dialog") << VUIManager::DumpUIStack();
        EXPECT_EQ(Player().GetGems(), Noted("gems") + gemsOfAWinner);
        World::Run(0.1);
    });
    const std::string met = ComeHome();
    EXPECT_EQ(met.find("Chest_Reward"), std::string::npos) << met;
    EXPECT_EQ(Player().GetGems(), Noted("gems") + gemsOfAWinner);
    EXPECT_TRUE(Elite::IsEventCompleted());
}

TEST_F(EliteContest, TheDialogBeforeOneOfItsLevelsGoesWithIt) {
    Meet(0);
    ComeHome();
    Send(GameEvents::ErasePrepareLevel::Create(1, VMatch3::VGameMode::ELITE, {}));
    World::Run(2);
    const Ref<VGameDialogBase> dialog = VUIManager::GetTop();
    EXPECT_EQ(dialog->dialogName, "Game_Start_Dialog");
    OnTheCalendar::Skip(DAYS * VTimeUtils::One_Day_Second);
    World::Run(5);
    EXPECT_FALSE(dialog);
}

TEST_F(EliteContest, ASlowServerHoldsNobodyInItsList) {
    Meet(0);
    ComeHome();
    ASSERT_TRUE(Elite::IsEventRunning());
    List<Shared<WebRequest>> unanswered;
    WebTransport::Use(Own<WebTransport>(new AnsweredByHand(unanswered)));
    Send(VEliteTourEvent::ShowEliteRankDialog::Create({}));
    World::Run(31);
    for (int i = 0; i < 3 && VUIManager::GetDialogDepth() > 1; ++i) {  // its help comes first
        VUIManager::OnBackKey();
        World::Run(1);
    }
    EXPECT_EQ(Top(), "Main_Dialog");
}

TEST_F(EliteContest, IsStillPaidWhileTheNextIsAnnounced) {
    Meet(0);
    ComeHome();
    Send(VEliteTourEvent::AddRankScore::Create(pointsOfAWinner, "play"));
    World::Run(2);
    for (int row : events) const_cast<int&>(VTableManager::GetEventByID(row)->PreNoticeHours) = 72;
    OnTheCalendar::PassDays(DAYS);
    OnTheCalendar::PassDays(1);
    World::Run(3);
    EXPECT_TRUE(Elite::IsEventSettling());
}

TEST_F(EliteContest, PaysWhoHasNeverSeenItsList) {
    Meet(0);
    EarlierRun([] {
        WinWithoutTheServer();
        Note("gems", Player().GetGems());
    });
    EarlierRun([] {
        Start();  // the login brings his points to the server
        World::Run(2);
    });
    OnTheCalendar::Skip(DAYS * VTimeUtils::One_Day_Second);
    Reported& reported = Reported::From(Device());
    const std::string met = ComeHome();
    EXPECT_TRUE(met.starts_with("Main_Chest_Reward_Dialog")) << "what he is owed comes before today's news: " << met;
    EXPECT_NE(reported.Take().find("chest_open master_tournament"), std::string::npos);
    EXPECT_EQ(Player().GetGems(), Noted("gems") + gemsOfAWinner);
}

TEST_F(EliteContest, WhoWasNeverListedIsNotPaidByTheListOfTheNextOne) {
    Meet(0);
    EarlierRun(&WinWithoutTheServer);
    OnTheCalendar::Skip(2 * DAYS * VTimeUtils::One_Day_Second);
    Start();
    ASSERT_TRUE(Elite::IsEventSettling());
    std::optional<bool> hasList;
    auto answered = loose([&hasList](bool isThere, const Shared<UIRankData>&) { hasList = isThere; });
    Send(VEliteTourEvent::RequestRankList::Create(answered, Elite::EventData()->RankSubId()));
    EXPECT_TRUE(RunUntil([&] { return hasList.has_value(); }));
    EXPECT_FALSE(hasList.value_or(false));
}

TEST_F(EliteContest, AsksAgainAtHomeForAListWhoseAnswerWasLostAndSendsLostPoints) {
    Meet(0);
    ArriveWhileItRuns();
    AnswerWith(Network(), "/v2/rank/list", "");
    Send(VEliteTourEvent::AddRankScore::Create(pointsOfAWinner, "play"));
    World::Run(2);
    EXPECT_TRUE(Elite::EventData()->RankSubId().empty());
    Network().tamper = nullptr;
    Send<GameEvents::GameToHome>();
    World::Run(2);
    EXPECT_FALSE(Elite::EventData()->RankSubId().empty()) << "by which its place is found at the end";

    Network().isDown = true;
    Send(VEliteTourEvent::AddRankScore::Create(100, "lost"));
    World::Run(2);
    Network().isDown = false;
    Send<GameEvents::GameToHome>();
    World::Run(2);
    const Json& boards = Server().accounts.State("boards");
    EXPECT_EQ(boards[Elite::EventData()->RankSubId()]["scores"][Player().GetUserId()], pointsOfAWinner + 100);
}

TEST_F(EliteContest, TellsOnceThatTheServerHasNoListAndPaysWhenItHas) {
    Meet(0);
    EarlierRun([] {
        ArriveWhileItRuns();
        Send(VEliteTourEvent::AddRankScore::Create(pointsOfAWinner, "play"));
        World::Run(2);
        Note("gems", Player().GetGems());
    });
    OnTheCalendar::Skip(DAYS * VTimeUtils::One_Day_Second);
    auto comeHomeWithoutAList = [] {
        AnswerWith(Network(), "/v2/rank/list", "");
        const std::string met = ComeHome();
        EXPECT_TRUE(Elite::IsEventSettling());
        return met.find("Elite_Tournament_Rank") != met.npos;
    };
    EarlierRun([&] { EXPECT_TRUE(comeHomeWithoutAList()); });
    EarlierRun([&] { EXPECT_FALSE(comeHomeWithoutAList()); });
    ComeHome();
    EXPECT_TRUE(Elite::IsEventSettling());
    Send(PopDialogEvents::PopCondition::Create(VPopCondition::m3_pass));
    World::Run(6);  // over the list
    const std::string met = GoOn();
    EXPECT_TRUE(met.starts_with("Main_Chest_Reward_Dialog")) << met;
    EXPECT_EQ(Player().GetGems(), Noted("gems") + gemsOfAWinner);
}
