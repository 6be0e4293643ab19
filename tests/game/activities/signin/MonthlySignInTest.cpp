// The calendar of the month: each day's reward once, missed days made up, and the month's own.
#include "engine/scene/Application.h"
#include "game/activities/signin/MonthlySignInDayItem.h"
#include "game/activities/signin/VMonthlySignInData.h"
#include "game/activities/signin/VMonthlySignInLogic.h"
#include "game/runtime/VTimeUtils.h"
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/shop/Customer.h"

namespace {
constexpr const char* CALENDAR = "Main_Monthly_Login_Dialog";

struct MonthlySignIn : Customer {
    MonthlySignIn() {
        OnTheCalendar::SetGameTime(GameDate::Of(2026, 3, 4, 12));
        EarlierRun([] {
            Start();
            PassTheOpening();
            ReachLevel(36);
            HearOfFeatures();
            World::Run(0.5);  // the calendar may not come yet
        });
    }
    static VMonthlySignInData& Record() { return VMonthlySignInData::Current(); }
    static void StartUntilTheCalendar() {
        Device().hasAdverts = false;
        Start();
        ASSERT_TRUE(ComesUp(CALENDAR)) << VUIManager::DumpUIStack();
    }
    static void NextDay() { OnTheCalendar::Skip(VTimeUtils::One_Day_Second); }
    static void TapOnDay(int day) {
        for (const auto& cell : VUIManager::GetTop()->object->GetBelow<MonthlySignInDayItem>())
            if (auto label = cell->object->FindBelow<Text>("txtDay");
                label->text == std::to_string(day) && cell->object->FindBelow("goReward")->Active())
                return TapOn(cell->object);
        ADD_FAILURE() << "no day " << day;
    }
};
}  // namespace

TEST_F(MonthlySignIn, OpensUntilItHasGivenTodaysReward) {
    EarlierRun([] {  // killed before it has signed in
        StartUntilTheCalendar();
        VUIManager::OnBackKey();
        EXPECT_FALSE(Record().IsDayClaimed(4));
        EXPECT_EQ(Top(), CALENDAR);
    });
    EarlierRun([] {
        StartUntilTheCalendar();
        const int gems = Player().GetGems();
        ASSERT_TRUE(RunUntil([] { return Record().IsDayClaimed(4); }));
        EXPECT_EQ(Player().GetGems(), gems + 2);
        ASSERT_TRUE(RunUntil([] { return Top() == "Main_Monthly_Login_Reward_Dialog"; }));
        World::Run(0.7);
        Shot("month_reward");
        ASSERT_TRUE(RunUntil([] { return Top() == CALENDAR; }, 4)) << "it goes by itself";
        World::Run(1);
        LookAt("month");
        VUIManager::OnBackKey();
        World::Run(1);
        EXPECT_FALSE(IsOpen(CALENDAR));
        EXPECT_FALSE(VMonthlySignInLogic::MonthlySignIn(4));
        EXPECT_FALSE(Record().HasUnclaimedInFuture(0));
        EXPECT_TRUE(Record().HasUnclaimedInFuture(VTimeUtils::One_Day_Second));
    });
    ComeHome();
    EXPECT_FALSE(IsOpen(CALENDAR));
}

// He has tapped for another screen before the calendar came, which then covers it.
TEST_F(MonthlySignIn, GoesOnBelowAnotherScreen) {
    for (const char* covered : {CALENDAR, "Main_Monthly_Login_Reward_Dialog"}) {
        EarlierRun([covered] {
            SCOPED_TRACE(covered);
            StartUntilTheCalendar();
            ASSERT_TRUE(RunUntil([covered] { return Top() == covered; }));
            Send(BrandEvents::TryOpenBrandDialog::Open(1));
            ASSERT_TRUE(RunUntil([] { return Top() == "Main_Brand_Dialog"; }));
            World::Run(5);
            VUIManager::OnBackKey();
            World::Run(6);
            EXPECT_EQ(Top(), CALENDAR);
            EXPECT_TRUE(Record().IsDayClaimed(VMonthlySignInData::Today()));
            VUIManager::OnBackKey();
            World::Run(1);
            EXPECT_FALSE(IsOpen(CALENDAR));
        });
        NextDay();
    }
}

