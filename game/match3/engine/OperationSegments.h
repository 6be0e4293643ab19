// Small segments that hold something for a while: the player's operations, a cell, a call, a double tap.
#pragma once
#include "game/match3/engine/VTimelineExecutor.h"
#include "game/match3/model/VEraseMap.h"

namespace VMatch3 {
class VEraseFlow;

class VBlockOperationSegment : public VTimelineSegmentBase {
public:
    VBlockOperationSegment() : VTimelineSegmentBase(ETimelineSegmentType::BlockOperation) {}
    void Init(VEraseFlow& flow, uint32_t length) { flow_ = &flow, SegCount = length; }
    void OnSegmentTriggered() override;
    void OnSegmentEnd() override;

private:
    VEraseFlow* flow_ = nullptr;
};

class VCellBlockSegment : public VTimelineSegmentBase {
public:
    VCellBlockSegment() : VTimelineSegmentBase(ETimelineSegmentType::CellBlock) {}
    void Init(VEraseFlow& flow, VCoordinate co, uint32_t length);
    void OnSegmentEnd() override;

private:
    VEraseCell* blockedCell_ = nullptr;
};

class VDelaySegment : public VTimelineSegmentBase {
public:
    VDelaySegment() : VTimelineSegmentBase(ETimelineSegmentType::Delay) {}
    void Init(std::function<void()> callback) { callback_ = std::move(callback); }
    void OnSegmentTriggered() override {
        if (callback_) std::exchange(callback_, nullptr)();
    }

private:
    std::function<void()> callback_;
};

class VDoubleTapSegment : public VTimelineSegmentBase {
public:
    VDoubleTapSegment() : VTimelineSegmentBase(ETimelineSegmentType::DoubleTap) {}
    void Init(VEraseFlow& flow, VEraseElement& tapped) { flow_ = &flow, tapElement_ = &tapped; }
    void OnSegmentTriggered() override;
    void OnSegmentEnd() override;

private:
    VEraseFlow* flow_ = nullptr;
    VEraseElement* tapElement_ = nullptr;
};
}  // namespace VMatch3
