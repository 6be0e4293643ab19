// Players who win fewer levels from day to day: how that is seen, and how they are welcomed back.
#include "game/activities/lostlevel/VLostLevelData.h"
#include "game/activities/lostlevel/VLostLevelHelp.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VUIManager.h"
#include "tests/Looks.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/playerdata/LivePlayer.h"

namespace {
struct FirstDays : LivePlayer {
    void PlayDays(const List<int>& wins) const {
        for (int won : wins) {
            Clock::SetUtc(Clock::Utc().AddDays(1));
            record.InitSameDay();
            if (won > 0) record.AddPassLevel(won);
        }
    }
    VLostLevelData& record = *user->LostLevelData;
};

struct LostLevel : OnTheCalendar {};
}  // namespace

TEST_F(FirstDays, ADayIsUnsafeUntilMoreThanHalfOfTheLastOnesWinsAreReached) {
    PlayDays({9, 5});
    EXPECT_EQ(record.Id(), 2) << "by the first day";
    EXPECT_TRUE(record.Days().back()._isUnSafe);
    record.AddPassLevel(1);
    EXPECT_FALSE(record.Days().back()._isUnSafe);
    PlayDays({0, 4});
    EXPECT_TRUE(record.Days()[2]._isUnSafe);
    EXPECT_FALSE(record.Days()[3]._isUnSafe) << "after a day without wins the standard counts";
}

TEST_F(FirstDays, TheProfileFollowsTwoDaysOnOneSide) {
    PlayDays({9, 1, 1});
    EXPECT_EQ(record.Id(), 2);
    PlayDays({1});
    EXPECT_EQ(record.Id(), 1);
    PlayDays({9, 1, 9});
    EXPECT_EQ(record.Id(), 1) << "not when they go to and fro";
    PlayDays({1});
    EXPECT_TRUE(record.IsRecordEnd) << "after a week";
    EXPECT_TRUE(record.Days().empty());
}

TEST_F(FirstDays, TwoUnsafeDaysCallHimBackAndRewardTheNext) {
    PlayDays({9, 0, 0});
    EXPECT_TRUE(record.IsCanRegisterNotification());
    EXPECT_FALSE(record.IsCanReceiveReward());
    PlayDays({9});
    EXPECT_TRUE(record.IsCanReceiveReward());
    PlayDays({9});
    EXPECT_FALSE(record.IsCanReceiveReward());
}

TEST_F(LostLevel, HeIsWelcomedBackOnceAndWinsBringGemsThatDay) {
    PlayUntil(10);
    for (int day = 0; day < 2; ++day)
        EarlierRun([] {
            PassDays(1);
            Start();
            World::Run(5);
        });
    EarlierRun([] {
        PassDays(1);
        Start();
        while (!RunUntil([] { return IsOpen("Main_Relogin_Reward_Dialog"); }, 4)) {
            ASSERT_LT(Clock::realTime, 400) << VUIManager::DumpUIStack();
            VUIManager::OnBackKey();  // others open before it
        }
        World::Run(1);
        Shot("relogin");
        ExpectUsable(VUIManager::GetTop());
        EXPECT_FALSE(VLostLevelHelp::IsOpenTodayUnSafeReward());
        EXPECT_EQ(VLostLevelHelp::GetUnSafeLvBonusCount(), 5);
        TapOn("领取");
        World::Run(1);
        EXPECT_TRUE(IsScreenProtected()) << "what he opens now would meet the level's dialog";
        World::Run(4);
        Shot("relogin-level");
        EXPECT_TRUE(IsShown("还有5关，每关多得")) << VUIManager::DumpUIStack();
    });
    Start();
    World::Run(10);
    EXPECT_FALSE(IsOpen("Main_Relogin_Reward_Dialog"));
    EXPECT_EQ(VLostLevelHelp::GetUnSafeLvBonusCount(), 5);
    Send(GameEvents::ChallengePrepare::Create(1, 0));
    World::Run(2);
    EXPECT_TRUE(IsOpen("Game_Start_Dialog")) << VUIManager::DumpUIStack();
    EXPECT_FALSE(IsShown("还有5关，每关多得")) << "the weekly challenge pays none";
    CloseAll();
    Send(GameEvents::ErasePrepare::Create(10));
    World::Run(2);
    EXPECT_TRUE(IsShown("还有5关，每关多得"));
    RunOverMidnight();
    EXPECT_FALSE(IsShown("还有5关，每关多得")) << "nor does a level that begins now";
}
