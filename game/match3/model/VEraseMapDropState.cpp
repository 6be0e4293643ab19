// Where the next element of each cell comes from.
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/model/VEraseMap.h"

namespace VMatch3 {
using State = VEraseMap::VCellDropState;
static constexpr std::array feeders{VDirection::BOTTOM, VDirection::LEFT, VDirection::RIGHT,
                                    VDirection::TOP};  // in the order in which they are tried

static VDirection opposite(VDirection direction) { return VEraseDefine::GetOppositeDirection(direction); }

void VEraseMap::initDropDirection(const VEraseMapData& data) {
    if (data.dropDirections.empty()) return;
    for (VCoordinate co : Area().Columns()) {
        const VDirection direction = data.dropDirections[fileIndex(co)];
        dropDirections.Set(co, direction);
        if (VEraseCell* cell = GetCell(co)) cell->loadedDirection = direction;
        haveQiLang |= direction != VDirection::NONE;
    }
    if (haveQiLang) initCellIndices();
}

// ---- the order in which cells are reached ----
// Numbers the cells along the way that pieces fall, or back against it.
struct VEraseMap::IndexWalk {
    VEraseMap& map;
    const bool forward;
    Set<VCoordinate> visited;

    void from(VCoordinate co, int index) {
        const bool isOnRing = index > map.width * map.height;
        if (index < 1 || isOnRing) return;
        visited.Add(co);
        const VDirection direction = map.GetCellDirection(co, true);
        if (direction == VDirection::NONE) return;
        if (const int before = map.cellIndices.Get(co); before < index) {
            map.cellIndices.Set(co, index);
            // Ways of different lengths meet beyond this cell: the file's author should know.
            if (!forward) Log::Error("{0} {1} {2}", co.ToString(), index, before);
        }
        goOn(co, direction, index);
        for (VDirection side : VEraseDefine::GetCrossDirection(direction)) {
            for (VCoordinate beside : unvisitedBeside(co, side, direction)) {
                if (map.cellIndices.Get(beside) >= index) continue;
                map.cellIndices.Set(beside, index);
                goOn(beside, direction, index);
            }
        }
    }

    // The cells on that side in which pieces fall in parallel.
    List<VCoordinate> unvisitedBeside(VCoordinate co, VDirection side, VDirection direction) const {
        List<VCoordinate> found;
        VCoordinate beside = co + side;
        while (map.IsInside(beside) && map.GetCellDirection(beside, true) == direction) {
            if (!visited.Has(beside)) found.push_back(beside);
            beside = beside + side;
        }
        return found;
    }

