#include "tests/game/palace/InASideGame.h"

InASideGame::InASideGame(const std::string& tag, const List<int>& rows, int days, int pause, int level) {
    PutOnCalendar(tag, rows, days, pause);
    PlayUntil(level);
}
