#pragma once
#include "game/match3/engine/VEraseMsg.h"
#include "game/match3/engine/VTimelineExecutor.h"

namespace VMatch3 {
class VEraseFlow;

NAMED_ENUM(MatchingState, Defualt = -1, Manual, Drop, Modify)  // of the player, of falling pieces, made by a change

// Delivers one erase message on its tick, and holds its cells meanwhile.
class VMatchSegment : public VTimelineSegmentBase {
public:
    VMatchSegment() : VTimelineSegmentBase(ETimelineSegmentType::Match) {}
    void Init(VEraseFlow& flow, const MsgPtr& pattern, Action onTrigger, MatchingState state);
};
}  // namespace VMatch3
