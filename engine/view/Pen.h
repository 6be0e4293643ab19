#pragma once
#include "engine/core/List.h"
#include "engine/core/Matrix.h"
#include "engine/view/Texture.h"

struct Vertex {
    Vector2 at, uv;  // uv (0, 0) is the texture's lower left corner
    Color color;
};

struct Stroke;
class Strokes;

// Draws on the screen or into a texture. Before each renderer draws, the pen is put in its place.
class Pen {
public:
    Pen(Strokes& onto, const Box& view, Vector2 pixels) : clip(view), onto_(onto), view_(view), pixels_(pixels) {}

    Matrix at;   // brings what is drawn to the world
    Color tint;  // the renderer's colour
    bool grey = false;
    Box clip;  // in the world

    void Draw(const Texture& t, const Box& to, const Box& part = {0, 0, 1, 1});  // part: of the texture, as uv
    void Mesh(const Texture* t, const List<Vertex>& corners, const List<int>& triangles);  // none: plain colours
    void Fill(const Box& area, Color c);                                                   // upright

private:
    Vector2 toPixels(Vector2 world) const;
    Box areaOf(const Box& world) const;             // its corner is the upper left one
    bool begin(Stroke& s, const Texture* t) const;  // false when nothing can be seen
    Strokes& onto_;
    Box view_;        // the part of the world that is drawn
    Vector2 pixels_;  // onto so many
};
