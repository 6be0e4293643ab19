/*
 * Drives the timeline of a VEraseFlow tick by tick and checks on which tick its segments take
 * hold, call back and let go. Inserted segments act on the flow, which counts its blocks and tells
 * a listener when operations are free again. The fixture sets the board and starts the timeline
 * before a test inserts anything.
 */
#include "game/match3/engine/OperationSegments.h"
#include "game/match3/engine/VEraseFlow.h"
#include "tests/game/match3/BoardText.h"

using namespace VMatch3;

struct Segments : Game {
    TextBoard board{"A B"};
    VEraseRuntimeData runtime{nullptr};
    EraseAnimSink anims;
    struct Ear : IEraseFlowListener {
        int unblocked = 0;
        void BlockOperationDone() override { ++unblocked; }
    } ear;
    // Declared after the runtime, the animations and the listener because it is built from them,
    // and so it is also destroyed before them.
    VEraseFlow flow{runtime, anims, &ear};
    Segments() {
        flow.SetBoard(board.map);
        flow.timeline().StartTimeline();
    }
    void Ticks(int n) {
        while (n-- > 0) flow.timeline().Tick();
    }
};

TEST_F(Segments, HoldACellFromTheirInsertionToTheirEnd) {
    VEraseCell& cell = *board.map.GetCell({0, 0});
    flow.timeline().Insert<VCellBlockSegment>(0, flow, VCoordinate{0, 0}, 5u);
    flow.timeline().Insert<VCellBlockSegment>(3, flow, VCoordinate{0, 0}, 5u);
    flow.timeline().Insert<VCellBlockSegment>(0, flow, VCoordinate{7, 7}, 5u);
    // Both count at once, even the one that starts at tick 3. The third names a cell off this
    // board of two and must end without touching anything.
    EXPECT_EQ(cell.BlockCount, 2);
    Ticks(6);
    EXPECT_EQ(cell.BlockCount, 1);
    Ticks(2);
    EXPECT_FALSE(cell.IsBlocked());
    EXPECT_EQ(flow.timeline().AllSegmentCount(), 0);
}

TEST_F(Segments, BlockOperationsUntilTheLastEnds) {
    flow.timeline().Insert<VBlockOperationSegment>(0, flow, 5u);
    flow.timeline().Insert<VBlockOperationSegment>(0, flow, 10u);
    Ticks(1);
    EXPECT_EQ(flow.operationBlockCount(), 2);
    Ticks(9);
    // After ten ticks the longer segment still holds. The eleventh frees the operations, and the
    // listener hears of it once, though two segments have ended.
    EXPECT_EQ(std::pair(flow.operationBlockCount(), ear.unblocked), std::pair(1, 0));
    Ticks(1);
    EXPECT_EQ(std::pair(flow.operationBlockCount(), ear.unblocked), std::pair(0, 1));
}

TEST_F(Segments, RunDelayedCallsOnTheirTick) {
    std::string order;
    auto call = [&](int delay, char c) {
        flow.timeline().Insert<VDelaySegment>(static_cast<uint32_t>(delay), [&order, c] { order += c; });
    };
    call(3, 'c');
    call(0, 'a');
    call(1, 'b');
    call(75, 'd');
    // Inserted after the delayed calls and still run before them; the empty call below must simply
    // pass.
    flow.timeline().Insert<VNextTickSegment>(0, [&order] { order += '!'; });
    flow.timeline().Insert<VDelaySegment>(0, nullptr);
    for (const char* expected : {"!ab", "!ab", "!abc"}) {
        Ticks(1);
        EXPECT_EQ(order, expected);
    }
    Ticks(71);
    EXPECT_EQ(order, "!abc");
    flow.timeline().PauseTimeline();
    // Ticks during the pause don't count: 74 have passed before it, so the next one after it is
    // the 75th.
    Ticks(5);
    flow.timeline().ResumeTimeline();
    Ticks(1);
    EXPECT_EQ(order, "!abcd");
    EXPECT_EQ(flow.timeline().CurrentTick(), 75u);
}
