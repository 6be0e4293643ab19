#include "game/match3/engine/VMapPickeUtil.h"

#include "game/match3/engine/VSegmentConfig.h"
#include "game/match3/model/VEraseRandom.h"

namespace VMatch3::VMapPickeUtil {

static bool isFree(const VEraseElement* e, VElementGroup group) {
    return e && e->group == group && !e->GetCommonValue(VEraseElement::MATCHING);
}
static void addOnce(Cells& cells, VCoordinate co) {
    if (!cells.Contains(co)) cells.push_back(co);
}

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

Cells ThreeLine(const VEraseMap& map, VCoordinate c) {
    Cells all;
    auto walk = [&](VCoordinate from, VDirection dir, auto goesOn) {  // gaps stop nothing
        for (VCoordinate co = from; map.IsInArea(co); co = co + dir)
            if (const VEraseCell* cell = map.GetCell(co); cell && !goesOn(*cell)) return;
    };
    auto alongRow = [&](const VEraseCell& cell) {  // the columns have what is near the centre
        if (std::abs(cell.coordinate.x - c.x) > 1) all.push_back(cell.coordinate);
        return !cell.exploreBlock;
    };
    auto alongColumn = [&](const VEraseCell& cell) {
        all.push_back(cell.coordinate);
        return !cell.exploreBlock || cell.coordinate.y == c.y;
    };
    for (int k : {-1, 0, 1}) {
        for (VDirection d : {VDirection::LEFT, VDirection::RIGHT}) walk(VCoordinate{c.x, c.y + k} + d, d, alongRow);
        walk({c.x + k, c.y}, VDirection::TOP, alongColumn);
        walk({c.x + k, c.y - 1}, VDirection::BOTTOM, alongColumn);
    }
    return all;
}

Cells JamThreeLine(const VEraseMap& map, VCoordinate c, bool originJam) {
    bool jam[3][3];  // around the centre, by column and row
    constexpr std::array three{0, 1, 2};
    auto cellAt = [&](int i, int j) { return map.GetCell({c.x - 1 + i, c.y - 1 + j}); };
    for (int i : three)
        for (int j : three) {
            const VEraseCell* cell = cellAt(i, j);
            jam[i][j] = cell && (cell->hasJam || originJam);
        }
    for (int j : three)
        if (jam[1][j]) jam[0][j] = jam[2][j] = true;
    for (int i : three)
        if (jam[i][1]) jam[i][0] = jam[i][2] = true;

    Cells all;
    for (int i : three)
        for (int j : three) {
            const VEraseCell* cell = cellAt(i, j);
            if (cell && cell->exploreBlock) jam[i][j] = false;
            if (cell && !cell->hasJam && jam[i][j]) all.push_back(cell->coordinate);
        }

    auto carryOn = [&](VDirection out, VCoordinate across, std::array<bool, 3> lanes) {
        for (VCoordinate middle = c + out + out; map.IsInArea(middle); middle = middle + out)
            for (int i : three) {
                const VEraseCell* cell = map.GetCell(middle + across * (i - 1));
                if (!cell) continue;
                bool& carries = lanes[static_cast<size_t>(i)];
                if (carries && cell->canSpreadJam) all.push_back(cell->coordinate);
                carries = carries ? !cell->exploreBlock : cell->canSpreadJam && cell->hasJam;
            }
    };
    carryOn(VDirection::LEFT, {0, 1}, {jam[0][0], jam[0][1], jam[0][2]});
    carryOn(VDirection::RIGHT, {0, 1}, {jam[2][0], jam[2][1], jam[2][2]});
    carryOn(VDirection::BOTTOM, {1, 0}, {jam[0][0], jam[1][0], jam[2][0]});
    carryOn(VDirection::TOP, {1, 0}, {jam[0][2], jam[1][2], jam[2][2]});
    return all;
}

EraseAnimSink::Edges GetThreeLineEdges(const VEraseMap& map, const Cells& erased, VCoordinate c) {
    EraseAnimSink::Edges edges;
    auto& [left, right, bottom, top] = edges;
    left.fill(c.x);
    right.fill(c.x);
    bottom.fill(c.y);
    top.fill(c.y);
    for (VCoordinate p : erased) {
        auto lane = [](int distance) { return static_cast<size_t>(distance + 1); };
        if (std::abs(p.y - c.y) <= 1) {
            int &l = left[lane(p.y - c.y)], &r = right[lane(p.y - c.y)];
            l = std::min(l, p.x);
            r = std::max(r, p.x);
        }
        if (std::abs(p.x - c.x) <= 1) {
            int &b = bottom[lane(p.x - c.x)], &t = top[lane(p.x - c.x)];
            b = std::min(b, p.y);
            t = std::max(t, p.y);
        }
    }
    auto fliesOn = [&](VCoordinate co, VDirection dir) {  // nothing stops it, and nothing is left up to the edge
        const VEraseCell* last = map.GetCell(co);
        if (last && last->exploreBlock) return false;
        do co = co + dir;
        while (map.IsInArea(co) && !map.GetCell(co));
        return !map.IsInArea(co);
    };
    const int out = VEraseConfig::segConfig().LINE_ERASE_EFFECT_OUT;
    for (int i = 0; i < 3; ++i) {
        auto lane = static_cast<size_t>(i);
        int x = c.x - 1 + i, y = c.y - 1 + i;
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

static Cells cellsAround(const VEraseMap& map, VCoordinate co, std::span<const VDirection> dirs) {
    Cells cells;
    for (VDirection d : dirs)
        if (map.IsAreaInside(co + d)) cells.push_back(co + d);
    return cells;
}
Cells SquareArea(const VEraseMap& map, VCoordinate co) {
    return cellsAround(
        map, co,
        std::array{VDirection::NONE, VDirection::LEFT, VDirection::RIGHT, VDirection::TOP, VDirection::BOTTOM});
}
Cells SquareSquareArea(const VEraseMap& map, VCoordinate center) {
    return cellsAround(map, center, VEraseDefine::ALL_DIRS_BOX);
}

// ---- free pieces ----
static const VEraseElement* freeObject(const VEraseCell& cell, VElementGroup group) {
    const VEraseElement* e = cell.hideObject ? nullptr : cell.Get(VElementLayer::OBJECT);
    return isFree(e, group) ? e : nullptr;
}
Cells SameColor(const VEraseMap& map, int color) {
    Cells cells;
    scan(map, [&](const VEraseCell& cell) {
        if (const VEraseElement* e = freeObject(cell, VElementGroup::NORMAL); e && e->color == color)
            cells.push_back(e->coordinate);
    });
    return cells;
}
Cells AllPaw(const VEraseMap& map) {
    Cells cells;
    scan(map, [&](const VEraseCell& cell) {
        if (const VEraseElement* e = freeObject(cell, VElementGroup::PAW)) cells.push_back(e->coordinate);
    });
    return cells;
}
Colored MaxColor(const VEraseMap& map) {
    std::array<Colored, 6> colors;
    for (int y = map.areaYEnd(); y >= map.areaYBegin(); --y)
        for (int i = 0; i < map.currentSubArea().width(); ++i) {  // from both ends to the middle: so the rays fly
            const VEraseCell* cell = map.GetCell({i % 2 ? map.areaXEnd() - i / 2 : map.areaXBegin() + i / 2, y});
            if (const VEraseElement* e = cell ? freeObject(*cell, VElementGroup::NORMAL) : nullptr)
                colors[static_cast<size_t>(e->color - 1)].cells.push_back(e->coordinate);
        }
    auto most = std::ranges::max_element(colors, {}, [](const Colored& c) { return c.cells.size(); });
    most->color = static_cast<int>(most - colors.begin()) + 1;
    return std::move(*most);
}

VEraseElement* BonusSpecial(const VEraseCell& cell) {
    VEraseElement* e = cell.isFrozen ? nullptr : cell.Get(VElementLayer::OBJECT);
    return e && VEraseDefine::IsSpecialElement(e->group) && cell.MsgTarget(MSG_BONUS_TIME) ? e : nullptr;
}

// ---- where something new comes ----
static VCoordinate oneOf(const Cells& cells) {
    return cells.empty() ? VCoordinate::invalid : VEraseRandom::RandomElement(cells);
}
template <class Weight> static VCoordinate oneOfHeaviest(const Cells& cells, Weight weight) {
    Cells heaviest;
    for (VCoordinate co : cells) {
        int more = heaviest.empty() ? 1 : weight(co) - weight(heaviest[0]);
        if (more > 0) heaviest.clear();
        if (more >= 0) heaviest.push_back(co);
    }
    return oneOf(heaviest);
}

VCoordinate CollectionGen(const VEraseMap& map, VCoordinate center, const Cells& except) {
    Cells pieces, empty;
    scan(map, [&](const VEraseCell& cell) {
        VCoordinate co = cell.coordinate;
        if (co.y == map.areaYBegin() || co == center || cell.isFrozen || map.collectPoints.Contains(co) ||
            except.Contains(co))
            return;
        const VEraseElement* top = cell.GetTopElement();
        if (!top) empty.push_back(co);
        if (isFree(top, VElementGroup::NORMAL)) pieces.push_back(co);
    });
    return oneOfHeaviest(pieces.empty() ? empty : pieces,
                         [&](VCoordinate co) { return map.GetCollectionGenWeight(co.x, co.y); });
}
VCoordinate GiftBoxDrop(const VEraseMap& map, VCoordinate center, const Cells& except) {
    Cells pieces;
    scan(map, [&](const VEraseCell& cell) {
        VCoordinate co = cell.coordinate;
        if (co != center && !cell.isFrozen && !except.Contains(co) &&
            isFree(cell.GetTopElement(), VElementGroup::NORMAL))
            pieces.push_back(co);
    });
    return oneOfHeaviest(pieces, [&](VCoordinate co) { return map.GetGiftBoxGenWeight(co.x, co.y); });
}

VCoordinate GenSpreadSand(const VEraseMap& map, const Cells& sands, const Cells& except) {
    Cells candidates;  // a cell between two sands is in it twice, and as likely
    for (VCoordinate sand : sands)
        for (VDirection d : VEraseDefine::ALL_DIRS) {
            const VEraseCell* cell = map.GetAreaCell(sand + d);
            if (cell && !cell->Get(VElementLayer::SAND) && !cell->Get(VElementLayer::SPIDER_NET) &&
                !cell->HasSpreadBlcokElement() && !except.Contains(cell->coordinate))
                candidates.push_back(cell->coordinate);
        }
    return oneOf(candidates);
}

std::optional<Freeze> GenIce(const VEraseMap& map, const Cells& icebergs, const Cells& except) {
    constexpr VCoordinate ICEBREG_OFFSETS[] = {{-1, -1}, {-1, 0}, {-1, 1}, {-1, 2}, {0, -1}, {0, 2},
                                               {1, -1},  {1, 2},  {2, -1}, {2, 0},  {2, 1},  {2, 2}};
    List<Freeze> candidates;
    for (VCoordinate iceberg : icebergs)
        for (VCoordinate offset : ICEBREG_OFFSETS) {
            const VEraseCell* cell = map.GetAreaCell(iceberg + offset);
            const VEraseElement* object = cell ? cell->Get(VElementLayer::OBJECT) : nullptr;
            if (object && object->group == VElementGroup::NORMAL && !cell->Get(VElementLayer::JELLY) &&
                !except.Contains(cell->coordinate))
                candidates.push_back({cell->coordinate, iceberg});
        }
    return candidates.empty() ? std::nullopt : std::optional(VEraseRandom::RandomElement(candidates));
}

Cells GenBubble(const VEraseMap& map) {
    constexpr size_t most = 4;
    Cells fresh, covered, again;  // from the best to the worst: without a bubble, under a cover, with one
    scan(map, [&](const VEraseCell& cell) {
        const VEraseElement* object = cell.Get(VElementLayer::OBJECT);
        if (!object || object->group != VElementGroup::NORMAL || cell.Get(VElementLayer::WOOD) ||
            cell.Get(VElementLayer::ICE))
            return;
        bool isCovered = cell.Get(VElementLayer::JELLY) || cell.Get(VElementLayer::CIRRUS);
        (isCovered ? covered : cell.Get(VElementLayer::BUBBLE) ? again : fresh).push_back(cell.coordinate);
    });
    Cells chosen;
    if (fresh.size() < most || fresh.size() + covered.size() + again.size() == most) {
        for (const Cells* cells : {&fresh, &covered, &again}) chosen.insert(chosen.end(), cells->begin(), cells->end());
        chosen.resize(std::min(chosen.size(), most));
        return chosen;
    }
    while (chosen.size() < most)
        chosen.push_back(fresh.Take(static_cast<size_t>(VEraseRandom::Range(0, fresh.Count() - 1))));
    return chosen;
}

// ---- lookups ----
Cells GetIceBergs(const VEraseMap& map) {
    Cells icebergs;
    scan(map, [&](const VEraseCell& cell) {
        const VEraseElement* e = cell.Get(VElementLayer::OBJECT);
        if (e && e->group == VElementGroup::ICEBERG) addOnce(icebergs, e->coordinate);
    });
    return icebergs;
}
Cells GetLayerOneJewelryBoxs(const VEraseMap& map) {
    constexpr std::array covers{VElementLayer::CIRRUS, VElementLayer::SPIDER_NET, VElementLayer::JELLY};
    Cells boxes;
    scan(map, [&](const VEraseCell& cell) {
        const VEraseElement* e = cell.GetTopElement(covers, VElementLayer::BEAR);
        if (e && e->name == VElementName::JEWELRY_BOX1) addOnce(boxes, e->coordinate);
    });
    return boxes;
}
Cells GetSpreadSands(const VEraseMap& map) {
    Cells sands;
    scan(map, [&](const VEraseCell& cell) {
        const VEraseElement* e = cell.Get(VElementLayer::SAND);
        if (e && e->group == VElementGroup::SPREAD_SAND) addOnce(sands, e->coordinate);
    });
    return sands;
}
List<VEraseElement*> GetEnergyBombList(const VEraseMap& map) {
    List<VEraseElement*> bombs;
    scan(map, [&](const VEraseCell& cell) {
        VEraseElement* e = cell.Get(VElementLayer::OBJECT);
        if (e && e->group == VElementGroup::ENERGY_BOMB) bombs.push_back(e);
    });
    return bombs;
}
VEraseEnergyBombElement* EneryBobm(const VEraseMap& map, const VEraseElement& e) {
    VEraseEnergyBombElement* oldest = nullptr;
    int capacity = 0;
    for (VEraseElement* object : GetEnergyBombList(map)) {
        auto* bomb = static_cast<VEraseEnergyBombElement*>(object);
        if (bomb->color != e.color || bomb->energy <= 0 || bomb->currentCell->MsgTarget(MSG_ENERGY_BOMB) != bomb)
            continue;
        if (!capacity) capacity = VTableManager::GetGameConfigByID(1)->M3EnergyBombCapacity;
        if (bomb->energy < capacity) return bomb;  // the one that others have begun to charge
        if (!oldest || bomb->id < oldest->id) oldest = bomb;
    }
    return oldest;
}

Dict<int, List<VErasePhoneElement*>> GetPhoneLines(const VEraseMap& map) {
    Dict<int, List<VErasePhoneElement*>> lines;
    scan(map, [&](const VEraseCell& cell) {
        VEraseElement* e = cell.GetTopElement();
        if (!e || e->name != VElementName::PHONE) return;
        auto* phone = static_cast<VErasePhoneElement*>(e);
        lines[phone->phoneIndex].push_back(phone);
    });
    for (auto& [index, phones] : lines) std::ranges::stable_sort(phones, {}, &VErasePhoneElement::cellIndex);
    return lines;
}

List<VEraseRopeElement::EraseRope> GetEraseRope(const VEraseMap& map, const VEraseRopeElement::Ropes& ropes) {
    using Rope = VEraseRopeElement::EraseRope;
    Dict<VCoordinate, List<Rope>> byCell;
    for (auto& rope : ropes)
        for (int i = 0; i < rope.ropeCells.Count(); ++i) {
            VCoordinate co = rope.ropeCells[static_cast<size_t>(i)];
            auto* e = static_cast<VEraseRopeElement*>(map.GetElement(co, VElementLayer::ROPE));
            if (e) byCell[co].push_back({e->group == VElementGroup::ROPE_HEAD, rope.ropeIndex, i, 0, e});
        }
    List<Rope> all;
    for (auto& [co, records] : byCell) {  // several where ropes cross
        std::ranges::stable_sort(records, {}, &Rope::ropeCellIndex);
        for (Rope& r : records) r.animationType = &r != &records.back();
        all.insert(all.end(), records.begin(), records.end());
    }
    return all;
}

VEraseElement* GetPackingBoxCenter(const VEraseMapBase& map, VCoordinate co) {
    for (VDirection d : {VDirection::NONE, VDirection::TOP, VDirection::BOTTOM, VDirection::LEFT, VDirection::RIGHT})
        if (VEraseElement* e = map.GetElement(co + d, VElementLayer::OBJECT);
            e && e->group == VElementGroup::PACKING_BOX_CENTER)
            return e;
    return nullptr;
}
Cells GetPackingBoxCos(const VEraseMapBase& map, VCoordinate co) {
    const VEraseElement* e = map.GetElement(co, VElementLayer::OBJECT);
    if (!e || (e->group != VElementGroup::PACKING_BOX_BORDER && e->group != VElementGroup::PACKING_BOX_CENTER))
        return {};
    const VEraseElement* center = GetPackingBoxCenter(map, co);
    if (!center) return {};
    VCoordinate c = center->coordinate;
    return {c, c + VDirection::TOP, c + VDirection::BOTTOM, c + VDirection::LEFT, c + VDirection::RIGHT};
}

bool IsMatchBombCenter(const VEraseMsg& msg, const VEraseElement& e, bool horizontal) {
    auto along = [&](VCoordinate co) { return horizontal ? co.x : co.y; };
    auto across = [&](VCoordinate co) { return horizontal ? co.y : co.x; };
    std::vector<int> places;  // of the matched cells on the element's line
    bool isWide = false;
    for (VCoordinate co : msg.elements) {
        isWide |= across(co) != across(msg.elements[0]);
        if (across(co) == across(e.coordinate)) places.push_back(along(co));
    }
    std::ranges::sort(places);
    places.erase(std::ranges::unique(places).begin(), places.end());
    return isWide && !places.empty() && along(e.coordinate) == places[places.size() / 2];
}

bool CanBeCleared(const VEraseMap& map, VCoordinate co) {
    const VEraseCell* cell = map.GetCell(co);
    if (!cell) return false;
    const VEraseElement* top = cell->GetTopElementExceptBubble(VElementLayer::BEAR);
    if (!top) return true;
    const VEraseElement* object = cell->Get(VElementLayer::OBJECT);
    return top->canErase && (!object || object == top);
}
}  // namespace VMatch3::VMapPickeUtil
