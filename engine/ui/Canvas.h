#pragma once
#include "engine/ui/Graphic.h"
#include "engine/view/Surroundings.h"

// Says in which layer the interface below it is drawn.
class Canvas : public Surrounding {
public:
    PROP(SortingLayer, sortingLayer) = SortingLayer::UI;
    PROP(int, order) = 0;
    // What a touch reaches at this point. Who asks for several points at once collects `seen` once.
    static Ref<Graphic> Front(Vector2 screenPoint, const List<engine::Seen>& seen = engine::everythingSeen());
    static List<Ref<Graphic>> AllAt(Vector2 screenPoint);  // all that a touch could reach, the front first
    static bool IsOver(Vector2 screenPoint);  // a touch hits the interface, or comes down just beside a button

private:
    void Change(Surroundings& s) const override {
        s.layer = sortingLayer;
        s.order = order;
    }
};
