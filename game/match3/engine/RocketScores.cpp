/*
 * Rates one cell for a rocket. A Hit gathers what the cell holds, who takes the blow and how many
 * rockets are under way, and goalScores() turns that into a list of scores above 0. Unfinished
 * targets lead to their scoring methods, then boxes, shells and the like may add theirs. Many of
 * these share one path: value() picks the figure of the generation, GetTargetExtraScore() adds a
 * small bonus and spread() cuts the result for rockets in flight. Bubbles and energy bombs are
 * counted once, in the constructor, so an object fits one state of the map.
 */
#include "game/match3/engine/RocketScores.h"

#include "game/match3/engine/VTargetHelper.h"

namespace VMatch3 {

// Compares the bubbles on the board with what the goal still lacks, so making more of them is no
// longer urgent.
static bool hasEnoughBubbles(const VEraseMap& map, const VEraseGoal& goal) {
    return goal.HasTarget(VLvTarget::BUBBLE) && map.CountElementOfName(VElementName::BUBBLE, VElementLayer::BUBBLE) >=
                                                    goal.GetTargetRemainCount(VLvTarget::BUBBLE);
}

// bubbleMachineExtra_ and energyBombList_ are computed from map_ and goal_, so those two must stay
// declared before them in the class.
RocketScores::RocketScores(VEraseFlow& flow, bool hasJam, bool isFirst)
    : flow_(flow),
      map_(flow.eraseMap()),
      goal_(flow.runtime().goal),
      hasJam_(hasJam),
      isFirst_(isFirst),
      bubbleMachineExtra_(hasEnoughBubbles(map_, goal_) ? -10 : 0),
      energyBombList_(map_.hasDecorationArea() ? VMapPickeUtil::GetEnergyBombList(map_) : List<VEraseElement*>()) {}

// Keeps a reference to the cell but copies its rocket count, so a new Hit is needed once another
// rocket is assigned.
RocketScores::Hit::Hit(const VEraseCell& c)
    : cell(c),
      object(c.Get(VElementLayer::OBJECT)),
      taker(c.MsgTarget(MSG_ROCKET_ERASE)),
      hasWood(c.Get(VElementLayer::WOOD)),
      rockets(c.rocketTarget) {}

// ---- what scores are made of ----
// L5 is only for what serves nothing.
int RocketScores::levelScore(int hits) { return ROCKET_Level_SCORES[static_cast<size_t>(std::clamp(hits - 1, 0, 4))]; }
// Where rockets fly to already, one more is worth little: so they spread over several cells.
static int spread(int score, int rockets) {
    // Rounds up, so a positive score stays at least 1 and passes the filter in goalScores(). One
    // rocket under way turns 400000 into 10000, two turn it into 5000.
    int divisor = 40 * rockets;
    return rockets > 0 && score > 0 ? (score + divisor - 1) / divisor : score;
}

// What something else shields counts by half in the first generation.
int RocketScores::value(const VEraseElement* taker, const VEraseElement* e, int first, int second) const {
    // The second generation ignores the taker here, so a caller that cares about shielding has to
    // check it itself.
    if (!isFirst_) return second;
    if (!taker) return 0;
    // A shielded L0 target counts 200000, still more than an open one that needs two hits
    // (180000).
    return taker == e ? first : first / 2;
}

// The bonuses are tiny beside the steps between levels: 700 at most against 6000 at least. So they
// order cells of equal level and don't lift one to the next level.
int RocketScores::GetTargetExtraScore(const VEraseElement* e) const {
    if (!isFirst_ || !e) return 0;
    if (e->group == VElementGroup::JAM_BAG) return 90;
    bool isBare =
        e->group == VElementGroup::PACKING_BOX_CENTER && !static_cast<const VErasePackingBoxCenter*>(e)->hasBorder;
    switch (e->name) {
        case VElementName::PHONE: return 700;
        case VElementName::JEWELRY_BOX1: return 400;
        case VElementName::SHELL2:
        case VElementName::SHELL3: return 300;
        case VElementName::PAW: return 200;
        case VElementName::PACKING_BOX_CENTER1: return isBare ? 200 : 0;
        case VElementName::PACKING_BOX_CENTER2: return isBare ? 110 : 0;
        case VElementName::BUTTON_CHAIN_1: return 100;
        case VElementName::PACKING_BOX_BORDER: return 80;
        case VElementName::GIFT_BOX1: return 70;
        case VElementName::JEWELRY_BOX2: return -10;
        case VElementName::GIFT_BOX2:
        case VElementName::GIFT_BOX3: return -20;
        default: return 0;
    }
}

int RocketScores::total(const Hit& hit, int value, const VEraseElement* bonus) const {
    // The value is tested before the bonus is added, so a bonus alone can't make a cell a target.
    // The sum is spread as a whole: 400000 with a bonus of 300 and one rocket gives 10008.
    return value > 0 ? spread(value + GetTargetExtraScore(bonus), hit.rockets) : 0;
}

// ---- targets of the goal ----
int RocketScores::GetRocketScoreForJam(const Hit& hit) const {
    if (hit.Is(VElementGroup::JAM_BAG)) {
        int hits = hit.Level(VElementLayer::OBJECT);
        // The comparison also drops a bag with no hits left, since Level() is then -1 and
        // levelScore() would clamp that to the best score.
        return hit.rockets < hits ? total(hit, value(hit.taker, hit.object, levelScore(hits), L2), hit.object) : 0;
    }
    // Without jam to carry, or where jam lies already, a rocket adds none.
    if (!hasJam_ || hit.cell.hasJam) return 0;
    return spread(RocketRules::TakesJam(hit.cell) ? by(L0, L2) : by(L0 / 2, L4), hit.rockets);
}

// What lets collectables fall toward their exit.
RocketScores::Score RocketScores::GetRocketScoreForCollection(const Hit& hit) const {
    constexpr int hanoiExtra[] = {3, 2, 1}, generatorExtra = 50, beyondHole = -50;
    bool isGenerator = hit.Is(VElementGroup::COLLECTION_GEN), isHanoi = hit.Is(VElementGroup::HANOI);
    int hits = hit.Level(VElementLayer::OBJECT);
    bool needsMore = hits > 0 && hit.rockets < hits;
    const int hitsToCollect = hits + 1;  // what the generator makes still has to fall
    // A generator that needs one more hit is rated as needing two: 180000 in the first generation.
    Score s{isGenerator && needsMore ? by(levelScore(hitsToCollect), L2) : 0};
    auto done = [&] { return Score{spread(s.score, hit.rockets), s.weight}; };
    if (!hit.taker || hit.taker->name == VElementName::EMPTY) return done();

    int extra = 0;
    bool opensPiece = hit.taker->group == VElementGroup::NORMAL ||
                      (hit.taker->group == VElementGroup::BUBBLE && hit.Is(VElementGroup::NORMAL));
    // Anything that blocks the fall without being a movable piece. Its weight of 2 instead of 4
    // makes it the less likely choice among equal scores.
    if (!opensPiece && VEraseDefine::IsObstacleElement(hit.taker->group) && !(hit.cell.canDrop && hit.cell.canSwap)) {
        extra = 5;
        s.weight = 2;
    } else if (!opensPiece && (isGenerator || isHanoi)) {
        if (!needsMore) return done();
        // The index relies on the HANOI names following one another from HANOI_L1 on; a fourth one
        // would run past the table.
        extra = isGenerator ? generatorExtra
                            : hanoiExtra[static_cast<int>(hit.object->name) - static_cast<int>(VElementName::HANOI_L1)];
        s.weight = 2;
    }
    const int each = by(L0 + extra, L2);
    // The first generation adds up the collectables. For the second the last one counts, and further ones make the cell
    // less likely.
    RocketRules::AnyFeeder(map_, hit.cell.coordinate, [&](const VEraseCell& feeder, bool throughHole) {
        // Answers false even for a collectable, because true would end the walk at the first one
        // and the rest of the column would not count.
        if (!RocketRules::IsCollection(feeder.Get(VElementLayer::OBJECT))) return false;
        // The weight halves from the second find on: 4, 2, 1 and then 0 for four collectables. A
        // generator's own score counts as a find here.
        if (!isFirst_ && s.score >= 1) s.weight /= 2;
        // Two collectables above a plain piece give 800000 in the first generation, but 80000 with
        // weight 2 in the second. One beyond a hole loses 50, just enough to rank behind a direct
        // one.
        s.score = by(s.score, 0) + each + (throughHole ? beyondHole : 0);
        return false;
    });
    // These two are fallbacks for a cell that has no score yet, and the exit is asked only if the
    // side gave nothing.
    if (!s.score && RocketRules::FeedsCollectionFromSide(map_, hit.cell)) s.score = each / 2;
    if (!s.score && RocketRules::HoldsCollectionAtExit(map_, hit.cell)) s.score = by(L0, L2);
    return done();
}

int RocketScores::GetRocketScoreForBubble(const Hit& hit) const {
    if (hit.hasWood) return 0;
    // A bubble is scored by the piece that it shields.
    if (hit.cell.Get(VElementLayer::BUBBLE)) return spread(value(hit.taker, hit.object, L0, L2), hit.rockets);
    // With enough bubbles on the board the second generation rates the machine 79990, just behind
    // the 80000 of a bubble itself.
    return hit.Is(VElementGroup::BUBBLE_MACHINE)
               ? spread(value(hit.taker, hit.object, L1, L2 + bubbleMachineExtra_), hit.rockets)
               : 0;
}

int RocketScores::GetRocketScoreForCirrusWood(const Hit& hit) const {
    const VEraseElement* e = hit.cell.Get(VElementLayer::WOOD);
    int hits = hit.Level(VElementLayer::WOOD);
    if (!e || VTargetHelper::GetTarget(e->name) != VLvTarget::WOOD || hit.rockets >= hits) return 0;
    return total(hit, value(hit.taker, e, levelScore(hits), L2), e);
}

static bool isWaiting(const VEraseElement* e) {  // a button that its chain does not erase yet
    return e && e->group == VElementGroup::BUTTON_CHAIN &&
           !static_cast<const VEraseButtonChainElement*>(e)->readyToErase;
}

int RocketScores::GetRocketScoreForButtonChainTarget(const Hit& hit) const {
    int hits = hit.Level(VElementLayer::OBJECT);
    // The first generation scores BUTTON_CHAIN_1 in GetRocketScoreForButtonChain(), so it is left
    // out here and not counted twice.
    if (!isWaiting(hit.object) || (isFirst_ && hit.object->name == VElementName::BUTTON_CHAIN_1) || hit.rockets >= hits)
        return 0;
    return total(hit, value(hit.taker, hit.object, levelScore(hits), L2), hit.taker);
}

int RocketScores::GetSimpleRocketScore(const Hit& hit, VLvTarget target) const {
    VElementLayer layer = VTargetHelper::GetTargetLayer(target);
    const VEraseElement* e = hit.cell.Get(layer);
    int hits = hit.Level(layer);
    // Asks for at least one hit left, which also drops the -1 of an empty layer. As many rockets
    // as hits still pass, and spread() then makes the score small.
    if (!e || hit.hasWood || hits < std::max(hit.rockets, 1)) return 0;

    if (target == VLvTarget::SPREAD_SAND && hit.Is(VElementGroup::SPREAD_SAND_JAR))
        return total(hit, value(hit.taker, hit.object, L0, L2), hit.object);
    if (VTargetHelper::Holds(e->name, target)) return total(hit, value(hit.taker, e, L0, L2), e);
    // value() would give L2 to a shielded phone in the second generation, hence the test of the
    // taker.
    if (target == VLvTarget::PHONE && e->group == VElementGroup::PHONE)
        return isFirst_ || hit.taker == e ? spread(value(hit.taker, e, L0, L2) + GetTargetExtraScore(e), hit.rockets)
                                          : 0;
    VLvTarget counts = VTargetHelper::GetTarget(e->name);
    // Something else lies on the layer of this target. The second generation still gives it a low
    // score, 4000 for a normal piece and 10000 for others, as a last resort.
    if (counts != target) return isFirst_ ? 0 : spread(VEraseDefine::IsNormalElement(e->name) ? L5 : L4, hit.rockets);

    const VEraseElement* opened = e;  // diamonds and bears go when what hides them does
    if (target == VLvTarget::DIAMOND || target == VLvTarget::BEAR) {
        VElementLayer cover = target == VLvTarget::DIAMOND ? VElementLayer::ICE : VElementLayer::SAND;
        // From here on the hits are those of the cover, not of the diamond or bear. Without a
        // cover Level() is -1 and the cell scores 0.
        opened = hit.cell.Get(cover);
        hits = hit.Level(cover);
        if (hits < 1) return 0;
    }
    bool isGround = target == VLvTarget::SAND || target == VLvTarget::SPREAD_SAND;
    // A taker that passes the message on does not shield the ground. Asking who gets the passed
    // message lets value() give the full score instead of half.
    bool isPassedOn = isGround && hit.taker && hit.taker != e && hit.taker->pass_same_level_msg;
    const VEraseElement* taker = isPassedOn ? hit.cell.MsgTarget(MSG_OTHER_LEVEL_NOTIFY) : hit.taker;
    return total(hit, value(taker, opened, levelScore(hits), L2), e);
}

// ---- boxes and others that are worth opening anyway ----
int RocketScores::GetRocketScoreForJewelryBox(const Hit& hit) const {
    if (hit.hasWood || !hit.Is(VElementGroup::JEWELRY_BOX)) return 0;
    bool isLast = hit.object->name == VElementName::JEWELRY_BOX1 || hit.object->level() - hit.cell.preEraseCount == 1;
    // A box that one more hit finishes takes no second rocket; the others accept one more while a
    // single rocket is under way.
    if (hit.rockets > (isLast ? 0 : 1)) return 0;
    int score =
        isLast ? value(hit.taker, hit.object, L0, L1) : spread(value(hit.taker, hit.object, L2, L3), hit.rockets);
    // Added after spread(), unlike in total(): JEWELRY_BOX2 with one rocket under way gets 80000 /
    // 40 - 10 = 1990.
    return score > 0 ? score + GetTargetExtraScore(hit.object) : 0;
}

int RocketScores::GetRocketScoreForPackingBox(const Hit& hit) const {
    bool isBorder = hit.Is(VElementGroup::PACKING_BOX_BORDER);
    if (!isBorder && !(hit.Is(VElementGroup::PACKING_BOX_CENTER) &&
                       !static_cast<const VErasePackingBoxCenter*>(hit.object)->hasBorder))
        return 0;
    int score = value(hit.taker, hit.object, L0, L1);
    if (score < 1) return 0;
    const auto* center = isBorder ? static_cast<const VErasePackingBoxBorder*>(hit.object)->center : nullptr;
    // Favours the box that is closest to losing its border: a borderCount of 1 adds 3, and 4 or
    // more add nothing.
    if (isFirst_ && center) score += std::max(4 - center->borderCount, 0);
    return score + GetTargetExtraScore(hit.taker);
}

int RocketScores::GetRocketScoreForShell(const Hit& hit) const {  // an open one is left alone
    // The last hit is kept back, so a shell that needs two hits takes one rocket and one that
    // needs a single hit takes none.
    if (!hit.Is(VElementGroup::SHELL) || hit.rockets >= hit.Level(VElementLayer::OBJECT) - 1) return 0;
    return total(hit, value(hit.taker, hit.object, L0, L0), hit.taker);
}

int RocketScores::GetRocketScoreForGiftBox(const Hit& hit) const {
    int hits = hit.Level(VElementLayer::OBJECT);
    if (!hit.Is(VElementGroup::GIFT_BOX) || hit.rockets >= hits) return 0;
    // The two extra hits rank larger boxes lower: one that needs two hits is rated like a target
    // that needs four, 30000.
    int first = hit.object->name == VElementName::GIFT_BOX1 ? L0 : levelScore(hits + 2);
    return total(hit, value(hit.taker, hit.object, first, L4), hit.taker);
}

int RocketScores::GetRocketScoreForButtonChain(const Hit& hit) const {
    if (!isFirst_ || !isWaiting(hit.object) || hit.object->name != VElementName::BUTTON_CHAIN_1) return 0;
    int score = value(hit.taker, hit.object, L0, 0);
    return score > 0 ? score + GetTargetExtraScore(hit.taker) : 0;
}

int RocketScores::GetRocketScoreForPhone(const Hit& hit) const {
    // With PHONE in the goal, phones are left to GetSimpleRocketScore().
    return goal_.HasTarget(VLvTarget::PHONE) || !hit.Is(VElementGroup::PHONE)
               ? 0
               : by(L0 + GetTargetExtraScore(hit.object), L4);
}

int RocketScores::GetRocketScoreForDecorationArea(const Hit& hit) const {
    // Collectables are rated only if nothing was found before, which saves the walk up the column.
    auto collects = [&](bool found) { return found || GetRocketScoreForCollection(hit).score > 0; };
    bool serves =
        map_.hasDecorationArea() && RocketRules::IsDecorationAreaTarget(map_, hit.cell, energyBombList_, collects);
    return serves ? by(L4, L4 + 100) : 0;
}

List<RocketScores::Score> RocketScores::goalScores(const Hit& hit, bool checkPass) const {
    List<Score> all;
    auto add = [&](Score s) {
        if (s.score > 0) all.push_back(s);
    };
    // A flag rather than a call, so a goal with both kinds of box adds the box scores once.
    bool needsBoxes = false;
    for (auto& t : goal_.targets) {
        if (t.isFinished()) continue;
        switch (t.target) {
            case VLvTarget::JAM: add({GetRocketScoreForJam(hit)}); break;
            case VLvTarget::COLLECTION: add(GetRocketScoreForCollection(hit)); break;
            case VLvTarget::BUBBLE: add({GetRocketScoreForBubble(hit)}); break;
            case VLvTarget::JEWELRY_BOX:
            case VLvTarget::PACKING_BOX: needsBoxes = true; break;
            case VLvTarget::WOOD: add({GetRocketScoreForCirrusWood(hit)}); break;
            case VLvTarget::BUTTON_CHAIN: add({GetRocketScoreForButtonChainTarget(hit)}); break;
            default: add({GetSimpleRocketScore(hit, t.target)});
        }
    }
    // Boxes count even when no target asks for them, except with checkPass.
    if (!checkPass || needsBoxes) {
        add({GetRocketScoreForJewelryBox(hit)});
        add({GetRocketScoreForPackingBox(hit)});
    }
    if (!checkPass) {
        add({GetRocketScoreForShell(hit)});
        add({GetRocketScoreForGiftBox(hit)});
        add({GetRocketScoreForButtonChain(hit)});
        add({GetRocketScoreForPhone(hit)});
    }
    return all;
}

bool RocketScores::isNeedlessCover(const VEraseElement& top) const {
    // An element that belongs to no target is not a needless cover, even if it hides its cell.
    const VLvTarget counts = VTargetHelper::GetTarget(top.name);
    return top.hide_object && counts != VLvTarget::NULL_ && !goal_.HasTarget(counts);
}

int RocketScores::baseScore(const VEraseElement& top, int obstacle, int normal, int button) {
    // SHELL1 is the one obstacle without a base score. The order matters: isWaiting() is reached
    // only by what is neither an obstacle nor a normal piece.
    if (VEraseDefine::IsObstacleElement(top.group)) return top.name == VElementName::SHELL1 ? 0 : obstacle;
    if (top.group == VElementGroup::NORMAL) return normal;
    return isWaiting(&top) ? button : 0;
}
}  // namespace VMatch3
