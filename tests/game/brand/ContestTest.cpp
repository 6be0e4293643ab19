#include "engine/data/Json.h"
#include "game/brand/contest/VBrandRankItem.h"
#include "game/brand/contest/VBrandTourButton.h"
#include "game/brand/contest/VBrandTourHelper.h"
#include "game/brand/contest/VBrandTourProgressBar.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/FlyingReward.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "game/ui/rewards/VSimpleRewardItem.h"
#include "tests/AnswerWith.h"
#include "tests/Looks.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/activities/chests/ChestOfChance.h"
#include "tests/game/brand/InAClub.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/match3/BoardText.h"
#include "tests/game/ui/SecondTap.h"

namespace {
using Helper = VBrandTourHelper;

struct ClubContest : InAClub {
    static constexpr int Ranking = 2901, Duel = 2902;  // rows of the table event
    // The first days of a period of that row.
    void PutOnCalendar(int row) {
        *Server().settings.calendar = Json::object();
        OnTheCalendar::PutOnCalendar("brand_tournament", {row, row == Ranking ? Duel : Ranking}, 4, 3);
        (*Server().settings.calendar)["brand_tournament"]["ranks"] = {"club_rank", "club_pk"};
    }
    void Begin(int row) {  // in a club
        PutOnCalendar(row);
        StartAtLevel(40);
        JoinClub("7002");
    }
    static void Win(int levels) {
        for (int i = 0; i < levels; ++i) {
            Send(VBrandTourEvent::AddBrandTourScore::Create(1, Format("play{0}", i), false));
            World::Run(0.5);
        }
        World::Run(2);
    }
    // The game is killed after each step.
    void PlayThroughKills(int row) {
        PutOnCalendar(row);
        PlayUntil(40);
        RunAndKill([] { JoinClub("7002"); });
        RunAndKill([] { Win(8); });
        RunAndKill([] {
            SwitchServer(false);
            PassToTheEnd();
            ASSERT_TRUE(Helper::IsEventSettling());
            Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
            Look(Helper::IsBrandPk() ? "duel-away" : "contest-away");
        });
        EXPECT_EQ(Paid(), 0);
        RunAndKill([] { EXPECT_TRUE(RunUntil([] { return Helper::IsEventCompleted(); }, 5)) << "it opens by itself"; });
        const int paid = Paid();
        EXPECT_GT(paid, 0);
        RunAndKill([] {
            EXPECT_TRUE(Helper::IsEventCompleted());
            Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
            World::Run(4);
        });
        EXPECT_EQ(Paid(), paid);
    }

    static std::string TopDialog() { return VUIManager::GetTop()->dialogName; }
    static void Look(const char* name) {
        World::Run(4);
        ExpectUsable(VUIManager::GetTop());
        Shot(name);
    }
    static void GoBackTo(const char* dialog) {
        for (; TopDialog() != dialog; World::Run(1)) VUIManager::OnBackKey();
    }
    static void PassToTheEnd() {
        OnTheCalendar::PassDays(4);
        World::Run(5);
    }
    void OpenContest(int row) {
        Begin(row);
        Win(6);
        Helper::EventData()->PopupBeginDialog();
        Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
        World::Run(2);
        VUIManager::OnBackKey();  // the help
        World::Run(2);
    }
    static void OpenNextPeriod(int row) {
        Helper::EventData()->Open(EventState::Open, true, {Helper::EventData()->UniqueId() + 1, row, false});
    }
    static void LetKeptListsAge() { OnTheCalendar::Skip(30); }  // then the server is asked again
    static int64_t PointsInTheList() {                          // the player's own
        int64_t points = -1;
        auto onList = loose([&points](bool, auto list) { points = list->Player()->score; });
        Send(VBrandTourEvent::RequestBrandUserRank::Create(onList));
        World::Run(1);
        return points;
    }
    static int64_t PointsOfTheClub() {
        int64_t points = -1;
        LetKeptListsAge();
        auto onList = loose([&points](bool, auto list) { points = list->OwnBrand()->score; });
        Send(VBrandTourEvent::RequestBrandTournamentRank::Create(onList));
        World::Run(1);
        return points;
    }
    static int64_t LeadOfOpponent() {
        int64_t ahead = 0;
        LetKeptListsAge();
        VGameNetwork::RequestBrandRankList("club_pk", loose([&](bool, const VJson::VBrandRankListData& list) {
                                               ASSERT_TRUE(list.rank_data && list.rank_data->Count() == 2);
                                               for (const auto& club : *list.rank_data)
                                                   ahead = std::max(ahead, club.score - list.OwnBrand()->score);
                                           }));
        World::Run(1);
        return ahead;
    }
    static bool Moves(const Ref<VBrandTourChest>& chest) {
        const auto picture = chest->object->FindBelow("CloseIcon");
        return RunUntil([&] { return picture->rotation.z != 0; }, 2);
    }
};
}  // namespace

