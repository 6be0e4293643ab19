#include "game/story/tutorials/VManualShape.h"

#include "engine/scene/Template.h"
#include "engine/view/Pen.h"
#include "engine/view/Pictures.h"
#include "engine/view/Screen.h"
#include "engine/view/Stroke.h"

TYPE_NAME(VManualShape, "VManualShape");

namespace {
// White, and as solid as the shade is. The rims are soft, so coarse pixels will do. There are some only around the
// holes: the rest of the screen is plain, and stays as it was painted while a hole moves.
class Shade {
public:
    explicit Shade(const List<Box>& holes) {
        for (const Box& hole : holes) {
            const PixelBox cut = PixelsIn(hole);
            if (cut.IsEmpty()) continue;
            const PixelBox withRim = PixelBox{cut.left - 1, cut.top - 1, cut.right + 1, cut.bottom + 1}.Common(screen_);
            area_ = area_.IsEmpty() ? withRim : Around(area_, withRim);
        }
        pixels_.resize(static_cast<size_t>(area_.Width() * area_.Height()), 0xFFFFFFFF);
    }

    // `openness` tells of a point of the world, from 0 to 1, how much of the shade goes there.
    template <class F> void Cut(const Box& hole, F openness) {
        const PixelBox cut = PixelsIn(hole);
        for (int row = cut.top; row < cut.bottom; ++row)
            for (int column = cut.left; column < cut.right; ++column) {
                const int place = (row - area_.top) * area_.Width() + column - area_.left;
                uint32_t& pixel = pixels_[static_cast<size_t>(place)];
                auto alpha = static_cast<uint32_t>(255.5f - 255 * openness(MiddleOf(column, row)));
                pixel = std::min(pixel, alpha * 0x01010101);
            }
    }

    void ShowOn(VManualShape& image) {
        if (area_.IsEmpty()) {
            image.texture = Shared<Texture>::Make(1, 1, Texture::Pixels{0xFFFFFFFF});
            image.textureArea = {0, 0, 1, 1};
            return;
        }
        image.texture = Shared<Texture>::Make(area_.Width(), area_.Height(), std::move(pixels_), Texture::Multiplied);
        auto part = [](int pixels, int all) { return static_cast<float>(pixels) / static_cast<float>(all); };
        image.textureArea = Box::Between({part(area_.left, screen_.right), 1 - part(area_.bottom, screen_.bottom)},
                                         {part(area_.right, screen_.right), 1 - part(area_.top, screen_.bottom)});
    }

private:
    static constexpr float grain = 4;  // pixels of the screen to one of its own

    PixelBox PixelsIn(const Box& hole) const {
        if (!hole.Overlaps(Screen::world)) return {};
        const Box seen = hole.Common(Screen::world);
        const int left = ToInt((seen.x - Screen::world.x) / grain),
                  top = ToInt((Screen::world.Max().y - seen.Max().y) / grain);
        return PixelBox{left, top, left + ToInt(seen.w / grain) + 2, top + ToInt(seen.h / grain) + 2}.Common(screen_);
    }

    static PixelBox Around(const PixelBox& a, const PixelBox& b) {
        return {std::min(a.left, b.left), std::min(a.top, b.top), std::max(a.right, b.right),
                std::max(a.bottom, b.bottom)};
    }

    static Vector2 MiddleOf(int column, int row) {
        return {Screen::world.x + (static_cast<float>(column) + 0.5f) * grain,
                Screen::world.Max().y - (static_cast<float>(row) + 0.5f) * grain};
    }

    const PixelBox screen_{0, 0, ToInt(Screen::width / grain), ToInt(Screen::height / grain)};
    PixelBox area_;
    Texture::Pixels pixels_;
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

void VManualShape::Wake() { updateRectShape(); }

void VManualShape::SetHoles(List<RectWithMargin> holes) {
    if (rectList == holes) return;
    rectList = std::move(holes);
    updateRectShape();
}

void VManualShape::Draw(Pen& pen) {
    const Box area = Rectangle().Area();
    const Vector2 min = area.At(textureArea.Min()), max = area.At(textureArea.Max()), end = area.Max();
    pen.Fill(Box::Between({area.x, max.y}, end), {});
    pen.Fill(Box::Between(area.Min(), {end.x, min.y}), {});
    pen.Fill(Box::Between({area.x, min.y}, {min.x, max.y}), {});
    pen.Fill(Box::Between({max.x, min.y}, {end.x, max.y}), {});
    pen.Draw(*texture, Box::Between(min, max));
}

void VManualShape::updateRectShape() {
    List<Box> areas;
    for (const RectWithMargin& hole : rectList) areas.push_back(hole.rect.Grown(hole.margin));
    Shade shade(areas);
    for (int i = 0; i < areas.Count(); ++i)
        shade.Cut(areas[i], [&](Vector2 point) { return opennessOf(rectList[i], point); });
    shade.ShowOn(*this);
}

void VManualShape::updateSpriteInSceneObject() {
    if (!maskSource) return;
    List<Ref<Image>> images = maskSource->GetBelow<Image>();
    std::erase_if(images, [](const Ref<Image>& image) { return image->Shown().empty(); });
    List<Box> areas;
    for (const Ref<Image>& image : images) areas.push_back(image->Rectangle().WorldArea());
    Shade shade(areas);
    for (int i = 0; i < areas.Count(); ++i) {
        const Box area = areas[i];
        const Painted& picture = Pictures::Get(images[i]->Shown(), area.Size());
        shade.Cut(area, [&](Vector2 point) {
            return area.Contains(point) ? picture.AlphaAt({(point.x - area.x) / area.w, (point.y - area.y) / area.h})
                                        : 0;
        });
    }
    shade.ShowOn(*this);
}
