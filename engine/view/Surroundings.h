#pragma once
#include "engine/view/Renderer.h"

// What an object inherits from all above it.
struct Surroundings {
    Matrix world;  // its place
    float alpha = 1;
    Box clip{-1e6f, -1e6f, 2e6f, 2e6f};     // in the world
    Box clear = clip;                       // from here to the edge of the clip all fades
    SortingLayer layer = SortingLayer::UI;  // of the interface; renderers of the world have their own
    int order = 0;
    bool touchable = true, interactable = true;
    bool grey = false;
};

// A component that changes the surroundings of its object and of all below.
class Surrounding : public Component {
public:
    virtual void Change(Surroundings& s) const = 0;
};

namespace engine {
struct Seen {
    Renderer* renderer;
    Surroundings in;
    // Where it is drawn. Only the interface takes both from `in`: renderers of the world have their own.
    SortingLayer layer;
    int order;
    const SceneObject* arrival = nullptr;  // see Arrivals
};
List<Seen> everythingSeen();  // what is behind comes first
Surroundings surroundingsOf(const SceneObject& o);
}  // namespace engine