TEST_F(ClubContest, AWonLevelScoresInIt) {
    Begin(Duel);
    World::Run(3);
    Player().energyData->IncreaseUnlimitedTimeStamp(3600);
    Send(GameEvents::EraseDirectlyStart::Create(Player().GetLevel()));
    ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable, 60)) << VUIManager::DumpUIStack();
    EXPECT_EQ(LiveLevel::Play().extraMapData->BrandTourTarget, Helper::GetTargetName());
    while (LiveLevel::Play().HasNextPage()) {
        const int page = LiveLevel::Play().currentPage;
        LiveLevel::ReachGoal();
        ASSERT_TRUE(RunUntil([&] { return LiveLevel::Play().currentPage != page && LiveLevel::IsPlayable(); }, 60));
    }
    LiveLevel::Play().IncreaseTourment();
    LiveLevel::ReachGoal();
    ASSERT_TRUE(LiveLevel::WaitFor("Game_Level_Complete_Dialog")) << VUIManager::DumpUIStack();
    EXPECT_GT(Helper::EventData()->Score(), 0);
}

TEST_F(ClubContest, PaysThePlaceOfTheClubOnce) {
    Begin(Ranking);
    ASSERT_TRUE(Helper::IsEventPlayable());
    Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
    Look("contest-begin");
    VUIManager::OnBackKey();
    Win(6);
    EXPECT_EQ(Helper::EventData()->Score(), 6);
    EXPECT_GE(Helper::EventData()->SelfBrandRank(), 0);
    Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
    Look("contest-help");
    VUIManager::OnBackKey();
    Look("contest-clubs");
    EXPECT_TRUE(IsShown("每过一关得1分"));
    TapOn("成员");
    Look("contest-members");
    VUIManager::OnBackKey();

    PassToTheEnd();
    ASSERT_TRUE(Helper::IsEventSettling());
    const int gems = Player().GetGems(), coins = Player().GetCoins();
    Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
    World::Run(4);
    ASSERT_EQ(TopDialog(), "Main_Brand_Tour_Reward_Dialog");
    Look("contest-reward");
    EXPECT_GT(Player().GetGems() + Player().GetCoins(), gems + coins);
    EXPECT_TRUE(Helper::IsEventCompleted());
    const int after = Player().GetGems() + Player().GetCoins();
    VUIManager::OnBackKey();
    Send(VBrandTourEvent::ClaimBrandTournamentReward::Create(BrandTournamentType::brand_tournament, 0, true));
    EXPECT_EQ(Player().GetGems() + Player().GetCoins(), after);
}

// He has closed the window of its result before the server's answer came.
TEST_F(ClubContest, WhatADuelPaysLateIsCountedAtHome) {
    Begin(Duel);
    VUIManager::ClearDialogsTillLevel(1);
    const auto before = Player().GetGems() + Player().GetCoins();
    for (const auto& chest : Helper::GetProcRewardList())
        Send(VBrandTourEvent::ClaimPkReward::Create(chest->ChestId, Helper::EventData()->RankSubId(), false));
    World::Run(10);
    EXPECT_GT(Player().GetGems() + Player().GetCoins(), before);
    for (VItemType kind : {VItemType::GEM, VItemType::COIN}) EXPECT_EQ(FlyingReward::AmountOnTheWay(kind), 0);
}

