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
    const bool fromTouches = touches(from, to), toTouches = touches(to, from);
    if (fromTouches == toTouches) return VCoordinate::invalid;
    return fromTouches ? from : to;
}

// ---- swapping ----
bool VEraseMap::HasBambooBetween(VCoordinate a, VCoordinate b) const {
    if (!HasElementGroupByInit(VElementGroup::BAMBOO) || !IsInBox(a) || !IsInBox(b)) return false;
    if (a == b) return false;
    if (a.x == b.x) return bambooHList.Get(a.y < b.y ? b : a);
    if (a.y == b.y) return bambooVList.Get(a.x < b.x ? b : a);
    return false;
}

bool VEraseMap::CanSwap(VCoordinate from, VCoordinate to) const {
    const VEraseCell *fromCell = GetAreaCell(from), *toCell = GetAreaCell(to);
    if (!fromCell || !toCell || !fromCell->canSwap || !toCell->canSwap) return false;
    const bool areBothEmpty = fromCell->GetOrEmpty(VElementLayer::OBJECT)->group == VElementGroup::EMPTY &&
                              toCell->GetOrEmpty(VElementLayer::OBJECT)->group == VElementGroup::EMPTY;
    return !areBothEmpty && isAtRest(*fromCell) && isAtRest(*toCell) && !HasBambooBetween(from, to);
}

// A piece that only a rocket is on its way to may still be moved.
bool VEraseMap::isAtRest(const VEraseCell& cell) const {
    if (cell.IsBlocked()) {
        const VEraseElement* uppermost = cell.GetTopElement();
        const bool isPlainTarget = cell.IsRocketTarget() && uppermost && uppermost->group == VElementGroup::NORMAL;
        if (!isPlainTarget) return false;
    }
    const VEraseElement& object = *cell.GetOrEmpty(VElementLayer::OBJECT);
    const bool somethingComes =
        object.group == VElementGroup::EMPTY && DropState(cell.coordinate) == VCellDropState::FREE;
    return !somethingComes && !object.dropInfo.hasMove() && !object.IsNoRocketTargetMatching();
}

// ---- moves ----
struct VEraseMap::Swap {
    VCoordinate from, to;
    VEraseElement &dragged, &other;
    bool matches;               // it makes a match
    const std::string& action;  // of the two pieces
    bool isSpecial() const { return VSwapOverUtil::HasAction(dragged.group, other.group); }
};
// Goes through the double taps and the useful swaps of the area, each swap from both sides, until one is accepted.
template <class Tap, class Use> bool VEraseMap::anyMove(Tap tap, Use use) const {
    VPatternUtil::MoveFinder finder(*this);
    for (VCoordinate co : area_.Columns()) {
        const VEraseCell* cell = GetCell(co);
        if (!cell) continue;
        if (const VEraseElement* target = cell->MsgTarget(MSG_DOUBLE_TAP); target && tap(co, *target)) return true;
        VEraseElement* dragged = cell->GetOrEmpty(VElementLayer::OBJECT);
        for (VDirection direction : VEraseDefine::ALL_DIRS) {
            const VCoordinate neighbor = co + direction;
            if (!finder.IsMove(co, neighbor)) continue;
            VEraseElement* other = GetCell(neighbor)->GetOrEmpty(VElementLayer::OBJECT);
            const std::string& action = VSwapOverUtil::GetActionName(dragged->group, other->group);
            const bool matches = finder.WouldMatch(co, neighbor) || finder.WouldMatch(neighbor, co);
            if (use(Swap{co, neighbor, *dragged, *other, matches, action})) return true;
        }
    }
    return false;
}

bool VEraseMap::HasPossibleMove() const {
    return anyMove([](VCoordinate, const VEraseElement&) { return true; }, [](const Swap&) { return true; });
}

bool VEraseMap::HasPossibleMoveForShuff() const {
    const bool withoutColorErase = extraData && extraData->shuffleWithOutColorErase;
    auto tap = [](VCoordinate, const VEraseElement& target) { return target.group != VElementGroup::COLOR_ERASE; };
    auto use = [&](const Swap& swap) {
        if (!swap.isSpecial() || !withoutColorErase) return true;
        const bool areBothColorErase =
            swap.dragged.group == VElementGroup::COLOR_ERASE && swap.other.group == VElementGroup::COLOR_ERASE;
        return !areBothColorErase && swap.action != VSwapOverUtil::ERASE_COLOR;
    };
    return anyMove(tap, use);
}

