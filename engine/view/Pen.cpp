#include "engine/view/Pen.h"

#include "engine/view/Strokes.h"

static Uint8 byte(float v) { return static_cast<Uint8>(Clamp01(v) * 255 + 0.5f); }
static SDL_Color colorOf(const Color& c) { return {byte(c.r), byte(c.g), byte(c.b), byte(c.a)}; }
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

bool Pen::begin(Stroke& s, const Texture* t) const {
    Box seen = clip.Common(view_);
    if (seen.w <= 0 || seen.h <= 0 || tint.a <= 0) return false;
    s.clip = whole(areaOf(seen));
    s.color = colorOf(tint);
    if (!t) return true;
    const Texture& shown = grey ? t->Grey() : *t;
    s.texture = shown.onDevice(), s.id = shown.id_;
    s.opaque = shown.opaque_ && s.color.a == 255;
    return true;
}

void Pen::Draw(const Texture& t, const Box& to, const Box& part) {
    if (t.width == 1 && t.height == 1 && !t.Read().empty()) return Fill(to, t.ColorAt({0, 0}));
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
    Stroke s;
    if (!begin(s, &t)) return;
    Vector2 size = t.Size();
    s.from = whole(Box{part.x * size.x, (1 - part.y - part.h) * size.y, part.w * size.x, part.h * size.y});
    if (upright) {
        SDL_Rect onto = whole(areaOf(seen));
        if (std::abs(onto.w - s.from.w) <= 1 && std::abs(onto.h - s.from.h) <= 1)
            onto.w = s.from.w, onto.h = s.from.h;  // sharp
        s.onto = {static_cast<float>(onto.x), static_cast<float>(onto.y), static_cast<float>(onto.w),
                  static_cast<float>(onto.h)};
        s.flip = static_cast<uint8_t>((right.x < 0 ? SDL_FLIP_HORIZONTAL : 0) | (up.y < 0 ? SDL_FLIP_VERTICAL : 0));
    } else {
        float zoom = pixels_.x / view_.w, w = right.Length() * zoom, h = up.Length() * zoom;
        Vector2 middle = toPixels(at * Vector3(to.Center()));
        s.onto = {middle.x - w / 2, middle.y - h / 2, w, h};
        s.angle = -std::atan2(right.y, right.x) * 180 / 3.14159265;
        s.flip = right.x * up.y - right.y * up.x < 0 ? SDL_FLIP_VERTICAL : SDL_FLIP_NONE;
        s.opaque = false;
    }
    onto_.Add(std::move(s));
}

void Pen::Mesh(const Texture* t, const List<Vertex>& corners, const List<int>& triangles) {
    Stroke s;
    if (corners.empty() || !begin(s, t)) return;
    s.kind = Stroke::Mesh, s.opaque = false;
    s.color = {255, 255, 255, 255};
    for (const Vertex& c : corners) {
        Vector2 p = toPixels(at * Vector3(c.at));
        s.corners.push_back({{p.x, p.y}, colorOf(c.color * tint), {c.uv.x, 1 - c.uv.y}});
    }
    s.triangles = triangles;
    onto_.Add(std::move(s));
}

void Pen::Fill(const Box& area, Color c) {
    Stroke s;
    if (!begin(s, nullptr)) return;
    SDL_Rect onto = whole(areaOf(at.Around(area)));
    s.kind = Stroke::Fill;
    s.onto = {static_cast<float>(onto.x), static_cast<float>(onto.y), static_cast<float>(onto.w),
              static_cast<float>(onto.h)};
    s.color = colorOf(c * tint);
    s.opaque = s.color.a == 255;
    onto_.Add(std::move(s));
}
