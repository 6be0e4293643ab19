#include "engine/view/paint/Skins.h"

#include <map>

#include "engine/view/Theme.h"
#include "engine/view/paint/Attic.h"
#include "engine/view/paint/Furniture.h"
#include "engine/view/paint/Ground.h"
#include "engine/view/paint/Room.h"
#include "engine/view/paint/Scenery.h"
#include "engine/view/paint/Strips.h"
#include "engine/view/paint/Yard.h"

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

Skin button(int w, int h, const Palette& p, float radius) {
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

Skin panel(int w, int h, const Palette& rim) {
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

Skin well(int w, int h, const Palette& p, float radius) {
    return narrow(w, h, static_cast<int>(radius) + 16, 6, [&](Sheet& s, const Box& b) {
        s.RoundBox(down(b, 3), radius, White);
        s.RoundBox(b, radius, [&](float, float y, float d) {
            float t = part(y, b);
            return Mix(Mix(p.top, p.bottom, t), Darker(p.top, 0.22f), Ease(-12, 0, d) * (0.55f - 0.45f * t));
        });
    });
}

Skin card(int w, int h, const Palette& p, float radius) {
    return narrow(w, h, static_cast<int>(radius) + 16, 24, [&](Sheet& s, const Box& b) {
        s.Shadow({b.x + 3, b.y + 7, b.w - 6, b.h - 4}, radius, 7, Hex(0x8A4B20, 0.3f));
        s.RoundBox(b, radius, Lighter(p.lip, 0.25f), p.lip);
        s.RoundBox({b.x + 4, b.y + 4, b.w - 8, b.h - 10}, radius - 4, p.top, p.bottom);
    });
}

Skin pill(int w, int h, const Color& top, const Color& bottom, const Color& edge, float line) {
    auto radius = static_cast<float>(h) / 2;
    return narrow(w, h, h / 2 + 2, 18, [&](Sheet& s, const Box& b) {
        s.Shadow({b.x + 2, b.y + 6, b.w - 4, b.h - 2}, radius, 6, Faint(shade(), 0.35f));
        s.RoundBox(b, radius, edge);
        s.RoundBox(inner(b, line), radius, top, bottom);
    });
}

Skin track(int w, int h, const Palette& p) {
    auto radius = static_cast<float>(h) / 2;
    return narrow(w, h, h / 2 + 2, 10, [&](Sheet& s, const Box& b) {
        s.RoundBox(b.Grown(4), radius + 4, White, Hex(0xFFE9C8));
        s.RoundBox(b, radius, [&](float, float y, float d) {
            return Mix(p.top, p.bottom, 0.7f * Ease(-8, 0, d) * (1 - part(y, b)));
        });
    });
}
Skin bar(int w, int h, const Palette& p) {
    return narrow(w, h, h / 2 + 2, 0, [&](Sheet& s, const Box& b) {
        s.RoundBox(b, b.h, p.top, p.bottom);
        s.RoundBox({b.x + b.h * 0.3f, b.y + b.h * 0.14f, b.w - b.h * 0.6f, b.h * 0.28f}, b.h, Hex(0xFFFFFF, 0.55f),
                   Hex(0xFFFFFF, 0.2f));
    });
}

Skin ribbon(int w, int h, const Palette& p) {
    constexpr int tail = 74, margin = 26;
    Skin s{Sheet(w + 2 * (tail + margin), h + 2 * margin), tail + margin, margin};
    auto width = static_cast<float>(s.sheet.w), left = static_cast<float>(s.margin);
    Box band{left, margin, static_cast<float>(w), static_cast<float>(h)};
    float bottom = band.y + band.h;
    s.sheet.Shadow({band.x - 40, band.y + 22, band.w + 80, band.h - 8}, 16, 9, Faint(shade(), 0.35f));
    for (bool right : {false, true}) {
        auto at = [&](float x, float y) { return Vector2{right ? width - x : x, y}; };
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

Skin toggle(int w, int h, bool on) {
    Palette p = on ? Theme::Colors("primary") : Palette{Hex(0xD9C3A8), Hex(0xE8D6BE), {}, {}};
    Skin s = whole(well(w, h, p, static_cast<float>(h) / 2));
    Skin knob = button(h - 8, h - 8, Theme::Colors("quiet"), static_cast<float>(h) / 2 - 4);
    s.sheet.Draw(knob.sheet, s.margin + (on ? w - h + 4 : 4) - knob.margin, s.above + 4 - knob.above);
    return s;
}

Skin glow(int w, int h) {
    auto paint = [](Sheet& strip) { strip.Glow(strip.Area(), Hex(0xFFD98A, 0.95f), 1.1f); };
    return {.texture = InStrips({w, h}, {w, h}, paint)};
}

Skin disc(int w, int h, const Palette& p) {  // the same all round, so that it can be turned and cut into sectors
    Skin s{Sheet(w, h)};
    Box all = s.sheet.Area();
    s.sheet.RoundBox(all, all.w, [&](float, float, float d) {
        return Mix(Mix(p.top, p.bottom, Ease(-all.w * 0.4f, 0, d)), p.lip, 0.45f * Ease(-22, 0, d));
    });
    return s;
}

Skin grip(int w, int h, const Palette& p) {  // of a scrollbar
    Skin s{Sheet(w, h)};
    s.sheet.RoundBox(s.sheet.Area(), static_cast<float>(std::min(w, h)) / 2, p.bottom);
    return s;
}

Skin focus(int w, int h, const Palette& p) {  // a shining outline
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

Skin fill(int w, int h, const Palette& p) {
    if (p.top == p.bottom) w = h = 1;  // drawn as a colour, without a picture as large as the screen
    return narrow(w, h, 0, 0, [&](Sheet& s, const Box& b) { s.RoundBox(b.Grown(1), 0, p.top, p.bottom); });
}

Skin tool(int w, int h, const Palette& p) {  // flat, for many small things side by side
    constexpr float radius = 7;
    return narrow(w, h, 10, 0, [&](Sheet& s, const Box& b) {
        s.RoundBox(b, radius, p.lip);
        s.RoundBox(inner(b, 1.5f), radius - 1.5f, p.top, p.bottom);
    });
}

// Over the upper and the lower edge of what scrolls.
Skin fadeTop(int w, int h, const Palette& colors) {
    Palette p = colors;
    p.bottom = Faint(p.top, 0);
    return fill(w, h, p);
}
Skin fadeBottom(int w, int h, const Palette& colors) {
    Palette p = colors;
    p.top = Faint(p.bottom, 0);
    return fill(w, h, p);
}

Skin shadow(int w, int h) {  // on the ground, below who stands there
    Skin s{Sheet(w, h)};
    s.sheet.Glow(s.sheet.Area(), Faint(shade(), 0.5f), 0.8f);
    return s;
}

Skin rays(int w, int h) {  // behind a picture that matters; often nearly as large as the screen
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

// A cross or a plus for buttons: white strokes with a darker copy below them.
Skin sign(int w, int h, const Palette& p, float reach, float thick, bool isCross) {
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
Skin sign(int w, int h, const Palette& p, const std::vector<Vector2>& points) {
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
Skin minus(int w, int h, const Palette& p) { return sign(w, h, p, {{-0.2f, 0}, {0.2f, 0}}); }
Skin left(int w, int h, const Palette& p) { return sign(w, h, p, {{0.07f, -0.18f}, {-0.11f, 0}, {0.07f, 0.18f}}); }
Skin right(int w, int h, const Palette& p) { return sign(w, h, p, {{-0.07f, -0.18f}, {0.11f, 0}, {-0.07f, 0.18f}}); }

Skin tail(int w, int h, const Palette& p) {  // below a card that speaks of something; its top hides the card's edge
    Skin s{Sheet(w, h)};
    auto width = static_cast<float>(w), height = static_cast<float>(h);
    s.sheet.Polygon({{4, -4}, {width - 4, -4}, {width / 2, height - 9}}, 7, [&](float, float y, float away) {
        return Mix(p.bottom, p.lip, Ease(-5, -3.5f, away) * Ease(2, 5, y));
    });
    return s;
}

void paintCurtain(Sheet& strip, const Palette& p) {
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
Skin curtain(int w, int h, const Palette& p) {  // in folds, with a golden border above the hem
    return {.texture = InStrips({w, h}, {w, h}, [&](Sheet& strip) { paintCurtain(strip, p); })};
}

Skin roll(int w, int h, const Palette& p) {  // upright, of paper, with the knobs of its rod at both ends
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

Skin strike(int w, int h) {
    Skin s{Sheet(w, h)};
    s.sheet.RoundBox(s.sheet.Area(), 3, Hex(0xE8505A));
    return s;
}

using Painter = Skin (*)(int w, int h, const Palette&);
template <auto paint, auto... patterns> Skin with(int w, int h, const Palette& p) {
    return paint(w, h, p, patterns...);
}

// Furniture is drawn for the size that it has in rooms. On the icons of panels it keeps its shape.
template <auto paint, int width, int height, auto... patterns> Skin piece(int w, int h, const Palette& p) {
    if (w * 10 > width * 7) return paint(w, h, p, patterns...);
    Skin large = paint(width, height, p, patterns...);
    const int border = std::min(40, large.margin);  // half of it is kept, for shadows and frames
    const float scale = std::min(static_cast<float>(w) / static_cast<float>(width + border),
                                 static_cast<float>(h) / static_cast<float>(height + border));
    auto scaled = [=](int pixels) { return static_cast<int>(static_cast<float>(pixels) * scale); };
    Skin small{Sheet(w, h)};
    small.sheet.Draw(large.sheet.Resized(scaled(large.sheet.w), scaled(large.sheet.h)), (w - scaled(large.sheet.w)) / 2,
                     (h - scaled(large.sheet.h)) / 2);
    return small;
}

struct Kind {
    Painter paint;
    const char* colors;
};
float half(int h) { return static_cast<float>(h) / 2; }

const std::map<std::string, Kind>& kinds() {
    static const std::map<std::string, Kind> all{
        {"button",
         {[](int w, int h, const Palette& p) { return button(w, h, p, std::min(half(h) * 0.72f, 40.f)); }, "quiet"}},
        {"round", {[](int w, int h, const Palette& p) { return button(w, h, p, half(h)); }, "second"}},
        {"panel", {panel, "panel"}},
        {"card", {[](int w, int h, const Palette& p) { return card(w, h, p, 32); }, "card"}},
        {"plate",
         {[](int w, int h, const Palette& p) { return card(w, h, p, static_cast<float>(w) * 0.32f); }, "plate"}},
        {"well", {[](int w, int h, const Palette& p) { return well(w, h, p, 30); }, "well"}},
        {"pill", {[](int w, int h, const Palette& p) { return pill(w, h, p.top, p.bottom, p.lip, 4); }, "pill"}},
        {"badge", {[](int w, int h, const Palette& p) { return pill(w, h, p.top, p.bottom, White, 4); }, "danger"}},
        {"dark",
         {[](int w, int h, const Palette&) {
              return pill(w, h, Hex(0x5A2C50, 0.72f), Hex(0x3A1A3C, 0.72f), Hex(0xFFFFFF, 0.25f), 3);
          },
          "shade"}},
        {"track", {track, "track"}},
        {"bar", {bar, "primary"}},
        {"ribbon", {ribbon, "ribbon"}},
        {"on", {[](int w, int h, const Palette&) { return toggle(w, h, true); }, "quiet"}},
        {"off", {[](int w, int h, const Palette&) { return toggle(w, h, false); }, "quiet"}},
        {"glow", {[](int w, int h, const Palette&) { return glow(w, h); }, "shade"}},
        {"rays", {[](int w, int h, const Palette&) { return rays(w, h); }, "shade"}},
        {"cross", {[](int w, int h, const Palette& p) { return sign(w, h, p, 0.17f, 0.06f, true); }, "danger"}},
        {"plus", {[](int w, int h, const Palette& p) { return sign(w, h, p, 0.2f, 0.065f, false); }, "primary"}},
        {"minus", {minus, "primary"}},
        {"left", {left, "second"}},
        {"right", {right, "second"}},
        {"roll", {roll, "buy"}},
        {"strike", {[](int w, int h, const Palette&) { return strike(w, h); }, "danger"}},
        {"shadow", {[](int w, int h, const Palette&) { return shadow(w, h); }, "shade"}},
        {"tail", {tail, "card"}},
        {"curtain", {curtain, "ribbon"}},
        {"disc", {disc, "paper"}},
        {"focus", {focus, "buy"}},
        {"grip", {grip, "wood"}},
        {"fill", {fill, "paper"}},
        {"tool", {tool, "tool"}},
        {"fadeTop", {fadeTop, "paper"}},
        {"fadeBottom", {fadeBottom, "paper"}},
        {"garden", {[](int w, int h, const Palette&) { return Garden(w, h); }, "shade"}},
        // Behind levels: a level file may name one of them.
        {"background_1", {[](int w, int h, const Palette&) { return Garden(w, h); }, "shade"}},
        {"background_2", {[](int w, int h, const Palette&) { return Garden(w, h, Daytime::Evening); }, "shade"}},
        {"background_3", {[](int w, int h, const Palette&) { return Garden(w, h, Daytime::Dawn); }, "shade"}},
        {"hardLevel", {[](int w, int h, const Palette&) { return Garden(w, h, Daytime::Night); }, "shade"}},
        {"superHardLevel", {[](int w, int h, const Palette&) { return Garden(w, h, Daytime::Storm); }, "shade"}},
        {"lakeside", {[](int w, int h, const Palette&) { return Lakeside(w, h); }, "shade"}},
        {"lakesideEvening", {[](int w, int h, const Palette&) { return Lakeside(w, h, Daytime::Evening); }, "shade"}},
        {"room", {[](int w, int h, const Palette&) { return Room(w, h); }, "shade"}},
        {"ground", {BoardGround, "ground"}},
        {"puddle", {Puddle, "jam"}},
        {"wallStripes", {with<Wall, WallPattern::Stripes>, "mint"}},
        {"wallBlossoms", {with<Wall, WallPattern::Blossoms>, "peach"}},
        {"wallLattice", {with<Wall, WallPattern::Lattice>, "lilac"}},
        {"wallPeeling", {with<Wall, WallPattern::Peeling>, "dust"}},
        {"wallGingham", {with<Wall, WallPattern::Gingham>, "sky"}},
        {"wallLemons", {with<Wall, WallPattern::Lemons>, "mint"}},
        {"wallWaves", {with<Wall, WallPattern::Waves>, "peach"}},
        {"wallGreasy", {with<Wall, WallPattern::Greasy>, "dust"}},
        {"atticBoards", {with<AtticWall, AtticPattern::Boards>, "dusk"}},
        {"atticStars", {with<AtticWall, AtticPattern::Stars>, "night"}},
        {"atticMoons", {with<AtticWall, AtticPattern::Moons>, "plum"}},
        {"atticBare", {with<AtticWall, AtticPattern::Bare>, "driftwood"}},
        {"yardPickets", {with<Yard, Fence::Pickets>, "ivory"}},
        {"yardHedge", {with<Yard, Fence::Hedge>, "grass"}},
        {"yardStones", {with<Yard, Fence::Stones>, "sandstone"}},
        {"yardBroken", {with<Yard, Fence::Broken>, "driftwood"}},
        {"lawn", {with<Lawn, Turf::Mown>, "grass"}},
        {"lawnMeadow", {with<Lawn, Turf::Meadow>, "grass"}},
        {"lawnPath", {with<Lawn, Turf::Path>, "grass"}},
        {"lawnWeeds", {with<Lawn, Turf::Weeds>, "straw"}},
        {"floorBricks", {with<Floor, FloorPattern::Bricks>, "brick"}},
        {"floorPlanks", {with<Floor, FloorPattern::Planks>, "oak"}},
        {"floorTiles", {with<Floor, FloorPattern::Tiles>, "marble"}},
        {"floorCarpet", {with<Floor, FloorPattern::Carpet>, "moss"}},
        {"floorWorn", {with<Floor, FloorPattern::Worn>, "driftwood"}},
        {"window", {with<Window, WindowDress::Curtains, WindowView::Hills>, "cloth"}},
        {"windowAwning", {with<Window, WindowDress::Awning, WindowView::Hills>, "honey"}},
        {"windowShutters", {with<Window, WindowDress::Shutters, WindowView::Hills>, "denim"}},
        {"windowBoards", {with<Window, WindowDress::Boards, WindowView::Hills>, "driftwood"}},
        {"lakeCurtains", {with<Window, WindowDress::Curtains, WindowView::Lake>, "cloth"}},
        {"lakeAwning", {with<Window, WindowDress::Awning, WindowView::Lake>, "honey"}},
        {"lakeShutters", {with<Window, WindowDress::Shutters, WindowView::Lake>, "denim"}},
        {"lakeBoards", {with<Window, WindowDress::Boards, WindowView::Lake>, "driftwood"}},
        {"rug", {piece<Rug, 300, 300, RugPattern::Flower>, "cloth"}},
        {"rugRings", {piece<Rug, 300, 300, RugPattern::Rings>, "denim"}},
        {"rugChecks", {piece<Rug, 300, 300, RugPattern::Checks>, "honey"}},
        {"bed", {with<Bed, BedFrame::Wooden>, "denim"}},
        {"bedPainted", {with<Bed, BedFrame::Painted>, "cloth"}},
        {"bedWorn", {with<Bed, BedFrame::Worn>, "dust"}},
        {"skylightRound", {piece<SkylightWindow, 400, 400, Skylight::Round>, "oak"}},
        {"skylightArch", {piece<SkylightWindow, 400, 400, Skylight::Arch>, "ivory"}},
        {"skylightGable", {piece<SkylightWindow, 400, 400, Skylight::Gable>, "violet"}},
        {"skylightBoards", {piece<SkylightWindow, 400, 400, Skylight::Boarded>, "driftwood"}},
        {"bench", {piece<Bench, 300, 168>, "ivory"}},
        {"planter", {piece<Planter, 350, 84>, "oak"}},
        {"pond", {piece<Pond, 600, 170>, "sandstone"}},
        {"puddles", {piece<Puddles, 430, 110>, "driftwood"}},
        {"arbor", {piece<Arbor, 430, 420>, "cloth"}},
        {"stove", {piece<Stove, 270, 270, true>, "cherry"}},
        {"stoveCold", {piece<Stove, 270, 270, false>, "driftwood"}},
        {"fridge", {piece<Fridge, 240, 460>, "mint"}},
        {"lamps", {piece<Lamps, 410, 300, true>, "cherry"}},
        {"lampsOut", {piece<Lamps, 410, 300, false>, "driftwood"}},
        {"longTable", {piece<LongTable, 570, 200>, "denim"}},
        {"bookcase", {piece<Bookcase, 250, 400>, "wood"}},
        {"piano", {piece<Piano, 380, 290>, "walnut"}},
        {"beanbag", {piece<Beanbag, 290, 225>, "violet"}},
        {"sofa", {piece<Sofa, 600, 270>, "ocean"}},
        {"armchair", {piece<Sofa, 270, 250>, "forest"}},
        {"floorLamp", {piece<FloorLamp, 170, 450, true>, "honey"}},
        {"floorLampOut", {piece<FloorLamp, 170, 450, false>, "driftwood"}},
        {"sunlight", {Sunlight, "honey"}},
        {"tipi", {piece<Tipi, 370, 410>, "violet"}},
        {"lights", {piece<GarlandAcross, 220, 100, Garland::Bulbs>, "walnut"}},
        {"rope", {piece<GarlandAcross, 220, 100, Garland::Rope>, "driftwood"}},
        {"flags", {piece<GarlandAcross, 220, 100, Garland::Flags>, "walnut"}},
        {"lanterns", {piece<GarlandAcross, 220, 100, Garland::Lanterns>, "walnut"}},
        {"blueprint", {Blueprint, "second"}},
        {"shelf", {Shelf, "wood"}},
        {"cabinet", {Cabinet, "wood"}},
        {"table", {Table, "wood"}},
        {"logo", {[](int w, int h, const Palette&) { return Skin{Logo(w, h)}; }, "shade"}},
    };
    return all;
}
std::string kindOf(const std::string& name) { return name.substr(0, name.find('.')); }
}  // namespace

bool HasSkin(const std::string& name) { return kinds().contains(kindOf(name)); }

Skin PaintSkin(const std::string& name, int w, int h) {
    if (!HasSkin(name)) throw Error("the theme has no piece " + name);
    const Kind& k = kinds().at(kindOf(name));
    size_t dot = name.find('.');
    return k.paint(std::max(1, w), std::max(1, h), Theme::Colors(dot == name.npos ? k.colors : name.substr(dot + 1)));
}
}  // namespace paint
