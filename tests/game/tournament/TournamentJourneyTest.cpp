#include "engine/data/Json.h"
#include "engine/scene/Application.h"
#include "game/activities/VCalenderData.h"
#include "game/activities/VCalenderLogic.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tournament/VMainTournamentDivisionChangeDialog.h"
#include "game/tournament/VMainTournamentRankDialog.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/tournament/list/VTournamentRankItem.h"
#include "game/tournament/race/VMainRaceProcChestItem.h"
#include "standin/server/FestivalDates.h"
#include "tests/AnswerWith.h"
#include "tests/Notes.h"
#include "tests/game/account/Accounts.h"
#include "tests/game/activities/AtItsOpening.h"
#include "tests/game/activities/InOneEvent.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/level/WinFromHome.h"

namespace {
// The demo's tournaments, for a player whose levels have just opened them.
struct Contest : AtItsOpening {
    static constexpr int DAYS = 3;
    static constexpr int DIVISIONS = 305, RACE = 304;                // events that take turns
    static constexpr int pointsOfAWinner = 3000;                     // beyond the last chest of a race, and all others
    static constexpr int gemsOfAWinner = 50, coinsForJoining = 100;  // in a division
    static constexpr int gemsOnTheWay = 20, gemsInAll = gemsOnTheWay + 40;  // in a race, with the first place

    Contest() { OnTheCalendar::SetGameTime(GameDate::Of(2026, 3, 4, 12)); }
    void Meet(const List<int>& rows) {
        OnTheCalendar::PutOnCalendar("tournament", rows, DAYS, 1);
        (*Server().settings.calendar)["tournament"]["ranks"] = {"square_1", "square_2", "square_3", "race_1"};
        PlayUntil(22);
    }
    static VTournamentData& Record() { return *Player().tournamentData; }
    static void HearOfIt(const char* dialog) {
        Arrive();
        EXPECT_TRUE(InOneEvent::RunUntilOpen(dialog)) << VUIManager::DumpUIStack();
        GoOn();
    }

    static void Score(int points) {
        Send(GameEvents::AddTournamentScore::Create(true, points, 0));
        World::Run(1);
    }
    static void OpenList() {
        VTournamentHelper::ShowTournamentMainDialog({});
        World::Run(6);
    }
    // Place and score of each row of the list that can be seen.
    static std::string Seen() {
        std::string seen;
        for (const auto& row : VUIManager::GetTop()->object->GetBelow<VTournamentRankItem>())
            if (row->object->Active() && row->Data()) seen += Format("{0}:{1} ", row->GetRank(), row->Data()->score);
        return seen;
    }
};

struct OnePlayer : Accounts {  // on several phones
    using Accounts::Number;
    using Accounts::SignIn;
    using Accounts::SwitchTo;
};
}  // namespace

TEST_F(Contest, WhatTheServerDatesBeginsAtTheSameLogin) {
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    Server().settings.runsEverything = true;
    EarlierRun([] {
        Start();
        PassTheOpening();
        ReachLevel(VTableManager::GetM3Level().entries.Count());
        World::Run(2);
    });
    OnTheCalendar::Skip(30 * VTimeUtils::One_Day_Second);
    Start();
    World::Run(5);
    for (const std::string& tag : VCalenderLogic::GetServerRequestTypeList())
        EXPECT_TRUE(Player().calenderData->IsEventRunning(tag)) << tag;
}

TEST_F(Contest, ScreensOfATournament) {
    Meet({DIVISIONS, RACE});
    HearOfIt("Main_Tournament_Detail_Dialog");
    LookAt("tour_home");
    VTournamentHelper::ShowTournamentDetailDialog();
    World::Run(1);
    LookAt("tour_detail");
    Tap("OnClickHelp");
    World::Run(1);
    LookAt("tour_help");
    VUIManager::OnBackKey();
    World::Run(1);
    VUIManager::OnBackKey();
    World::Run(1);
    Score(40);
    VTournamentHelper::ShowTournamentMainDialog({});
    World::Run(2.5);
    Shot("tour_climb");
    World::Run(6);
    LookAt("tour_joined");
    VUIManager::OnBackKey();
    World::Run(1);
    LookAt("tour_list");
    EXPECT_NE(Seen().find(":40 "), std::string::npos) << Seen();
}

