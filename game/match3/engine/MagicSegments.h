// The bonus mode of a won level: pieces turn into specials, and the specials fire one after the other.
#pragma once
#include "game/match3/engine/VTimelineExecutor.h"

namespace VMatch3 {
class VEraseFlow;

class VMagicTurnSegment : public VTimelineSegmentBase {
public:
    VMagicTurnSegment() : VTimelineSegmentBase(ETimelineSegmentType::MagicTurn) {}
    void Init(VEraseFlow& flow, VCoordinate co);
    void OnSegmentTriggered() override;
    void OnSegmentEnd() override { holds_.Release(); }

private:
    VEraseFlow* flow_ = nullptr;
    VCoordinate turnCoordinate_;
};

// Fires the first free special of the area, and is followed by another one until there is none. So does an area that is
// left.
class VMagicExploreSegment : public VTimelineSegmentBase {
public:
    VMagicExploreSegment() : VTimelineSegmentBase(ETimelineSegmentType::MagicExplore) {}
    static VEraseElement* Next(VEraseFlow& flow);  // that would fire; none when all have
    void Init(VEraseFlow& flow);
    void OnSegmentTriggered() override;
    void OnSegmentEnd() override;

private:
    VEraseFlow* flow_ = nullptr;
    VEraseElement* exploreElement_ = nullptr;
};
}  // namespace VMatch3
