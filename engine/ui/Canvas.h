#pragma once
#include "engine/ui/Graphic.h"
#include "engine/view/Surroundings.h"

// Says in which layer the interface below it is drawn.
class Canvas : public Surrounding {
public:
    PROP(SortingLayer, sortingLayer) = SortingLayer::UI;
    PROP(int, order) = 0;
    // Of the interface: what a touch there reaches. Who asks for many points of one moment gives what is seen in it.
    static Ref<Graphic> Front(Vector2 screenPoint, const List<engine::Seen>& seen = engine::everythingSeen());
    static List<Ref<Graphic>> AllAt(Vector2 screenPoint);  // all that lie there, the front first
    static bool IsOver(Vector2 screenPoint);               // any of it, or so near a button that the finger means that

private:
    void Change(Surroundings& s) const override {
        s.layer = sortingLayer;
        s.order = order;
    }
};