TEST_F(MonthlySignIn, ClosesWithoutTheServer) {
    StartUntilTheCalendar();
    Application::hasNetwork = false;
    ASSERT_TRUE(RunUntil([] { return Top() == "Common_Message_text_Dialog"; }, 4)) << VUIManager::DumpUIStack();
    TapOn("确定");
    World::Run(1);
    EXPECT_FALSE(IsOpen(CALENDAR)) << VUIManager::DumpUIStack();
    EXPECT_FALSE(Record().IsDayClaimed(4));
}

TEST_F(MonthlySignIn, GoesOnOverMidnight) {
    StartUntilTheCalendar();
    ASSERT_TRUE(RunUntil([] { return Record().IsDayClaimed(4); }));
    World::Run(5);
    OnTheCalendar::RunOverMidnight();
    ASSERT_TRUE(RunUntil([] { return Record().IsDayClaimed(5); }, 3));
    World::Run(5);
    LookAt("month_next_day");
    VUIManager::OnBackKey();
    World::Run(1);
    EXPECT_FALSE(IsOpen(CALENDAR));
}

TEST_F(MonthlySignIn, TellsWhereTodaysFurnitureStands) {
    constexpr int sofa = 101, today = 4;
    StartUntilTheCalendar();
    const_cast<int&>(VMonthlySignInData::Month()->DayItemId[today - 1]) = sofa;
    ASSERT_TRUE(RunUntil([] { return Top() == "Main_Monthly_Reward_Dialog"; }));
    World::Run(1);
    LookAt("month_furniture");
    VUIManager::OnBackKey();
    World::Run(1);
    EXPECT_EQ(Top(), CALENDAR);
}

TEST_F(MonthlySignIn, TellsWhatADayBrings) {
    StartUntilTheCalendar();
    World::Run(5);
    TapOnDay(7);
    World::Run(0.5);
    EXPECT_TRUE(IsShown("周末礼物"));
    Shot("month_day_with_event");
    TapOn("三月");
    World::Run(0.5);
    EXPECT_FALSE(IsShown("周末礼物"));
    TapOnDay(19);
    World::Run(0.5);
    EXPECT_TRUE(IsShown("当天没有特别活动"));
    Shot("month_day");
}

TEST_F(MonthlySignIn, SellsMissedDaysTheEarliestFirst) {
    StartUntilTheCalendar();
    World::Run(5);
    const int coins = Player().GetCoins(), gems = Player().GetGems();
    EXPECT_EQ(VMonthlySignInLogic::DayToMakeUp(), 1);
    LookAt("month_missed_days");
    Tap("OnClickSupplement");
    World::Run(1);
    LookAt("month_make_up");
    const auto confirm = ButtonOf(VUIManager::GetTop()->object, "OnClickSupplement");
    TapOn(confirm);
    TapOn(confirm);
    World::Run(6);
    EXPECT_EQ(Player().GetGems(), gems - 10);
    EXPECT_EQ(Player().GetCoins(), coins + 50);
    EXPECT_EQ(VMonthlySignInLogic::DayToMakeUp(), 2);
    EXPECT_EQ(Top(), CALENDAR);

    int refused = 0;
    VEventManager::Instance()->Listen<GameEvents::MonthlySupplementFailed>([&](auto&) { ++refused; });
    for (int day : {1, 4, 9}) Send(GameEvents::MonthlySupplement::Create(day, {}));
    EXPECT_EQ(refused, 3) << "bought, claimed, and still to come";
    Player().ModifyGems(9 - Player().GetGems(), true);
    Send(GameEvents::MonthlySupplement::Create(2, {}));
    EXPECT_EQ(refused, 4);
    EXPECT_FALSE(Record().IsDayClaimed(2));
    EXPECT_EQ(Player().GetGems(), 9);
}

TEST_F(MonthlySignIn, SellsNoDayOfAMonthThatIsOver) {
    constexpr int intoApril = 30;  // where the first day is missed too
    StartUntilTheCalendar();
    World::Run(5);
    Tap("OnClickSupplement");
    EXPECT_EQ(Top(), "Main_Monthly_Login_Supplement_Dialog");
    OnTheCalendar::PassDays(intoApril);
    World::Run(1);
    EXPECT_FALSE(IsOpen("Main_Monthly_Login_Supplement_Dialog")) << VUIManager::DumpUIStack();
}

