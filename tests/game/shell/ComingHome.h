// Somebody who has played before, on the home screen of the real game.
#pragma once
#include "tests/RealGame.h"
#include "tests/game/shell/OnHomeScreen.h"

struct ComingHome : RealGame {
    using Screen = OnHomeScreen;

    void PlayUntil(int level) {  // in an earlier run
        EarlierRun([level] {
            Start();
            ReachLevel(level);
            PassTheOpening();
            World::Run(3);
        });
    }
    static void ComeHome() {
        Start();
        World::Run(6);
        CloseAll();
        ASSERT_EQ(VUIManager::DumpUIStack(), "Main_Dialog\n");
    }
};