TEST_F(ClubContest, WhoLooksAtTheRankingWhenItEndsIsPaidThere) {
    Begin(Ranking);
    Helper::EventData()->PopupBeginDialog();
    Win(6);
    Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
    World::Run(2);
    VUIManager::OnBackKey();  // the help
    ASSERT_EQ(TopDialog(), "Main_Brand_Tour_Detail_Dialog");
    PassToTheEnd();
    ASSERT_EQ(TopDialog(), "Main_Brand_Tour_Reward_Dialog") << VUIManager::DumpUIStack();
    EXPECT_TRUE(Helper::IsEventCompleted());
    VUIManager::OnBackKey();
    Look("contest-ended-while-open");
    ASSERT_EQ(TopDialog(), "Main_Brand_Tour_Detail_Dialog") << VUIManager::DumpUIStack();
    EXPECT_TRUE(IsShown("已结束"));
    TapOn("确定");
    World::Run(2);
    EXPECT_FALSE(IsOpen("Main_Brand_Tour_Detail_Dialog"));
    EXPECT_FALSE(IsOpen("Game_Start_Dialog")) << "no level comes in place of the reward";
}

TEST_F(ClubContest, OnlyPlacesThatPayShowAReward) {
    PutOnCalendar(Ranking);
    StartAtLevel(40);
    FoundClub();
    Win(1);
    Helper::EventData()->PopupBeginDialog();
    Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
    World::Run(2);
    VUIManager::OnBackKey();  // the help
    Look("contest-last");
    constexpr int lastThatPays = 10;
    int places = 0;
    for (const auto& row : VUIManager::GetTop()->object->GetBelow<VBrandRankItem>(false)) {
        if (!row->object->Active()) continue;
        places = std::max(places, static_cast<int>(row->GetRank()));
        EXPECT_EQ(row->object->FindBelow("rewardLabel")->Active(), row->GetRank() <= lastThatPays) << row->GetRank();
    }
    EXPECT_GT(places, lastThatPays);
}

TEST_F(ClubContest, ASecondTapOnARewardHidesWhatItIs) {
    OpenContest(Ranking);
    const auto rows = VUIManager::GetTop()->object->GetBelow<VBrandRankItem>(false);
    const auto own = std::ranges::find(rows, Helper::EventData()->SelfBrandRank() + 1, &VBrandRankItem::GetRank);
    ExpectASecondTapHides("bubble", (*own)->object->FindBelow("rewardRoot"));
}

TEST_F(ClubContest, ASecondTapOnTheWinnersRewardHidesWhatItIs) {
    OpenContest(Duel);
    const auto buttons = World::FindAll<Button>();
    const auto trophy = std::ranges::find(buttons, "OnClickTrophy", [](auto& button) { return button->handler; });
    ExpectASecondTapHides("TrophyBubbleMono", (*trophy)->object);
}

TEST_F(ClubContest, TheButtonAtHomeShowsThePictureOfItsRow) {
    Begin(Ranking);
    const_cast<std::string&>(VTableManager::GetEventByID(Ranking)->Icon) = "crown";
    Send<VBrandTourEvent::SettlementCompleted>();  // by which the buttons look anew
    const Ref<VBrandTourButton> button = World::FindAll<VBrandTourButton>().front();
    EXPECT_EQ(button->object->FindBelow("Icon")->Get<Image>()->sprite, "crown");
}

TEST_F(ClubContest, HomeShowsAfterALevelHowTheClubHasClimbed) {
    Begin(Ranking);
    for (; VUIManager::GetDialogDepth() > 1; World::Run(1)) VUIManager::OnBackKey();
    Helper::EventData()->SetSelfBrandRank(8);
    Send<VBrandTourEvent::NotifySelfBrandRank>();
    const auto home = VUIManager::FindDialogByName("Main_Dialog")->object;
    const auto placeShown = [&] {
        for (const auto& button : home->GetBelow<VBrandTourButton>(false))
            for (const auto& text : button->object->GetBelow<Text>(false))
                if (text->object->name == "rank") return text->text;
        return std::string();
    };
    LetKeptListsAge();
    Win(6);
    EXPECT_LT(Helper::EventData()->SelfBrandRank(), 8);
    EXPECT_EQ(placeShown(), "9");
    Send(PopDialogEvents::AfterLevelAnimation::Create({}, {}));
    World::Run(1.8);
    Shot("contest-home");
    EXPECT_EQ(placeShown(), std::to_string(Helper::EventData()->SelfBrandRank() + 1));
}

TEST_F(ClubContest, HomeShowsNoPlaceOfTheLastPeriod) {
    Begin(Ranking);
    Helper::EventData()->LastSelfBrandRank = 8;
    OpenNextPeriod(Duel);
    EXPECT_LT(Helper::EventData()->LastSelfBrandRank, 0);
}

