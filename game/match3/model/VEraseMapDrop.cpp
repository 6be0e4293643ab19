// Drop turns: pieces fall and slide by one cell, and new ones come.
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/model/VEraseMap.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/tables/VTableManager.h"

namespace VMatch3 {
using State = VEraseMap::VCellDropState;

// Turns until a cell that passed its content on takes something again, and until a generation position makes more.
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
    if (++continueDropTimes == height * 2) collect();  // a long fall gets its collectables on the way
    return moved;
}

const VEraseMap::Elements& VEraseMap::DropOneTurn(bool inBonus) {
    dropList_.clear();
    Steering steering;
    std::vector<VCoordinate> candidates;  // for a slide, in this row
    for (int y = summary.NextVacantRow(0); y < height; y = summary.NextVacantRow(y + 1)) {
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
        if (!candidates.empty()) slideInto(candidates);
    }
    ++dropTurn_;
    return dropList_;
}

// A piece moves by one cell a turn, and on only when it has landed.
bool VEraseMap::canPassOn(const VEraseCell& from, const VEraseElement& piece) const {
    return !from.IsBlocked() && !piece.GetCommonValue(VEraseElement::FALLING) && from.lastArrival != dropTurn_;
}

static VEraseDropType kindOfFall(VEraseTopType from) {
    switch (from) {
        case VEraseTopType::AIR: return VEraseDropType::AIR;
        case VEraseTopType::TRANS: return VEraseDropType::TRANS;
        default: return VEraseDropType::NORMAL;
    }
}

// False when nothing will come straight from above.
bool VEraseMap::fallInto(VEraseCell& cell) {
    VEraseCell* top = GetCell(cell.top);
    if (!top || !top->canDrop) return false;
    const VEraseElement* above = top->GetDropControlElement();
    if (!above) return top->IsBlocked() || DropState(cell.top) == State::FREE;
    if (!canPassOn(*top, *above)) return true;
    moveContent(*top, cell.coordinate, kindOfFall(cell.topType), [](const VEraseElement&) { return true; });
    return true;
}

// Cells that nothing falls into take from one side, and what is left of them from the other. The sides take turns.
void VEraseMap::slideInto(std::vector<VCoordinate>& candidates) {
    for (uint32_t attempt = 0; attempt < 2; ++attempt) {
        const size_t side = (dropTurn_ + attempt) % 2;
        for (size_t i = candidates.size(); i-- > 0;) {
            VEraseCell& cell = *GetCell(candidates[i]);
            if (slideFrom(side, cell)) candidates.erase(candidates.begin() + static_cast<ptrdiff_t>(i));
        }
    }
}

// False when the other side may be tried.
bool VEraseMap::slideFrom(size_t side, VEraseCell& cell) {
    const VCoordinate from = cell.topSides[side];
    VEraseCell* feeder = GetCell(from);
    if (!feeder || !feeder->canDrop || isFreeBelow(*feeder)) return false;
    const VEraseElement* piece = feeder->GetDropControlElement();
    if (!piece) return feeder->IsBlocked();
    const bool isOpen = IsBambooFree(cell.coordinate, cell.dropDirection(), from, cell.sideDir[side]);
    if (!isOpen || !canPassOn(*feeder, *piece)) return false;
    const bool anySlides = extraData && extraData->EnableSlideDrop;
    moveContent(*feeder, cell.coordinate, VEraseDropType::NORMAL,
                [&](const VEraseElement& element) { return anySlides || CouldElementSlideDrop(element, *feeder); });
    return true;
}

// What it holds will fall straight on.
bool VEraseMap::isFreeBelow(const VEraseCell& cell) const {
    const VCoordinate below = cell.coordinate + cell.dropDirection();
    const VEraseCell* next = GetCell(below);
    return next && !next->GetDropControlElement() && DropState(below) == State::FREE;
}

template <class F> void VEraseMap::moveContent(VEraseCell& from, VCoordinate to, VEraseDropType kind, F mayMove) {
    std::array<VEraseElement*, VEraseCell::LAYERS> moving{};  // chosen before the first one leaves; a net stays
    size_t count = 0;
    for (int layer = static_cast<int>(VElementLayer::ROPE); layer <= static_cast<int>(VElementLayer::OBJECT); ++layer) {
        VEraseElement* element = from.Get(static_cast<VElementLayer>(layer));
        if (element && mayMove(*element)) moving[count++] = element;
    }
    for (size_t i = 0; i < count; ++i) DoOneDrop(*moving[i], from.coordinate, to, kind, false);
    from.dropDelayEnd = dropTurn_ + DropDelay;
}

void VEraseMap::DoOneDrop(VEraseElement& e, VCoordinate from, VCoordinate to, VEraseDropType kind, bool specialDrop) {
    presetPlaneTargets.Remove(from);
    presetPlaneTargets.Remove(to);
    if (kind == VEraseDropType::NORMAL && isBigMap() && IsInArea(to) && !IsInArea(from))
        kind = VEraseDropType::ENTER_SUBAREA;
    if (kind != VEraseDropType::GENERATE) GetCell(from)->Remove(e.layer);
    e.SetCommonValue(VEraseElement::GENERATED_THIS_TURN, kind == VEraseDropType::GENERATE);
    e.coordinate = to;
    VEraseCell& cell = *GetCell(to);
    cell.Set(e.layer, &e);
    cell.lastArrival = dropTurn_;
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
    const VCoordinate co = cell.coordinate;
    if (!steering.known) steering = steer();
    VEraseElementCreator::CreatorNormal* by = nullptr;
    bool isCycle = false;
    VElementName name = steering.name;
    const bool isSteered = steering.owed >= 1 && !creator.IsPreplacedCoord(real, inBonus);
    if (isSteered)  // no limit counts it
        --steering.owed;
    else
        name = creator.DropElement(*this, real, inBonus, by, isCycle);

    VEraseElement* piece = factory.Create(name, paramOfNewPiece(name));
    piece->isCycleDrop = isCycle;
    DoOneDrop(*piece, co, co, VEraseDropType::GENERATE, by && by->creatorType == CreatorType::Special);
    if (piece->group == VElementGroup::NORMAL) {
        const VElementName jelly = creator.RollJelly(co);
        if (jelly != VElementName::NULL_) DoOneDrop(*factory.Create(jelly), co, co, VEraseDropType::GENERATE, false);
    }
    cell.createDelayEnd = dropTurn_ + CreateDelay;
}

