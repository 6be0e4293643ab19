// The bonus mode of a won level: pieces turn into specials, and the specials fire one after the other. They also fire
// when an area is left.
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

// Fires the first free special of the area, and queues another segment like itself until there is none.
class VMagicExploreSegment : public VTimelineSegmentBase {
public:
    VMagicExploreSegment() : VTimelineSegmentBase(ETimelineSegmentType::MagicExplore) {}
    static VEraseElement* Next(VEraseFlow& flow);  // the special that fires next; none when all have
    void Init(VEraseFlow& flow);
    void OnSegmentTriggered() override;
    void OnSegmentEnd() override;

private:
    VEraseFlow* flow_ = nullptr;
    VEraseElement* exploreElement_ = nullptr;
};
}  // namespace VMatch3
