/*
 * Carries out what flaps, mouse holes and phones do in answer to a move. The trigger blocks the
 * cells of due flaps and of the mouse holes and notes which phone lines the move touched; the end
 * lifts the blocks and changes the elements. Ages are measured in operation rounds, so the round
 * of the move must be set before the segment starts. The phone line helpers are also used at the
 * end of a chain.
 */
#include "game/match3/engine/VSwapDoneSegment.h"

#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VMapPickeUtil.h"
#include "game/match3/engine/VMsgUtil.h"
#include "game/match3/model/VEraseRandom.h"

namespace VMatch3 {
using Hole = VEraseMouseHoleElement;
using Phone = VErasePhoneElement;

void VSwapDoneSegment::OnSegmentEnd() {
    // The holds must go first: MouseTrigger leaves blocked cells alone, and the blocks of this
    // segment would count there too.
    holds_.Release();
    FlapEnd();
    MouseTrigger();
    PhoneTrigger();
}

// ---- flaps turn on every third move ----
void VSwapDoneSegment::FlapTrigger() {
    flapNeedTouch_.clear();
    if (!flow_->eraseMap().HasElementGroupByInit(VElementGroup::FLAP)) return;
    VMapPickeUtil::scan(flow_->eraseMap(), [&](VEraseCell& cell) {
        VEraseElement* e = cell.Get(VElementLayer::FLAP);
        auto* flap = e && e->group == VElementGroup::FLAP ? static_cast<VEraseFlapElement*>(e) : nullptr;
        // A flap last turned in round 4 rests in rounds 5 and 6 and turns in 7, as 7 - 4 is more
        // than 2.
        if (!flap || flow_->operationRound() - flap->currentRound <= 2) return;
        flapNeedTouch_.push_back(flap);
        holds_.Block(cell);
        // The view already gets the coming state, while isActive itself changes only in FlapEnd.
        flow_->prefinedAnim().AddAnim(flow_->prefinedAnim().FlapActive(*flap, !flap->isActive));
    });
}

void VSwapDoneSegment::FlapEnd() {
    for (VEraseFlapElement* flap : flapNeedTouch_) {
        flap->isActive = !flap->isActive;
        // Restarts the count for the next turn. Then the cell and the drop paths are brought up to
        // date, as both may depend on the flap.
        flap->currentRound = flow_->operationRound();
        flap->currentCell->UpdateState();
        flow_->eraseMap().DirtyMapDrop();
    }
}

// ---- mice change their holes ----
void VSwapDoneSegment::MousePrepare() {
    mouseNeedTouch_.clear();
    if (!flow_->eraseMap().HasElementGroupByInit(VElementGroup::MOUSE_HOLE)) return;
    VMapPickeUtil::scan(flow_->eraseMap(), [&](VEraseCell& cell) {
        VEraseElement* e = cell.Get(VElementLayer::OBJECT);
        if (!e || e->group != VElementGroup::MOUSE_HOLE) return;
        mouseNeedTouch_.push_back(static_cast<Hole*>(e));
        holds_.Block(cell);
    });
}

void VSwapDoneSegment::MouseTrigger() {
    using enum Hole::HoleState;
    const VEraseMap& map = flow_->eraseMap();
    // Starts from the wanted number and takes off the mice that stay where they are. With 3 wanted
    // and 1 under a cover, 2 are dealt out among the free holes.
    int mice = map.currentMouseRefresh;
    std::erase_if(mouseNeedTouch_, [&](Hole* hole) {  // what is covered or about to be hit stays as it is
        const VEraseCell* cell = hole->currentCell;
        bool stays = !cell || cell->IsBlocked() || cell->IsRocketTarget() || !map.IsTopElement(*hole);
        mice -= stays && hole->holeState == MOUSE;
        return stays;
    });
    if (flow_->runtime().goal.IsTargetFinished(VLvTarget::MOUSE)) mice = 0;
    // More mice may stay than are wanted, which makes the number negative, so it is raised to 0.
    // The result has one flag for each hole left in the list, in the same order.
    auto hasMouse = VEraseRandom::RandomPut(mouseNeedTouch_.Count(), std::max(mice, 0));
    for (size_t i = 0; i < mouseNeedTouch_.size(); ++i) {
        Hole& hole = *mouseNeedTouch_[i];
        hole.SetHoleState(hasMouse[i] ? MOUSE : EMPTY);
        flow_->prefinedAnim().AddAnim(flow_->prefinedAnim().MouseHoleRefresh(hole));
    }
}

// ---- phones ----
Phone* PhoneLine::RingingIn(const Phones& line) {
    auto phone = std::ranges::find(line, Phone::PhoneState::Enable, &Phone::state);
    return phone == line.end() ? nullptr : *phone;
}

bool PhoneLine::IsWaiting(const Phones& line, const Dict<int, Phones>& lines) {
    // A negative index means that the line has no predecessor. The line must not be empty, since
    // its first phone answers for all.
    return line[0]->prePhoneIndex >= 0 && lines.Has(line[0]->prePhoneIndex);
}

Phone* PhoneLine::Advance(const Phones& line, int round) {
    const int lit = line[0]->currenEnableIndex;
    auto from = [&](int index) -> Phone* {
        // Takes the first phone at or after the index, so one that has been erased is passed over.
        // This relies on the line being in order.
        auto i = std::ranges::find_if(line, [&](Phone* phone) { return phone->cellIndex >= index; });
        return i == line.end() ? nullptr : *i;
    };
    Phone *rings = from(lit), *next = from(lit + 1);
    if (rings) rings->state = Phone::PhoneState::Enable;
    for (Phone* phone : line) {
        phone->currenEnableIndex = (next ? next : line[0])->cellIndex;
        phone->currentRound = round;
    }
    return rings;
}

void VSwapDoneSegment::PhonePrepare() {
    const VEraseMap& map = flow_->eraseMap();
    touchedPhoneLines_.Clear();
    if (!map.HasElementGroupByInit(VElementGroup::PHONE)) return;
    flow_->ClearErasedPhoneLines();  // the handlers fill it while the messages run
    auto note = [&](const VEraseElement* e) {
        if (e && e->group == VElementGroup::PHONE) touchedPhoneLines_.Add(static_cast<const Phone*>(e)->phoneIndex);
    };
    auto noteTarget = [&](VCoordinate co, VMsgName msg) {
        if (const VEraseCell* cell = map.GetCell(co)) note(cell->MsgTarget(msg));
    };
    for (auto& m : move_->patterns)
        for (VCoordinate co : m->elements) {
            noteTarget(co, m->msg);
            // Neighbors count as touched only for messages that reach them, and are asked with the
            // neighbor message, since that is what they would receive.
            if (VMsgUtil::ShouldNotifyNeighbor(m->msg))
                for (VDirection d : VEraseDefine::ALL_DIRS) noteTarget(co + d, MSG_NEIGHBOR_NOTIFY);
        }
    // Covers phones that the response erases directly, without a message on their cell.
    for (const VEraseElement* e : move_->erases) note(e);
}

void VSwapDoneSegment::PhoneTrigger() {
    const VEraseMap& map = flow_->eraseMap();
    if (!map.HasElementGroupByInit(VElementGroup::PHONE)) return;
    const auto lines = VMapPickeUtil::GetPhoneLines(map);
    for (auto& [index, line] : lines) {
        if (PhoneLine::IsWaiting(line, lines)) continue;
        bool isCollected = flow_->erasedPhoneLines().Contains(index);
        // A line that advanced in round 5 moves on in round 7 if that move does not touch it. A
        // touch in 7 puts it off to 8, where only that move's touches count.
        bool isLate = flow_->operationRound() - line[0]->currentRound >= 2 && !touchedPhoneLines_.Has(index);
        if (!isCollected && !isLate) continue;
        Phone* quiet = isCollected ? nullptr : PhoneLine::RingingIn(line);
        if (quiet && quiet->currentCell->IsRocketTarget()) return;  // the lines behind it rest with it for this move
        if (quiet) quiet->state = Phone::PhoneState::Disable;
        Phone* rings = PhoneLine::Advance(line, flow_->operationRound());
        // In a line with one phone the same phone is switched off and on again, so there is
        // nothing to show. The same holds if both are null.
        if (quiet == rings) continue;
        for (Phone* phone : {rings, quiet})
            if (phone) flow_->prefinedAnim().AddAnim(flow_->prefinedAnim().SyncPhoneState(*phone, false));
    }
}
}  // namespace VMatch3
