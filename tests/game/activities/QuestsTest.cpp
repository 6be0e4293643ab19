#include "engine/io/Store.h"
#include "game/activities/achievements/EAchievementType.h"
#include "game/activities/achievements/VAchievementHelper.h"
#include "game/activities/achievements/VAchievementItem.h"
#include "game/activities/achievements/VAchievementLogic.h"
#include "game/activities/pet/VPetData.h"
#include "game/activities/quests/VDailyTaskChestItem.h"
#include "game/activities/quests/VDailyTaskData.h"
#include "game/activities/quests/VDailyTaskLogic.h"
#include "game/home/TestRooms.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/shell/OnHomeScreen.h"
#include "tests/game/story/Telling.h"

namespace {
constexpr int PLAY_QUEST = 1, WIN_QUEST = 2, SPECIALS_QUEST = 3, GEM_QUEST = 5;
constexpr int DAILY_CHEST = 1, WEEKLY_CHEST = 11, ACHIEVEMENT_CHEST = 21, NEXT_ACHIEVEMENT_CHEST = 22;
constexpr int FAST_SPECIALS = 15;  // the achievement of CreatePronNumIn5Second

struct Quests : OnHomeScreen {
    Quests() {
        OnTheCalendar::SetGameTime(GameDate::Of(2026, 3, 7, 12));  // a Saturday
        AddLogic<VDailyTaskLogic>();
        AddLogic<VAchievementLogic>();
        VGameRuntime::SetLoggedIn(true);
        Enter(13);
        coins = user->GetCoins();
    }
    VDailyTaskData& Record() const { return *user->dailyTaskData; }
    static VAchievementData& Achieved() { return VAchievementHelper::AchievementData(); }
    int64_t Won() const { return user->GetCoins() - coins; }
    static void Progress(int quest, int count) { Send(GameEvents::DailyTaskProgressAdded::Create(quest, count)); }
    static void Achieve(EAchievementType kind, int count) {
        Send(VAchievementEvent::AchievementAction::Create(kind, count, 0));
    }
    static Ref<SceneObject> Chest(int id) {
        for (auto& chest : VUIManager::GetTop()->object->GetBelow<VChestItemBase>())
            if (chest->Config()->Id == id) return chest->object;
        throw Error("no such chest is shown");
    }
    static void ClaimChosenAchievement(const std::string& dialog) {
        Tap("OnClickReward");
        ASSERT_EQ(Top(), dialog);
        LookAt(dialog);
        Tap("OnClick");
        World::Run(2.5);
    }
    int64_t coins = 0;
};

struct QuestsInLevels : LiveLevel {};

struct QuestsOfARealGame : OnTheCalendar {
    static void Claim() {
        Send(GameEvents::ClaimDailyTaskActivity::Create(WIN_QUEST));
        Send(GameEvents::ClaimDailyTaskChest::Create(DAILY_CHEST, false));
        Send(GameEvents::ClaimAchievement::Create(FAST_SPECIALS));
        Send(GameEvents::ClaimAchievementChest::Create(ACHIEVEMENT_CHEST, false));
    }
};
}  // namespace

TEST_F(QuestsInLevels, RealPlayCounts) {
    Add<VDailyTaskLogic>();
    Add<VAchievementLogic>();
    Put(VTableManager::GetNewFeature(),
        {{{"ID_ID", "daily_quest"}, {"ID_UNLOCK_LEVEL", "3"}}, {{"ID_ID", "achievement"}, {"ID_UNLOCK_LEVEL", "3"}}});
    Enter(3);
    for (int moves = 0; Play().combineSpecial == 0 && moves < 12 && MakeMove();) ++moves;
    const int specials = Play().combineSpecial;
    ASSERT_GT(specials, 0);
    Win();
    Leave();
    EXPECT_EQ(user->dailyTaskData->GetProgress(PLAY_QUEST), 1);
    EXPECT_EQ(user->dailyTaskData->GetProgress(WIN_QUEST), 1);
    EXPECT_GE(user->dailyTaskData->GetProgress(SPECIALS_QUEST), specials);
    EXPECT_GE(user->AchievementData->GetProgress(1), specials);
}

