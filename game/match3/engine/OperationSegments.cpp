#include "game/match3/engine/OperationSegments.h"

#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VStableUtil.h"

namespace VMatch3 {
void VBlockOperationSegment::OnSegmentTriggered() { flow_->BlockOperations(); }
void VBlockOperationSegment::OnSegmentEnd() { flow_->UnblockOperations(); }

void VCellMarkSegment::Init(VEraseFlow& flow, VCoordinate co, uint32_t length) {
    SegCount = length;
    cell_ = flow.eraseMap().GetCell(co);
    if (cell_) ++(cell_->*count_);
}

void VPreEraseSegment::Init(VEraseFlow& flow, VCoordinate co, uint32_t length) {
    VCellMarkSegment::Init(flow, co, length);
    VEraseElement* top = cell_ ? cell_->GetTopElement() : nullptr;
    if (top && top->group == VElementGroup::BUTTON_CHAIN && cell_->preEraseCount >= top->level())
        static_cast<VEraseButtonChainElement*>(top)->SetReadyToErase();  // it will not stand all that comes
}

void VDoubleTapSegment::OnSegmentTriggered() { tapElement_->SetCommonValue(VEraseElement::MATCHING, 1); }
void VDoubleTapSegment::OnSegmentEnd() {
    flow_->ChargeMove();
    tapElement_->SetCommonValue(VEraseElement::MATCHING, 0);
    auto response = RspPtr::Make();
    flow_->DealOnePattern(*VPatternHelper::DoubleTapPattern(flow_->eraseMap(), tapElement_->coordinate), *response);
    flow_->PlayRsp(*response);
    flow_->InsertMatchSegments(response->patterns, MatchingState::Manual);
    VStableUtil::StablizeMoveDone(response, *flow_);
    flow_->listener().DoubleTapFinish();
}
}  // namespace VMatch3
