/*
 * Cuts pictures made for the largest screen down to what the present one shows. Films are cut
 * evenly around their middle. Walls and floors lose both sides but only one end, are then scaled
 * to the wanted size, and come with the measures needed to place them.
 */
#include "engine/view/WideDrawing.h"

#include "engine/core/Number.h"
#include "engine/view/Screen.h"
#include "engine/view/paint/Sheet.h"
#include "engine/view/paint/Strips.h"

constexpr Vector2 drawnBeyond{(Screen::mostWidth - Screen::leastWidth) / 2,
                              (Screen::mostHeight - Screen::leastHeight) / 2};

bool engine::isWide(Vector2 drawing) { return drawing.x == Screen::mostWidth; }

// Both sides are drawn beyond the usual width, but only one end beyond the usual height, so the
// margin is taken off once.
Vector2 engine::usualPartOf(Vector2 drawing) { return {Screen::leastWidth, drawing.y - drawnBeyond.y}; }

struct Part {
    int left, top, width, height;
};

static Shared<Texture> partOf(const uint32_t* all, int rowLength, const Part& part) {
    Texture::Pixels pixels;
    pixels.reserve(static_cast<size_t>(part.width) * static_cast<size_t>(part.height));
    for (int y = part.top; y < part.top + part.height; ++y) {
        const uint32_t* row = all + y * rowLength + part.left;
        pixels.insert(pixels.end(), row, row + part.width);
    }
    // The pixels are taken as multiplied already; as Plain they would be darkened a second time.
    return Shared<Texture>::Make(part.width, part.height, std::move(pixels), Texture::Multiplied);
}

Shared<Texture> engine::cutToScreen(const std::vector<uint32_t>& pixelsOfFilm, int width, int height) {
    // A film smaller than the screen stays whole. One 1600 wide on a screen of 1280 loses 160 on
    // each side.
    const int seenWidth = std::min(width, static_cast<int>(Screen::width)),
              seenHeight = std::min(height, static_cast<int>(Screen::height));
    return partOf(pixelsOfFilm.data(), width,
                  {(width - seenWidth) / 2, (height - seenHeight) / 2, seenWidth, seenHeight});
}

Painted engine::cutToScreen(const Texture& drawing, Vector2 usualSize) {
    // A wall takes more than half of the screen's height, a floor less.
    const bool isWall = usualPartOf(drawing.Size()).y > Screen::leastHeight / 2;
    const auto [sides, end] = paint::BeyondUsualScreen(isWall);
    // What is drawn beyond the usual screen, less what this screen shows of it, is to be cut away.
    // With 200 drawn and 50 shown, 150 go from each side.
    const int unseenLeft = static_cast<int>(drawnBeyond.x) - sides, unseenEnd = static_cast<int>(drawnBeyond.y) - end;
    // A wall loses rows at its top, a floor at its bottom, so the top of the part stays 0 for a
    // floor.
    const Part part{unseenLeft, isWall ? unseenEnd : 0, drawing.width - 2 * unseenLeft, drawing.height - unseenEnd};
    Shared<Texture> seen = partOf(drawing.Read().data(), drawing.width, part);
    const float scale = usualSize.x / Screen::leastWidth;
    if (scale != 1) {
        const Vector2 size = seen->Size() * scale;
        seen = paint::Sheet::Resized(*seen, RoundToInt(size.x), RoundToInt(size.y));
    }
    // The overhang is even above and below, so the extra end is halved and the picture shifted by
    // that half. For a wall with an end of 40 at scale 1, 20 on both sides and 20 upwards put all
    // 40 above.
    const float half = static_cast<float>(end) / 2 * scale;
    return {.texture = seen,
            .size = usualSize,
            .overhang = {static_cast<float>(sides) * scale, half},
            .solid = Painted::SolidPartOf(*seen),
            .raised = isWall ? half : -half};
}
