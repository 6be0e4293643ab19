// What the template of a furniture may say about its parts. None has a VFurnitureInfo or a VFurnitureTag yet.
#pragma once
#include "game/ui/counters/VUserResourceTarget.h"

// The place that the group, or the root of an add-on, takes for this art.
class VFurnitureInfo : public Component {
public:
    PROP(Vector3, PositionInfo);
    PROP(int, Index) = 0;  // nobody reads it
};

NAMED_ENUM(VInitedBool, Undefine, True, False)
template <> const engine::Codec& engine::codec<VInitedBool>();

// A picture that moves as a whole, and so keeps its children.
class VFurnitureImgTag : public Component {
public:
    using InitedBool = VInitedBool;
    PROP(InitedBool, isAnimImg) = InitedBool::Undefine;
};

class VFurnitureTag : public Component {
public:
    PROP(bool, pixelClick) = true;  // taps count only where it is painted
};

// Where furniture that was won flies to.
class VFurnitureTarget : public VUserResourceTarget {};
