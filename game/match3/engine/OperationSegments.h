// Small segments that hold something for a while: the player's operations, a cell, a call, a double tap.
#pragma once
#include "game/match3/engine/VTimelineExecutor.h"
#include "game/match3/model/VEraseMap.h"

namespace VMatch3 {
class VEraseFlow;

class VBlockOperationSegment : public VTimelineSegmentBase {
public:
    VBlockOperationSegment() : VTimelineSegmentBase(ETimelineSegmentType::BlockOperation) {}
    void Init(VEraseFlow& flow, uint32_t length) {
        flow_ = &flow;
        SegCount = length;
    }
    void OnSegmentTriggered() override;
    void OnSegmentEnd() override;

private:
    VEraseFlow* flow_ = nullptr;
};

// Raises a count of a cell, if there is one, from the moment it is queued until it ends.
class VCellMarkSegment : public VTimelineSegmentBase {
public:
    void Init(VEraseFlow& flow, VCoordinate co, uint32_t length);
    void OnSegmentEnd() override {
        if (cell_) --(cell_->*count_);
    }

protected:
    VCellMarkSegment(ETimelineSegmentType type, int VEraseCell::* count) : VTimelineSegmentBase(type), count_(count) {}
    VEraseCell* cell_ = nullptr;

private:
    int VEraseCell::* const count_;
};
class VCellBlockSegment : public VCellMarkSegment {
public:
    VCellBlockSegment() : VCellMarkSegment(ETimelineSegmentType::CellBlock, &VEraseCell::BlockCount) {}
};
class VRocketTargetSegment : public VCellMarkSegment {  // a rocket is on its way there
public:
    VRocketTargetSegment() : VCellMarkSegment(ETimelineSegmentType::RocketTarget, &VEraseCell::rocketTarget) {}
};
class VPreEraseSegment : public VCellMarkSegment {  // a wave is on its way there
public:
    VPreEraseSegment() : VCellMarkSegment(ETimelineSegmentType::PreErase, &VEraseCell::preEraseCount) {}
    void Init(VEraseFlow& flow, VCoordinate co, uint32_t length);
};

class VDelaySegment : public VTimelineSegmentBase {
public:
    VDelaySegment() : VDelaySegment(ETimelineSegmentType::Delay) {}
    void Init(Action callback) { callback_ = std::move(callback); }
    void OnSegmentTriggered() override { std::exchange(callback_, nullptr)(); }

protected:
    explicit VDelaySegment(ETimelineSegmentType type) : VTimelineSegmentBase(type) {}

private:
    Action callback_;
};
class VNextTickSegment : public VDelaySegment {  // before all calls that were delayed until then
public:
    VNextTickSegment() : VDelaySegment(ETimelineSegmentType::NextTick) {}
};

class VDoubleTapSegment : public VTimelineSegmentBase {
public:
    VDoubleTapSegment() : VTimelineSegmentBase(ETimelineSegmentType::DoubleTap) {}
    void Init(VEraseFlow& flow, VEraseElement& tapped) {
        flow_ = &flow;
        tapElement_ = &tapped;
    }
    void OnSegmentTriggered() override;
    void OnSegmentEnd() override;

private:
    VEraseFlow* flow_ = nullptr;
    VEraseElement* tapElement_ = nullptr;
};
}  // namespace VMatch3