// Some pieces carry the forks of the event in which levels bake cakes.
std::string VEraseMap::paramOfNewPiece(VElementName name) {
    const std::string param = GetElementParam(name);
    const bool isPlain = param.empty() && (name == VElementName::RANDOM || VEraseDefine::IsNormalElement(name));
    if (!isPlain || !extraData || !extraData->isBakeCakeOpen || bakeCakeImgNum >= mostForks()) return param;
    ++bakeCakeImgNum;
    return VEraseDefine::bakeCakeForkElePara;
}

int VEraseMap::forksToCollect() { return VTableManager::GetGameConfigByID(1)->BakeCakeKnifeNum; }

constexpr int PIECES_OF_A_MATCH = 3;

static size_t indexOf(VElementName color) {
    return static_cast<size_t>(color) - static_cast<size_t>(VElementName::NORMAL_A);
}

// A sub-area that is short of every colour gets enough pieces of one for a match. A special piece serves as one of
// them.
VEraseMap::Steering VEraseMap::steer() {
    std::array<int, 6> counts{};
    bool hasSpecial = false;
    for (VCoordinate co : area_.Columns()) {
        const VEraseElement* element = GetElement(co, VElementLayer::OBJECT);
        if (!element) continue;
        const bool isEnough =
            VEraseDefine::IsNormalElement(element->name) && ++counts[indexOf(element->name)] == PIECES_OF_A_MATCH;
        if (isEnough) return {true, VElementName::NULL_, 0};
        if (VEraseDefine::IsSpecialElement(element->name)) hasSpecial = true;
    }
    const VElementName color = GetPossibleElementName(counts);
    if (color == VElementName::NULL_) return {true, color, 0};
    return {true, color, PIECES_OF_A_MATCH - counts[indexOf(color)] - hasSpecial};
}

VElementName VEraseMap::GetPossibleElementName(const std::array<int, 6>& counts) const {
    if (std::ranges::max(counts) >= PIECES_OF_A_MATCH) return VElementName::NULL_;
    Dict<VCoordinate, int> emptyCells;  // by the position that fills them
    for (VCoordinate co : area_.Columns()) {
        const VEraseCell* cell = GetCell(co);
        const VCoordinate source = sources_.Get(co);
        if (cell && !cell->Get(VElementLayer::OBJECT) && creator.genPositions.Has(source)) ++emptyCells[source];
    }
    auto colors = VEraseDefine::normalElementNames;
    VEraseRandom::ArrayShuffle(colors);
    VElementName found = VElementName::NULL_;
    for (VElementName color : colors) {
        int room = 0;
        for (auto& [source, count] : emptyCells)
            if (creator.CreatorOf(source).Drops(color)) room += count;
        if (counts[indexOf(color)] + room >= PIECES_OF_A_MATCH) found = color;  // any will do: they are shuffled
    }
    return found;
}

void VEraseMap::CheckCollection(const Elements& moved) {
    auto& collection = creator.collectionCreator;
    if (!collection.needDrop()) return;
    const int onBoard = CountElementOfGroup(VElementGroup::COLLECTION, VElementLayer::OBJECT);
    const int wanted = std::min(collection.min - onBoard, collection.total - collection.droped);
    if (wanted < 1) return;
    List<VEraseElement*> fresh;
    for (VEraseElement* element : moved) {
        const bool isNew = element->GetCommonValue(VEraseElement::GENERATED_THIS_TURN);
        element->SetCommonValue(VEraseElement::GENERATED_THIS_TURN, 0);
        if (isNew && element->layer == VElementLayer::OBJECT && element->dropInfo.hasMove() &&
            creator.IsCollectionGenPosition(element->dropInfo.currentMove().from))
            fresh.push_back(element);
    }
    Set<int> columns;  // one at most in each; who is passed over for that is not replaced by a later one
    for (int i = 0; i < std::min(wanted, fresh.Count()); ++i) {
        VEraseElement& piece = *fresh[static_cast<size_t>(i)];
        if (!columns.Add(piece.coordinate.x)) continue;
        piece.ReplaceElement(collection.RollName());
        collection.AddDrops(1);
    }
}

void VEraseMap::DebugMap() const {
    for (int y = height - 1; y >= 0; --y) {
        std::string line;
        for (int x = 0; x < width; ++x) {
            constexpr size_t columnWidth = 12;
            const VEraseElement* element = GetElement({x, y}, VElementLayer::OBJECT);
            std::string name = NameOf(element ? element->name : VElementName::NULL_);
            if (name.size() < columnWidth) name.resize(columnWidth, ' ');
            line += name + "\t";
        }
        Log::Info(line);
    }
    Log::Info("=============");
}
}  // namespace VMatch3
