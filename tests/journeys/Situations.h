// What happens to few players, or on few days: a monkey that begins there meets it. Another one is another row.
#pragma once
#include "tests/RealGame.h"

class Monkey;

struct Situation {
    const char* name;
    int level = 60, day = 0;                      // of the calendar, as in MonkeyTest.cpp
    List<std::string> events = {};                // all that there are; none: those of every day
    Function<void(Monkey&)> be = [](Monkey&) {};  // what it is like
    Function<void(standin::Device&, standin::Transport&)> arrange = [](auto&, auto&) {};
    Action before = [] {};       // what it has done, in a run of its own
    bool isReinstalled = false;  // only the server knows it
};
const List<Situation>& Situations();

class SituatedGame : public RealGame {
protected:
    void BeginIn(const Situation& situation);  // its next start is there
    void BeginAt(int level, int day);          // of somebody usual
};

void BecomeRich();                           // in coins, gems and each festival's currency
void RefusePhotos(standin::Device& device);  // the player lets the game save none
