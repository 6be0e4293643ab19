// The weekend's chests: one a day, and missed ones for a video or gems.
#include "game/activities/signin/OneCalendarADay.h"
#include "game/activities/signin/VWeekendRewardData.h"
#include "game/activities/signin/VWeekendRewardHelper.h"
#include "game/ads/VRvType.h"
#include "game/runtime/GameUtils/Device.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/shell/Pop.h"
#include "tests/game/shop/Customer.h"

namespace {
constexpr const char* WEEKEND = "Main_Weekend_Reward_Dialog";

struct WeekendReward : Customer {
    WeekendReward() {
        OnTheCalendar::SetGameTime(GameDate::Of(2026, 3, 6, 12));  // a Friday
        EarlierRun([] {
            Start();
            PassTheOpening();
            ReachLevel(26);
            HearOfFeatures();
            World::Run(2);
            EXPECT_FALSE(VWeekendRewardHelper::IsWeekendRewardOpen());
        });
    }
    static VWeekendRewardData& Record() { return VWeekendRewardHelper::Data(); }
    static void NextDay() { OnTheCalendar::PassDays(1); }
    static void Open() {
        Send<GameEvents::OpenWeekendRewardDialog>();
        World::Run(1);
        ASSERT_EQ(Top(), WEEKEND);
    }
};
}  // namespace

TEST_F(WeekendReward, OffersItselfOnceAfterAStart) {
    ComeHome();
    auto offered = [] { return Pop(VPopEvent::weekend_reward, VPopCondition::logged_in); };
    EXPECT_FALSE(offered()) << "on a Friday";
    NextDay();
    ASSERT_TRUE(offered());
    World::Run(1);
    EXPECT_EQ(Top(), WEEKEND);
    CloseAll();
    EXPECT_FALSE(offered());
    EXPECT_TRUE(VWeekendRewardHelper::HasTodayReward());
}

TEST_F(WeekendReward, LeavesItToItsDotWhenAnotherCalendarHasAskedToday) {
    ComeHome();
    NextDay();
    ASSERT_TRUE(OneCalendarADay::Ask("monthly", [] { return VUIManager::GetTop(); }));
    EXPECT_FALSE(Pop(VPopEvent::weekend_reward, VPopCondition::logged_in));
    EXPECT_TRUE(VWeekendRewardHelper::HasTodayReward());
    NextDay();
    EXPECT_TRUE(Pop(VPopEvent::weekend_reward, VPopCondition::logged_in));
}

TEST_F(WeekendReward, GivesAChestADayAndLetsMissedOnesBeBought) {
    ComeHome();
    EXPECT_FALSE(Record().IsOpen());
    NextDay();
    ASSERT_TRUE(Record().IsOpen());
    LookAt("weekend_home");
    Open();
    LookAt("weekend_saturday");
    const int coins = Player().GetCoins();
    Tap("OnButton");
    EXPECT_EQ(Player().GetCoins(), coins + 150);
    World::Run(2);
    EXPECT_FALSE(IsOpen(WEEKEND));
    Open();
    LookAt("weekend_saturday_taken");
    VUIManager::OnBackKey();
    World::Run(1);

    OnTheCalendar::PassDays(2);
    Open();
    LookAt("weekend_monday");
    const int gems = Player().GetGems();
    Tap("OnPay");
    World::Run(2);
    EXPECT_EQ(Player().GetGems(), gems - 10);
    EXPECT_TRUE(Record().IsCollected(1));
    EXPECT_FALSE(Record().IsCollected(2));
    Open();
    Tap("OnButton");
    World::Run(2);
    EXPECT_EQ(Player().GetGems(), gems - 10 + 5);
    EXPECT_TRUE(VWeekendRewardHelper::IsGetAllReward());

    NextDay();
    EXPECT_FALSE(Record().IsOpen());
    OnTheCalendar::PassDays(4);
    EXPECT_TRUE(Record().IsOpen());
    for (int day = 0; day < VWeekendRewardData::DAYS; ++day) EXPECT_FALSE(Record().IsCollected(day));
}

TEST_F(WeekendReward, IsHisWhenHeHasWatchedForIt) {
    ComeHome();
    Device().hasAdverts = true;
    OnTheCalendar::PassDays(2);
    Open();
    ASSERT_TRUE(RunUntil([] { return GameUtils::CheckRvAvailable(VRvType::weekendReward); }));
    World::Run(1);
    LookAt("weekend_video");
    Tap("OnVideo");
    EXPECT_FALSE(Record().IsCollected(0));
    VUIManager::ClearDialogsTillLevel(1);  // a login, behind the video
    ASSERT_TRUE(RunUntil([] { return Record().IsCollected(0); }, 10));
    EXPECT_FALSE(Record().IsCollected(1));
}
