#include "engine/ui/Text.h"

#include "engine/data/Codec.h"
#include "engine/scene/Template.h"
#include "engine/view/Pen.h"

TYPE_NAME(Text, "Text");

template <> const engine::Codec& engine::codec<TextAlign>() { return byName<TextAlign>(); }

// Lines that are too long break, or shrink to three quarters and then break all the same.
Writing Text::written(const Vector2& room) const {
    TextStyle s = Theme::Text(style);
    if (fontSize > 0) s.size = static_cast<int>(fontSize);
    if (outlineColor.a > 0) s.edge = outlineColor, s.outline = std::max(s.outline, 2);
    Writing w(text, s, 0);
    float width = room.x > 0 ? room.x + 1 : w.size.x;
    if (w.size.x <= width) return w;
    float smallest =
        std::min(static_cast<float>(s.size), std::max(24.f, static_cast<float>(s.size) * (s.wraps ? 0.88f : 0.72f)));
    float fitting = std::floor(static_cast<float>(s.size) * width / w.size.x);
    if (fitting >= smallest) {
        s.size = static_cast<int>(fitting);
        return Writing(text, s, 0);
    }
    if (!s.wraps) s.size = static_cast<int>(smallest);
    w = Writing(text, s, width);
    while (room.y > 0 && w.size.y > room.y + 1 && static_cast<float>(s.size) > smallest * 0.8f) {
        s.size -= 2;
        w = Writing(text, s, width);
    }
    return w;
}

const Writing& Text::Written(Vector2 room) const {
    Look look{text, style, fontSize, outlineColor, room};
    if (look == look_) return written_;
    look_ = std::move(look);
    return written_ = written(room);
}

Vector2 Text::PreferredSize(float width) const { return text.empty() ? Vector2() : Written({width, 0}).size; }

void Text::Draw(Pen& pen) {
    if (text.empty()) return;
    Box area = Frame().Area();
    Written(area.Size());
    written_.Draw(pen, area, static_cast<float>(align) / 2, Sharpness(pen), revealed);
}
