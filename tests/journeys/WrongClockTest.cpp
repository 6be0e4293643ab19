// An hour without the server on a phone with a wrong clock, and then the login: the player's save holds at least what
// it would with a right one, whatever feature wrote it.
//   MONKEY_SEED=7 ./test WrongClock      somebody else, on another day
#include "game/activities/quests/VDailyTaskData.h"
#include "game/debug/SamplePlayer.h"
#include "game/playerdata/EnergyData.h"
#include "game/runtime/VTimeUtils.h"
#include "standin/server/FestivalDates.h"
#include "tests/Pass.h"
#include "tests/journeys/Branches.h"
#include "tests/journeys/LongRun.h"

namespace {
struct WrongClock : Branches {
    static constexpr double JUST_BOOTED = 30;

    // Far in the game, with every event at once.
    WrongClock() {
        const bool isSomebodyElse = std::getenv("MONKEY_SEED");
        Random::Seed(Setting("MONKEY_SEED", 1));
        const int level = isSomebodyElse ? Random::Range(20, 100) : 58, day = isSomebodyElse ? Random::Range(0, 60) : 0;
        Clock::SetUtc(Clock::Utc().AddDays(day));
        standin::DateFestivals(Server(), Clock::Utc().Unix());
        Server().settings.runsEverything = true;
        EarlierRun([level] {
            Start();
            PassTheOpening();
            SamplePlayer::BecomeOneAt(level);
            Pass(8);
            HearOfFeatures();
            Pass(3);
        });
        EarlierRun([&] {
            Start();
            LookAround();
            Pass(60);
        });
        BranchHere();
    }

    // `turn` and `turnBack` are what he does to his phone.
    Outcome PlayAnHourOffline(const Action& turn, const Action& turnBack) {
        return Branch([&] {
            SwitchServer(false);
            turn();
            EarlierRun([&] {
                Start();
                LookAround();
                PassAnHour();
            });
            turnBack();
            SwitchServer(true);
            EarlierRun([&] {
                Start();
                Begin();
                LookAround();
                End();
            });
        });
    }
    // Most of it with the phone in his pocket, unless there is time to watch.
    static void PassAnHour() {
        constexpr double hour = VTimeUtils::One_Hour_Second, watched = 120;
        if (std::getenv("MONKEY_SEED")) return Pass(hour);
        Pass(watched);
        World::Frame(hour - 2 * watched);
        Pass(watched);
    }
    Outcome PlayAhead(double days) {
        auto turn = [](double by) { Clock::SetUtc(Clock::Utc().AddDays(by)); };
        return PlayAnHourOffline([=] { turn(days); }, [=] { turn(-days); });
    }
};
}  // namespace

TEST_F(WrongClock, TakesNothing) {
    const Outcome right = PlayAhead(0);
    EXPECT_EQ(Lacks(PlayAhead(20), right), "") << "20 days ahead";
    EXPECT_EQ(Lacks(PlayAhead(-365), right), "") << "a year behind";
    auto fly = [](double hours) {
        Clock::zone += static_cast<int>(hours) * VTimeUtils::One_Hour_Second;
        Clock::upTime = JUST_BOOTED;
    };
    EXPECT_EQ(Lacks(PlayAnHourOffline([=] { fly(-13); }, [=] { fly(13); }), right), "") << "13 hours west";
}

namespace {
struct WithoutANetwork : RealGame {
    static constexpr int WIN_QUEST = 2, SPECIAL_QUEST = 3;

    static int WinsCounted() { return Player().dailyTaskData->GetProgress(WIN_QUEST); }
    static void CountWins(int wins) { Player().dailyTaskData->SetProgress(WIN_QUEST, wins); }
    static void ComeToLevelForty() {
        Start();
        PassTheOpening();
        ReachLevel(40);
        World::Run(2);
    }
};
}  // namespace

TEST_F(WithoutANetwork, EnergyAndTheNewDaysQuestsAreThereInTheMorning) {
    EarlierRun([] {
        ComeToLevelForty();
        Player().energyData->DecreaseEnergy(Player().energyData->curValue());
        CountWins(5);
        World::Run(2);
    });
    SwitchServer(false);
    const struct {
        const char* boot;
        double upTime;
    } mornings[] = {{"first", Clock::upTime + VTimeUtils::One_Day_Second}, {"second", 30}, {"third", 3000}};
    for (const auto& morning : mornings) {
        Clock::SetUtc(Clock::Utc().AddDays(1));
        Clock::boot = morning.boot;
        Clock::upTime = morning.upTime;
        EarlierRun([] {
            Start();
            World::Run(3);
            EXPECT_TRUE(Player().energyData->hasFullEnergy());
            EXPECT_EQ(WinsCounted(), 0);
            Player().energyData->DecreaseEnergy(Player().energyData->curValue());
            CountWins(5);
            World::Run(2);
        });
    }
}

// Each day has another count of wins. The second one comes twice: the phone's date runs ahead of it, and is set right.
TEST_F(WithoutANetwork, ADayThatBeganThereIsBackToo) {
    EarlierRun([] {
        ComeToLevelForty();
        CountWins(1);
        Player().NotifyDataChange();
        World::Run(2);
    });
    SwitchServer(false);
    const struct {
        int daysLater, wins;
    } starts[] = {{1, 2}, {20, 3}, {1, 4}};
    for (const auto& start : starts) {
        Clock::SetUtc(Clock::Utc().AddDays(start.daysLater));
        EarlierRun([&] {
            Start();
            World::Run(3);
            CountWins(start.wins);
            Player().NotifyDataChange();
            World::Run(2);
        });
    }
    SwitchServer(true);
    Clock::SetUtc(Clock::Utc().AddDays(-21));
    Start();
    World::Run(3);
    EXPECT_EQ(WinsCounted(), 2);
}

TEST_F(WithoutANetwork, TheDaysQuestsGoOnWhenTheClockIsSetRightBeforeTheLogin) {
    EarlierRun([] {
        ComeToLevelForty();
        CountWins(5);
        World::Run(2);
    });
    SwitchServer(false);
    for (const double days : {-4000.0, 4000.0, 20.0, -20.0}) {
        Clock::SetUtc(Clock::Utc().AddDays(days));
        const bool isRight = days == 4000 || days == -20;  // each takes back the one before it
        EarlierRun([&] {
            Start();
            World::Run(3);
            EXPECT_EQ(WinsCounted() > 0, isRight) << days;
            if (!isRight) return;
            Player().dailyTaskData->SetProgress(SPECIAL_QUEST, 4);
            Player().NotifyDataChange();
            World::Run(2);
        });
    }
    SwitchServer(true);
    Start();
    World::Run(3);
    EXPECT_GT(WinsCounted(), 0);
    EXPECT_EQ(Player().dailyTaskData->GetProgress(SPECIAL_QUEST), 4);
}
