#include "game/match3/engine/MagicSegments.h"

#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VSegmentConfig.h"

namespace VMatch3 {
static Msgs bonusTime(VEraseFlow& flow, VCoordinate co) {
    VEraseMsgResponse response;
    flow.DealOnePattern(*VPatternHelper::BonusTime(co), response);
    flow.PlayRsp(response);
    return std::move(response.patterns);
}

void VMagicTurnSegment::Init(VEraseFlow& flow, VCoordinate co) {
    flow_ = &flow;
    turnCoordinate_ = co;
    SegCount = 60;  // while it is seen to turn
    VEraseCell* cell = flow.eraseMap().GetCell(co);
    if (!cell) return;
    holds_.Block(*cell);
    if (VEraseElement* e = cell->Get(VElementLayer::OBJECT)) holds_.Match(*e);
}

void VMagicTurnSegment::OnSegmentTriggered() {
    bonusTime(*flow_, turnCoordinate_);
    flow_->runtime().DoBonusOnce();
}

// When an area is left in the middle of a level, specials that come along to the next one are spared.
VEraseElement* VMagicExploreSegment::Next(VEraseFlow& flow) {
    const VEraseMap& map = flow.eraseMap();
    for (VCoordinate co : map.currentSubArea().Columns()) {
        const VEraseCell* cell = map.GetCell(co);
        VEraseElement* special = cell ? VMapPickeUtil::BonusSpecial(*cell) : nullptr;
        const bool comesAlong = !flow.isInBonusMode() && !map.isLastArea() && map.nextSubArea().Contains(co);
        if (special && !comesAlong && !special->GetCommonValue(VEraseElement::MATCHING)) return special;
    }
    return nullptr;
}

void VMagicExploreSegment::Init(VEraseFlow& flow) {
    flow_ = &flow;
    SegCount = VEraseConfig::segConfig().BONUS_MODE_EXPLORE_INTERVAL;
    exploreElement_ = Next(flow);
    if (exploreElement_) holds_.Match(*exploreElement_);
}

void VMagicExploreSegment::OnSegmentTriggered() {
    if (exploreElement_) flow_->InsertMatchSegments(bonusTime(*flow_, exploreElement_->coordinate));
}

void VMagicExploreSegment::OnSegmentEnd() {
    holds_.Release();
    if (exploreElement_) flow_->timeline().Insert<VMagicExploreSegment>(0, *flow_);
}
}  // namespace VMatch3