List<HintMove> VEraseMap::GetAllHintMoves() {
    constexpr bool goOn = false;
    List<HintMove> all;
    auto addTap = [&](VCoordinate co, const VEraseElement&) {
        all.emplace_back(PatternName::NONE, VCoordinate{}, VCoordinate{}, List<VCoordinate>{co});
        return goOn;
    };
    auto addSwap = [&](const Swap& swap) {
        if (swap.matches) {
            SwapElement(swap.from, swap.to);
            auto pattern = VPatternUtil::FindOneErasePattern(*this, {&swap.dragged, &swap.other});
            SwapElement(swap.from, swap.to);
            if (pattern) all.push_back(hintOf(*pattern, swap.from, swap.to));
        }
        if (swap.isSpecial())
            all.emplace_back(PatternName::NONE, swap.from, swap.to, List<VCoordinate>{swap.from, swap.to});
        return goOn;
    };
    anyMove(addTap, addSwap);
    return all;
}

// Of a match that exchanging two cells makes: whose piece moves where, and the cells that match with it.
HintMove VEraseMap::hintOf(const VErasePattern& pattern, VCoordinate one, VCoordinate other) {
    HintMove hint(pattern.name, {}, {}, pattern.elements);
    for (VCoordinate& co : hint.cos) {  // where these pieces stand now
        if (co == one)
            co = other;
        else if (co == other)
            co = one;
    }
    for (VCoordinate co : {one, other}) {
        if (hint.cos.Contains(co)) {
            hint.from = co;
        } else {
            hint.cos.push_back(co);
            hint.to = co;
        }
    }
    hint.cos.Remove(hint.from);
    return hint;
}