TEST_F(Contest, ScreensOfDivisions) {
    Meet({DIVISIONS, RACE});
    ComeHome();
    Record().DivisionIndex = 1;
    Score(1);
    World::Run(1);
    auto openAt = [](const char* shot) {
        VUIManager::GetTop()->OnClose();
        World::Run(1);
        OpenList();
        LookAt(shot);
    };
    OpenList();
    World::Run(1);
    openAt("tour_last");
    Score(25);
    VUIManager::GetTop()->OnClose();
    World::Run(1);
    VTournamentHelper::ShowTournamentMainDialog({});
    for (int i = 0; i < 6; ++i) {
        World::Run(0.5);
        Shot(Format("tour_climb_{0}", i));
    }
    World::Run(4);
    auto list = VUIManager::GetTop()->object->GetBelow<ListView>()[0];
    for (int row : {8, 18}) {
        list->MoveTo(row);
        World::Run(1);
        LookAt(Format("tour_row_{0}", row));
    }
    Tap("OnClickDivisionHelp");
    World::Run(1);
    LookAt("tour_division_help");
    VUIManager::OnBackKey();
    World::Run(1);
    Network().isDown = true;
    openAt("tour_offline");
    VUIManager::GetTop()->OnClose();
    World::Run(1);
    Application::hasNetwork = false;
    World::Run(2);
    LookAt("tour_home_offline");
    Application::hasNetwork = true;
    const auto divisions = VTournamentHelper::GetDivisionTourEntries(DIVISIONS);
    for (int old : {0, 2, 1}) {
        auto dialog =
            VUIManager::PushDialog<VMainTournamentDivisionChangeDialog>("Main_Tournament_Division_Change_Dialog");
        dialog->Init(old, divisions);
        World::Run(3);
        LookAt(Format("tour_division_from_{0}", old));
        VUIManager::OnBackKey();
        World::Run(1);
    }
}

TEST_F(Contest, ScreensOfARace) {
    Meet({RACE, DIVISIONS});
    HearOfIt("Main_Race_Rank_Dialog");
    LookAt("race_home");
    Score(90);
    OpenList();
    LookAt("race_running");
    EXPECT_TRUE(IsShown("过关收苹果"));
    TapOn(VUIManager::GetTop()->object->GetBelow<VMainRaceProcChestItem>()[1]->object);
    World::Run(1);
    Shot("race_bubble");
    TapOn(VUIManager::GetTop()->object->GetBelow<VMainRaceProcChestItem>()[0]->object);
    World::Run(2);
    EXPECT_EQ(Top(), "Main_Chest_Reward_Dialog");
    VUIManager::OnBackKey();
    World::Run(1);
    LookAt("race_opened");
    EXPECT_FALSE(Press(VUIManager::GetTop()->object->GetBelow<VMainRaceProcChestItem>()[0]->object, "OnClick"));
    Tap("OnHelp");
    World::Run(1);
    LookAt("race_help");
    VUIManager::OnBackKey();
    World::Run(1);
    VUIManager::OnBackKey();
    World::Run(1);
    OnTheCalendar::PassDays(3);
    OpenList();
    World::Run(1);
    LookAt("race_reward");
    VUIManager::OnBackKey();
    World::Run(6);
    LookAt("race_over");
}

TEST_F(Contest, FromJoiningToTheRewardAndAnotherDivisionWhateverIsKilled) {
    Meet({DIVISIONS, RACE});
    EarlierRun([] {
        HearOfIt("Main_Tournament_Detail_Dialog");
        Score(pointsOfAWinner);
        OpenList();
        EXPECT_EQ(Top(), "Main_Chest_Reward_Dialog") << "for joining";
        EXPECT_EQ(*Record().CurSelfRank, 1);
    });
    EarlierRun([] {
        const std::string met = ComeHome();
        EXPECT_EQ(met.find("Chest_Reward"), std::string::npos) << met;
        EXPECT_TRUE(Record().IsReceiveJoinRankReward);
        Network().isDown = true;
        Score(50);
        World::Run(1);
        Note("gems", Player().GetGems());
    });
    OnTheCalendar::Skip(DAYS * VTimeUtils::One_Day_Second);
    EarlierRun([] {
        Network().isDown = true;
        Start();
        World::Run(8);
        EXPECT_EQ(Record().score(), pointsOfAWinner + 50);
    });
    EarlierRun([] {
        Arrive();
        ASSERT_TRUE(RunUntil([] { return Top() == "Main_Chest_Reward_Dialog"; }));
        EXPECT_FALSE(VTournamentHelper::IsSettlementNotCompleted()) << "settled when it is granted";
        EXPECT_EQ(Player().GetGems(), Noted("gems") + gemsOfAWinner);
        World::Run(0.1);
    });
    const std::string met = ComeHome();
    EXPECT_EQ(met.find("Chest_Reward"), std::string::npos) << met;
    EXPECT_EQ(Player().GetGems(), Noted("gems") + gemsOfAWinner);
    EXPECT_EQ(*Record().DivisionIndex, 1);
    EXPECT_TRUE(VTournamentHelper::IsEndShowRank());
    OpenList();
    LookAt("tour_over");
}

