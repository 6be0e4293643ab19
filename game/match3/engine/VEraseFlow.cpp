#include "game/match3/engine/VEraseFlow.h"

#include "game/match3/engine/OperationSegments.h"
#include "game/match3/engine/VDropSegment.h"
#include "game/match3/engine/VMsgUtil.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VStableUtil.h"
#include "game/match3/engine/VSwapSegment.h"

namespace VMatch3 {
VEraseFlow::VEraseFlow(VEraseRuntimeData& runtime, EraseAnimSink& anims, IEraseFlowListener* host)
    : runtime(&runtime), prefinedAnim(&anims) {
    static IEraseFlowListener nobody;
    listener = host ? host : &nobody;
}

// ---- the host ----
void VEraseFlow::Start(VEraseMap& map, bool hasBonusMode) {
    eraseMap = &map;
    hasBonusMode_ = hasBonusMode;
    bonusMode = BonusMode::INIT;
    autoEraseRound = operationBlockCount = 0;  // segments of the page before end without a word
    isRunning = true;
    isWaitingForInput = hasEnded_ = false;
    areaFirings_ = movesToCharge_ = 0;
    map.counters = {};
    SetOperationRound(0);
    timeline.StartTimeline();
    VStableUtil::StablizeInit(*this);
    timeline.Insert<VDropSegment>(0, *this, true);
}

bool VEraseFlow::Swap(VCoordinate from, VCoordinate to) {
    if (!hasMoveLeft() || !eraseMap->CanSwap(from, to)) return false;
    bool isValid = timeline.Insert<VSwapSegment>(0, *this, from, to).isValid();
    if (isValid) beginMove();
    return isValid;
}

bool VEraseFlow::DoubleTap(VCoordinate co) {
    VEraseCell* cell = eraseMap->GetCell(co);
    VEraseElement* target = cell ? cell->MsgTarget(MSG_DOUBLE_TAP) : nullptr;
    if (!target || !hasMoveLeft()) return false;
    beginMove();
    timeline.Insert<VDoubleTapSegment>(0, *this, *target);
    return true;
}

void VEraseFlow::beginMove() {
    leaveInput();
    ++movesToCharge_;
}

void VEraseFlow::ChargeMove() {
    --movesToCharge_;
    runtime->DoMove();
}

bool VEraseFlow::hasMoveLeft() const {
    return movesToCharge_ == 0 || runtime->mode() == VMapMode::TIME || movesToCharge_ < runtime->moveLeft;
}

void VEraseFlow::Continue() {
    hasEnded_ = false;
    bonusMode = BonusMode::INIT;
    timeline.ResumeTimeline();
}

void VEraseFlow::ForceEndGame() {
    hasEnded_ = true;
    timeline.StopTimeline();
    runtime->End();
}

void VEraseFlow::NextArea() {
    eraseMap->MoveToNextArea();
    runtime->goal.NextArea(*eraseMap);
    areaFirings_ = 0;
    timeline.ResumeTimeline();
    SetOperationRound(0);
    VStableUtil::StablizeInit(*this);
    VStableUtil::StablizeChainOver(*this, false, dropEnable_);
}

void VEraseFlow::SetOperationRound(int round) { operationRound = eraseMap->factory.operationRound = round; }

// ---- falling ----
const VEraseMap::Elements* VEraseFlow::DropOneSeg(bool& finished) {
    if (dropEnable_) {
        const VEraseMap::Elements& moved = eraseMap->DropOneSeg(finished, isInBonusMode());
        for (VEraseElement* e : moved) {
            if (prefinedAnim->isEmptyAnim)
                e->dropInfo.Clear();
            else if (e->dropInfo.isGen())
                prefinedAnim->AddAnim(prefinedAnim->DropGen(*e));
        }
        if (!moved.empty()) return &moved;
    } else {
        finished = true;
    }
    if (eraseMap->needCheckBakeCakeForkCount) eraseMap->CheckBakeCakeCount(*runtime);
    return nullptr;
}

// ---- messages ----
void VEraseFlow::InsertMatchSegment(const MsgPtr& msg, MatchingState state, Action onTrigger) {
    timeline.Insert<VMatchSegment>(msg->segDelay, *this, msg, state, std::move(onTrigger));
}

void VEraseFlow::InsertMatchSegments(const Msgs& msgs, MatchingState state) {
    for (auto& m : msgs) InsertMatchSegment(m, state);
}

void VEraseFlow::DealOnePattern(const VEraseMsg& m, VEraseMsgResponse& response) {
    const bool tellsLayers = VMsgUtil::ShouldNotifyOtherLv(m.msg),
               tellsNeighbors = VMsgUtil::ShouldNotifyNeighbor(m.msg);
    VPatternHelper::Neighbors neighbors(*eraseMap);
    for (VCoordinate co : m.elements) {
        const VEraseCell* cell = eraseMap->GetCell(co);
        VEraseElement* e = cell ? cell->MsgTarget(m) : nullptr;
        if (!e || e->GetCommonValue(VEraseElement::ROCKET_ERASED)) continue;
        VMsgUtil::SendMsg(*e, m, *this, response);
        if (tellsLayers && e->pass_same_level_msg)
            response.Pattern(VPatternHelper::SameLevelPattern(co, m.group_id, m.origin_group_id));
        if (tellsNeighbors) neighbors.AddBeside(*cell, *e);
    }
    response.Pattern(neighbors.Notice(m));
}
}  // namespace VMatch3
