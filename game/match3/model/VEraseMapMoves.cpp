// Which swaps are allowed, which moves there are, and which one a hint shows.
#include "game/match3/engine/VPatternUtil.h"
#include "game/match3/engine/VSwapOverUtil.h"
#include "game/match3/engine/VTargetHelper.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/runtime/GameUtils/Random.h"

namespace VMatch3 {

// ---- HintMove ----
static void addOnce(List<VCoordinate>& all, VCoordinate co) {
    if (!all.Contains(co)) all.push_back(co);
}
List<VCoordinate> HintMove::GetCoordinatesIncludingCosListAndMoveCoses() const {
    List<VCoordinate> all = cos;
    addOnce(all, from);
    addOnce(all, to);
    return all;
}
VCoordinate HintMove::GetCoNotEraseAfterHint() const {
    if (patternName == PatternName::NONE) return VCoordinate::invalid;
    auto touches = [&](VCoordinate end, VCoordinate other) {
        return std::ranges::any_of(cos, [&](VCoordinate co) { return co != other && co.IsConnect(end); });
    };
    bool f = touches(from, to), t = touches(to, from);
    return f == t ? VCoordinate::invalid : f ? from : to;
}

// ---- swapping ----
bool VEraseMap::HasBambooBetween(VCoordinate a, VCoordinate b) const {
    if (!HasElementGroupByInit(VElementGroup::BAMBOO) || !IsInBox(a) || !IsInBox(b)) return false;
    VCoordinate d = b - a;
    if (d.x == 0 && d.y != 0) return bambooHList.Get(d.y > 0 ? b : a);
    if (d.x != 0 && d.y == 0) return bambooVList.Get(d.x > 0 ? b : a);
    return false;
}

bool VEraseMap::CanSwap(VCoordinate from, VCoordinate to) const {
    const VEraseCell *f = GetAreaCell(from), *t = GetAreaCell(to);
    if (!f || !t || !f->canSwap || !t->canSwap) return false;
    const VEraseElement *ef = f->GetOrEmpty(VElementLayer::OBJECT), *et = t->GetOrEmpty(VElementLayer::OBJECT);
    if (ef->group == VElementGroup::EMPTY && et->group == VElementGroup::EMPTY) return false;
    for (auto [cell, e] : {std::pair(f, ef), std::pair(t, et)}) {
        const VEraseElement* uppermost = cell->IsBlocked() ? cell->GetTopElement() : nullptr;
        if (cell->IsBlocked() && !(cell->IsRocketTarget() && uppermost && uppermost->group == VElementGroup::NORMAL))
            return false;
        if (e->group == VElementGroup::EMPTY && DropState(cell->coordinate) == VCellDropState::FREE)
            return false;  // something is coming
        if (e->dropInfo.hasMove() || e->IsNoRocketTargetMatching()) return false;
    }
    return !HasBambooBetween(from, to);
}

void VEraseMap::SwapElement(VCoordinate from, VCoordinate to) {
    for (int l = static_cast<int>(VElementLayer::SPIDER_NET); l <= static_cast<int>(VElementLayer::OBJECT); ++l) {
        VEraseElement *a = RemoveElement(from, static_cast<VElementLayer>(l)),
                      *b = RemoveElement(to, static_cast<VElementLayer>(l));
        if (a) SetElement(to, a, true);
        if (b) SetElement(from, b, true);
    }
}

// ---- moves ----
struct VEraseMap::Swap {
    VCoordinate from, to;
    VEraseElement &dragged, &other;
    bool matches;               // it makes a match
    const std::string& action;  // of the two pieces
    bool isSpecial() const { return action != VSwapOverUtil::DEFAULT_ACTION; }
};
// Goes through the double taps and the useful swaps of the area, each swap from both sides, until one is accepted.
template <class Tap, class Use> bool VEraseMap::anyMove(Tap tap, Use use) const {
    VPatternUtil::MoveFinder finder(*this);
    for (VCoordinate co : area_.Columns()) {
        const VEraseCell* cell = GetCell(co);
        if (!cell) continue;
        if (const VEraseElement* target = cell->MsgTarget(MSG_DOUBLE_TAP); target && tap(co, *target)) return true;
        VEraseElement* dragged = cell->GetOrEmpty(VElementLayer::OBJECT);
        for (VDirection d : VEraseDefine::ALL_DIRS) {
            const VEraseCell* beside = GetAreaCell(co + d);
            if (!beside) continue;
            VEraseElement* other = beside->GetOrEmpty(VElementLayer::OBJECT);
            Swap swap{co,
                      co + d,
                      *dragged,
                      *other,
                      finder.WouldMatch(co, co + d),
                      VSwapOverUtil::GetActionName(dragged->group, other->group)};
            if ((swap.matches || swap.isSpecial()) && CanSwap(swap.from, swap.to) && use(swap)) return true;
        }
    }
    return false;
}

bool VEraseMap::HasPossibleMove() const {
    return anyMove([](VCoordinate, const VEraseElement&) { return true; }, [](const Swap&) { return true; });
}
bool VEraseMap::HasPossibleMoveForShuff() const {
    bool without = extraData && extraData->shuffleWithOutColorErase;
    auto tap = [](VCoordinate, const VEraseElement& target) { return target.group != VElementGroup::COLOR_ERASE; };
    auto use = [&](const Swap& s) {
        if (!s.isSpecial() || !without) return true;
        bool two = s.dragged.group == VElementGroup::COLOR_ERASE && s.other.group == VElementGroup::COLOR_ERASE;
        return !two && s.action != VSwapOverUtil::ERASE_COLOR;
    };
    return anyMove(tap, use);
}

List<HintMove> VEraseMap::GetAllHintMoves() {
    List<HintMove> all;
    auto add = [&](VCoordinate from, VCoordinate to, List<VCoordinate> cos) {
        all.emplace_back(PatternName::NONE, from, to, std::move(cos));
        return false;
    };
    anyMove([&](VCoordinate co, const VEraseElement&) { return add({}, {}, {co}); }, [&](const Swap& s) {
        if (s.matches) {
            SwapElement(s.from, s.to);
            auto pattern = VPatternUtil::FindOneErasePattern(*this, {&s.dragged, &s.other});
            SwapElement(s.from, s.to);
            if (pattern) all.push_back(hintOf(*pattern, s.from, s.to));
        }
        return s.isSpecial() && add(s.from, s.to, {s.from, s.to});
    });
    return all;
}
// Of a match that exchanging c and n makes: whose piece moves where, and the cells that match with it.
HintMove VEraseMap::hintOf(const VErasePattern& pattern, VCoordinate c, VCoordinate n) {
    HintMove h(pattern.name, {}, {}, pattern.elements);
    for (VCoordinate& co : h.cos) co = co == c ? n : co == n ? c : co;  // where these pieces stand now
    for (VCoordinate co : {c, n}) {
        if (h.cos.Contains(co))
            h.from = co;
        else {
            h.cos.push_back(co);
            h.to = co;
        }
    }
    h.cos.Remove(h.from);
    return h;
}

// ---- hints ----
int VEraseMap::GetHintWeightByHintSort(PatternName pattern) const {
    auto line = [&](HintMergeType alone) {
        return hintSort_.Contains(static_cast<int>(HintMergeType::Line_HV)) ? HintMergeType::Line_HV : alone;
    };
    HintMergeType kind{};
    switch (pattern) {
        case PatternName::FIVE_ONE_LINE: kind = HintMergeType::Color; break;
        case PatternName::FOUR_ONE_LINE_H: kind = line(HintMergeType::Line_V); break;
        case PatternName::FOUR_ONE_LINE_V: kind = line(HintMergeType::Line_H); break;
        case PatternName::L_STYLE:
        case PatternName::T_STYLE:
        case PatternName::CROSS_STYLE: kind = HintMergeType::Bomb; break;
        case PatternName::SQUARE: kind = HintMergeType::Square; break;
        default: return 0;
    }
    auto at = static_cast<size_t>(hintSort_.IndexOf(static_cast<int>(kind)));
    return at < VEraseDefine::hintWeights.size() ? VEraseDefine::hintWeights[at] : 0;
}

// What the move does for the level's goal.
int VEraseMap::targetValue(const HintMove& h, const VEraseRuntimeData* runtime) const {
    if (!runtime || h.cos.empty()) return 0;
    Set<VCoordinate> reached{h.to};
    for (VCoordinate co : h.cos) {
        if (co == h.from || !IsInArea(co)) continue;
        reached.Add(co);
        for (VDirection d : {VDirection::TOP, VDirection::BOTTOM, VDirection::LEFT, VDirection::RIGHT})
            reached.Add(co + d);
    }
    int value = 0;
    for (auto& target : runtime->goal.targets) {
        VElementLayer layer = VTargetHelper::GetTargetLayer(target.target);
        if (layer == VElementLayer::NULL_) continue;
        for (VCoordinate co : reached) {
            const VEraseElement* e = GetElement(co, layer);
            if (!e || VTargetHelper::GetTarget(e->name) != target.target) continue;
            if (!VEraseDefine::IsNormalElement(e->name))
                value = 10;
            else if (h.cos.Contains(co) && co != h.to)
                value = std::max(value, runtime->goal.IsTargetFinished(target.target) ? 5 : 10);
        }
    }
    return value;
}
int VEraseMap::weightOf(const HintMove& h, const VEraseRuntimeData* runtime) const {
    int value = targetValue(h, runtime);
    if (h.patternName == PatternName::THREE) return value + 1000;
    if (h.patternName != PatternName::NONE) return value + GetHintWeightByHintSort(h.patternName);
    if (h.cos.size() < 2) return h.cos.empty() ? value : 100;
    auto special = [&](VCoordinate co) {
        const VEraseElement* e = GetElement(co, VElementLayer::OBJECT);
        return e && VEraseDefine::IsSpecialElement(e->name);
    };
    bool a = special(h.cos[0]), b = special(h.cos[1]);
    return value + (a && b ? 10000 : 101 * (a + b));
}
std::optional<HintMove> VEraseMap::GetOneMoveInPosibleMove(List<HintMove> moves,
                                                           const VEraseRuntimeData* runtime) const {
    if (moves.empty()) return std::nullopt;
    for (HintMove& h : moves) h.weight = weightOf(h, runtime);
    std::ranges::stable_sort(moves, std::greater(), &HintMove::weight);
    int best = static_cast<int>(std::ranges::count(moves, moves[0].weight, &HintMove::weight));
    return moves[static_cast<size_t>(Random::Range(0, best))];
}

std::optional<HintMove> VEraseMap::GetFirstIntroHint(VElementName name) {
    List<HintMove> all = GetAllHintMoves();
    for (const HintMove& h : all)
        for (VCoordinate co : h.cos) {
            const VEraseElement* e = GetElement(co, VElementLayer::OBJECT);
            if (h.cos.size() > 1 && co != h.from && co != h.to && e && e->name == name) return h;
        }
    return GetOneMoveInPosibleMove(std::move(all), nullptr);
}
std::optional<HintMove> VEraseMap::GetOneRandomMoveUnderOrEqualCosNum(int limit, const List<HintMove>& moves) const {
    if (limit < 4) return std::nullopt;
    List<const HintMove*> small;
    for (const HintMove& h : moves)
        if (h.patternName != PatternName::NONE && h.GetCoordinatesIncludingCosListAndMoveCoses().Count() <= limit)
            small.push_back(&h);
    if (small.empty()) return std::nullopt;
    return *VEraseRandom::RandomElement(small);
}

// ---- boosters that change pieces ----
bool VEraseMap::ShuffleToMap(const VEraseMapData& layout, List<VEraseElement*>& removed,
                             List<VEraseElement*>& created) {
    for (VCoordinate co : Area().Columns()) {
        const VEraseCell* cell = GetCell(co);
        if (!cell || !cell->CanManualShuffle) continue;
        if (VEraseElement* old = RemoveElement(co, VElementLayer::OBJECT)) removed.push_back(old);
        if (VElementName name = layout.GetElement(co); name > VElementName::RANDOM) {
            created.push_back(factory.Create(name));
            SetElement(co, created.back(), true);
        }
    }
    return true;
}

// A piece that a booster may change into a special: not covered, but for a bubble.
const VEraseElement* VEraseMap::replaceable(VCoordinate co) const {
    const VEraseCell* cell = GetCell(co);
    if (!cell || cell->isFrozen || introlCells.Contains(co)) return nullptr;
    const VEraseElement* e = cell->GetTopElement(VElementLayer::OBJECT);
    if (e && e->group == VElementGroup::BUBBLE) e = cell->Get(VElementLayer::OBJECT);
    return e ? e : cell->Empty;
}
bool VEraseMap::CheckBoosterReplace(int& count) const {
    count = 0;
    for (VCoordinate co : area_.Rows())
        if (const VEraseElement* e = replaceable(co); e && GetWeightOfCoordinate(co) > 0)
            count += e->group == VElementGroup::NORMAL || e->group == VElementGroup::EMPTY;
    return count > 10;
}

List<VCoordinate> VEraseMap::FindItemReplace(const List<VElementName>& names, bool sideBySide) {
    List<VCoordinate> candidates, picked;
    for (VCoordinate co : area_.Rows())
        if (const VEraseElement* e = replaceable(co);
            e && e->group == VElementGroup::NORMAL && GetWeightOfCoordinate(co) >= 1)
            candidates.push_back(co);
    if (candidates.empty()) return picked;

    if (int spare = candidates.Count() - names.Count(); spare >= 4) {  // leave one move as it is
        List<HintMove> moves = GetAllHintMoves();
        std::erase_if(moves, [&](const HintMove& h) {
            return std::ranges::any_of(h.GetCoordinatesIncludingCosListAndMoveCoses(), [&](VCoordinate co) {
                return candidates.Contains(co) && GetWeightOfCoordinate(co) >= 2;
            });
        });
        if (auto move = GetOneRandomMoveUnderOrEqualCosNum(spare, moves))
            for (VCoordinate co : move->GetCoordinatesIncludingCosListAndMoveCoses())
                if (co != move->GetCoNotEraseAfterHint()) candidates.Remove(co);
    }
    bool paired = !sideBySide;
    while (picked.Count() < names.Count()) {
        VCoordinate one = PickReplaceCoordinate(candidates, {}, picked);
        if (one == VCoordinate::invalid) break;
        if (paired || picked.Count() == names.Count()) continue;
        auto beside =
            std::ranges::find_if(candidates, [&](VCoordinate co) { return co.IsConnect(one) && !picked.Contains(co); });
        if (beside != candidates.end()) {
            picked.push_back(*beside);
            paired = true;
        }
    }
    return picked;
}

VCoordinate VEraseMap::PickReplaceCoordinate(const List<VCoordinate>& candidates, const List<VCoordinate>& fallback,
                                             List<VCoordinate>& picked) const {
    List<VCoordinate> free;
    for (auto* list : {&candidates, &fallback}) {
        if (free.empty())
            std::ranges::copy_if(*list, std::back_inserter(free), [&](VCoordinate co) { return !picked.Contains(co); });
    }
    if (free.empty()) return VCoordinate::invalid;
    List<int> weights;
    for (VCoordinate co : free) weights.push_back(GetWeightOfCoordinate(co));
    return picked.emplace_back(GameUtils::RandomElementByWeight(free, weights));
}
}  // namespace VMatch3
