#pragma once
#include "engine/core/List.h"
#include "engine/core/Matrix.h"
#include "engine/view/Texture.h"

struct Vertex {
    Vector2 at, uv;  // uv (0, 0) is the texture's lower left corner, (1, 1) its upper right one
    Color color;
};

struct PixelBox;
struct Stroke;
class Strokes;

// Draws on the screen or into a texture. Before each renderer draws, the pen is put in its place.
class Pen {
public:
    Pen(Strokes& onto, const Box& view, Vector2 pixels)
        : clip(view), clear(view), onto_(onto), view_(view), pixels_(pixels) {}

    Matrix at;            // brings what is drawn to the world
    Color tint;           // the renderer's colour
    float grey = 0;       // 1 takes the colours away
    float glow = 0;       // 1 makes all white
    Box clip;             // in the world
    Box clear;            // from here to the edge of the clip all fades
    bool isNew = false;   // nobody has seen what is drawn, so nothing older may stand in for it
    bool isWhole = true;  // the renderer says when a picture or letter of it is not painted yet

    // A part of the texture, as uv. What lies under `solid`, which is opaque with a pixel to spare, need not be
    // painted.
    void Draw(const Texture& texture, const Box& to, const Box& part = {0, 0, 1, 1}, const Box& solid = {});
    void Mesh(const Texture* texture, const List<Vertex>& corners, const List<int>& triangles);  // none: plain colours
    void Fill(const Box& area, Color color);

    float Zoom() const { return pixels_.y / view_.h; }  // pixels to the unit: 1 on the screen
    bool IsNear(const Box& area) const;                 // in view, or about to be: worth painting

private:
    struct Quad;
    Vector2 toPixels(Vector2 world) const;
    Quad quadOf(const Box& area) const;
    bool cover(Stroke& stroke, const Quad& quad, const Color& fill) const;  // false when nothing can be seen
    bool begin(Stroke& stroke, const PixelBox& around) const;
    void add(Stroke stroke);
    Strokes& onto_;
    Box view_;        // the part of the world that is drawn
    Vector2 pixels_;  // onto so many
};
