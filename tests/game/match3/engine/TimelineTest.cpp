#include "game/match3/engine/VTimelineExecutor.h"

using namespace VMatch3;

struct Timeline : Game {
    Timeline() { timeline.StartTimeline(); }
    VTimelineExecutor timeline;
    std::string log;  // "3:a+" when a started in tick 3, "4:a-" when it ended

    struct Noted : VTimelineSegmentBase {
        explicit Noted(ETimelineSegmentType type) : VTimelineSegmentBase(type) {}
        void Init(Timeline& test, std::string segmentName, uint32_t length, Action start, Action end) {
            t = &test;
            name = segmentName;
            SegCount = length;
            onStart = start;
            onEnd = end;
        }
        void OnSegmentTriggered() override {
            note('+');
            onStart();
        }
        void OnSegmentEnd() override {
            note('-');
            onEnd();
        }
        void note(char sign) { t->log += Format("{0}:{1}{2} ", t->timeline.CurrentTick(), name, std::string(1, sign)); }
        Timeline* t = nullptr;
        std::string name;
        Action onStart, onEnd;
    };
    struct Early : Noted {
        Early() : Noted(ETimelineSegmentType::Swap) {}
    };
    struct Late : Noted {
        Late() : Noted(ETimelineSegmentType::Delay) {}
    };
    template <class Segment = Early>
    void Queue(std::string name, uint32_t countdown, uint32_t length, Action start = {}, Action end = {}) {
        timeline.Insert<Segment>(countdown, *this, name, length, start, end);
    }
    std::string Run(int ticks) {
        for (int i = 0; i < ticks; ++i) timeline.Tick();
        return std::exchange(log, {});
    }
};

TEST_F(Timeline, CountsFromWhereASegmentWasQueued) {
    Queue("a", 0, 0);
    Queue("b", 1, 1);
    Queue("c", 2, 3);
    EXPECT_EQ(Run(6), "1:a+ 1:b+ 2:a- 2:b- 2:c+ 5:c- ");

    Queue(
        "a", 1, 1, [this] { Queue("fromStart", 0, 1); },
        [this] {
            Queue("fromEnd", 1, 1);
            Queue("later", 3, 1);
        });
    EXPECT_EQ(Run(6), "7:a+ 8:a- 8:fromStart+ 8:fromEnd+ 9:fromStart- 9:fromEnd- 10:later+ 11:later- ");
    EXPECT_EQ(timeline.AllSegmentCount(), 0);
}

TEST_F(Timeline, StartsLowerTypesFirstAndCountsThoseThatHaveStarted) {
    Queue<Late>("late", 0, 1, [this] { log += Format("({0}) ", timeline.AllSegmentCount()); });
    Queue("first", 0, 1, [this] { log += Format("({0}) ", timeline.AllSegmentCount()); });
    Queue("second", 0, 1);
    EXPECT_EQ(Run(2), "1:first+ (1) 1:second+ 1:late+ (3) 2:first- 2:second- 2:late- ");
}

TEST_F(Timeline, StandsStillWhilePausedAndForgetsAllWhenItStartsAgain) {
    Queue("a", 2, 1);
    Queue("b", 1, 9);
    EXPECT_EQ(Run(1), "1:b+ ");
    timeline.PauseTimeline();
    EXPECT_EQ(Run(5), "");
    timeline.ResumeTimeline();
    EXPECT_EQ(Run(1), "2:a+ ");
    timeline.StopTimeline();
    EXPECT_EQ(Run(5), "");
    EXPECT_EQ(timeline.AllSegmentCount(), 2);
    timeline.StartTimeline();
    EXPECT_EQ(Run(20), "");
}

TEST_F(Timeline, StartsAgainFromWithinATick) {  // a page that ends starts the next one
    Queue("end", 0, 5, [this] {
        timeline.StartTimeline();
        Queue("next", 0, 1);
    });
    Queue<Late>("sameTick", 0, 1);
    Queue("waits", 2, 1);
    EXPECT_EQ(Run(4), "1:end+ 1:next+ 2:next- ");
}
