/*
 * Sets up a board for play, admits the player's swaps and double taps, and hands messages to the
 * elements on their cells. Work that takes time goes onto the timeline as segments, so Start,
 * Continue and NextArea also set that timeline going. A swap or tap is reserved in movesToCharge_
 * when it begins and is charged to the runtime by ChargeMove, so several can overlap without
 * overdrawing the moves. The board pointer is null until SetBoard or Start fills it.
 */
#include "game/match3/engine/VEraseFlow.h"

#include "game/match3/engine/OperationSegments.h"
#include "game/match3/engine/VDropSegment.h"
#include "game/match3/engine/VMsgUtil.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VStableUtil.h"
#include "game/match3/engine/VSwapSegment.h"

namespace VMatch3 {
static IEraseFlowListener* nobody() {
    static IEraseFlowListener deaf;
    return &deaf;
}

VEraseFlow::VEraseFlow(VEraseRuntimeData& runtime, EraseAnimSink& anims, IEraseFlowListener* listener)
    : runtime_(&runtime), prefinedAnim_(&anims), listener_(listener ? listener : nobody()) {}

// ---- the host ----
void VEraseFlow::Start(VEraseMap& map, bool hasBonusMode) {
    SetBoard(map);
    hasBonusMode_ = hasBonusMode;
    bonusMode_ = BonusMode::INIT;
    autoEraseRound_ = operationBlockCount_ = 0;  // segments of the page before end without a word
    isRunning_ = true;
    // WaitForInput returns at once while its flag is set, so a flag left from the page before
    // would keep the host from hearing of the first input.
    isWaitingForInput_ = hasEnded_ = false;
    areaFirings_ = movesToCharge_ = 0;
    map.counters = {};
    SetOperationRound(0);
    timeline_.StartTimeline();
    VStableUtil::StablizeInit(*this);
    timeline_.Insert<VDropSegment>(0, *this, true);
}

bool VEraseFlow::Swap(VCoordinate from, VCoordinate to) {
    if (!hasMoveLeft() || !eraseMap_->CanSwap(from, to)) return false;
    // The segment is needed to learn whether the swap is valid. One that goes back keeps its
    // segment but reserves no move.
    bool isValid = timeline_.Insert<VSwapSegment>(0, *this, from, to).isValid();
    if (isValid) beginMove();
    return isValid;
}

bool VEraseFlow::DoubleTap(VCoordinate co) {
    VEraseCell* cell = eraseMap_->GetCell(co);
    VEraseElement* target = cell ? cell->MsgTarget(MSG_DOUBLE_TAP) : nullptr;
    if (!target || !hasMoveLeft()) return false;
    beginMove();
    timeline_.Insert<VDoubleTapSegment>(0, *this, *target);
    return true;
}

void VEraseFlow::beginMove() {
    leaveInput();
    ++movesToCharge_;
}

void VEraseFlow::ChargeMove() {
    --movesToCharge_;
    runtime_->DoMove();
}

// With 3 moves left and 2 under way, 2 < 3 admits one more; with 3 under way the next is refused.
// TIME mode has no such limit.
bool VEraseFlow::hasMoveLeft() const {
    return movesToCharge_ == 0 || runtime_->mode() == VMapMode::TIME || movesToCharge_ < runtime_->moveLeft;
}

void VEraseFlow::Continue() {
    hasEnded_ = false;
    bonusMode_ = BonusMode::INIT;
    timeline_.ResumeTimeline();
}

void VEraseFlow::ForceEndGame() {
    hasEnded_ = true;
    timeline_.StopTimeline();
    runtime_->End();
}

void VEraseFlow::NextArea() {
    // The map moves on first, because the goal is then set up from it.
    eraseMap_->MoveToNextArea();
    runtime_->goal.NextArea(*eraseMap_);
    areaFirings_ = 0;
    timeline_.ResumeTimeline();
    SetOperationRound(0);
    VStableUtil::StablizeInit(*this);
    VStableUtil::StablizeChainOver(*this, false, dropEnable_);
}

void VEraseFlow::SetOperationRound(int round) { operationRound_ = eraseMap_->factory.operationRound = round; }

void VEraseFlow::UnblockOperations() {
    if (--operationBlockCount_ == 0) listener_->BlockOperationDone();
}

// ---- falling ----
const VEraseMap::Elements* VEraseFlow::DropOneSeg(bool& finished) {
    if (dropEnable_) {
        const VEraseMap::Elements& moved = eraseMap_->DropOneSeg(finished, isInBonusMode());
        for (VEraseElement* e : moved) {
            if (prefinedAnim_->isEmptyAnim)
                e->dropInfo.Clear();
            else if (e->dropInfo.isGen())
                prefinedAnim_->AddAnim(prefinedAnim_->DropGen(*e));
        }
        if (!moved.empty()) return &moved;
    } else {
        finished = true;
    }
    // Reached only when nothing moved or falling is switched off, never in a step that moved
    // pieces.
    if (eraseMap_->needCheckBakeCakeForkCount) eraseMap_->CheckBakeCakeCount(*runtime_);
    return nullptr;
}

// ---- messages ----
void VEraseFlow::InsertMatchSegment(const MsgPtr& msg, MatchingState state, Action onTrigger) {
    timeline_.Insert<VMatchSegment>(msg->segDelay, *this, msg, state, std::move(onTrigger));
}

void VEraseFlow::InsertMatchSegments(const Msgs& msgs, MatchingState state) {
    for (auto& m : msgs) InsertMatchSegment(m, state);
}

void VEraseFlow::DealOnePattern(const VEraseMsg& m, VEraseMsgResponse& response) {
    const bool tellsLayers = VMsgUtil::ShouldNotifyOtherLv(m.msg),
               tellsNeighbors = VMsgUtil::ShouldNotifyNeighbor(m.msg);
    // Neighbours are gathered over all cells, so the whole pattern gives one notice after the
    // loop.
    VPatternHelper::Neighbors neighbors(*eraseMap_);
    for (VCoordinate co : m.elements) {
        const VEraseCell* cell = eraseMap_->GetCell(co);
        VEraseElement* e = cell ? cell->MsgTarget(m) : nullptr;
        if (!e || e->GetCommonValue(VEraseElement::ROCKET_ERASED)) continue;
        // The element is read again below, so a handler must leave it alive and put its erasure
        // into the response for PlayRsp.
        VMsgUtil::SendMsg(*e, m, *this, response);
        if (tellsLayers && e->pass_same_level_msg)
            response.Pattern(VPatternHelper::SameLevelPattern(co, m.group_id, m.origin_group_id));
        if (tellsNeighbors) neighbors.AddBeside(*cell, *e);
    }
    response.Pattern(neighbors.Notice(m));
}
}  // namespace VMatch3
