// Rewards for coming back: a new player's first seven days, and the eight of each later cycle.
#include "engine/scene/Application.h"
#include "game/activities/signin/VLoginCycleRewardData.h"
#include "game/activities/signin/VMonthlySignInData.h"
#include "game/activities/signin/VSevenDaysRewardData.h"
#include "game/activities/signin/VSevenDaysRewardDialog.h"
#include "game/runtime/VTimeUtils.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/shell/Pop.h"
#include "tests/game/shop/Customer.h"

namespace {
struct LoginReward : OnTheCalendar {
    explicit LoginReward(int level = 5) {
        Device().hasAdverts = false;
        SetGameTime(GameDate::Of(2026, 3, 4, 12));
        EarlierRun([level] {
            Start();
            PassTheOpening();
            ReachLevel(level);
            Player().shownFeatureLevel = level;
            World::Run(1);
        });
    }
    static bool WaitFor(const char* dialog) {
        return RunUntil([=] { return VUIManager::GetTop() && VUIManager::GetTop()->dialogName == dialog; });
    }
    static void NextDay() { Skip(VTimeUtils::One_Day_Second); }
};
struct LaterLoginReward : LoginReward {
    LaterLoginReward() : LoginReward(24) {}
};
}  // namespace

TEST_F(LoginReward, OfTheFirstSevenDaysWaitsAndIsGivenOnce) {
    EarlierRun([] {
        Start();
        ASSERT_TRUE(WaitFor("Main_7days_Dialog"));
        World::Run(1);
        Shot("seven_days_first");
        ExpectUsable(VUIManager::GetTop());
        const auto coins = Player().GetCoins();
        TapOn("领取");
        World::Run(0.1);
        auto firstDay =
            VUIManager::GetTop().as<VSevenDaysRewardDialog>()->object->FindBelow<VSevenDaysItem>("items[0]");
        ASSERT_TRUE(firstDay);
        EXPECT_TRUE(firstDay->object->FindBelow("got")->Active());
        EXPECT_FALSE(firstDay->object->FindBelow("title")->Active());
        EXPECT_EQ(firstDay->object->FindBelow<Image>("icon")->OwnMaterial().Get<float>("_grayScale"), 1);
        Shot("seven_days_taken");
        VUIManager::OnBackKey();
        EXPECT_EQ(Player().GetCoins(), coins + 100);
        World::Run(4);
        EXPECT_FALSE(IsOpen("Main_7days_Dialog"));
        EXPECT_EQ(Player().sevenDaysData->lastGotDays(), 1);
    });
    for (int day = 2; day <= 8; ++day) {
        NextDay();
        EarlierRun([day] {
            Start();
            World::Run(2);
            EXPECT_EQ(Player().sevenDaysData->lastUnlockDays(), std::min(day, 7));
        });
    }
    Start();
    ASSERT_TRUE(WaitFor("Main_7days_Dialog"));
    World::Run(1);
    Shot("seven_days_all");
    const auto gems = Player().GetGems();
    TapOn("领取");
    World::Run(6);
    EXPECT_EQ(Player().GetGems(), gems + 40);
    EXPECT_FALSE(Player().sevenDaysData->HasNewReward());
}

TEST_F(LoginReward, IsForDaysOnWhichHePlays) {
    auto unlocked = [] { return Player().sevenDaysData->lastUnlockDays(); };
    for (int weeks = 0; weeks < 2; ++weeks, Skip(7 * VTimeUtils::One_Day_Second))
        EarlierRun([=] {
            Start();
            World::Run(2);
            EXPECT_EQ(unlocked(), 1 + weeks);
        });
    Start();
    World::Run(2);
    EXPECT_EQ(unlocked(), 3);
    Clock::SetUtc(Clock::Utc().AddDays(3));  // only the phone's
    World::Run(3);
    EXPECT_EQ(unlocked(), 3);
    Clock::SetUtc(Clock::Utc().AddDays(-3));
    RunOverMidnight();
    EXPECT_EQ(unlocked(), 4);
}

TEST_F(LaterLoginReward, ComesOnceADayAndTheCycleBeginsAnew) {
    Start();
    PassTheOpening();
    auto& record = *Player().loginCycleRewardData;
    ASSERT_TRUE(Customer::ComesUp("Main_7days_Dialog"));
    World::Run(1);
    TapOn("领取");
    World::Run(3);
    Send<GameEvents::CycleRewardShowDialog>();
    World::Run(1);
    Shot("eight_days");
    ExpectUsable(VUIManager::GetTop());
    const auto coins = Player().GetCoins();
    TapOn("领取");
    World::Run(3);
    EXPECT_EQ(Player().GetCoins(), coins + 80);
    EXPECT_FALSE(record.HasNewReward());
    Send(GameEvents::CycleRewardClaimReward::Create({}));
    EXPECT_EQ(record.rewardIndex(), 1);
    for (int day = 2; day <= 9; ++day) {
        Skip(VTimeUtils::One_Day_Second);
        Send(GameEvents::CycleRewardClaimReward::Create({}));
    }
    EXPECT_EQ(record.rewardRound(), 1);
    EXPECT_EQ(record.rewardIndex(), 1);
}

TEST_F(LaterLoginReward, IsOfferedOnlyWhileItCanBeGiven) {
    Start();
    PassTheOpening();
    CloseAll();
    Skip(VTimeUtils::One_Day_Second);  // today another calendar has asked
    auto offered = [] { return bool(Pop(VPopEvent::eight_days, VPopCondition::m3_pass)); };
    Application::hasNetwork = false;
    EXPECT_FALSE(offered());
    Application::hasNetwork = true;
    EXPECT_TRUE(offered());
}
