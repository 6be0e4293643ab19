#include "game/match3/model/VEraseCell.h"

#include "game/match3/engine/VEraseMsg.h"
#include "game/match3/engine/VMsgUtil.h"

namespace VMatch3 {

VEraseCell::VEraseCell(VCoordinate co, VEraseElement* empty, BoardSummary& summary)
    : coordinate(co), Empty(empty), summary_(summary) {
    derive(canDrop, isFrozen);
}

void VEraseCell::InitSide() {
    topType = VEraseTopType::REAL;
    top = VCoordinate::invalid;
    topSides = {VCoordinate::invalid, VCoordinate::invalid};
    sideDir = {};
    feedsByContent = false;
}

void VEraseCell::restrict(const VEraseElement& e) {
    isFrozen |= e.forzen;
    hideObject |= e.hide_object;
    if (e.layer > VElementLayer::OBJECT) return;
    canDrop &= e.canDrop || VEraseDefine::IfLayerIgnoreDrop(e.layer);
    canSwap &= e.canSwap;
    if (e.canShuffle) return;
    canAutoShuffle = false;
    CanManualShuffle &= e.isMovedByShuffleBooster;
}

void VEraseCell::derive(bool could, bool frozen) {
    VEraseElement* uppermost = GetTopElement(VElementLayer::OBJECT);
    canSpreadJam = !uppermost || uppermost->SpreadJam;
    exploreBlock = CheckExploreBlock();
    const VEraseElement* object = Get(VElementLayer::OBJECT);
    summary_.matchKeys.At(coordinate) = object && !isFrozen ? MatchKey(*object) : 0;
    summary_.SetVacant(coordinate, canDrop && !GetDropControlElement());
    summary_.dropStatesStale |= feedsByContent || canDrop != could || isFrozen != frozen;
}

void VEraseCell::Set(VElementLayer layer, VEraseElement* e) {
    bool could = canDrop, frozen = isFrozen;
    e->currentCell = this;
    auto& place = elements_[static_cast<size_t>(e->shape)][static_cast<size_t>(layer)];
    if (place) summary_.Add(place->group, -1);
    summary_.Add(e->group, 1);
    place = e;
    if (e->shape != VCellShape::CENTER) return;
    taken_ |= bit(layer);
    hasJam |= e->name == VElementName::JAM;
    // What lies below the object restricts the cell only from the next UpdateState on.
    if (layer <= VElementLayer::OBJECT && e->isActive) restrict(*e);
    derive(could, frozen);
}

VEraseElement* VEraseCell::Remove(VElementLayer layer, VCellShape shape) {
    VEraseElement* e = std::exchange(elements_[static_cast<size_t>(shape)][static_cast<size_t>(layer)], nullptr);
    if (!e) return nullptr;
    summary_.Add(e->group, -1);
    if (shape == VCellShape::CENTER) taken_ &= ~bit(layer);
    if (e->name == VElementName::JAM) hasJam = false;
    e->currentCell = nullptr;
    UpdateState();
    return e;
}

void VEraseCell::ExchangeMovable(VEraseCell& other) {
    constexpr unsigned movable = downTo(VElementLayer::OBJECT) & ~downTo(VElementLayer::FLAP);
    auto take = [](VEraseCell& cell, VEraseElement* e) {
        if (!e) return;
        e->currentCell = &cell;
        e->coordinate = cell.coordinate;
    };
    for (unsigned left = (taken_ | other.taken_) & movable; left; left &= left - 1) {
        const auto layer = static_cast<size_t>(std::countr_zero(left));
        std::swap(elements_[0][layer], other.elements_[0][layer]);
        take(*this, elements_[0][layer]);
        take(other, other.elements_[0][layer]);
    }
    const unsigned differing = (taken_ ^ other.taken_) & movable;
    taken_ ^= differing;
    other.taken_ ^= differing;
    UpdateState();
    other.UpdateState();
}

void VEraseCell::UpdateState() {
    bool could = canDrop, frozen = isFrozen;
    isFrozen = hideObject = false;
    canDrop = canSwap = CanManualShuffle = canAutoShuffle = true;
    eachActive(~0u, [&](VEraseElement& e) {
        restrict(e);
        return false;
    });
    derive(could, frozen);
}

bool VEraseCell::CheckExploreBlock() const {
    bool blocks = false;
    eachActive(downTo(VElementLayer::OBJECT), [&](VEraseElement& e) {
        blocks = e.exploreBlock == 2;
        return e.exploreBlock != 1;
    });
    return blocks;
}

int VEraseCell::GetNeedErasedTimes() const {
    int hits = 0;
    eachActive(downTo(VElementLayer::JELLY), [&](VEraseElement& e) {
        hits += e.level();
        return false;
    });
    const VEraseElement* object = Get(VElementLayer::OBJECT);
    if (!object || !object->isActive) return hits;
    const VEraseElement* ground = Get(VElementLayer::SAND);
    int sand = ground ? ground->level() : 0;
    const bool needsNoHits = object->group == VElementGroup::DIAMOND || object->group == VElementGroup::FRUIT;
    if (needsNoHits) return hits + sand;
    // A hit that passes on reaches the sand with the object.
    return hits + (object->pass_same_level_msg ? std::max(object->level(), sand) : object->level() + sand);
}

VEraseElement* VEraseCell::GetTopElement(Layers skip, VElementLayer end) const {
    return firstActive(downTo(end) & ~layers(skip));
}

VEraseElement* VEraseCell::GetTopElementExceptIgnoreLayers(Layers skip, VElementLayer end) const {
    return skip.empty() ? GetTopElement() : GetTopElement(skip, end);
}

bool VEraseCell::HasElementGroup(VElementGroup group) const {
    return std::ranges::any_of(elements_[0], [&](VEraseElement* e) { return e && e->group == group; });
}

bool VEraseCell::HasNormalElement() const {
    const VEraseElement* object = Get(VElementLayer::OBJECT);
    return object && object->group == VElementGroup::NORMAL;
}

bool VEraseCell::HasSpreadBlcokElement() const {
    bool blocks = false;
    eachActive(~0u, [&](VEraseElement& e) { return blocks = e.SpreadBlock; });
    return blocks;
}

VEraseElement* VEraseCell::GetDropControlElement() const {
    for (unsigned left = taken_ & downTo(VElementLayer::OBJECT) & ~downTo(VElementLayer::SPIDER_NET); left;) {
        auto lowest = static_cast<size_t>(std::bit_width(left) - 1);
        if (VEraseElement* e = elements_[0][lowest]; e->isActive) return e;
        left &= ~(1u << lowest);
    }
    return firstActive(bit(VElementLayer::FLAP));
}

VEraseElement* VEraseCell::MsgTarget(VMsgName msg, int color, VCellShape shape, VElementLayer from,
                                     VElementLayer except) const {
    auto type = VEraseMsgHandleType::PASS;
    VEraseElement* target = nullptr;
    auto decides = [&](VEraseElement& e) {
        type = VMsgUtil::MsgHandleType(e, msg, color);
        target = &e;
        return type != VEraseMsgHandleType::PASS;
    };
    if (shape == VCellShape::CENTER) {
        eachActive(~(bit(from) - 1) & ~bit(except), decides);
    } else {
        for (int l = static_cast<int>(from); l < LAYERS; ++l)
            if (VEraseElement* e = Get(static_cast<VElementLayer>(l), shape);
                e && e->isActive && e->layer != except && decides(*e))
                break;
    }
    if (type == VEraseMsgHandleType::PASS) decides(*Empty);
    return type == VEraseMsgHandleType::DEAL ? target : nullptr;
}

VEraseElement* VEraseCell::MsgTarget(const VEraseMsg& m, VElementLayer except) const {
    return MsgTarget(m.msg, m.color, m.shape, m.startLayer, except);
}
}  // namespace VMatch3
