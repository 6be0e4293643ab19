#include "game/match3/engine/VMapPickeUtil.h"

#include "game/match3/engine/VSegmentConfig.h"

namespace VMatch3::VMapPickeUtil {

// ---- lines ----
static VMapArea row(const VEraseMap& map, int y) { return {map.areaXBegin(), y, map.currentSubArea().width(), 1}; }
static VMapArea column(const VEraseMap& map, int x) { return {x, map.areaYBegin(), 1, map.currentSubArea().height()}; }
static Cells placesOf(const VMapArea& area) {
    auto all = area.Columns();
    return {all.begin(), all.end()};
}

static bool hasJam(const VEraseMap& map, const VMapArea& line) {
    return std::ranges::any_of(line.Columns(), [&](VCoordinate co) {
        const VEraseCell* cell = map.GetCell(co);
        return cell && cell->hasJam && cell->canSpreadJam;
    });
}

Cells SameLineH(const VEraseMap& map, VCoordinate co) { return placesOf(row(map, co.y)); }
Cells SameLineV(const VEraseMap& map, VCoordinate co) { return placesOf(column(map, co.x)); }
bool SameLineHHasJam(const VEraseMap& map, VCoordinate co) { return hasJam(map, row(map, co.y)); }
bool SameLineVHasJam(const VEraseMap& map, VCoordinate co) { return hasJam(map, column(map, co.x)); }

Cells SameLineWithDirection(const VEraseMap& map, VCoordinate co, VDirection dir) {
    Cells line;
    for (;;) {
        co = co + dir;
        const VEraseCell* cell = map.GetAreaCell(co);
        line.push_back(cell ? co : VCoordinate::invalid);
        if (cell ? cell->exploreBlock : !map.IsInArea(co)) return line;
    }
}

// ---- three rows and three columns ----
Cells ThreeLine(const VEraseMap& map, VCoordinate center) {
    Cells all;
    auto walk = [&](VCoordinate from, VDirection direction, auto goesOn) {
        for (VCoordinate co = from; map.IsInArea(co); co = co + direction) {
            const VEraseCell* cell = map.GetCell(co);
            if (cell && !goesOn(*cell)) return;  // gaps stop nothing
        }
    };
    auto alongRow = [&](const VEraseCell& cell) {
        const bool isInColumns = std::abs(cell.coordinate.x - center.x) <= 1;
        if (!isInColumns) all.push_back(cell.coordinate);
        return !cell.exploreBlock;
    };
    auto alongColumn = [&](const VEraseCell& cell) {
        all.push_back(cell.coordinate);
        return !cell.exploreBlock || cell.coordinate.y == center.y;
    };
    for (int lane : {-1, 0, 1}) {
        const VCoordinate inMiddleColumn{center.x, center.y + lane}, inMiddleRow{center.x + lane, center.y};
        walk(inMiddleColumn + VDirection::LEFT, VDirection::LEFT, alongRow);
        walk(inMiddleColumn + VDirection::RIGHT, VDirection::RIGHT, alongRow);
        walk(inMiddleRow, VDirection::TOP, alongColumn);
        walk(inMiddleRow + VDirection::BOTTOM, VDirection::BOTTOM, alongColumn);
    }
    return all;
}

namespace {
constexpr std::array three{0, 1, 2};

// The jam in the square around the centre of a three-line blast, from where it goes on along the lanes.
class JamInSquare {
public:
    JamInSquare(const VEraseMap& map, VCoordinate center, bool originJam) : map_(map), center_(center) {
        for (int column : three)
            for (int row : three) {
                const VEraseCell* cell = cellAt(column, row);
                has_[column][row] = cell && (cell->hasJam || originJam);
            }
        for (int row : three)  // from the middle it covers its row, then its column
            if (has_[1][row]) has_[0][row] = has_[2][row] = true;
        for (int column : three)
            if (has_[column][1]) has_[column][0] = has_[column][2] = true;
        for (int column : three)
            for (int row : three) {
                const VEraseCell* cell = cellAt(column, row);
                if (cell && cell->exploreBlock) has_[column][row] = false;
            }
    }
    bool At(int column, int row) const { return has_[column][row]; }
    Cells New() const {
        Cells cells;
        for (int column : three)
            for (int row : three) {
                const VEraseCell* cell = cellAt(column, row);
                if (cell && !cell->hasJam && At(column, row)) cells.push_back(cell->coordinate);
            }
        return cells;
    }

private:
    const VEraseCell* cellAt(int column, int row) const {
        return map_.GetCell(center_ + VCoordinate{column - 1, row - 1});
    }
    const VEraseMap& map_;
    const VCoordinate center_;
    bool has_[3][3];  // by column and row
};
}  // namespace

Cells JamThreeLine(const VEraseMap& map, VCoordinate center, bool originJam) {
    const JamInSquare jam(map, center, originJam);
    Cells all = jam.New();
    // Each lane carries the jam that it had in the square, or meets on its way.
    auto carryOn = [&](VDirection out, VCoordinate across, std::array<bool, 3> carries) {
        for (VCoordinate middle = center + out + out; map.IsInArea(middle); middle = middle + out) {
            for (int lane : three) {
                const VEraseCell* cell = map.GetCell(middle + across * (lane - 1));
                if (!cell) continue;
                bool& hasJam = carries[static_cast<size_t>(lane)];
                if (hasJam && cell->canSpreadJam) all.push_back(cell->coordinate);
                hasJam = hasJam ? !cell->exploreBlock : cell->canSpreadJam && cell->hasJam;
            }
        }
    };
    constexpr VCoordinate upwards{0, 1}, rightwards{1, 0};
    carryOn(VDirection::LEFT, upwards, {jam.At(0, 0), jam.At(0, 1), jam.At(0, 2)});
    carryOn(VDirection::RIGHT, upwards, {jam.At(2, 0), jam.At(2, 1), jam.At(2, 2)});
    carryOn(VDirection::BOTTOM, rightwards, {jam.At(0, 0), jam.At(1, 0), jam.At(2, 0)});
    carryOn(VDirection::TOP, rightwards, {jam.At(0, 2), jam.At(1, 2), jam.At(2, 2)});
    return all;
}

EraseAnimSink::Edges GetThreeLineEdges(const VEraseMap& map, const Cells& erased, VCoordinate center) {
    EraseAnimSink::Edges edges;
    auto& [left, right, bottom, top] = edges;
    left.fill(center.x);
    right.fill(center.x);
    bottom.fill(center.y);
    top.fill(center.y);
    for (VCoordinate co : erased) {
        const VCoordinate distance = co - center;
        if (std::abs(distance.y) <= 1) {
            const auto lane = static_cast<size_t>(distance.y + 1);
            left[lane] = std::min(left[lane], co.x);
            right[lane] = std::max(right[lane], co.x);
        }
        if (std::abs(distance.x) <= 1) {
            const auto lane = static_cast<size_t>(distance.x + 1);
            bottom[lane] = std::min(bottom[lane], co.y);
            top[lane] = std::max(top[lane], co.y);
        }
    }
    auto fliesOn = [&](VCoordinate co, VDirection direction) {  // nothing stops it, and nothing is left up to the edge
        const VEraseCell* last = map.GetCell(co);
        if (last && last->exploreBlock) return false;
        VCoordinate beyond = co + direction;
        while (map.IsInArea(beyond) && !map.GetCell(beyond)) beyond = beyond + direction;
        return !map.IsInArea(beyond);
    };
    const int out = VEraseConfig::segConfig().LINE_ERASE_EFFECT_OUT;
    for (size_t lane = 0; lane < left.size(); ++lane) {
        const int x = center.x - 1 + static_cast<int>(lane), y = center.y - 1 + static_cast<int>(lane);
        if (fliesOn({left[lane], y}, VDirection::LEFT)) left[lane] = map.areaXBegin() - out;
        if (fliesOn({right[lane], y}, VDirection::RIGHT)) right[lane] = map.areaXEnd() + out - 1;
        if (fliesOn({x, bottom[lane]}, VDirection::BOTTOM)) bottom[lane] = map.areaYBegin() - out;
        if (fliesOn({x, top[lane]}, VDirection::TOP)) top[lane] = map.areaYEnd() + out - 1;
    }
    return edges;
}

// ---- areas ----
// From the centre outwards: in this order pieces are hit.
static constexpr VCoordinate SUPER_BOMB_OFFSETS[] = {
    {0, 0},   {0, 1},  {0, -1}, {1, 0}, {-1, 0},  {1, 1},  {1, -1},  {-1, 1}, {-1, -1}, {0, 2},
    {0, -2},  {2, 0},  {-2, 0}, {1, 2}, {1, -2},  {-1, 2}, {-1, -2}, {2, 1},  {2, -1},  {-2, 1},
    {-2, -1}, {3, -1}, {3, 0},  {3, 1}, {-3, -1}, {-3, 0}, {-3, 1},  {-1, 3}, {0, 3},   {1, 3},
    {-1, -3}, {0, -3}, {1, -3}, {2, 2}, {2, -2},  {-2, 2}, {-2, -2}};
static constexpr std::span BOMB_OFFSETS(SUPER_BOMB_OFFSETS, 21);

static Cells around(const VEraseMap& map, VCoordinate center, std::span<const VCoordinate> offsets) {
    Cells cells;
    for (VCoordinate offset : offsets)
        if (map.IsInArea(center + offset)) cells.push_back(center + offset);
    return cells;
}

static Cells square(const VEraseMap& map, VCoordinate center, int reach) {  // the middle row, those below, those above
    Cells cells;
    auto addRow = [&](int dy) {
        for (int dx = -reach; dx <= reach; ++dx)
            if (VCoordinate co = center + VCoordinate{dx, dy}; map.IsInArea(co)) cells.push_back(co);
    };
    for (int dy = 0; dy >= -reach; --dy) addRow(dy);
    for (int dy = 1; dy <= reach; ++dy) addRow(dy);
    return cells;
}

Cells Bomb(const VEraseMap& map, VCoordinate co, bool ignoreCenter) {
    Cells cells = map.isNewBomb() ? square(map, co, 2) : around(map, co, BOMB_OFFSETS);
    if (ignoreCenter) cells.Remove(co);
    return cells;
}

Cells SuperBomb(const VEraseMap& map, VCoordinate co) {
    return map.isNewBomb() ? square(map, co, 4) : around(map, co, SUPER_BOMB_OFFSETS);
}

Cells FullScreen(const VEraseMap& map) { return placesOf(map.currentSubArea()); }

static Cells cellsAround(const VEraseMap& map, VCoordinate center, std::span<const VDirection> directions) {
    Cells cells;
    for (VDirection direction : directions)
        if (map.IsAreaInside(center + direction)) cells.push_back(center + direction);
    return cells;
}

Cells SquareArea(const VEraseMap& map, VCoordinate co) {
    constexpr std::array cross{VDirection::NONE, VDirection::LEFT, VDirection::RIGHT, VDirection::TOP,
                               VDirection::BOTTOM};
    return cellsAround(map, co, cross);
}

Cells SquareSquareArea(const VEraseMap& map, VCoordinate center) {
    return cellsAround(map, center, VEraseDefine::ALL_DIRS_BOX);
}
}  // namespace VMatch3::VMapPickeUtil
