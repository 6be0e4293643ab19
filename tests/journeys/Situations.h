// What happens to few players, or on few days: a monkey that begins there meets it. Another one is another row.
#pragma once
#include "tests/RealGame.h"

class Monkey;

struct Situation {
    const char* name;
    int level = 60;
    int day = 0;                                  // since the calendar has begun
    List<std::string> events = {};                // the only ones on the calendar; when empty, it has its usual ones
    Function<void(Monkey&)> be = [](Monkey&) {};  // tells the monkey what it is after
    Function<void(standin::Device&, standin::Transport&)> arrange = [](auto&, auto&) {};
    Action before = [] {};       // what has happened to the player, in an earlier run
    bool isReinstalled = false;  // his phone has lost all, and only the server knows him
};
const List<Situation>& Situations();

class SituatedGame : public RealGame {
protected:
    void BeginIn(const Situation& situation);  // the next start is in this situation
    void BeginAt(int level, int day);          // the next start is that of a usual player
};

void BecomeRich();                           // in coins, gems and each festival's currency
void RefusePhotos(standin::Device& device);  // the player lets the game save none
