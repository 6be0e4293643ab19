// Whatever can be pressed answers. In each run of the tests that is the home; PRESSES=12 ./test Explorer goes on from
// there, press after press, at several stages of the game, which takes minutes.
#include "game/debug/SamplePlayer.h"
#include "standin/server/FestivalDates.h"
#include "tests/Pass.h"
#include "tests/journeys/Explorer.h"
#include "tests/journeys/Visitor.h"

namespace {
struct ExplorerOf : Explorer {
    static int Presses(int usual) {
        const char* value = std::getenv("PRESSES");
        return value ? std::atoi(value) : usual;
    }

    void PressEverythingAt(int level) {
        standin::DateFestivals(Server(), Clock::Utc().Unix());
        Server().settings.runsEverything = true;
        EarlierRun([&] {
            Start();
            SamplePlayer::BecomeOneAt(level);
            Pass(5);
        });
        Start();
        Pass(5);
        if (Presses(1) == 1) Visitor().ComeHome();
        Explore(Presses(1));
        std::printf("%d pressed, %d templates\n", Pressed().Count(), Made().Count());
        if (const char* file = std::getenv("FINDINGS")) {
            auto* out = std::fopen(Format("{0}-{1}.txt", file, level).c_str(), "w");
            for (auto& one : Pressed()) std::fprintf(out, "pressed %s\n", one.c_str());
            for (auto& one : Made()) std::fprintf(out, "made %s\n", one.c_str());
            for (auto& one : Faults()) std::fprintf(out, "fault %s\n", one.c_str());
            for (auto& one : Silent()) std::fprintf(out, "silent %s\n", one.c_str());
            std::fclose(out);
        }
        EXPECT_EQ(Join(Silent(), "\n"), "");
        EXPECT_EQ(Join(Faults(), "\n"), "");
    }
};
}  // namespace

TEST_F(ExplorerOf, LevelTwenty) { PressEverythingAt(20); }
TEST_F(ExplorerOf, LevelTen) {
    if (!std::getenv("PRESSES")) GTEST_SKIP();
    PressEverythingAt(10);
}
TEST_F(ExplorerOf, LevelForty) {
    if (!std::getenv("PRESSES")) GTEST_SKIP();
    PressEverythingAt(40);
}
TEST_F(ExplorerOf, TheEnd) {
    if (!std::getenv("PRESSES")) GTEST_SKIP();
    PressEverythingAt(std::numeric_limits<int>::max());
}
