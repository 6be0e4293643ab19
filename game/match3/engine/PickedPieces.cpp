// The pieces that specials and board rules act on, and the places where something new comes.
#include "game/match3/engine/VMapPickeUtil.h"
#include "game/match3/model/VEraseRandom.h"

namespace VMatch3::VMapPickeUtil {
static bool isFree(const VEraseElement* piece, VElementGroup group) {
    return piece && piece->group == group && !piece->GetCommonValue(VEraseElement::MATCHING);
}

// ---- free pieces ----
static const VEraseElement* freeObject(const VEraseCell& cell, VElementGroup group) {
    const VEraseElement* object = cell.hideObject ? nullptr : cell.Get(VElementLayer::OBJECT);
    return isFree(object, group) ? object : nullptr;
}

Cells SameColor(const VEraseMap& map, int color) {
    Cells cells;
    scan(map, [&](const VEraseCell& cell) {
        const VEraseElement* piece = freeObject(cell, VElementGroup::NORMAL);
        if (piece && piece->color == color) cells.push_back(piece->coordinate);
    });
    return cells;
}

Cells AllPaw(const VEraseMap& map) {
    Cells cells;
    scan(map, [&](const VEraseCell& cell) {
        if (const VEraseElement* paw = freeObject(cell, VElementGroup::PAW)) cells.push_back(paw->coordinate);
    });
    return cells;
}

// From the top down, and in each row from both ends to the middle: so the rays fly.
Colored MaxColor(const VEraseMap& map) {
    std::array<Colored, 6> colors;  // NORMAL_A to NORMAL_F
    for (int y = map.areaYEnd(); y >= map.areaYBegin(); --y) {
        for (int i = 0; i < map.currentSubArea().width(); ++i) {
            const int x = i % 2 ? map.areaXEnd() - i / 2 : map.areaXBegin() + i / 2;
            const VEraseCell* cell = map.GetCell({x, y});
            const VEraseElement* piece = cell ? freeObject(*cell, VElementGroup::NORMAL) : nullptr;
            if (piece) colors[static_cast<size_t>(piece->color - 1)].cells.push_back(piece->coordinate);
        }
    }
    auto most = std::ranges::max_element(colors, {}, [](const Colored& c) { return c.cells.size(); });
    most->color = static_cast<int>(most - colors.begin()) + 1;
    return std::move(*most);
}

VEraseElement* BonusSpecial(const VEraseCell& cell) {
    VEraseElement* object = cell.isFrozen ? nullptr : cell.Get(VElementLayer::OBJECT);
    const bool canFire = object && VEraseDefine::IsSpecialElement(object->group) && cell.MsgTarget(MSG_BONUS_TIME);
    return canFire ? object : nullptr;
}

// ---- where something new comes ----
static VCoordinate oneOf(const Cells& cells) {
    return cells.empty() ? VCoordinate::invalid : VEraseRandom::RandomElement(cells);
}

template <class Weight> static VCoordinate oneOfHeaviest(const Cells& cells, Weight weight) {
    Cells heaviest;
    for (VCoordinate co : cells) {
        if (!heaviest.empty() && weight(co) < weight(heaviest[0])) continue;
        if (!heaviest.empty() && weight(co) > weight(heaviest[0])) heaviest.clear();
        heaviest.push_back(co);
    }
    return oneOf(heaviest);
}

VCoordinate CollectionGen(const VEraseMap& map, VCoordinate center, const Cells& except) {
    Cells pieces, empty;
    scan(map, [&](const VEraseCell& cell) {
        const VCoordinate co = cell.coordinate;
        const bool isEndOfItsWay = co.y == map.areaYBegin() || map.collectPoints.Contains(co);
        if (isEndOfItsWay || co == center || cell.isFrozen || except.Contains(co)) return;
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
    auto canTakeSand = [&](const VEraseCell& cell) {
        return !cell.Get(VElementLayer::SAND) && !cell.Get(VElementLayer::SPIDER_NET) &&
               !cell.HasSpreadBlcokElement() && !except.Contains(cell.coordinate);
    };
    for (VCoordinate sand : sands) {
        for (VDirection side : VEraseDefine::ALL_DIRS) {
            const VEraseCell* cell = map.GetAreaCell(sand + side);
            if (cell && canTakeSand(*cell)) candidates.push_back(cell->coordinate);
        }
    }
    return oneOf(candidates);
}

std::optional<Freeze> GenIce(const VEraseMap& map, const Cells& icebergs, const Cells& except) {
    // The ring around an iceberg, seen from its lower left cell.
    constexpr VCoordinate ICEBREG_OFFSETS[] = {{-1, -1}, {-1, 0}, {-1, 1}, {-1, 2}, {0, -1}, {0, 2},
                                               {1, -1},  {1, 2},  {2, -1}, {2, 0},  {2, 1},  {2, 2}};
    List<Freeze> candidates;
    auto canFreeze = [&](const VEraseCell& cell) {
        return cell.HasNormalElement() && !cell.Get(VElementLayer::JELLY) && !except.Contains(cell.coordinate);
    };
    for (VCoordinate iceberg : icebergs) {
        for (VCoordinate offset : ICEBREG_OFFSETS) {
            const VEraseCell* cell = map.GetAreaCell(iceberg + offset);
            if (cell && canFreeze(*cell)) candidates.push_back({cell->coordinate, iceberg});
        }
    }
    return candidates.empty() ? std::nullopt : std::optional(VEraseRandom::RandomElement(candidates));
}

Cells GenBubble(const VEraseMap& map) {
    constexpr size_t most = 4;
    Cells fresh, covered, again;  // from the best to the worst: without a bubble, under a cover, with one
    scan(map, [&](const VEraseCell& cell) {
        const VEraseElement* object = cell.Get(VElementLayer::OBJECT);
        if (!object || object->group != VElementGroup::NORMAL) return;
        if (cell.Get(VElementLayer::WOOD) || cell.Get(VElementLayer::ICE)) return;
        if (cell.Get(VElementLayer::JELLY) || cell.Get(VElementLayer::CIRRUS))
            covered.push_back(cell.coordinate);
        else if (cell.Get(VElementLayer::BUBBLE))
            again.push_back(cell.coordinate);
        else
            fresh.push_back(cell.coordinate);
    });
    Cells chosen;
    // Lots are drawn only among fresh ones, and not when there is a bubble for every piece.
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
// Each element once, however many cells it covers.
template <class Find> static Cells placesOfFound(const VEraseMap& map, Find find) {
    Cells places;
    scan(map, [&](const VEraseCell& cell) {
        const VEraseElement* e = find(cell);
        if (e && !places.Contains(e->coordinate)) places.push_back(e->coordinate);
    });
    return places;
}

static Cells placesOfGroup(const VEraseMap& map, VElementLayer layer, VElementGroup group) {
    if (!map.summary.Count(group)) return {};
    return placesOfFound(map, [&](const VEraseCell& cell) {
        const VEraseElement* e = cell.Get(layer);
        return e && e->group == group ? e : nullptr;
    });
}

Cells GetIceBergs(const VEraseMap& map) { return placesOfGroup(map, VElementLayer::OBJECT, VElementGroup::ICEBERG); }

Cells GetSpreadSands(const VEraseMap& map) {
    return placesOfGroup(map, VElementLayer::SAND, VElementGroup::SPREAD_SAND);
}

Cells GetLayerOneJewelryBoxs(const VEraseMap& map) {
    if (!map.summary.Count(VElementGroup::JEWELRY_BOX)) return {};
    constexpr std::array covers{VElementLayer::CIRRUS, VElementLayer::SPIDER_NET, VElementLayer::JELLY};
    return placesOfFound(map, [&](const VEraseCell& cell) {
        const VEraseElement* e = cell.GetTopElement(covers, VElementLayer::BEAR);
        return e && e->name == VElementName::JEWELRY_BOX1 ? e : nullptr;
    });
}

List<VEraseElement*> GetEnergyBombList(const VEraseMap& map) {
    List<VEraseElement*> bombs;
    if (!map.summary.Count(VElementGroup::ENERGY_BOMB)) return bombs;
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
        const bool takesEnergy =
            bomb->color == e.color && bomb->energy > 0 && bomb->currentCell->MsgTarget(MSG_ENERGY_BOMB) == bomb;
        if (!takesEnergy) continue;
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
        if (!e || !VEraseDefine::IsPhone(e->name)) return;
        auto* phone = static_cast<VErasePhoneElement*>(e);
        lines[phone->phoneIndex].push_back(phone);
    });
    for (auto& [index, phones] : lines) std::ranges::stable_sort(phones, {}, &VErasePhoneElement::cellIndex);
    return lines;
}

List<VEraseRopeElement::EraseRope> GetEraseRope(const VEraseMap& map, const VEraseRopeElement::Ropes& ropes) {
    using Rope = VEraseRopeElement::EraseRope;
    Dict<VCoordinate, List<Rope>> byCell;
    for (auto& rope : ropes) {
        for (int i = 0; i < rope.ropeCells.Count(); ++i) {
            const VCoordinate co = rope.ropeCells[static_cast<size_t>(i)];
            auto* piece = static_cast<VEraseRopeElement*>(map.GetElement(co, VElementLayer::ROPE));
            if (!piece) continue;
            const bool isHead = piece->group == VElementGroup::ROPE_HEAD;
            byCell[co].push_back({isHead, rope.ropeIndex, i, 0, piece});
        }
    }
    List<Rope> all;
    for (auto& [co, crossing] : byCell) {  // several where ropes cross
        std::ranges::stable_sort(crossing, {}, &Rope::ropeCellIndex);
        for (Rope& rope : crossing) rope.animationType = &rope != &crossing.back();  // with the last the piece goes
        all.insert(all.end(), crossing.begin(), crossing.end());
    }
    return all;
}

VEraseElement* GetPackingBoxCenter(const VEraseMapBase& map, VCoordinate co) {
    using enum VDirection;
    for (VDirection side : {NONE, TOP, BOTTOM, LEFT, RIGHT}) {
        VEraseElement* object = map.GetElement(co + side, VElementLayer::OBJECT);
        if (object && object->group == VElementGroup::PACKING_BOX_CENTER) return object;
    }
    return nullptr;
}

Cells GetPackingBoxCos(const VEraseMapBase& map, VCoordinate co) {
    using enum VDirection;
    const VEraseElement* part = map.GetElement(co, VElementLayer::OBJECT);
    const bool isBox =
        part && (part->group == VElementGroup::PACKING_BOX_BORDER || part->group == VElementGroup::PACKING_BOX_CENTER);
    const VEraseElement* center = isBox ? GetPackingBoxCenter(map, co) : nullptr;
    if (!center) return {};
    const VCoordinate middle = center->coordinate;
    return {middle, middle + TOP, middle + BOTTOM, middle + LEFT, middle + RIGHT};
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
