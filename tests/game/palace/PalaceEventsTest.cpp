// What the palace's levels earn beside stars: the win streak, the chest for a first try, and the pack for newcomers.
#include "game/activities/VActivityLogic.h"
#include "game/activities/streak/VConstantWinPalaceLogic.h"
#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/match3/model/VEraseMap.h"
#include "game/palace/firstwin/VFirstWinLogic.h"
#include "game/palace/firstwin/VFirstWinStepCompHandler.h"
#include "game/palace/packs/VPalacePackageHelper.h"
#include "game/runtime/Clocks.h"
#include "game/story/VIntroGroup.h"
#include "tests/game/activities/Periods.h"
#include "tests/game/activities/streak/RunWinStreak.h"
#include "tests/game/palace/OnTheMap.h"

namespace {
struct PalaceEventsOfLevels : OnTheMap {
    static constexpr Place First{1, 1, -1, -1}, Second{1, 2, -1, -1};
    static constexpr int StreakEvent = 2541, FirstWinEvent = 2221;
    PalaceEventsOfLevels() {
        Add<VConstantWinPalaceLogic>();
        Add<VFirstWinLogic>();
    }
    static void RunFor3Days(int event) {
        SetPeriod(event, GameDate::Now(), GameDate::Now().AddDays(3));
        VActivityLogic::InitActivityData();
    }
    static VConstantWinPalaceData& RunStreak() {
        RunFor3Days(StreakEvent);
        auto& streak = *VConstantWinPalaceHelper::EventData();
        streak.Open(EventState::Open, true, {.UniqueId = 1, .EventId = StreakEvent});
        streak.IsNew = false;  // its dialog has been seen
        return streak;
    }
    void Play(const Place& level) {
        Choose(level);
        Begin();
    }
    void Choose(const Place& level) {
        Tap(level);
        ASSERT_EQ(Top(), "Main_Palace_Game_Start_Dialog");
        World::Run(1);
        Shot(Format("palace_events_start_{0}", shots++));
    }
    static void AskWhatAFirstWinBrings() {
        TapOn(VUIManager::GetTop()->object->GetBelow<VFirstWinStartComp>()[0]->object);
        World::Run(1);
        ASSERT_EQ(Top(), "Main_First_Win_Dialog");
        Shot("palace_first_win");
        ExpectUsable(VUIManager::GetTop());
        VUIManager::OnBackKey();
        World::Run(1);
    }
    void Begin() {
        TapOn("开始");
        ASSERT_TRUE(RunUntil([this] { return IsPlayable() && !isFading; })) << VUIManager::DumpUIStack();
        World::Run(5);  // the streak's boosters come
    }
    int Tickets() const { return OnTheMap::Record().TicketData.TicketNum(); }
    int shots = 0;
};
}  // namespace

TEST_F(PalaceEventsOfLevels, ALostLevelTakesTheStreakAndAFirstTryBringsTheChest) {
    RunFor3Days(FirstWinEvent);
    auto& streak = RunStreak();
    user->SetFTEPassed(VIntroGroup::IntroPalaceFirstWin);
    user->FirstWinData->Open(EventState::Open, true, {.UniqueId = 1, .EventId = FirstWinEvent});
    const int most = streak.GetMaxConstantWinCount();
    EXPECT_EQ(streak.ConstantWinCount(), most) << "it begins at its highest level";
    Enter();
    Choose(First);
    AskWhatAFirstWinBrings();
    Begin();
    EXPECT_EQ(LiveLevel::Play().moveLeft, LiveLevel::Play().moveRealLimit + 2) << "the highest level adds two moves";
    const int before = Tickets();
    LiveLevel::Win();
    const int won = Tickets() - before;
    EXPECT_EQ(won, 2 + 5) << "of the level, and of its chest, before anything has flown";
    World::Run(3);
    Shot("palace_events_won");
    ExpectUsable(VUIManager::GetTop());
    Leave();
    OnTheMap::Settle();
    EXPECT_EQ(Tickets() - before, won);
    EXPECT_EQ(streak.ConstantWinCount(), most + 1);

    Play(Second);
    Lose();
    World::Run(3);
    Shot("palace_events_lost");
    EXPECT_EQ(streak.ConstantWinCount(), 0);
    Leave();
    OnTheMap::Settle();
    Play(Second);
    const int beforeSecond = Tickets();
    LiveLevel::Win();
    EXPECT_EQ(Tickets() - beforeSecond, 2) << "it was no first try";
    EXPECT_EQ(streak.ConstantWinCount(), 1);
    World::Run(3);
    Shot("palace_events_won_again");
}

TEST_F(PalaceEventsOfLevels, ItsStreakBringsBoostersWhateverTheMapsDoes) {
    RunStreak();
    RunWinStreak(VConstantWinType::PRECLEAR);
    Enter();
    Play(First);
    Shot("palace_streak_boosters");
    const auto board = VMatch3::VEraseManager::eraseController->eraseMap();
    for (auto element : {VMatch3::VElementName::BOMB, VMatch3::VElementName::COLOR_ERASE})
        EXPECT_EQ(board->CountElementOfName(element, VMatch3::VElementLayer::OBJECT), 1);
}

TEST_F(PalaceEventsOfLevels, ANewcomersPackIsSoldChestByChest) {
    using Packs = Palace::VPalacePackageHelper;
    Enter();
    EXPECT_FALSE(Packs::GetActivatedPackage());
    for (int level = 1; level <= 3; ++level) OnTheMap::Win({1, level, -1, -1});
    ASSERT_EQ(Packs::GetActivatedPackage(), Chapter);
    EXPECT_GT(Packs::SecondsLeft(), 12 * 3600);
    Send<Palace::EventUpdateChapterPackageButton>();
    World::Run(1);
    Shot("palace_pack_button");
    user->ModifyGems(static_cast<int>(200 - user->GetGems()), false);
    LiveLevel::Tap("OnShowDetailDialog");
    World::Run(1);
    Shot("palace_pack");
    ExpectUsable(VUIManager::GetTop());
    const auto balls = [this] { return user->m3UserData->GetBoosterCount("pre_color_erase"); };
    const int before = balls();
    LiveLevel::Tap("OnBuy");
    World::Run(1.5);
    Shot("palace_pack_bought");
    EXPECT_EQ(balls() - before, 3);
    EXPECT_EQ(user->GetGems(), 160);
    VUIManager::GetTop()->OnClose();
    World::Run(3);
    EXPECT_EQ(VUIManager::GetTop()->dialogName, "Main_Change_New_Avatar_Dialog");
    VUIManager::OnBackKey();
    World::Run(1);
    EXPECT_EQ(Packs::GetSaleInfo(Chapter, true).Count(), 1);
    LiveLevel::Tap("OnShowDetailDialog");
    World::Run(1);
    Shot("palace_pack_rest");
}
