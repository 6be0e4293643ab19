#include "engine/view/paint/Pieces.h"

#include "engine/view/Theme.h"
#include "engine/view/paint/Strips.h"

namespace paint {
namespace {
const Color& shade() { return Theme::Colors("shade").top; }
Box inner(const Box& b, float by) { return b.Grown(-by); }
Box down(const Box& b, float by) { return b.Moved({0, by}); }
float part(float y, const Box& b) { return (y - b.y) / b.h; }

// A skin that is painted only as wide as its two ends and one column between them.
template <class F> Skin narrow(int w, int h, int end, int margin, F paint) {
    int width = std::min(w, 2 * end + 1);
    Skin s{Sheet(width + 2 * margin, h + 2 * margin), margin, margin, width < w ? w + 2 * margin : 0};
    auto m = static_cast<float>(margin);
    paint(s.sheet, Box{m, m, static_cast<float>(width), static_cast<float>(h)});
    return s;
}
Skin whole(Skin s) {  // something will be drawn over it
    if (s.wide) s.sheet = s.sheet.Widened(std::exchange(s.wide, 0));
    return s;
}
}  // namespace

Skin Button(int w, int h, const Palette& p, float radius) {
    float lip = std::max(5.f, static_cast<float>(h) * 0.075f);
    return narrow(w, h, static_cast<int>(radius) + 14, 26, [&](Sheet& s, const Box& b) {
        s.Shadow({b.x + 4, b.y + 10, b.w - 8, b.h - 4}, radius, 8, Faint(shade(), 0.38f));
        s.RoundBox(b.Grown(3), radius + 3, White, Hex(0xFFF1DC));
        s.RoundBox(b, radius, p.lip, Darker(p.lip, 0.18f));
        Box face{b.x, b.y, b.w, b.h - lip};
        s.RoundBox(face, radius, [&](float, float y, float d) {
            float t = Clamp01(part(y, face));
            Color c = Mix(p.top, p.bottom, Ease(0, 1, t));
            c = Mix(c, White, 0.55f * Ease(-5, -1.5f, d) * (1 - Ease(0, 0.55f, t)));
            return Mix(c, p.lip, 0.35f * Ease(-6, -1, d) * Ease(0.6f, 1, t));
        });
        Box gloss{b.x + radius * 0.34f, b.y + face.h * 0.085f, b.w - radius * 0.68f, face.h * 0.36f};
        s.RoundBox(gloss, std::min(gloss.h / 2, radius * 0.8f), Hex(0xFFFFFF, 0.42f), Hex(0xFFFFFF, 0.08f));
    });
}

Skin Panel(int w, int h, const Palette& rim) {
    constexpr float radius = 58, thick = 14;
    const Palette& paper = Theme::Colors("paper");
    return narrow(w, h, 90, 70, [&](Sheet& s, const Box& b) {
        s.Shadow({b.x + 6, b.y + 26, b.w - 12, b.h - 10}, radius, 22, Faint(shade(), 0.55f));
        s.RoundBox(down(b, 8), radius, rim.lip, Darker(rim.lip, 0.25f));
        s.RoundBox(b, radius, [&](float, float y, float d) {
            float t = part(y, b);
            Color c = Mix(Mix(rim.top, rim.bottom, t), White, 0.6f * Ease(-5, -2, d) * (1 - 0.6f * t));
            return Mix(c, rim.lip, 0.4f * (1 - Ease(-thick, -thick + 5, d)));
        });
        s.RoundBox(inner(b, thick), radius - thick, White);
        Box body = inner(b, thick + 5);
        s.RoundBox(body, radius - thick - 5, [&](float, float y, float d) {
            float t = part(y, body);
            return Mix(Mix(paper.top, paper.bottom, Ease(0.1f, 1, t)), paper.lip,
                       0.5f * Ease(-16, 0, d) * Ease(0, 1, t));
        });
    });
}

Skin Well(int w, int h, const Palette& p, float radius) {
    return narrow(w, h, static_cast<int>(radius) + 16, 6, [&](Sheet& s, const Box& b) {
        s.RoundBox(down(b, 3), radius, White);
        s.RoundBox(b, radius, [&](float, float y, float d) {
            float t = part(y, b);
            return Mix(Mix(p.top, p.bottom, t), Darker(p.top, 0.22f), Ease(-12, 0, d) * (0.55f - 0.45f * t));
        });
    });
}

Skin Card(int w, int h, const Palette& p, float radius) {
    return narrow(w, h, static_cast<int>(radius) + 16, 24, [&](Sheet& s, const Box& b) {
        s.Shadow({b.x + 3, b.y + 7, b.w - 6, b.h - 4}, radius, 7, Hex(0x8A4B20, 0.3f));
        s.RoundBox(b, radius, Lighter(p.lip, 0.25f), p.lip);
        s.RoundBox({b.x + 4, b.y + 4, b.w - 8, b.h - 10}, radius - 4, p.top, p.bottom);
    });
}

Skin Pill(int w, int h, const Color& top, const Color& bottom, const Color& edge, float line) {
    auto radius = static_cast<float>(h) / 2;
    return narrow(w, h, h / 2 + 2, 18, [&](Sheet& s, const Box& b) {
        s.Shadow({b.x + 2, b.y + 6, b.w - 4, b.h - 2}, radius, 6, Faint(shade(), 0.35f));
        s.RoundBox(b, radius, edge);
        s.RoundBox(inner(b, line), radius, top, bottom);
    });
}

Skin Track(int w, int h, const Palette& p) {
    auto radius = static_cast<float>(h) / 2;
    return narrow(w, h, h / 2 + 2, 10, [&](Sheet& s, const Box& b) {
        s.RoundBox(b.Grown(4), radius + 4, White, Hex(0xFFE9C8));
        s.RoundBox(b, radius, [&](float, float y, float d) {
            return Mix(p.top, p.bottom, 0.7f * Ease(-8, 0, d) * (1 - part(y, b)));
        });
    });
}
Skin Bar(int w, int h, const Palette& p) {
    return narrow(w, h, h / 2 + 2, 0, [&](Sheet& s, const Box& b) {
        s.RoundBox(b, b.h, p.top, p.bottom);
        s.RoundBox({b.x + b.h * 0.3f, b.y + b.h * 0.14f, b.w - b.h * 0.6f, b.h * 0.28f}, b.h, Hex(0xFFFFFF, 0.55f),
                   Hex(0xFFFFFF, 0.2f));
    });
}

Skin Ribbon(int w, int h, const Palette& p) {
    constexpr int tail = 74, margin = 26;
    Skin s{Sheet(w + 2 * (tail + margin), h + 2 * margin), tail + margin, margin};
    auto width = static_cast<float>(s.sheet.w), left = static_cast<float>(s.margin);
    Box band{left, margin, static_cast<float>(w), static_cast<float>(h)};
    float bottom = band.y + band.h;
    s.sheet.Shadow({band.x - 40, band.y + 22, band.w + 80, band.h - 8}, 16, 9, Faint(shade(), 0.35f));
    for (bool isRight : {false, true}) {
        auto at = [&](float x, float y) { return Vector2{isRight ? width - x : x, y}; };
        float top = band.y + 20, low = bottom + 16;
        s.sheet.Polygon(
            {at(margin + 6, top + 4), at(left + 40, top + 4), at(left + 40, low - 4), at(margin + 6, low - 4),
             at(margin + 32, (top + low) / 2)},
            4, [&](float, float y, float) { return Mix(Mix(p.bottom, p.lip, 0.25f), p.lip, (y - top) / (low - top)); });
        s.sheet.Polygon({at(left + 2, bottom - 4), at(left + 40, bottom - 4), at(left + 40, low - 1)}, 1,
                        [&](float, float, float) { return Darker(p.lip, 0.35f); });
    }
    s.sheet.RoundBox(down(band, 5), 18, p.lip);
    s.sheet.RoundBox(band, 18, [&](float, float y, float d) {
        float t = part(y, band);
        return Mix(Mix(p.top, p.bottom, Ease(0, 0.9f, t)), White, 0.55f * Ease(-4, -1.5f, d) * (1 - t));
    });
    for (float y : {band.y + 12, bottom - 15})
        for (float x = band.x + 22; x < band.x + band.w - 30; x += 18)
            s.sheet.RoundBox({x, y, 10, 3}, 1.5f, Hex(0xFFFFFF, 0.5f));
    return s;
}

Skin Toggle(int w, int h, bool isOn) {
    Palette p = isOn ? Theme::Colors("primary") : Palette{Hex(0xD9C3A8), Hex(0xE8D6BE), {}, {}};
    Skin s = whole(Well(w, h, p, static_cast<float>(h) / 2));
    Skin knob = Button(h - 8, h - 8, Theme::Colors("quiet"), static_cast<float>(h) / 2 - 4);
    s.sheet.Draw(knob.sheet, s.margin + (isOn ? w - h + 4 : 4) - knob.margin, s.above + 4 - knob.above);
    return s;
}

Skin Glow(int w, int h) {
    auto paint = [](Sheet& strip) { strip.Glow(strip.Area(), Hex(0xFFD98A, 0.95f), 1.1f); };
    return {.texture = InStrips({w, h}, {w, h}, paint)};
}

Skin Disc(int w, int h, const Palette& p) {
    Skin s{Sheet(w, h)};
    Box all = s.sheet.Area();
    s.sheet.RoundBox(all, all.w, [&](float, float, float d) {
        return Mix(Mix(p.top, p.bottom, Ease(-all.w * 0.4f, 0, d)), p.lip, 0.45f * Ease(-22, 0, d));
    });
    return s;
}

Skin Grip(int w, int h, const Palette& p) {
    Skin s{Sheet(w, h)};
    s.sheet.RoundBox(s.sheet.Area(), static_cast<float>(std::min(w, h)) / 2, p.bottom);
    return s;
}

Skin Focus(int w, int h, const Palette& p) {
    return narrow(w, h, 44, 20, [&](Sheet& s, const Box& b) {
        auto fromLine = [&](float x, float y) { return std::fabs(FromRoundBox(x, y, b, 22)); };
        s.Shape(
            b.Grown(18), [&](float x, float y) { return fromLine(x, y) - 18; },
            [&](float x, float y, float) { return Faint(p.top, 0.6f * (1 - Ease(2, 18, fromLine(x, y)))); });
        s.Shape(
            b.Grown(3), [&](float x, float y) { return fromLine(x, y) - 3; },
            [](float, float, float) { return White; });
    });
}

Skin Fill(int w, int h, const Palette& p) {
    if (p.top == p.bottom) w = h = 1;  // drawn as a colour, without a picture as large as the screen
    return narrow(w, h, 0, 0, [&](Sheet& s, const Box& b) { s.RoundBox(b.Grown(1), 0, p.top, p.bottom); });
}

Skin Tool(int w, int h, const Palette& p) {
    constexpr float radius = 7;
    return narrow(w, h, 10, 0, [&](Sheet& s, const Box& b) {
        s.RoundBox(b, radius, p.lip);
        s.RoundBox(inner(b, 1.5f), radius - 1.5f, p.top, p.bottom);
    });
}

Skin FadeTop(int w, int h, const Palette& colors) {
    Palette p = colors;
    p.bottom = Faint(p.top, 0);
    return Fill(w, h, p);
}
Skin FadeBottom(int w, int h, const Palette& colors) {
    Palette p = colors;
    p.top = Faint(p.bottom, 0);
    return Fill(w, h, p);
}

Skin Shadow(int w, int h) {
    Skin s{Sheet(w, h)};
    s.sheet.Glow(s.sheet.Area(), Faint(shade(), 0.5f), 0.8f);
    return s;
}

Skin Rays(int w, int h) {
    auto mx = static_cast<float>(w) / 2, my = static_cast<float>(h) / 2;
    auto paint = [&](Sheet& strip) {
        strip.Each(strip.Area(), [&](int x, int y, float px, float py) {
            float away = std::hypot(px - mx, py - my) / mx;
            if (away >= 1) return;
            float beam = 0.5f + 0.5f * std::sin(std::atan2(py - my, px - mx) * 12);
            strip.Put(x, y, Hex(0xFFC95E), std::pow(1 - away, 1.1f) * (0.45f + 0.4f * Ease(0.35f, 0.65f, beam)));
        });
    };
    return {.texture = InStrips({w, h}, {w, h}, paint)};
}

// A cross or a plus: white strokes with a darker copy below them.
static Skin sign(int w, int h, const Palette& p, float reach, float thick, bool isCross) {
    Skin s{Sheet(w, h)};
    auto size = static_cast<float>(w), x = size / 2, y = static_cast<float>(h) / 2, r = size * reach,
         side = isCross ? r : 0;
    auto strokes = [&](float middle, float width, const Color& c) {
        s.sheet.Line({x - r, middle - side}, {x + r, middle + side}, width, c);
        s.sheet.Line({x - side, middle + r}, {x + side, middle - r}, width, c);
    };
    strokes(y + 1, size * thick * 2 + 5, p.edge);
    strokes(y - 2, size * thick * 2, White);
    return s;
}

// White strokes with a darker copy below them, along points in parts of the width from the middle.
static Skin sign(int w, int h, const Palette& p, const std::vector<Vector2>& points) {
    Skin s{Sheet(w, h)};
    auto size = static_cast<float>(w);
    auto strokes = [&](float lower, float width, const Color& c) {
        Vector2 middle{size / 2, static_cast<float>(h) / 2 + lower};
        for (size_t i = 1; i < points.size(); ++i)
            s.sheet.Line(middle + points[i - 1] * size, middle + points[i] * size, width, c);
    };
    strokes(1, size * 0.13f + 5, p.edge);
    strokes(-2, size * 0.13f, White);
    return s;
}
Skin Cross(int w, int h, const Palette& p) { return sign(w, h, p, 0.17f, 0.06f, true); }
Skin Plus(int w, int h, const Palette& p) { return sign(w, h, p, 0.2f, 0.065f, false); }
Skin Minus(int w, int h, const Palette& p) { return sign(w, h, p, {{-0.2f, 0}, {0.2f, 0}}); }
Skin ArrowLeft(int w, int h, const Palette& p) { return sign(w, h, p, {{0.07f, -0.18f}, {-0.11f, 0}, {0.07f, 0.18f}}); }
Skin ArrowRight(int w, int h, const Palette& p) {
    return sign(w, h, p, {{-0.07f, -0.18f}, {0.11f, 0}, {-0.07f, 0.18f}});
}

Skin Tail(int w, int h, const Palette& p) {
    Skin s{Sheet(w, h)};
    auto width = static_cast<float>(w), height = static_cast<float>(h);
    s.sheet.Polygon({{4, -4}, {width - 4, -4}, {width / 2, height - 9}}, 7, [&](float, float y, float away) {
        return Mix(p.bottom, p.lip, Ease(-5, -3.5f, away) * Ease(2, 5, y));
    });
    return s;
}

static void paintCurtain(Sheet& strip, const Palette& p) {
    const auto height = strip.Area().h;
    for (int x = 0; x < strip.w; ++x) {
        float turn = static_cast<float>(x) / 19.1f, fold = std::sin(turn + 0.6f * std::sin(turn * 0.37f));
        auto lit = [&](const Color& c) { return fold > 0 ? Lighter(c, 0.2f * fold) : Darker(c, -0.24f * fold); };
        const Color top = lit(p.bottom), bottom = lit(Mix(p.top, p.bottom, 0.35f)), gold = lit(Hex(0xFFCE54));
        for (int y = strip.top; y < strip.bottom; ++y) {
            float down = static_cast<float>(y), fromBorder = std::fabs(height - 96 + 7 * fold - down);
            strip.At(x, y) = Mix(gold, Mix(top, bottom, down / height), Clamp01(fromBorder - 15));
        }
    }
}
Skin Curtain(int w, int h, const Palette& p) {
    return {.texture = InStrips({w, h}, {w, h}, [&](Sheet& strip) { paintCurtain(strip, p); })};
}

Skin Roll(int w, int h, const Palette& p) {
    constexpr int margin = 24;
    Skin s{Sheet(w + 2 * margin, h + 2 * margin), margin, margin};
    auto rounded = [&](const Box& b, float radius, const Color& light, const Color& dark) {
        s.sheet.RoundBox(b, radius, [&](float x, float, float) {
            return Mix(light, dark, Ease(0, 0.7f, std::fabs((x - b.x) / b.w - 0.35f)));
        });
    };
    const Box all{margin, margin, static_cast<float>(w), static_cast<float>(h)};
    const float knob = all.w * 0.62f;
    const Box paper{all.x, all.y + knob * 0.8f, all.w, all.h - knob * 1.6f};
    s.sheet.Shadow(down(paper, 6), 14, 8, Faint(shade(), 0.4f));
    for (float y : {all.y, all.y + all.h - knob})
        rounded({all.x + (all.w - knob) / 2, y, knob, knob}, knob / 2, p.top, p.lip);
    rounded(paper, 14, Theme::Colors("paper").top, Darker(Theme::Colors("paper").lip, 0.12f));
    for (float y : {paper.y, paper.y + paper.h - 22}) rounded({paper.x - 4, y, paper.w + 8, 22}, 9, p.top, p.lip);
    return s;
}

Skin Strike(int w, int h) {
    Skin s{Sheet(w, h)};
    s.sheet.RoundBox(s.sheet.Area(), 3, Hex(0xE8505A));
    return s;
}
}  // namespace paint