TEST_F(MonthlySignIn, PaysForFifteenDaysOnceAMonth) {
    ComeHome();
    Record().ForceRefreshMonth();
    EXPECT_FALSE(VMonthlySignInLogic::ClaimMonthlySignInBonus());
    for (int day = 4; day < 18; ++day, NextDay()) EXPECT_TRUE(VMonthlySignInLogic::MonthlySignIn(day));
    EXPECT_FALSE(VMonthlySignInLogic::ClaimMonthlySignInBonus()) << "after fourteen";
    EXPECT_TRUE(VMonthlySignInLogic::MonthlySignIn(18));
    VMonthlySignInLogic::ShowDialog();
    World::Run(1);
    LookAt("month_bonus");
    const int gems = Player().GetGems();
    Tap("ClaimBonus");
    World::Run(2);
    EXPECT_EQ(Player().GetGems(), gems + 50);
    EXPECT_FALSE(IsOpen(CALENDAR));
    EXPECT_FALSE(VMonthlySignInLogic::ClaimMonthlySignInBonus());

    OnTheCalendar::Skip(365 * VTimeUtils::One_Day_Second);
    EXPECT_FALSE(Record().IsDayClaimed(4)) << "last year's";
    EXPECT_FALSE(Record().MonthlyBonusClaimed());
}

TEST_F(MonthlySignIn, WhatHeHasNotComeForIsPaidInTheNextMonthOnce) {
    ComeHome();
    World::Run(3);
    for (int day = 10; day < 26; ++day) Record().SetClaimedFlag(day);
    auto paid = [gems = Player().GetGems()] { return Player().GetGems() - gems; };
    World::Run(3);
    EXPECT_EQ(paid(), 0);
    OnTheCalendar::PassDays(30);
    World::Run(3);
    EXPECT_EQ(paid(), 50);
    OnTheCalendar::PassDays(30);
    World::Run(3);
    EXPECT_EQ(paid(), 50);
}

TEST_F(MonthlySignIn, WhatWasEarnedBeforeTheYearWasKeptIsPaidToo) {
    ComeHome();
    for (int day = 10; day < 26; ++day) Record().SetClaimedFlag(day);
    Record().FromJson({{"_currentYear", 0}});
    const int gems = Player().GetGems();
    OnTheCalendar::PassDays(30);
    World::Run(3);
    EXPECT_EQ(Player().GetGems(), gems + 50);
}

TEST_F(MonthlySignIn, WhoHasSignedInBeforeHisFirstLoginHasDoneSo) {
    SwitchServer(false);
    EarlierRun([] {
        Start();
        Record().FromJson({{"_currentMonth", 0}, {"_currentYear", 0}});  // as in a new save
        Record().SetClaimedFlag(4);
        World::Run(1);
    });
    SwitchServer(true);
    Start();
    EXPECT_TRUE(Record().IsDayClaimed(4));
}

TEST_F(MonthlySignIn, AWrongDateBeforeTheLoginWipesNoMonth) {
    EarlierRun([] {
        Start();
        Record().SetClaimedFlag(3);
        World::Run(1);
    });
    SwitchServer(false);
    Clock::SetUtc(Clock::Utc().AddDays(-365));
    EarlierRun([] {
        Start();
        Record().HasUnclaimedInFuture(0);  // a question about a day may begin a new month
        World::Run(1);
    });
    Clock::SetUtc(Clock::Utc().AddDays(365));
    SwitchServer(true);
    Start();
    EXPECT_TRUE(Record().IsDayClaimed(3));
}

TEST_F(MonthlySignIn, GoesOnWithARecordThatLacksDays) {
    EarlierRun([] {
        Start();
        Record().ForceRefreshMonth();
        Json record = ToJson(Record());
        record["_claimedFlags"] = {true, false, true};
        Record().FromJson(record);
        EXPECT_TRUE(Record().IsDayClaimed(3));
        EXPECT_FALSE(Record().IsDayClaimed(4));
        Record().SetClaimedFlag(31);
        World::Run(1);
    });
    StartUntilTheCalendar();
    ASSERT_TRUE(RunUntil([] { return Record().IsDayClaimed(4); }));
    EXPECT_TRUE(Record().IsDayClaimed(31));
}
