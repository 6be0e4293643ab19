// One cell of the board: a slot for each layer, and what follows from the elements in them.
#pragma once
#include <span>

#include "game/match3/model/VEraseElement.h"

namespace VMatch3 {
struct VEraseMsg;

NAMED_ENUM(VEraseTopType, REAL, TRANS, AIR)  // fed by a neighbour, through a worm hole, through air cells

class VEraseCell {
public:
    static constexpr int LAYERS = static_cast<int>(VElementLayer::COUNT);
    static constexpr std::array hintIgnoreLayerList{VElementLayer::SPIDER_NET, VElementLayer::BUBBLE,
                                                    VElementLayer::CIRRUS, VElementLayer::JELLY};
    VEraseCell() = default;  // no cell yet
    VEraseCell(int x, int y);

    VCoordinate coordinate = VCoordinate::invalid;

    // Derived from the elements by Set, Remove and UpdateState; for everybody else to read.
    bool canDrop = true, canSwap = true, CanManualShuffle = true, canAutoShuffle = true;
    bool isFrozen = false, hideObject = false, exploreBlock = false, canSpreadJam = true, hasJam = false;
    int needEraseTimes = 0;  // hits that it still needs

    // Marks of the engine. Each is raised and lowered by the same segment: all are 0 when the board has settled.
    int BlockCount = 0, preEraseCount = 0, rocketTarget = 0;
    bool IsSwapping = false, willGenJam = false;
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
    void InitSide();

    void Set(VElementLayer layer, VEraseElement* element);
    VEraseElement* Remove(VElementLayer layer, VCellShape shape = VCellShape::CENTER);
    void UpdateState();
    VEraseElement* Get(VElementLayer layer, VCellShape shape = VCellShape::CENTER) const { return slot(layer, shape); }
    VEraseElement* GetOrEmpty(VElementLayer layer, VCellShape shape = VCellShape::CENTER) const {
        VEraseElement* e = slot(layer, shape);
        return e ? e : Empty;
    }
    VEraseElement* Empty = nullptr;  // stands for an empty slot; the board's, never in one

    // The first active element from FLAP down to the end layer, included.
    using Layers = std::span<const VElementLayer>;
    VEraseElement* GetTopElement(VElementLayer end = VElementLayer::BEAR) const { return top_(0, end); }
    VEraseElement* GetTopElement(Layers skip, VElementLayer end) const;
    VEraseElement* GetTopElementExceptIgnoreLayers(Layers skip,
                                                   VElementLayer end) const;  // without layers to skip, down to BEAR
    VEraseElement* GetTopElementExceptSpiderNet(VElementLayer end) const {
        return top_(bit(VElementLayer::SPIDER_NET), end);
    }
    VEraseElement* GetTopElementExceptBubble(VElementLayer end) const { return top_(bit(VElementLayer::BUBBLE), end); }
    VEraseElement* GetTopElementExceptHintIgnoreLayers(VElementLayer end) const {
        return GetTopElement(hintIgnoreLayerList, end);
    }

    bool HasElementGroup(VElementGroup group) const;
    bool HasNormalElement() const;
    bool HasSpreadBlcokElement() const;
    VEraseElement* GetDropControlElement() const;  // what makes it occupied for falling elements
    bool IsEmptyDownTo(VElementLayer end) const;   // no element from FLAP on, active or not

    // The element that a message hits: layer by layer, the first one that does not pass it on decides.
    VEraseElement* MsgTarget(VMsgName msg, int color = 0, VCellShape shape = VCellShape::CENTER,
                             VElementLayer from = VElementLayer::NULL_,
                             VElementLayer except = VElementLayer::NULL_) const;
    VEraseElement* MsgTarget(const VEraseMsg& msg, VElementLayer except = VElementLayer::NULL_) const;

private:
    static constexpr unsigned bit(VElementLayer l) { return 1u << static_cast<unsigned>(l); }
    VEraseElement*& slot(VElementLayer l, VCellShape s) {
        return elements_[static_cast<size_t>(s)][static_cast<size_t>(l)];
    }
    VEraseElement* slot(VElementLayer l, VCellShape s) const {
        return elements_[static_cast<size_t>(s)][static_cast<size_t>(l)];
    }
    VEraseElement* top_(unsigned skip, VElementLayer end) const;
    void restrict(const VEraseElement& e, VElementLayer layer);
    void derive();
    bool CheckExploreBlock() const;
    int GetNeedErasedTimes() const;

    unsigned taken_ = 0;  // one bit for each layer whose CENTER slot holds an element
    std::array<std::array<VEraseElement*, LAYERS>, static_cast<size_t>(VCellShape::COUNT)> elements_{};
};
}  // namespace VMatch3
