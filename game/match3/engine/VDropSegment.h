#pragma once
#include "game/match3/engine/VTimelineExecutor.h"

namespace VMatch3 {
class VEraseFlow;

// One starts in every tick of a running board, after nearly everything else: it lets elements fall, looks for matches
// when all is still, and ends the chain when nothing is left to do.
class VDropSegment : public VTimelineSegmentBase {
public:
    VDropSegment() : VTimelineSegmentBase(ETimelineSegmentType::Drop) {}
    void Init(VEraseFlow& flow, bool isFirstDrop) {
        flow_ = &flow;
        isFirstDrop_ = isFirstDrop;
    }
    void OnSegmentTriggered() override;
    void OnSegmentEnd() override;
    bool FallOneTick();  // whether something moves

private:
    bool lookAround();
    VEraseFlow* flow_ = nullptr;
    bool isFirstDrop_ = false;
};
}  // namespace VMatch3
