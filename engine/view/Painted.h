#pragma once
#include <string>
#include <string_view>

#include "engine/core/Pointers.h"
#include "engine/view/Texture.h"

class Pen;
namespace engine {
struct PixelSize;
}

// The edges of a picture that stay as they are when the rest is stretched, in its own pixels.
struct Borders {
    float left = 0, bottom = 0, right = 0, top = 0;
    bool operator==(const Borders&) const = default;
};

// A picture at the size in which it is shown.
struct Painted {
    Shared<Texture> texture;  // none: nothing to show yet
    Vector2 size;             // that was asked for, in pixels
    Vector2 overhang;         // what shadows and the like need beyond it, on each side
    Box solid{};              // of the texture, as uv: nothing shows through there
    bool ends = false;        // may be drawn shorter: both ends stay as they are
    Borders borders{};        // of a photo
    float raised = 0;         // so much more overhang at the top, and less at the bottom

    // Of a file's contents. A damaged one becomes an empty picture, and the log tells its name.
    static Painted Decode(const std::string& name, std::string_view file, engine::PixelSize size);
    static Box SolidPartOf(const Texture& t);
    void Draw(Pen& pen, const Box& area, float fill = 1) const;
    float AlphaAt(Vector2 part) const;  // (0, 0) is the lower left corner of that size, (1, 1) the upper right one

private:
    void DrawInNine(Pen& pen, const Box& area, float fill) const;
};