TEST_F(Contest, AnotherPhoneGoesOnWithItAndTheRewardComesOnce) {
    UseDevice("one");
    Meet({DIVISIONS, RACE});
    EarlierRun([] {
        ComeHome();
        OnePlayer::SignIn(OnePlayer::Number);
        World::Run(3);
        Score(100);
        OpenList();
        GoOn();
        World::Run(3);
    });
    UseDevice("two");
    EarlierRun([] {
        Start();
        OnePlayer::SwitchTo(OnePlayer::Number);
        GoOn();
        EXPECT_EQ(Record().score(), 100);
        Score(pointsOfAWinner - 100);
        OpenList();
        EXPECT_EQ(Seen().find(":100 "), std::string::npos) << Seen();
        EXPECT_NE(Seen().find(Format("1:{0} ", pointsOfAWinner)), std::string::npos) << Seen();
        GoOn();
        World::Run(3);
    });
    OnTheCalendar::Skip(DAYS * VTimeUtils::One_Day_Second);
    for (const char* phone : {"two", "one"}) {
        UseDevice(phone);
        EarlierRun([phone] {
            const std::string met = ComeHome();
            const bool isFirst = phone == std::string("two");
            EXPECT_EQ(met.find("Chest_Reward") != met.npos, isFirst) << met;
            EXPECT_EQ(*Record().DivisionIndex, 1);
            World::Run(3);
        });
    }
}

TEST_F(Contest, ItsRewardWaitsAlsoOnAPhoneWithAWrongDate) {
    constexpr int daysAhead = 20;
    Meet({DIVISIONS, RACE});
    EarlierRun([] {
        ComeHome();
        Score(pointsOfAWinner);
        OpenList();
        GoOn();
    });
    OnTheCalendar::Skip(DAYS * VTimeUtils::One_Day_Second);
    EarlierRun([] {  // it is over, and he is killed before he is paid
        Start();
        ASSERT_TRUE(RunUntil(&VTournamentHelper::IsSettlementNotCompleted));
        World::Frame();
    });
    Clock::SetUtc(Clock::Utc().AddDays(daysAhead));
    EarlierRun([] {
        Network().isDown = true;
        Start();
        World::Run(5);
        Send<GameEvents::DebugUpdateTournamentState>();
        EXPECT_EQ(Record().score(), pointsOfAWinner);
        EXPECT_TRUE(VTournamentHelper::IsSettlementNotCompleted());
    });
    Clock::SetUtc(Clock::Utc().AddDays(-daysAhead));
    EXPECT_NE(ComeHome().find("Chest_Reward"), std::string::npos);
}

TEST_F(Contest, AWonLevelJoinsItAndItsListOpensByItself) {
    Meet({DIVISIONS, RACE});
    ComeHome();
    ASSERT_TRUE(Record().isFirstRequest);
    WinFromHome();
    EXPECT_TRUE(InOneEvent::RunUntilOpen("Main_Tournament_Division_Rank_Dialog")) << VUIManager::DumpUIStack();
    World::Run(6);  // his gift for joining opens over it
    const std::string met = GoOn();
    EXPECT_NE(met.find("Main_Chest_Reward_Dialog Main_Tournament_Division_Rank_Dialog"), std::string::npos) << met;
    EXPECT_FALSE(Record().isFirstRequest);
    EXPECT_GE(*Record().CurSelfRank, 1);
}

TEST_F(Contest, WhoHasNeverLookedAtItsListGetsHisGiftForJoiningAtTheEnd) {
    Meet({DIVISIONS, RACE});
    EarlierRun([] {
        ComeHome();
        Score(1);
        EXPECT_FALSE(Record().isFirstRequest);
        Note("coins", Player().GetCoins());
    });
    OnTheCalendar::Skip(DAYS * VTimeUtils::One_Day_Second);
    Arrive();
    ASSERT_TRUE(RunUntil([] { return Top() == "Main_Chest_Reward_Dialog"; })) << VUIManager::DumpUIStack();
    LookAt("tour_gift_at_the_end");
    EXPECT_EQ(Player().GetCoins(), Noted("coins") + coinsForJoining);
    const std::string met = GoOn();
    EXPECT_EQ(met.find("Share"), std::string::npos) << "his place is nothing to tell of: " << met;
}

TEST_F(Contest, WhoComesBackWhenNobodyKnowsHisPlaceAnyMoreHasHisGiftForJoining) {
    Meet({DIVISIONS, RACE});
    EarlierRun([] {
        ComeHome();
        Score(1);
        Note("coins", Player().GetCoins());
    });
    OnTheCalendar::Skip((DAYS + 14) * VTimeUtils::One_Day_Second);
    Arrive();
    World::Run(2);
    EXPECT_TRUE(Record().lastRankId->empty());
    EXPECT_EQ(Player().GetCoins(), Noted("coins") + coinsForJoining);
}

