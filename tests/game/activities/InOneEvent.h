// A player in the real game at whose level one timed event runs, and no other.
#pragma once
#include "tests/game/activities/OnTheCalendar.h"
#include "tests/game/shop/Customer.h"

struct InOneEvent : Customer {
    InOneEvent(const std::string& tag, const List<int>& rows, int days, int pause);
    void Meet();                                 // he reaches its level; its stories are still to come
    static void Arrive();                        // a start of the game
    static void ComeHome();                      // a start, until nothing is in front of the home screen
    static void BackHome() { CloseAll(); }       // out of whatever is open
    static bool RunUntilOpen(const char* name);  // after as many levels as it takes
    static void PassTheStory();                  // the one that is told, if there is any
    static void PressAtHome(const char* button);
    static void PassDays(int days) { OnTheCalendar::PassDays(days); }

    // ---- the player's next level ----
    static void WinLevel() {
        BeginLevel();
        EndLevel();
    }
    static void BeginLevel();
    static void EndLevel();  // won, until he is at home again

    // Goes on with his save on a phone that knows nothing of him, as a login brings it.
    void ChangePhone(const Action& play);

private:
    List<int> _rows;
};
