#include "engine/view/Strokes.h"

#include <algorithm>
#include <cmath>
#include <cstring>

template <class T> static bool same(const std::vector<T>& a, const std::vector<T>& b) {
    return a.size() == b.size() && (a.empty() || std::memcmp(a.data(), b.data(), a.size() * sizeof(T)) == 0);
}

bool Stroke::operator==(const Stroke& o) const {
    return kind == o.kind && flip == o.flip && id == o.id && angle == o.angle && SDL_RectEquals(&from, &o.from) &&
           SDL_RectEquals(&clip, &o.clip) && SDL_FRectEquals(&onto, &o.onto) &&
           std::memcmp(&color, &o.color, sizeof color) == 0 && same(corners, o.corners) && same(triangles, o.triangles);
}

SDL_Rect Stroke::Seen() const {
    float left = onto.x, top = onto.y, right = onto.x + onto.w, bottom = onto.y + onto.h;
    if (angle != 0) {
        float reach = std::hypot(onto.w, onto.h) / 2, x = onto.x + onto.w / 2, y = onto.y + onto.h / 2;
        left = x - reach, right = x + reach, top = y - reach, bottom = y + reach;
    }
    for (const SDL_Vertex& c : corners) {
        bool first = &c == corners.data();
        left = first ? c.position.x : std::min(left, c.position.x),
        right = first ? left : std::max(right, c.position.x);
        top = first ? c.position.y : std::min(top, c.position.y), bottom = first ? top : std::max(bottom, c.position.y);
    }
    int x = static_cast<int>(std::floor(left)) - 1, y = static_cast<int>(std::floor(top)) - 1;
    SDL_Rect all{x, y, static_cast<int>(std::ceil(right)) + 1 - x, static_cast<int>(std::ceil(bottom)) + 1 - y}, seen{};
    SDL_IntersectRect(&all, &clip, &seen);
    return seen;
}

// Few rectangles: those that touch become one.
static void add(std::vector<SDL_Rect>& region, SDL_Rect r) {
    if (SDL_RectEmpty(&r)) return;
    constexpr size_t many = 8;
    for (size_t i = 0; i < region.size(); ++i)
        if (SDL_HasIntersection(&region[i], &r) || region.size() >= many) {
            SDL_UnionRect(&region[i], &r, &r);
            region.erase(region.begin() + static_cast<ptrdiff_t>(i));
            return add(region, r);
        }
    region.push_back(r);
}

std::vector<SDL_Rect> Strokes::changes() const {
    size_t n = std::min(now_.size(), before_.size()), first = 0, last = 0;
    while (first < n && now_[first] == before_[first]) ++first;
    while (last < n - first && now_[now_.size() - 1 - last] == before_[before_.size() - 1 - last]) ++last;
    std::vector<SDL_Rect> region;
    bool paired = now_.size() == before_.size();
    for (size_t i = first; i + last < std::max(now_.size(), before_.size()); ++i) {
        if (paired && now_[i] == before_[i]) continue;
        if (i + last < now_.size()) add(region, now_[i].Seen());
        if (i + last < before_.size()) add(region, before_[i].Seen());
    }
    return region;
}

static void paint(SDL_Renderer* r, const Stroke& s, const SDL_Rect& clip) {
    SDL_RenderSetClipRect(r, &clip);
    const SDL_Color& c = s.color;
    if (s.kind == Stroke::Fill) {
        SDL_SetRenderDrawBlendMode(r, SDL_BLENDMODE_BLEND);
        SDL_SetRenderDrawColor(r, c.r, c.g, c.b, c.a);
        SDL_RenderFillRectF(r, &s.onto);
        return;
    }
    if (s.texture) SDL_SetTextureColorMod(s.texture, c.r, c.g, c.b), SDL_SetTextureAlphaMod(s.texture, c.a);
    auto triangles = static_cast<int>(s.triangles.size());
    if (s.kind == Stroke::Mesh)
        SDL_RenderGeometry(r, s.texture, s.corners.data(), static_cast<int>(s.corners.size()), s.triangles.data(),
                           triangles);
    else if (s.angle != 0 || s.flip)
        SDL_RenderCopyExF(r, s.texture, &s.from, &s.onto, s.angle, nullptr, static_cast<SDL_RendererFlip>(s.flip));
    else
        SDL_RenderCopyF(r, s.texture, &s.from, &s.onto);
}

bool Strokes::Paint(SDL_Renderer* r, SDL_Color background, SDL_Point size, bool keeps) {
    std::vector<SDL_Rect> region{{0, 0, size.x, size.y}};
    if (keeps && !before_.empty()) region = changes();
    for (const SDL_Rect& area : region) {
        size_t first = now_.size();  // the last one that hides all before it
        bool hidden = false;
        while (first > 0 && !hidden) {
            const Stroke& s = now_[--first];
            SDL_Rect seen = s.Seen(), common;
            hidden = s.opaque && SDL_IntersectRect(&seen, &area, &common) && SDL_RectEquals(&common, &area);
        }
        if (!hidden) {
            SDL_RenderSetClipRect(r, &area);
            SDL_SetRenderDrawBlendMode(r, SDL_BLENDMODE_NONE);
            SDL_SetRenderDrawColor(r, background.r, background.g, background.b, background.a);
            SDL_RenderFillRect(r, &area);
        }
        for (; first < now_.size(); ++first) {
            SDL_Rect seen = now_[first].Seen(), clip;
            if (SDL_IntersectRect(&seen, &area, &clip)) paint(r, now_[first], clip);
        }
    }
    before_ = std::exchange(now_, {});
    return !region.empty();
}
