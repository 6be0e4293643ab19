#include "game/match3/engine/OperationSegments.h"

#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VMatchSegment.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VStableUtil.h"

namespace VMatch3 {
void VBlockOperationSegment::OnSegmentTriggered() { ++flow_->operationBlockCount; }
void VBlockOperationSegment::OnSegmentEnd() {
    if (--flow_->operationBlockCount == 0) flow_->listener->BlockOperationDone();
}

void VCellBlockSegment::Init(VEraseFlow& flow, VCoordinate co, uint32_t length) {
    SegCount = length;
    blockedCell_ = flow.eraseMap->GetCell(co);
    if (blockedCell_) ++blockedCell_->BlockCount;
}
void VCellBlockSegment::OnSegmentEnd() {
    if (blockedCell_) --blockedCell_->BlockCount;
}

void VDoubleTapSegment::OnSegmentTriggered() { tapElement_->SetCommonValue(VEraseElement::MATCHING, 1); }
void VDoubleTapSegment::OnSegmentEnd() {
    flow_->runtime->DoMove();
    tapElement_->SetCommonValue(VEraseElement::MATCHING, 0);
    auto response = RspPtr::Make();
    flow_->DealOnePattern(VPatternHelper::DoubleTapPattern(tapElement_->coordinate), *response);
    flow_->PlayRsp(*response);
    for (auto& m : response->patterns)
        flow_->timeline.Insert<VMatchSegment>(m->segDelay, *flow_, m, nullptr, MatchingState::Manual);
    VStableUtil::StablizeMoveDone(response, *flow_);
    flow_->listener->DoubleTapFinish();
}
}  // namespace VMatch3
