#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Pointers.h"
#include "engine/core/Vector.h"
#include "engine/view/PixelMemory.h"

// A picture that is ready to be drawn.
class Texture {
public:
    using Pixels = std::vector<uint32_t, OnPixelMemory<uint32_t>>;  // 0xAARRGGBB, row by row from the top
    enum Colors { Plain, Multiplied };                              // by their alpha

    Texture(int width, int height, Pixels pixels, Colors colors = Plain);
    Texture(int width, int height);                        // transparent: for cameras to draw into
    static Shared<Texture> Decode(std::string_view file);  // PNG, JPEG or WebP; none when it is damaged
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    std::string name;
    const int width, height;
    Vector2 Size() const { return {static_cast<float>(width), static_cast<float>(height)}; }
    const Pixels& Read() const { return pixels_; }  // multiplied
    Color ColorAt(Vector2 part) const;  // plain; (0, 0) is the lower left corner, (1, 1) the upper right one
    bool IsOpaque() const { return opaque_; }
    // No two pictures of a run share one, and a picture that is drawn on gets a new one.
    int64_t Id() const { return id_; }

private:
    friend class Strokes;
    Pixels& change();
    Pixels pixels_;
    int64_t id_;
    bool opaque_ = false;
};
