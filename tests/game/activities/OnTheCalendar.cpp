#include "tests/game/activities/OnTheCalendar.h"

#include "engine/data/Json.h"
#include "game/activities/VCalenderLogic.h"
#include "game/activities/signin/OneCalendarADay.h"
#include "game/runtime/VTimeUtils.h"
#include "game/ui/VUIManager.h"
#include "tests/Pass.h"

void OnTheCalendar::PutOnCalendar(const std::string& tag, const List<int>& rows, int days, int pause) {
    (*Server().settings.calendar)[tag] = {{"rows", rows}, {"days", days}, {"pause", pause}};
}

void OnTheCalendar::SetGameTime(GameDate time) { Clock::SetUtc(time.Utc()); }

void OnTheCalendar::PlayUntil(int level) {
    SetGameTime(GameDate::Of(2026, 3, 4, 12));
    Device().hasAdverts = false;
    EarlierRun([level] {
        Start();
        PassTheOpening();
        ReachLevel(level);
        HearOfFeatures();
        HadTodaysGift();
        World::Run(5);
    });
}

void OnTheCalendar::HadTodaysGift() {
    OneCalendarADay::Ask("", &VUIManager::GetTop);
    Preferences.Save();
}

void OnTheCalendar::Start() {
    RealGame::Start();
    ASSERT_TRUE(Network().isDown || RunUntil([] { return VCalenderLogic::Initialized(); }, 5));
}

void OnTheCalendar::Enter() {
    Start();
    World::Run(5);
    CloseAll();
}

void OnTheCalendar::Skip(double seconds) { SkipTime(seconds); }

void OnTheCalendar::PassDays(int days) {
    Skip(days * VTimeUtils::One_Day_Second);
    World::Run(2.1);
}

void OnTheCalendar::RunOverMidnight() {
    const GameDate now = GameDate::Now();
    Skip(now.Date().AddDays(1) - now - 2);
    World::Run(4.1);
}
