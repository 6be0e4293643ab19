#include "engine/data/Json.h"
#include "game/brand/treasure/VBrandTreasureButton.h"
#include "game/brand/treasure/VBrandTreasureHelper.h"
#include "game/brand/treasure/VMainBrandChestDetailDialog.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/VTimeUtils.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/brand/InAClub.h"
#include "tests/game/match3/BoardText.h"

namespace {
using Treasure = VBrandTreasureHelper;

struct ClubTreasure : InAClub {
    static constexpr int Row = 2911, NextRow = 2912;  // of the table event
    void PutOnCalendar() {
        *Server().settings.calendar = Json::object();
        OnTheCalendar::PutOnCalendar("brand_treasure_chest", {Row, NextRow}, 3, 4);
        (*Server().settings.calendar)["brand_treasure_chest"]["ranks"] = {"club_treasure"};
    }
    void Begin() {
        PutOnCalendar();
        StartAtLevel(45);
        World::Run(3);
        JoinClub("7006");
    }
    static void Win(int levels) {
        for (int i = 0; i < levels; ++i) {
            Send(BrandTreasureEvent::AddBrandTreasureScore::Create(1));
            World::Run(0.5);
        }
        World::Run(2);
    }
    static void Look(const char* name) {
        World::Run(4);
        ExpectUsable(VUIManager::GetTop());
        Shot(name);
    }
    static void PassToItsLastHours() {  // from the noon of its first day
        OnTheCalendar::Skip(2.5 * VTimeUtils::One_Day_Second - 4000);
        World::Run(3);
    }
};
}  // namespace

TEST_F(ClubTreasure, IsFilledTogetherAndPaysEachOnce) {
    Begin();
    ASSERT_TRUE(Treasure::IsEventRunning());
    Send<BrandTreasureEvent::OnClickBrandTreasureBtn>();
    Look("treasure-begin");
    TapOn("确定");
    World::Run(2);
    Look("treasure-help");
    VUIManager::OnBackKey();
    Look("treasure-list");
    EXPECT_TRUE(IsShown("每过一关得1分"));
    VUIManager::OnBackKey();
    EXPECT_EQ(Treasure::TargetScore(), 60);
    Win(8);
    EXPECT_FALSE(Treasure::IsHaveReward());

    PassToItsLastHours();
    Win(8);
    ASSERT_TRUE(Treasure::IsHaveReward()) << Treasure::EventData()->GuildScore();
    const int before = Player().GetGems();
    Send<BrandTreasureEvent::OnClickBrandTreasureBtn>();
    Look("treasure-reward");
    EXPECT_GT(Player().GetGems(), before);
    const int after = Player().GetGems();
    TapOn("领取");
    World::Run(3);
    EXPECT_TRUE(Treasure::IsEventCompleted());
    Send<BrandTreasureEvent::OnClickBrandTreasureBtn>();
    World::Run(3);
    EXPECT_EQ(Player().GetGems(), after);
}

TEST_F(ClubTreasure, WhatALevelHasCollectedForItIsAtStake) {
    using namespace VMatch3;
    Begin();
    auto settings = Shared<VEraseMapExtraData>::Make();
    settings->isBrandTreasureOpend = true;
    const VEraseRuntimeData::Pages pages{Shared<VEraseMapData>::Make(PageOf(2, 1))};
    VEraseRuntimeData play(1, pages, {}, settings, VGameMode::NORMAL, true);
    for (auto [target, pieces, lost] :
         {std::tuple("NORMAL_E", 12, 12), {"NORMAL_E", 0, 0}, {Treasure::LevelTargetName, 0, 1}}) {
        settings->BrandTreasureTarget = target;
        play.EraseStatisticsData.tournamentScore = pieces;
        const auto stake = VEraseStepHelper::AtStake(Treasure::ActivityTag, play);
        EXPECT_EQ(stake.has_value(), lost > 0) << target;
        EXPECT_EQ(stake ? stake->count : 0, lost) << target;
    }
}

TEST_F(ClubTreasure, PointsThatCameInTimeAreShownOnceWhenMoreComeTooLate) {
    using namespace VMatch3;
    Begin();
    auto settings = Shared<VEraseMapExtraData>::Make();
    settings->BrandTreasureTarget = "NORMAL_E";
    const auto play = Shared<VEraseRuntimeData>::Make(Shared<VEraseMapData>::Make(PageOf(2, 1)), settings);
    play->EraseStatisticsData.tournamentScore = 5;
    VEraseStepHelper::OnProcessGameSuccess(play);
    EXPECT_EQ(Treasure::LastAddScore(), 5);
    Treasure::EventData()->SetState(EventState::Close);
    play->EraseStatisticsData.tournamentScore = 7;
    VEraseStepHelper::OnProcessBonus(play);
    EXPECT_EQ(Treasure::LastAddScore(), 5);
}

