// What the pens do in a frame, for the files of this folder. It is kept until the frame is complete and compared with
// the one before, so that only what has changed is painted again.
#pragma once
#include <SDL.h>

#include <cstdint>
#include <vector>

struct Stroke {
    enum Kind : uint8_t { Copy, Fill, Mesh } kind{};
    uint8_t flip = 0;
    bool opaque = false;  // hides what lies under it
    SDL_Color color{255, 255, 255, 255};
    SDL_Texture* texture = nullptr;
    int64_t id = 0;  // of the texture and what is on it
    SDL_Rect from{}, clip{};
    SDL_FRect onto{};
    double angle = 0;
    std::vector<SDL_Vertex> corners;
    std::vector<int> triangles;

    SDL_Rect Seen() const;  // all that it can touch
    bool operator==(const Stroke& o) const;
};

class Strokes {
public:
    void Add(Stroke s) { now_.push_back(std::move(s)); }
    // True when anything is different now. `keeps`: what was painted before is still there.
    bool Paint(SDL_Renderer* r, SDL_Color background, SDL_Point size, bool keeps);

private:
    std::vector<SDL_Rect> changes() const;
    std::vector<Stroke> now_, before_;
};
