#pragma once
#include "engine/view/Renderer.h"

// A line through points of the object's own space.
class LineRenderer : public Renderer {
public:
    List<Vector3> points;
    PROP(float, width) = 8;
    PROP(Color, startColor);
    PROP(Color, endColor);
    PROP(bool, loop) = false;
    PROP(bool, worldSpace) = false;  // the points are places in the world
    Shared<Texture> texture;         // repeated along the line, once each width; none: plain with soft edges

private:
    void Draw(Pen& pen) override;
};
