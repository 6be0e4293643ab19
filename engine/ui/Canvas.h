#pragma once
#include "engine/ui/Pointer.h"
#include "engine/view/Surroundings.h"

// Says in which layer the interface below it is drawn.
class Canvas : public Surrounding {
public:
    PROP(SortingLayer, sortingLayer) = SortingLayer::UI;
    PROP(int, order) = 0;
    // Of the interface: what a touch there reaches. Who asks for many points of one moment gives what is seen in it.
    static Ref<Graphic> Front(Vector2 screenPoint, const List<engine::Seen>& seen = engine::everythingSeen());
    static bool IsOver(Vector2 screenPoint);  // any of it, or so near a button that the finger means that

private:
    void Change(Surroundings& s) const override {
        s.layer = sortingLayer;
        s.order = order;
    }
};

// Shows and touches of what lies below it only what is inside its rectangle.
class Mask : public Surrounding {
public:
    Vector2 fadeFromMin, fadeToMax;  // so far from its left and lower, and its right and upper edges all fades

private:
    void Change(Surroundings& s) const override {
        Box all = Rect::AreaOf(object.get());
        s.clip = s.clip.Common(s.world.Around(all));
        s.clear = s.clear.Common(s.world.Around(Box::Between(all.Min() + fadeFromMin, all.Max() - fadeToMax)));
    }
};

// Keeps its object inside what no notch covers.
class SafeArea : public Component {
    void LateFrame() override;
};
