/*
 * Board rules that act on their own at set moments: when a page begins, after a move, during
 * falling, at the end of a chain, between sub-areas and in the bonus. Most of them scan the map,
 * gather erasures, new elements and changes in a VEraseMsgResponse and hand it to the flow, while
 * pure view changes go to its animation sink and delayed effects to its timeline as segments. The
 * flow carries the shared state: map, goal, energy, animations and round number. The rules after a
 * move judge it by the messages in its response, so that response must be complete before they
 * run.
 */
#include "game/match3/engine/VStableUtil.h"

#include "game/match3/engine/MagicSegments.h"
#include "game/match3/engine/MsgHandlers.h"
#include "game/match3/engine/OperationSegments.h"
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VSegmentConfig.h"
#include "game/match3/engine/VSwapDoneSegment.h"
#include "game/match3/model/VEraseRandom.h"

namespace VMatch3::VStableUtil {
using Hole = VEraseMouseHoleElement;
using Cells = List<VCoordinate>;

// ---- a page begins: the views take over what the elements remember ----
void StablizeInit(VEraseFlow& flow) {
    const VEraseMap& map = flow.eraseMap();
    // Once the mouse target is finished, no mouse is shown any more. StablizeMouseHole keeps the
    // same rule when it empties the holes at the end of a chain.
    bool holes =
        map.HasElementGroupByInit(VElementGroup::MOUSE_HOLE) && !flow.runtime().goal.IsTargetFinished(VLvTarget::MOUSE);
    bool phones = map.HasElementGroupByInit(VElementGroup::PHONE);
    if (!holes && !phones) return;
    EraseAnimSink& anims = flow.prefinedAnim();
    VMapPickeUtil::scan(map, [&](const VEraseCell& cell) {
        VEraseElement* e = cell.Get(VElementLayer::OBJECT);
        if (holes && e && e->group == VElementGroup::MOUSE_HOLE &&
            static_cast<Hole*>(e)->holeState == Hole::HoleState::MOUSE)
            anims.AddAnim(anims.SyncMouseHoleState(*e, false));
        if (phones && e && e->group == VElementGroup::PHONE &&
            static_cast<VErasePhoneElement*>(e)->state == VErasePhoneElement::PhoneState::Enable)
            anims.AddAnim(anims.SyncPhoneState(*e, false));
    });
}

// ---- after a move: what the move left alone acts ----
static bool play(VEraseFlow& flow, VEraseMsgResponse& r) {
    // The constant true lets a rule play its response and report that it has acted in a single
    // return.
    flow.PlayRsp(r);
    return true;
}

// Sand grows by one cell after a move that did not hit any sand. The messages of the move are
// replayed against the sand cells, and the cells where they found no target are collected for the
// choice of the new place.
static bool CheckSpreadSand(const VEraseMsgResponse& move, VEraseFlow& flow) {
    const VEraseMap& map = flow.eraseMap();
    Cells sands = VMapPickeUtil::GetSpreadSands(map), touched;
    if (sands.empty()) return false;
    for (auto& message : move.patterns) {
        for (VCoordinate co : message->elements) {
            // A cell without sand is not looked up at all: its target stays null and it goes
            // straight into touched. A sand cell gets there only if the message finds no target on
            // it.
            const VEraseCell* cell = sands.Contains(co) ? map.GetCell(co) : nullptr;
            const VEraseElement* target = cell ? cell->MsgTarget(*message) : nullptr;
            if (!target) {
                touched.push_back(co);
                continue;
            }
            // A target that has pass_same_level_msg set counts as a hit just as sand itself does.
            // One hit anywhere in the move stops the growth for this move, whatever the other
            // messages did.
            const bool hitsSand = target->pass_same_level_msg || target->group == VElementGroup::SPREAD_SAND;
            if (hitsSand) return false;
            break;  // the sand is covered; on the message's further cells it may still grow
        }
    }
    VCoordinate grown = VMapPickeUtil::GenSpreadSand(map, sands, touched);
    // The invalid coordinate means that no cell could be chosen, so nothing is played and the rule
    // reports that it did not act.
    if (grown == VCoordinate::invalid) return false;
    VEraseMsgResponse r;
    return play(flow, r.Gen(grown, VElementName::SPREAD_SAND, 0, {}, &EraseAnimSink::GenSpreadSand));
}

// One cell freezes after a move that left the icebergs in peace. The move disturbs them by hitting
// one directly, or by a match or a jelly hit close by; a single such cell ends the check.
static bool CheckIceBergs(const VEraseMsgResponse& move, VEraseFlow& flow) {
    const VEraseMap& map = flow.eraseMap();
    const Cells icebergs = VMapPickeUtil::GetIceBergs(map);
    if (icebergs.empty()) return false;
    const VElementKind& iceberg = VElementKind::Of(VElementName::ICEBERG);
    auto isNear = [&](VCoordinate co) {
        return std::ranges::any_of(icebergs, [&](VCoordinate at) {
            // The area starts one cell before the iceberg in both directions and is two cells
            // larger, so it takes in a ring with the corners. A 2 by 2 iceberg at (3, 4) would
            // give a 4 by 4 area from (2, 3).
            return VMapArea(at.x - 1, at.y - 1, iceberg.width + 2, iceberg.height + 2).Contains(co);
        });
    };
    Cells touched;
    for (auto& message : move.patterns) {
        for (VCoordinate co : message->elements) {
            touched.push_back(co);
            const VEraseCell* cell = map.GetCell(co);
            if (!cell) continue;
            const VEraseElement* target = cell->MsgTarget(*message);
            const VEraseElement* top = cell->GetTopElement();
            // A message without a pattern name is not a match, so near an iceberg it disturbs only
            // when jelly lies on top of its cell. Jelly counts even if the message finds no target
            // there.
            const bool isMatch = target && message->name != PatternName::NONE;
            const bool isJelly = top && top->group == VElementGroup::JELLY;
            const bool isIceberg = target && target->group == VElementGroup::ICEBERG;
            if (isIceberg || ((isMatch || isJelly) && isNear(co))) return false;
        }
    }
    // The result names both the chosen iceberg and the cell to freeze. It is empty when there is
    // nothing to freeze, so it must be tested before use.
    auto freeze = VMapPickeUtil::GenIce(map, icebergs, touched);
    if (!freeze) return false;
    VEraseMsgResponse r;
    r.Animate(flow.prefinedAnim().Iceberg(*map.GetElement(freeze->iceberg, VElementLayer::OBJECT), freeze->cell));
    return play(flow, r.Gen(freeze->cell, VElementName::JELLY_L1, 0.7f));
}

static bool CheckJewelryBoxs(const VEraseMsgResponse& move, VEraseFlow& flow) {
    const VEraseMap& map = flow.eraseMap();
    // A box is hit by a message on its own cell, or on a connected cell if that kind of message
    // notifies its neighbors.
    auto isHit = [&](VCoordinate box) {
        return std::ranges::any_of(move.patterns, [&](const MsgPtr& m) {
            bool reaches = VMsgUtil::ShouldNotifyNeighbor(m->msg);
            return std::ranges::any_of(m->elements,
                                       [&](VCoordinate co) { return co == box || (reaches && co.IsConnect(box)); });
        });
    };
    VEraseMsgResponse r;
    // Unlike sand and ice, which add one cell per move, all boxes concerned change together in one
    // response.
    for (VCoordinate box : VMapPickeUtil::GetLayerOneJewelryBoxs(map)) {
        const VEraseCell& cell = *map.GetCell(box);
        bool isCovered =
            cell.Get(VElementLayer::CIRRUS) || cell.Get(VElementLayer::SPIDER_NET) || cell.Get(VElementLayer::JELLY);
        // A covered box closes even when a message came near it; an uncovered one closes only if
        // the move missed it.
        if (isCovered || !isHit(box))
            r.Modify(*cell.Get(VElementLayer::OBJECT), VElementName::JEWELRY_BOX2, 0, &EraseAnimSink::JewelryBoxClose);
    }
    return !r.modifes.empty() && play(flow, r);
}

bool StablizeMoveDone(const RspPtr& move, VEraseFlow& flow) {
    // The round goes up first, because the segment inserted below measures the age of flaps and
    // phones against it and this move has to count.
    flow.SetOperationRound(flow.operationRound() + 1);
    // The three results are stored before they are combined. Calling the rules inside the final ||
    // would skip the later ones as soon as one had acted.
    const bool grew = CheckSpreadSand(*move, flow);
    const bool froze = CheckIceBergs(*move, flow);
    const bool closed = CheckJewelryBoxs(*move, flow);
    if (debugEnergyItem) flow.runtime().IncreaseScore(100000);
    flow.timeline().Insert<VSwapDoneSegment>(0, flow, move);
    return grew || froze || closed;
}

// ---- while pieces fall: what has arrived leaves ----
static bool StablizeShell(VEraseMsgResponse& r, VEraseFlow& flow) {  // all of an area together, each in its last stage
    const VEraseMap& map = flow.eraseMap();
    if (!map.HasElementGroupByInit(VElementGroup::SHELL)) return false;
    List<VEraseElement*> shells;
    for (VCoordinate co : map.currentSubArea().Columns()) {
        const VEraseCell* cell = map.GetCell(co, false);
        VEraseElement* shell = cell ? cell->Get(VElementLayer::OBJECT) : nullptr;
        if (!shell || shell->group != VElementGroup::SHELL) continue;
        // A shell is ready only in its last stage, inside the map, in a cell that is not blocked
        // and without a spider net over it.
        const bool isOpen = shell->name == VElementName::SHELL1 && map.IsInside(co) && !cell->IsBlocked() &&
                            !cell->Get(VElementLayer::SPIDER_NET);
        // One shell that is not ready keeps them all. The erasing waits for the second loop, so
        // nothing has been changed when this returns.
        if (!isOpen) return false;
        shells.push_back(shell);
    }
    for (VEraseElement* shell : shells) {
        r.Erase(*shell).BlockCell(shell->coordinate, VEraseConfig::segConfig().Common_Element_Erase_Seg);
        r.Animate(flow.prefinedAnim().EraseWithCfg(*shell, 0));
    }
    return !shells.empty();
}

bool StablizeDropDone(VEraseMsgResponse& r, VEraseFlow& flow) {
    const VEraseMap& map = flow.eraseMap();
    constexpr std::array nets{VElementLayer::BUBBLE, VElementLayer::SPIDER_NET};
    // A bear covers several cells and the scan meets it in each of them; the set makes sure that
    // it is erased once.
    Set<VEraseElement*> bears;
    VMapPickeUtil::scan(map, [&](const VEraseCell& cell) {
        VEraseElement* top = cell.IsBlocked() ? nullptr : cell.GetTopElementExceptBubble(VElementLayer::BEAR);
        // Blocked cells and falling pieces are passed over and get their turn in a later step,
        // when they have come to rest.
        if (!top || top->GetCommonValue(VEraseElement::FALLING)) return;
        // If a spider net is on top, the search goes on beneath bubble and net, so a collectable
        // on a collect point leaves although it is netted.
        VEraseElement* leaver =
            top->group == VElementGroup::SPIDER_NET ? cell.GetTopElement(nets, VElementLayer::BEAR) : top;
        if (leaver && leaver->group == VElementGroup::COLLECTION && map.collectPoints.Contains(cell.coordinate))
            r.Erase(*leaver);
        // A diamond needs no collect point: it goes wherever it rests, unless its cell is frozen.
        // The block holds the cell for the time of the animation.
        if (top->group == VElementGroup::DIAMOND && !cell.isFrozen)
            r.Erase(*top)
                .BlockCell(cell.coordinate, VEraseConfig::segConfig().DIAMOND_ERASE_MIN_BLOCK_SEG)
                .Animate(flow.prefinedAnim().NormalErase(*top, 0, false, 1));
        if (VEraseElement* bear = cell.Get(VElementLayer::BEAR)) bears.Add(bear);
    });
    for (VEraseElement* bear : bears) {
        auto cells = bear->GetCoordinates();
        auto isBuried = [&](VCoordinate co) {
            return map.GetElement(co, VElementLayer::SAND, VCellShape::CENTER, false);  // also where a cover lies
        };
        // Sand on a single cell of the bear is enough to keep it. When it leaves, its message
        // carries all of its cells.
        if (std::ranges::any_of(cells, isBuried)) continue;
        r.Erase(*bear).Pattern(VPatternHelper::CreateEraseMsg(MSG_BEAR_ERASE, Cells(cells.begin(), cells.end())));
        r.Animate(
            flow.prefinedAnim().BearErase(*bear, VSegmentConfig::SecondsOf(VEraseConfig::segConfig().BEAR_DELAY_TIME)));
    }
    // Shells are asked only in a step where nothing else was erased, as || stops at the first
    // true.
    return !r.erases.Empty() || StablizeShell(r, flow);
}

// ---- the end of a chain ----
static void StablizeMouseHole(VEraseFlow& flow, bool isInitChain) {
    VEraseMap& map = flow.eraseMap();
    if (!map.HasElementGroupByInit(VElementGroup::MOUSE_HOLE)) return;
    List<Hole*> holes;
    int mice = 0;
    VMapPickeUtil::scan(map, [&](const VEraseCell& cell) {
        VEraseElement* e = cell.Get(VElementLayer::OBJECT);
        if (!e || e->group != VElementGroup::MOUSE_HOLE) return;
        holes.push_back(static_cast<Hole*>(e));
        // Adds 1 for a hole with a mouse and 0 otherwise. Covered holes count as well.
        mice += holes.back()->holeState == Hole::HoleState::MOUSE;
    });
    auto become = [&](Hole& hole, Hole::HoleState state, bool force) {
        hole.SetHoleState(state);
        flow.prefinedAnim().AddAnim(flow.prefinedAnim().SyncMouseHoleState(hole, force));
    };
    // This comes before the test of isInitChain, so leftover mice go at the end of the first chain
    // too.
    if (flow.runtime().goal.IsTargetFinished(VLvTarget::MOUSE)) {
        for (Hole* hole : holes)
            if (hole->holeState == Hole::HoleState::MOUSE) become(*hole, Hole::HoleState::EMPTY, false);
        return;
    }
    if (isInitChain || mice >= map.currentMouseRefresh) return;
    // Tops the mice up to currentMouseRefresh in random holes. With 3 wanted and 1 present, the
    // first two suitable holes of the shuffled list get one. Holes that are covered are skipped,
    // so fewer may appear than wanted.
    for (Hole* hole : VEraseRandom::ArrayShuffle(holes)) {
        if (mice == map.currentMouseRefresh) break;
        if (hole->holeState == Hole::HoleState::MOUSE || !map.IsTopElement(*hole)) continue;
        become(*hole, Hole::HoleState::MOUSE, true);
        ++mice;
    }
}

static void StablizePhone(VEraseFlow& flow, bool isInitChain) {
    if (isInitChain || !flow.eraseMap().HasElementGroupByInit(VElementGroup::PHONE)) return;
    const auto lines = VMapPickeUtil::GetPhoneLines(flow.eraseMap());
    for (auto& [index, line] : lines) {
        // A line is started here only if none of its phones rings and it does not wait for another
        // line. So a line whose predecessor has gone begins to ring at the end of that chain.
        if (PhoneLine::RingingIn(line) || PhoneLine::IsWaiting(line, lines)) continue;
        if (VEraseElement* next = PhoneLine::Advance(line, flow.operationRound()))
            flow.prefinedAnim().AddAnim(flow.prefinedAnim().SyncPhoneState(*next, false));
    }
}

// ---- the energy item ----
static bool IsEnergyFull(const VEraseFlow& flow) {
    return flow.runtime().energyScore >= VTableManager::GetGameConfigByID(1)->M3MaxEnergy;
}

static int spades(const VEraseFlow& flow) {
    const int count = VTableManager::GetGameConfigByID(1)->M3EnergyNum;
    auto& settings = flow.runtime().extraMapData;
    // The map settings may be missing; then the plain number from the table applies.
    return settings && settings->hasExtraEnergyPlane ? count + 1 : count;
}

static bool TriggerEnergyItem(VEraseFlow& flow) {
    constexpr float flight = 2.4f;  // seconds, with the time that the spades need to get ready
    if (!IsEnergyFull(flow)) return false;
    // The energy is used up before the targets are looked for. A full meter therefore triggers
    // once, and the next call needs new energy.
    flow.runtime().ClearEnergyScore();
    auto& settings = flow.runtime().extraMapData;
    bool jam = settings && settings->isEnergyPlaneCarpet, inBonus = flow.isInBonusMode();
    Cells targets = VMapPickeUtil::GetRocketTarget({.count = spades(flow), .hasJam = jam}, flow);
    float angle = 45, seconds = flow.prefinedAnim().isEmptyAnim ? 0 : flight;
    // Turns seconds into timeline steps: at 0.1 seconds a step, 2.4 seconds would be 24 steps.
    // Without animations the delay is 0. Target mark, match and jam pattern share this delay, so
    // that the hit comes when the spade lands.
    auto delay = static_cast<uint32_t>(RoundToInt(seconds / VSegmentConfig::SecPerSeg()));
    for (VCoordinate target : targets) {
        flow.prefinedAnim().AddAnim(flow.prefinedAnim().EnergySpade(target, angle, seconds));
        // Fans the spades out: the first gets 45 degrees, the next 60, then 75.
        angle += 15;
        flow.timeline().Insert<VRocketTargetSegment>(0, flow, target, delay);
        if (inBonus) flow.runtime().IncreateEnergyBonus();
        // The target and the bonus flag are captured by value, because the loop variable is gone
        // once the loop moves on. The flow is captured by reference and must outlive the callback.
        flow.InsertMatchSegment(VPatternHelper::SpadeItemNormalPattern(target, delay), MatchingState::Defualt,
                                [&flow, inBonus, target] { flow.listener().EnergyItemExplore(inBonus, target); });
        if (jam && flow.runtime().goal.HasTarget(VLvTarget::JAM))
            flow.InsertMatchSegment(VPatternHelper::CreateJamPattern({target}, target, delay));
    }
    if (!targets.empty()) flow.runtime().TrackingEnergyBooster();
    return !targets.empty();
}

// ---- the shuffle ----
static void holdPlayer(VEraseFlow& flow) {
    flow.timeline().Insert<VBlockOperationSegment>(
        0, flow, VEraseConfig::segConfig().Shuff_Animation_Seg + VEraseConfig::segConfig().Shuff_Animation_Waite_Seg);
}

void ShuffleAniamtion(VEraseFlow& flow, bool isBooster) {
    EraseAnimSink& anims = flow.prefinedAnim();
    VMapPickeUtil::scan(flow.eraseMap(), [&](const VEraseCell& cell) {
        // The booster and the automatic shuffle go by different flags of the cell, so the same
        // board may show different pieces moving.
        if (isBooster ? cell.CanManualShuffle : cell.canAutoShuffle)
            anims.AddAnim(anims.Shuffle(cell.coordinate, isBooster));
    });
    anims.AddAnim(anims.ShuffleFx(isBooster));
    holdPlayer(flow);
}

void ShuffleAniamtion(VEraseFlow& flow, const List<VEraseElement*>& removed, const List<VEraseElement*>& created) {
    EraseAnimSink& anims = flow.prefinedAnim();
    anims.AddAnim(anims.ShuffleFx(true));
    holdPlayer(flow);
    // Elements are paired by index, so lists of unequal length would read past the end of one. The
    // effect and the hold on the player have already started by then; only the replacements are
    // left out.
    if (removed.size() != created.size()) return Log::Error("shuffle count not match!");
    for (size_t i = 0; i < removed.size(); ++i) anims.AddAnim(anims.ShuffleReplace(*removed[i], *created[i]));
}

bool StablizeChainOver(VEraseFlow& flow, bool isInitChain, bool checkShuffle) {
    // Mice and phones are settled first, even if the level is finished. True means that an energy
    // item or a shuffle has been set going.
    StablizeMouseHole(flow, isInitChain);
    StablizePhone(flow, isInitChain);
    const VEraseGoal& goal = flow.runtime().goal;
    // A finished level or area neither spends the energy nor shuffles.
    if (goal.IsTargetFinished() || StablizeIsAreaFinish(flow.eraseMap(), goal)) return false;
    // The energy item comes before the shuffle, since its hits change the board and may make a
    // shuffle needless.
    if (TriggerEnergyItem(flow)) return true;
    // checkShuffle is tested first, so that the board is not shuffled when the caller did not ask
    // for it.
    if (!checkShuffle || !flow.eraseMap().CheckAndShuffle(false)) return false;
    flow.runtime().AutoShuff();
    ShuffleAniamtion(flow, false);
    return true;
}

// ---- sub-areas ----
bool StablizeIsAreaFinish(const VEraseMap& map, const VEraseGoal& goal) {
    if (!map.isBigMap() || map.isLastArea() || !goal.IsTargetAreaFinished()) return false;
    if (!goal.HasTarget(VLvTarget::COLLECTION)) return true;
    // The collectables must come along.
    bool areAllInNext = true, areAllAtBottom = true, areAllFreeToFall = true, hasGenerator = false;
    // Each collectable can only turn a flag to false. Without any collectable the flags stay true,
    // and only a generator can still hold the area back.
    VMapPickeUtil::scan(map, [&](const VEraseCell& cell) {
        const VEraseElement* object = cell.Get(VElementLayer::OBJECT);
        if (object && object->group == VElementGroup::COLLECTION_GEN) hasGenerator = true;
        if (!object || object->group != VElementGroup::COLLECTION) return;
        const VCoordinate co = cell.coordinate;
        if (!map.nextSubArea().Contains(co)) areAllInNext = false;
        if (co.y != map.areaYBegin() || cell.dropDirection() != VDirection::BOTTOM) areAllAtBottom = false;
        const VEraseCell* below = map.GetAreaCell(co + cell.dropDirection());
        const VEraseElement* obstacle = below ? below->GetTopElementExceptBubble(VElementLayer::BEAR) : nullptr;
        // A collectable below another is no obstacle: the scan judges that one by itself, so a
        // stack is free if its lowest piece is.
        if (obstacle && obstacle->group != VElementGroup::COLLECTION) areAllFreeToFall = false;
    });
    // A flag speaks for all collectables at once. If one of two lies outside the next area,
    // areAllInNext is false, and only an up-down map can still finish, by one of the other two
    // conditions.
    return !hasGenerator && (areAllInNext || (map.isUpDown && (areAllAtBottom || areAllFreeToFall)));
}

static void clear(VEraseElement& e, VEraseFlow& flow, VEraseMsgResponse& r) {
    EraseAnimSink& anims = flow.prefinedAnim();
    r.Erase(e);
    // Ice, pudding and nets leave without blocking their cell, while the other groups hold it for
    // the length of their animation. The early returns keep the default block from being added.
    switch (e.group) {
        case VElementGroup::ICE:
        case VElementGroup::PUDDING: r.Animate(anims.EraseWithCfg(e, 0)); return;
        case VElementGroup::SPIDER_NET:
            r.Animate(anims.EraseWithFx(e, "FX_net_posui", "m_spider_net_broken", 0.1f));
            return;
        case VElementGroup::BUTTON_CHAIN:
            r.BlockCell(e.coordinate, VEraseConfig::segConfig().Button_Chain_Animation_Waite_Seg)
                .Animate(anims.ButtonTriggerAni(e, 0));
            return;
        default:
            r.BlockCell(e.coordinate, VEraseConfig::segConfig().Common_Element_Erase_Seg);
            r.Animate(e.group == VElementGroup::COLOR_BOX ? VMsgUtil::BreakColorBox(anims, e)
                                                          : anims.EraseWithCfg(e, 0));
    }
}

bool StablizeAreaClear(VEraseFlow& flow) {
    const VEraseMap& map = flow.eraseMap();
    VEraseMsgResponse r;
    VMapPickeUtil::scan(map, [&](const VEraseCell& cell) {
        if (map.nextSubArea().Contains(cell.coordinate)) return;
        // Goes through all layers, so one cell can lose several obstacles in the same response.
        for (VElementLayer layer : map.mapLayers)
            if (VEraseElement* e = cell.Get(layer); e && VEraseDefine::IsAreaObstacle(e->group)) clear(*e, flow, r);
    });
    return !r.erases.Empty() && play(flow, r);
}

// ---- the bonus mode ----
bool IsNeedEnterBonusMode(const VEraseFlow& flow) {
    VGameMode mode = flow.runtime().gameMode;
    if (mode == VGameMode::EXTRALEVEL || mode == VGameMode::PALACE) return false;  // a bonus pays nothing there
    bool hasSpecial = false;
    VMapPickeUtil::scan(flow.eraseMap(),
                        [&](const VEraseCell& cell) { hasSpecial |= VMapPickeUtil::BonusSpecial(cell) != nullptr; });
    // These are the things that StablizeBonus spends: specials, a full energy item and bonus
    // steps. One of them is enough.
    return hasSpecial || IsEnergyFull(flow) || flow.runtime().GetBonusStep() > 0;
}

bool StablizeBonus(VEraseFlow& flow) {
    // Each call does one thing: it fires the energy item, else turns pieces for the steps, else
    // sets off the specials. False means that nothing is left to do.
    if (TriggerEnergyItem(flow)) return true;
    Cells pieces;
    bool hasSpecial = false;
    VMapPickeUtil::scan(flow.eraseMap(), [&](const VEraseCell& cell) {
        const VEraseElement* top = cell.isFrozen ? nullptr : cell.GetTopElement(VElementLayer::OBJECT);
        if (top && top->group == VElementGroup::NORMAL) pieces.push_back(cell.coordinate);
        hasSpecial |= VMapPickeUtil::BonusSpecial(cell) != nullptr;
    });
    // In a challenge the moves that are left pay tickets by themselves.
    int steps = flow.runtime().gameMode == VGameMode::CHALLENGE ? 0 : flow.runtime().GetBonusStep();
    // Specials wait while steps and plain pieces remain, so those made from the steps can go off
    // together with the ones already there.
    if (steps < 1 || pieces.empty()) {
        if (hasSpecial) flow.timeline().Insert<VMagicExploreSegment>(0, flow);
        return hasSpecial;
    }
    // Shuffling before the cut picks random pieces without repeats. The minimum keeps resize from
    // adding default coordinates: 5 steps and 3 pieces give 3.
    VEraseRandom::ArrayShuffle(pieces);
    pieces.resize(std::min(pieces.size(), static_cast<size_t>(steps)));
    uint32_t delay = 0;
    double gap = 10;
    constexpr double shortestGap = 3, shorterEachTime = 0.5;
    for (VCoordinate co : pieces) {
        flow.timeline().Insert<VMagicTurnSegment>(delay, flow, co);
        // The cast drops the half steps, but gap keeps them. The pieces start at 0, 10, 19, 28, 36
        // and so on, until the gap settles at 3.
        delay += static_cast<uint32_t>(gap);
        gap = std::max(shortestGap, gap - shorterEachTime);
    }
    return true;
}
}  // namespace VMatch3::VStableUtil