TEST_F(ClubTreasure, ItsListIsThereAlsoWhenItCameWhileAnotherScreenCoveredIt) {
    Begin();
    Send<BrandTreasureEvent::OpenBrandChestDetailDialog>();
    World::Run(0.3);
    bool isOnItsWay = true;
    Network().holds = [&](const WebRequest& request) { return isOnItsWay && request.url.ends_with("/get_rank_info"); };
    World::Run(1);
    VUIManager::OnBackKey();  // its help
    World::Run(1);
    auto other = VUIManager::PushDialog<VGameDialogBase>("Main_Rank_Dialog");
    World::Run(2);
    isOnItsWay = false;
    World::Run(2);
    other->OnClose();
    Look("treasure-list-after-another-screen");
    EXPECT_TRUE(IsShown("每过一关得1分"));
    EXPECT_TRUE(VUIManager::GetTop()->object->FindBelow("listView")->Active());
    TapOn("开始");
    World::Run(2);
    EXPECT_FALSE(VUIManager::FindDialogByName("Main_Brand_Chest_Detail_Dialog"));
}

TEST_F(ClubTreasure, ItsListShowsTheChestOfEachPlaceThatHasOne) {
    Begin();
    Win(4);
    const_cast<int&>(Treasure::BrandTreasureChestReward()->Chest[1]) = 0;
    Send<BrandTreasureEvent::OpenBrandChestDetailDialog>();
    World::Run(2);
    VUIManager::OnBackKey();  // its help
    Look("treasure-list-without-a-second-chest");
    Dict<int64_t, bool> hasChest;
    for (const auto& row : VUIManager::GetTop()->object->GetBelow<VBrandChestRankItem>())
        hasChest[row->GetRank()] = row->object->FindBelow("rewardRoot")->Active();
    EXPECT_TRUE(hasChest[1]);
    EXPECT_FALSE(hasChest[2]);
    EXPECT_TRUE(hasChest[3]);
}

TEST_F(ClubTreasure, PaysOnceThroughKillsAndWithTheServerAwayAtItsEnd) {
    PutOnCalendar();
    PlayUntil(45);
    RunAndKill([] { JoinClub("7006"); });
    RunAndKill([] { Win(8); });
    RunAndKill([] {
        PassToItsLastHours();
        LoseAnswersOf({"/activity/get_user_info"});
        Win(20);
        SwitchServer(false);
        OnTheCalendar::PassDays(1);
        ASSERT_TRUE(Treasure::IsSettlementNotCompleted());
        Send<BrandTreasureEvent::OnClickBrandTreasureBtn>();
        Look("treasure-away");
    });
    EXPECT_EQ(Paid(), 0);
    auto bootWithDate = [](double daysAhead) {
        Clock::SetUtc(Clock::Utc().AddDays(daysAhead));
        Clock::upTime = 0;
    };
    SwitchServer(false);
    bootWithDate(20);
    RunAndKill([] { EXPECT_TRUE(Treasure::IsSettlementNotCompleted()) << "by a wrong date nothing expires"; });
    bootWithDate(-20);
    SwitchServer(true);
    RunAndKill([] { EXPECT_TRUE(RunUntil([] { return Treasure::IsEventCompleted(); }, 5)) << "it opens by itself"; });
    const int paid = Paid();
    EXPECT_GT(paid, 0);
    RunAndKill([] {
        EXPECT_TRUE(Treasure::IsEventCompleted());
        Send<BrandTreasureEvent::OnClickBrandTreasureBtn>();
        World::Run(3);
    });
    EXPECT_EQ(Paid(), paid);
}

TEST_F(ClubTreasure, PointsThatAnotherSaveBringsReachTheClub) {
    Begin();
    Win(2);
    auto other = Own<VUserData>::Make();
    other->FromJson(ToJson(Player()));
    other->BrandTreasureData->AddScore(5);
    const int before = Treasure::EventData()->GuildScore();
    VUserDataLogic::ReplaceRecord(*other);
    World::Run(5);
    EXPECT_GE(Treasure::EventData()->GuildScore(), before + 5);
}

TEST_F(ClubTreasure, AnAnswerOfTheLastPeriodPaysNothingInTheNext) {
    Begin();
    Win(8);
    PassToItsLastHours();
    bool isHeld = true;
    Network().holds = [&](const WebRequest& request) { return isHeld && request.url.ends_with("/get_user_info"); };
    Win(8);
    Treasure::EventData()->Open(EventState::Open, true, {Treasure::EventData()->UniqueId() + 1, NextRow, false});
    isHeld = false;
    World::Run(2);
    EXPECT_FALSE(Treasure::IsHaveReward());
}

