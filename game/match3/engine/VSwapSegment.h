#pragma once
#include "game/match3/engine/VEraseMsg.h"
#include "game/match3/engine/VTimelineExecutor.h"

namespace VMatch3 {
class VEraseFlow;

// One swap of the player. What it does is decided at once; the move is made when the pieces have changed places.
class VSwapSegment : public VTimelineSegmentBase {
public:
    VSwapSegment() : VTimelineSegmentBase(ETimelineSegmentType::Swap) {}
    void Init(VEraseFlow& flow, VCoordinate from, VCoordinate to);
    void OnSegmentEnd() override;
    bool isValid() const { return response_->swapType != VEraseMsgResponse::SwapType::INVAILD; }

private:
    void hold(VEraseCell& cell);
    void SwapAnim(bool needFx, bool checkEnd);

    VEraseFlow* flow_ = nullptr;
    VEraseCell *cellFrom_ = nullptr, *cellTo_ = nullptr;
    VEraseElement *from_ = nullptr, *to_ = nullptr;  // what they held, or their placeholders
    RspPtr response_;
};
}  // namespace VMatch3
