#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Pointers.h"
#include "engine/core/Vector.h"

struct SDL_Texture;

// A picture that is ready to be drawn.
class Texture {
public:
    using Pixels = std::vector<uint32_t>;  // 0xAARRGGBB, row by row from the top; colours are not multiplied by alpha

    Texture(int width, int height, Pixels pixels);
    Texture(int width, int height);                        // for cameras to draw into
    static Shared<Texture> Decode(std::string_view file);  // PNG, JPEG or WebP; none when it is damaged
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    std::string name;
    const int width, height;
    Vector2 Size() const { return {static_cast<float>(width), static_cast<float>(height)}; }
    const Pixels& Read() const { return pixels_; }
    Color ColorAt(Vector2 part) const;  // (0, 0) is the lower left corner, (1, 1) the upper right one
    const Texture& Grey() const;        // the same without colours

private:
    friend class Pen;
    friend class Device;
    SDL_Texture* onDevice() const;
    void changed() const;
    Pixels pixels_;
    bool target_ = false;
    mutable Own<Texture> grey_;
    mutable int64_t id_;  // no two pictures of a run share one, nor one that is drawn anew with what it was
    mutable bool opaque_ = false;
    mutable SDL_Texture* copy_ = nullptr;
    mutable int device_ = 0;  // the one that the copy is on
};
