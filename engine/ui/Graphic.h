#pragma once
#include "engine/ui/Rect.h"
#include "engine/view/Renderer.h"

// Something to see in the interface: it fills its object's rectangle. The canvas above it says in which layer.
class Graphic : public Renderer {
public:
    PROP(bool, raycastTarget) = true;  // stops touches on their way to what lies behind
    Rect& Frame() const { return *object->GetOrAdd<Rect>(); }
    virtual Vector2 PreferredSize() const { return {}; }
    virtual bool Hit(Vector2 point) const;  // of its own space, inside its rectangle
};
