// Boosters act on the board outside of swaps. The host decides when one may be used, and what it costs.
#include "game/match3/engine/MsgHandlers.h"
#include "game/match3/engine/OperationSegments.h"
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VSegmentConfig.h"
#include "game/match3/engine/VStableUtil.h"
#include "game/match3/engine/VSwapDoneSegment.h"
#include "game/match3/model/VEraseRandom.h"

namespace VMatch3 {

// Null means either that the cell is off the board or that nothing on it takes the message, so
// callers refuse both with one check.
static VEraseElement* taker(const VEraseMap& map, VCoordinate co, VMsgName msg) {
    const VEraseCell* cell = map.GetCell(co);
    return cell ? cell->MsgTarget(msg) : nullptr;
}

// ---- on a cell that the player taps ----
MsgPtr VEraseFlow::strike(VCoordinate co, uint32_t delay) {
    const VEraseElement* e = taker(*eraseMap_, co, MSG_SPADE_TAP);
    if (!e) return nullptr;
    // Comes after the check, so a refused booster leaves the waiting state alone. Boosters use
    // this instead of beginMove and so reserve no move.
    leaveInput();
    // The blow is aimed at the element's own coordinate, while the jam below goes to the tapped
    // cell.
    MsgPtr blow = VPatternHelper::SpadeTapPattern(e->coordinate, delay);
    InsertMatchSegment(blow);
    const VEraseCell& cell = *eraseMap_->GetCell(co);
    if (runtime_->goal.HasTarget(VLvTarget::JAM) && !cell.hasJam && cell.canSpreadJam)
        InsertMatchSegment(VPatternHelper::CreateJamPattern({co}, co, VEraseConfig::segConfig().Hammer_Animation_Seg));
    return blow;
}

bool VEraseFlow::NormalErase(VCoordinate co, uint32_t delay) { return strike(co, delay) != nullptr; }
bool VEraseFlow::Spade(VCoordinate co) {
    MsgPtr blow = strike(co, VEraseConfig::segConfig().Hammer_Animation_Seg);
    if (!blow) return false;
    prefinedAnim_->AddAnim(
        prefinedAnim_->Hammer(co, VSegmentConfig::SecondsOf(VEraseConfig::segConfig().Hammer_Animation_Seg)));
    // The blow is already on the timeline through strike. This response is not played here; it
    // only carries the blow to the segment that closes the operation.
    auto move = RspPtr::Make();
    move->Pattern(blow);
    timeline_.Insert<VSwapDoneSegment>(0, *this, move);
    return true;
}

bool VEraseFlow::BoomSet(VCoordinate co) {
    if (!taker(*eraseMap_, co, MSG_BOOMSET_TAP)) return false;
    leaveInput();
    InsertMatchSegment(VPatternHelper::BoomSetTapPattern(*eraseMap_, co));
    return true;
}

bool VEraseFlow::CrossErase(VCoordinate co) {
    VEraseElement* e = taker(*eraseMap_, co, MSG_LINE_ERASE);
    if (!e) return false;
    leaveInput();
    // Row and column share one fresh id as group and origin, which marks them as parts of a single
    // blow.
    const uint32_t group = eraseMap_->counters.GetUniqueId(), delay = VEraseConfig::segConfig().Cross_Animation_Seg;
    VPatternHelper::LineOptions options{.hasJam = runtime_->goal.HasTarget(VLvTarget::JAM),
                                        .groupId = group,
                                        .originId = group,
                                        .delay = delay,
                                        .isBooster = true};
    VPatternHelper::Line row = VPatternHelper::EraseH(*eraseMap_, co, options);
    options.ignoreCenter = true;  // the row hits it
    VPatternHelper::Line column = VPatternHelper::EraseV(*eraseMap_, co, options);

    auto move = RspPtr::Make();
    // The tapped cell stays blocked for as long as the messages are delayed, so both end after the
    // same number of segments.
    move->Pattern(row.messages).Pattern(column.messages).BlockCell(co, delay);
    // Needs the patterns of both lines, and has to run before PlayRsp reads the response it is
    // given.
    VMsgUtil::MarkPreErase(move->patterns, *this, *move);
    move->Animate(prefinedAnim_->LineCross(co, e, e, row.begin, row.end, column.begin, column.end,
                                           VSegmentConfig::SecondsOf(delay), true));
    PlayRsp(*move);
    // PlayRsp does not send the patterns of a response. Without this line the cross would be shown
    // but would hit nothing.
    InsertMatchSegments(move->patterns);
    timeline_.Insert<VSwapDoneSegment>(0, *this, move);
    return true;
}

// Unlike CrossErase this has no delay, blocks no cell and adds no closing segment: the line's
// messages go out with their own delays. Whether jam is spread is asked of the line itself, not of
// the goal.
bool VEraseFlow::lineErase(VCoordinate co, bool isRow) {
    VEraseElement* e = taker(*eraseMap_, co, MSG_LINE_ERASE);
    if (!e) return false;
    leaveInput();
    const uint32_t group = eraseMap_->counters.GetUniqueId();
    bool jam = isRow ? VMapPickeUtil::SameLineHHasJam(*eraseMap_, co) : VMapPickeUtil::SameLineVHasJam(*eraseMap_, co);
    VPatternHelper::Line line = (isRow ? VPatternHelper::EraseH : VPatternHelper::EraseV)(
        *eraseMap_, co, {.hasJam = jam, .groupId = group, .originId = group, .isBooster = true});
    auto show = isRow ? &EraseAnimSink::LineHErase : &EraseAnimSink::LineVErase;
    constexpr auto fx = VEraseDefine::fx_dj_daodan_boom;
    prefinedAnim_->AddAnim((prefinedAnim_->*show)(*e, line.begin, line.end, true, fx, fx));
    InsertMatchSegments(line.messages);
    return true;
}

bool VEraseFlow::Shuffle(VCoordinate co) {
    if (!eraseMap_->GetCell(co)) return false;
    auto& settings = runtime_->extraMapData;
    if (settings && settings->firstShuffleMap) {  // a tutorial lays out a board of its own
        List<VEraseElement*> removed, created;
        eraseMap_->ShuffleToMap(*settings->firstShuffleMap, removed, created);
        VStableUtil::ShuffleAniamtion(*this, removed, created);
        // The prepared board serves once; the next shuffle takes the ordinary way below.
        settings->firstShuffleMap = nullptr;
        return true;
    }
    // A failed shuffle returns before any flag of the flow is touched.
    if (!eraseMap_->CheckAndShuffle(true)) return false;
    VStableUtil::ShuffleAniamtion(*this, true);
    // Then the board looks for matches, as after a move.
    timeline_.Insert<VDelaySegment>(2, [this] { isWaitingForInput_ = false; });
    // The hint is free again at once, while the waiting flag falls only when the delay of two
    // segments is over.
    hintPlayedThisRound_ = false;
    return true;
}

// ---- specials that are placed on the board ----
static List<VElementName> sortAndList(List<ReplaceBooster>& boosters, bool sorts) {
    // Sorts the caller's own list, highest order first, and keeps equal ones as they came: orders
    // 1, 3, 3 become 3, 3, 1. One booster may give several specials, so the result can be longer
    // than the list.
    if (sorts) std::ranges::stable_sort(boosters, std::greater(), &ReplaceBooster::ReplaceBoosterSortOrder);
    List<VElementName> specials;
    for (auto& booster : boosters)
        for (VElementName name : VEraseDefine::BoosterToElements(booster.boosterName)) specials.push_back(name);
    return specials;
}

// The specials take the place of pieces, and these may have been all that the goal still asked for.
void VEraseFlow::playSpecials(VEraseMsgResponse& specials) {
    // A normal piece that is replaced counts as collected (see modify), so the goal can be
    // finished here without a move. The flow must then not go on waiting for one.
    PlayRsp(specials);
    if (runtime_->goal.IsTargetFinished()) isWaitingForInput_ = false;
}

// Gives the number of cells found, which need not be the number of specials asked for.
// PlaceUsablePiece takes 0 as no room, and ChainOver then goes on to end the level.
int VEraseFlow::ReplaceBoosterItems(bool isPreBooster, List<ReplaceBooster>& boosters, bool boosterBeside) {
    List<VElementName> specials = sortAndList(boosters, isPreBooster);
    if (specials.empty()) return 0;
    // Done after the sorting, so with boosterBeside the order of worth no longer decides which
    // special gets which cell.
    if (boosterBeside) VEraseRandom::ArrayShuffle(specials);
    VEraseMsgResponse r;
    uint32_t delay = 0;
    auto cells = eraseMap_->FindItemReplace(specials, boosterBeside);
    // The board changes at once in PlayRsp; only the look is staggered, and each cell stays
    // blocked until its turn. If the step were 5 segments, three specials would show after 0, 5
    // and 10. There must be no more cells than specials, as both are read with one index.
    for (size_t i = 0; i < cells.size();
         ++i, delay += static_cast<uint32_t>(VEraseConfig::segConfig().Common_Pre_Booster_Seg)) {
        VEraseElement* e = eraseMap_->GetElementOrEmpty(cells[i], VElementLayer::OBJECT);
        r.Modify(*e, specials[i], VSegmentConfig::SecondsOf(delay), &EraseAnimSink::ModifyBooster)
            .BlockCell(cells[i], delay);
    }
    playSpecials(r);
    return cells.Count();
}

// ---- rewards of a win streak ----
VEraseFlow::ConstantWinReward VEraseFlow::GetConstantWinAffectZCoordinate(Row<VTableConstantWin::Entry> row,
                                                                          bool replace) {
    ConstantWinReward reward;
    // A null row gives an empty reward. Names and numbers are parallel lists, so every name needs
    // its number.
    for (size_t i = 0; row && i < row->ExtraBooster.size(); ++i) {
        const std::string& name = row->ExtraBooster[i];
        int count = row->ExtraBoosterNum[i];
        // Steps are summed apart and never become specials: add_steps with 2 and a booster with 3
        // give addSteps 2 and three entries in boosters.
        if (name == "add_steps")
            reward.addSteps += count;
        else if (!name.empty() && count > 0)
            reward.boosters.insert(reward.boosters.end(), static_cast<size_t>(count),
                                   {ReplaceBoosterGetType::FESTIVAL, name});
    }
    List<VElementName> specials = sortAndList(reward.boosters, true);
    // Extra steps are still handed back when there are no specials to place.
    if (specials.empty()) return reward;
    auto cells = replace ? eraseMap_->FindItemReplace(specials, false)
                         : VMapPickeUtil::GetRocketTarget(specials.Count(),
                                                          {VElementGroup::JAM_BAG, VElementGroup::PACKING_BOX_BORDER,
                                                           VElementGroup::PACKING_BOX_CENTER, VElementGroup::GIFT_BOX,
                                                           VElementGroup::BUTTON_CHAIN, VElementGroup::SHELL},
                                                          *this);
    // The cell is the key, so if one were picked twice, only its last special would remain.
    for (size_t i = 0; i < cells.size(); ++i) reward.cells[cells[i]] = specials[i];
    return reward;
}

// The flag must be the one the cells were chosen with, since the replacing way expects an object
// element on each of them.
bool VEraseFlow::ConstantWinBoosterAction(const Dict<VCoordinate, VElementName>& cells, bool replace) {
    return replace ? ConstantWinBoosterReplace(cells) : PreClear(cells);
}

bool VEraseFlow::ConstantWinBoosterReplace(const Dict<VCoordinate, VElementName>& cells) {
    constexpr float gap = 0.06f;
    VEraseMsgResponse r;
    float delay = 0;
    for (auto& [co, name] : cells) {
        r.Modify(*eraseMap_->GetElementOrEmpty(co, VElementLayer::OBJECT), name, delay,
                 &EraseAnimSink::ConstantWinBoosterReplace);
        // Seconds, not segments: three cells change their look after 0, 0.06 and 0.12. No cell is
        // blocked meanwhile.
        delay += gap;
    }
    playSpecials(r);
    return !cells.Empty();
}

// Planes clear the cells before the first move.
bool VEraseFlow::PreClear(const Dict<VCoordinate, VElementName>& cells) {
    if (cells.Empty()) return false;
    float angle = 45;
    for (auto& [co, name] : cells) {
        float flight = prefinedAnim_->isEmptyAnim ? 0 : Random::Range(1.0f, 1.5f);
        prefinedAnim_->AddAnim(prefinedAnim_->PreClearPlane(co, angle, flight));
        // Spreads the planes evenly over a full circle: four cells get 45, 135, 225 and 315
        // degrees.
        angle += 360.0f / static_cast<float>(cells.Count());
        timeline_.Insert<VRocketTargetSegment>(0, *this, co, VEraseConfig::segConfig().Square_Plane_Seg);
        // The flight is turned into whole segments, rounded down, so the hit comes as the plane
        // arrives. At 0.1 seconds a segment, 1.25 seconds would give 12. With an empty sink the
        // flight is 0 and the message has no delay.
        InsertMatchSegment(
            VPatternHelper::SpadeItemNormalPattern(co, static_cast<uint32_t>(flight / VSegmentConfig::SecPerSeg())));
    }
    // Otherwise WaitForInput would return early after the planes, and the host would not be told
    // that the board is ready again.
    isWaitingForInput_ = false;
    return true;
}
}  // namespace VMatch3
