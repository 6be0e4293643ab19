// Everything that takes time on a running board is a segment: it waits some ticks, starts, runs some ticks and ends.
#pragma once
#include "game/match3/engine/Holds.h"
#include "game/match3/model/VErasePool.h"

namespace VMatch3 {
// Of those that are due in one tick, the lower type goes first.
NAMED_ENUM(ETimelineSegmentType, None, Swap, DoubleTap, PreErase, Match, MagicTurn, MagicExplore, SwapDone, CellBlock,
           RocketTarget, Drop, Anims, BlockOperation, NextTick, EraseCD, Delay)

// Marks on cells and elements are set in Init, which runs at insertion, and taken off in OnSegmentEnd.
class VTimelineSegmentBase : public IEraseReusableItem {
public:
    explicit VTimelineSegmentBase(ETimelineSegmentType type) : SegType(type) {}
    const ETimelineSegmentType SegType;
    uint32_t SegCount = 1;  // its length
    uint32_t SegCountDown = 0, SegFinishCountDown = 0;

    virtual void OnSegmentTriggered() {}
    virtual void OnSegmentEnd() {}
    void Reuse() override {
        SegCount = 1;
        SegCountDown = SegFinishCountDown = 0;
        holds_.Forget();
    }

protected:
    Holds holds_;
};

class VTimelineExecutor {
public:
    VTimelineExecutor() = default;
    VTimelineExecutor(const VTimelineExecutor&) = delete;
    ~VTimelineExecutor();
    void StartTimeline();  // empty, at tick 0; also from within a tick
    void StopTimeline();
    void PauseTimeline();
    void ResumeTimeline();
    void Tick();
    uint32_t CurrentTick() const { return currentTick_; }
    int AllSegmentCount() const { return static_cast<int>(waiting_.size() + running_.size()); }

    // timeline.Insert<VCellBlockSegment>(0, flow, co, ticks): the rest goes to its Init.
    template <class Segment, class... A> Segment& Insert(uint32_t countdown, A&&... a) {
        Segment* s = VErasePool::Get<Segment>();
        s->Init(std::forward<A>(a)...);
        InsertTimelineSeg(s, countdown);
        return *s;
    }
    void InsertTimelineSeg(VTimelineSegmentBase* segment, uint32_t countdown);

private:
    using Segments = std::vector<VTimelineSegmentBase*>;
    void takeDue(Segments& all, uint32_t VTimelineSegmentBase::* countdown);

    Segments waiting_, running_;
    Segments due_;      // in this half of the tick
    Segments dropped_;  // of the last run: one of them may be starting this one
    uint32_t currentTick_ = 0;
    bool started_ = false;
};
}  // namespace VMatch3
