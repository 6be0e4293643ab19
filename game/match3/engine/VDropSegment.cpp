#include "game/match3/engine/VDropSegment.h"

#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VSegmentConfig.h"
#include "game/match3/engine/VStableUtil.h"

namespace VMatch3 {

// True when something has left.
static bool letArrivedLeave(VEraseFlow& flow) {
    constexpr std::array leavers{VElementGroup::COLLECTION, VElementGroup::DIAMOND, VElementGroup::BEAR,
                                 VElementGroup::SHELL};
    const BoardSummary& board = flow.eraseMap().summary;
    if (std::ranges::none_of(leavers, [&](VElementGroup group) { return board.Count(group); })) return false;
    VEraseMsgResponse response;
    if (!VStableUtil::StablizeDropDone(response, flow)) return false;
    flow.PlayRsp(response);
    flow.InsertMatchSegments(response.patterns);
    return true;
}

void VDropSegment::OnSegmentTriggered() {
    if (flow_->isWaitingForInput()) return;
    letArrivedLeave(*flow_);
    if (FallOneTick()) return;
    Msgs matches = flow_->AutoMatchPattern();
    if (!matches.empty()) return flow_->InsertMatchSegments(matches);
    if (flow_->timeline().AllSegmentCount() > 1) return;
    if (!letArrivedLeave(*flow_)) flow_->ChainOver(isFirstDrop_);  // one may have landed in this very tick
}

void VDropSegment::OnSegmentEnd() { flow_->timeline().Insert<VDropSegment>(0, *flow_, false); }

// A fall is one cell long, and over when less than a pixel is left. What covers a piece falls with it.
static bool fall(VEraseElement& e, const VSegmentConfig& cfg) {
    int speed = e.GetCommonValue(VEraseElement::FALLING_SPEED);
    int faster = std::min(cfg.FALL_MAX_SPEED, speed + cfg.FALL_ACCELERATION);
    int rest = e.GetCommonValue(VEraseElement::FALLING_LEN) - (speed + faster) / 2;
    if (rest >= 1) {
        e.SetCommonValue(VEraseElement::FALLING_LEN, rest);
        e.SetCommonValue(VEraseElement::FALLING_SPEED, faster);
        return true;
    }
    for (int l = static_cast<int>(VElementLayer::SPIDER_NET); l <= static_cast<int>(VElementLayer::OBJECT); ++l)
        if (VEraseElement* landed = e.currentCell->Get(static_cast<VElementLayer>(l))) {
            landed->SetCommonValue(VEraseElement::FALLING, 0);
            landed->SetCommonValue(VEraseElement::FALLING_LEN, 0);
            landed->SetCommonValue(VEraseElement::FALLING_SPEED, cfg.FALL_INIT_SPEED);
        }
    return false;
}

// Resting pieces look for matches of their own. True while the view still shows falls.
bool VDropSegment::lookAround() {
    bool shown = !flow_->prefinedAnim().isEmptyAnim;
    if (flow_->IsAiRun() && !shown) return false;
    const bool matchesEarly = !flow_->IsAiRun() && !flow_->listener().IsTutorialRunning();
    bool moving = false;
    VEraseMap& map = flow_->eraseMap();
    for (VCoordinate co : map.Area().Columns()) {
        VEraseCell* cell = map.GetCell(co);
        VEraseElement* e = cell ? cell->GetDropControlElement() : nullptr;
        if (!e) continue;
        if (e->dropInfo.hasMove())
            moving = true;
        else if (matchesEarly)
            flow_->TryToAutoMatchPattern(*e);
    }
    return moving;
}

bool VDropSegment::FallOneTick() {
    const VSegmentConfig& cfg = VEraseConfig::segConfig();
    VEraseMap& map = flow_->eraseMap();
    bool moving = lookAround();
    std::erase_if(map.falling, [&](VEraseElement* e) {
        if (!e->currentCell || !e->GetCommonValue(VEraseElement::FALLING)) return true;
        if (e->currentCell->GetDropControlElement() != e) return false;  // a cover lands with its piece
        bool falls = fall(*e, cfg);
        moving |= falls;
        return !falls;
    });

    bool finished = false;
    const auto* moved = flow_->DropOneSeg(finished);
    if (!moved) return !finished || moving;
    for (VEraseElement* e : *moved) {
        e->SetCommonValue(VEraseElement::FALLING_SPEED,
                          std::max(e->GetCommonValue(VEraseElement::FALLING_SPEED), cfg.FALL_INIT_SPEED));
        e->SetCommonValue(VEraseElement::FALLING, 1);
        e->SetCommonValue(VEraseElement::FALLING_LEN, CELL_SIZE);
        map.falling.push_back(e);
    }
    return true;
}
}  // namespace VMatch3
