#include "engine/view/Painted.h"

#include "engine/core/Log.h"
#include "engine/view/Pen.h"
#include "engine/view/Pixel.h"
#include "engine/view/PixelSize.h"
#include "engine/view/paint/Sheet.h"

Painted Painted::Decode(const std::string& name, std::string_view file, engine::PixelSize size) {
    Shared<Texture> texture = Texture::Decode(file);
    if (!texture) {
        Log::Error("the picture {0} is damaged", name);
        texture = Shared<Texture>::Make(size.w, size.h);
    }
    if (texture->width != size.w || texture->height != size.h)
        texture = paint::Sheet::Resized(*texture, size.w, size.h);
    return {texture, size.Vector(), {}, SolidPartOf(*texture)};
}

// A box around the middle that reaches as far up and down as it can with nearly the middle row's width.
Box Painted::SolidPartOf(const Texture& t) {
    constexpr int corners = 32, worthIt = 256;
    auto isSolid = [](uint32_t p) { return pixel::Alpha(p) == 255; };
    auto row = [&](int y) { return t.Read().data() + y * t.width; };
    int top = t.height / 2, bottom = top, left = t.width / 2, right = left;
    while (left > 0 && isSolid(row(top)[left - 1])) --left;
    while (right < t.width && isSolid(row(top)[right])) ++right;
    left += corners;
    right -= corners;
    if (right - left < worthIt) return {};
    while (top > 0 && std::all_of(row(top - 1) + left, row(top - 1) + right, isSolid)) --top;
    while (bottom < t.height && std::all_of(row(bottom) + left, row(bottom) + right, isSolid)) ++bottom;
    if (bottom - top <= 2) return {};
    auto uv = [&](int x, int y) {
        return Vector2{static_cast<float>(x) / t.Size().x, 1 - static_cast<float>(y) / t.Size().y};
    };
    return Box::Between(uv(left + 1, bottom - 1), uv(right - 1, top + 1));
}

float Painted::AlphaAt(Vector2 part) const {
    Vector2 point = Box{overhang.x, overhang.y - raised, size.x, size.y}.At(part), all = size + overhang * 2;
    return texture->ColorAt({point.x / all.x, point.y / all.y}).a;
}

// In an area too small for them the borders shrink.
void Painted::DrawInNine(Pen& pen, const Box& area, float fill) const {
    struct Stops {
        std::array<float, 4> at, uv;
    };
    auto along = [](float from, float length, float own, float first, float last) {
        const float scale = std::min(1.f, length / std::max(first + last, 1.f));
        return Stops{{from, from + first * scale, from + length - last * scale, from + length},
                     {0, first / own, 1 - last / own, 1}};
    };
    const Stops x = along(area.x, area.w, size.x, borders.left, borders.right),
                y = along(area.y, area.h, size.y, borders.bottom, borders.top);
    const float end = area.x + area.w * fill;
    for (size_t column = 0; column < 3; ++column) {
        const float width = x.at[column + 1] - x.at[column], seen = std::min(width, end - x.at[column]);
        if (seen <= 0) continue;
        const float uvWidth = (x.uv[column + 1] - x.uv[column]) * seen / width;
        for (size_t row = 0; row < 3; ++row)
            if (const float height = y.at[row + 1] - y.at[row]; height > 0)
                pen.Draw(*texture, {x.at[column], y.at[row], seen, height},
                         {x.uv[column], y.uv[row], uvWidth, y.uv[row + 1] - y.uv[row]});
    }
}

void Painted::Draw(Pen& pen, const Box& area, float fill) const {
    if (!texture) return;
    if (borders != Borders()) return DrawInNine(pen, area, fill);
    float x = area.w / size.x, y = area.h / size.y;  // 1 but while something grows
    Box all{area.x - overhang.x * x, area.y - (overhang.y - raised) * y, area.w + 2 * overhang.x * x,
            area.h + 2 * overhang.y * y};
    if (fill >= 1) return pen.Draw(*texture, all, {0, 0, 1, 1}, solid);
    if (!ends) return pen.Draw(*texture, {all.x, all.y, all.w * fill, all.h}, {0, 0, fill, 1});
    float end = std::min(all.h / 2 + 1, all.w / 2), width = std::max(all.w * fill, 2 * end),
          cut = (width - end) / all.w;
    pen.Draw(*texture, {all.x, all.y, width - end, all.h}, {0, 0, cut, 1});
    pen.Draw(*texture, {all.x + width - end, all.y, end, all.h}, {1 - end / all.w, 0, end / all.w, 1});
}