TEST_F(ClubContest, OnlyADuelWarnsOfLosingThePointForALevel) {
    using namespace VMatch3;
    Begin(Ranking);
    auto settings = Shared<VEraseMapExtraData>::Make();
    settings->isBrandTournamentOpend = true;
    settings->BrandTourTarget = Helper::LevelTargetName;
    const VEraseRuntimeData::Pages pages{Shared<VEraseMapData>::Make(PageOf(2, 1))};
    const VEraseRuntimeData play(1, pages, {}, settings, VGameMode::NORMAL, true);
    EXPECT_FALSE(VEraseStepHelper::AtStake(Helper::ActivityTag, play));
    OpenNextPeriod(Duel);
    EXPECT_TRUE(VEraseStepHelper::AtStake(Helper::ActivityTag, play));
}

TEST_F(ClubContest, OfTwoClubsPaysChestsOnTheWayAndTheWinner) {
    Begin(Duel);
    Win(5);
    Helper::EventData()->PopupBeginDialog();
    Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
    World::Run(2);
    Look("duel-help");
    VUIManager::OnBackKey();
    Look("duel");
    EXPECT_TRUE(IsShown("每过一关得1分"));
    const auto chests = VUIManager::GetTop()->object->GetBelow<VBrandTourChest>(false);
    EXPECT_TRUE(Moves(chests.front())) << "it can be opened";
    EXPECT_FALSE(Moves(chests.back()));
    TapOn("成员");
    Look("duel-members");
    EXPECT_TRUE(Helper::HasClaimableChest());
    VUIManager::OnBackKey();

    PassToTheEnd();
    Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
    Look("duel-end");
    EXPECT_FALSE(Helper::HasClaimableChest());
    EXPECT_TRUE(Helper::IsEventCompleted());
    GoBackTo("Main_Brand_Pk_End_Dialog");
    Look("duel-result");
}

struct EndedDuel : ClubContest {
    void EndWith(const std::string& clubs) {
        Begin(Duel);
        Win(5);
        AnswerWith(Network(), "/get_guild_history_rank_list", R"({"err_code": "OK", "rank_data": [)" + clubs + "]}");
        PassToTheEnd();
        Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
        World::Run(4);
        GoBackTo("Main_Brand_Pk_End_Dialog");
    }
    const std::string own = R"({"guild_id": "7002", "name": "猫咪", "badge_id": 3, "score": 5})";
};

TEST_F(EndedDuel, ThatFoundNoOpponentShowsNone) {
    EndWith(own);
    Look("duel-without-opponent");
    EXPECT_TRUE(VUIManager::GetTop()->object->FindBelow("MyBrandInfoMono")->Active());
    EXPECT_FALSE(VUIManager::GetTop()->object->FindBelow("OpBrandInfoMono")->Active());
}

TEST_F(EndedDuel, ThatBothHaveWonShowsBoth) {
    EndWith(own + R"(, {"guild_id": "7003", "name": "小熊", "badge_id": 4, "score": 5})");
    Look("duel-drawn");
    EXPECT_TRUE(IsShown("我的俱乐部"));
    EXPECT_TRUE(IsShown("小熊"));
}

TEST_F(ClubContest, WhoWinsManyLevelsWinsTheDuelOfHisClub) {
    Begin(Duel);
    Win(16);
    PassToTheEnd();
    Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
    World::Run(4);
    GoBackTo("Main_Brand_Pk_End_Dialog");
    Look("duel-won");
    EXPECT_TRUE(IsShown("胜利"));
    const auto chests = VUIManager::GetTop()->object->GetBelow<VBrandTourChest>(false);
    EXPECT_FALSE(Press(chests.front()->object, "OnClick")) << "an open one has nothing more to say";
    EXPECT_TRUE(Press(chests.back()->object, "OnClick")) << "what would have been in it";
}

struct ContestOfChance : ClubContest {
    void PlayToItsReward(int row) {
        Begin(row);
        for (int chest : {2901, 2902, 2903, 2904, 2905, 2906}) MakeChestOfChance(chest);
        Win(16);
        PassToTheEnd();
        coins = Player().GetCoins();
        Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
        World::Run(4);
    }
    int CoinsShown() {
        for (const auto& cell : VUIManager::GetTop()->object->GetBelow<VSimpleRewardItem>(false))
            if (cell->ItemId == VGameTableTools::GetItemIdOfType(VItemType::COIN)) return cell->ItemNum;
        return 0;
    }
    int coins = 0;
};