TEST_F(ClubTreasure, APlayerWhoLeftIsPaidByTheClubHeHelped) {
    Begin();
    Win(9);
    LeaveClub();
    JoinClub("7001");
    EXPECT_EQ(Treasure::EventData()->Score(), 0);
    OnTheCalendar::PassDays(4);
    World::Run(3);
    ASSERT_TRUE(Treasure::IsSettlementNotCompleted());
    const int before = Player().GetGems();
    Send<BrandTreasureEvent::OnClickBrandTreasureBtn>();
    Look("treasure-after-leaving");
    EXPECT_TRUE(Treasure::IsEventCompleted());
    EXPECT_GT(Player().GetGems(), before);
}

TEST_F(ClubTreasure, WhoStaysIsPaidAlsoWhenTheOneWhoFilledItHasLeft) {
    PutOnCalendar();
    auto playOn = [this](const char* phone, void (*play)()) {
        UseDevice(phone);
        PlayUntil(45);
        RunAndKill(play);
    };
    playOn("one", [] {
        JoinClub("7006");
        Win(1);
    });
    playOn("two", [] {
        JoinClub("7006");
        Win(9);
        LeaveClub();
    });
    OnTheCalendar::Skip(4 * VTimeUtils::One_Day_Second);
    UseDevice("one");
    RunAndKill([] { EXPECT_TRUE(RunUntil([] { return Treasure::IsEventCompleted(); }, 5)) << "it opens by itself"; });
    EXPECT_GT(Paid(), 0);
}

TEST_F(ClubTreasure, WhoHadNoClubReadsThatHeTookNoPart) {
    PutOnCalendar();
    StartAtLevel(45);
    World::Run(3);
    OnTheCalendar::PassDays(4);
    World::Run(3);
    ASSERT_TRUE(Treasure::IsSettlementNotCompleted());
    Send<BrandTreasureEvent::OnClickBrandTreasureBtn>();
    Look("treasure-without-a-club");
    EXPECT_TRUE(IsShown("你没有参加这次活动"));
}

TEST_F(ClubTreasure, ATargetWithoutARewardIsLogged) {
    Begin();
    Treasure::EventData()->TargetScore = 61;
    EXPECT_FALSE(Treasure::GetRankHasReward(0));
    EXPECT_TRUE(Logged("BrandTreasureChestReward dont found TargetScore:61"));
}

TEST_F(ClubTreasure, ItsOpenScreenSaysThatItIsOver) {
    Begin();
    CloseAll();
    Send<BrandTreasureEvent::OpenBrandChestDetailDialog>();
    World::Run(3);
    VUIManager::OnBackKey();  // its help
    World::Run(1);
    ASSERT_EQ(VUIManager::GetTop()->dialogName, "Main_Brand_Chest_Detail_Dialog");
    OnTheCalendar::PassDays(4);
    World::Run(2);
    EXPECT_EQ(VUIManager::GetTop()->object->FindBelow<Text>("CountdownLabel")->text, "已结束");
}

TEST_F(ClubTreasure, ItsButtonGoesAlsoWhenNothingWasWon) {
    Begin();
    OnTheCalendar::PassDays(4);
    World::Run(3);
    const auto home = VUIManager::FindDialogByName("Main_Dialog");
    const auto button = home->object->GetBelow<VBrandTreasureButton>(true).front()->object;
    EXPECT_TRUE(button->ActiveItself());
    Send<BrandTreasureEvent::OnClickBrandTreasureBtn>();
    World::Run(3);
    EXPECT_TRUE(Treasure::IsEventCompleted());
    EXPECT_FALSE(button->ActiveItself());
}

TEST_F(ClubTreasure, HomeIsFreeWhenTheClubIsNotKnownYet) {
    Begin();
    auto hasBegun = [] { return VUIManager::GetTop()->dialogName == "Main_Brand_Chest_Begin_Dialog"; };
    for (; VUIManager::GetDialogDepth() > 1 && !hasBegun(); World::Run(1)) VUIManager::OnBackKey();
    if (!hasBegun()) Send<BrandTreasureEvent::OnClickBrandTreasureBtn>();
    World::Run(2);
    ASSERT_TRUE(hasBegun()) << VUIManager::DumpUIStack();
    VBrandHelper::SetDetailData(nullptr);
    TapOn("确定");
    World::Run(2);
    EXPECT_EQ(VUIManager::GetDialogDepth(), 1);
    EXPECT_FALSE(VUIManager::Instance()->maskLayer->object->Active());
}
