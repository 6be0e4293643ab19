// The game's clocks. The device's clock is Clock::SetUtc, a reboot Clock::upTime = 0.
#include "game/runtime/Clocks.h"
#include "game/runtime/VTimeUtils.h"

namespace {
struct Time : Game {
    DateTime now = DateTime::Of(2024, 3, 1, 15, 59, 59);
    int stamp = static_cast<int>(now.Unix());
    Time() {
        Clock::SetUtc(now);
        Clock::upTime = 1000;
    }
    void Reboot(DateTime deviceClock) {
        Clock::upTime = std::min(30., Clock::upTime - 1);
        Clock::SetUtc(deviceClock);
        VTimeUtils::ReadLocalTimeOffset();
    }
};
}  // namespace

TEST_F(Time, TheServerClockRunsOnUpTime) {
    EXPECT_EQ(ServerTime::Now().Number(), stamp);  // nothing better is known
    VTimeUtils::SyncServerTime(1'700'000'000);
    Clock::SetUtc(now.AddDays(-3));
    World::Run(60);
    EXPECT_EQ(ServerTime::Now().Number(), 1'700'000'060);
    Preferences.SetInt(VTimeUtils::KEY_NORMAL_TIME_OFFSET_DAY, 1);
    EXPECT_EQ(ServerTime::Now().Number(), 1'700'086'460);
    EXPECT_EQ(PhoneTime::Now().Number(), stamp - 3 * 86400 + 60);
    Preferences.SetInt(VTimeUtils::KEY_LOCAL_TIME_OFFSET_SEC, 5);
    EXPECT_EQ(PhoneTime::Now().Number(), stamp - 3 * 86400 + 65);
}

TEST_F(Time, WithoutNetTheLastSyncOfAnEarlierRunGoesOn) {
    EXPECT_EQ(VTimeUtils::GetServerTimeFixNoNet().Number(), stamp);
    Preferences.SetInt("tu.syncs.serverTime", 1'700'000'000);
    Preferences.SetInt("tu.sync.systemuptime", 500);
    EXPECT_EQ(VTimeUtils::GetServerTimeFixNoNet().Number(), 1'700'000'500);
    Clock::upTime = 100;  // rebooted since
    EXPECT_EQ(VTimeUtils::GetServerTimeFixNoNet().Number(), 1'700'000'000);
}

TEST_F(Time, TheStableClockIgnoresTheDeviceClockUntilAReboot) {
    EXPECT_EQ(StableTime::Now().Number(), stamp);
    Clock::SetUtc(now.AddDays(-2));
    World::Run(1);
    EXPECT_EQ(StableTime::Now().Number(), stamp + 1);
    VTimeUtils::ReadLocalTimeOffset();  // the next start of the app
    EXPECT_EQ(StableTime::Now().Number(), stamp + 1);
    EXPECT_EQ(LocalDate::Of(StableTime::Now()).AsWritten(), now.AddSeconds(1 + Clock::zone));

    Reboot(now.AddDays(-2));
    EXPECT_EQ(StableTime::Now().Number(), stamp - 2 * 86400);
    VTimeUtils::CheckLocalStableTimeByStorage(StableTime(stamp - 2 * 86400 + 3600));  // an hour ahead may be honest
    EXPECT_EQ(StableTime::Now().Number(), stamp - 2 * 86400);
    VTimeUtils::CheckLocalStableTimeByStorage(StableTime(stamp));
    EXPECT_EQ(StableTime::Now().Number(), stamp);
    VTimeUtils::ReadLocalTimeOffset();  // started again within that second
    EXPECT_EQ(StableTime::Now().Number(), stamp);
}

TEST_F(Time, ARebootIsNoticedHoweverLongThePhoneHasRunSince) {
    Clock::boot = "yesterday's";
    VTimeUtils::ReadLocalTimeOffset();
    Clock::boot = "today's";
    Clock::upTime += 500;
    Clock::SetUtc(now.AddDays(1));
    VTimeUtils::ReadLocalTimeOffset();
    EXPECT_EQ(StableTime::Now().Number(), stamp + VTimeUtils::One_Day_Second);
    Clock::SetUtc(now);
    VTimeUtils::ReadLocalTimeOffset();
    EXPECT_EQ(StableTime::Now().Number(), stamp + VTimeUtils::One_Day_Second) << "the same boot";
}

TEST_F(Time, ASyncOnlyPushesTheStableClockForward) {
    VTimeUtils::SyncServerTime(stamp - 100);  // the device is 100 s ahead of the server
    Reboot(now.AddDays(-2));
    VTimeUtils::SyncServerTime(stamp);
    EXPECT_EQ(StableTime::Now().Number(), stamp + 100);
    Reboot(now.AddDays(5));
    VTimeUtils::SyncServerTime(stamp);
    EXPECT_EQ(StableTime::Now().Number(), stamp + 5 * 86400);
    VTimeUtils::SyncServerTime(0);
    EXPECT_EQ(Preferences.GetInt("tu.lastsloffset"), 5 * 86400);
}

TEST_F(Time, IsCertainWithTheServerAndWhenNothingBetterIsKnown) {
    EXPECT_TRUE(Clocks::AreCertain());
    Preferences.SetInt("tu.syncs.serverTime", stamp);  // by an earlier run
    EXPECT_FALSE(Clocks::AreCertain());
    VTimeUtils::SyncServerTime(stamp);
    EXPECT_TRUE(Clocks::AreCertain());
    EXPECT_TRUE(Clocks::IsDeviceDateRight());
    Clock::SetUtc(now.AddDays(2));
    EXPECT_FALSE(Clocks::IsDeviceDateRight());
}

TEST_F(Time, WhatWasNotedUnderAWrongDateLastsNoLongerThanItCan) {
    constexpr int day = VTimeUtils::One_Day_Second;
    struct {
        double untilEnd;
        int left;
    } cases[] = {{-5, 0}, {0, 0}, {100, 100}, {day, day}, {day + 60, day}, {20 * day, 0}, {-1e12, 0}};
    for (auto& one : cases) EXPECT_EQ(Clocks::LeftOf(day, one.untilEnd), one.left) << one.untilEnd;

    const LocalDate today = LocalDate::Now();
    EXPECT_TRUE(Clocks::IsLaterDay(today, today.AddDays(1)));
    EXPECT_FALSE(Clocks::IsLaterDay(today, today));
    EXPECT_TRUE(Clocks::IsLaterDay(today.AddDays(20), today));
    Preferences.SetInt("tu.syncs.serverTime", stamp);
    EXPECT_FALSE(Clocks::IsLaterDay(today.AddDays(20), today)) << "it may be this one that is wrong";
}

TEST_F(Time, TheGameDayTurnsAt16Utc) {
    auto gameDate = [] { return VTimeUtils::TimeToDateInt(GameDate::Now()); };
    EXPECT_EQ(gameDate(), 20240301);
    World::Run(1);
    EXPECT_EQ(gameDate(), 20240302);
    const GameDate table = GameDate::Of(2024, 3, 1, 10);
    EXPECT_EQ(table.Utc(), DateTime::Of(2024, 3, 1, 2));
    EXPECT_EQ(GameDate::Of(ServerTime::Of(table)), table);
}

TEST_F(Time, ClocksMayDifferByFiveDays) {
    VTimeUtils::SyncServerTime(stamp + 432000);
    EXPECT_TRUE(VTimeUtils::CheckServerTimeValid());
    VTimeUtils::SyncServerTime(stamp - 432001);
    EXPECT_FALSE(VTimeUtils::CheckServerTimeValid());
    Preferences.SetInt(VTimeUtils::SERVER_TIME_CHECK_DISABLED_KEY, 1);
    EXPECT_TRUE(VTimeUtils::CheckServerTimeValid());
}

TEST_F(Time, DatesAndStampsConvertBothWays) {
    DateTime day = DateTime::Of(2024, 1, 31);
    EXPECT_EQ(VTimeUtils::TimeToDateInt(day), 20240131);
    EXPECT_EQ(VTimeUtils::TimeIntToDate(20240131), day);
    EXPECT_THROW(VTimeUtils::TimeIntToDate(20240231), Error);
    EXPECT_EQ(VTimeUtils::DateToString(DateTime::Of(2024, 3, 5)), "2024.3.5");
    EXPECT_EQ(VTimeUtils::GetMonthDaysCount(DateTime::Of(2024, 2, 29, 23)), 29);
    EXPECT_EQ(VTimeUtils::GetNextDayXHour(GameDate(day).AddSeconds(80000), 5), GameDate::Of(2024, 2, 1, 5));
    EXPECT_EQ(PhoneTime::Of(LocalDate::Of(PhoneTime(stamp))).Number(), stamp);
    EXPECT_EQ(LocalDate::Of(PhoneTime()).Hour(), 8);
    EXPECT_EQ(VTimeUtils::GetLocalHour(3), 19);
    int mondayFirst[] = {6, 0, 1, 2, 3, 4, 5, 0};
    for (int day = 0; day < 8; ++day) EXPECT_EQ(VTimeUtils::GetDayFromMonday(day), mondayFirst[day]) << day;
    VTimeUtils::SaveDateTime("when", now);
    EXPECT_EQ(VTimeUtils::LoadDateTime("when", day), now);
    EXPECT_EQ(VTimeUtils::LoadDateTime("never", day), day);
}
