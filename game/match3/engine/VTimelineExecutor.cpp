#include "game/match3/engine/VTimelineExecutor.h"

namespace VMatch3 {
using Segment = VTimelineSegmentBase;

static void forget(std::vector<Segment*>& segments) {
    for (Segment* s : segments) VErasePool::Put(s);
    segments.clear();
}
VTimelineExecutor::~VTimelineExecutor() { forget(waiting_), forget(running_); }

void VTimelineExecutor::StartTimeline() {
    Log::Warning("StartTimeline");
    forget(waiting_), forget(running_);
    currentTick_ = 0, started_ = true;
}
void VTimelineExecutor::StopTimeline() {
    Log::Warning("StopTimeline");
    currentTick_ = 0, started_ = false;
}
void VTimelineExecutor::PauseTimeline() {
    Log::Warning("PauseTimeline");
    started_ = false;
}
void VTimelineExecutor::ResumeTimeline() {
    Log::Warning("ResumeTimeline");
    started_ = true;
}
void VTimelineExecutor::InsertTimelineSeg(Segment* s, uint32_t countdown) {
    s->SegCountDown = countdown;
    waiting_.push_back(s);
}

// Counts all down by one and takes out those that are due, lower types first, else in the order in which they came.
static std::vector<Segment*> due(std::vector<Segment*>& all, uint32_t Segment::*countdown) {
    std::vector<Segment*> now;
    std::erase_if(all, [&](Segment* s) {
        if (s->*countdown > 0 && --(s->*countdown) > 0) return false;
        return now.push_back(s), true;
    });
    std::ranges::stable_sort(now, {}, &Segment::SegType);
    return now;
}
void VTimelineExecutor::Tick() {
    if (!started_) return;
    ++currentTick_;
    for (Segment* s : due(running_, &Segment::SegFinishCountDown)) {
        s->OnSegmentEnd();
        VErasePool::Put(s);
    }
    for (Segment* s : due(waiting_, &Segment::SegCountDown)) {
        s->IsRunning = true;
        s->SegFinishCountDown = s->SegCount;
        running_.push_back(s);
        s->OnSegmentTriggered();
    }
}
}  // namespace VMatch3
