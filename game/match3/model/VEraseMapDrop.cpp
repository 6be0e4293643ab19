// Drop turns: pieces fall and slide by one cell, and new ones come.
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/model/VEraseMap.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/tables/VTableManager.h"

namespace VMatch3 {
using State = VEraseMap::VCellDropState;

// Turns for which a cell that passed its content on takes nothing, and a generation position makes nothing.
static constexpr uint32_t DropDelay = 3, CreateDelay = 7;

const VEraseMap::Elements& VEraseMap::DropOneSeg(bool& finished, bool inBonus) {
    UpdateDropState();
    const Elements& moved = DropOneTurn(inBonus);
    finished = IsDropStable();
    if (moved.empty()) return moved;
    auto collect = [&] {
        continueDropTimes = 0;
        CheckCollection(moved);
    };
    if (finished) collect();
    if (++continueDropTimes == height * 2) collect();
    return moved;
}

const VEraseMap::Elements& VEraseMap::DropOneTurn(bool inBonus) {
    dropList_.clear();
    Steering steering;
    std::vector<VCoordinate> candidates;  // for a slide, in this row
    for (int y = 0; y < height; ++y) {
        candidates.clear();
        for (int x : summary.VacantIn(y)) {
            VEraseCell* cell = GetCell({x, y});
            if (!cell || cell->IsBlocked() || cell->dropDelayEnd > dropTurn_) continue;
            VCoordinate real;
            if (cell->topType != VEraseTopType::TRANS && IsSubAreaGenPosition(cell->coordinate, real)) {
                if (cell->createDelayEnd <= dropTurn_) generate(*cell, real, inBonus, steering);
            } else if (!fallInto(*cell)) {
                candidates.push_back(cell->coordinate);
            }
        }
        slideInto(candidates);
    }
    ++dropTurn_;
    return dropList_;
}

// A piece moves by one cell a turn, and on only when it has landed.
bool VEraseMap::canPassOn(const VEraseCell& from, const VEraseElement& piece) const {
    return !from.IsBlocked() && !piece.GetCommonValue(VEraseElement::FALLING) && from.lastArrival != dropTurn_;
}

// False when nothing will come straight from above.
bool VEraseMap::fallInto(VEraseCell& cell) {
    VEraseCell* top = GetCell(cell.top);
    if (!top || !top->canDrop) return false;
    const VEraseElement* above = top->GetDropControlElement();
    if (!above) return top->IsBlocked() || DropState(cell.top) == State::FREE;
    if (!canPassOn(*top, *above)) return true;
    VEraseDropType kind = cell.topType == VEraseTopType::AIR     ? VEraseDropType::AIR
                          : cell.topType == VEraseTopType::TRANS ? VEraseDropType::TRANS
                                                                 : VEraseDropType::NORMAL;
    moveContent(*top, cell.coordinate, kind, [](const VEraseElement&) { return true; });
    return true;
}

void VEraseMap::slideInto(std::vector<VCoordinate>& candidates) {
    bool always = extraData && extraData->EnableSlideDrop;
    for (size_t turn = 0; turn < 2 && !candidates.empty(); ++turn) {
        size_t k = (dropTurn_ + turn) % 2;
        for (size_t i = candidates.size(); i-- > 0;) {
            VEraseCell& cell = *GetCell(candidates[i]);
            VCoordinate f = cell.topSides[k];
            VEraseCell* feeder = GetCell(f);
            if (!feeder) continue;
            VCoordinate below = f + feeder->dropDirection();
            const VEraseCell* under = GetCell(below);
            if (under && !under->GetDropControlElement() && DropState(below) == State::FREE)
                continue;  // it will fall straight
            if (!feeder->canDrop) continue;
            const VEraseElement* piece = feeder->GetDropControlElement();
            bool done = !piece && feeder->IsBlocked();
            if (piece && canPassOn(*feeder, *piece) &&
                IsBambooFree(cell.coordinate, cell.dropDirection(), f, cell.sideDir[k])) {
                moveContent(*feeder, cell.coordinate, VEraseDropType::NORMAL,
                            [&](const VEraseElement& e) { return always || CouldElementSlideDrop(e, *feeder); });
                done = true;
            }
            if (done) candidates.erase(candidates.begin() + static_cast<ptrdiff_t>(i));
        }
    }
}

template <class F> void VEraseMap::moveContent(VEraseCell& from, VCoordinate to, VEraseDropType kind, F mayMove) {
    std::array<VEraseElement*, VEraseCell::LAYERS> moving{};
    size_t count = 0;
    for (int l = static_cast<int>(VElementLayer::ROPE); l <= static_cast<int>(VElementLayer::OBJECT); ++l)
        if (VEraseElement* e = from.Get(static_cast<VElementLayer>(l)); e && mayMove(*e)) moving[count++] = e;
    for (size_t i = 0; i < count; ++i) DoOneDrop(*moving[i], from.coordinate, to, kind, false);
    from.dropDelayEnd = dropTurn_ + DropDelay;
}

void VEraseMap::DoOneDrop(VEraseElement& e, VCoordinate from, VCoordinate to, VEraseDropType kind, bool specialDrop) {
    presetPlaneTargets.Remove(from);
    presetPlaneTargets.Remove(to);
    if (kind == VEraseDropType::NORMAL && isBigMap() && IsInArea(to) && !IsInArea(from))
        kind = VEraseDropType::ENTER_SUBAREA;
    if (kind != VEraseDropType::GENERATE) RemoveElement(from, e.layer);
    e.SetCommonValue(VEraseElement::GENERATED_THIS_TURN, kind == VEraseDropType::GENERATE);
    SetElement(to, &e, true);
    GetCell(to)->lastArrival = dropTurn_;
    dropList_.push_back(&e);
    if (kind == VEraseDropType::AIR || kind == VEraseDropType::TRANS) {
        e.dropInfo.AddDrop(from, from + GetCellDirection(from, true), 1, kind);
        VCoordinate behind = kind == VEraseDropType::AIR
                                 ? GetTopAirCoordinate(to)
                                 : to + VEraseDefine::GetOppositeDirection(GetCellDirection(to, true));
        e.dropInfo.AddDrop(behind, to, 2, kind);
    } else {
        e.dropInfo.AddDrop(from, to, specialDrop, kind);
    }
}

// ---- new pieces ----
void VEraseMap::generate(VEraseCell& cell, VCoordinate real, bool inBonus, Steering& steering) {
    VCoordinate co = cell.coordinate;
    if (!steering.known) steering = steer();
    VEraseElementCreator::CreatorNormal* by = nullptr;
    bool isCycle = false;
    VElementName name = steering.name;
    if (steering.owed < 1 || creator.IsPreplacedCoord(real, inBonus))
        name = creator.DropElement(*this, real, inBonus, by, isCycle);
    else
        --steering.owed;
    std::string param = GetElementParam(name);
    bool mayCarryFork = extraData && extraData->isBakeCakeOpen && param.empty() &&
                        (name == VElementName::RANDOM || VEraseDefine::IsNormalElement(name));
    if (mayCarryFork && bakeCakeImgNum < mostForks()) {
        ++bakeCakeImgNum;
        param = VEraseDefine::bakeCakeForkElePara;
    }

    VEraseElement* piece = factory.Create(name, param);
    piece->isCycleDrop = isCycle;
    DoOneDrop(*piece, co, co, VEraseDropType::GENERATE, by && by->creatorType == CreatorType::Special);
    if (piece->group == VElementGroup::NORMAL)
        if (VElementName jelly = creator.RollJelly(co); jelly != VElementName::NULL_)
            DoOneDrop(*factory.Create(jelly), co, co, VEraseDropType::GENERATE, false);
    cell.createDelayEnd = dropTurn_ + CreateDelay;
}

int VEraseMap::mostForks() const { return VTableManager::GetGameConfigByID(1)->BakeCakeKnifeNum + 5; }

// A sub-area that is short of every colour gets enough pieces of one for a match.
VEraseMap::Steering VEraseMap::steer() {
    std::array<int, 6> count{};
    int special = 0;
    for (VCoordinate co : area_.Columns()) {
        const VEraseElement* e = GetElement(co, VElementLayer::OBJECT);
        if (!e) continue;
        if (VEraseDefine::IsNormalElement(e->name))
            ++count[static_cast<size_t>(e->name) - static_cast<size_t>(VElementName::NORMAL_A)];
        if (VEraseDefine::IsSpecialElement(e->name)) special = 1;
    }
    VElementName name = GetPossibleElementName(count);
    if (name == VElementName::NULL_) return {true, name, 0};
    return {true, name, 3 - count[static_cast<size_t>(name) - static_cast<size_t>(VElementName::NORMAL_A)] - special};
}

VElementName VEraseMap::GetPossibleElementName(const std::array<int, 6>& count) const {
    if (std::ranges::any_of(count, [](int n) { return n > 2; })) return VElementName::NULL_;
    Dict<VCoordinate, int> need;  // empty cells by the position that fills them
    for (VCoordinate co : area_.Columns()) {
        const VEraseCell* cell = GetCell(co);
        VCoordinate from = sources_.Get(co);
        if (cell && !cell->Get(VElementLayer::OBJECT) && creator.genPositions.Has(from)) ++need[from];
    }
    auto colors = VEraseDefine::normalElementNames;
    VEraseRandom::ArrayShuffle(colors);
    VElementName found = VElementName::NULL_;
    for (VElementName color : colors) {
        int sum = 0;
        for (auto& [from, empty] : need)
            if (creator.CreatorOf(from).Drops(color)) sum += empty;
        if (sum >= 3 - count[static_cast<size_t>(color) - static_cast<size_t>(VElementName::NORMAL_A)]) found = color;
    }
    return found;
}

void VEraseMap::CheckCollection(const Elements& moved) {
    auto& collection = creator.collectionCreator;
    if (!collection.needDrop()) return;
    int wanted = std::min(collection.min - CountElementOfGroup(VElementGroup::COLLECTION, VElementLayer::OBJECT),
                          collection.total - collection.droped);
    if (wanted < 1) return;
    List<VEraseElement*> fresh;
    for (VEraseElement* e : moved) {
        bool isNew = e->GetCommonValue(VEraseElement::GENERATED_THIS_TURN);
        e->SetCommonValue(VEraseElement::GENERATED_THIS_TURN, 0);
        if (isNew && e->layer == VElementLayer::OBJECT && e->dropInfo.hasMove() &&
            creator.IsCollectionGenPosition(e->dropInfo.currentMove().from))
            fresh.push_back(e);
    }
    Set<int> columns;  // one at most in each
    for (int i = 0; i < std::min(wanted, fresh.Count()); ++i) {
        VEraseElement& e = *fresh[static_cast<size_t>(i)];
        if (!columns.Add(e.coordinate.x)) continue;
        e.ReplaceElement(collection.RollName());
        collection.AddDrops(1);
    }
}

void VEraseMap::DebugMap() const {
    for (int y = height - 1; y >= 0; --y) {
        std::string line;
        for (int x = 0; x < width; ++x) {
            const VEraseElement* e = GetElement({x, y}, VElementLayer::OBJECT);
            std::string name = NameOf(e ? e->name : VElementName::NULL_);
            line += name + std::string(name.size() < 12 ? 12 - name.size() : 0, ' ') + "\t";
        }
        Log::Info(line);
    }
    Log::Info("=============");
}
}  // namespace VMatch3