TEST_F(ContestOfChance, ShowsWhatThePlaceOfTheClubHasPaid) {
    PlayToItsReward(Ranking);
    EXPECT_GT(CoinsShown(), 0);
    EXPECT_EQ(CoinsShown(), Player().GetCoins() - coins);
}

TEST_F(ContestOfChance, ShowsWhatADuelHasPaid) {
    PlayToItsReward(Duel);
    EXPECT_GT(CoinsShown(), 0);
    EXPECT_EQ(CoinsShown(), Player().GetCoins() - coins);
}

TEST_F(ClubContest, PaysAlsoWhenItsFinalListIsNotReadyAtFirst) {
    Begin(Ranking);
    Win(6);
    AnswerWith(Network(), "/get_guild_history_rank_list", R"({"err_code": "OK", "rank_id": "club_rank"})");
    PassToTheEnd();
    Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
    World::Run(4);
    EXPECT_TRUE(Helper::IsEventSettling());
    for (; VUIManager::GetDialogDepth() > 1; World::Run(1)) VUIManager::OnBackKey();

    Network().tamper = nullptr;
    Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
    World::Run(4);
    EXPECT_EQ(TopDialog(), "Main_Brand_Tour_Reward_Dialog") << VUIManager::DumpUIStack();
    EXPECT_TRUE(Helper::IsEventCompleted());
}

TEST_F(ClubContest, WhoLeavesBeforeHeIsPaidIsToldWhatHeLoses) {
    auto expectQuestion = [](const char* question) {
        auto details = VUIManager::PushDialogWithFullName<VGameDialogBase>("Brand/Dialogs/Main_Brand_Details_Dialog");
        World::Run(1);
        TapOn("离开俱乐部");
        World::Run(1);
        EXPECT_TRUE(IsShown(question)) << question;
        VUIManager::OnBackKey();
        World::Run(1);
        details->OnClose();
        World::Run(1);
    };
    constexpr const char* losesReward = "现在离开会失去比赛奖励，确定吗？";
    Begin(Ranking);
    expectQuestion("确定要离开俱乐部吗？");
    Win(6);
    expectQuestion(losesReward);
    SwitchServer(false);  // so that its result waits
    PassToTheEnd();
    ASSERT_TRUE(Helper::IsEventSettling());
    expectQuestion(losesReward);
}

TEST_F(ClubContest, PointsOfOneClubDoNotCountForTheNext) {
    Begin(Ranking);
    Win(6);
    LeaveClub();
    JoinClub("7001");
    EXPECT_EQ(Helper::EventData()->Score(), 0);
    EXPECT_EQ(Helper::EventData()->TotalScore(), 6);
    Win(1);
    EXPECT_TRUE(Helper::IsBrandInTournament);
    EXPECT_GE(Helper::EventData()->SelfBrandRank(), 0);
}

TEST_F(ClubContest, EachLevelCountsInAClubThatHeComesBackToAndSoDoThoseBefore) {
    Begin(Ranking);
    const int64_t ofOthers = PointsOfTheClub();
    for (int times = 1; times <= 3; ++times) {
        Win(3);
        EXPECT_EQ(PointsInTheList(), 3);
        EXPECT_EQ(PointsOfTheClub(), ofOthers + times * 3);
        LeaveClub();
        JoinClub("7002");
    }
}

TEST_F(ClubContest, PointsDoNotFollowIntoAClubWhoseJoiningWasNotAnswered) {
    PutOnCalendar(Ranking);
    PlayUntil(40);
    EarlierRun([] {
        ComeHome();
        JoinClub("7002");
        Win(6);
        LeaveClub();
        LoseAnswersOf({"/guild/join", "/guild/check"});
        JoinClub("7001");
        EXPECT_FALSE(VBrandHelper::IsInBrand());
        EXPECT_EQ(Helper::EventData()->Score(), 6);
    });
    ComeHome();
    EXPECT_EQ(VBrandHelper::BrandData()->GuildId(), "7001");
    EXPECT_EQ(Helper::EventData()->Score(), 0);
    EXPECT_EQ(Helper::EventData()->TotalScore(), 6);
}