TEST_F(Contest, AListThatIsRefusedOnASecondDayEndsIt) {
    Meet({DIVISIONS, RACE});
    EarlierRun([] {
        ComeHome();
        Score(1);
    });
    OnTheCalendar::Skip(DAYS * VTimeUtils::One_Day_Second);
    const GameDate now = GameDate::Now();
    OnTheCalendar::Skip(now.Date().AddDays(1) - now - 120);
    for (const int secondsBefore : {0, 240, 86400}) {  // also just before midnight, and just after it
        OnTheCalendar::Skip(secondsBefore);
        EarlierRun([isSecondDay = secondsBefore == 86400] {
            AnswerWith(Network(), "/v2/rank/list", R"({"err_code": "RankNotExist"})");
            int64_t gift = 0;
            VEventManager::Instance()->Listen<GameEvents::UserAddItem>([&gift](auto& e) {
                if (e.slot == "common_rank") gift += e.count;
            });
            ComeHome();
            EXPECT_EQ(Record().lastRankId->empty(), isSecondDay);
            EXPECT_EQ(gift > 0, isSecondDay) << "for joining, which needs no place";
        });
    }
}

namespace {
struct AloneInARace : Contest {
    AloneInARace() {
        Meet({RACE, DIVISIONS});
        EarlierRun([] {
            Arrive();
            ASSERT_TRUE(RunUntil(&VTournamentHelper::IsOpen));
            Network().isDown = true;
            Preferences.SetInt(Format("show_tournament_race_rank_{0}", Record().EventUniqueId()), 1);
            Score(pointsOfAWinner);
            EXPECT_TRUE(Record().currentRankId->empty());
            Note("gems", Player().GetGems());
        });
    }
    static int GemsWon() { return static_cast<int>(Player().GetGems()) - Noted("gems"); }
};
}  // namespace

TEST_F(AloneInARace, HisPointsJoinItWhenTheServerIsBack) {
    EarlierRun([] {
        Start();
        World::Run(2);
    });
    OnTheCalendar::Skip(DAYS * VTimeUtils::One_Day_Second);
    Arrive();
    ASSERT_TRUE(RunUntil([] { return Top() == "Main_Chest_Reward_Dialog"; })) << VUIManager::DumpUIStack();
    EXPECT_EQ(GemsWon(), gemsInAll);
}

TEST_F(AloneInARace, HisChestsOnTheWayAreHisWhenTheNextOneRunsAlready) {
    OnTheCalendar::Skip((DAYS + 1) * VTimeUtils::One_Day_Second);
    Arrive();
    ASSERT_TRUE(RunUntil([] { return Record().TableEventId() == DIVISIONS; }));
    EXPECT_EQ(GemsWon(), gemsOnTheWay);
}

TEST_F(AloneInARace, HisChestsOnTheWayAreHisAlsoWhenNobodyKnowsHisPlaceAnyMore) {
    EarlierRun([] {
        Start();
        World::Run(2);
        EXPECT_FALSE(Record().currentRankId->empty());
    });
    OnTheCalendar::Skip((DAYS + 14) * VTimeUtils::One_Day_Second);
    Arrive();
    World::Run(2);
    EXPECT_TRUE(Record().lastRankId->empty());
    EXPECT_EQ(GemsWon(), gemsOnTheWay);
}

TEST_F(Contest, ARacePaysEachRewardOnceWhateverIsKilled) {
    Meet({RACE, DIVISIONS});
    EarlierRun([] {
        ComeHome();
        Score(pointsOfAWinner);
        Note("gems", Player().GetGems());
        OpenList();
        TapOn(VUIManager::GetTop()->object->GetBelow<VMainRaceProcChestItem>()[2]->object);
        World::Run(1);
        EXPECT_EQ(Player().GetGems(), Noted("gems") + gemsOnTheWay);
    });
    OnTheCalendar::Skip(DAYS * VTimeUtils::One_Day_Second);
    EarlierRun([] {
        Arrive();
        for (int closed = 0; closed < 8 && !RunUntil([] { return Top() == "Main_Chest_Reward_Dialog"; }, 6); ++closed)
            VUIManager::OnBackKey();
        EXPECT_EQ(Top(), "Main_Chest_Reward_Dialog") << "the other two chests, and that of the first place";
        EXPECT_EQ(Player().GetGems(), Noted("gems") + gemsInAll);
        World::Run(0.1);
    });
    const std::string met = ComeHome();
    EXPECT_EQ(met.find("Chest_Reward"), std::string::npos) << met;
    EXPECT_EQ(Player().GetGems(), Noted("gems") + gemsInAll);
}
