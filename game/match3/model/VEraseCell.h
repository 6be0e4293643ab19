// One cell of the board: a slot for each layer, and what follows from the elements in them.
#pragma once
#include <bit>
#include <span>

#include "game/match3/model/BoardSummary.h"
#include "game/match3/model/VEraseElement.h"

namespace VMatch3 {
struct VEraseMsg;

NAMED_ENUM(VEraseTopType, REAL, TRANS, AIR)  // fed by a neighbour, through a worm hole, through air cells

class VEraseCell {
public:
    static constexpr int LAYERS = static_cast<int>(VElementLayer::COUNT);
    static constexpr std::array hintIgnoreLayerList{VElementLayer::SPIDER_NET, VElementLayer::BUBBLE,
                                                    VElementLayer::CIRRUS, VElementLayer::JELLY};
    VEraseCell(VCoordinate co, VEraseElement* empty, BoardSummary& summary);

    const VCoordinate coordinate;

    // Derived from the elements by Set, Remove and UpdateState; for everybody else to read.
    bool canDrop = true, canSwap = true, CanManualShuffle = true, canAutoShuffle = true;
    bool isFrozen = false, hideObject = false, exploreBlock = false, canSpreadJam = true, hasJam = false;
    static int MatchKey(const VEraseElement& e) {
        return e.canMatch ? static_cast<int>(e.group) << 4 | (e.color + 1) : 0;
    }

    // Marks of the engine. The segment that raises one lowers it: a settled board has none but willGenJam.
    int BlockCount = 0, preEraseCount = 0, rocketTarget = 0;
    bool IsSwapping = false;
    bool willGenJam = false;  // a wave has brought jam; nothing reads it
    bool IsBlocked() const { return BlockCount > 0; }
    bool IsRocketTarget() const { return rocketTarget > 0; }

    // Where its next element comes from; the drop states set it.
    VDirection loadedDirection = VDirection::NONE;
    VDirection dropDirection() const {
        return loadedDirection == VDirection::NONE ? VDirection::BOTTOM : loadedDirection;
    }
    VCoordinate top = VCoordinate::invalid;
    VEraseTopType topType = VEraseTopType::REAL;
    std::array<VCoordinate, 2> topSides{VCoordinate::invalid, VCoordinate::invalid};
    std::array<VDirection, 2> sideDir{};
    bool feedsByContent = false;  // whether something can come from it depends on what it holds
    void InitSide();
    // Drop turns: until when it takes nothing, until when nothing new comes into being in it, when it took something.
    uint32_t dropDelayEnd = 0, createDelayEnd = 0, lastArrival = 0;

    void Set(VElementLayer layer, VEraseElement* element);
    void ExchangeMovable(VEraseCell& other);  // what moves with a swap: the object and what covers it
    VEraseElement* Remove(VElementLayer layer, VCellShape shape = VCellShape::CENTER);
    void UpdateState();
    VEraseElement* Get(VElementLayer layer, VCellShape shape = VCellShape::CENTER) const { return slot(layer, shape); }
    VEraseElement* GetOrEmpty(VElementLayer layer, VCellShape shape = VCellShape::CENTER) const {
        VEraseElement* e = slot(layer, shape);
        return e ? e : Empty;
    }
    VEraseElement* const Empty;  // stands for an empty slot; never in one

    // Calls f for each element in the middle of the cell, from the top down.
    template <class F> void Each(F f) const {
        for (unsigned left = taken_; left; left &= left - 1)
            f(*elements_[0][static_cast<size_t>(std::countr_zero(left))]);
    }

    // The first active element from FLAP down to the end layer, included.
    using Layers = std::span<const VElementLayer>;
    VEraseElement* GetTopElement(VElementLayer end = VElementLayer::BEAR) const { return firstActive(downTo(end)); }
    VEraseElement* GetTopElement(Layers skip, VElementLayer end) const;
    VEraseElement* GetTopElementExceptIgnoreLayers(Layers skip,
                                                   VElementLayer end) const;  // without layers to skip it ignores `end`
    VEraseElement* GetTopElementExceptSpiderNet(VElementLayer end) const {
        return firstActive(downTo(end) & ~bit(VElementLayer::SPIDER_NET));
    }
    VEraseElement* GetTopElementExceptBubble(VElementLayer end) const {
        return firstActive(downTo(end) & ~bit(VElementLayer::BUBBLE));
    }
    VEraseElement* GetTopElementExceptHintIgnoreLayers(VElementLayer end) const {
        return GetTopElement(hintIgnoreLayerList, end);
    }

    int GetNeedErasedTimes() const;  // hits that it still needs
    bool HasElementGroup(VElementGroup group) const;
    bool HasNormalElement() const;
    bool HasSpreadBlcokElement() const;
    VEraseElement* GetDropControlElement() const;  // what makes it occupied for falling elements; an open flap doesn't

    // The element that a message hits: layer by layer, the first one that does not pass it on decides.
    VEraseElement* MsgTarget(VMsgName msg, int color = 0, VCellShape shape = VCellShape::CENTER,
                             VElementLayer from = VElementLayer::NULL_,
                             VElementLayer except = VElementLayer::NULL_) const;
    VEraseElement* MsgTarget(const VEraseMsg& msg, VElementLayer except = VElementLayer::NULL_) const;

private:
    static constexpr unsigned bit(VElementLayer l) { return 1u << static_cast<unsigned>(l); }
    static constexpr unsigned downTo(VElementLayer l) { return (bit(l) << 1) - 1; }
    static constexpr unsigned layers(Layers all) {
        unsigned bits = 0;
        for (VElementLayer l : all) bits |= bit(l);
        return bits;
    }
    VEraseElement* slot(VElementLayer l, VCellShape s) const {
        return elements_[static_cast<size_t>(s)][static_cast<size_t>(l)];
    }
    // Calls f for the active elements of these layers from the top down, until it answers true.
    template <class F> void eachActive(unsigned which, F f) const {
        for (unsigned left = taken_ & which; left; left &= left - 1)
            if (VEraseElement* e = elements_[0][static_cast<size_t>(std::countr_zero(left))]; e->isActive && f(*e))
                return;
    }
    VEraseElement* firstActive(unsigned which) const {
        VEraseElement* found = nullptr;
        eachActive(which, [&](VEraseElement& e) { return found = &e; });
        return found;
    }
    void restrict(const VEraseElement& e);
    void derive(bool couldDrop, bool wasFrozen);
    bool CheckExploreBlock() const;

    BoardSummary& summary_;
    unsigned taken_ = 0;  // one bit for each layer whose CENTER slot holds an element
    std::array<std::array<VEraseElement*, LAYERS>, static_cast<size_t>(VCellShape::COUNT)> elements_{};
};
}  // namespace VMatch3
