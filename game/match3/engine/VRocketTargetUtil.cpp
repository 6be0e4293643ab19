#include "game/match3/engine/VRocketTargetUtil.h"

#include "game/match3/engine/Forecast.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/engine/VTargetHelper.h"

namespace VMatch3 {
using U2 = VRocketTargetUtil2;

// ---- what a blast would count, while the board stays as it is ----
namespace {
class Count {
public:
    Count(const VEraseMap& map, const VEraseGoal& goal) : map_(map), goal_(goal) {}

    // What leaves for good, each once.
    List<VEraseElement*> Take(const VEraseMsgResponse& r) {
        List<VEraseElement*> gone;
        auto take = [&](VEraseElement* e) {
            if (Mark(e)) gone.push_back(e);
        };
        for (VEraseElement* e : r.erases) {
            take(e);
            if (goal_.HasTarget(VLvTarget::DIAMOND) && e->name == VElementName::ICE_1) {
                VEraseElement* object = map_.GetElement(e->coordinate, VElementLayer::OBJECT);
                if (object && object->group == VElementGroup::DIAMOND) take(object);
            }
            VEraseElement* bear =
                goal_.HasTarget(VLvTarget::BEAR) ? map_.GetElement(e->coordinate, VElementLayer::BEAR) : nullptr;
            if (bear && isBare(*bear)) take(bear);
        }
        return gone;
    }
    bool Mark(VEraseElement* e) {
        if (e->GetCommonValue(VEraseElement::ROCKET_ERASED)) return false;
        e->SetCommonValue(VEraseElement::ROCKET_ERASED, 1);
        marked.push_back(e);
        return true;
    }
    int Jams(const VEraseMsgResponse& r) {
        return static_cast<int>(std::ranges::count_if(
            r.gens, [&](auto& gen) { return seen_.Add(gen.co) && Forecast::MakesJam(gen, map_); }));
    }
    // How much of what is left to do leaves, or comes down.
    int Targets(const VEraseMsgResponse& r) {
        int found = 0;
        for (const VEraseElement* e : Take(r)) {
            if (goal_.HasTarget(VTargetHelper::GetTarget(e->name))) ++found;
            if (goal_.HasTarget(VLvTarget::COLLECTION)) found += collectablesAbove(e->coordinate);
        }
        return goal_.HasTarget(VLvTarget::JAM) ? found + Jams(r) : found;
    }
    List<VEraseElement*> marked;

private:
    int collectablesAbove(VCoordinate co) const {
        constexpr int feeders = 11;
        int found = 0;
        VEraseTopType type;
        for (int passed = 0; passed <= feeders && map_.IsInArea(co); ++passed) {
            if (RocketRules::IsCollection(map_.GetElement(co, VElementLayer::OBJECT))) ++found;
            co = map_.GetTopCoordinate(co, type, false);
        }
        return found;
    }
    bool isBare(const VEraseElement& bear) const {
        return std::ranges::none_of(bear.GetCoordinates(), [&](VCoordinate co) {
            const VEraseElement* sand = map_.GetElement(co, VElementLayer::SAND);
            return sand && !sand->GetCommonValue(VEraseElement::ROCKET_ERASED);
        });
    }
    const VEraseMap& map_;
    const VEraseGoal& goal_;
    Set<VCoordinate> seen_;
};
}  // namespace

static MsgPtr blow(VCoordinate co, VMsgName msg, bool hasJam) {
    MsgPtr m = msg != MSG_NONE ? VPatternHelper::SquareCombPattern(co, msg, 0, 0)
                               : VPatternHelper::EraseSquareSquare_SingleCell(co, 0, 0);
    m->hasJam = hasJam;
    return m;
}

static bool isFreeToFall(const VEraseMap& map, VCoordinate co) {  // all the way down
    for (int steps = map.width * map.height; steps > 0 && map.IsInArea(co); --steps) {
        const VEraseElement* top = map.GetTopElement(co);
        if (top && !RocketRules::IsCollection(top) && !top->GetCommonValue(VEraseElement::ROCKET_ERASED)) return false;
        co = co + map.GetCellDirection(co, true);
    }
    return true;
}

// ---- one cell ----
int VRocketTargetUtil::GetRocketScore(VCoordinate co, bool checkPass) {
    const VEraseCell* cell = map_.GetAutoSelectWeight(co.x, co.y) > 0 ? map_.GetCell(co) : nullptr;
    if (!cell) return 0;
    constexpr int likeWood = 3;
    if (const VEraseElement* top = cell->GetTopElement()) {
        if (top->GetCommonValue(VEraseElement::ROCKET_ERASED)) return 0;
        if (isNeedlessCover(*top)) return likeWood;
    }
    Hit hit(*cell);
    int score = 0;
    for (const Score& s : goalScores(hit, checkPass)) score = std::max(score, s.score);
    const VEraseElement* top = cell->GetTopElementExceptBubble(VElementLayer::BEAR);
    if (!top) return score;
    bool isSpecial = VEraseDefine::IsSpecialElement(top->group);
    if (score >= 1) {
        if (!isSpecial) return score;
        return checkPass ? GetRocketScoreForSpecialElement(co) : L4 - 100;
    }

    score = GetRocketScoreForDecorationArea(hit);
    if (isSpecial)
        score += checkPass ? GetRocketScoreForSpecialElement(co) : 0;
    else if (top->group == VElementGroup::WOOD || top->group == VElementGroup::COLOR_BOX)
        score += likeWood;
    else if (top->name == VElementName::GIFT_BOX2 || top->name == VElementName::GIFT_BOX3)
        score += 5;
    else
        score += baseScore(*top, 2, 1, 4);
    return hit.rockets ? score / (2 * hit.rockets) : score;
}

// What a rocket would set off there. What counts is marked, so that no other cell of the request counts it again.
int VRocketTargetUtil::GetRocketScoreForSpecialElement(VCoordinate co) {
    constexpr int waves = 3;
    int score = -100;
    Count count(map_, goal_);
    {
        Forecast trial(flow_);
        Msgs wave{blow(co, MSG_NONE, hasJam_)};
        for (int i = 0; i < waves && !wave.empty(); ++i) {
            VEraseMsgResponse r;
            for (auto& m : wave) {
                flow_.DealOnePattern(*m, r);
                score += L0 * count.Targets(r);
                r.erases.Clear();
                r.gens.clear();
            }
            wave.clear();
            for (auto& m : r.patterns)
                if (!m->elements.empty() && m->elements[0] != co) wave.push_back(m);
        }
    }
    if (score >= L0)
        for (VEraseElement* e : count.marked) e->SetCommonValue(VEraseElement::ROCKET_ERASED, 1);
    return std::max(score, 0);
}

// ---- the choice ----
VRocketTargetUtil::Cells VRocketTargetUtil::GetRocketTarget(int cellNum, VMsgName msg) {
    Cells usual = choose(cellNum, {}, {});
    if (!isGoalInReach() || finishes(usual, MSG_NONE)) return usual;
    Pass pass{msg, {}};
    VMapPickeUtil::scan(map_, [&](const VEraseCell& cell) {
        const VEraseElement* e = cell.Get(VElementLayer::OBJECT);
        if (e && VEraseDefine::IsSpecialElement(e->group) && !e->isMagicTurn) pass.specials.push_back(cell.coordinate);
    });
    Cells passing;
    {
        Forecast trial(flow_);  // forgets what was marked
        passing = choose(cellNum, pass, {});
    }
    return finishes(passing, msg) ? passing : usual;
}

VRocketTargetUtil::Cells VRocketTargetUtil::choose(int cellNum, const std::optional<Pass>& pass,
                                                   const List<VElementGroup>& ignoreGroup) {
    constexpr int first = 20000000;
    const Cells cells = RocketRules::CandidateCells(map_);
    RocketRules::Candidates all;
    all.reserve(cells.size());
    auto add = [&](VCoordinate co, int score) {
        if (score > 0) all.push_back({co, score});
    };
    Cells known;
    if (pass) {
        known = pass->specials;
        for (VCoordinate co : known) add(co, GetRocketScore(co, true));
        if (VCoordinate center = combinationCenter(pass->msg); center != VCoordinate::invalid) {
            add(center, first);
            known.push_back(center);
        }
    }
    for (VCoordinate co : cells) {
        const VEraseElement* object = map_.GetElement(co, VElementLayer::OBJECT);
        if (known.Contains(co) || (object && ignoreGroup.Contains(object->group))) continue;
        const int score = GetRocketScore(co, pass.has_value());
        const bool isHitAnyway = score > 1 && map_.GetCell(co)->preEraseCount > 0;
        add(co, isHitAnyway ? score - 1 : score);
    }
    return RocketRules::PickByWeight(std::move(all), cellNum);
}

// Where the carried effect reaches the most of what is left to do.
VCoordinate VRocketTargetUtil::combinationCenter(VMsgName msg) const {
    VCoordinate best = VCoordinate::invalid;
    int most = 0;
    if (!RocketRules::IsCarried(msg)) return best;
    for (VCoordinate center : map_.currentSubArea().Rows()) {
        if (!map_.GetCell(center)) continue;
        int halves = 0;
        for (VCoordinate co : RocketRules::CarriedArea(map_, center, msg))
            halves += RocketRules::CountTargets(map_, goal_, co, msg, false) * (co == center ? 3 : 2);
        if (halves > most) {
            most = halves;
            best = center;
        }
    }
    return best;
}

// Whether the goal would be met if everything left the board. Else no rocket finishes the level, and none need be
// tried.
bool VRocketTargetUtil::isGoalInReach() {
    const List<VLevelTargetData> progress = goal_.SaveTarget();
    for (VCoordinate co : map_.Area().Columns()) {
        const VEraseCell* cell = map_.GetCell(co);
        if (!cell) continue;
        cell->Each([&](const VEraseElement& e) { goal_.CollectElement(e.name); });
        goal_.IncreaseTarget(VLvTarget::JAM, 1);
    }
    const bool isInReach = goal_.IsTargetFinished();
    goal_.LoadTarget(progress);
    return isInReach;
}

bool VRocketTargetUtil::finishes(const Cells& targets, VMsgName msg) {
    if (goal_.IsTargetFinished()) return true;
    Forecast trial(flow_);
    Msgs blows;
    for (VCoordinate co : targets) blows.push_back(blow(co, blows.empty() ? msg : MSG_NONE, hasJam_));
    List<VEraseElement*> collectables;
    VMapPickeUtil::scan(map_, [&](const VEraseCell& cell) {
        if (VEraseElement* e = cell.Get(VElementLayer::OBJECT); RocketRules::IsCollection(e)) collectables.push_back(e);
    });
    Count count(map_, goal_);
    Forecast::DealPatterns(blows, flow_, [&](const VEraseMsgResponse& r) {
        for (const VEraseElement* e : count.Take(r)) goal_.CollectElement(e->name);
        for (VEraseElement* e : collectables)
            if (isFreeToFall(map_, e->coordinate) && count.Mark(e)) goal_.CollectElement(e->name);
        goal_.IncreaseTarget(VLvTarget::JAM, count.Jams(r));
        return goal_.IsTargetFinished();
    });
    return goal_.IsTargetFinished();
}

// ---- the second generation ----
std::optional<U2::Score> U2::GetRocketScore(VCoordinate co) const {
    const VEraseCell* cell = map_.GetAutoSelectWeight(co.x, co.y) > 0 ? map_.GetCell(co) : nullptr;
    const VEraseElement* top = cell ? cell->GetTopElement() : nullptr;
    if (!top || top->GetCommonValue(VEraseElement::ROCKET_ERASED)) return std::nullopt;
    if (isNeedlessCover(*top)) return Score{L4};

    const Hit hit(*cell);
    const int offset = VEraseDefine::IsSpecialElement(top->name) ? -100 : 0;
    List<Score> all = goalScores(hit, false);
    if (const int area = GetRocketScoreForDecorationArea(hit); area > 0) all.insert(all.begin(), Score{area});
    Score best{0};
    for (size_t i = 0; i < all.size(); ++i) {
        const int score = all[i].score + offset;
        if (score <= 0) continue;
        best.score = std::max(best.score, score);
        best.weight = std::min(best.weight, all[i].weight);
        if (i > 0) best.weight /= 2;  // what serves several targets is less likely
    }
    best.weight = std::max(best.weight, 1);
    if (best.score > 0) return best;

    const VEraseElement* piece = cell->GetTopElementExceptBubble(VElementLayer::BEAR);
    if (!piece) return Score{0};
    const int score = VEraseDefine::IsSpecialElement(piece->group) ? offset : baseScore(*piece, L4, L5, L4);
    return Score{score >= 1 && hit.rockets ? score / (2 * hit.rockets) : score};
}

int U2::CheckSquareCombWeight(int weight, VMsgName msg, VCoordinate center) const {
    if (!RocketRules::IsCarried(msg)) return weight;
    int count = 0;
    for (VCoordinate co : RocketRules::CarriedArea(map_, center, msg))
        count += RocketRules::CountTargets(map_, goal_, co, msg, true);
    return std::max(weight >> std::clamp(count - 1, 0, 30), 1);
}

List<VCoordinate> U2::GetRocketTarget(int cellNum, VMsgName msg) const {
    RocketRules::Candidates all;
    for (VCoordinate co : RocketRules::CandidateCells(map_)) {
        auto s = GetRocketScore(co);
        if (!s || s->score < 1) continue;
        const bool isHitAnyway = s->score >= 2 && map_.GetCell(co)->preEraseCount > 0;
        const int score = isHitAnyway ? s->score - 1 : s->score;
        all.push_back({co, score, CheckSquareCombWeight(s->weight, msg, co)});
    }
    return RocketRules::PickByWeight(std::move(all), cellNum);
}
}  // namespace VMatch3
