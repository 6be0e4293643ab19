/*
 * Measures and draws a text fitted to its room. Written keeps up to four fitted writings, found
 * again by all that shaped them, and both measuring and drawing go through it. Draw holds on to
 * the writing last drawn in full, which stays visible until its successor is ready.
 */
#include "engine/ui/Text.h"

#include "engine/data/Codec.h"
#include "engine/io/Resources.h"
#include "engine/scene/Template.h"
#include "engine/view/Pen.h"

TYPE_NAME(Text, "Text");

template <> const engine::Codec& engine::codec<TextAlign>() { return byName<TextAlign>(); }

const TextStyle& Text::look() const { return Theme::Text(style.empty() ? "body" : style); }

// A text that is too wide shrinks a little to stay in one line. Where that is not enough it breaks, and shrinks further
// while its lines are too high.
Writing Text::fittedInto(const Vector2& room) const {
    TextStyle s = look();
    if (Resources::Has(font)) s.font = Resources::Path(font);
    if (fontSize > 0) s.size = static_cast<int>(fontSize);
    if (outlineColor.a > 0) {
        s.edge = outlineColor;
        s.outline = std::max(s.outline, 2);
    }
    Writing w(text, s, 0);
    // The extra unit keeps rounding from breaking a text in a room of just its own width.
    float width = room.x > 0 ? room.x + 1 : w.size.x;
    if (w.size.x <= width) return w;
    const float full = static_cast<float>(s.size);
    const float legible = std::min(full, 27.f);  // on a phone
    const float smallest = std::max(legible, full * (s.wraps ? 0.88f : 0.72f));
    // At size 40, a text 500 wide in a room of 450 gets floor(40 * 451 / 500) = 36. That is above
    // the smallest size, so it stays in one line.
    float fitting = std::floor(static_cast<float>(s.size) * width / w.size.x);
    if (fitting >= smallest) {
        s.size = static_cast<int>(fitting);
        return Writing(text, s, 0);
    }
    if (!s.wraps) s.size = static_cast<int>(smallest);
    w = Writing(text, s, width);
    // The 2 in the limit is the step below, so no step ends under the limit itself.
    while (room.y > 0 && w.size.y > room.y + 1 &&
           static_cast<float>(s.size) >= std::max(legible, smallest * 0.8f) + 2) {
        s.size -= 2;
        w = Writing(text, s, width);
    }
    return w;
}

Writing& Text::Written(Vector2 room) const {
    Looks now{text, font, &look(), fontSize, outlineColor, room, IgnoresTagAlpha()};
    for (auto& [looks, writing] : kept_)
        if (looks == now) return writing;
    // seen_ points into this array: refilling its slot would change what is still on screen, so
    // that slot is passed over.
    if (&kept_[oldest_ % std::size(kept_)].writing == seen_) ++oldest_;
    auto& [looks, writing] = kept_[oldest_++ % std::size(kept_)];
    looks = std::move(now);
    writing = fittedInto(room);
    if (looks.ignoresTagAlpha) writing.MakeSolid();
    return writing;
}

Vector2 Text::PreferredSize(float width) const {
    if (text.empty()) return {};
    Vector2 around = look().padding * 2;
    // Held at 1 or more, because 0 would ask for unlimited room.
    return Written({width > 0 ? std::max(1.f, width - around.x) : 0, 0}).size + around;
}

Vector2 Text::ShownSize() const {
    Vector2 around = look().padding * 2;
    return text.empty() ? Vector2() : Written(Rectangle().Size() - around).size + around;
}

void Text::Draw(Pen& pen) {
    if (pen.isNew || text.empty()) seen_ = nullptr;
    if (text.empty()) return;
    Box area = Rectangle().Area();
    const TextStyle& s = look();
    float sharpness = Sharpness(pen);
    skin_.Draw(pen, s.skin, area, sharpness);
    auto draw = [&](Writing& w) { return w.Draw(pen, area, static_cast<float>(align) / 2, sharpness, revealed); };
    Writing& writing = Written(area.Size() - s.padding * 2);
    if (draw(writing)) {
        seen_ = &writing;
        return;
    }
    // The letters are not all there yet, so the earlier writing stands in and the picture is
    // marked as unfinished.
    pen.isWhole = false;
    if (seen_) draw(*seen_);
}
