#include "game/match3/bots/DecisionSteps.h"

#include "game/match3/bots/Scoring.h"
#include "game/match3/engine/VTargetHelper.h"

namespace VMatch3 {
using namespace BotScoring;
using VEraseDefine::IsSpecialElement;

// ---- two specials swapped ----
static double valueOfSpecialSwap(const AIMove& move, const VEraseMap& map) {
    if (!IsSwap(move)) return 0;
    const VElementGroup dragged = ObjectAt(map, move.coFrom).group, other = ObjectAt(map, move.coTo).group;
    if (!IsSpecialElement(dragged) || !IsSpecialElement(other)) return 0;
    const Msgs& messages = move.msgRsp.patterns;
    auto countFrom = [&](VMsgName first, VMsgName last) {
        return std::ranges::count_if(messages, [&](const MsgPtr& m) { return m->msg >= first && m->msg <= last; });
    };
    constexpr int bonus = 5;
    double value = messages.Count();
    if (dragged == VElementGroup::COLOR_ERASE || other == VElementGroup::COLOR_ERASE)
        return value + bonus * static_cast<double>(countFrom(MSG_MAGIC_TURN_LINE, MSG_MAGIC_TURN_SQUARE));
    if (dragged == VElementGroup::SQUARE_ERASE || other == VElementGroup::SQUARE_ERASE)
        return value + bonus * static_cast<double>(countFrom(MSG_SQUARE_LINE_H, MSG_SQUARE_LINE_V));  // none for a bomb
    return value;
}

Moves VAiSpecialSwap::MakeDecision(const Moves& moves, VEraseFlow& flow) const {
    if (isWeak_) return {};
    Moves best = Highest(moves, 1, [&](const AIMove& move) { return valueOfSpecialSwap(move, flow.eraseMap()); });
    best.resize(std::min<size_t>(best.size(), 1));
    return best;
}

// ---- two specials brought together ----
// The next object above or below, across what is no cell. At the exit of a worm hole it is the one at its entrance,
// whichever way the bot looks.
static const VEraseElement* objectBeyond(const VEraseMap& map, VCoordinate co, VDirection direction) {
    VCoordinate next = map.wormHoleConnect.Get(co, VCoordinate::invalid);
    if (next == VCoordinate::invalid)
        for (next = co + direction; map.IsAirCell(next);) next = next + direction;
    return map.GetElement(next, VElementLayer::OBJECT);
}

// For each place the special right below it: a piece that falls there will touch that.
static VMapUtil<const VEraseElement*> specialsBelow(const VEraseMap& map) {
    VMapUtil<const VEraseElement*> specials(map.width, map.height, nullptr);
    for (VCoordinate co : map.Area().Columns()) {
        const VEraseElement* below = objectBeyond(map, co, VDirection::BOTTOM);
        if (below && IsSpecialElement(below->group)) specials.Set(co, below);
    }
    return specials;
}

static bool dropsSpecialOn(const VEraseElement& below, VCoordinate erased, const AIMove& move, const VEraseMap& map) {
    const VEraseElement* above = objectBeyond(map, erased, VDirection::TOP);
    if (!above) return false;
    auto fallsOnIt = [&](const VEraseElement& e) {
        return IsSpecialElement(e.group) && !move.Hits(below.coordinate) && !move.Hits(e.coordinate);
    };
    VCoordinate at = above->coordinate;
    while (above && !fallsOnIt(*above)) {  // what lies between them must go too
        at = at + VDirection::TOP;
        above = move.Hits(at) ? objectBeyond(map, at, VDirection::TOP) : nullptr;
    }
    return above;
}

Moves VAiLinkSpecial::MakeDecision(const Moves& moves, VEraseFlow& flow) const {
    const VEraseMap& map = flow.eraseMap();
    const auto specials = specialsBelow(map);
    Moves linking;
    for (auto& move : moves) {
        auto linksAt = [&](VCoordinate erased) {
            const VEraseElement* below = specials.Get(erased);
            return below && dropsSpecialOn(*below, erased, *move, map);
        };
        bool links = std::ranges::any_of(move->msgRsp.patterns, [&](const MsgPtr& message) {
            return std::ranges::any_of(message->elements, linksAt);
        });
        if (links) linking.push_back(move);
    }
    return linking;
}

// ---- new specials ----
static int valueOfShape(PatternName shape) {
    switch (shape) {
        case PatternName::FIVE_ONE_LINE: return 6;
        case PatternName::L_STYLE:
        case PatternName::T_STYLE:
        case PatternName::CROSS_STYLE: return 4;
        case PatternName::FOUR_ONE_LINE_H:
        case PatternName::FOUR_ONE_LINE_V:
        case PatternName::SQUARE: return 2;
        default: return 0;
    }
}

Moves VAiMergeSpecial::MakeDecision(const Moves& moves, VEraseFlow& flow) const {
    return Highest(moves, 1, [&](const AIMove& move) {
        double value = 0;
        if (!IsSwap(move)) return value;
        for (auto& message : move.msgRsp.patterns) {
            if (message->name == PatternName::NONE) continue;
            const VEraseElement* first = flow.eraseMap().GetElement(message->elements[0], VElementLayer::OBJECT);
            const bool firesPaw = first && first->group == VElementGroup::PAW;  // it goes off with its match
            value += valueOfShape(message->name) + firesPaw;
        }
        return value;
    });
}

Moves VAiMergeColorErase::MakeDecision(const Moves& moves, VEraseFlow&) const {
    return Highest(moves, 1, [](const AIMove& move) {
        return IsSwap(move) && std::ranges::any_of(move.msgRsp.patterns, [](const MsgPtr& message) {
            return message->name == PatternName::FIVE_ONE_LINE;
        });
    });
}

// ---- obstacles ----
int VAiObstacle::GetScore(const VEraseMap& map, const VEraseMsg& message, VCoordinate co) const {
    const VEraseCell* cell = map.GetCell(co);
    const VEraseElement* target = cell ? cell->MsgTarget(message) : nullptr;
    if (!target || !VEraseDefine::IsObstacleElement(target->group)) return 0;
    if (isWeak_ || target->group != VElementGroup::JELLY) return 1;
    const bool growsAgain = std::ranges::any_of(VEraseDefine::ALL_DIRS, [&](VDirection direction) {
        const VEraseCell* beside = map.GetAreaCell(co + direction);
        return beside && beside->GetOrEmpty(VElementLayer::OBJECT)->group == VElementGroup::ICEBERG;
    });
    return growsAgain ? 2 : 1;
}

Moves VAiObstacle::MakeDecision(const Moves& moves, VEraseFlow& flow) const {
    VEraseMap& map = flow.eraseMap();
    auto value = [&](const VEraseMsg& message, VCoordinate co) { return GetScore(map, message, co); };
    if (isWeak_) return AnyWithGoodLastCell(moves, map, value);
    return Highest(moves, 1, [&](const AIMove& move) { return SumOfCells(move, map, value); });
}

// ---- the rest ----
static int costOfSpecial(VElementGroup group) {
    switch (group) {
        case VElementGroup::COLOR_ERASE: return 10;
        case VElementGroup::LINE_H:
        case VElementGroup::LINE_V: return 5;
        case VElementGroup::BOMB: return 4;
        case VElementGroup::SQUARE_ERASE: return 3;
        default: return 0;
    }
}

static bool wantsToGo(const VEraseCell& cell, const VEraseGoal& goal) {
    for (auto& target : goal.targets) {
        const VEraseElement* e = cell.Get(VTargetHelper::GetTargetLayer(target.target));
        if (!target.isFinished() && e && VTargetHelper::GetTarget(e->name) == target.target) return true;
    }
    for (int layer = static_cast<int>(VElementLayer::CIRRUS); layer <= static_cast<int>(VElementLayer::BEAR); ++layer) {
        const VEraseElement* e = cell.Get(static_cast<VElementLayer>(layer));
        if (e && e->canDrop && VEraseDefine::IsObstacleElement(e->group)) return true;
    }
    return false;
}

static VMapUtil<int> costOfCells(const VEraseMap& map, const VEraseGoal& goal) {
    constexpr int bonusBelow = 50;
    VMapUtil<int> costs(map.width, map.height, 0);
    for (int x = 0; x < map.width; ++x) {
        int bonus = 0;
        for (int y = map.height - 1; y >= 0; --y) {
            const VEraseCell* cell = map.GetCell({x, y});
            const VEraseElement* object = cell ? cell->Get(VElementLayer::OBJECT) : nullptr;
            costs.Set(x, y, y + (object ? costOfSpecial(object->group) : 0) - bonus);
            if (cell && wantsToGo(*cell, goal)) bonus = bonusBelow;
        }
    }
    return costs;
}

Moves VAiFallback::MakeDecision(const Moves& moves, VEraseFlow& flow) const {
    if (isWeak_) return {GameUtils::RandomElement(moves)};
    const VMapUtil<int> costs = costOfCells(flow.eraseMap(), flow.runtime().goal);
    return Highest(moves, std::numeric_limits<double>::lowest(), [&](const AIMove& move) {
        double cost = 0;
        for (auto& message : move.msgRsp.patterns)
            for (VCoordinate co : message->elements) cost += costs.Get(co);
        return -cost;
    });
}
}  // namespace VMatch3