    void goOn(VCoordinate co, VDirection direction, int index) {
        VEraseTopType type;
        const VCoordinate next = forward ? co + direction : map.GetTopCoordinate(co, type, false);
        const VDirection nextDirection = map.GetCellDirection(next, true);
        const bool leadsBack = next + nextDirection == co;
        if (nextDirection != VDirection::NONE && !leadsBack) from(next, forward ? index + 1 : index - 1);
    }
};

void VEraseMap::initCellIndices() {
    cellIndices = {width, height, 0};
    List<VCoordinate> sources;
    VCoordinate real;
    for (VCoordinate co : Area().Columns())
        if (IsSubAreaGenPosition(co, real)) sources.push_back(co);
    for (VCoordinate co : sources) IndexWalk{*this, true, {co}}.from(co + GetCellDirection(co, true), 1);

    List<VCoordinate> gaps;  // a cell that comes much later than the one before it
    for (VCoordinate co : Area().Columns()) {
        const VDirection direction = GetCellDirection(co, true);
        const VCoordinate next = co + direction;
        if (direction == VDirection::NONE || !IsInside(next) || GetCellDirection(next, true) != direction) continue;
        if (cellIndices.Get(next) - cellIndices.Get(co) > 1) gaps.push_back(next);
    }
    for (VCoordinate co : gaps) IndexWalk{*this, false, {co}}.from(co, cellIndices.Get(co));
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

    VCoordinate feeder = VCoordinate::invalid;
    for (VDirection side : feeders) {
        const VCoordinate neighbor = co + side;
        if (side == cell->dropDirection() || GetCellDirection(neighbor, true) != opposite(side)) continue;
        feeder = neighbor;  // the last one serves when none is open
        if (IsObjectCanLink(neighbor) && !HasBambooBetween(neighbor, co)) break;
    }
    for (int passed = 0; passed < airCells.Count() && IsAirCell(feeder); ++passed) {
        type = VEraseTopType::AIR;
        feeder = GetTopAirCoordinate(feeder);
    }
    return IsAirCell(feeder) ? VCoordinate::invalid : feeder;
}

VCoordinate VEraseMap::GetTopAirCoordinate(VCoordinate co) const {
    const VDirection direction = GetCellDirection(co, true);
    for (VDirection side : feeders)
        if (side != direction && GetCellDirection(co + side, true) == opposite(side)) return co + side;
    return VCoordinate::invalid;
}

VCoordinate VEraseMap::GetSourceCoord(VCoordinate co) const {
    for (int steps = width * height; steps > 0; --steps) {
        if (IsGenPosition(co)) return co;
        if (auto known = sources_.Get(co); known != VCoordinate::invalid) return known;
        auto feeds = [&](VDirection side) {
            const VEraseCell* neighbor = GetCell(co + side);
            return neighbor && neighbor->dropDirection() == opposite(side) && DropState(co + side) != State::BLOCK;
        };
        const auto side = std::ranges::find_if(VEraseDefine::ALL_DIRS, feeds);
        if (side == VEraseDefine::ALL_DIRS.end()) break;
        co = co + *side;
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

// By bamboo next to its feeder. That may lie round a corner, through air, where HasBambooBetween finds none.
bool VEraseMap::isCutOff(VCoordinate co, VCoordinate top) const {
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

static bool mayRoll(const VEraseElement& element) {
    return element.group == VElementGroup::NORMAL || VEraseDefine::IsSpecialElement(element.group);
}

bool VEraseMap::SideCellCouldFall(const VEraseCell& cell) const {
    if (extraData && extraData->EnableSlideDrop) return true;
    for (int layer = 1; layer < VEraseCell::LAYERS; ++layer) {
        const VEraseElement* element = cell.Get(static_cast<VElementLayer>(layer));
        if (element && mayRoll(*element)) return !holdsSlide(cell);
    }
    return false;
}

bool VEraseMap::CouldElementSlideDrop(const VEraseElement& e, const VEraseCell& cell) const {
    const VEraseElement* piece = e.group == VElementGroup::BUBBLE ? cell.Get(VElementLayer::OBJECT) : &e;
    return piece && mayRoll(*piece) && !holdsSlide(cell);
}

// The two cells from which pieces slide into one: where they lie, and on which side of it.
struct Diagonals {
    std::array<VDirection, 2> directions, sides;
};

static const Diagonals& diagonalsOf(VDirection dropDirection) {
    using enum VDirection;
    static const Diagonals down{{LEFT_TOP, RIGHT_TOP}, {LEFT, RIGHT}};
    static const Diagonals up{{LEFT_BOTTOM, RIGHT_BOTTOM}, {LEFT, RIGHT}};
    static const Diagonals left{{RIGHT_TOP, RIGHT_BOTTOM}, {TOP, BOTTOM}};
    static const Diagonals right{{LEFT_TOP, LEFT_BOTTOM}, {TOP, BOTTOM}};
    switch (dropDirection) {
        case TOP: return up;
        case LEFT: return left;
        case RIGHT: return right;
        default: return down;
    }
}

// ---- states ----
// A cell's state follows from those of its feeders: so all are gone through until nothing more follows.
void VEraseMap::settleAll() {
    dropState_.Clear(State::UNKNOW);
    sources_.Clear(VCoordinate::invalid);
    for (auto& cell : cells_)
        if (cell) cell->InitSide();
    bool someSettled = true, someWait = true;
    while (someSettled && someWait) {
        someSettled = someWait = false;
        for (int y = height - 1; y >= 0; --y) {
            for (int x = 0; x < width; ++x) {
                const VCoordinate co{x, y};
                if (DropState(co) != State::UNKNOW) continue;
                const State state = settle(co);
                dropState_.Set(co, state);
                (state == State::UNKNOW ? someWait : someSettled) = true;
            }
        }
    }
    for (VCoordinate co : Area().Columns())  // a ring without a source
        if (DropState(co) == State::UNKNOW) dropState_.Set(co, State::BLOCK);
}

// UNKNOW as long as it depends on a feeder that is not settled yet.
State VEraseMap::settle(VCoordinate co) {
    VEraseCell* cell = GetCell(co);
    if (!cell || !cell->canDrop) return State::BLOCK;
    if (IsGenPosition(co) && !wormHoleConnect.Has(co)) {
        sources_.Set(co, co);
        return State::FREE;
    }
    bool isWaiting = false;
    if (auto state = settleFromTop(*cell, isWaiting)) return *state;
    if (auto state = settleFromSides(*cell, isWaiting)) return *state;
    return isWaiting ? State::UNKNOW : State::BLOCK;
}

// None when nothing comes from there, or not yet.
std::optional<State> VEraseMap::settleFromTop(VEraseCell& cell, bool& isWaiting) {
    const VCoordinate co = cell.coordinate;
    VEraseTopType type;
    const VCoordinate top = GetTopCoordinate(co, type, true);
    const bool isWormHole = type == VEraseTopType::TRANS;
    VEraseCell* feeder = GetCell(top);
    if (!feeder || (!isWormHole && isCutOff(co, top))) return std::nullopt;
    cell.top = top;
    cell.topType = type;
    switch (DropState(top)) {
        case State::FREE: sources_.Set(co, GetSourceCoord(top)); return State::FREE;
        case State::BLOCK: return std::nullopt;
        case State::UNKNOW: break;
    }
    if (isWormHole && feeder->canDrop) {
        feeder->feedsByContent = true;
        return feeder->GetDropControlElement() ? State::FREE : State::BLOCK;
    }
    isWaiting = true;
    return std::nullopt;
}

std::optional<State> VEraseMap::settleFromSides(VEraseCell& cell, bool& isWaiting) {
    findSideFeeders(cell);
    std::optional<State> state;
    for (VCoordinate side : cell.topSides) {
        VEraseCell* feeder = GetCell(side);
        if (!feeder) continue;
        if (DropState(side) == State::UNKNOW) isWaiting = true;
        if (DropState(side) != State::FREE) continue;
        feeder->feedsByContent = true;
        if (SideCellCouldFall(*feeder)) {
            sources_.Set(cell.coordinate, GetSourceCoord(side));
            return State::FREE;
        }
        state = State::BLOCK;  // what it holds stays there
    }
    return state;
}

void VEraseMap::findSideFeeders(VEraseCell& cell) const {
    const VCoordinate co = cell.coordinate;
    const VDirection direction = cell.dropDirection();
    const Diagonals& diagonals = diagonalsOf(direction);
    for (size_t i = 0; i < cell.topSides.size(); ++i) {
        const VCoordinate side = co + diagonals.directions[i];
        const VEraseCell* feeder = GetCell(side);
        if (!feeder || !IsBambooFree(co, direction, side, diagonals.sides[i])) continue;
        const VCoordinate step = VCoordinate::zero + feeder->dropDirection();
        const bool fallsTowardsCell = feeder->dropDirection() == direction || VCoordinate::Dot(co - side, step) > 0;
        if (!fallsTowardsCell) continue;
        cell.topSides[i] = side;
        cell.sideDir[i] = diagonals.sides[i];
    }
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
    for (int y = summary.NextVacantRow(0); y < height; y = summary.NextVacantRow(y + 1))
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
