// A player in the real game at whose level one timed event runs, and no other.
#pragma once
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/shop/Customer.h"

struct InOneEvent : Customer {
    InOneEvent(const std::string& tag, const List<int>& rows, int days, int pause);
    void Meet();                                 // the first start with it
    static void ComeHome();                      // a start, until nothing is in front of the home screen
    static void BackHome();                      // closes what is in front
    static bool RunUntilOpen(const char* name);  // closing what opens before it
    static void PressAtHome(const char* button);
    static void WinLevel();  // the player's next one, until he is at home again
    static void PassDays(int days) { OnTheCalendar::PassDays(days); }
    // Goes on with his save on a phone that knows nothing of him, as a login brings it. Before this test's own start.
    void ChangePhone(const Action& play);

private:
    int _row;
};