TEST_F(Quests, AFinishedOneIsPaidOnceAtHomeAndItsChestOpens) {
    Progress(WIN_QUEST, 5);
    World::Run(0.4);
    ASSERT_EQ(Top(), "Main_Daily_Quest_Notification_Dialog");
    LookAt("quest_notice");
    World::Run(4);
    Settle();
    EXPECT_EQ(Record().DailyActivity(), 25);
    EXPECT_EQ(Won(), 50);
    EXPECT_TRUE(Node("goGiftIcon")->Active());
    Shot("quest_button");

    Tap("OnDailyTask");
    LookAt("quest_page");
    Tap(Chest(WEEKLY_CHEST));
    Shot("quest_bubble");
    Tap(Chest(DAILY_CHEST));
    LookAt("quest_collect");
    Tap("OnClaim");
    Send(GameEvents::ClaimDailyTaskChest::Create(DAILY_CHEST, false));
    EXPECT_EQ(Won(), 100);
    Tap(CloseButton());
    EXPECT_FALSE(Node("goGiftIcon")->Active());
}

TEST_F(Quests, SpentGemsCount) {
    user->ModifyGems(50, true);
    EXPECT_FALSE(Record().IsDailyTaskAcommplished(GEM_QUEST));
    user->ModifyGems(-20, true);
    EXPECT_TRUE(Record().IsDailyTaskAcommplished(GEM_QUEST));
}

TEST_F(Quests, WhatADayHasEarnedIsPaidWhenItEndsInALevel) {
    VUIManager::PushDialog<VGameDialogBase>("Main_Bank_Help_Dialog");  // as a level would, it holds the notice back
    Progress(WIN_QUEST, 5);
    World::Run(1);
    EXPECT_EQ(Won(), 0);
    Clock::SetUtc(Clock::Utc().AddDays(1));
    World::Run(1.5);
    EXPECT_EQ(Won(), 100) << "the quest, and the chest that its points reach";
    EXPECT_EQ(Record().DailyActivity(), 0);
    EXPECT_EQ(Record().WeeklyActivity(), 25);
}

TEST_F(Quests, AnOpenPageShowsTheNextDaysFromMidnightOn) {
    Send(PopDialogEvents::PopCondition::Create(VPopCondition::enter_home));
    Progress(WIN_QUEST, 2);
    const std::string yesterday = Format("2/{0}", VTableManager::GetDailyQuestByID(WIN_QUEST)->Param);
    Tap("OnDailyTask");
    World::Run(1);
    ASSERT_TRUE(IsShown(yesterday));
    OnTheCalendar::RunOverMidnight();
    EXPECT_FALSE(IsShown(yesterday));
    EXPECT_TRUE(IsShown("0" + yesterday.substr(1)));
}

TEST_F(Quests, ATapOnTheNoticeOpensThePage) {
    Progress(WIN_QUEST, 5);
    Progress(PLAY_QUEST, 5);
    World::Run(0.5);
    LookAt("quest_notice_two");
    Tap("OpenTask");
    EXPECT_EQ(Top(), "Main_Manage_Dialog");
    Tap(CloseButton());
    EXPECT_TRUE(Node("goGiftIcon")->Active()) << "a chest still waits";
}

TEST_F(Quests, AClickOnTheHomeSendsThePointsOffAtOnce) {
    Progress(WIN_QUEST, 5);
    World::Run(0.5);
    Send<GameEvents::MainDialogClick>();
    World::Run(1.5);
    EXPECT_EQ(Top(), "Main_Dialog");
    EXPECT_TRUE(Node("goGiftIcon")->Active());
}

TEST_F(Quests, TheNoticeMakesWayForAStoryThatIsDue) {
    Telling::Stories("id | trigger | trigger_para | trigger_2para\ntalk | 4 | 1 | 1");
    Telling::Steps("id\n1");
    auto story = AddLogic<VStoryLogic>();
    Progress(WIN_QUEST, 5);
    World::Run(0.5);
    ASSERT_EQ(Top(), "Main_Daily_Quest_Notification_Dialog");
    Furnish(Room(), 1);
    Send<UserDataProps::Beauty>();
    World::Run(1.5);
    EXPECT_TRUE(story->HasStoryRunning()) << "which waits for a home with nothing in front";
    EXPECT_EQ(Won(), 50);
}