TEST_F(ClubContest, ARankingPaysOnceThroughKillsAndWithTheServerAwayAtItsEnd) { PlayThroughKills(Ranking); }
TEST_F(ClubContest, ADuelPaysOnceThroughKillsAndWithTheServerAwayAtItsEnd) {
    PlayThroughKills(Duel);
    EXPECT_EQ(Paid(), 80 + 1 + 100 + 1) << "the chests of 2, 4, 6 and 8 points";
}

TEST_F(ClubContest, ADuelsChestsOnTheWayAreHisAlsoWhenHeHasLeftTheClub) {
    PutOnCalendar(Duel);
    PlayUntil(40);
    RunAndKill([] { JoinClub("7002"); });
    RunAndKill([] {
        Win(5);
        LeaveClub();
    });
    OnTheCalendar::Skip(4 * VTimeUtils::One_Day_Second);
    for (int start = 0; start < 2; ++start) {
        RunAndKill([] { World::Run(3); });
        EXPECT_EQ(Paid(), 80 + 1) << "the chests of 2 and 4 points";
    }
}

TEST_F(ClubContest, TestersSeeMadeUpListsInWhichTheirPointsCount) {
    Begin(Ranking);
    LetKeptListsAge();
    Send<VBrandTourEvent::DebugBrandTournament>();
    for (int points : {0, 200}) {
        Helper::EventData()->AddScore(points);
        Send(VBrandTourEvent::RequestBrandTournamentRank::Create(loose([&](bool, auto list) {
            ASSERT_EQ(list->rank_data->Count(), 20);
            EXPECT_EQ(list->OwnBrand()->score, points);
            EXPECT_EQ(list->OwnBrand()->rank == 0, points > 0);
        })));
        Send(VBrandTourEvent::RequestBrandUserRank::Create(loose([&](bool, auto list) {
            ASSERT_EQ(list->rank_data->Count(), 30);
            EXPECT_EQ(list->Player()->rank == 0, points > 0);
        })));
    }
    Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
    World::Run(2);
    VUIManager::OnBackKey();  // the help
    Look("contest-made-up");
    for (const auto& row : VUIManager::GetTop()->object->GetBelow<VBrandRankItem>(false))
        EXPECT_EQ(row->object->FindBelow("frameReward")->Active(), row->GetRank() == 1) << "only the winner gets one";
}

TEST_F(ClubContest, LevelsWonWithoutTheServerCountWhenItIsBack) {
    PutOnCalendar(Ranking);
    PlayUntil(40);
    RunAndKill([] {
        JoinClub("7002");
        SwitchServer(false);
        Win(3);
        EXPECT_EQ(Helper::EventData()->Score(), 3);
    });
    ComeHome();
    LetKeptListsAge();
    EXPECT_EQ(PointsInTheList(), 3);
}

// The list is asked for at most every 20 seconds.
TEST_F(ClubContest, AWonLevelIsInTheListAtOnce) {
    Begin(Ranking);
    Win(1);
    EXPECT_EQ(PointsInTheList(), 1);
    Win(1);
    EXPECT_EQ(PointsInTheList(), 2);
}

TEST_F(ClubContest, PaysWhoseLevelsWereAllWonWithoutTheServer) {
    *Server().settings.calendar = Json::object();
    PlayUntil(40);
    RunAndKill([] { JoinClub("7002"); });
    PutOnCalendar(Ranking);
    RunAndKill([] {
        ASSERT_TRUE(Helper::IsEventPlayable());
        ASSERT_TRUE(Helper::EventData()->RankPeriod().empty()) << "it has begun after the login had asked for it";
        SwitchServer(false);
        Win(8);
        SwitchServer(true);
        Send<BrandEvents::BrandResourceLoaded>();  // whatever looks how things stand
        World::Run(1);
    });
    OnTheCalendar::Skip(4 * VTimeUtils::One_Day_Second);
    RunAndKill([] { EXPECT_TRUE(RunUntil([] { return Helper::IsEventCompleted(); }, 5)); });
    EXPECT_GT(Paid(), 0);
}

