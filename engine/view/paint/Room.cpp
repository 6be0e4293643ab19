#include "engine/view/paint/Room.h"

namespace paint {
namespace {
constexpr float width = 1920, height = 1080;
constexpr float wainscotTop = 560, floorTop = 742, horizon = 330;  // where the planks would meet
constexpr Color wallShade = Hex(0x2F6F74), floorShade = Hex(0x4A1F18);

float scatter(float a, float b) {  // 0 to 1, always the same for the same whole numbers
    unsigned h = static_cast<unsigned>(static_cast<int>(a)) * 374761393u +
                 static_cast<unsigned>(static_cast<int>(b)) * 668265263u;
    h = (h ^ h >> 13) * 1274126177u;
    return static_cast<float>((h ^ h >> 16) & 0xFFFF) / 0xFFFF;
}
float grain(float x, float y) {  // the same, smooth between them
    float left = std::floor(x), top = std::floor(y), across = Ease(0, 1, x - left), down = Ease(0, 1, y - top);
    return Mix(Mix(scatter(left, top), scatter(left + 1, top), across),
               Mix(scatter(left, top + 1), scatter(left + 1, top + 1), across), down);
}
float repeated(float x, float period) { return x - period * std::floor(x / period); }

Color wallpaper(float x, float y) {
    constexpr float stripes = 120;
    float inStripe = repeated(x + 30, stripes);
    Color c = Mix(Hex(0xC9EEE6), Hex(0x9FD8D2), y / floorTop);
    c = Mix(c, White, 0.16f * (Ease(0, 1.5f, inStripe) - Ease(58, 59.5f, inStripe)));

    float shift = repeated(x + 30, 2 * stripes) < stripes ? 0 : stripes / 2;
    float dx = std::fabs(inStripe - 90), dy = std::fabs(repeated(y + shift, stripes) - 60);
    if (dx < 16 && dy < 16) {  // a flower of four petals
        float away = FromEllipse(std::max(dx, dy), std::min(dx, dy), {-1, -4.2f, 16, 8.4f});
        c = Mix(c, White, 0.3f * Clamp01(0.5f - away));
    }
    float u = (x - width / 2) / 1150, v = (y - horizon) / 620;
    return Mix(c, Hex(0x3F8E94), 0.34f * Ease(0.55f, 1.35f, std::sqrt(u * u + v * v)));
}

Color planks(float x, float y) {
    constexpr Color light = Hex(0xF0B878), dark = Hex(0xD48F50);
    constexpr float plankWidth = 62, plankLength = 78;
    float near = y - horizon, sideways = (x - width / 2) / near * 400, deep = 90000 / near;
    float plank = std::floor(sideways / plankWidth), across = sideways / plankWidth - plank;
    float run = (deep + scatter(plank, 7) * 130) / plankLength, piece = std::floor(run), along = run - piece;

    Color c = Mix(light, dark, 0.25f + 0.55f * scatter(plank, piece));
    c = Mix(c, Darker(dark, 0.12f),
            0.2f * Ease(0.35f, 0.9f, grain(sideways * .35f + plank * 9, deep * .035f + piece * 5)));
    float toSide = std::min(across, 1 - across) * plankWidth * near / 400;  // in pixels
    float toEnd = std::min(along, 1 - along) * plankLength * near / deep;
    c = Mix(c, Lighter(c, 0.5f), 0.22f * (Ease(1.5f, 3, toSide) - Ease(3, 6, toSide)));
    c = Mix(c, Hex(0x9A5B30), 0.55f * (1 - Ease(0.4f, 2.2f, toSide)) + 0.45f * (1 - Ease(0.4f, 1.8f, toEnd)));
    c = Mix(c, Hex(0x7A3F2A), 0.3f * (1 - Ease(floorTop, floorTop + 100, y)));
    return Mix(c, Hex(0x6B3448), 0.32f * Ease(0.5f, 1.15f, std::fabs(x / (width / 2) - 1)));
}

void woodwork(Sheet& s) {
    auto band = [](float top, float tall) { return Box{-40, top, width + 80, tall}; };
    s.Shadow(band(22, 12), 0, 9, Faint(wallShade, 0.25f));
    s.RoundBox(band(-20, 44), 0, Hex(0xFFFDF6), Hex(0xF1E6D6));
    s.RoundBox(band(24, 9), 0, Hex(0xDCCBB8), Hex(0xF6EDE0));

    s.Shadow(band(wainscotTop + 4, 10), 0, 7, Faint(wallShade, 0.35f));
    s.Shadow(band(floorTop + 1, 10), 0, 9, Faint(floorShade, 0.45f));
    s.RoundBox(band(wainscotTop + 12, floorTop - wainscotTop - 12), 0, Hex(0xFFFBF2), Hex(0xF3E8DA));
    for (float x = 24; x < width; x += 156) {
        Box field{x, wainscotTop + 42, 130, floorTop - wainscotTop - 94};
        s.RoundBox(field, 8, [&](float px, float py, float away) {  // sunk in, and lit from the upper left
            float shaded = Clamp01(1 - std::min(px - field.x, py - field.y) / 10);
            float lit = Clamp01(1 - std::min(field.Max().x - px, field.Max().y - py) / 10), rim = Ease(-10, 0, away);
            return Mix(Mix(Hex(0xF8EFE2), Hex(0xD9C7B2), 0.8f * shaded * rim), White, 0.9f * lit * rim);
        });
    }
    s.RoundBox(band(wainscotTop, 20), 0, White, Hex(0xEFE2D2));
    s.RoundBox(band(floorTop - 34, 34), 0, White, Hex(0xE9DAC8));
    s.RoundBox(band(floorTop - 34, 3), 0, Hex(0xD6C4AE));
}

// ---- the window ----
Color outside(float u, float v, float aspect) {  // from the upper left corner of the glass, in parts of it
    auto from = [=](float x, float y) { return std::hypot((u - x) * aspect, v - y); };
    Color c = Mix(Hex(0x6CC6FF), Hex(0xE6F8FF), Ease(0, 0.7f, v));
    float sun = from(0.76f, 0.22f);
    c = Mix(c, Hex(0xFFF6C4), Clamp01(0.9f * (1 - Ease(0.09f, 0.115f, sun)) + 0.4f * (1 - Ease(0.05f, 0.42f, sun))));
    constexpr float puffs[][3] = {{.18f, .26f, .07f}, {.25f, .22f, .09f},  {.33f, .27f, .065f},
                                  {.55f, .48f, .05f}, {.60f, .45f, .065f}, {.66f, .49f, .045f}};
    for (auto [x, y, radius] : puffs) c = Mix(c, White, 0.95f * (1 - Ease(radius - 0.012f, radius, from(x, y))));
    float far = 0.6f + 0.07f * std::sin(u * 5.2f + 0.6f) + 0.02f * std::sin(u * 13);
    float near = 0.72f + 0.06f * std::sin(u * 4.1f + 2.7f);
    c = Mix(c, Mix(Hex(0xA8DE8A), Hex(0x86CC78), Clamp01((v - far) / 0.3f)), Ease(far, far + 0.004f, v));
    c = Mix(c, Mix(Hex(0x86D05A), Hex(0x55AE45), Clamp01((v - near) / (1 - near))), Ease(near, near + 0.004f, v));
    bool gleams = std::fabs(repeated(u + 0.6f * v / aspect, 0.52f) - 0.2f) < 0.05f;
    return Mix(c, White, gleams ? 0.16f : 0);
}

void curtain(Sheet& s, const Box& b, bool left, const Color& cloth) {
    constexpr float tie = 0.62f;  // where it is gathered
    auto down = [&](float y) { return Clamp01((y - b.y) / b.h); };
    auto inwards = [&](float x) { return left ? x - b.x : b.Max().x - x; };
    auto reach = [&](float y) { return b.w * (0.52f + 0.48f * std::pow(std::fabs(down(y) - tie) / tie, 1.3f)); };
    s.Shadow({left ? b.x - 4 : b.Max().x - 56, b.y + 14, 60, b.h - 32}, 8, 9, Faint(wallShade, 0.35f));
    auto away = [&](float x, float y) {
        float hem = b.Max().y + 5 * std::sin(inwards(x) * 0.12f);
        return std::max({inwards(x) - reach(y), -inwards(x), b.y - y, y - hem});
    };
    s.Shape(b.Grown(8), away, [&](float x, float y, float) {
        float part = Clamp01(inwards(x) / reach(y));
        if (std::fabs(down(y) - tie) < 0.022f) return Mix(Hex(0xFFE08A), Hex(0xE9A93C), part);
        Color c = Mix(Darker(cloth, 0.1f), Lighter(cloth, 0.35f), 0.5f + 0.5f * std::sin(part * 26));
        return Mix(c, Darker(cloth, 0.25f), 0.35f * Ease(0.8f, 1, part) + 0.2f * down(y));
    });
}

// A sheet with room around the piece, and the piece's box on it.
std::pair<Skin, Box> sheetFor(int w, int h, int margin) {
    auto m = static_cast<float>(margin);
    return {Skin{Sheet(w + 2 * margin, h + 2 * margin), margin, margin},
            Box{m, m, static_cast<float>(w), static_cast<float>(h)}};
}
Box about(float x, float y, float w, float h) { return {x - w / 2, y - h / 2, w, h}; }
}  // namespace

Sheet Room(int w, int h) {
    Sheet s(static_cast<int>(width), static_cast<int>(height));
    s.Each(s.Area(), [&](int x, int y, float px, float py) {
        s.At(x, y) = py >= floorTop ? planks(px, py) : py < wainscotTop + 20 ? wallpaper(px, py) : White;
    });
    woodwork(s);
    return w == s.w && h == s.h ? s : s.Resized(w, h);
}

Skin Window(int w, int h, const Palette& curtains) {
    auto [skin, box] = sheetFor(w, h, 116);
    Sheet& s = skin.sheet;
    const Box glass = box;
    s.Shadow(glass.Grown(20).Moved({0, 14}), 16, 14, Faint(wallShade, 0.4f));
    s.RoundBox(glass.Grown(24), 18, White, Hex(0xEFE3D3));
    s.RoundBox(glass.Grown(8), 12, Hex(0xD8C8B4), Hex(0xF5ECDF));
    s.RoundBox(glass, 10, [&](float x, float y, float) {
        return outside((x - glass.x) / glass.w, (y - glass.y) / glass.h, glass.w / glass.h);
    });
    for (float part : {1 / 3.f, 2 / 3.f})
        s.RoundBox({glass.x + glass.w * part - 8, glass.y, 16, glass.h}, 2, White, Hex(0xEADCCA));
    s.RoundBox({glass.x, glass.y + glass.h * 0.36f - 7, glass.w, 14}, 2, White, Hex(0xE2D3BF));

    Box sill{glass.x - 44, glass.Max().y + 16, glass.w + 88, 30};
    s.Shadow(sill.Moved({0, 8}), 4, 6, Faint(wallShade, 0.35f));
    s.RoundBox(sill, 8, White, Hex(0xE5D6C2));

    Box cloth{glass.x - 62, glass.y - 44, glass.w * 0.3f, glass.h + 112};
    curtain(s, cloth, true, curtains.bottom);
    curtain(s, cloth.Moved({glass.w + 124 - cloth.w, 0}), false, curtains.bottom);
    Box rod{glass.x - 90, glass.y - 62, glass.w + 180, 16};
    s.Shadow(rod.Moved({0, 8}), 6, 6, Faint(wallShade, 0.35f));
    s.RoundBox(rod, 8, Hex(0xF6C877), Hex(0xB9772F));
    for (float x : {rod.x - 4, rod.Max().x + 4}) s.Ellipse(about(x, rod.y + 8, 34, 34), Hex(0xFFDD93), Hex(0xC07F33));
    return std::move(skin);
}

Skin Rug(int w, int h, const Palette& p) {
    auto [skin, box] = sheetFor(w, h, 36);
    const Box b = box;
    skin.sheet.Glow(b.Grown(22).Moved({0, 10}), Faint(floorShade, 0.55f), 0.5f);
    skin.sheet.Ellipse(b.Moved({0, 6}), p.lip, p.lip);
    auto pattern = [&](float x, float y, float) {
        float u = (x - b.Center().x) / b.w * 2, v = (y - b.Center().y) / b.h * 2;
        float out = std::hypot(u, v), angle = std::atan2(v, u);
        auto within = [=](float radius) { return 1 - Ease(radius - 0.006f, radius + 0.006f, out); };
        Color c = Mix(p.bottom, p.top, within(0.963f) - within(0.928f));
        c = Mix(c, p.top, within(0.8f + 0.035f * std::cos(angle * 24)));
        c = Mix(c, Lighter(p.bottom, 0.35f), within(0.56f));
        c = Mix(c, p.top, within(0.36f + 0.12f * std::cos(angle * 8)));
        c = Mix(c, p.bottom, within(0.145f));
        return Mix(c, p.lip, 0.06f + 0.06f * std::sin(y * 2.2f));  // the weave
    };
    skin.sheet.Shape(b, [&](float x, float y) { return FromEllipse(x, y, b); }, pattern);
    return std::move(skin);
}

Skin Shelf(int w, int h, const Palette& p) {
    auto [skin, b] = sheetFor(w, h, 40);
    skin.sheet.Shadow(b.Moved({0, 14}), 6, 9, Faint(wallShade, 0.42f));
    for (float x : {b.x + 36, b.Max().x - 50}) skin.sheet.RoundBox({x, b.Max().y - 8, 14, 30}, 5, p.bottom, p.lip);
    skin.sheet.RoundBox(b, 7, p.top, Mix(p.bottom, p.lip, 0.5f));
    return std::move(skin);
}

Skin Cabinet(int w, int h, const Palette& p) {
    auto [skin, b] = sheetFor(w, h, 32);
    Sheet& s = skin.sheet;
    s.Glow(about(b.Center().x, b.Max().y, b.w * 1.12f, 48), Faint(floorShade, 0.65f), 0.6f);
    for (float x : {b.x + 22, b.Max().x - 46}) s.RoundBox({x, b.Max().y - 30, 24, 30}, 5, p.lip, Darker(p.lip, 0.3f));
    s.RoundBox({b.x, b.y + 10, b.w, b.h - 26}, 16, Mix(p.top, p.bottom, 0.7f), Mix(p.bottom, p.lip, 0.4f));
    s.RoundBox({b.x - 10, b.y, b.w + 20, 24}, 10, p.top, p.bottom);
    constexpr int doors = 3;
    float each = (b.w - 14) / doors;
    for (int i = 0; i < doors; ++i) {
        Box door{b.x + 12 + static_cast<float>(i) * each, b.y + 34, each - 10, b.h - 64};
        s.RoundBox(door, 9, p.lip);
        s.RoundBox(door.Grown(-2), 8, p.top, p.bottom);
        s.Ellipse(about(door.Center().x, door.y + door.h / 3, 18, 18), Hex(0xFFE6A0), Hex(0xD9912F));
    }
    return std::move(skin);
}

Skin Table(int w, int h, const Palette& p) {
    auto [skin, b] = sheetFor(w, h, 16);
    Sheet& s = skin.sheet;
    float x = b.Center().x, top = b.y + 26, foot = b.Max().y - 13;
    s.Glow(about(x, foot + 4, b.w * 0.92f, 44), Faint(floorShade, 0.6f), 0.7f);
    s.Ellipse(about(x, foot, b.w * 0.48f, 26), p.bottom, p.lip);
    s.RoundBox({x - 12, top, 24, foot - top}, 6, p.bottom, p.lip);
    s.Ellipse(about(x, top + 14, b.w, 52), p.lip, Darker(p.lip, 0.2f));
    s.Ellipse(about(x, top, b.w, 52), p.top, p.bottom);
    s.Ellipse(about(x, top - 2, b.w - 20, 40), Lighter(p.top, 0.25f), Mix(p.top, p.bottom, 0.6f));
    return std::move(skin);
}
}  // namespace paint
