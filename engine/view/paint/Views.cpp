#include "engine/view/paint/Views.h"

#include "engine/view/paint/RoomParts.h"

namespace paint {
namespace {
Color clouds(Color c, float u, float v, float aspect, std::initializer_list<Vector3> puffs) {  // x, y, radius
    for (auto& puff : puffs) {
        float away = std::hypot((u - puff.x) * aspect, v - puff.y);
        c = Mix(c, White, 0.95f * (1 - Ease(puff.z - 0.012f, puff.z, away)));
    }
    return c;
}
Color gleaming(const Color& c, float u, float v, float aspect, float strength) {
    bool gleams = std::fabs(repeated(u + 0.6f * v / aspect, 0.52f) - 0.2f) < 0.05f;
    return Mix(c, White, gleams ? strength : 0);
}

Color hills(float u, float v, float aspect) {
    Color c = Mix(Hex(0x6CC6FF), Hex(0xE6F8FF), Ease(0, 0.7f, v));
    float sun = std::hypot((u - 0.76f) * aspect, v - 0.22f);
    c = Mix(c, Hex(0xFFF6C4), Clamp01(0.9f * (1 - Ease(0.09f, 0.115f, sun)) + 0.4f * (1 - Ease(0.05f, 0.42f, sun))));
    c = clouds(c, u, v, aspect,
               {{.18f, .26f, .07f},
                {.25f, .22f, .09f},
                {.33f, .27f, .065f},
                {.55f, .48f, .05f},
                {.60f, .45f, .065f},
                {.66f, .49f, .045f}});
    float far = 0.6f + 0.07f * std::sin(u * 5.2f + 0.6f) + 0.02f * std::sin(u * 13);
    float near = 0.72f + 0.06f * std::sin(u * 4.1f + 2.7f);
    c = Mix(c, Mix(Hex(0xA8DE8A), Hex(0x86CC78), Clamp01((v - far) / 0.3f)), Ease(far, far + 0.004f, v));
    c = Mix(c, Mix(Hex(0x86D05A), Hex(0x55AE45), Clamp01((v - near) / (1 - near))), Ease(near, near + 0.004f, v));
    return gleaming(c, u, v, aspect, 0.16f);
}

float peaks(float u, float often, float from) {  // 0 in the valleys, 1 on the summits
    float at = repeated(u * often + from, 1);
    return (1 - std::fabs(2 * at - 1)) * (0.7f + 0.3f * scatter(std::floor(u * often + from), 5)) +
           0.05f * grain(u * 40, 2);
}

Color lake(float u, float v, float aspect) {
    constexpr float shore = 0.6f;
    Color c = Mix(Hex(0x62BDF7), Hex(0xDFF5FF), Ease(0, shore, v));
    c = clouds(c, u, v, aspect,
               {{.10f, .20f, .07f}, {.16f, .17f, .09f}, {.23f, .21f, .06f}, {.80f, .14f, .06f}, {.86f, .12f, .07f}});
    float far = shore - 0.36f * peaks(u, 2.1f, 0.05f), near = shore - 0.13f * peaks(u, 3.1f, 0.3f);
    Color rock = Mix(Hex(0x8FA9D8), Hex(0xA9C8E4), Clamp01((v - far) / 0.3f));
    rock = Mix(rock, White, 1 - Ease(0.05f, 0.07f, v - far + 0.03f * grain(u * 30, 1)));
    c = Mix(c, rock, Ease(far, far + 0.004f, v));
    c = Mix(c, Mix(Hex(0x74C08A), Hex(0x4FA070), Clamp01((v - near) / 0.15f)), Ease(near, near + 0.004f, v));
    float deep = (v - shore) / (1 - shore);
    float ripple = std::sin(v * 260 / (1 + 2 * deep) + 2.5f * std::sin(u * 9 + v * 30));
    Color water = Mix(Hex(0x9BE0F2), Hex(0x2F93D0), Ease(0, 1, deep));
    water = Mix(water, White, 0.3f * Ease(0.72f, 0.95f, ripple) * grain(u * 14, v * 40));
    return gleaming(Mix(c, water, Ease(shore, shore + 0.004f, v)), u, v, aspect, 0.14f);
}

Color night(float u, float v, float aspect) {
    constexpr float shore = 0.78f;
    Color c = Mix(Hex(0x1B1B5E), Hex(0x6A4FA8), Ease(0, shore, v));
    float way = std::fabs((u - 0.5f) * aspect * 0.7f + (v - 0.4f) + 0.08f * std::sin(u * 7));  // a band across the sky
    c = Mix(c, Hex(0xB79CF0), 0.4f * (1 - Ease(0, 0.3f, way)) * (0.5f + 0.5f * grain(u * 16 * aspect, v * 16)));
    for (float often : {9.f, 19.f}) {
        float x = u * aspect * often, y = v * often, column = std::floor(x), row = std::floor(y);
        float dx = x - column - 0.2f - 0.6f * scatter(column, row),
              dy = y - row - 0.2f - 0.6f * scatter(row, column + 7);
        float size = (0.03f + 0.07f * scatter(column + 3, row)) * (often < 10 ? 0.8f : 1.1f);
        float star = 1 - Ease(size * 0.5f, size, std::hypot(dx, dy));
        float halo = 0.3f * (1 - Ease(0, size * 3, std::hypot(dx, dy)));
        c = Mix(c, Hex(0xFFF6D0), std::max(star, halo) * (scatter(column, row + 11) > 0.35f ? 1.f : 0.f));
    }
    float moon = std::hypot((u - 0.7f) * aspect, v - 0.28f);
    c = Mix(c, Hex(0xFFF0B8), 0.5f * (1 - Ease(0.09f, 0.4f, moon)));
    c = Mix(c, Mix(Hex(0xFFFBE2), Hex(0xFFDF8C), Clamp01(moon / 0.11f)), 1 - Ease(0.105f, 0.112f, moon));
    float far = shore - 0.12f * peaks(u, 2.6f, 0.2f);
    c = Mix(c, Mix(Hex(0x4A3E8E), Hex(0x3A2F78), Clamp01((v - far) / 0.12f)), Ease(far, far + 0.004f, v));
    float glint = 1 - Ease(0.02f, 0.16f, std::fabs(u - 0.7f) * aspect - 0.05f * std::sin(v * 190));
    Color water = Mix(Hex(0x4D63B8), Hex(0x232A72), Ease(shore, 1, v));
    water = Mix(water, Hex(0xFFE9A8), 0.6f * glint * (0.4f + 0.6f * Ease(0, 0.6f, std::sin(v * 170))));
    return gleaming(Mix(c, water, Ease(shore, shore + 0.004f, v)), u, v, aspect, 0.07f);
}
}  // namespace

Color ViewThrough(WindowView view, float u, float v, float aspect) {
    constexpr Color (*views[])(float, float, float) = {hills, lake, night};  // in the order of their enumeration
    return views[static_cast<size_t>(view)](u, v, aspect);
}
}  // namespace paint
