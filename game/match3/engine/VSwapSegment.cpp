/*
 * Carries out the player's swap of two pieces. Init swaps them on the map at once, looks for
 * matches and lets the swap action fill the response; if that is not valid, the map is put back
 * immediately and only the views travel there and back. The end of the segment plays the response,
 * starts the matches and runs the rules that follow a move. Until then the cells concerned are
 * held.
 */
#include "game/match3/engine/VSwapSegment.h"

#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VStableUtil.h"
#include "game/match3/engine/VSwapOverUtil.h"

namespace VMatch3 {

void VSwapSegment::Init(VEraseFlow& flow, VCoordinate from, VCoordinate to) {
    VEraseMap& map = flow.eraseMap();
    flow_ = &flow;
    response_ = RspPtr::Make();
    SegCount = 10;  // fixed, while SWAP_SEG says how long it is seen: no rule depends on the looks
    cellFrom_ = map.GetCell(from);
    cellTo_ = map.GetCell(to);
    // GetOrEmpty gives an element for an empty cell too, so both pointers can be used without a
    // test.
    from_ = cellFrom_->GetOrEmpty(VElementLayer::OBJECT);
    to_ = cellTo_->GetOrEmpty(VElementLayer::OBJECT);
    for (VEraseElement* e : {from_, to_}) e->SetCommonValue(VEraseElement::OPERATED, 1);
    // The pieces must be in their new places before the patterns are searched.
    map.SwapElement(from, to);
    Msgs matches = VPatternHelper::PatternMsgs(map, VPatternUtil::FindErasePatterns(map, {from_, to_}));
    VSwapOverUtil::DoSwap(*from_, *to_, matches, flow, *response_);

    if (!isValid()) {
        // Must run before the map is put back, since SwapAnim reads the pieces from the cells. The
        // way back is animated in OnSegmentEnd, when the cells have their old pieces again.
        SwapAnim(true, false);
        map.SwapElement(from, to);
    } else if (response_->isSpecialSwap) {
        flow.runtime().SpecialSwap();
        flow.prefinedAnim().AddAnim(flow.prefinedAnim().SpecialSwapEffect(from, to));
        flow.prefinedAnim().AddAnim(flow.prefinedAnim().Swap(*from_, true, false));
    } else {
        SwapAnim(false, false);
    }
    // Cells that will be hit stay held until the end, so they cannot change or match elsewhere
    // meanwhile.
    for (auto& m : response_->patterns)
        for (VCoordinate co : m->elements)
            if (VEraseCell* cell = map.GetCell(co)) hold(*cell);
    for (VEraseCell* cell : {cellFrom_, cellTo_}) {
        hold(*cell);
        cell->IsSwapping = true;
    }
}

void VSwapSegment::hold(VEraseCell& cell) {
    holds_.Block(cell);
    holds_.Match(*cell.GetOrEmpty(VElementLayer::OBJECT));
}

void VSwapSegment::SwapAnim(bool needFx, bool checkEnd) {
    EraseAnimSink& anims = flow_->prefinedAnim();
    if (anims.isEmptyAnim) return;
    // Relies on the order of the layers: everything from the net to the object travels along with
    // the piece.
    for (int l = static_cast<int>(VElementLayer::SPIDER_NET); l <= static_cast<int>(VElementLayer::OBJECT); ++l) {
        VEraseElement *front = cellFrom_->Get(static_cast<VElementLayer>(l)),
                      *back = cellTo_->Get(static_cast<VElementLayer>(l));
        // The exchange clears needFx, so the effect plays once, for the first layer that has an
        // element.
        if (front && std::exchange(needFx, false))
            anims.AddAnim(anims.SwapEffect(*front, cellFrom_->coordinate.y == cellTo_->coordinate.y));
        if (front) anims.AddAnim(anims.Swap(*front, true, checkEnd));
        if (back) anims.AddAnim(anims.Swap(*back, false, checkEnd));
    }
}

void VSwapSegment::OnSegmentEnd() {
    for (VEraseElement* e : {from_, to_}) e->SetCommonValue(VEraseElement::OPERATED, 0);
    for (VEraseCell* cell : {cellFrom_, cellTo_}) cell->IsSwapping = false;
    if (isValid()) {
        flow_->ChargeMove();
        flow_->Combo();
        flow_->PlayRsp(*response_);
        // The holds are released just before the matches are inserted, so that the matches do not
        // meet pieces still held by this segment.
        holds_.Release();
        flow_->InsertMatchSegments(response_->patterns, MatchingState::Manual);
        VStableUtil::StablizeMoveDone(response_, *flow_);
    } else {
        holds_.Release();
        SwapAnim(false, true);
    }
    flow_->listener().SwapFinish();
}
}  // namespace VMatch3
