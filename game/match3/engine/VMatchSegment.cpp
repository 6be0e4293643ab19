#include "game/match3/engine/VMatchSegment.h"

#include "game/match3/engine/VEraseFlow.h"

namespace VMatch3 {

void VMatchSegment::Init(VEraseFlow& flow, const MsgPtr& pattern, MatchingState state, Action onTrigger) {
    flow_ = &flow;
    pattern_ = pattern;
    matchingState_ = state;
    onTrigger_ = std::move(onTrigger);
    SegCount = pattern->segCount;
    if (state == MatchingState::Manual && !pattern->origin_group_id) pattern->origin_group_id = pattern->group_id;
    for (VCoordinate co : pattern->elements) {
        VEraseCell* cell = flow.eraseMap().GetCell(co);
        if (!cell) continue;
        holds_.Block(*cell);
        VEraseElement* target = cell->MsgTarget(*pattern);
        if (target && holds_.Match(*target))
            target->SetCommonValue(VEraseElement::MATCHING_STATE, static_cast<int>(state));
    }
}

void VMatchSegment::OnSegmentTriggered() {
    VEraseMsgResponse response;
    flow_->DealOnePattern(*pattern_, response);
    newElements_ = flow_->PlayRsp(response);
    for (VEraseElement* e : newElements_) e->SetCommonValue(VEraseElement::MATCHING, 1);
    for (auto& next : response.patterns)
        flow_->InsertMatchSegment(next, next->group_id == pattern_->group_id ? matchingState_ : MatchingState::Defualt);
    std::exchange(onTrigger_, nullptr)();
    flow_->listener().MatchAnimDone();
}

void VMatchSegment::OnSegmentEnd() {
    for (VEraseElement* e : holds_.elements) e->SetCommonValue(VEraseElement::MATCHING_STATE, 0);
    for (VEraseElement* e : newElements_) e->SetCommonValue(VEraseElement::MATCHING, 0);
    holds_.Release();
}
}  // namespace VMatch3
