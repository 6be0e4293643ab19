#pragma once
#include "game/match3/engine/VEraseMsg.h"
#include "game/match3/engine/VTimelineExecutor.h"

namespace VMatch3 {
class VEraseFlow;

// After a move flaps turn, mice show up in other holes, and the ringing goes on from phone to phone. The start only
// notes whom that may concern: they change at the end, when the messages of the move have been seen.
class VSwapDoneSegment : public VTimelineSegmentBase {
public:
    VSwapDoneSegment() : VTimelineSegmentBase(ETimelineSegmentType::SwapDone) {}
    void Init(VEraseFlow& flow, const RspPtr& move) {
        flow_ = &flow;
        move_ = move;
        SegCount = 30;
    }
    void OnSegmentTriggered() override {
        FlapTrigger();
        MousePrepare();
        PhonePrepare();
    }
    void OnSegmentEnd() override;

private:
    void FlapTrigger();
    void FlapEnd();
    void MousePrepare();
    void MouseTrigger();
    void PhonePrepare();
    void PhoneTrigger();

    VEraseFlow* flow_ = nullptr;
    RspPtr move_;
    List<VEraseFlapElement*> flapNeedTouch_;
    List<VEraseMouseHoleElement*> mouseNeedTouch_;
    Set<int> touchedPhoneLines_;
};

// The phones of a line ring one after the other.
namespace PhoneLine {
using Phones = List<VErasePhoneElement*>;                             // in their order
VErasePhoneElement* RingingIn(const Phones& line);                    // none when all are quiet
bool IsWaiting(const Phones& line, const Dict<int, Phones>& lines);   // until another line is gone
VErasePhoneElement* Advance(const Phones& line, int operationRound);  // the one that rings now
}  // namespace PhoneLine
}  // namespace VMatch3
