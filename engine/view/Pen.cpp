#include "engine/view/Pen.h"

#include <SDL.h>

#include <algorithm>

#include "engine/view/Device.h"

static Uint8 byte(float v) { return static_cast<Uint8>(Clamp01(v) * 255 + 0.5f); }
static int whole(float v) { return static_cast<int>(std::lround(v)); }
static SDL_Rect whole(const Box& b) {  // edges that met still meet
    int x = whole(b.x), y = whole(b.y);
    return {x, y, whole(b.x + b.w) - x, whole(b.y + b.h) - y};
}

Vector2 Pen::toPixels(Vector2 world) const {
    return {(world.x - view_.x) / view_.w * pixels_.x, (view_.y + view_.h - world.y) / view_.h * pixels_.y};
}
Box Pen::areaOf(const Box& world) const {
    return Box::Between(toPixels({world.x, world.y + world.h}), toPixels({world.x + world.w, world.y}));
}

bool Pen::cut() const {
    Box seen = clip.Common(view_);
    if (seen.w <= 0 || seen.h <= 0 || tint.a <= 0) return false;
    SDL_Rect pixels = whole(areaOf(seen)), now;
    SDL_RenderGetClipRect(Device::renderer_, &now);
    if (!SDL_RectEquals(&pixels, &now)) SDL_RenderSetClipRect(Device::renderer_, &pixels);
    return true;
}

void Pen::Draw(const Texture& t, const Box& to, const Box& part) {
    if (!cut()) return;
    Vector2 right = at.Turn({to.w, 0}), up = at.Turn({0, to.h});
    Box seen = at.Around(to);
    if (!seen.Overlaps(clip)) return;
    constexpr float even = 0.01f;
    bool upright = std::fabs(right.y) < even && std::fabs(up.x) < even;
    if (!upright && std::fabs(right.x * up.x + right.y * up.y) > even * right.Length() * up.Length()) {  // slanted
        List<Vertex> corners{{to.Min(), part.Min(), {}},
                             {{to.x + to.w, to.y}, {part.x + part.w, part.y}, {}},
                             {to.Max(), part.Max(), {}},
                             {{to.x, to.y + to.h}, {part.x, part.y + part.h}, {}}};
        return Mesh(&t, corners, {0, 1, 2, 0, 2, 3});
    }
    SDL_Texture* texture = (grey ? t.Grey() : t).onDevice();
    SDL_SetTextureColorMod(texture, byte(tint.r), byte(tint.g), byte(tint.b));
    SDL_SetTextureAlphaMod(texture, byte(tint.a));
    Vector2 size = t.Size();
    SDL_Rect from = whole(Box{part.x * size.x, (1 - part.y - part.h) * size.y, part.w * size.x, part.h * size.y});
    if (upright) {
        auto flip = (right.x < 0 ? SDL_FLIP_HORIZONTAL : 0) | (up.y < 0 ? SDL_FLIP_VERTICAL : 0);
        SDL_Rect onto = whole(areaOf(seen));
        if (std::abs(onto.w - from.w) <= 1 && std::abs(onto.h - from.h) <= 1)
            onto.w = from.w, onto.h = from.h;  // sharp
        if (flip)
            SDL_RenderCopyEx(Device::renderer_, texture, &from, &onto, 0, nullptr, static_cast<SDL_RendererFlip>(flip));
        else
            SDL_RenderCopy(Device::renderer_, texture, &from, &onto);
        return;
    }
    float zoom = pixels_.x / view_.w, w = right.Length() * zoom, h = up.Length() * zoom;
    Vector2 middle = toPixels(at * Vector3(to.Center()));
    SDL_FRect onto{middle.x - w / 2, middle.y - h / 2, w, h};
    bool mirrored = right.x * up.y - right.y * up.x < 0;
    double angle = -std::atan2(right.y, right.x) * 180 / 3.14159265;
    SDL_RenderCopyExF(Device::renderer_, texture, &from, &onto, angle, nullptr,
                      mirrored ? SDL_FLIP_VERTICAL : SDL_FLIP_NONE);
}

void Pen::Mesh(const Texture* t, const List<Vertex>& corners, const List<int>& triangles) {
    if (corners.empty() || !cut()) return;
    static std::vector<SDL_Vertex> vertices;
    vertices.clear();
    for (const Vertex& c : corners) {
        Vector2 p = toPixels(at * Vector3(c.at));
        SDL_Color color{byte(c.color.r * tint.r), byte(c.color.g * tint.g), byte(c.color.b * tint.b),
                        byte(c.color.a * tint.a)};
        vertices.push_back({{p.x, p.y}, color, {c.uv.x, 1 - c.uv.y}});
    }
    SDL_Texture* texture = nullptr;
    if (t) {
        texture = (grey ? t->Grey() : *t).onDevice();
        SDL_SetTextureColorMod(texture, 255, 255, 255);
        SDL_SetTextureAlphaMod(texture, 255);
    }
    SDL_RenderGeometry(Device::renderer_, texture, vertices.data(), corners.Count(), triangles.data(),
                       triangles.Count());
}

void Pen::Fill(const Box& area, Color c) {
    if (!cut()) return;
    SDL_Rect onto = whole(areaOf(at.Around(area)));
    SDL_SetRenderDrawBlendMode(Device::renderer_, SDL_BLENDMODE_BLEND);
    SDL_SetRenderDrawColor(Device::renderer_, byte(c.r * tint.r), byte(c.g * tint.g), byte(c.b * tint.b),
                           byte(c.a * tint.a));
    SDL_RenderFillRect(Device::renderer_, &onto);
}