TEST_F(Quests, WithoutWeeklyChestsThePageHasOnlyTheDay) {
    for (const char* weekly : {"11", "12", "13"})
        Put(VTableManager::GetQuestActivityReward(), {{{"ID_ID", weekly}, {"ID_TYPE", "none"}}});
    VGameTableTools::Reset();
    Tap("OnDailyTask");
    LookAt("quest_page_no_weekly");
    EXPECT_TRUE(IsShown("今日活跃"));
    EXPECT_FALSE(IsShown("本周"));
}

TEST_F(Quests, ThePagePaysAndAVideoDoublesAChest) {
    Tap("OnDailyTask");
    Progress(WIN_QUEST, 2);
    Settle();
    EXPECT_EQ(Won(), 0);
    Tap("OnClaim");
    EXPECT_EQ(Won(), 50);

    Tap(Chest(DAILY_CHEST));
    VUIManager::GetTop()->CloseDialog();  // without a claim
    Settle();
    Tap(Chest(DAILY_CHEST));
    Send<GameEvents::DailyTaskWatchVideoSuccess>();
    Settle();
    LookAt("quest_collect_doubled");
    EXPECT_TRUE(IsShown("x100"));
    Tap("OnClaimWatchVideo");
    EXPECT_EQ(Won(), 150);
    LookAt("quest_page_claimed");

    HearLevels();
    Tap("OnGo");
    EXPECT_EQ(Heard(), "level 13");
}

TEST_F(Quests, TheyTurnWithTheDayAndTheWeek) {
    Record().AddActivity(160);
    Progress(PLAY_QUEST, 1);
    EXPECT_TRUE(Record().ClaimDailyChest(DAILY_CHEST));
    EXPECT_TRUE(Record().ClaimWeeklyChest(WEEKLY_CHEST));
    EXPECT_EQ(Achieved().GetProgress(static_cast<int>(EAchievementType::CurDailyActivePoint100), 0), 1);
    OnTheCalendar::PassDays(1);
    EXPECT_EQ(Record().GetProgress(PLAY_QUEST), 0);
    EXPECT_EQ(Record().DailyActivity(), 0);
    EXPECT_FALSE(Record().IsDailyChestOpened(DAILY_CHEST));
    EXPECT_EQ(Record().WeeklyActivity(), 160);
    EXPECT_FALSE(Record().ClaimWeeklyChest(WEEKLY_CHEST));
    OnTheCalendar::RunOverMidnight();
    EXPECT_EQ(Record().WeeklyActivity(), 0);
    EXPECT_FALSE(Record().IsWeeklyChestOpened(WEEKLY_CHEST));
}

TEST_F(Quests, ADayThatComesAgainGoesOn) {
    Record().AddActivity(25);
    Progress(PLAY_QUEST, 1);
    EXPECT_TRUE(Record().ClaimDailyChest(DAILY_CHEST));
    for (int days : {-1, 1}) {
        Clock::SetUtc(Clock::Utc().AddDays(days));
        World::Run(1.1);
        EXPECT_EQ(Record().GetProgress(PLAY_QUEST), days > 0);
        EXPECT_EQ(Record().IsDailyChestOpened(DAILY_CHEST), days > 0);
    }
    Clock::zone -= 6 * 3600;  // a flight west, to the morning of the same day
    World::Run(1.1);
    EXPECT_EQ(Record().GetProgress(PLAY_QUEST), 1);
}

TEST_F(Quests, HoweverHeTurnsTheClockADayAndAWeekPayOnce) {
    const DateTime noon = Clock::Utc().Date().AddSeconds(12 * 3600);  // of the same date from UTC-8 to UTC+8
    Random::Seeded turns(7);
    Dict<int, int> chestsOfDay, chestsOfWeek;
    for (int turn = 0; turn < 300; ++turn) {
        const int day = Random::Range(-3, 5);  // from Wednesday to Wednesday
        Clock::SetUtc(noon.AddDays(day));
        Clock::zone = Random::Range(-8, 9) * 3600;
        World::Run(1.1);
        Record().AddActivity(160);
        chestsOfDay[day] += Record().ClaimDailyChest(DAILY_CHEST);
        chestsOfWeek[day < 2] += Record().ClaimWeeklyChest(WEEKLY_CHEST);
        if (turn % 10 == 0) Record().FromJsonString(Record().ToJsonString());  // a restart
    }
    for (auto& [day, chests] : chestsOfDay) EXPECT_EQ(chests, 1) << day;
    for (auto& [week, chests] : chestsOfWeek) EXPECT_LE(chests, 1) << week;
}

