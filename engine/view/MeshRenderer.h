#pragma once
#include "engine/view/Painted.h"
#include "engine/view/Painters.h"
#include "engine/view/Pen.h"
#include "engine/view/Renderer.h"

// Triangles, with a texture or in plain colours.
class MeshRenderer : public Renderer {
public:
    Shared<Texture> texture;
    List<Vertex> corners;
    List<int> triangles;  // three corners each

    // For a large mesh that stays as it is now: while it stands upright and keeps its size, it is painted once and then
    // only copied, and hides what lies behind it. Say so again after each change.
    void Keep();

private:
    void Draw(Pen& pen) override;
    void OrderKept(float pixelsPerUnit);

    bool isKept_ = false;
    Shared<Painting<Painted>> kept_;  // none: too large
    Box keptArea_;
    float keptPixelsPerUnit_ = 0;
};
