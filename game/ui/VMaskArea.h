// Cuts a hole into what its object shows: there touches reach what lies behind. No screen has one yet.
#pragma once
#include "engine/ui/Pointer.h"

class VMaskArea : public Component, public RaycastFilter {
public:
    OPTIONAL_NODE(Rect, maskArea);  // the hole
    bool IsRaycastLocationValid(Vector2 screenPoint) const override;
};
