#include "game/debug/TestRoutine.h"

#include "tests/Fixture.h"

TEST_F(Game, RoutinesSideBySideAreAwaitedAllTogether) {
    TestRoutine::TestWaitForAllDone();
    World::Run(1.9);
    EXPECT_FALSE(Logged("allDone"));
    World::Run(0.3);
    EXPECT_TRUE(Logged("allDone"));
    EXPECT_EQ(std::ranges::count_if(Log::lines, [](auto& line) { return line.find("wait for task") != line.npos; }),
              55);  // ten of them, of one to ten steps
}
