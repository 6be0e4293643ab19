#include "engine/view/paint/Strips.h"

#include "engine/view/Screen.h"
#include "engine/view/paint/Picture.h"

namespace paint {
Extent BeyondUsualScreen(bool isWall) {
    constexpr int most = static_cast<int>(Screen::mostHeight - Screen::leastHeight) / 2;
    const Vector2 more = Screen::Beyond();
    constexpr int beingRaised = 20;  // beside a notch the home stands 18 higher, and its floor goes on below
    const int below = isWall || Screen::safeArea == Screen::world ? 0 : beingRaised;
    return {static_cast<int>(more.x), std::min(most, static_cast<int>(more.y) + below)};
}

Shared<Texture> InStrips(Extent own, Extent wanted, const std::function<void(Sheet& strip)>& paint, Extent before) {
    constexpr int rowsOfOne = 8 * Sheet::RowsAtOnce;
    Sheet strip;
    auto paintFrom = [&](int row) {
        strip = Sheet();  // the next one has its memory
        strip = Sheet(own.w, own.h, row, std::min(own.h, row + rowsOfOne));
        strip.Move(-before.w, -before.h);
        paint(strip);
        strip.Move(before.w, before.h);
    };
    if (wanted.w != own.w || wanted.h != own.h) {
        auto rows = [&](int first, int) {
            if (first >= strip.bottom) paintFrom(first);
            return &strip.At(0, first);
        };
        return Sheet::Resized(own.w, own.h, rows, wanted.w, wanted.h);
    }
    Texture::Pixels all(static_cast<size_t>(own.w) * static_cast<size_t>(own.h));
    for (int row = 0; row < own.h; row += rowsOfOne) {
        paintFrom(row);
        strip.CopyTo(all, own.w);
    }
    return Shared<Texture>::Make(own.w, own.h, std::move(all), Texture::Multiplied);
}

void PicturesOnStrips::Draw(Sheet& strip, const char* name, int x, int foot, int size, float alpha) {
    const int left = x - size / 2, top = foot - size;
    if (top >= strip.bottom || foot <= strip.top) return;
    Sheet& picture = unfinished_[{x, foot}];
    if (!picture.w) picture = PaintPicture(name).Resized(size, size);
    strip.Draw(picture, left, top, alpha);
    if (foot <= strip.bottom) unfinished_.erase({x, foot});
}
}  // namespace paint