TEST_F(ClubContest, PaysAlsoWhoHasNotHeardThatHisPointsHaveArrived) {
    *Server().settings.calendar = Json::object();
    PlayUntil(40);
    RunAndKill([] { JoinClub("7002"); });
    PutOnCalendar(Ranking);
    RunAndKill([] {
        LoseAnswersOf({"/guild/get_guild_rank_status", "/guild/get_guild_rank_list"});
        Win(8);
        ASSERT_TRUE(Helper::EventData()->RankPeriod().empty());
        LoseAnswersOf({});
        Send<BrandEvents::BrandResourceLoaded>();  // whatever looks how things stand
        World::Run(1);
    });
    OnTheCalendar::Skip(4 * VTimeUtils::One_Day_Second);
    RunAndKill([] { EXPECT_TRUE(RunUntil([] { return Helper::IsEventCompleted(); }, 5)); });
    EXPECT_GT(Paid(), 0);
}

TEST_F(ClubContest, WithoutTheServerNobodyKnowsTheMembersPlaces) {
    Begin(Ranking);
    Win(3);
    Helper::EventData()->PopupBeginDialog();
    LetKeptListsAge();
    SwitchServer(false);
    Send<VBrandTourEvent::OnClickBrandTournamentBtn>();
    World::Run(2);
    VUIManager::OnBackKey();  // the help
    World::Run(2);
    TapOn("成员");
    Look("contest-members-away");
    EXPECT_TRUE(IsShown("-"));
}

TEST_F(ClubContest, IsStillPaidWhileTheNextIsAnnounced) {
    Begin(Ranking);
    Win(6);
    for (int row : {Ranking, Duel}) const_cast<int&>(VTableManager::GetEventByID(row)->PreNoticeHours) = 72;
    PassToTheEnd();
    OnTheCalendar::PassDays(1);
    World::Run(3);
    EXPECT_TRUE(Helper::IsEventSettling());
}

TEST_F(ClubContest, AnAnswerAboutTheLastClubSaysNothingOfTheNext) {
    Begin(Ranking);
    LetKeptListsAge();
    Helper::IsBrandInTournament = false;
    Send(VBrandTourEvent::RequestBrandTournamentRank::Create({}));
    VBrandHelper::BrandData()->SaveBrandInfo("7001", "member");
    World::Run(0.5);
    EXPECT_FALSE(Helper::IsBrandInTournament);
}

TEST_F(ClubContest, AWrongDateBeforeTheLoginDiscardsNoReward) {
    PutOnCalendar(Ranking);
    PlayUntil(40);
    RunAndKill([] { JoinClub("7002"); });
    RunAndKill([] { Win(8); });
    RunAndKill([] {
        SwitchServer(false);
        PassToTheEnd();
    });
    SwitchServer(false);
    Clock::SetUtc(Clock::Utc().AddDays(20));
    RunAndKill([] { EXPECT_TRUE(Helper::IsEventSettling()); });
    Clock::SetUtc(Clock::Utc().AddDays(-20));
    SwitchServer(true);
    RunAndKill([] { EXPECT_TRUE(RunUntil([] { return Helper::IsEventCompleted(); }, 5)); });
    EXPECT_GT(Paid(), 0);
}

// Whoever wins many levels meets clubs that do so too.
TEST_F(ClubContest, TheOpponentIsAsGoodAsHisClubWasTheLastTime) {
    Begin(Ranking);
    Win(60);
    OnTheCalendar::Skip(9 * VTimeUtils::One_Day_Second);
    EXPECT_GE(LeadOfOpponent(), 10);
}

TEST_F(ClubContest, ANewClubMeetsAnOpponentOfItsOwn) {
    Begin(Duel);
    OnTheCalendar::Skip(3 * VTimeUtils::One_Day_Second);
    World::Run(3);
    LeadOfOpponent();  // its points are kept from now on
    LeaveClub();
    FoundClub();
    EXPECT_LT(LeadOfOpponent(), 20) << "nobody catches up with more";
}

TEST_F(ClubContest, AMemberWhoLeavesTakesNoneOfItsPoints) {
    Begin(Duel);
    Win(16);
    OnTheCalendar::Skip(3 * VTimeUtils::One_Day_Second);
    ASSERT_EQ(LeadOfOpponent(), 0);
    Json& members = Server().accounts.State("clubs")["all"]["7002"]["members"];
    const std::string own = Player().GetUserId();
    std::erase_if(members.get_ref<Json::array_t&>(), [&](const Json& member) { return TextOf(member, "id") != own; });
    EXPECT_EQ(LeadOfOpponent(), 0);
}
