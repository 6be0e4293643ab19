#include "game/story/tutorials/VManualShape.h"

#include "engine/scene/Template.h"
#include "engine/view/Pictures.h"
#include "engine/view/Screen.h"

TYPE_NAME(VManualShape, "VManualShape");

namespace {
// White, and as solid as the shade is. The rims are soft, so a coarse one will do.
class Shade {
public:
    // `openness` tells of a point of the world, from 0 to 1, how much of the shade goes there.
    template <class F> void Cut(const Box& area, F openness) {
        if (!area.Overlaps(Screen::world)) return;
        Box seen = area.Common(Screen::world);
        int left = ToInt((seen.x - Screen::world.x) / grain),
            top = ToInt((Screen::world.Max().y - seen.Max().y) / grain);
        int right = std::min(width, left + ToInt(seen.w / grain) + 2);
        int bottom = std::min(height, top + ToInt(seen.h / grain) + 2);
        for (int row = top; row < bottom; ++row)
            for (int column = left; column < right; ++column) {
                uint32_t& pixel = pixels_[static_cast<size_t>(row * width + column)];
                auto alpha = static_cast<uint32_t>(255.5f - 255 * openness(MiddleOf(column, row)));
                pixel = std::min(pixel, alpha * 0x01010101);
            }
    }

    Shared<Texture> Finish() { return Shared<Texture>::Make(width, height, std::move(pixels_), Texture::Multiplied); }

private:
    static constexpr float grain = 4;  // pixels of the screen to one of its own
    const int width = ToInt(Screen::width / grain), height = ToInt(Screen::height / grain);

    static Vector2 MiddleOf(int column, int row) {
        return {Screen::world.x + (static_cast<float>(column) + 0.5f) * grain,
                Screen::world.Max().y - (static_cast<float>(row) + 0.5f) * grain};
    }

    Texture::Pixels pixels_ = Texture::Pixels(static_cast<size_t>(width * height), 0xFFFFFFFF);
};
}  // namespace

static float opennessOf(const RectWithMargin& hole, Vector2 point) {
    Vector2 nearest{std::clamp(point.x, hole.rect.x, hole.rect.Max().x),
                    std::clamp(point.y, hole.rect.y, hole.rect.Max().y)};
    if (nearest == point) return 1;
    if (hole.margin <= 0) return 0;
    float inwards = Clamp01(1 - (point - nearest).Length() / hole.margin);
    return inwards * inwards * (3 - 2 * inwards);
}

void VManualShape::Wake() { updateRectShape(true); }

void VManualShape::updateRectShape(bool forceUpdate) {
    if (rectList.empty() && !forceUpdate) return;
    auto image = object->GetOrAdd<Image>();
    if (rectList.empty()) {
        image->texture = Shared<Texture>::Make(1, 1, Texture::Pixels{0xFFFFFFFF});
        return;
    }
    Shade shade;
    for (const RectWithMargin& hole : rectList)
        shade.Cut(hole.rect.Grown(hole.margin), [&](Vector2 point) { return opennessOf(hole, point); });
    image->texture = shade.Finish();
}

void VManualShape::updateSpriteInSceneObject() {
    if (!maskSource) return;
    Shade shade;
    for (const Ref<Image>& image : maskSource->GetBelow<Image>()) {
        if (image->Shown().empty()) continue;
        const Box area = image->Rectangle().WorldArea();
        const Painted& picture = Pictures::Get(image->Shown(), area.Size());
        shade.Cut(area, [&](Vector2 point) {
            return area.Contains(point) ? picture.AlphaAt({(point.x - area.x) / area.w, (point.y - area.y) / area.h})
                                        : 0;
        });
    }
    object->GetOrAdd<Image>()->texture = shade.Finish();
}
