#pragma once
#include "engine/ui/Rect.h"
#include "engine/view/Renderer.h"

// Something to see in the interface: it fills its object's rectangle. The canvas above it says in which layer.
class Graphic : public Renderer {
public:
    PROP(bool, raycastTarget) = true;  // stops touches on their way to what lies behind
    Rect& Rectangle() const { return *object->GetOrAdd<Rect>(); }
    virtual Vector2 PreferredSize(float width = 0) const = 0;  // when it may be so wide; 0: as wide as it likes
    virtual bool Hit(Vector2) const { return true; }           // by a point of its own space inside its rectangle
};
