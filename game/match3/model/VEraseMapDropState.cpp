// Where the next element of each cell comes from.
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/model/VEraseMap.h"

namespace VMatch3 {
using State = VEraseMap::VCellDropState;
static constexpr std::array feeders{VDirection::BOTTOM, VDirection::LEFT, VDirection::RIGHT,
                                    VDirection::TOP};  // in the order in which they are tried

static VDirection opposite(VDirection d) { return VEraseDefine::GetOppositeDirection(d); }

void VEraseMap::initDropDirection(const VEraseMapData& data) {
    if (data.dropDirections.empty()) return;
    for (VCoordinate co : Area().Columns()) {
        VDirection d = data.dropDirections[fileIndex(co)];
        dropDirections.Set(co, d);
        if (VEraseCell* cell = GetCell(co)) cell->loadedDirection = d;
        haveQiLang |= d != VDirection::NONE;
    }
    if (haveQiLang) initCellIndices();
}

// ---- the order in which cells are reached ----
struct VEraseMap::IndexWalk {
    VEraseMap& map;
    const bool forward;
    Set<VCoordinate> visited;

    void from(VCoordinate co, int index) {
        if (index < 1 || index > map.width * map.height) return;  // a ring, or the beginning
        visited.Add(co);
        VDirection d = map.GetCellDirection(co, true);
        if (d == VDirection::NONE) return;
        if (int old = map.cellIndices.Get(co); old < index) {
            map.cellIndices.Set(co, index);
            if (!forward) Log::Error("{0} {1} {2}", co.ToString(), index, old);
        }
        next(co, d, index);
        for (VDirection side : VEraseDefine::GetCrossDirection(d)) {
            List<VCoordinate> beside;
            for (VCoordinate p = co + side; map.IsInside(p) && map.GetCellDirection(p, true) == d; p = p + side)
                if (!visited.Has(p)) beside.push_back(p);
            for (VCoordinate p : beside)
                if (map.cellIndices.Get(p) < index) {
                    map.cellIndices.Set(p, index);
                    next(p, d, index);
                }
        }
    }
    void next(VCoordinate co, VDirection d, int index) {
        VEraseTopType type;
        VCoordinate n = forward ? co + d : map.GetTopCoordinate(co, type, false);
        VDirection dn = map.GetCellDirection(n, true);
        if (dn != VDirection::NONE && n + dn != co) from(n, forward ? index + 1 : index - 1);
    }
};
void VEraseMap::initCellIndices() {
    cellIndices = {width, height, 0};
    List<VCoordinate> starts;
    VCoordinate real;
    for (VCoordinate co : Area().Columns())
        if (IsSubAreaGenPosition(co, real)) starts.push_back(co);
    for (VCoordinate co : starts) IndexWalk{*this, true, {co}}.from(co + GetCellDirection(co, true), 1);

    starts.clear();
    for (VCoordinate co : Area().Columns()) {
        VDirection d = GetCellDirection(co, true);
        VCoordinate a = co + d;
        if (d != VDirection::NONE && IsInside(a) && GetCellDirection(a, true) == d &&
            cellIndices.Get(a) - cellIndices.Get(co) > 1)
            starts.push_back(a);
    }
    for (VCoordinate co : starts) IndexWalk{*this, false, {co}}.from(co, cellIndices.Get(co));
}

// ---- feeders ----
VCoordinate VEraseMap::GetTopCoordinate(VCoordinate co, VEraseTopType& type, bool considerWorm) const {
    type = VEraseTopType::REAL;
    const VEraseCell* cell = GetCell(co);
    if (!cell) return VCoordinate::invalid;
    if (cell->top != VCoordinate::invalid) {
        type = cell->topType;
        return cell->top;
    }
    if (VCoordinate entrance; considerWorm && hasWormHole() && GetHoleHead(co, entrance)) {
        type = VEraseTopType::TRANS;
        return entrance;
    }

    VCoordinate b = co;
    for (VDirection s : feeders) {
        VCoordinate n = co + s;
        if (s == cell->dropDirection() || GetCellDirection(n, true) != opposite(s)) continue;
        b = n;
        if (IsObjectCanLink(n) && !HasBambooBetween(n, co)) break;
    }
    if (b == co) return VCoordinate::invalid;
    for (int i = 0; i < airCells.Count() && IsAirCell(b); ++i) {
        type = VEraseTopType::AIR;
        b = GetTopAirCoordinate(b);
    }
    return IsAirCell(b) ? VCoordinate::invalid : b;
}
VCoordinate VEraseMap::GetTopAirCoordinate(VCoordinate co) const {
    VDirection d = GetCellDirection(co, true);
    for (VDirection s : feeders)
        if (s != d && GetCellDirection(co + s, true) == opposite(s)) return co + s;
    return VCoordinate::invalid;
}

VCoordinate VEraseMap::GetSourceCoord(VCoordinate co) const {
    for (int steps = width * height; steps > 0; --steps) {
        if (IsGenPosition(co)) return co;
        if (auto known = sources_.Get(co); known != VCoordinate::invalid) return known;
        VCoordinate from = VCoordinate::invalid;
        for (VDirection s : {VDirection::LEFT, VDirection::RIGHT, VDirection::TOP, VDirection::BOTTOM}) {
            const VEraseCell* n = GetCell(co + s);
            if (!n || n->dropDirection() != opposite(s) || DropState(co + s) == State::BLOCK) continue;
            from = co + s;
            break;
        }
        if (from == VCoordinate::invalid) break;
        co = from;
    }
    return VCoordinate::invalid;
}

// ---- bamboo ----
bool VEraseMap::IsCellHaveBamboo(VCoordinate co, VDirection dir) const {
    if (!IsInBox(co) || !IsInBox(co + dir)) return false;
    switch (dir) {
        case VDirection::LEFT: return bambooVList.Get(co);
        case VDirection::RIGHT: return bambooVList.Get(co + dir);
        case VDirection::TOP: return bambooHList.Get(co + dir);
        case VDirection::BOTTOM: return bambooHList.Get(co);
        default: return false;
    }
}
bool VEraseMap::IsBambooFree(VCoordinate co, VDirection dropDir, VCoordinate side, VDirection sideDir) const {
    if (!HasElementGroupByInit(VElementGroup::BAMBOO)) return true;
    bool sideways = IsCellHaveBamboo(co, sideDir) || IsCellHaveBamboo(side, dropDir);
    bool straight = IsCellHaveBamboo(side, opposite(sideDir)) || IsCellHaveBamboo(co, opposite(dropDir));
    return !(sideways && straight);
}
bool VEraseMap::isCutOff(VCoordinate co, VCoordinate top) const {  // by bamboo on the edge next to its feeder
    if (!HasElementGroupByInit(VElementGroup::BAMBOO)) return false;
    if (top.x > co.x) return bambooVList.Get(top);
    if (top.y < co.y) return bambooHList.Get(co);
    return top.x == co.x ? bambooHList.Get(top) : bambooVList.Get(co);
}

// ---- slides ----
static bool holdsSlide(const VEraseCell& cell) {
    return cell.HasElementGroup(VElementGroup::JELLY) || cell.HasElementGroup(VElementGroup::PUDDING) ||
           cell.HasElementGroup(VElementGroup::ICE);
}
static bool mayRoll(const VEraseElement& e) {
    return e.group == VElementGroup::NORMAL || VEraseDefine::IsSpecialElement(e.group);
}
bool VEraseMap::SideCellCouldFall(const VEraseCell& cell) const {
    if (extraData && extraData->EnableSlideDrop) return true;
    for (int l = 1; l < VEraseCell::LAYERS; ++l)
        if (const VEraseElement* e = cell.Get(static_cast<VElementLayer>(l)); e && mayRoll(*e))
            return !holdsSlide(cell);
    return false;
}
bool VEraseMap::CouldElementSlideDrop(const VEraseElement& e, const VEraseCell& cell) const {
    const VEraseElement* piece = e.group == VElementGroup::BUBBLE ? cell.Get(VElementLayer::OBJECT) : &e;
    return piece && mayRoll(*piece) && !holdsSlide(cell);
}

struct Diagonals {
    std::array<VDirection, 2> dir, side;
};
static const Diagonals& diagonalsOf(VDirection d) {
    static const Diagonals down{{VDirection::LEFT_TOP, VDirection::RIGHT_TOP}, {VDirection::LEFT, VDirection::RIGHT}};
    static const Diagonals up{{VDirection::LEFT_BOTTOM, VDirection::RIGHT_BOTTOM},
                              {VDirection::LEFT, VDirection::RIGHT}};
    static const Diagonals left{{VDirection::RIGHT_TOP, VDirection::RIGHT_BOTTOM},
                                {VDirection::TOP, VDirection::BOTTOM}};
    static const Diagonals right{{VDirection::LEFT_TOP, VDirection::LEFT_BOTTOM},
                                 {VDirection::TOP, VDirection::BOTTOM}};
    return d == VDirection::TOP ? up : d == VDirection::LEFT ? left : d == VDirection::RIGHT ? right : down;
}

// ---- states ----
void VEraseMap::UpdateDropState() {
    if (!std::exchange(summary.dropStatesStale, false)) return;
    dropState_.Clear(State::UNKNOW);
    sources_.Clear(VCoordinate::invalid);
    for (auto& cell : cells_)
        if (cell) cell->InitSide();
    for (bool settled = true, waiting = true; settled && waiting;) {
        settled = waiting = false;
        for (int y = height - 1; y >= 0; --y)
            for (int x = 0; x < width; ++x) {
                VCoordinate co{x, y};
                if (DropState(co) != State::UNKNOW) continue;
                State state = settle(co);
                dropState_.Set(co, state);
                (state == State::UNKNOW ? waiting : settled) = true;
            }
    }
    for (VCoordinate co : Area().Columns())  // a ring without a source
        if (DropState(co) == State::UNKNOW) dropState_.Set(co, State::BLOCK);
}

State VEraseMap::settle(VCoordinate co) {
    VEraseCell* cell = GetCell(co);
    if (!cell || !cell->canDrop) return State::BLOCK;
    if (IsGenPosition(co) && !wormHoleConnect.Has(co)) {
        sources_.Set(co, co);
        return State::FREE;
    }

    bool waiting = false;
    VEraseTopType type;
    VCoordinate top = GetTopCoordinate(co, type, true);
    bool isHole = type == VEraseTopType::TRANS;
    if (VEraseCell* feeder = GetCell(top); feeder && (isHole || !isCutOff(co, top))) {
        cell->top = top;
        cell->topType = type;
        switch (DropState(top)) {
            case State::FREE: sources_.Set(co, GetSourceCoord(top)); return State::FREE;
            case State::BLOCK: break;
            case State::UNKNOW:
                if (isHole && feeder->canDrop) {
                    feeder->feedsByContent = true;
                    return feeder->GetDropControlElement() ? State::FREE : State::BLOCK;
                }
                waiting = true;
        }
    }

    State state = State::UNKNOW;
    VDirection d = cell->dropDirection();
    auto& [diagonals, sides] = diagonalsOf(d);
    for (size_t j = 0; j < 2; ++j) {
        VCoordinate f = co + diagonals[j];
        VEraseCell* feeder = GetCell(f);
        if (!feeder || !IsBambooFree(co, d, f, sides[j])) continue;
        VDirection fd = feeder->dropDirection();
        bool headsHere = fd == d || VCoordinate::Dot(co - f, VCoordinate::zero + fd) > 0;
        if (headsHere) {
            cell->topSides[j] = f;
            cell->sideDir[j] = sides[j];
        }
        if (state == State::FREE) break;
        if (!headsHere) continue;
        if (DropState(f) == State::UNKNOW) waiting = true;
        if (DropState(f) != State::FREE) continue;
        feeder->feedsByContent = true;
        state = SideCellCouldFall(*feeder) ? State::FREE : State::BLOCK;
        if (state == State::FREE) sources_.Set(co, GetSourceCoord(f));
    }
    return state != State::UNKNOW ? state : waiting ? State::UNKNOW : State::BLOCK;
}

// On a big page the uppermost cells of an area stand in for a generation position above it, while nothing comes from
// there.
bool VEraseMap::IsSubAreaGenPosition(VCoordinate co, VCoordinate& real) const {
    real = co;
    if (IsGenPosition(co)) return true;
    if (!isBigMap()) return false;
    const VEraseCell* cell = GetAreaCell(co);
    if (!cell || cell->isFrozen || DropState(co) != State::BLOCK) return false;
    for (int y = co.y + 1; y <= areaYEnd(); ++y)
        if (IsInside({co.x, y})) return false;
    const VEraseCell* above = GetCell({co.x, area_.rightTop.y});
    if (above && !above->isFrozen && above->GetDropControlElement()) return false;
    for (real.y = co.y + 1; real.y < height; ++real.y)
        if (IsGenPosition(real)) return true;
    real = co;
    return false;
}

bool VEraseMap::IsDropStable() {
    UpdateDropState();
    for (int y = 0; y < height; ++y)
        for (int x : summary.VacantIn(y))
            if (DropState({x, y}) == State::FREE) return false;
    return true;
}
bool VEraseMap::CheckFirstDrop() {
    UpdateDropState();
    return std::ranges::none_of(cells_, [&](auto& cell) {
        return cell && DropState(cell->coordinate) == State::FREE && !cell->GetTopElement();
    });
}

void VEraseMap::DebugState() const {
    for (int y = height - 1; y >= 0; --y) {
        std::string line;
        for (int x = 0; x < width; ++x) line += NameOf(DropState({x, y})) + "\t";
        Log::Info(line);
    }
    Log::Info("=============");
}
}  // namespace VMatch3
