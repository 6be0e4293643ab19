/*
 * Builds atlases whose tiles show each needed arrangement of filled cells around a corner. Atlas
 * walks the pixels, works out the tile and the point in it, and asks a callback for the colour.
 * Both callbacks turn the point into a distance with FromCells and lay their bands of colour by
 * it, so neighbouring tiles meet without a seam as long as they share one roundness.
 */
#include "engine/view/paint/Ground.h"

namespace paint {
namespace {
constexpr float cell = 128;

// How far a point lies outside these cells (a bit for each, as Puddle has them), with round corners outside and inside.
// y goes up.
float FromCells(int cells, Vector2 point, float roundness) {
    auto inside = [=](float depth) { return 1 / (1 + std::exp(-depth / roundness)); };
    float cover = 0;
    for (int bit = 0; bit < 4; ++bit)
        if (cells >> bit & 1) cover += inside(bit & 1 ? point.x : -point.x) * inside(bit & 2 ? point.y : -point.y);
    // Keeps the logarithm finite; distances therefore end at about 9.2 times roundness.
    cover = std::clamp(cover, 1e-4f, 1 - 1e-4f);
    // Undoes inside: along a straight edge the result is the plain distance, and corners come out
    // round.
    return roundness * std::log((1 - cover) / cover);
}

// color(tile, point): the tiles count from the lower left, the point from the tile's middle.
template <class Paint> Skin Atlas(int w, int h, int columns, int rows, Paint color) {
    Skin atlas{Sheet(w, h)};
    auto within = [](float part, int tiles) {
        const auto count = static_cast<float>(tiles);
        // The inner part of a tile spans -64 to 64. With three columns it is 94 percent of the
        // tile, and the margin runs on to about 68.
        return (part * count - std::floor(part * count) - 0.5f) / (1 - 0.02f * count) * cell;
    };
    atlas.sheet.Each(atlas.sheet.Area(), [&](int x, int y, float middleX, float middleY) {
        const float u = middleX / static_cast<float>(w), v = 1 - middleY / static_cast<float>(h);
        const int tile = static_cast<int>(u * static_cast<float>(columns)) +
                         columns * static_cast<int>(v * static_cast<float>(rows));
        atlas.sheet.Put(x, y, color(tile, Vector2{within(u, columns), within(v, rows)}));
    });
    return atlas;
}
}  // namespace

Skin BoardGround(int w, int h, const Palette& colors) {
    const Palette& frame = Theme::Colors("panel");
    return Atlas(w, h, 3, 4, [&](int tile, Vector2 point) {
        constexpr int cellsOfTile[] = {1, 3, 5, 9, 11, 15};
        const int cells = cellsOfTile[tile % 6];
        const float away = FromCells(cells, point, 7.5f);
        Color color = Mix(frame.top, frame.bottom, Ease(15, 27, away));
        color = Mix(color, Lighter(frame.top, 0.6f), Ease(14, 16, away) * (1 - Ease(17, 21, away)));
        color = Mix(color, frame.lip, Ease(24, 27, away));
        color = Mix(color, Hex(0xFFF8EA), Inside(away - 13));
        color = Mix(color, colors.lip, Inside(away - 6));
        const int quarter = (point.x > 0 ? 1 : 0) + (point.y > 0 ? 2 : 0);
        if (cells >> quarter & 1) {
            // Quarters 0 and 3 lie on one diagonal; from tile 6 on, light and dark change places.
            const bool isLight = (quarter == 0 || quarter == 3) == (tile >= 6);
            // Absolute values fold all four quarters onto one pad, which starts 2.5 pixels from
            // the cell's border and shows just its inner corner.
            const float fromPad = FromRoundBox(std::fabs(point.x), std::fabs(point.y), {2.5f, 2.5f, cell, cell}, 21);
            const Color pad = Mix(isLight ? colors.top : colors.bottom, colors.lip, 0.16f * Ease(-14, 0, fromPad));
            color = Mix(color, Mix(pad, White, 0.4f * Ease(-4, -1.5f, fromPad)), Inside(fromPad));
        }
        return color.WithAlpha(Inside(away - 27));
    });
}

Skin Puddle(int w, int h, const Palette& colors) {
    return Atlas(w, h, 4, 4, [&](int cells, Vector2 point) {
        // Adding 2 draws the outline in by 2 pixels.
        const float away = FromCells(cells, point, 9) + 2;
        const float fromSeam = std::min(std::fabs(point.x), std::fabs(point.y));
        Color color = Mix(colors.bottom, colors.top, Ease(0, 30, fromSeam));
        color = Mix(color, White, 0.5f * Ease(-14, -10, away) * (1 - Ease(-9, -6, away)));
        return Mix(color, colors.lip, Ease(-6, -3, away)).WithAlpha(Inside(away));
    });
}
}  // namespace paint
