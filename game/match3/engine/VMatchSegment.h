#pragma once
#include "game/match3/engine/VEraseMsg.h"
#include "game/match3/engine/VTimelineExecutor.h"

namespace VMatch3 {
class VEraseFlow;

// Where a match comes from. Handlers read it off the matched elements. One that is not matched has 0, like Manual.
NAMED_ENUM(MatchingState, Defualt = -1, Manual, Drop, Modify)  // no match; the player; a fall; made by a change

// Delivers one erase message on its tick, plays what comes back and sends on what follows. It holds the cells from the
// moment it is queued.
class VMatchSegment : public VTimelineSegmentBase {
public:
    VMatchSegment() : VTimelineSegmentBase(ETimelineSegmentType::Match) {}
    void Init(VEraseFlow& flow, const MsgPtr& pattern, MatchingState state, Action onTrigger);
    void OnSegmentTriggered() override;
    void OnSegmentEnd() override;

private:
    VEraseFlow* flow_ = nullptr;
    MsgPtr pattern_;
    MatchingState matchingState_{};
    Action onTrigger_;
    List<VEraseElement*> newElements_;
};
}  // namespace VMatch3
