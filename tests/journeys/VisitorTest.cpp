// What the game offers later on, tried out by somebody who has just come.
//   VISITOR=all ./test Visit     also late in the game, and with every event of the calendar, which takes minutes
//   SAVE=folder ./test Visit     as somebody whose data folder was copied there
//   OFFER=Button-palace ./test Visit         only this one
//   FRAMES=8 ./test Visit        as in the window, with every event of the calendar: tools/frames visit
#include "game/debug/SamplePlayer.h"
#include "standin/server/FestivalDates.h"
#include "standin/server/Transport.h"
#include "tests/Pass.h"
#include "tests/journeys/FrameWatch.h"
#include "tests/journeys/Visitor.h"

namespace {
struct Visit : RealGame {
    void TryOutEverything(int level) {
        standin::DateFestivals(Server(), Clock::Utc().Unix());
        Server().settings.runsEverything = FrameWatch::IsWanted() || std::getenv("VISITOR");
        EarlierRun([&] {
            Begin();
            SamplePlayer::BecomeOneAt(level);
            Pass(5);
            TryOutWhatIsOffered();
            FrameWatch::Stop();
        });
        if (HasFailure()) return;
        SkipTime(86400);
        Begin();
        TryOutWhatIsOffered();
        FrameWatch::Stop();
    }

    static void Begin() {
        if (FrameWatch::IsWanted()) FrameWatch::Start(Network());
        Start();
    }

    static void TryOutWhatIsOffered() {
        Visitor visitor;
        visitor.ComeHome();
        auto offers = Visitor::Offers();
        EXPECT_GT(offers.Count(), 3);
        if (const char* only = std::getenv("OFFER")) offers = {only};
        for (const std::string& offer : offers)  // some go when they were used
            if (!HasFailure() && Visitor::Offers().Contains(offer)) visitor.TryOut(offer);
    }
};
}  // namespace

TEST_F(Visit, AtLevelTwenty) { TryOutEverything(20); }
TEST_F(Visit, AtLevelForty) {
    if (!std::getenv("VISITOR")) GTEST_SKIP();
    TryOutEverything(40);
}
TEST_F(Visit, AfterTheLastLevel) {
    if (!std::getenv("VISITOR")) GTEST_SKIP();
    TryOutEverything(std::numeric_limits<int>::max());
}
TEST_F(Visit, FromASave) {
    const char* save = std::getenv("SAVE");
    if (!save) GTEST_SKIP();
    GoOnFromCopy(save);
    Begin();
    TryOutWhatIsOffered();
}