TEST_F(Quests, AChestThatIsOpenedAtMidnightIsStillHis) {
    Record().AddActivity(25);
    Clock::SetUtc(Clock::Utc().AddSeconds(Clock::Local().Date().AddDays(1) - Clock::Local() - 5));
    Tap("OnDailyTask");
    Tap(Chest(DAILY_CHEST));
    World::Run(6);
    ASSERT_EQ(Clock::Local().Hour(), 0);
    Tap("OnClaim");
    EXPECT_EQ(Won(), 50);
    World::Run(1.1);
    EXPECT_EQ(Record().DailyActivity(), 0);
}

TEST_F(Quests, AHouseThatWasFinishedUncountedCountsAtTheNextLook) {
    constexpr int cottage = 1, winterHouse = 2801;
    const auto countOf = [](EAchievementType kind, int house) {
        return Achieved().GetProgress(static_cast<int>(kind), house);
    };
    for (int room : {1, 2, 3, 2801, 2802}) TestRooms::DebugDecorateWith(room, 1);
    for (int looks = 0; looks < 2; ++looks) Send<VAchievementEvent::InitAchievement>();
    EXPECT_EQ(countOf(EAchievementType::CompleteHouse, cottage), 1);
    EXPECT_EQ(countOf(EAchievementType::CompleteFestivalHouse, winterHouse), 1);
}

TEST_F(Quests, AnAchievementIsAnnouncedFirstAndClaimedTierByTier) {
    Achieve(EAchievementType::CreatLevelPron, 500);
    Progress(PLAY_QUEST, 3);
    LookAt("achievement_notice");
    EXPECT_EQ(Record().DailyActivity(), 0);
    Tap("OnCloseTip");
    LookAt("achievement_page");
    ClaimChosenAchievement("Main_Achievement_Reward_Small_Dialog");
    LookAt("achievement_one_piece");
    ClaimChosenAchievement("Main_Achievement_Reward_Small_Dialog");
    ClaimChosenAchievement("Main_Achievement_Reward_Big_Dialog");
    EXPECT_EQ(Achieved().AchievementScore(), 60);
    EXPECT_EQ(Won(), 300);
    EXPECT_TRUE(IsShown("已完成"));
    LookAt("achievement_whole");

    Tap(Chest(ACHIEVEMENT_CHEST));
    EXPECT_EQ(Top(), "Main_Achievement_Reward_Collect_Dialog");
    LookAt("achievement_chest");
    Tap("OnClaim");
    EXPECT_EQ(Won(), 500);
    EXPECT_TRUE(Chest(NEXT_ACHIEVEMENT_CHEST));
}

TEST_F(Quests, ATapChoosesAnotherAchievement) {
    Achieve(EAchievementType::CreatLevelPron, 500);
    Settle();
    Tap("OnCloseTip");
    const auto page = VUIManager::GetTop()->object;
    const auto rows = page->GetBelow<VAchievementItem>();
    ASSERT_GT(rows.Count(), 1);
    const auto entry = rows[1]->AchievementEntry();
    Tap(rows[1]->object);
    LookAt("achievement_other");
    EXPECT_EQ(page->FindBelow<Text>("txtDesc")->text, GameUtils::Localization(entry->Desc, entry->Param));
    EXPECT_TRUE(rows[1]->object->FindBelow("goChoose")->Active());
    EXPECT_FALSE(rows[0]->object->FindBelow("goChoose")->Active());
}

TEST_F(Quests, AnAchievementClaimedAfterAStoryOpensItsPage) {
    Achieve(EAchievementType::CreatePronNumIn5Second, 4);
    Achieve(EAchievementType::CreatePronNumIn5Second, 3);
    EXPECT_EQ(Achieved().GetProgress(FAST_SPECIALS), 4);
    Send(GameEvents::ClaimAchievement::Create(FAST_SPECIALS));
    EXPECT_EQ(Won(), 200);
    World::Run(5.5);
    EXPECT_EQ(Top(), "Main_Manage_Dialog");
    EXPECT_TRUE(IsShown("已完成"));
    LookAt("achievement_alone");
}

