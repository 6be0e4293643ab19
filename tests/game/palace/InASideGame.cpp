#include "tests/game/palace/InASideGame.h"

#include "game/activities/EventNow.h"

InASideGame::InASideGame(const std::string& tag, const List<int>& rows, int days, int pause, int level) {
    SetGameTime(GameDate::Of(2026, 3, 4, 12));
    PutOnCalendar(tag, rows, days, pause);
    Device().hasAdverts = false;
    EarlierRun([&] {
        Start();
        PassTheOpening();
        ReachLevel(level);
        World::Run(5);
        EXPECT_TRUE(EventNow::Of(tag).RunningRow());
    });
}
