// A player whose levels have just opened a feature, and who meets on the home screen what it has to say.
#pragma once
#include "tests/game/shop/Customer.h"

struct AtItsOpening : Customer {
    void PlayUntil(int level, const Action& then = {}) {  // in an earlier run
        EarlierRun([&] {
            Start();
            ReachLevel(level);
            PassTheOpening();
            HearOfFeatures();
            if (then) then();
            World::Run(2);
        });
    }
    // At home, with nothing in front; the answer lists the dialogs on the way.
    static std::string ComeHome() {
        Arrive();
        return GoOn();
    }
    static std::string GoOn() { return CloseAll(); }
};
