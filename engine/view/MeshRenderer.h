#pragma once
#include "engine/view/Pen.h"
#include "engine/view/Renderer.h"

// Triangles, with a texture or in plain colours.
class MeshRenderer : public Renderer {
public:
    Shared<Texture> texture;
    List<Vertex> corners;
    List<int> triangles;  // three corners each

private:
    void Draw(Pen& pen) override { pen.Mesh(texture.get(), corners, triangles); }
};
