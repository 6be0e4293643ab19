#include "game/match3/engine/VTimelineExecutor.h"

namespace VMatch3 {
using Segment = VTimelineSegmentBase;

static void forget(std::vector<Segment*>& segments) {
    for (Segment* s : segments) VErasePool::Put(s);
    segments.clear();
}

VTimelineExecutor::~VTimelineExecutor() {
    forget(waiting_);
    forget(running_);
    forget(dropped_);
}

void VTimelineExecutor::StartTimeline() {
    Log::Info("StartTimeline");
    for (Segments* all : {&waiting_, &running_, &due_}) {
        dropped_.insert(dropped_.end(), all->begin(), all->end());
        all->clear();
    }
    currentTick_ = 0;
    started_ = true;
}

void VTimelineExecutor::StopTimeline() {
    Log::Info("StopTimeline");
    currentTick_ = 0;
    started_ = false;
}

void VTimelineExecutor::PauseTimeline() {
    Log::Info("PauseTimeline");
    started_ = false;
}

void VTimelineExecutor::ResumeTimeline() {
    Log::Info("ResumeTimeline");
    started_ = true;
}

void VTimelineExecutor::InsertTimelineSeg(Segment* s, uint32_t countdown) {
    s->SegCountDown = countdown;
    waiting_.push_back(s);
}

// Lower types go first, else what came first.
static void addDue(std::vector<Segment*>& due, Segment* s) {
    due.push_back(s);
    for (size_t i = due.size() - 1; i > 0 && due[i - 1]->SegType > s->SegType; --i) std::swap(due[i - 1], due[i]);
}

// Counts all down by one and takes out those that are due.
void VTimelineExecutor::takeDue(Segments& all, uint32_t Segment::* countdown) {
    size_t left = 0;
    for (Segment* s : all) {
        if (s->*countdown > 0 && --(s->*countdown) > 0)
            all[left++] = s;
        else
            addDue(due_, s);
    }
    all.resize(left);
}

static Segment* takeFirst(std::vector<Segment*>& due) {
    Segment* first = due.front();
    due.erase(due.begin());
    return first;
}

void VTimelineExecutor::Tick() {
    if (!started_) return;
    forget(dropped_);
    ++currentTick_;
    for (takeDue(running_, &Segment::SegFinishCountDown); !due_.empty();) {
        Segment* s = takeFirst(due_);
        s->OnSegmentEnd();
        VErasePool::Put(s);
    }
    for (takeDue(waiting_, &Segment::SegCountDown); !due_.empty();) {
        Segment* s = takeFirst(due_);
        s->SegFinishCountDown = s->SegCount;
        running_.push_back(s);
        s->OnSegmentTriggered();
    }
}
}  // namespace VMatch3
