#include "engine/view/WideDrawing.h"

#include "engine/core/Number.h"
#include "engine/view/Screen.h"
#include "engine/view/paint/Sheet.h"
#include "engine/view/paint/Strips.h"

constexpr Vector2 drawnBeyond{(Screen::mostWidth - Screen::leastWidth) / 2,
                              (Screen::mostHeight - Screen::leastHeight) / 2};

bool engine::isWide(Vector2 drawing) { return drawing.x == Screen::mostWidth; }

Vector2 engine::usualPartOf(Vector2 drawing) { return {Screen::leastWidth, drawing.y - drawnBeyond.y}; }

static Shared<Texture> partOf(const Texture& all, int left, int top, int width, int height) {
    Texture::Pixels pixels;
    pixels.reserve(static_cast<size_t>(width) * static_cast<size_t>(height));
    for (int y = top; y < top + height; ++y) {
        const uint32_t* row = all.Read().data() + y * all.width + left;
        pixels.insert(pixels.end(), row, row + width);
    }
    return Shared<Texture>::Make(width, height, std::move(pixels), Texture::Multiplied);
}

Painted engine::cutToScreen(const Texture& drawing, Vector2 usualSize) {
    const bool isWall = usualPartOf(drawing.Size()).y > Screen::leastHeight / 2;
    const auto [sides, end] = paint::BeyondUsualScreen(isWall);
    const int unseenLeft = static_cast<int>(drawnBeyond.x) - sides, unseenEnd = static_cast<int>(drawnBeyond.y) - end;
    Shared<Texture> seen =
        partOf(drawing, unseenLeft, isWall ? unseenEnd : 0, drawing.width - 2 * unseenLeft, drawing.height - unseenEnd);
    const float scale = usualSize.x / Screen::leastWidth;
    if (scale != 1) {
        const Vector2 size = seen->Size() * scale;
        seen = paint::Sheet::Resized(*seen, RoundToInt(size.x), RoundToInt(size.y));
    }
    const float half = static_cast<float>(end) / 2 * scale;
    return {.texture = seen,
            .size = usualSize,
            .overhang = {static_cast<float>(sides) * scale, half},
            .solid = Painted::SolidPartOf(*seen),
            .raised = isWall ? half : -half};
}