// ---- hints ----
int VEraseMap::GetHintWeightByHintSort(PatternName pattern) const {
    // Four in a row make a line that clears a column, and the other way round. Both may share a place.
    auto line = [&](HintMergeType alone) {
        return hintSort_.Contains(HintMergeType::Line_HV) ? HintMergeType::Line_HV : alone;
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
    const int place = hintSort_.IndexOf(kind);
    const bool hasWeight = place >= 0 && static_cast<size_t>(place) < VEraseDefine::hintWeights.size();
    return hasWeight ? VEraseDefine::hintWeights[static_cast<size_t>(place)] : 0;
}

// The cells that the move's match hits, and those beside them.
static Set<VCoordinate> reachedBy(const HintMove& hint, const VMapArea& area) {
    Set<VCoordinate> reached{hint.to};
    for (VCoordinate co : hint.cos) {
        if (co == hint.from || !area.Contains(co)) continue;
        reached.Add(co);
        for (VDirection side : VEraseDefine::ALL_DIRS) reached.Add(co + side);
    }
    return reached;
}

// What the move does for the level's goal.
int VEraseMap::targetValue(const HintMove& hint, const VEraseRuntimeData* runtime) const {
    constexpr int useful = 10, alreadyEnough = 5;
    if (!runtime || hint.cos.empty()) return 0;
    const Set<VCoordinate> reached = reachedBy(hint, area_);
    int value = 0;
    for (auto& target : runtime->goal.targets) {
        const VElementLayer layer = VTargetHelper::GetTargetLayer(target.target);
        if (layer == VElementLayer::NULL_) continue;
        for (VCoordinate co : reached) {
            const VEraseElement* element = GetElement(co, layer);
            if (!element || VTargetHelper::GetTarget(element->name) != target.target) continue;
            if (!VEraseDefine::IsNormalElement(element->name))
                value = useful;
            else if (hint.cos.Contains(co) && co != hint.to)
                value = std::max(value, runtime->goal.IsTargetFinished(target.target) ? alreadyEnough : useful);
        }
    }
    return value;
}

int VEraseMap::weightOf(const HintMove& hint, const VEraseRuntimeData* runtime) const {
    constexpr int match = 1000, tap = 100, oneSpecial = 101, twoSpecials = 10000;
    const int value = targetValue(hint, runtime);
    if (hint.patternName == PatternName::THREE) return value + match;
    if (hint.patternName != PatternName::NONE) return value + GetHintWeightByHintSort(hint.patternName);
    if (hint.cos.empty()) return value;
    if (hint.cos.size() == 1) return tap;  // whatever it hits
    auto isSpecial = [&](VCoordinate co) {
        const VEraseElement* element = GetElement(co, VElementLayer::OBJECT);
        return element && VEraseDefine::IsSpecialElement(element->name);
    };
    const int specials = isSpecial(hint.cos[0]) + isSpecial(hint.cos[1]);
    return value + (specials == 2 ? twoSpecials : specials * oneSpecial);
}

std::optional<HintMove> VEraseMap::GetOneMoveInPosibleMove(List<HintMove> moves,
                                                           const VEraseRuntimeData* runtime) const {
    if (moves.empty()) return std::nullopt;
    for (HintMove& hint : moves) hint.weight = weightOf(hint, runtime);
    std::ranges::stable_sort(moves, std::greater(), &HintMove::weight);
    const auto equallyGood = std::ranges::count(moves, moves[0].weight, &HintMove::weight);
    return moves[static_cast<size_t>(Random::Range(0, static_cast<int>(equallyGood)))];
}

std::optional<HintMove> VEraseMap::GetFirstIntroHint(VElementName name) {
    List<HintMove> all = GetAllHintMoves();
    auto matchesIt = [&](const HintMove& hint) {
        return hint.cos.size() > 1 && std::ranges::any_of(hint.cos, [&](VCoordinate co) {
            const VEraseElement* element = GetElement(co, VElementLayer::OBJECT);
            return co != hint.from && co != hint.to && element && element->name == name;
        });
    };
    auto hint = std::ranges::find_if(all, matchesIt);
    if (hint != all.end()) return *hint;
    return GetOneMoveInPosibleMove(std::move(all), nullptr);
}

std::optional<HintMove> VEraseMap::GetOneRandomMoveUnderOrEqualCosNum(int limit, const List<HintMove>& moves) const {
    constexpr int smallestMatch = 4;  // with the cell that its piece leaves
    if (limit < smallestMatch) return std::nullopt;
    List<const HintMove*> small;
    for (const HintMove& hint : moves) {
        if (hint.patternName == PatternName::NONE) continue;
        if (hint.GetCoordinatesIncludingCosListAndMoveCoses().Count() <= limit) small.push_back(&hint);
    }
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
    const VEraseElement* piece = cell->GetTopElement(VElementLayer::OBJECT);
    if (piece && piece->group == VElementGroup::BUBBLE) piece = cell->Get(VElementLayer::OBJECT);
    return piece ? piece : cell->Empty;
}

bool VEraseMap::CheckBoosterReplace(int& count) const {
    constexpr int enough = 11;
    count = 0;
    for (VCoordinate co : area_.Rows()) {
        const VEraseElement* piece = GetWeightOfCoordinate(co) > 0 ? replaceable(co) : nullptr;
        // Unlike FindItemReplace it counts places that are still empty.
        if (piece && (piece->group == VElementGroup::NORMAL || piece->group == VElementGroup::EMPTY)) ++count;
    }
    return count >= enough;
}

List<VCoordinate> VEraseMap::FindItemReplace(const List<VElementName>& names, bool sideBySide) {
    List<VCoordinate> candidates, picked;
    for (VCoordinate co : area_.Rows()) {
        const VEraseElement* piece = replaceable(co);
        if (piece && piece->group == VElementGroup::NORMAL && GetWeightOfCoordinate(co) >= 1) candidates.push_back(co);
    }
    if (candidates.empty()) return picked;
    spareOneMove(candidates, candidates.Count() - names.Count());

    bool needsPair = sideBySide;
    while (picked.Count() < names.Count()) {
        const VCoordinate one = PickReplaceCoordinate(candidates, {}, picked);
        if (one == VCoordinate::invalid) break;
        if (!needsPair || picked.Count() == names.Count()) continue;
        auto isFreeBeside = [&](VCoordinate co) { return co.IsConnect(one) && !picked.Contains(co); };
        auto beside = std::ranges::find_if(candidates, isFreeBeside);
        if (beside == candidates.end()) continue;
        picked.push_back(*beside);
        needsPair = false;
    }
    return picked;
}

// Takes a move's pieces out of the candidates, so that the boosters leave it to the player.
void VEraseMap::spareOneMove(List<VCoordinate>& candidates, int mostPieces) {
    constexpr int smallestMove = 4, preferred = 2;
    if (mostPieces < smallestMove) return;
    List<HintMove> moves = GetAllHintMoves();
    std::erase_if(moves, [&](const HintMove& hint) {
        return std::ranges::any_of(hint.GetCoordinatesIncludingCosListAndMoveCoses(), [&](VCoordinate co) {
            return candidates.Contains(co) && GetWeightOfCoordinate(co) >= preferred;
        });
    });
    auto spared = GetOneRandomMoveUnderOrEqualCosNum(mostPieces, moves);
    if (!spared) return;
    for (VCoordinate co : spared->GetCoordinatesIncludingCosListAndMoveCoses())
        if (co != spared->GetCoNotEraseAfterHint()) candidates.Remove(co);
}

VCoordinate VEraseMap::PickReplaceCoordinate(const List<VCoordinate>& candidates, const List<VCoordinate>& fallback,
                                             List<VCoordinate>& picked) const {
    auto freeOf = [&](List<VCoordinate> places) {
        std::erase_if(places, [&](VCoordinate co) { return picked.Contains(co); });
        return places;
    };
    List<VCoordinate> free = freeOf(candidates);
    if (free.empty()) free = freeOf(fallback);
    if (free.empty()) return VCoordinate::invalid;
    List<int> weights;
    for (VCoordinate co : free) weights.push_back(GetWeightOfCoordinate(co));
    return picked.emplace_back(GameUtils::RandomElementByWeight(free, weights));
}
}  // namespace VMatch3