TEST_F(Quests, WhoLeavesThePageWhileItPaysIsNotBroughtBack) {
    Achieve(EAchievementType::CreatePronNumIn5Second, 4);
    Settle();
    Tap("OnCloseTip");
    Tap("OnClickReward");
    TapOn(ButtonOf("OnClick"));
    World::Run(0.1);
    VUIManager::OnBackKey();
    World::Run(5);
    EXPECT_EQ(Won(), 200);
    EXPECT_EQ(Top(), "Main_Dialog");
}

TEST_F(Quests, WhatHeCanDoOnlyOnceCountsAlsoWhenItWasDoneBeforeAchievementsOpened) {
    const int pets = static_cast<int>(EAchievementType::GetPet);
    user->SetLevel(VGameTableTools::AchievementOpenLevel() - 1);
    user->PetData->HasClaimed = true;
    Achieve(EAchievementType::GetPet, 1);
    EXPECT_EQ(Achieved().GetProgress(pets, 0), 0);
    for (int level : {0, 1}) {
        user->SetLevel(VGameTableTools::AchievementOpenLevel() + level);
        EXPECT_EQ(Achieved().GetProgress(pets, 0), 1);
    }
}

TEST_F(Quests, CountersOfTheFirstSavesAreConverted) {
    Achieved().FromJsonString(R"({"_progress":{"1":"40","12":"2","99":"5"}})");
    Send<VAchievementEvent::DiffAchievement>();
    EXPECT_EQ(Achieved().GetProgress(1, 0), 40);
    EXPECT_EQ(Achieved().GetProgress(12, 1), 1);
    EXPECT_EQ(Achieved().GetOldProgress(99), 0);
}

TEST_F(QuestsOfARealGame, LeadToTheLevelsAfterTheLastOneTooWhenHeHasBoughtEnergy) {
    Start();
    PassTheOpening();
    const int last = VTableManager::GetM3Level().entries.Count();
    ReachLevel(last);
    Player().SetFinishedLevel(last);
    HearOfFeatures();
    World::Run(3);
    CloseAll();
    ASSERT_TRUE(VUserData::IsM3Finished());
    Player().ModifyGems(100, true);
    Player().energyData->DecreaseEnergy(Player().energyData->curValue());
    Send(GameEvents::DailyTaskGo::Create(VTableManager::GetDailyQuestByID(PLAY_QUEST)));
    World::Run(1);
    ASSERT_TRUE(IsOpen("Main_Energy_Details_Dailog")) << VUIManager::DumpUIStack();
    TapOn(OnHomeScreen::ButtonOf("OnConfirm"));
    ASSERT_TRUE(RunUntil([] { return IsOpen("Game_Start_Dialog"); }, 8)) << VUIManager::DumpUIStack();
    EXPECT_GT(Player().m3UserData->masterFailedLevel(), 0) << "the one that comes next, and not the last of the road";
}

TEST_F(QuestsOfARealGame, AreKeptAndPaidOnceWhenTheGameIsKilledRightAfter) {
    static constexpr int64_t quest = 50, questChest = 50, achievement = 200, achievementChest = 200;
    EarlierRun([] {
        Start();
        PassTheOpening();
        Player().SetLevel(13);
        World::Run(2);
        Send(GameEvents::DailyTaskProgressAdded::Create(WIN_QUEST, 5));
        Send(VAchievementEvent::AchievementAction::Create(EAchievementType::CreatePronNumIn5Second, 4, 0));
        const int64_t before = Player().GetCoins();
        Claim();
        EXPECT_EQ(Player().GetCoins() - before, quest + questChest + achievement + achievementChest);
        Preferences.SetInt("coins before", static_cast<int>(before));
        Preferences.Save();
        World::Frame();
    });
    Start();
    const int64_t before = Preferences.GetInt("coins before");
    EXPECT_EQ(Player().GetCoins() - before, quest + questChest + achievement + achievementChest);
    Claim();
    EXPECT_TRUE(Logged("already claimed"));
    EXPECT_EQ(Player().GetCoins() - before, quest + questChest + achievement + achievementChest);
    EXPECT_EQ(Player().dailyTaskData->DailyActivity(), 25);
}
