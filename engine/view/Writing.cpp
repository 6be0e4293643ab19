#include "engine/view/Writing.h"

#include "engine/core/Number.h"
#include "engine/core/Text.h"
#include "engine/view/LineBreaks.h"
#include "engine/view/Literal.h"
#include "engine/view/Pen.h"
#include "engine/view/paint/Font.h"
#include "engine/view/paint/Sheet.h"

Writing::Writing(std::string_view text, const TextStyle& style, float width) : style_(style) {
    parse(text);
    breakLines(width);
    float height = static_cast<float>(style.size) * style.leading;
    size = {0, height * static_cast<float>(widths_.size())};
    for (float w : widths_) size.x = std::max(size.x, w);
}

Vector2 Writing::SizeOf(const std::string& text, const std::string& style) {
    return Writing(text, Theme::Text(style), 0).size;
}

// No tag begins with a carriage return, and none is drawn.
std::string Literal(const std::string& written) { return Replace(written, "<", "<\r"); }

void Writing::parse(std::string_view text) {
    struct State {
        int size;
        std::optional<Color> color;
    };
    List<State> open{{style_.size, std::nullopt}};
    auto tag = [&](std::string_view t) {  // false: it is text
        State s = open.back();
        if (t == "b" || t == "i") {  // the style alone says how bold letters are
            open.push_back(s);
        } else if (t == "/b" || t == "/i" || t == "/size" || t == "/color") {
            if (open.size() > 1) open.pop_back();
        } else if (t.starts_with("size=")) {
            if (!TryParse(t.substr(5), s.size)) return false;
            s.size = std::clamp(s.size, 8, 300);
            open.push_back(s);
        } else if (t.starts_with("color=")) {
            s.color = paint::ParseColor(t.substr(6));
            if (!s.color) return false;
            open.push_back(s);
        } else {
            return false;
        }
        return true;
    };
    while (!text.empty()) {
        constexpr size_t longestTag = 30;
        size_t end = text[0] == '<' ? text.substr(0, longestTag).find('>') : text.npos;
        if (end != text.npos && tag(text.substr(1, end - 1))) {
            text.remove_prefix(end + 1);
            continue;
        }
        const size_t untilNext = std::min(text.find('<', 1), text.size());
        for (const char32_t c : Characters(text.substr(0, untilNext)))
            if (c != '\r') letters_.push_back({c, open.back().size, open.back().color});
        text.remove_prefix(untilNext);
    }
}

void Writing::MakeSolid() {
    for (Letter& l : letters_)
        if (l.color) l.color->a = 1;
}

// While lines are sought, each letter stands where it would in a single one: players write texts of any length.
float Writing::widthOf(size_t from, size_t to) const {
    if (from == to) return 0;
    const Letter& last = letters_[to - 1];
    const float width = last.code >= ' ' ? Font::Advance(last.code, style_.font, last.size) : 0;
    return last.x + width - letters_[from].x;
}

void Writing::breakLines(float width) {
    std::u32string text;
    for (const Letter& l : letters_) text += l.code;
    for (size_t i = 1; i < letters_.size(); ++i) letters_[i].x = letters_[i - 1].x + widthOf(i - 1, i);
    const LineBreaks breaks(std::move(text), [this](size_t from, size_t to) { return widthOf(from, to); });
    std::vector<size_t> starts = breaks.Find(width, style_.size);
    starts.push_back(letters_.size());
    for (size_t line = 0; line + 1 < starts.size(); ++line) {
        const size_t begin = starts[line], end = starts[line + 1];
        float x = 0;
        for (size_t i = begin; i < end; ++i) {
            letters_[i].x = x;
            letters_[i].line = static_cast<int>(line);
            x += widthOf(i, i + 1);
        }
        const bool endsWithBlank = end > begin && letters_[end - 1].code == ' ';
        widths_.push_back(endsWithBlank ? letters_[end - 1].x : x);
    }
}

void Writing::order(float sharpness, bool white) {
    if (sharpness_ == sharpness && white_ == white) return;
    sharpness_ = sharpness;
    white_ = white;
    TextStyle plain = style_;
    plain.top = plain.bottom = {};
    for (Letter& l : letters_) {
        int pixels = std::max(4, static_cast<int>(std::lround(static_cast<float>(l.size) * sharpness)));
        if (l.code > ' ') l.ordered = Font::Order(l.code, white || l.color ? plain : style_, pixels);
    }
}

void Writing::collect() {
    for (Letter& l : letters_)
        if (const Glyph* done = l.ordered ? l.ordered->Result() : nullptr) {
            l.shown = std::exchange(l.ordered, nullptr);
            l.glyph = done;
            l.sharpness = sharpness_;
        }
}

bool Writing::isPainted() const {
    return std::ranges::none_of(letters_, [](const Letter& l) { return l.ordered && !l.glyph; });
}

bool Writing::Draw(Pen& pen, const Box& area, float align, float sharpness, int revealed) {
    if (!pen.IsNear(area)) return true;
    constexpr float largest = 400;  // pixels; beyond it letters are stretched
    Color tint = pen.tint;
    order(std::min(sharpness * pen.Zoom(), largest / static_cast<float>(style_.size)), tint.WithAlpha(1) != Color());
    collect();
    if (!isPainted()) return false;
    float height = size.y / static_cast<float>(widths_.size()), top = area.y + (area.h + size.y) / 2;
    size_t shown = revealed < 0 ? letters_.size() : std::min(letters_.size(), static_cast<size_t>(revealed));
    for (Shared<Texture> Glyph::* layer : {&Glyph::under, &Glyph::over})
        for (size_t i = 0; i < shown; ++i) {
            const Letter& l = letters_[i];
            const Texture* t = l.glyph ? ((*l.glyph).*layer).get() : nullptr;
            if (!t) continue;
            Color own = l.color.value_or(tint.WithAlpha(1));
            pen.tint = (layer == &Glyph::over ? own : Color()).WithAlpha(own.a * tint.a);
            auto line = static_cast<size_t>(l.line);
            Vector2 at{area.x + (area.w - widths_[line]) * align + l.x,
                       top - height * (static_cast<float>(l.line) + 0.5f)};
            at += l.glyph->corner * (1 / l.sharpness);
            pen.Draw(*t, {at.x, at.y, t->Size().x / l.sharpness, t->Size().y / l.sharpness});
        }
    pen.tint = tint;
    if (style_.struck)
        pen.Fill({area.x + (area.w - size.x) / 2 - 4, area.y + area.h / 2 - 2, size.x + 8, 5}, paint::Hex(0xE8505A));
    return true;
}
