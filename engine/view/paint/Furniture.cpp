/*
 * Paints furniture and hangings into a Skin from a size, a Palette and, for some, a state such as
 * lit or unlit. Except for Sunlight, a painter takes its sheet and the box b from sheetFor and
 * measures from b, partly in shares of it and partly in fixed pixels, so bodies stretch while
 * small details keep their size. Shapes go on from back to front, with the shade on the floor
 * first, because later ones cover earlier ones. Colour callbacks get a point and its signed
 * distance from the outline, negative inside.
 */
#include "engine/view/paint/Furniture.h"

#include "engine/view/paint/RoomParts.h"

namespace paint {
namespace {
constexpr Color steel = Hex(0xE9EEF4), darkSteel = Hex(0x9FACBC), black = Hex(0x3A3444);
// One lamplight for the hanging lamps, the floor lamp and the garland's bulbs; changing it shifts
// all three.
constexpr Color warm = Hex(0xFFE6A0);

// Centred on the foot of b, so half of it, 24 pixels by default, falls below. Call it before the
// body, which then hides the upper half.
void ground(Sheet& s, const Box& b, float tall = 48) {
    s.Glow(about(b.Center().x, b.Max().y, b.w * 1.14f, tall), Faint(floorShade, 0.65f), 0.6f);
}

// A body of painted metal: lit on its left, shaded on its right and at its foot.
void enamel(Sheet& s, const Box& b, float radius, const Palette& p) {
    s.RoundBox(b, radius, [&](float x, float y, float away) {
        float u = (x - b.x) / b.w, v = (y - b.y) / b.h;
        // v takes the body from 35 percent of the way to the middle tone at the top to 85 percent
        // at the foot; the dark tone joins in over the rightmost quarter.
        Color c = Mix(Mix(p.top, p.bottom, 0.35f + 0.5f * v), p.lip, 0.32f * Ease(0.75f, 1, u));
        // The gleam lies in the leftmost 12 percent and keeps off the rim: it starts 4 pixels
        // inside the outline and is full from 12 pixels in.
        c = Mix(c, White, 0.5f * (1 - Ease(0.02f, 0.12f, u)) * Ease(-4, -12, away));
        return Mix(c, p.lip, 0.45f * Ease(-5, 0, away));
    });
}

// Half the shorter side as radius gives round ends whether the handle lies, as on the stove, or
// stands, as on the fridge.
void handle(Sheet& s, const Box& b) {
    s.Shadow(b.Moved({2, 4}), std::min(b.w, b.h) / 2, 3, Faint(floorShade, 0.4f));
    s.RoundBox(b, std::min(b.w, b.h) / 2, White, darkSteel);
}
}  // namespace

Skin Stove(int w, int h, const Palette& p, bool isLit) {
    auto [skin, b] = sheetFor(w, h, 32);
    Sheet& s = skin.sheet;
    ground(s, b);
    // The feet come before the body, which ends 10 pixels above the foot of b: they are 18 tall,
    // so their upper 8 are hidden and no gap can show.
    for (float x : {b.x + 16, b.Max().x - 40}) s.RoundBox({x, b.Max().y - 18, 24, 18}, 5, black);
    enamel(s, {b.x, b.y + 14, b.w, b.h - 24}, 18, p);
    s.RoundBox({b.x - 8, b.y + 2, b.w + 16, 22}, 9, steel, darkSteel);
    for (float part : {0.27f, 0.73f}) s.RoundBox(about(b.x + b.w * part, b.y + 3, b.w * 0.32f, 10), 5, black);
    // Five knobs at 0.14, 0.32, 0.50, 0.68 and 0.86 of the width, so the row is symmetrical;
    // another count needs another start or step.
    for (int i = 0; i < 5; ++i) {
        Vector2 knob = b.At({0.14f + 0.18f * static_cast<float>(i), 0});
        s.Ellipse(about(knob.x, b.y + 48, 25, 25), Faint(p.lip, 0.6f), p.lip);
        s.Ellipse(about(knob.x, b.y + 46, 22, 22), White, steel);
        s.RoundBox(about(knob.x, b.y + 42, 4, 11), 2, Hex(0xE8506A));
    }
    // The glass sits 10 pixels below the door's middle to leave room for the handle, which ends 20
    // pixels below the door's top while the steel frame begins at 27. The glass is 84 narrower and
    // 160 lower than b, and its colours divide by its size, so b must be larger than that.
    const Box door{b.x + 20, b.y + 74, b.w - 40, b.h - 116}, glass = door.Grown(-22).Moved({0, 10});
    s.RoundBox(door, 14, p.lip);
    enamel(s, door.Grown(-3), 12, p);
    s.RoundBox(glass.Grown(5), 14, steel, darkSteel);
    s.RoundBox(glass, 10, [&](float x, float y, float) {
        float u = (x - glass.x) / glass.w - 0.5f, v = (y - glass.y) / glass.h;
        // The fire is hottest low in the middle, at 0.85 of the height, and fades out at a
        // distance of 0.75. Unlit, its share is 0 and the dark glass remains.
        Color c =
            Mix(Hex(0x4A2A2E), Hex(0xFFA23C), (isLit ? 0.85f : 0) * Ease(0.75f, 0, std::hypot(u * 1.2f, v - 0.85f)));
        // A slanting reflection a tenth of the glass wide: centred at the top, 0.35 of the width
        // further left at the foot.
        return Mix(c, White, std::fabs(u + 0.35f * v) < 0.05f ? 0.25f : 0);
    });
    handle(s, {door.x + 26, door.y + 8, door.w - 52, 12});
    // skin is a structured binding, which a return does not move by itself; without std::move it
    // would be copied. The same holds for the other painters that unpack sheetFor.
    return std::move(skin);
}

Skin Fridge(int w, int h, const Palette& p) {
    auto [skin, b] = sheetFor(w, h, 32);
    Sheet& s = skin.sheet;
    ground(s, b);
    for (float x : {b.x + 20, b.Max().x - 44}) s.RoundBox({x, b.Max().y - 16, 24, 16}, 5, black);
    enamel(s, {b.x, b.y, b.w, b.h - 10}, 44, p);
    const float parting = b.y + b.h * 0.34f;
    s.RoundBox({b.x + 3, parting - 3, b.w - 6, 7}, 2, Faint(p.lip, 0.85f));
    s.RoundBox({b.x + 5, parting + 4, b.w - 10, 4}, 2, Hex(0xFFFFFF, 0.55f));
    // One handle for each door, clear of the parting. With b 300 tall the parting is at 102 and
    // the handles run from 51 to 87 and from 120 to 174. The first entry is spelt out as a pair so
    // that the list's type can be deduced.
    for (auto [top, tall] : {std::pair(parting - b.h * 0.17f, b.h * 0.12f), {parting + b.h * 0.06f, b.h * 0.18f}})
        handle(s, {b.Max().x - 42, top, 13, tall});
    return std::move(skin);
}

Skin Lamps(int w, int h, const Palette& p, bool areLit) {
    auto [skin, b] = sheetFor(w, h, 60);
    Sheet& s = skin.sheet;
    const float wide = b.w * 0.2f, tall = wide * 0.62f;
    // How far each lamp stays above the lowest place, as a share of b's height; the middle one
    // hangs lowest.
    constexpr float hang[] = {0.1f, 0, 0.16f};
    for (int i = 0; i < 3; ++i) {
        // Centres at 0.15, 0.5 and 0.85 of the width. With b 400 wide they are at 60, 200 and 340,
        // and shades of 80 leave 60 between them.
        float x = b.x + b.w * (0.15f + 0.35f * static_cast<float>(i)), foot = b.Max().y - b.h * hang[i] - 26,
              top = foot - tall;
        if (areLit) s.Glow(about(x, foot + 6, wide * 1.9f, tall * 2), Faint(warm, 0.75f), 1.1f);
        s.RoundBox({x - 2.5f, b.y, 5, top - b.y}, 2, black);
        s.RoundBox({x - 13, top - 14, 26, 26}, 7, Hex(0xFFD98A), Hex(0xC98A35));
        // The bulb is centred on the shade's foot and painted before shade and rim, which cover
        // its upper half, so it peeps out below.
        s.Ellipse(about(x, foot, wide * 0.34f, wide * 0.34f), areLit ? White : darkSteel, areLit ? warm : black);
        std::vector<Vector2> shade{
            {x - wide * 0.13f, top + 6},  {x + wide * 0.13f, top + 6},  {x + wide * 0.36f, top + tall * 0.36f},
            {x + wide * 0.46f, foot - 8}, {x - wide * 0.46f, foot - 8}, {x - wide * 0.36f, top + tall * 0.36f}};
        s.Polygon(shade, 8, [&](float px, float, float away) {
            float u = (px - x) / wide + 0.5f;
            Color c = Mix(Lighter(p.top, 0.1f), p.bottom, Ease(0.15f, 0.6f, u));
            c = Mix(c, p.lip, 0.6f * Ease(0.65f, 1, u) + 0.3f * Ease(-4, 0, away));
            // A thin upright gleam at 0.27 of the width, gone 0.05 to either side.
            return Mix(c, White, 0.55f * (1 - Ease(0.02f, 0.05f, std::fabs(u - 0.27f))));
        });
        s.RoundBox({x - wide / 2 - 4, foot - 10, wide + 8, 12}, 6, Lighter(p.top, 0.3f), p.lip);
    }
    return std::move(skin);
}

Skin LongTable(int w, int h, const Palette& cloth) {
    auto [skin, b] = sheetFor(w, h, 32);
    Sheet& s = skin.sheet;
    const Palette& wood = Theme::Colors("oak");
    ground(s, b, 60);
    for (float x : {b.x + 34, b.Max().x - 58}) s.RoundBox({x, b.y + 30, 24, b.h - 34}, 6, wood.top, wood.lip);
    const float drop = b.h * 0.5f;
    const Box top{b.x, b.y, b.w, 54};
    // Nine scallops, as the absolute sine has nine humps across b. With b 200 tall drop is 100,
    // and the hem swings between 130 and 117 pixels below b's top.
    auto hem = [&](float x) { return b.y + 30 + drop - 13 * std::fabs(std::sin((x - b.x) / b.w * 3.14159f * 9)); };
    // The largest of four distances is negative just where a point is inside all four borders:
    // left, right, upper edge and hem. The upper edge, at 26, lies under the table top, which is
    // painted later.
    auto away = [&](float x, float y) { return std::max({b.x - x, x - b.Max().x, b.y + 26 - y, y - hem(x)}); };
    // The cloth's own outline, asked 10 pixels higher, gives its shadow 10 pixels lower. It falls
    // on the legs, so it comes after them and before the cloth.
    s.Shape(
        {b.x - 4, b.y + 40, b.w + 8, drop + 30}, [&](float x, float y) { return away(x, y - 10); },
        [](float, float, float) { return Faint(floorShade, 0.3f); }, 12);
    s.Shape(b, away, [&](float x, float y, float) {
        // Twice the factor in hem gives one full wave, a light and a dark fold, for each scallop;
        // change both together or folds and scallops drift apart.
        float fold = std::sin((x - b.x) / b.w * 3.14159f * 18);
        // The last 18 pixels above the hem form a border that follows the scallops.
        Color c = Mix(cloth.top, cloth.bottom, hem(x) - y < 18 ? 0.95f : 0.18f);
        return Mix(c, cloth.lip, 0.14f + 0.12f * fold + 0.18f * Clamp01((y - b.y - 30) / drop));
    });
    s.RoundBox(top, 24, [&](float x, float y, float rim) {
        Color c = Mix(Lighter(cloth.top, 0.5f), cloth.top, (y - top.y) / top.h);
        // The runner widens towards the viewer by 0.3 pixels a side for each pixel down, about 16
        // at the front edge, which makes the top look flat.
        bool isRunner = std::fabs(x - b.Center().x) < b.w * 0.2f + (y - top.y) * 0.3f;
        return Mix(Mix(c, cloth.bottom, isRunner ? 0.45f : 0), cloth.lip, 0.25f * Ease(-4, 0, rim));
    });
    return std::move(skin);
}

Skin Bookcase(int w, int h, const Palette& p) {
    constexpr int shelves = 4;
    constexpr Color covers[] = {Hex(0xE8506A), Hex(0x4FA3E8), Hex(0xF6B53C), Hex(0x63B864),
                                Hex(0x9A72DC), Hex(0xF4EAD8), Hex(0x3F8E94), Hex(0xE88A4A)};
    auto [skin, b] = sheetFor(w, h, 32);
    Sheet& s = skin.sheet;
    const Box inner = b.Grown(-18);
    ground(s, b);
    s.RoundBox(b, 12, Mix(p.top, p.bottom, 0.3f), Mix(p.bottom, p.lip, 0.4f));
    s.RoundBox({b.x - 8, b.y - 6, b.w + 16, 24}, 9, Lighter(p.top, 0.2f), p.bottom);
    const float each = inner.h / shelves;
    for (int i = 0; i < shelves; ++i) {
        // The hole leaves 13 pixels of its share for the board painted below it, after the books.
        const Box hole{inner.x, inner.y + static_cast<float>(i) * each, inner.w, each - 13};
        s.RoundBox(hole, 4, Darker(p.lip, 0.42f), Darker(p.lip, 0.18f));
        float x = hole.x + 8;
        for (int book = 0; x < hole.Max().x - 22; ++book) {
            // One value settles gap, thickness and cover together. A chance of 0.5 gives a spine
            // 19.5 pixels thick and, as 44 % 8 is 4, the fifth cover.
            float chance = scatter(static_cast<float>(book + 3), static_cast<float>(i * 7));
            float thick = 13 + 13 * chance,
                  tall = hole.h * (0.62f + 0.27f * scatter(static_cast<float>(i), static_cast<float>(book + 11)));
            // continue still counts book up, so the next place draws a new chance; with the same
            // one the rest of the shelf would stay empty.
            if (chance > 0.93f) {  // a gap
                x += 26;
                continue;
            }
            const Color cover = covers[static_cast<int>(chance * 89) % 8];
            const Box spine{x, hole.Max().y - tall, thick, tall};
            s.RoundBox(spine, 3, [&](float px, float, float) {
                return Mix(Lighter(cover, 0.25f), Darker(cover, 0.22f), (px - spine.x) / spine.w);
            });
            s.RoundBox({x + 2, spine.y + tall * 0.16f, thick - 4, 5}, 1, Hex(0xFFF1C4, 0.85f));
            x += thick + 1.5f;
        }
        s.RoundBox({inner.x - 4, hole.Max().y, inner.w + 8, 13}, 3, Lighter(p.top, 0.12f), p.bottom);
    }
    return std::move(skin);
}

Skin Piano(int w, int h, const Palette& p) {
    auto [skin, b] = sheetFor(w, h, 32);
    Sheet& s = skin.sheet;
    ground(s, b, 60);
    // The height at which the keyboard sits: music and upper panel are measured up from it, ledge
    // and legs down from it.
    const float keys = b.y + b.h * 0.5f;
    enamel(s, {b.x + 8, b.y + 12, b.w - 16, b.h - 16}, 14, p);
    s.RoundBox({b.x, b.y, b.w, 24}, 9, Lighter(p.top, 0.25f), p.bottom);
    // A dark plate with enamel 3 pixels inside it leaves a thin line around the panel. The enamel
    // is half of b's height less 72, so b must be taller than 144.
    s.RoundBox({b.x + 34, b.y + 42, b.w - 68, keys - b.y - 66}, 10, p.lip);
    enamel(s, {b.x + 37, b.y + 45, b.w - 74, keys - b.y - 72}, 9, p);
    const Box music = about(b.Center().x, keys - 62, 128, 92);
    // side picks the left or right page and also feeds scatter, so that the notes of the two pages
    // can differ.
    for (float side : {-1.f, 1.f}) {
        Box page{side < 0 ? music.x : music.Center().x + 1, music.y, music.w / 2 - 1, music.h};
        s.RoundBox(page, 4, White, Hex(0xF4EAD8));
        for (float y = page.y + 14; y < page.Max().y - 8; y += 12)
            s.RoundBox({page.x + 8, y, page.w - 16, 2}, 1, Hex(0x8C7A90));
        for (int note = 0; note < 5; ++note)
            s.Ellipse(about(page.x + 13 + 9 * static_cast<float>(note),
                            page.y + 20 + 50 * scatter(static_cast<float>(note), side), 8, 7),
                      black, black);
    }
    s.Shadow({b.x - 2, keys + 26, b.w + 4, 20}, 6, 8, Faint(floorShade, 0.5f));
    s.RoundBox({b.x - 10, keys - 12, b.w + 20, 54}, 10, p.bottom, p.lip);
    const Box board{b.x + 16, keys - 6, b.w - 32, 32};
    constexpr int count = 24;
    const float each = board.w / count;
    for (int i = 0; i < count; ++i)
        s.RoundBox({board.x + static_cast<float>(i) * each + 0.8f, board.y, each - 1.6f, board.h}, 2, White,
                   Hex(0xE4DCE8));
    // Key 0 counts as a C. The black key of white key i is centred on the border between i and i +
    // 1, hence one round fewer than there are white keys. They come after all the white ones, or
    // the next white key would cover their right half.
    for (int i = 0; i < count - 1; ++i)
        if (i % 7 != 2 && i % 7 != 6)  // no black key follows an E or a B
            s.RoundBox({board.x + static_cast<float>(i + 1) * each - each * 0.3f, board.y, each * 0.6f, 19}, 2,
                       Hex(0x55485E), black);
    // The legs start where the ledge ends, at keys + 42, and stop level with the body, 4 pixels
    // above the foot of b.
    for (float x : {b.x + 4, b.Max().x - 30}) s.RoundBox({x, keys + 42, 26, b.Max().y - keys - 46}, 7, p.top, p.lip);
    for (float x : {-26.f, 0.f, 26.f})
        s.RoundBox(about(b.Center().x + x, b.Max().y - 14, 12, 18), 5, Hex(0xFFE59A), Hex(0xD99A35));
    return std::move(skin);
}

Skin Beanbag(int w, int h, const Palette& p) {
    auto [skin, b] = sheetFor(w, h, 32);
    Sheet& s = skin.sheet;
    ground(s, b, 60);
    const Box seat{b.x, b.y + b.h * 0.36f, b.w, b.h * 0.62f}, back{b.x + b.w * 0.2f, b.y, b.w * 0.62f, b.h * 0.86f};
    auto away = [&](float x, float y) {  // two soft bodies that flow together
        float one = FromRoundBox(x, y, seat, b.h * 0.3f), other = FromEllipse(x, y, back), k = 46;
        // A smooth minimum: where one outline is at least 46 nearer, it counts alone. Where both
        // are equally far, mixed is 0.5 and 11.5 is taken off, which fills the crease between
        // them.
        float mixed = Clamp01(0.5f + 0.5f * (other - one) / k);
        return Mix(other, one, mixed) - k * mixed * (1 - mixed);
    };
    // The blend can bulge past both bodies, hence the larger area.
    s.Shape(b.Grown(10), away, [&](float x, float y, float out) {
        float u = (x - b.x) / b.w, v = (y - b.y) / b.h;
        Color c = Mix(Lighter(p.top, 0.1f), p.bottom, Ease(0, 0.75f, v));
        float seam = std::fabs(u - 0.52f - 0.12f * std::sin(v * 3));
        c = Mix(c, p.lip, 0.5f * (1 - Ease(0.004f, 0.012f, seam)) * Ease(0.05f, 0.2f, v));
        // The hollow where someone sat: darkest in the middle and, as height weighs about twice as
        // much as width, a flat oval.
        float dent = std::hypot((u - 0.5f) * 1.5f, (v - 0.52f) * 3.2f);
        c = Mix(c, p.lip, 0.34f * (1 - Ease(0.2f, 0.8f, dent)));
        return Mix(c, p.lip, 0.6f * Ease(-30, 0, out) * Clamp01(u * 0.7f + v * 0.6f));
    });
    return std::move(skin);
}

// Two cushions side by side, or one when it is narrow.
Skin Sofa(int w, int h, const Palette& p) {
    auto [skin, b] = sheetFor(w, h, 32);
    Sheet& s = skin.sheet;
    // With b 200 tall, a second cushion comes once b is wider than 320.
    const int seats = b.w > b.h * 1.6f ? 2 : 1;
    // The height limits the arms of a wide sofa, the width those of an armchair: 400 by 200 gives
    // 68, not 80.
    const float arm = std::min(b.w * 0.2f, b.h * 0.34f);
    auto stuffed = [&](const Box& part, float radius, float light) {  // lit from above, dark where it meets the next
        // The shadow falls on whatever is already painted, so parts must come in order: back, its
        // cushions, base, seats, arms.
        s.Shadow(part.Moved({0, 6}), radius, 6, Faint(p.lip, 0.5f));
        s.RoundBox(part, radius, [&](float x, float y, float away) {
            float u = (x - part.x) / part.w, v = (y - part.y) / part.h;
            Color c = Mix(Lighter(p.top, light), p.bottom, Ease(-0.1f, 0.8f, v));
            c = Mix(c, p.lip, 0.3f * Ease(0.7f, 1, u) * v + 0.3f * Ease(0.75f, 1, v));
            return Mix(c, p.lip, 0.4f * Ease(-6, 0, away) * Clamp01(0.3f + v));
        });
    };
    s.Glow(about(b.Center().x, b.Max().y - 2, b.w * 1.1f, 56), Faint(floorShade, 0.7f), 0.6f);
    for (float x : {b.x + arm * 0.35f, b.Max().x - arm * 0.35f - 22})
        s.RoundBox({x, b.Max().y - 30, 22, 30}, 6, Hex(0xD99A5E), Hex(0x8A4F2C));

    const Box back{b.x + arm * 0.45f, b.y, b.w - arm * 0.9f, b.h * 0.7f};
    stuffed(back, b.h * 0.17f, 0);
    const float inner = b.w - 2 * arm, each = inner / static_cast<float>(seats), seatTop = b.y + b.h * 0.47f;
    for (int i = 0; i < seats; ++i) {
        const float x = b.x + arm + each * static_cast<float>(i);
        stuffed({x + 3, b.y + b.h * 0.1f, each - 6, b.h * 0.46f}, b.h * 0.13f, 0.1f);
        const Vector2 button{x + each / 2, b.y + b.h * 0.3f};
        s.Glow(about(button.x, button.y, 46, 34), Faint(p.lip, 0.5f), 0.8f);
        s.Ellipse(about(button.x, button.y, 13, 12), p.bottom, p.lip);
    }
    stuffed({b.x + arm * 0.5f, b.y + b.h * 0.64f, b.w - arm, b.h * 0.27f}, 16, -0.05f);
    // Seats are 8 pixels wider than their share, so they press against each other and reach under
    // the arms, which follow.
    for (int i = 0; i < seats; ++i)
        stuffed({b.x + arm + each * static_cast<float>(i) - 4, seatTop, each + 8, b.h * 0.26f}, b.h * 0.1f, 0.22f);
    for (float x : {b.x, b.Max().x - arm}) {
        const Box side{x, b.y + b.h * 0.3f, arm, b.h * 0.62f};
        stuffed(side, arm * 0.46f, 0.12f);
        const Box front = about(side.Center().x, side.y + arm * 0.52f, arm * 0.62f, arm * 0.62f);
        s.Ellipse(front, Faint(p.lip, 0.35f), Faint(p.lip, 0.1f));
        s.Ellipse(front.Grown(-3), Lighter(p.top, 0.12f), p.bottom);
    }
    return std::move(skin);
}

Skin FloorLamp(int w, int h, const Palette& p, bool isLit) {
    auto [skin, b] = sheetFor(w, h, 60);
    Sheet& s = skin.sheet;
    const float x = b.Center().x, tall = b.h * 0.27f;
    s.Glow(about(x, b.Max().y - 6, b.w * 0.9f, 34), Faint(floorShade, 0.6f), 0.6f);
    s.Ellipse(about(x, b.Max().y - 11, b.w * 0.56f, 22), Hex(0xC98A4A), Hex(0x7A4426));
    s.RoundBox({x - 5, b.y + tall - 6, 10, b.h - tall - 6}, 4, Hex(0xE8B06E), Hex(0x9A5B30));
    // After the stand and before the shade, so the light falls on the one and not over the other.
    if (isLit) s.Glow(about(x, b.y + tall * 0.75f, b.w * 1.7f, tall * 2.2f), Faint(warm, 0.5f), 1.3f);
    const float foot = b.y + tall;
    s.Polygon({{x - b.w * 0.27f, b.y}, {x + b.w * 0.27f, b.y}, {b.Max().x, foot}, {b.x, foot}}, 9,
              [&](float px, float py, float away) {
                  // The divisor is half the shade's width at this height, from 0.27 of b at the
                  // top to 0.5 at the foot, like the polygon's corners. So u is 1 along the
                  // slanting sides; change both together.
                  float v = (py - b.y) / tall, u = std::fabs(px - x) / (b.w * (0.27f + 0.23f * v));
                  Color c = isLit ? Mix(Mix(White, p.top, 0.45f), p.bottom, Ease(0.1f, 1.15f, std::hypot(u, 1 - v)))
                                  : Mix(p.top, p.bottom, v);
                  return Mix(c, p.lip, 0.3f * Ease(0.7f, 1, u) + 0.25f * Ease(-5, 0, away));
              });
    s.RoundBox({b.x + 2, foot - 9, b.w - 4, 10}, 5, Lighter(p.top, 0.4f), p.bottom);
    return std::move(skin);
}

// What a window throws on the floor, in six panes that lean away from it.
Skin Sunlight(int w, int h, const Palette& p) {
    Skin skin{Sheet(w, h)};
    const auto width = static_cast<float>(w), height = static_cast<float>(h);
    skin.sheet.Each(skin.sheet.Area(), [&](int x, int y, float px, float py) {
        // The patch widens and shifts as it goes down: on a sheet 100 wide it spans 6 to 72 at the
        // top and 2 to 94 at the foot.
        const float down = py / height, wide = width * (0.66f + 0.26f * down), left = width * (0.06f - 0.04f * down);
        const float across = (px - left) / wide, soft = 0.006f + 0.012f * down;
        // 1 between from and to, 0 outside, with each border softened by edge to both sides.
        auto between = [&](float at, float from, float to, float edge) {
            return Ease(from - edge, from + edge, at) - Ease(to - edge, to + edge, at);
        };
        float lit = 0;
        for (int i = 0; i < 3; ++i) {
            const float from = static_cast<float>(i) / 3;
            // Panes can be added up because they do not overlap: the bar between two is 0.036 of
            // the width, just enough for two soft edges of 0.018 at the foot.
            lit += between(across, from + 0.018f, from + 0.315f, soft);
        }
        // Two rows times three columns give the six panes.
        lit *= between(down, 0.06f, 0.4f, 0.02f) + between(down, 0.45f, 0.93f, 0.03f);
        skin.sheet.At(x, y) = Faint(p.top, 0.5f * lit * (1 - 0.45f * down));
    });
    return skin;
}

Skin Tipi(int w, int h, const Palette& p) {
    auto [skin, b] = sheetFor(w, h, 32);
    Sheet& s = skin.sheet;
    const Palette& wood = Theme::Colors("oak");
    ground(s, b, 70);
    const Vector2 knot = b.At({0.5f, 0.15f});
    for (float part : {0.06f, 0.94f, 0.32f, 0.68f}) {
        // Poles run on past the knot by 18 percent of their length, so their tips cross above the
        // cloth.
        Vector2 foot = b.At({part, 0.97f}), tip = knot + (knot - foot) * 0.18f;
        s.Line(foot, tip, 13, Mix(wood.bottom, wood.lip, 0.4f));
        s.Line(foot + Vector2{-2, 0}, tip + Vector2{-2, 0}, 5, wood.top);
    }
    const std::vector<Vector2> cloth{knot + Vector2{-12, 0}, knot + Vector2{12, 0}, b.At({0.97f, 0.96f}),
                                     b.At({0.03f, 0.96f})};
    s.Polygon(cloth, 6, [&](float x, float y, float away) {
        // Dividing by the growing width makes u follow the slanting sides. The floor of 0.05 keeps
        // the division from zero at the knot, where v is 0.
        float v = (y - knot.y) / (b.Max().y - knot.y), u = (x - knot.x) / (b.w * std::max(0.05f, v));
        bool isBand = repeated(v * 5.2f, 1) < 0.3f;
        // A zigzag with teeth 44 pixels wide, moved up and down by at most 0.12 of a band's
        // period; it shares that period with the plain bands.
        float zig = std::fabs(repeated(x / 44, 1) - 0.5f) * 0.24f, at = repeated(v * 5.2f - zig, 1);
        Color c = Mix(Lighter(p.top, 0.4f), p.bottom, isBand || (at > 0.4f && at < 0.52f) ? 0.85f : 0.12f);
        return Mix(c, p.lip, 0.3f * Ease(0.1f, 0.55f, std::fabs(u)) + 0.25f * Ease(-6, 0, away));
    });
    const std::vector<Vector2> opening{b.At({0.5f, 0.42f}), b.At({0.71f, 0.97f}), b.At({0.29f, 0.97f})};
    s.Polygon(opening, 5, [&](float, float y, float) {
        return Mix(Hex(0x5A3560), Hex(0xFFC86A), Ease(0.45f, 1.05f, (y - b.y) / b.h));
    });
    for (float side : {-1.f, 1.f}) {  // its flaps, tied back
        Vector2 top = b.At({0.5f, 0.4f}), foot = b.At({0.5f + side * 0.23f, 0.97f}),
                tie = b.At({0.5f + side * 0.19f, 0.7f});
        s.Polygon({top, tie, foot, foot + Vector2{side * 26, 0}, tie + Vector2{side * 14, 0}}, 5,
                  [&](float, float y, float) {
                      return Mix(Lighter(p.top, 0.5f), Mix(p.top, p.bottom, 0.5f), (y - b.y) / b.h);
                  });
        s.Ellipse(about(tie.x + side * 6, tie.y, 20, 20), Hex(0xFFE59A), Hex(0xE2A13A));
    }
    s.Ellipse(about(knot.x, knot.y, 38, 22), Hex(0xFFE59A), Hex(0xD99A35));
    return std::move(skin);
}

Skin GarlandAcross(int w, int h, const Palette& p, Garland kind) {
    constexpr Color colors[] = {Hex(0xFF6F86), Hex(0xFFC93C), Hex(0x6FD06A), Hex(0x5DB6F5), Hex(0xB98CF0)};
    auto [skin, b] = sheetFor(w, h, 120);
    Sheet& s = skin.sheet;
    // One bow for each full 420 pixels, and at least one: 1000 gives two of 500.
    const int bows = std::max(1, static_cast<int>(b.w / 420));
    const float each = b.w / static_cast<float>(bows), step = kind == Garland::Lanterns ? 0.25f : 0.125f;
    auto rope = [&](float x) {
        float part = repeated((x - b.x) / each, 1);
        // A parabola: 4 * part * (1 - part) is 0 at both ends of a bow and 1 in its middle, where
        // the rope sags by half of b's height.
        return b.y + 12 + (b.h * 0.5f) * 4 * part * (1 - part);
    };
    for (float x = b.x; x < b.Max().x - 1; x += 7)
        s.Line({x, rope(x)}, {std::min(x + 7, b.Max().x - 0.01f), rope(std::min(x + 7, b.Max().x - 0.01f))}, 4, p.lip);
    if (kind == Garland::Rope) return std::move(skin);
    int number = 0;
    for (int bow = 0; bow < bows; ++bow)
        for (float part = step / 2; part < 1; part += step, ++number) {
            const float x = b.x + (static_cast<float>(bow) + part) * each, y = rope(x);
            const Color c = colors[number % 5];
            if (kind == Garland::Flags) {
                s.Polygon({{x - 20, y + 1}, {x + 20, y + 1}, {x, y + 46}}, 3, [&](float px, float py, float) {
                    Color shown = Mix(Lighter(c, 0.3f), c, (py - y) / 46);
                    return Mix(shown, White, std::hypot(px - x, py - y - 14) < 6 ? 0.9f : 0);
                });
                continue;
            }
            const bool isLantern = kind == Garland::Lanterns;
            const float wide = isLantern ? 54.f : 22.f, tall = isLantern ? 62.f : 28.f, middle = y + 12 + tall / 2;
            const Color light = isLantern ? c : warm;
            s.Glow(about(x, middle, wide * 3.4f, tall * 3), Faint(Lighter(light, 0.3f), 0.6f), 1.5f);
            // The cap reaches from just above the rope to 2 pixels into the light, which is
            // painted over it and so leaves no gap.
            s.RoundBox({x - wide * 0.22f, y - 2, wide * 0.44f, 16}, 4, p.bottom, p.lip);
            s.Shape(
                about(x, middle, wide, tall),
                [&](float px, float py) { return FromEllipse(px, py, about(x, middle, wide, tall)); },
                [&](float px, float py, float away) {
                    float out = std::hypot((px - x) / wide, (py - middle) / tall) * 2;
                    Color shown = Mix(White, light, Ease(0, 0.9f, out));
                    bool isRib = isLantern && repeated((px - x) / wide * 5 + 0.5f, 1) < 0.12f;
                    return Mix(shown, Darker(light, 0.3f), isRib ? 0.35f : 0.4f * Ease(-3, 0, away));
                });
            if (isLantern) s.RoundBox({x - 3, middle + tall / 2 - 2, 6, 24}, 3, Hex(0xFFD98A), Hex(0xE2A13A));
        }
    return std::move(skin);
}
}  // namespace paint
