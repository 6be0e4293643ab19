// Touches go through all that its object shows. No screen has one yet.
#pragma once
#include "engine/ui/Pointer.h"

class VEventPass : public Component, public RaycastFilter {
public:
    bool IsRaycastLocationValid(Vector2) const override { return false; }
};
